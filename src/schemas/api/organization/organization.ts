// An organisation, which stands above teams, and its settings.

import * as Proto from "#base/proto/proto.ts";

/**
 * Defines the organisation record, its settings, and the links that tie brands and users to it.
 * The enum utils at the top are given only a member count, so their members have no names here,
 * and the messages below use several of them to type their fields. Brand links are plain pairs of
 * ids, and an event wraps such a pair with a sequence number, a time and a type. User links add a
 * role to the two ids. These schemas are the shared vocabulary for the organisation calls, which
 * import them.
 */
export const TeamExperienceUtil = Proto.createEnumUtil(2);
export type TeamExperience = Proto.Infer<typeof TeamExperienceUtil>;

export const DefaultBrandPolicyUtil = Proto.createEnumUtil(3);
export type DefaultBrandPolicy = Proto.Infer<typeof DefaultBrandPolicyUtil>;

export const OrganizationProjectionUtil = Proto.createEnumUtil(4);
export type OrganizationProjection = Proto.Infer<typeof OrganizationProjectionUtil>;

export const OrganizationReadConsistencyUtil = Proto.createEnumUtil(2);
export type OrganizationReadConsistency = Proto.Infer<typeof OrganizationReadConsistencyUtil>;

export const OrganizationRoleUtil = Proto.createEnumUtil(3);
export type OrganizationRole = Proto.Infer<typeof OrganizationRoleUtil>;

export const OrganizationTypeUtil = Proto.createEnumUtil(3);
export type OrganizationType = Proto.Infer<typeof OrganizationTypeUtil>;

export const OrganizationBrandMembershipEventTypeUtil = Proto.createEnumUtil(2);
export type OrganizationBrandMembershipEventType = Proto.Infer<
  typeof OrganizationBrandMembershipEventTypeUtil
>;

export const OrganizationAuxKindAUtil = Proto.createEnumUtil(4);
export type OrganizationAuxKindA = Proto.Infer<typeof OrganizationAuxKindAUtil>;

/**
 * Settings, counts, sequence numbers and the data version are optional, so an absent brandCount
 * must be read as unknown rather than zero. Fields 4 and 5 are not used, and the listing does not
 * follow number order.
 */
export const Organization = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  type: Proto.requiredStringEnum(3, OrganizationTypeUtil),
  createdAt: Proto.requiredInt64(6),
  updatedAt: Proto.requiredInt64(9),
  settings: Proto.optionalObject(7, OrganizationSettings),
  teamExperience: Proto.optionalStringEnum(8, TeamExperienceUtil),
  latestOrgBrandMembershipEventSequenceNumber: Proto.optionalInt64(10),
  latestOrgUserMembershipEventSequenceNumber: Proto.optionalInt64(11),
  brandCount: Proto.optionalInt64(12),
  userCount: Proto.optionalInt64(13),
  dataVersionNumber: Proto.optionalInt64(14),
}));
export type Organization = Proto.Infer<typeof Organization>;

/**
 * Both fields are optional and independent: a policy can be present without a default brand id,
 * and the reverse.
 */
export const OrganizationSettings = Proto.createMessage(() => ({
  defaultBrandId: Proto.optionalString(1),
  defaultBrandPolicy: Proto.optionalStringEnum(2, DefaultBrandPolicyUtil),
}));
export type OrganizationSettings = Proto.Infer<typeof OrganizationSettings>;

export const OrganizationBrandMembership = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  brandId: Proto.requiredString(2),
}));
export type OrganizationBrandMembership = Proto.Infer<typeof OrganizationBrandMembership>;

/**
 * The whole membership is embedded, so an event can be read without looking up the link it
 * concerns. The sequence number gives events an order that does not rest on the timestamp.
 */
export const OrganizationBrandMembershipEvent = Proto.createMessage(() => ({
  organizationBrandMembership: Proto.requiredObject(1, OrganizationBrandMembership),
  sequenceNumber: Proto.requiredInt64(2),
  timestamp: Proto.requiredInt64(3),
  type: Proto.requiredStringEnum(4, OrganizationBrandMembershipEventTypeUtil),
}));
export type OrganizationBrandMembershipEvent = Proto.Infer<typeof OrganizationBrandMembershipEvent>;

export const OrganizationUserRole = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  userId: Proto.requiredString(2),
  role: Proto.requiredStringEnum(3, OrganizationRoleUtil),
}));
export type OrganizationUserRole = Proto.Infer<typeof OrganizationUserRole>;

/**
 * Has the same three fields and numbers as OrganizationUserRole but stays a separate schema, so a
 * field added to one does not reach the other.
 */
export const OrganizationUserMembership = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  userId: Proto.requiredString(2),
  role: Proto.requiredStringEnum(3, OrganizationRoleUtil),
}));
export type OrganizationUserMembership = Proto.Infer<typeof OrganizationUserMembership>;

export const OrganizationAuxKindBUtil = Proto.createEnumUtil(3);
export type OrganizationAuxKindB = Proto.Infer<typeof OrganizationAuxKindBUtil>;

export const OrganizationEmptyRecord = Proto.createMessage(() => ({}));
export type OrganizationEmptyRecord = Proto.Infer<typeof OrganizationEmptyRecord>;
