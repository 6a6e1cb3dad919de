/*
 * Describes the messages and methods by which a page starts a sign-on that finishes elsewhere and
 * later learns how it went. `login` answers with a `PendingSsoLogin`, which may still lack a
 * `result`. The page then asks through `getPendingLoginResult`, or gives up through
 * `cancelPendingLogin` where the host offers it. An answer therefore has two layers: whether the
 * call itself worked, and inside it how the login ended.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, optionalMethod, requiredMethod } from "../declaration.ts";
import { BrowserFlowRequest } from "./browser_flow.ts";

/**
 * The numbers go over the bridge, and `NOT_FOUND` is 2 only because it follows 1. Add new members
 * at the end, since one put in between would renumber those after it.
 */
export enum GetPendingLoginResultErrorCode {
  UNKNOWN_GET_PENDING_SSO_LOGIN_RESULT_ERROR = 1,
  NOT_FOUND,
}
export const GetPendingLoginResultErrorCodeUtil = Proto.createEnumUtil(GetPendingLoginResultErrorCode, {
  offset: 1,
});

export enum CancelPendingLoginErrorCode {
  UNKNOWN_CANCEL_PENDING_SSO_LOGIN_ERROR = 1,
  NOT_FOUND_CANCEL_PENDING_SSO_LOGIN_ERROR,
}
export const CancelPendingLoginErrorCodeUtil = Proto.createEnumUtil(CancelPendingLoginErrorCode, {
  offset: 1,
});

/**
 * The number in `constantString` picks the case and is counted apart from the field numbers, so
 * `message` can be field 2 although 2 also stands for `SUCCESS`.
 */
export const SsoLoginResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(2, "SUCCESS"), token: Proto.requiredString(1) },
  { type: Proto.constantString(3, "CANCELLED") },
  { type: Proto.constantString(4, "ERROR"), message: Proto.optionalString(2) },
]);
export type SsoLoginResult = Proto.Infer<typeof SsoLoginResult>;

/** Has no `result` until the login has ended. */
export const PendingSsoLogin = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  result: Proto.optionalObject(2, SsoLoginResult),
}));
export type PendingSsoLogin = Proto.Infer<typeof PendingSsoLogin>;

export const LoginRequest = Proto.createMessage(() => ({ ssoRedirectPath: Proto.requiredString(1) }));
export type LoginRequest = Proto.Infer<typeof LoginRequest>;

export const LoginResponse = Proto.createMessage(() => ({
  result: Proto.requiredObject(1, PendingSsoLogin),
}));
export type LoginResponse = Proto.Infer<typeof LoginResponse>;

/**
 * `SUCCESS` says that the login was found, not that it has ended: check `result.result` next,
 * which may be absent, `CANCELLED` or itself an `ERROR`.
 */
export const GetPendingLoginResultResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), result: Proto.requiredObject(1, PendingSsoLogin) },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, GetPendingLoginResultErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type GetPendingLoginResultResponse = Proto.Infer<typeof GetPendingLoginResultResponse>;

/**
 * Unlike the lookup above, an `ERROR` here must carry a `message`.
 */
export const CancelPendingLoginResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, CancelPendingLoginErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type CancelPendingLoginResponse = Proto.Infer<typeof CancelPendingLoginResponse>;

/** Single sign-on in the system browser, which ends with a token. */
export const SsoService = declareHostService(
  "SsoService",
  { key: "sso", tag: 32 },
  {
    login: requiredMethod(2, LoginRequest, LoginResponse),
    getPendingLoginResult: requiredMethod(3, BrowserFlowRequest, GetPendingLoginResultResponse),
    cancelPendingLogin: optionalMethod(4, BrowserFlowRequest, CancelPendingLoginResponse),
  },
);
