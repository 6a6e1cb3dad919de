/*
 * Describes signing in through the system browser as a start followed by polling. `authenticate`
 * returns a PendingAuthentication, whose `id` goes into the `requestId` of each later
 * BrowserFlowRequest. The same PendingAuthentication shape comes back from every successful poll,
 * and gains its `result` once the flow is over.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, requiredMethod } from "../declaration.ts";
import { BrowserFlowRequest } from "./browser_flow.ts";

export enum GetPendingAuthenticationResultErrorCode {
  UNKNOWN_GET_PENDING_AUTHENTICATION_RESULT_ERROR = 1,
  NOT_FOUND_GET_PENDING_AUTHENTICATION_RESULT_ERROR,
}
export const GetPendingAuthenticationResultErrorCodeUtil = Proto.createEnumUtil(
  GetPendingAuthenticationResultErrorCode,
  { offset: 1 },
);

/**
 * How the sign-in itself ended, as opposed to how a poll went. Field number 27 is `url` in one
 * variant and `message` in another, so `type` decides its meaning.
 */
export const AuthenticationOutcome = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), url: Proto.requiredString(27) },
  { type: Proto.constantString(2, "ERROR"), message: Proto.optionalString(27) },
  { type: Proto.constantString(3, "CANCELLED") },
]);
export type AuthenticationOutcome = Proto.Infer<typeof AuthenticationOutcome>;

/** Has no `result` until the flow has ended. */
export const PendingAuthentication = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  result: Proto.optionalObject(2, AuthenticationOutcome),
}));
export type PendingAuthentication = Proto.Infer<typeof PendingAuthentication>;

export const AuthenticateRequest = Proto.createMessage(() => ({ redirectPath: Proto.requiredString(1) }));
export type AuthenticateRequest = Proto.Infer<typeof AuthenticateRequest>;

/**
 * This `result` is the pending flow and not its outcome, which sits one level deeper in
 * `result.result` and may be absent.
 */
export const AuthenticateResponse = Proto.createMessage(() => ({
  result: Proto.requiredObject(1, PendingAuthentication),
}));
export type AuthenticateResponse = Proto.Infer<typeof AuthenticateResponse>;

/**
 * SUCCESS means only that the flow was found. For example, a poll for "a" may give SUCCESS with
 * `result` { id: "a" }, which is still running, and later SUCCESS with `result` { id: "a", result:
 * { type: "CANCELLED" } }, which is a sign-in that did not succeed. Stop polling when the inner
 * `result` appears, not at the first SUCCESS.
 */
export const GetPendingAuthenticationResultResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), result: Proto.requiredObject(27, PendingAuthentication) },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(27, GetPendingAuthenticationResultErrorCodeUtil),
    message: Proto.optionalString(28),
  },
]);
export type GetPendingAuthenticationResultResponse = Proto.Infer<
  typeof GetPendingAuthenticationResultResponse
>;

/** Signing in through the system browser, which ends with the deep link that the browser came back with. */
export const ExternalBrowserAuthService = declareHostService(
  "ExternalBrowserAuthService",
  { key: "externalBrowserAuth", tag: 63 },
  {
    authenticate: requiredMethod(2, AuthenticateRequest, AuthenticateResponse),
    getPendingAuthenticationResult: requiredMethod(
      3,
      BrowserFlowRequest,
      GetPendingAuthenticationResultResponse,
    ),
  },
);
