// Who belongs to a team, and the calls that list and change its members.

import * as Proto from "#base/proto/proto.ts";
import { BrandUserRoleUtil } from "../account/account_enums.ts";
import { UserSummary } from "../user/user.ts";
import { Brand } from "./brand.ts";

/**
 * Describes the members of a brand and the calls that list, count and change them, along with a
 * log of membership events. Listing and counting each have a batch form that wraps the single
 * request and response. Changes run either from one brand to many users or from one user to many
 * brands, and both directions can record a BrandMembershipSource saying how the membership came
 * about. Results arrive as tagged variants, so a caller checks the type before reading further.
 */
export const BrandMember = Proto.createMessage(() => ({
  user: Proto.requiredObject("user", 1, UserSummary),
  email: Proto.optionalString("email", 2),
  locale: Proto.requiredString("locale", 3),
  role: Proto.requiredStringEnum("role", 4, BrandUserRoleUtil),
  locked: Proto.requiredBoolean("locked", 5),
}));
export type BrandMember = Proto.Infer<typeof BrandMember>;

/**
 * The name items has two meanings: plain strings in BY_ID and roles in BY_ROLE, both under number
 * 1. BY_ROLE also has a single item as number 2, so a reader of that variant has two places to
 * look. Tags run from 4 to 7 and are not in the written order.
 */
export const BrandMemberListMode = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "BY_ID", 4, "BY_ID"), items: Proto.repeatedString("items", 1) },
  { type: Proto.constantString("type", "FIND_ALL", 5, "FIND_ALL") },
  {
    type: Proto.constantString("type", "FIND_ALL_BY_START_INDEX", 7, "FIND_ALL_BY_START_INDEX"),
    startIndex: Proto.optionalInt32("startIndex", 1),
  },
  {
    type: Proto.constantString("type", "BY_ROLE", 6, "BY_ROLE"),
    items: Proto.repeatedStringEnum("items", 1, BrandUserRoleUtil),
    item: Proto.optionalStringEnum("item", 2, BrandUserRoleUtil),
  },
]);
export type BrandMemberListMode = Proto.Infer<typeof BrandMemberListMode>;

export const BrandMemberQueryA = Proto.createMessage(() => ({
  query: Proto.requiredString("query", 1),
  roles: Proto.repeatedStringEnum("roles", 2, BrandUserRoleUtil),
}));
export type BrandMemberQueryA = Proto.Infer<typeof BrandMemberQueryA>;

/**
 * Has the same fields and numbers as BrandMemberQueryA but is a message of its own, so a field
 * added to one does not appear in the other.
 */
export const BrandMemberQueryB = Proto.createMessage(() => ({
  query: Proto.requiredString("query", 1),
  roles: Proto.repeatedStringEnum("roles", 2, BrandUserRoleUtil),
}));
export type BrandMemberQueryB = Proto.Infer<typeof BrandMemberQueryB>;

/**
 * Roles and users can be given directly or through the optional mode, whose BY_ROLE and BY_ID
 * variants cover similar ground, so a change to filtering has to consider both routes.
 * BrandMember.email is optional, which lets an answer leave emails out when includeEmails is not
 * set.
 */
export const ListBrandMembersRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  roles: Proto.repeatedStringEnum("roles", 2, BrandUserRoleUtil),
  mode: Proto.optionalObject("mode", 10, BrandMemberListMode),
  users: Proto.repeatedString("users", 3),
  countOnly: Proto.requiredBoolean("countOnly", 5),
  includeEmails: Proto.optionalBoolean("includeEmails", 6),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 12),
  includeLocked: Proto.requiredBoolean("includeLocked", 13),
  continuation: Proto.optionalString("continuation", 8),
  limit: Proto.requiredInt32("limit", 9, 100),
  requireConsistentRead: Proto.requiredBoolean("requireConsistentRead", 14),
}));
export type ListBrandMembersRequest = Proto.Infer<typeof ListBrandMembersRequest>;

export const ListBrandMembersResponse = Proto.createMessage(() => ({
  brand: Proto.optionalString("brand", 4),
  members: Proto.repeatedObject("members", 1, BrandMember),
  continuation: Proto.optionalString("continuation", 2),
  count: Proto.optionalInt32("count", 3),
}));
export type ListBrandMembersResponse = Proto.Infer<typeof ListBrandMembersResponse>;

export const ListBrandMembersBatchRequest = Proto.createMessage(() => ({
  requests: Proto.repeatedObject("requests", 1, ListBrandMembersRequest),
}));
export type ListBrandMembersBatchRequest = Proto.Infer<typeof ListBrandMembersBatchRequest>;

/**
 * An inner response may repeat its brand, but that field is optional, and two requests for
 * different pages of one brand would show the same value. Position in the list is the surer link.
 */
export const ListBrandMembersBatchResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject("responses", 1, ListBrandMembersResponse),
}));
export type ListBrandMembersBatchResponse = Proto.Infer<typeof ListBrandMembersBatchResponse>;

export const BrandMembershipCountRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  beforeTime: Proto.optionalInt64("beforeTime", 2),
  user: Proto.optionalString("user", 3),
}));
export type BrandMembershipCountRequest = Proto.Infer<typeof BrandMembershipCountRequest>;

/**
 * Repeats brand and user but not beforeTime. Two batch entries that differ only in beforeTime, say
 * 100 and 200, therefore give answers that can be told apart only by position.
 */
export const BrandMembershipCountResponse = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  user: Proto.optionalString("user", 2),
  quantity: Proto.requiredInt32("quantity", 3),
  latestBrandMembershipEvent: Proto.requiredInt64("latestBrandMembershipEvent", 4),
}));
export type BrandMembershipCountResponse = Proto.Infer<typeof BrandMembershipCountResponse>;

export const BrandMembershipCountBatchRequest = Proto.createMessage(() => ({
  requests: Proto.repeatedObject("requests", 1, BrandMembershipCountRequest),
}));
export type BrandMembershipCountBatchRequest = Proto.Infer<typeof BrandMembershipCountBatchRequest>;

export const BrandMembershipCountBatchResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject("responses", 1, BrandMembershipCountResponse),
}));
export type BrandMembershipCountBatchResponse = Proto.Infer<typeof BrandMembershipCountBatchResponse>;

/**
 * Brand and user are both optional, so the shape permits filtering by either, by both or by
 * neither. Unlike the limit of ListBrandMembersRequest, this one passes no extra argument, so
 * callers should set it themselves.
 */
export const ListBrandMembershipEventsRequest = Proto.createMessage(() => ({
  brand: Proto.optionalString("brand", 1),
  user: Proto.optionalString("user", 2),
  minBrandMembershipEvent: Proto.optionalInt64("minBrandMembershipEvent", 3),
  continuation: Proto.optionalString("continuation", 4),
  sortOrder: Proto.optionalStringEnum("sortOrder", 6, MembershipEventSortOrderUtil),
  limit: Proto.requiredInt32("limit", 5),
}));
export type ListBrandMembershipEventsRequest = Proto.Infer<typeof ListBrandMembershipEventsRequest>;

/**
 * The id and changeDate are both 64-bit integers and easy to mix up; minBrandMembershipEvent in
 * the request is of that type as well.
 */
export const BrandMembershipEvent = Proto.createMessage(() => ({
  id: Proto.requiredInt64("id", 5),
  brand: Proto.requiredString("brand", 1),
  user: Proto.requiredString("user", 2),
  type: Proto.requiredStringEnum("type", 3, BrandMembershipEventTypeUtil),
  changeDate: Proto.requiredInt64("changeDate", 4),
}));
export type BrandMembershipEvent = Proto.Infer<typeof BrandMembershipEvent>;

/**
 * Counting goes on from ADD, so REMOVE is 2, LOCK 3 and UNLOCK 4, and no member has the value 0. A
 * member inserted before LOCK would turn LOCK into 4 and change the meaning of numbers already
 * stored or sent; new members belong at the end. There is no entry for a change of role.
 */
export enum BrandMembershipEventType {
  ADD = 1,
  REMOVE,
  LOCK,
  UNLOCK,
}
export const BrandMembershipEventTypeUtil = Proto.createEnumUtil(BrandMembershipEventType, {
  jsonNames: true,
});

export const MembershipEventSortOrderUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type MembershipEventSortOrder = Proto.Infer<typeof MembershipEventSortOrderUtil>;

export const ListBrandMembershipEventsResponse = Proto.createMessage(() => ({
  events: Proto.repeatedObject("events", 1, BrandMembershipEvent),
  continuation: Proto.optionalString("continuation", 2),
}));
export type ListBrandMembershipEventsResponse = Proto.Infer<typeof ListBrandMembershipEventsResponse>;

/**
 * One request can add, change, lock and remove members together. Add and update are maps, so a key
 * has one role within each, but the shape does not stop the same key from appearing in several
 * operations. The two message flags are not alike: the one for added members is optional, while
 * the one for removed members is required and passes true as an extra argument.
 */
export const UpdateBrandMembersRequest = Proto.createMessage(() => ({
  brand: Proto.optionalString("brand", 1),
  add: Proto.stringStringEnumMap("add", 2, BrandUserRoleUtil),
  addTimeLimited: Proto.requiredBoolean("addTimeLimited", 17),
  addClampToBrandPermittedRole: Proto.requiredBoolean("addClampToBrandPermittedRole", 18),
  addDeactivated: Proto.requiredBoolean("addDeactivated", 19),
  source: Proto.optionalObject("source", 10, BrandMembershipSource),
  addByJoinPolicy: Proto.requiredBoolean("addByJoinPolicy", 9),
  update: Proto.stringStringEnumMap("update", 4, BrandUserRoleUtil),
  updateLock: Proto.stringObjectMap("updateLock", 15, BrandMemberLockUpdate),
  remove: Proto.repeatedString("remove", 5),
  unlockAndRemove: Proto.repeatedString("unlockAndRemove", 20),
  leaveTeam: Proto.optionalObject("leaveTeam", 14, LeaveTeam),
  skipAuthzRefresh: Proto.requiredBoolean("skipAuthzRefresh", 11),
  ignoreSsoPolicy: Proto.requiredBoolean("ignoreSsoPolicy", 16),
  sendBrandMemberAddedMessage: Proto.optionalBoolean("sendBrandMemberAddedMessage", 12),
  sendBrandMemberRemovedMessage: Proto.requiredBoolean("sendBrandMemberRemovedMessage", 13, true),
  supportErrorResponse: Proto.requiredBoolean("supportErrorResponse", 7),
  returnUserFailuresAsRejectedResults: Proto.requiredBoolean("returnUserFailuresAsRejectedResults", 21),
}));
export type UpdateBrandMembersRequest = Proto.Infer<typeof UpdateBrandMembersRequest>;

/**
 * A lock status exists only on the locking variant, so unlocking carries nothing but the optional
 * reason.
 */
export const BrandMemberLockUpdate = Proto.createOneof("type", () => {
  // Spread into both variants, which keeps reason at number 3 in each.
  const common = { reason: Proto.optionalString(3) };
  return [
    {
      type: Proto.constantString(1, "LOCK_BRAND_MEMBER"),
      ...common,
      lockStatus: Proto.requiredStringEnum(31, BrandMemberLockStatusUtil),
    },
    { type: Proto.constantString(2, "UNLOCK_BRAND_MEMBER"), ...common },
  ];
});
export type BrandMemberLockUpdate = Proto.Infer<typeof BrandMemberLockUpdate>;

export const BrandMemberLockStatusUtil = Proto.createEnumUtil(3);
export type BrandMemberLockStatus = Proto.Infer<typeof BrandMemberLockStatusUtil>;

/**
 * The brand is optional, so an empty object is valid, and the presence of leaveTeam in the update
 * request is the signal.
 */
export const LeaveTeam = Proto.createMessage(() => ({ brand: Proto.optionalString(1) }));
export type LeaveTeam = Proto.Infer<typeof LeaveTeam>;

/**
 * SUCCESS does not mean that each user was added: addResults may hold REJECTED entries, so a
 * caller must go through them. In ERROR the message is required, while the optional flags let code
 * tell a full brand from a full user or an inactive brand without parsing text.
 */
export const UpdateBrandMembersResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    updatedBrand: Proto.requiredObject("updatedBrand", 1, Brand),
    members: Proto.repeatedObject("members", 2, BrandMember),
    preferredBrand: Proto.optionalString("preferredBrand", 3),
    addResults: Proto.repeatedObject("addResults", 4, BrandMemberAddResult),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    ssoRequiredIdp: Proto.optionalString("ssoRequiredIdp", 6),
    brandAtMaxCapacity: Proto.optionalBoolean("brandAtMaxCapacity", 3),
    userAtMaxCapacity: Proto.optionalBoolean("userAtMaxCapacity", 4),
    brandInactive: Proto.optionalBoolean("brandInactive", 5),
  },
]);
export type UpdateBrandMembersResponse = Proto.Infer<typeof UpdateBrandMembersResponse>;

/**
 * Number 31 is the outcome in ACCEPTED and the rejection reason in REJECTED, each with its own
 * enum, so its value means nothing until the tag is known.
 */
export const BrandMemberAddResult = Proto.createOneof("type", () => {
  const common = { user: Proto.requiredString(1) };
  return [
    {
      type: Proto.constantString(2, "ACCEPTED"),
      ...common,
      outcome: Proto.requiredStringEnum(31, MemberAddOutcomeUtil),
    },
    {
      type: Proto.constantString(3, "REJECTED"),
      ...common,
      reason: Proto.requiredStringEnum(31, MemberAddRejectionUtil),
    },
  ];
});
export type BrandMemberAddResult = Proto.Infer<typeof BrandMemberAddResult>;

export const MemberAddOutcomeUtil = Proto.createEnumUtil(2);
export type MemberAddOutcome = Proto.Infer<typeof MemberAddOutcomeUtil>;

export const MemberAddRejectionUtil = Proto.createEnumUtil(1);
export type MemberAddRejection = Proto.Infer<typeof MemberAddRejectionUtil>;

/**
 * The add map is turned round compared with UpdateBrandMembersRequest: the user is fixed, so the
 * keys stand for brands and the values for the role in each.
 */
export const AddUserToBrandsRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  add: Proto.stringStringEnumMap(2, BrandUserRoleUtil),
  addClampToBrandPermittedRole: Proto.requiredBoolean(3),
  addDeactivated: Proto.requiredBoolean(4),
  source: Proto.optionalObject(5, BrandMembershipSource),
  sendBrandMemberAddedMessage: Proto.optionalBoolean(8),
}));
export type AddUserToBrandsRequest = Proto.Infer<typeof AddUserToBrandsRequest>;

/**
 * An error covers the whole call. There are no results per brand, and brandAtMaxCapacity does not
 * say which brand was full.
 */
export const AddUserToBrandsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), memberships: Proto.repeatedObject(1, BrandMembership) },
  {
    type: Proto.constantString(2, "ERROR"),
    message: Proto.requiredString(1),
    brandAtMaxCapacity: Proto.optionalBoolean(2),
  },
]);
export type AddUserToBrandsResponse = Proto.Infer<typeof AddUserToBrandsResponse>;

/**
 * A BrandMember has no field for its brand, so this pair is what keeps the two together when one
 * answer spans several brands.
 */
export const BrandMembership = Proto.createMessage(() => ({
  brand: Proto.requiredObject(1, Brand),
  member: Proto.requiredObject(2, BrandMember),
}));
export type BrandMembership = Proto.Infer<typeof BrandMembership>;

/**
 * Of the fifteen variants only INVITATION and PROVISIONING_POLICY have fields; for the others the
 * tag says it all. Number 100 is inviterUserId in the first and provisioningPolicyId in the
 * second, so it cannot be read without the tag. An invitation must carry its brandAccessToken,
 * whereas the inviter may be left out.
 */
export const BrandMembershipSource = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "INVITATION"),
    brandAccessToken: Proto.requiredString(1),
    inviterUserId: Proto.optionalString(100),
  },
  { type: Proto.constantString(2, "SAML_JIT_PROVISIONING") },
  { type: Proto.constantString(3, "MEMBERSHIP_REQUEST_APPROVED") },
  { type: Proto.constantString(4, "SCIM") },
  { type: Proto.constantString(5, "EDU_ROSTER") },
  { type: Proto.constantString(6, "JOIN_POLICY_ALLOWED") },
  { type: Proto.constantString(7, "LEAVE_POLICY_ALLOWED") },
  { type: Proto.constantString(8, "SUPPORT") },
  { type: Proto.constantString(9, "APP_ECOSYSTEM") },
  { type: Proto.constantString(10, "GAL_JIT_PROVISIONING") },
  { type: Proto.constantString(11, "FEDERATED_OAUTH_PROVISIONING") },
  {
    type: Proto.constantString(12, "PROVISIONING_POLICY"),
    provisioningPolicyId: Proto.requiredString(100),
    provisioningPolicyName: Proto.optionalString(101),
    organizationId: Proto.optionalString(102),
  },
  { type: Proto.constantString(13, "ADMIN_API") },
  { type: Proto.constantString(14, "LTI_JIT_PROVISIONING") },
  { type: Proto.constantString(15, "EXTERNAL_LINK_PROVISIONING") },
]);
export type BrandMembershipSource = Proto.Infer<typeof BrandMembershipSource>;
