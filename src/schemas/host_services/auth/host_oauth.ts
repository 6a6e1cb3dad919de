/*
 * Describes a request for OAuth permissions that is answered in the system browser.
 * `requestPermissions` returns a PendingPermissions, whose `id` serves as the `requestId` for
 * polling and for cancelling. Cancelling is an optional method, so a page must manage with hosts
 * that can only start and poll.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, optionalMethod, requiredMethod } from "../declaration.ts";
import { BrowserFlowRequest } from "./browser_flow.ts";

export enum GetPendingPermissionsErrorCode {
  UNKNOWN_GET_PENDING_PERMISSIONS_ERROR = 1,
  NOT_FOUND,
}
export const GetPendingPermissionsErrorCodeUtil = Proto.createEnumUtil(GetPendingPermissionsErrorCode, {
  offset: 1,
});

/**
 * Kept apart from the codes for polling although the values are also 1 and 2. TypeScript does not
 * let a member of one enum pass for the other, so each response must use its own.
 */
export enum CancelPendingPermissionsErrorCode {
  UNKNOWN_CANCEL_PENDING_PERMISSIONS_ERROR = 1,
  NOT_FOUND_CANCEL_PENDING_PERMISSIONS_ERROR,
}
export const CancelPendingPermissionsErrorCodeUtil = Proto.createEnumUtil(CancelPendingPermissionsErrorCode, {
  offset: 1,
});

/**
 * There is no variant for a cancelled flow or a failure. RAW_REDIRECT_URL hands over the whole
 * address, so the caller has to read the grant or any error out of `url` itself.
 */
export const PermissionsOutcome = Proto.createOneof("type", () => [
  { type: Proto.constantString(3, "DENIAL") },
  { type: Proto.constantString(5, "RAW_REDIRECT_URL"), url: Proto.requiredString(1) },
]);
export type PermissionsOutcome = Proto.Infer<typeof PermissionsOutcome>;

/** Has no `result` until the flow has ended. */
export const PendingPermissions = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  result: Proto.optionalObject(2, PermissionsOutcome),
}));
export type PendingPermissions = Proto.Infer<typeof PendingPermissions>;

export const RequestPermissionsRequest = Proto.createMessage(() => ({
  authorizeUrl: Proto.requiredString(1),
}));
export type RequestPermissionsRequest = Proto.Infer<typeof RequestPermissionsRequest>;

/**
 * The first answer already uses the shape that polling returns, so one handler can take both and
 * look for `result`.
 */
export const RequestPermissionsResponse = Proto.createMessage(() => ({
  permissions: Proto.requiredObject(1, PendingPermissions),
}));
export type RequestPermissionsResponse = Proto.Infer<typeof RequestPermissionsResponse>;

/**
 * Two levels must be checked. A user's refusal arrives as SUCCESS with `permissions.result.type`
 * equal to DENIAL, while ERROR means that the lookup itself failed, for instance because no such
 * flow was found. SUCCESS without a `result` means that the page should ask again later.
 */
export const GetPendingPermissionsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), permissions: Proto.requiredObject(1, PendingPermissions) },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, GetPendingPermissionsErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type GetPendingPermissionsResponse = Proto.Infer<typeof GetPendingPermissionsResponse>;

/**
 * SUCCESS carries no PendingPermissions, so this reply does not show whether the flow had already
 * ended when it was cancelled.
 */
export const CancelPendingPermissionsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, CancelPendingPermissionsErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type CancelPendingPermissionsResponse = Proto.Infer<typeof CancelPendingPermissionsResponse>;

/** Asks for OAuth permissions in the system browser. */
export const HostOauthService = declareHostService(
  "HostOauthService",
  { key: "hostOauth", tag: 17 },
  {
    requestPermissions: requiredMethod(2, RequestPermissionsRequest, RequestPermissionsResponse),
    getPendingPermissions: requiredMethod(3, BrowserFlowRequest, GetPendingPermissionsResponse),
    cancelPendingPermissions: optionalMethod(4, BrowserFlowRequest, CancelPendingPermissionsResponse),
  },
);
