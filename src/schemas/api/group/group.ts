// Groups of users inside a team, and the calls that manage them.

import * as Proto from "#base/proto/proto.ts";
import { GroupUserRoleUtil, ReadConsistencyUtil } from "../account/account_enums.ts";
import { ExternalLink, ExternalLinkSourceUtil } from "../account/linked_account.ts";
import { GroupMemberRole } from "./group_membership.ts";

/**
 * One group within a brand. Capabilities are optional, so a missing object means that they are
 * unknown, not that nothing is allowed. The numbers do not follow line order: private is 6 but
 * comes before createdDate at 7 and after description at 4.
 */
export const Group = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  brand: Proto.requiredString("brand", 2),
  displayName: Proto.requiredString("displayName", 3),
  description: Proto.optionalString("description", 4),
  private: Proto.requiredBoolean("private", 6),
  hasPermissionSettings: Proto.requiredBoolean("hasPermissionSettings", 9),
  createdDate: Proto.requiredInt64("createdDate", 7),
  updatedDate: Proto.requiredInt64("updatedDate", 8),
  capabilities: Proto.optionalObject("capabilities", 5, GroupCapabilities),
  externalLinks: Proto.repeatedObject("externalLinks", 10, ExternalLink),
  sequenceNumber: Proto.optionalInt32("sequenceNumber", 11),
}));
export type Group = Proto.Infer<typeof Group>;

/**
 * Adding members and choosing their role are separate questions: canAddMembers may be true while
 * allowedMemberRoles is limited or even empty. Number 2 is not used in this message.
 */
export const GroupCapabilities = Proto.createMessage(() => ({
  canEditGroupName: Proto.requiredBoolean(1),
  canAddMembers: Proto.requiredBoolean(3),
  allowedMemberRoles: Proto.repeatedStringEnum(4, GroupUserRoleUtil),
  canModifyMemberRoles: Proto.requiredBoolean(5),
  canDeleteGroup: Proto.requiredBoolean(6),
  canChangePrivateSetting: Proto.requiredBoolean(7),
}));
export type GroupCapabilities = Proto.Infer<typeof GroupCapabilities>;

/**
 * The two members match the capabilities and externalLinks fields of Group. If links were not
 * requested, an empty externalLinks list should not be taken as proof that the group has none.
 */
export enum GroupProjection {
  CAPABILITIES = 1,
  GROUP_EXTERNAL_LINKS,
}
export const GroupProjectionUtil = Proto.createEnumUtil(GroupProjection, { jsonNames: true });

export const GroupOrderByUtil = Proto.createEnumUtil(4, { numbers: [0, 1, 2, 3] });
export type GroupOrderBy = Proto.Infer<typeof GroupOrderByUtil>;

/**
 * A first administrator and a list of memberships can both be given, and the schema does not stop
 * the same user from appearing in both. The flag ignoreMaxMembershipsFailures belongs with the
 * list of failed members in the SUCCESS response.
 */
export const CreateGroupRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  displayName: Proto.requiredString("displayName", 2),
  description: Proto.optionalString("description", 5),
  groupAdmin: Proto.optionalString("groupAdmin", 3),
  memberships: Proto.repeatedObject("memberships", 4, GroupMemberRole),
  ignoreMaxMembershipsFailures: Proto.requiredBoolean("ignoreMaxMembershipsFailures", 8),
  skipAuthzRefresh: Proto.requiredBoolean("skipAuthzRefresh", 9),
  externalLink: Proto.optionalObject("externalLink", 7, ExternalLink),
  private: Proto.requiredBoolean("private", 6),
  isProvisioned: Proto.optionalBoolean("isProvisioned", 10),
}));
export type CreateGroupRequest = Proto.Infer<typeof CreateGroupRequest>;

/**
 * SUCCESS does not mean that everyone was added: failedDueToMaxMembershipsExceeded lists members
 * left out, so callers should read it even when the group was created. On ERROR, the flags tell
 * the causes apart and message gives text; existingGroup is optional, so do not rely on it even
 * when displayNameUnavailable is true.
 */
export const CreateGroupResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    group: Proto.requiredObject("group", 1, Group),
    failedDueToMaxMembershipsExceeded: Proto.repeatedObject(
      "failedDueToMaxMembershipsExceeded",
      2,
      GroupMemberRole,
    ),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    displayNameUnavailable: Proto.requiredBoolean("displayNameUnavailable", 2),
    existingGroup: Proto.optionalString("existingGroup", 5),
    externalIdNotAvailable: Proto.requiredBoolean("externalIdNotAvailable", 3),
    inputUnsafe: Proto.requiredBoolean("inputUnsafe", 4),
  },
]);
export type CreateGroupResponse = Proto.Infer<typeof CreateGroupResponse>;

/**
 * The projection list selects extra parts of the group and may be empty. Deleted groups have their
 * own required flag, so a caller states its choice each time.
 */
export const GetGroupRequest = Proto.createMessage(() => ({
  group: Proto.requiredString("group", 1),
  projection: Proto.repeatedStringEnum("projection", 2, GroupProjectionUtil),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 3),
  readConsistency: Proto.optionalStringEnum("readConsistency", 4, ReadConsistencyUtil),
}));
export type GetGroupRequest = Proto.Infer<typeof GetGroupRequest>;

/**
 * Unlike the create, update and delete responses, this one has no ERROR variant and group is
 * required, so a group that is not found cannot be expressed in it.
 */
export const GetGroupResponse = Proto.createMessage(() => ({
  group: Proto.requiredObject("group", 1, Group),
}));
export type GetGroupResponse = Proto.Infer<typeof GetGroupResponse>;

/**
 * Apart from id, each field is optional, so a request can name just what it changes. Absent and
 * false are different: leaving out private says nothing about it, while false asks for a group
 * that is not private. Each link operation holds a single link, so adding two links takes two
 * requests.
 */
export const UpdateGroupRequest = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  displayName: Proto.optionalString("displayName", 2),
  description: Proto.optionalString("description", 3),
  private: Proto.optionalBoolean("private", 4),
  hasPermissionSettings: Proto.optionalBoolean("hasPermissionSettings", 7),
  isProvisioned: Proto.optionalBoolean("isProvisioned", 8),
  addExternalLink: Proto.optionalObject("addExternalLink", 5, ExternalLink),
  removeExternalLink: Proto.optionalObject("removeExternalLink", 6, ExternalLink),
  updateExternalLink: Proto.optionalObject("updateExternalLink", 9, ExternalLink),
}));
export type UpdateGroupRequest = Proto.Infer<typeof UpdateGroupRequest>;

/**
 * Similar to the create response, but the flags are numbered differently: inputUnsafe is 3 here
 * and 4 there, while externalIdNotAvailable is 4 here and 3 there. Do not copy one list over the
 * other.
 */
export const UpdateGroupResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    group: Proto.requiredObject("group", 1, Group),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    displayNameUnavailable: Proto.requiredBoolean("displayNameUnavailable", 2),
    inputUnsafe: Proto.requiredBoolean("inputUnsafe", 3),
    externalIdNotAvailable: Proto.requiredBoolean("externalIdNotAvailable", 4),
    externalLinkNotFound: Proto.requiredBoolean("externalLinkNotFound", 5),
  },
]);
export type UpdateGroupResponse = Proto.Infer<typeof UpdateGroupResponse>;

export const DeleteGroupRequest = Proto.createMessage(() => ({ group: Proto.requiredString("group", 1) }));
export type DeleteGroupRequest = Proto.Infer<typeof DeleteGroupRequest>;

export const DeleteGroupResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS") },
  { type: Proto.constantString("type", "ERROR", 2, "ERROR"), message: Proto.requiredString("message", 1) },
]);
export type DeleteGroupResponse = Proto.Infer<typeof DeleteGroupResponse>;

/**
 * One request covers eight ways of finding groups, chosen by type. The variants share paging and
 * filtering fields but differ in how they pick groups.
 */
export const FindGroupsRequest = Proto.createOneof("type", () => {
  // These numbers (2, 3, 4, 13 and 25) are not used by a variant's own fields, which take 1, 21,
  // 22 and 24. The limit passes an extra argument of 100, the only integer field here to do so.
  const common = {
    projection: Proto.repeatedStringEnum(2, GroupProjectionUtil),
    continuation: Proto.optionalString(3),
    limit: Proto.requiredInt32(4, 100),
    includeNonSystemRoleGroups: Proto.requiredBoolean(13),
    includeNonSystemRoleGroupsIgnoringSettings: Proto.requiredBoolean(25),
  };
  // Number 21 means something different in each search: query in BY_NAME, startIndex in
  // ALL_BY_START_INDEX, user in BY_USER. Brand is repeated in six variants instead of being
  // shared, because BY_EXTERNAL_LINK and BY_IDS_PRIVILEGED have none. The latter takes the same
  // groups list as BY_ID but is not limited to a brand, so the two are not interchangeable.
  return [
    {
      type: Proto.constantString(5, "BY_NAME"),
      ...common,
      brand: Proto.requiredString(1),
      query: Proto.requiredString(21),
      orderBy: Proto.optionalStringEnum(22, GroupOrderByUtil),
    },
    {
      type: Proto.constantString(6, "BY_ID"),
      ...common,
      brand: Proto.requiredString(1),
      groups: Proto.repeatedString(21),
    },
    {
      type: Proto.constantString(9, "BY_EXTERNAL_LINK"),
      ...common,
      source: Proto.requiredStringEnum(21, ExternalLinkSourceUtil),
      namespace: Proto.requiredString(22),
      ids: Proto.repeatedString(24),
    },
    {
      type: Proto.constantString(10, "BY_DISPLAY_NAME"),
      ...common,
      brand: Proto.requiredString(1),
      displayName: Proto.requiredString(21),
    },
    {
      type: Proto.constantString(7, "ALL"),
      ...common,
      brand: Proto.requiredString(1),
      orderBy: Proto.optionalStringEnum(21, GroupOrderByUtil),
    },
    {
      type: Proto.constantString(8, "ALL_BY_START_INDEX"),
      ...common,
      brand: Proto.requiredString(1),
      startIndex: Proto.requiredInt32(21),
    },
    {
      type: Proto.constantString(21, "BY_USER"),
      ...common,
      brand: Proto.requiredString(1),
      user: Proto.requiredString(21),
      orderBy: Proto.optionalStringEnum(22, GroupOrderByUtil),
    },
    { type: Proto.constantString(11, "BY_IDS_PRIVILEGED"), ...common, groups: Proto.repeatedString(21) },
  ];
});
export type FindGroupsRequest = Proto.Infer<typeof FindGroupsRequest>;

/**
 * Results come in pages: a continuation returned here goes into the next request. With a limit of
 * 100, 250 matches take three pages. Count is optional and separate from the length of groups, so
 * do not use one for the other.
 */
export const FindGroupsResponse = Proto.createMessage(() => ({
  groups: Proto.repeatedObject("groups", 1, Group),
  count: Proto.optionalInt32("count", 2),
  continuation: Proto.optionalString("continuation", 3),
}));
export type FindGroupsResponse = Proto.Infer<typeof FindGroupsResponse>;

/**
 * Moves groups from one owner to another and requires a link source, so it is not a request to
 * move everything the owner has.
 */
export const TransferGroupsRequest = Proto.createMessage(() => ({
  sourceOwner: Proto.requiredString(1),
  targetOwner: Proto.requiredString(2),
  source: Proto.requiredStringEnum(3, ExternalLinkSourceUtil),
}));
export type TransferGroupsRequest = Proto.Infer<typeof TransferGroupsRequest>;

/**
 * Progress and completion are reported separately: isFinished may be false with a transferredCount
 * of 40, so a count above zero does not show that the transfer is complete.
 */
export const TransferGroupsResponse = Proto.createMessage(() => ({
  isFinished: Proto.requiredBoolean(1),
  transferredCount: Proto.requiredInt32(2),
}));
export type TransferGroupsResponse = Proto.Infer<typeof TransferGroupsResponse>;

/**
 * Settings belong to an owner, not to one group. The flag concerns the same kind of groups that
 * the includeNonSystemRoleGroups filters of FindGroupsRequest refer to.
 */
export const GroupSettings = Proto.createMessage(() => ({
  owner: Proto.requiredString(1),
  nonSystemRoleGroupsEnabled: Proto.requiredBoolean(2),
}));
export type GroupSettings = Proto.Infer<typeof GroupSettings>;

export const GetGroupSettingsRequest = Proto.createMessage(() => ({
  owner: Proto.requiredString("owner", 1),
}));
export type GetGroupSettingsRequest = Proto.Infer<typeof GetGroupSettingsRequest>;

export const GetGroupSettingsResponse = Proto.createMessage(() => ({
  settings: Proto.requiredObject("settings", 1, GroupSettings),
}));
export type GetGroupSettingsResponse = Proto.Infer<typeof GetGroupSettingsResponse>;

/**
 * The flag is optional here but required in GroupSettings, so an update can leave it out while a
 * settings object read back has a value for it.
 */
export const UpdateGroupSettingsRequest = Proto.createMessage(() => ({
  owner: Proto.requiredString("owner", 1),
  nonSystemRoleGroupsEnabled: Proto.optionalBoolean("nonSystemRoleGroupsEnabled", 2),
}));
export type UpdateGroupSettingsRequest = Proto.Infer<typeof UpdateGroupSettingsRequest>;

/**
 * SUCCESS returns the full settings, so a caller can refresh its copy without a second request.
 * ERROR has just a message, with no flags to tell causes apart.
 */
export const UpdateGroupSettingsResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    settings: Proto.requiredObject("settings", 1, GroupSettings),
  },
  { type: Proto.constantString("type", "ERROR", 2, "ERROR"), message: Proto.requiredString("message", 1) },
]);
export type UpdateGroupSettingsResponse = Proto.Infer<typeof UpdateGroupSettingsResponse>;
