import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

export enum ExternalNavigationTarget {
  EXTERNAL = 1,
  EMBEDDED,
}
export const ExternalNavigationTargetUtil = Proto.createEnumUtil(ExternalNavigationTarget, { offset: 1 });

export enum ExternalNavigationTargetV2 {
  EXTERNAL = 1,
  EMBEDDED,
  SYSTEM,
}
export const ExternalNavigationTargetV2Util = Proto.createEnumUtil(ExternalNavigationTargetV2, { offset: 1 });

export enum ExternalNavigationErrorCode {
  UNABLE_TO_RESOLVE_SHORTLINK_URL = 1,
}
export const ExternalNavigationErrorCodeUtil = Proto.createEnumUtil(ExternalNavigationErrorCode, {
  offset: 1,
});

export const NavigateToExternalUriRequest = Proto.createMessage(() => ({
  uri: Proto.requiredString(1),
  target: Proto.requiredStringEnum(2, ExternalNavigationTargetUtil, ExternalNavigationTarget.EMBEDDED),
}));
export type NavigateToExternalUriRequest = Proto.Infer<typeof NavigateToExternalUriRequest>;

export const NavigateToExternalUriV2Request = Proto.createMessage(() => ({
  uri: Proto.requiredString(1),
  target: Proto.requiredStringEnum(2, ExternalNavigationTargetV2Util, ExternalNavigationTargetV2.EMBEDDED),
}));
export type NavigateToExternalUriV2Request = Proto.Infer<typeof NavigateToExternalUriV2Request>;

export const NavigateToExternalUriV2Response = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, ExternalNavigationErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type NavigateToExternalUriV2Response = Proto.Infer<typeof NavigateToExternalUriV2Response>;

export const PopupWindowPreferences = Proto.createMessage(() => ({
  width: Proto.optionalInt32(2),
  height: Proto.optionalInt32(3),
  top: Proto.optionalInt32(4),
  left: Proto.optionalInt32(5),
  resizable: Proto.optionalBoolean(6),
}));
export type PopupWindowPreferences = Proto.Infer<typeof PopupWindowPreferences>;

export const NavigateToPopupExternalUriRequest = Proto.createMessage(() => ({
  uri: Proto.requiredString(1),
  windowPreferences: Proto.optionalObject(2, PopupWindowPreferences),
}));
export type NavigateToPopupExternalUriRequest = Proto.Infer<typeof NavigateToPopupExternalUriRequest>;

/** Opens an address that may lie outside the web service. */
export const ExternalNavigationService = declareHostService(
  "ExternalNavigationService",
  { key: "externalNavigation", tag: 23 },
  {
    navigateToExternalUri: requiredMethod(2, NavigateToExternalUriRequest, Empty),
    navigateToPopupExternalUri: optionalMethod(3, NavigateToPopupExternalUriRequest, Empty),
    navigateToExternalUriV2: optionalMethod(
      4,
      NavigateToExternalUriV2Request,
      NavigateToExternalUriV2Response,
    ),
  },
);
