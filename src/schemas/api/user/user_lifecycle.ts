// Referrer keys, and deleting an account or bringing it back.

import * as Proto from "#base/proto/proto.ts";

/**
 * The constant and the type under it share one name on purpose: TypeScript keeps values and types
 * apart, so one import of the name gives both the schema and the message type. Since the type is
 * inferred from the schema, a field changed here changes the type too.
 */
export const ReferrerKeyRequest = Proto.createMessage(() => ({
  key: Proto.requiredString("key", 1),
  referrer: Proto.requiredString("referrer", 2),
}));
export type ReferrerKeyRequest = Proto.Infer<typeof ReferrerKeyRequest>;

export const ReferrerKeyResponse = Proto.createMessage(() => ({}));
export type ReferrerKeyResponse = Proto.Infer<typeof ReferrerKeyResponse>;

/**
 * The field list sits in a function because auth refers to DeleteUserAuth, a const declared
 * further down; naming it while the module loads would throw a ReferenceError. The numbers skip 2,
 * so they can't be read as positions.
 */
export const DeleteUserRequest = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  dryrun: Proto.requiredBoolean("dryrun", 3),
  supportErrorResponse: Proto.requiredBoolean("supportErrorResponse", 4),
  suppressNotificationEmail: Proto.requiredBoolean("suppressNotificationEmail", 5),
  softDeleteOnly: Proto.requiredBoolean("softDeleteOnly", 6),
  coolingOffPeriodMinutesOverride: Proto.optionalInt32("coolingOffPeriodMinutesOverride", 7),
  reason: Proto.optionalString("reason", 8),
  auth: Proto.optionalObject("auth", 9, DeleteUserAuth),
}));
export type DeleteUserRequest = Proto.Infer<typeof DeleteUserRequest>;

/**
 * Field numbers belong to their variant: 1 is password under PASSWORD but code under EMAIL and
 * PHONE, so a number means something only once type is known. PRIVILEGE carries no field besides
 * type.
 */
export const DeleteUserAuth = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PASSWORD"), password: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "EMAIL"),
    code: Proto.requiredString(1),
    token: Proto.requiredString(2),
  },
  {
    type: Proto.constantString(3, "PHONE"),
    code: Proto.requiredString(1),
    token: Proto.requiredString(2),
  },
  { type: Proto.constantString(4, "PRIVILEGE") },
]);
export type DeleteUserAuth = Proto.Infer<typeof DeleteUserAuth>;

/**
 * Narrow on type before reading anything else: analyticsId and brands exist on SUCCESS only,
 * message on ERROR only.
 */
export const DeleteUserResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    analyticsId: Proto.requiredString("analyticsId", 2),
    brands: Proto.repeatedString("brands", 3),
  },
  { type: Proto.constantString("type", "ERROR", 2, "ERROR"), message: Proto.requiredString("message", 1) },
]);
export type DeleteUserResponse = Proto.Infer<typeof DeleteUserResponse>;

/**
 * Fields that share a name with DeleteUserRequest have other numbers: reason is 2 here and 8
 * there, suppressNotificationEmail 3 here and 5 there.
 */
export const UndeleteUserRequest = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  reason: Proto.optionalString("reason", 2),
  suppressNotificationEmail: Proto.requiredBoolean("suppressNotificationEmail", 3),
}));
export type UndeleteUserRequest = Proto.Infer<typeof UndeleteUserRequest>;

export const UndeleteUserResponse = Proto.createMessage(() => ({}));
export type UndeleteUserResponse = Proto.Infer<typeof UndeleteUserResponse>;
