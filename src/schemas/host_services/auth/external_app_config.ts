/*
 * Describes an authorisation that outlives a single call. `requestAuthorization` answers with a
 * `requestId`, which the page then passes in a BrowserFlowRequest to ask for the status or to
 * cancel. The status stays a separate question, so the page has to poll until it gets something
 * other than PENDING.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";
import { BrowserFlowRequest } from "./browser_flow.ts";

/**
 * Built without a named enum, so the type has to be inferred from the util itself.
 */
export const ExternalAppAuthMethodUtil = Proto.createEnumUtil(3);
export type ExternalAppAuthMethod = Proto.Infer<typeof ExternalAppAuthMethodUtil>;

export enum ExternalAppOrigin {
  IOS = 1,
  ANDROID,
  ELECTRON,
  WEB,
}
export const ExternalAppOriginUtil = Proto.createEnumUtil(ExternalAppOrigin);

/**
 * `extensionId` and `appId` are both optional, and the schema accepts a request with both or
 * neither.
 */
export const RequestAuthorizationRequest = Proto.createMessage(() => ({
  authorizeUrl: Proto.requiredString(1),
  extensionId: Proto.optionalString(2),
  appId: Proto.optionalString(3),
  authMethod: Proto.requiredStringEnum(4, ExternalAppAuthMethodUtil),
  continueWhenPopupClosed: Proto.requiredBoolean(5),
}));
export type RequestAuthorizationRequest = Proto.Infer<typeof RequestAuthorizationRequest>;

export const RequestAuthorizationResponse = Proto.createMessage(() => ({
  requestId: Proto.requiredString(1),
}));
export type RequestAuthorizationResponse = Proto.Infer<typeof RequestAuthorizationResponse>;

/**
 * PENDING is the one status that is not final. `state` is optional on SUCCESS and on ERROR, so
 * code that compares it must deal with its absence.
 */
export const AuthorizationStatus = Proto.createOneof("status", () => {
  // Every status repeats the `requestId`, which ties an answer to its flow. It takes field number
  // 1, so a variant's own fields start at 2; from there on numbers depend on the variant, with 2
  // being `state` in SUCCESS but `rawErrors` in ERROR.
  const common = { requestId: Proto.requiredString(1) };
  return [
    { status: Proto.constantString(2, "PENDING"), ...common },
    {
      status: Proto.constantString(3, "SUCCESS"),
      ...common,
      state: Proto.optionalString(2),
      scope: Proto.optionalString(6),
      linkingToken: Proto.optionalString(11),
    },
    {
      status: Proto.constantString(4, "ERROR"),
      ...common,
      rawErrors: Proto.repeatedString(2),
      state: Proto.optionalString(3),
    },
    { status: Proto.constantString(5, "CANCELLED"), ...common },
  ];
});
export type AuthorizationStatus = Proto.Infer<typeof AuthorizationStatus>;

export const GetOriginResponse = Proto.createMessage(() => ({
  origin: Proto.requiredStringEnum(1, ExternalAppOriginUtil),
}));
export type GetOriginResponse = Proto.Infer<typeof GetOriginResponse>;

/** Authorises a third party's app in the system browser. */
export const ExternalAppConfigService = declareHostService(
  "ExternalAppConfigService",
  { key: "externalAppConfig", tag: 28 },
  {
    requestAuthorization: requiredMethod(2, RequestAuthorizationRequest, RequestAuthorizationResponse),
    getAuthorizationStatus: requiredMethod(3, BrowserFlowRequest, AuthorizationStatus),
    cancelAuthorization: requiredMethod(4, BrowserFlowRequest, Empty),
    getOrigin: optionalMethod(5, Empty, GetOriginResponse),
  },
);
