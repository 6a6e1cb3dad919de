// Where a resource came from, whom it credits, and which keys open it.

import * as Proto from "#base/proto/proto.ts";

export const MediaContainerTypeUtil = Proto.createEnumUtil(1);
export type MediaContainerType = Proto.Infer<typeof MediaContainerTypeUtil>;

/**
 * The tag "EXPIRING" and `expiryTimestamp` both have number 1, so tags and fields are numbered
 * separately.
 */
export const UnlistedType = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "EXPIRING"), expiryTimestamp: Proto.requiredInt64(1) },
]);
export type UnlistedType = Proto.Infer<typeof UnlistedType>;

export const FeatureAttribution = Proto.createMessage(() => ({
  applicationId: Proto.optionalString(1),
  feature: Proto.repeatedString(2),
}));
export type FeatureAttribution = Proto.Infer<typeof FeatureAttribution>;

/**
 * The fields come from a callback because `ParentResourceRef` is a const declared further down.
 * Reading it while this line runs would throw a ReferenceError, so the callback must not be
 * replaced by a plain object.
 */
export const DerivationData = Proto.createMessage(() => ({
  parents: Proto.repeatedObject(1, ParentResourceRef),
  editorRestorableParent: Proto.optionalObject(2, ParentResourceRef),
}));
export type DerivationData = Proto.Infer<typeof DerivationData>;

/**
 * `type` is 1 and `id` is 2 here, while `ParentResourceInfo` has them the other way round and puts
 * `version` at 5 instead of 3. The two messages are not interchangeable by field number.
 */
export const ParentResourceRef = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, ParentResourceTypeUtil),
  id: Proto.requiredString(2),
  version: Proto.optionalInt32(3),
}));
export type ParentResourceRef = Proto.Infer<typeof ParentResourceRef>;

export const ParentResourceTypeUtil = Proto.createEnumUtil(4, { offset: 1 });
export type ParentResourceType = Proto.Infer<typeof ParentResourceTypeUtil>;

export const ParentResourceInfo = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  type: Proto.requiredStringEnum(2, ParentResourceTypeUtil),
  version: Proto.optionalInt32(5),
  licensingType: Proto.optionalStringEnum(3, ParentLicensingTypeUtil),
  isPublic: Proto.optionalBoolean(4),
}));
export type ParentResourceInfo = Proto.Infer<typeof ParentResourceInfo>;

export const ParentLicensingTypeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type ParentLicensingType = Proto.Infer<typeof ParentLicensingTypeUtil>;

/**
 * Has the same fields and numbers as `DerivationData`, but is declared separately, so a change to
 * one does not reach the other.
 */
export const ResourceParents = Proto.createMessage(() => ({
  parents: Proto.repeatedObject(1, ParentResourceRef),
  editorRestorableParent: Proto.optionalObject(2, ParentResourceRef),
}));
export type ResourceParents = Proto.Infer<typeof ResourceParents>;

export const KeyAccessRule = Proto.createMessage(() => ({
  key: Proto.requiredObject(1, AccessKey),
  access: Proto.requiredStringEnum(2, KeyAccessLevelUtil),
  requireExtension: Proto.optionalBoolean(3),
}));
export type KeyAccessRule = Proto.Infer<typeof KeyAccessRule>;

/**
 * Seven members, with seven numbers in member order: the first member has 4, the second 1. A new
 * member needs both a higher count and an entry at its own position.
 */
export const KeyAccessLevelUtil = Proto.createEnumUtil(7, {
  numbers: [4, 1, 2, 3, 5, 6, 7],
  offset: 1,
  unproducible: [1],
});
export type KeyAccessLevel = Proto.Infer<typeof KeyAccessLevelUtil>;

export const AccessKey = Proto.createMessage(() => ({
  principal: Proto.requiredObject(1, AccessKeyPrincipal),
  origin: Proto.requiredObject(2, AccessKeyOrigin),
  version: Proto.optionalInt64(3),
}));
export type AccessKey = Proto.Infer<typeof AccessKey>;

/**
 * The tag has to be read first, because the same field number means different things: number 2 is
 * a user in BRAND_USER, a group in BRAND_GROUP and a brand in ORG_BRAND, where number 1 is the
 * organization.
 */
export const AccessKeyPrincipal = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BRAND_USER"),
    brand: Proto.requiredString(1),
    user: Proto.requiredString(2),
  },
  {
    type: Proto.constantString(2, "BRAND_GROUP"),
    brand: Proto.requiredString(1),
    group: Proto.requiredString(2),
  },
  { type: Proto.constantString(3, "BRAND"), brand: Proto.requiredString(1) },
  { type: Proto.constantString(4, "ORG"), orgId: Proto.requiredString(1) },
  {
    type: Proto.constantString(5, "ORG_BRAND"),
    orgId: Proto.requiredString(1),
    brand: Proto.requiredString(2),
  },
]);
export type AccessKeyPrincipal = Proto.Infer<typeof AccessKeyPrincipal>;

/**
 * The three variants each hold one required string at number 1, so only the tag tells a folder
 * from a user or a brand kit.
 */
export const AccessKeyOrigin = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "FOLDER_ORIGIN"), folder: Proto.requiredString(1) },
  { type: Proto.constantString(2, "USER_ORIGIN"), user: Proto.requiredString(1) },
  { type: Proto.constantString(3, "BRAND_KIT_ORIGIN"), brandKit: Proto.requiredString(1) },
]);
export type AccessKeyOrigin = Proto.Infer<typeof AccessKeyOrigin>;

export const KeyAccessActionUtil = Proto.createEnumUtil(7, { numbers: [1, 2, 3, 4, 7, 5, 6], offset: 1 });
export type KeyAccessAction = Proto.Infer<typeof KeyAccessActionUtil>;
