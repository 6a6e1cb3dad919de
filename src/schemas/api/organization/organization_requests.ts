// Calls that manage organisations, their teams and their users' roles.

import * as Proto from "#base/proto/proto.ts";
import {
  DefaultBrandPolicyUtil,
  Organization,
  OrganizationBrandMembership,
  OrganizationBrandMembershipEvent,
  OrganizationProjectionUtil,
  OrganizationReadConsistencyUtil,
  OrganizationRoleUtil,
  OrganizationTypeUtil,
  OrganizationUserMembership,
  OrganizationUserRole,
  TeamExperienceUtil,
} from "./organization.ts";

/**
 * Pairs a request with a response for each call that creates, finds, changes or reconciles
 * organisations and their brand and user links. Record shapes and enums come from the organisation
 * schemas, so these messages mostly add ids, filters and paging. Lookups that can be made in
 * several ways are unions whose type string picks the variant and so the fields that must be
 * filled in. Paged lookups return a continuation, which the caller passes back in the next request
 * to go on from there. Several removal and reconcile responses are empty and report nothing beyond
 * completion.
 */
export const CreateOrganizationRequest = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  type: Proto.requiredStringEnum(2, OrganizationTypeUtil),
  teamExperience: Proto.optionalStringEnum(5, TeamExperienceUtil),
}));
export type CreateOrganizationRequest = Proto.Infer<typeof CreateOrganizationRequest>;

export const CreateOrganizationResponse = Proto.createMessage(() => ({
  organization: Proto.requiredObject(1, Organization),
}));
export type CreateOrganizationResponse = Proto.Infer<typeof CreateOrganizationResponse>;

/**
 * A union with a single variant, so callers must still send the type BY_IDS. The type leaves room
 * for other ways to search without changing this one.
 */
export const FindOrganizationsRequest = Proto.createOneof("type", () => {
  // Shared fields take low numbers and variant fields start at 31, so a field added to the shared
  // part is unlikely to collide with ids.
  const common = { projections: Proto.repeatedStringEnum(2, OrganizationProjectionUtil) };
  return [{ type: Proto.constantString(1, "BY_IDS"), ...common, ids: Proto.repeatedString(31) }];
});
export type FindOrganizationsRequest = Proto.Infer<typeof FindOrganizationsRequest>;

export const FindOrganizationsResponse = Proto.createMessage(() => ({
  organizations: Proto.repeatedObject(1, Organization),
}));
export type FindOrganizationsResponse = Proto.Infer<typeof FindOrganizationsResponse>;

/**
 * Takes one id, and unlike the search by ids it also accepts a read consistency. The response
 * requires an organisation, so it has no way to express "not found" as an empty result.
 */
export const GetOrganizationRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  projections: Proto.repeatedStringEnum(2, OrganizationProjectionUtil),
  readConsistency: Proto.optionalStringEnum(3, OrganizationReadConsistencyUtil),
}));
export type GetOrganizationRequest = Proto.Infer<typeof GetOrganizationRequest>;

export const GetOrganizationResponse = Proto.createMessage(() => ({
  organization: Proto.requiredObject(1, Organization),
}));
export type GetOrganizationResponse = Proto.Infer<typeof GetOrganizationResponse>;

/**
 * Only the id is required; the other fields are optional, so a change can name just what it
 * touches. Leaving out defaultBrandId cannot also mean clearing it, which is why removal has its
 * own flag. The schema does not stop a caller from sending both a new default brand and the
 * removal flag.
 */
export const UpdateOrganizationRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.optionalString(2),
  defaultBrandId: Proto.optionalString(5),
  defaultBrandPolicy: Proto.optionalStringEnum(6, DefaultBrandPolicyUtil),
  removeDefaultBrand: Proto.optionalBoolean(7),
  teamExperience: Proto.optionalStringEnum(8, TeamExperienceUtil),
}));
export type UpdateOrganizationRequest = Proto.Infer<typeof UpdateOrganizationRequest>;

export const UpdateOrganizationResponse = Proto.createMessage(() => ({
  organization: Proto.requiredObject(1, Organization),
}));
export type UpdateOrganizationResponse = Proto.Infer<typeof UpdateOrganizationResponse>;

/**
 * The authorisation refresh flag is required, so each caller has to state its choice rather than
 * rely on a missing value.
 */
export const AddOrganizationBrandRequest = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  brandId: Proto.requiredString(2),
  skipAuthzRefresh: Proto.requiredBoolean(3),
}));
export type AddOrganizationBrandRequest = Proto.Infer<typeof AddOrganizationBrandRequest>;

export const AddOrganizationBrandResponse = Proto.createMessage(() => ({
  organizationBrandMembership: Proto.requiredObject(1, OrganizationBrandMembership),
}));
export type AddOrganizationBrandResponse = Proto.Infer<typeof AddOrganizationBrandResponse>;

/**
 * The brand id alone selects the link to remove; there is no field for the organisation, so a
 * caller cannot limit the removal to a particular one.
 */
export const RemoveOrganizationBrandRequest = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
}));
export type RemoveOrganizationBrandRequest = Proto.Infer<typeof RemoveOrganizationBrandRequest>;

export const RemoveOrganizationBrandResponse = Proto.createMessage(() => ({}));
export type RemoveOrganizationBrandResponse = Proto.Infer<typeof RemoveOrganizationBrandResponse>;

/**
 * The two variants reuse numbers for different things: field 32 is the limit when searching by
 * organisation but the read consistency when searching by brands, and 33 is the continuation in
 * one and the organisation id in the other. The type must therefore be known before the fields can
 * be read. Only the organisation search is paged; the brand search is bounded by the ids supplied.
 */
export const FindOrganizationBrandMembershipsRequest = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(4, "BY_ORGANIZATION_ID"),
    organizationId: Proto.requiredString(31),
    limit: Proto.requiredInt32(32, 100),
    continuation: Proto.optionalString(33),
  },
  {
    type: Proto.constantString(5, "BY_BRAND_IDS"),
    brandIds: Proto.repeatedString(31),
    readConsistency: Proto.optionalStringEnum(32, OrganizationReadConsistencyUtil),
    organizationId: Proto.optionalString(33),
  },
]);
export type FindOrganizationBrandMembershipsRequest = Proto.Infer<
  typeof FindOrganizationBrandMembershipsRequest
>;

/**
 * Serves both variants of the request. The continuation is optional, so a reader must accept a
 * result without one.
 */
export const FindOrganizationBrandMembershipsResponse = Proto.createMessage(() => ({
  memberships: Proto.repeatedObject(1, OrganizationBrandMembership),
  continuation: Proto.optionalString(2),
}));
export type FindOrganizationBrandMembershipsResponse = Proto.Infer<
  typeof FindOrganizationBrandMembershipsResponse
>;

/**
 * Reads the history of brand links for one organisation. Either sequence bound may be left out,
 * giving a range open at that end, and the continuation pages within the chosen range.
 */
export const FindOrganizationBrandMembershipEventsRequest = Proto.createOneof("type", () => {
  const common = {
    minSequenceNumber: Proto.optionalInt64(6),
    maxSequenceNumber: Proto.optionalInt64(7),
    continuation: Proto.optionalString(8),
    limit: Proto.requiredInt32(9, 100),
  };
  return [
    { type: Proto.constantString(1, "BY_ORGANIZATION"), ...common, organizationId: Proto.requiredString(31) },
  ];
});
export type FindOrganizationBrandMembershipEventsRequest = Proto.Infer<
  typeof FindOrganizationBrandMembershipEventsRequest
>;

export const FindOrganizationBrandMembershipEventsResponse = Proto.createMessage(() => ({
  events: Proto.repeatedObject(1, OrganizationBrandMembershipEvent),
  continuation: Proto.optionalString(2),
}));
export type FindOrganizationBrandMembershipEventsResponse = Proto.Infer<
  typeof FindOrganizationBrandMembershipEventsResponse
>;

/**
 * Organisation and user together identify the role, and the update and delete requests use the
 * same pair. Update has the same fields as this message, so only the call that is made tells
 * creating from changing.
 */
export const CreateOrganizationUserRoleRequest = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  userId: Proto.requiredString(2),
  role: Proto.requiredStringEnum(3, OrganizationRoleUtil),
}));
export type CreateOrganizationUserRoleRequest = Proto.Infer<typeof CreateOrganizationUserRoleRequest>;

export const CreateOrganizationUserRoleResponse = Proto.createMessage(() => ({
  organizationUserRole: Proto.requiredObject(1, OrganizationUserRole),
}));
export type CreateOrganizationUserRoleResponse = Proto.Infer<typeof CreateOrganizationUserRoleResponse>;

export const UpdateOrganizationUserRoleRequest = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  userId: Proto.requiredString(2),
  role: Proto.requiredStringEnum(3, OrganizationRoleUtil),
}));
export type UpdateOrganizationUserRoleRequest = Proto.Infer<typeof UpdateOrganizationUserRoleRequest>;

export const UpdateOrganizationUserRoleResponse = Proto.createMessage(() => ({
  organizationUserRole: Proto.requiredObject(1, OrganizationUserRole),
}));
export type UpdateOrganizationUserRoleResponse = Proto.Infer<typeof UpdateOrganizationUserRoleResponse>;

/**
 * Carries no role, since the organisation and user ids are enough to pick the entry to delete.
 */
export const DeleteOrganizationUserRoleRequest = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  userId: Proto.requiredString(2),
}));
export type DeleteOrganizationUserRoleRequest = Proto.Infer<typeof DeleteOrganizationUserRoleRequest>;

export const DeleteOrganizationUserRoleResponse = Proto.createMessage(() => ({}));
export type DeleteOrganizationUserRoleResponse = Proto.Infer<typeof DeleteOrganizationUserRoleResponse>;

/**
 * Paging fields are written out in each paged variant because their numbers differ: the
 * continuation is 32 by organisation but 33 by user, and the limit is 33 or 34. Moving them into a
 * shared object would renumber one of the variants. The third variant names its users outright and
 * has no paging, and variant number 3 is not used.
 */
export const FindOrganizationUserRolesRequest = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BY_ORGANIZATION"),
    organizationId: Proto.requiredString(31),
    continuation: Proto.optionalString(32),
    limit: Proto.requiredInt32(33, 100),
    role: Proto.optionalStringEnum(34, OrganizationRoleUtil),
  },
  {
    type: Proto.constantString(2, "BY_USER"),
    userId: Proto.requiredString(31),
    readConsistency: Proto.optionalStringEnum(32, OrganizationReadConsistencyUtil),
    continuation: Proto.optionalString(33),
    limit: Proto.requiredInt32(34, 100),
  },
  {
    type: Proto.constantString(4, "BY_ORGANIZATION_AND_USERS"),
    organizationId: Proto.requiredString(31),
    userIds: Proto.repeatedString(32),
    readConsistency: Proto.optionalStringEnum(33, OrganizationReadConsistencyUtil),
  },
]);
export type FindOrganizationUserRolesRequest = Proto.Infer<typeof FindOrganizationUserRolesRequest>;

export const FindOrganizationUserRolesResponse = Proto.createMessage(() => ({
  roles: Proto.repeatedObject(1, OrganizationUserRole),
  continuation: Proto.optionalString(2),
}));
export type FindOrganizationUserRolesResponse = Proto.Infer<typeof FindOrganizationUserRolesResponse>;

/**
 * Here the paging fields have the same numbers, 3 and 4, in both variants, so they can be shared
 * by spreading one object.
 */
export const FindOrganizationUserMembershipsRequest = Proto.createOneof("type", () => {
  const common = {
    continuation: Proto.optionalString(3),
    limit: Proto.requiredInt32(4, 100),
  };
  // By organisation, the user ids and the role are further filters that may be left empty or
  // absent. The user variant takes field 34, which keeps its number apart from 31 to 33 in the
  // other variant.
  return [
    {
      type: Proto.constantString(1, "BY_ORGANIZATION"),
      ...common,
      organizationId: Proto.requiredString(31),
      userIds: Proto.repeatedString(32),
      role: Proto.optionalStringEnum(33, OrganizationRoleUtil),
    },
    { type: Proto.constantString(2, "BY_USER"), ...common, userId: Proto.requiredString(34) },
  ];
});
export type FindOrganizationUserMembershipsRequest = Proto.Infer<
  typeof FindOrganizationUserMembershipsRequest
>;

export const FindOrganizationUserMembershipsResponse = Proto.createMessage(() => ({
  memberships: Proto.repeatedObject(1, OrganizationUserMembership),
  continuation: Proto.optionalString(2),
}));
export type FindOrganizationUserMembershipsResponse = Proto.Infer<
  typeof FindOrganizationUserMembershipsResponse
>;

/**
 * Chooses the scope of the work: a whole organisation, the one reached through a brand, or listed
 * users within an organisation. The user list may be empty as far as the schema goes, so the
 * handler has to decide what that means.
 */
export const ReconcileOrganizationRequest = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BY_ORGANIZATION"), organizationId: Proto.requiredString(31) },
  { type: Proto.constantString(2, "BY_BRAND"), brandId: Proto.requiredString(31) },
  {
    type: Proto.constantString(3, "RECONCILE_USERS"),
    organizationId: Proto.requiredString(31),
    userIds: Proto.repeatedString(32),
  },
]);
export type ReconcileOrganizationRequest = Proto.Infer<typeof ReconcileOrganizationRequest>;

export const ReconcileOrganizationResponse = Proto.createMessage(() => ({}));
export type ReconcileOrganizationResponse = Proto.Infer<typeof ReconcileOrganizationResponse>;

/**
 * Points at one record by the smallest key for its kind: an organisation by its id, a brand link
 * by the brand alone, and a user membership event by organisation plus sequence number. The last
 * needs both parts, as its sequence number is given alongside the organisation it belongs to.
 */
export const OrganizationRecordRef = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "ORGANIZATION"), organizationId: Proto.requiredString(31) },
  { type: Proto.constantString(2, "ORGANIZATION_BRAND_MEMBERSHIP"), brandId: Proto.requiredString(31) },
  {
    type: Proto.constantString(3, "ORGANIZATION_USER_MEMBERSHIP_EVENT"),
    organizationId: Proto.requiredString(31),
    sequenceNumber: Proto.requiredInt64(32),
  },
]);
export type OrganizationRecordRef = Proto.Infer<typeof OrganizationRecordRef>;

export const OrganizationRecordRefResponse = Proto.createMessage(() => ({}));
export type OrganizationRecordRefResponse = Proto.Infer<typeof OrganizationRecordRefResponse>;
