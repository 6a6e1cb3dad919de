// Registering a WebAuthn credential and signing in with it.

import * as Proto from "#base/proto/proto.ts";
import { RiskContext } from "../risk/assessment.ts";

/**
 * Registration takes two calls. This first one names only the user, and the requestId it returns
 * is a required field of FinishWebauthnRegistrationRequest, so the caller has to keep it between
 * the two.
 */
export const StartWebauthnRegistrationRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
}));
/**
 * The type shares its name with the schema constant, which TypeScript allows because types and
 * values live apart. It is inferred, so a change to the schema's fields changes the type too.
 */
export type StartWebauthnRegistrationRequest = Proto.Infer<typeof StartWebauthnRegistrationRequest>;

/**
 * The field list sits in an arrow function because WebauthnUserEntity and WebauthnRelyingParty are
 * constants declared further down. Reading them while this statement runs would throw a
 * ReferenceError on import. In WebAuthn, excludeCredentials keeps an authenticator that already
 * holds one of the listed credentials from registering again.
 */
export const StartWebauthnRegistrationResponse = Proto.createMessage(() => ({
  requestId: Proto.requiredString(1),
  user: Proto.requiredObject(2, WebauthnUserEntity),
  challenge: Proto.requiredString(3),
  rp: Proto.requiredObject(4, WebauthnRelyingParty),
  excludeCredentials: Proto.repeatedString(5),
}));
export type StartWebauthnRegistrationResponse = Proto.Infer<typeof StartWebauthnRegistrationResponse>;

/**
 * The id is a string here, while the browser's credential creation call takes bytes, so a client
 * must convert it first.
 */
export const WebauthnUserEntity = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  displayName: Proto.requiredString(3),
}));
export type WebauthnUserEntity = Proto.Infer<typeof WebauthnUserEntity>;

export const WebauthnRelyingParty = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
}));
export type WebauthnRelyingParty = Proto.Infer<typeof WebauthnRelyingParty>;

/**
 * The browser's credential object travels as one string, so the client has to serialise it before
 * sending. Field number 5 is unused.
 */
export const FinishWebauthnRegistrationRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  requestId: Proto.requiredString(2),
  credential: Proto.requiredString(3),
  deviceMetadata: Proto.requiredString(4),
  riskContext: Proto.requiredObject(6, RiskContext),
}));
export type FinishWebauthnRegistrationRequest = Proto.Infer<typeof FinishWebauthnRegistrationRequest>;

export const FinishWebauthnRegistrationResponse = Proto.createMessage(() => ({}));
export type FinishWebauthnRegistrationResponse = Proto.Infer<typeof FinishWebauthnRegistrationResponse>;

/**
 * The "type" value selects the variant, and only EMAIL_BASED_REQUEST has an email.
 */
export const StartWebauthnLoginRequest = Proto.createOneof("type", () => {
  // Both variants spread this object, so changing riskContext or its number 2 here changes both.
  const common = { riskContext: Proto.requiredObject(2, RiskContext) };
  return [
    { type: Proto.constantString(3, "EMAIL_BASED_REQUEST"), ...common, email: Proto.requiredString(1) },
    { type: Proto.constantString(4, "DISCOVERABLE_REQUEST"), ...common },
  ];
});
export type StartWebauthnLoginRequest = Proto.Infer<typeof StartWebauthnLoginRequest>;

/**
 * In WebAuthn, an empty allow list lets the authenticator offer its discoverable credentials.
 */
export const StartWebauthnLoginResponse = Proto.createMessage(() => ({
  requestId: Proto.requiredString(1),
  challenge: Proto.requiredString(2),
  relyingPartyId: Proto.requiredString(3),
  allowedCredentials: Proto.repeatedString(4),
  expireAt: Proto.requiredInt64(5),
}));
export type StartWebauthnLoginResponse = Proto.Infer<typeof StartWebauthnLoginResponse>;

/**
 * No user is sent here. The caller learns who signed in from the response.
 */
export const FinishWebauthnLoginRequest = Proto.createMessage(() => ({
  requestId: Proto.requiredString(1),
  credential: Proto.requiredString(2),
}));
export type FinishWebauthnLoginRequest = Proto.Infer<typeof FinishWebauthnLoginRequest>;

export const FinishWebauthnLoginResponse = Proto.createMessage(() => ({ user: Proto.requiredString(1) }));
export type FinishWebauthnLoginResponse = Proto.Infer<typeof FinishWebauthnLoginResponse>;

/**
 * Unlike in the WebAuthn requests that carry it, riskContext may be left out here.
 */
export const StartTotpSetupRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  state: Proto.requiredString(2),
  riskContext: Proto.optionalObject(3, RiskContext),
}));
export type StartTotpSetupRequest = Proto.Infer<typeof StartTotpSetupRequest>;

export const StartTotpSetupResponse = Proto.createMessage(() => ({
  secret: Proto.requiredString(1),
  uri: Proto.requiredString(2),
  token: Proto.requiredString(3),
}));
export type StartTotpSetupResponse = Proto.Infer<typeof StartTotpSetupResponse>;

export const GenerateBackupCodesRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  riskContext: Proto.optionalObject(2, RiskContext),
}));
export type GenerateBackupCodesRequest = Proto.Infer<typeof GenerateBackupCodesRequest>;

export const GenerateBackupCodesResponse = Proto.createMessage(() => ({ codes: Proto.repeatedString(1) }));
export type GenerateBackupCodesResponse = Proto.Infer<typeof GenerateBackupCodesResponse>;
