// Calls that list and change the members of groups.

import * as Proto from "#base/proto/proto.ts";
import { BrandUserRoleUtil, GroupUserRoleUtil } from "../account/account_enums.ts";
import { OrganizationRoleUtil } from "../organization/organization.ts";

/**
 * Defines the messages for reading and changing who belongs to a group; each schema is a runtime
 * value with a TypeScript type inferred from it. Writes come in three shapes: a bulk add, a change
 * to one membership, and a list of role changes per user. Reads are paged, singly or in batches.
 * Schema bodies are functions so that they can name constants declared further down, such as
 * GroupMembershipEntry; evaluated at load time, they would throw on constants not yet initialized.
 * Answers that can fail are unions on type, which callers must check before reading other fields.
 */
export const AddGroupMembershipsRequest = Proto.createMessage(() => ({
  memberships: Proto.repeatedObject(1, GroupMembershipEntry),
  skipAuthzRefresh: Proto.requiredBoolean(3),
  source: Proto.optionalObject(4, GroupMembershipSource),
  returnIgnorableFailuresAsRejectedResults: Proto.requiredBoolean(5),
}));
/**
 * Shares its name with the constant above, which TypeScript allows because types and values have
 * separate namespaces. Inferring it from the schema keeps the two in step.
 */
export type AddGroupMembershipsRequest = Proto.Infer<typeof AddGroupMembershipsRequest>;

export const GroupMemberRole = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  role: Proto.requiredStringEnum("role", 2, GroupUserRoleUtil),
}));
export type GroupMemberRole = Proto.Infer<typeof GroupMemberRole>;

export const GroupMembershipEntry = Proto.createMessage(() => ({
  group: Proto.requiredString(1),
  user: Proto.requiredString(2),
  role: Proto.requiredStringEnum(3, GroupUserRoleUtil),
}));
export type GroupMembershipEntry = Proto.Infer<typeof GroupMembershipEntry>;

/**
 * The numbers identify the fields, not the order of the lines: brand is listed first but holds 4.
 * Lines may be reordered, but a changed number breaks the reading of data already encoded.
 */
export const GroupMembership = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 4),
  group: Proto.requiredString("group", 1),
  user: Proto.requiredString("user", 2),
  role: Proto.requiredStringEnum("role", 3, GroupUserRoleUtil),
}));
export type GroupMembership = Proto.Infer<typeof GroupMembership>;

export const GroupMemberRoleItem = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  role: Proto.requiredStringEnum("role", 2, GroupUserRoleUtil),
}));
export type GroupMemberRoleItem = Proto.Infer<typeof GroupMemberRoleItem>;

/**
 * SUCCESS does not mean that every entry was accepted: its results can hold REJECTED items, so
 * callers must go through the list. ERROR carries no results and draws on the same failure enum as
 * a rejected item.
 */
export const AddGroupMembershipsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), results: Proto.repeatedObject(31, GroupMembershipResult) },
  {
    type: Proto.constantString(2, "ERROR"),
    message: Proto.requiredString(1),
    errorType: Proto.requiredStringEnum(3, GroupMembershipFailureUtil),
  },
]);
export type AddGroupMembershipsResponse = Proto.Infer<typeof AddGroupMembershipsResponse>;

export const GroupMembershipFailureUtil = Proto.createEnumUtil(2);
export type GroupMembershipFailure = Proto.Infer<typeof GroupMembershipFailureUtil>;

export const GroupMembershipResult = Proto.createOneof("type", () => {
  // Spread into both cases, so a result carries the entry it speaks about either way, and callers
  // can match it by group and user.
  const common = { update: Proto.requiredObject(1, GroupMembershipEntry) };
  return [
    {
      type: Proto.constantString(2, "ACCEPTED"),
      ...common,
      outcome: Proto.requiredStringEnum(31, GroupMembershipOutcomeUtil),
    },
    {
      type: Proto.constantString(3, "REJECTED"),
      ...common,
      reason: Proto.requiredStringEnum(32, GroupMembershipFailureUtil),
    },
  ];
});
export type GroupMembershipResult = Proto.Infer<typeof GroupMembershipResult>;

export const GroupMembershipOutcomeUtil = Proto.createEnumUtil(2);
export type GroupMembershipOutcome = Proto.Infer<typeof GroupMembershipOutcomeUtil>;

/**
 * The role and the remove flag are independent fields, and the schema does not tie them together,
 * so the caller has to build a consistent pair. GroupUserRoleChange expresses a similar choice as
 * two cases instead.
 */
export const UpdateGroupMembershipRequest = Proto.createMessage(() => ({
  group: Proto.requiredString("group", 1),
  user: Proto.requiredString("user", 2),
  role: Proto.optionalStringEnum("role", 3, GroupUserRoleUtil),
  remove: Proto.requiredBoolean("remove", 4),
  skipAuthzRefresh: Proto.requiredBoolean("skipAuthzRefresh", 5),
  source: Proto.optionalObject("source", 6, GroupMembershipSource),
}));
export type UpdateGroupMembershipRequest = Proto.Infer<typeof UpdateGroupMembershipRequest>;

/**
 * updatedMembership is optional even on SUCCESS, so callers must handle a success without a
 * membership. A case tag and a field inside that case may share a number: SUCCESS and
 * updatedMembership both use 1.
 */
export const UpdateGroupMembershipResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    updatedMembership: Proto.optionalObject("updatedMembership", 1, GroupMembership),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    reason: Proto.requiredStringEnum("reason", 31, UpdateGroupMembershipFailureUtil),
  },
]);
export type UpdateGroupMembershipResponse = Proto.Infer<typeof UpdateGroupMembershipResponse>;

export const UpdateGroupMembershipFailureUtil = Proto.createEnumUtil(1);
export type UpdateGroupMembershipFailure = Proto.Infer<typeof UpdateGroupMembershipFailureUtil>;

/**
 * A union with one case, so another kind of source can be added without changing the requests that
 * hold it. Code that displays a source must cope without the policy name.
 */
export const GroupMembershipSource = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "PROVISIONING_POLICY"),
    provisioningPolicyId: Proto.requiredString(100),
    provisioningPolicyName: Proto.optionalString(101),
    organizationId: Proto.optionalString(102),
  },
]);
export type GroupMembershipSource = Proto.Infer<typeof GroupMembershipSource>;

/**
 * A field number has no fixed meaning until the case is known: brand is 1 in BY_USER but 100 in
 * BY_GROUP, where 1 is group. BY_USER needs a user, while BY_GROUP needs a group and can narrow by
 * a list of users.
 */
export const FindGroupMembershipsRequest = Proto.createOneof("type", () => {
  // Paging and consistency fields for both cases. Their numbers 3 to 5 stay clear of the case tags
  // 1 and 2; a new shared field should too.
  const common = {
    continuation: Proto.optionalString("continuation", 3),
    limit: Proto.requiredInt32("limit", 4, 100),
    requireConsistentRead: Proto.optionalBoolean("requireConsistentRead", 5),
  };
  return [
    {
      type: Proto.constantString("type", "BY_USER", 1, "BY_USER"),
      ...common,
      brand: Proto.optionalString("brand", 1),
      organizationId: Proto.optionalString("organizationId", 105),
      user: Proto.requiredString("user", 2),
      organizationUserRole: Proto.optionalStringEnum("organizationUserRole", 101, OrganizationRoleUtil),
      brandUserRole: Proto.optionalStringEnum("brandUserRole", 102, BrandUserRoleUtil),
      includeSystemRoleGroups: Proto.requiredBoolean("includeSystemRoleGroups", 103),
      includeNonSystemRoleGroups: Proto.requiredBoolean("includeNonSystemRoleGroups", 104),
    },
    {
      type: Proto.constantString("type", "BY_GROUP", 2, "BY_GROUP"),
      ...common,
      group: Proto.requiredString("group", 1),
      users: Proto.repeatedString("users", 2),
      brand: Proto.optionalString("brand", 100),
      includeDeleted: Proto.requiredBoolean("includeDeleted", 6),
    },
  ];
});
export type FindGroupMembershipsRequest = Proto.Infer<typeof FindGroupMembershipsRequest>;

export const FindGroupMembershipsResponse = Proto.createMessage(() => ({
  memberships: Proto.repeatedObject("memberships", 1, GroupMembership),
  continuation: Proto.optionalString("continuation", 2),
}));
export type FindGroupMembershipsResponse = Proto.Infer<typeof FindGroupMembershipsResponse>;

export const FindGroupMembershipsBatchRequest = Proto.createMessage(() => ({
  requests: Proto.repeatedObject(1, FindGroupMembershipsRequest),
}));
export type FindGroupMembershipsBatchRequest = Proto.Infer<typeof FindGroupMembershipsBatchRequest>;

/**
 * A response has no field that names its request, and an empty one mentions no group or user
 * either, so callers can only pair the two lists by position.
 */
export const FindGroupMembershipsBatchResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject(1, FindGroupMembershipsResponse),
}));
export type FindGroupMembershipsBatchResponse = Proto.Infer<typeof FindGroupMembershipsBatchResponse>;

export const UserGroupRolesUpdate = Proto.createOneof("type", () => {
  const common = { user: Proto.requiredString(1) };
  return [
    {
      type: Proto.constantString(2, "GROUP_USER_ROLES"),
      ...common,
      updates: Proto.repeatedObject(31, GroupUserRoleChange),
    },
  ];
});
export type UserGroupRolesUpdate = Proto.Infer<typeof UserGroupRolesUpdate>;

/**
 * The role belongs to UPSERT alone, so a removal that also sets a role cannot be expressed.
 */
export const GroupUserRoleChange = Proto.createOneof("type", () => {
  const common = {
    group: Proto.requiredString(1),
    owningBrand: Proto.requiredString(2),
  };
  return [
    {
      type: Proto.constantString(3, "UPSERT"),
      ...common,
      role: Proto.requiredStringEnum(31, GroupUserRoleUtil),
    },
    { type: Proto.constantString(4, "REMOVE"), ...common },
  ];
});
export type GroupUserRoleChange = Proto.Infer<typeof GroupUserRoleChange>;

/**
 * One result covers a user's whole list of changes; it names no group, so an error cannot be
 * traced to a single change. Number 31 holds an outcome on SUCCESS but a reason on ERROR, from two
 * different enums.
 */
export const UserGroupRolesResult = Proto.createOneof("type", () => {
  const common = { user: Proto.requiredString(1) };
  return [
    {
      type: Proto.constantString(2, "SUCCESS"),
      ...common,
      outcome: Proto.requiredStringEnum(31, UserGroupRolesOutcomeUtil),
    },
    {
      type: Proto.constantString(3, "ERROR"),
      ...common,
      reason: Proto.requiredStringEnum(31, UserGroupRolesFailureUtil),
    },
  ];
});
export type UserGroupRolesResult = Proto.Infer<typeof UserGroupRolesResult>;

export const UserGroupRolesOutcomeUtil = Proto.createEnumUtil(2);
export type UserGroupRolesOutcome = Proto.Infer<typeof UserGroupRolesOutcomeUtil>;

export const UserGroupRolesFailureUtil = Proto.createEnumUtil(3);
export type UserGroupRolesFailure = Proto.Infer<typeof UserGroupRolesFailureUtil>;

export const UpdateUserGroupRolesRequest = Proto.createMessage(() => ({
  updates: Proto.repeatedObject(1, UserGroupRolesUpdate),
}));
export type UpdateUserGroupRolesRequest = Proto.Infer<typeof UpdateUserGroupRolesRequest>;

export const UpdateUserGroupRolesResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject(1, UserGroupRolesResult),
}));
export type UpdateUserGroupRolesResponse = Proto.Infer<typeof UpdateUserGroupRolesResponse>;
