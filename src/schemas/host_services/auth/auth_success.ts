/*
 * Carries the report of a finished sign-in from a page to the host, and the host's answer. The
 * page gives the reason and may suggest where to go next; the reply says whether the host dealt
 * with it.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, requiredMethod } from "../declaration.ts";

export enum AuthReason {
  LOGIN = 1,
  SIGNUP,
}
export const AuthReasonUtil = Proto.createEnumUtil(AuthReason, { jsonNames: true });

export const NotifyAuthSuccessRequest = Proto.createMessage(() => ({
  authReason: Proto.requiredStringEnum(1, AuthReasonUtil),
  suggestedRedirectUrl: Proto.optionalString(2),
}));
export type NotifyAuthSuccessRequest = Proto.Infer<typeof NotifyAuthSuccessRequest>;

/**
 * RESULT carries nothing further. An ERROR may lack its `message`, so decide on `type` and never
 * on whether a text is present.
 */
export const NotifyAuthSuccessResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT") },
  { type: Proto.constantString(3, "ERROR"), message: Proto.optionalString(1) },
]);
export type NotifyAuthSuccessResponse = Proto.Infer<typeof NotifyAuthSuccessResponse>;

/** Tells the host that someone has just signed in, so that it can bring up that user's tabs. */
export const AuthSuccessService = declareHostService(
  "AuthSuccessService",
  { key: "auth", tag: 29 },
  {
    notifyAuthSuccess: requiredMethod(2, NotifyAuthSuccessRequest, NotifyAuthSuccessResponse),
  },
);
