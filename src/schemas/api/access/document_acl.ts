// A design's access list, and the calls that read it.

import * as Proto from "#base/proto/proto.ts";
import { SideChannel } from "../common/references.ts";
import { AccessLevelUtil, DocumentActionUtil } from "./access_level.ts";

/**
 * The owner is a required field of its own, apart from `rules`, so code that looks only through
 * the rules does not read it. Fields here state their name as well as their number, unlike those
 * of `EntityPrincipal`, and the numbers do not follow the order of declaration.
 */
export const DocumentAcl = Proto.createMessage(() => ({
  rules: Proto.repeatedObject("rules", 1, AclRule),
  tosRestriction2: Proto.optionalObject("tosRestriction2", 10, TosRestriction),
  invites: Proto.repeatedObject("invites", 4, DocumentInvite),
  extension: Proto.optionalString("extension", 6),
  shareTokens: Proto.repeatedObject("shareTokens", 7, ShareToken),
  shareTokenAllowList: Proto.optionalObject("shareTokenAllowList", 8, ShareTokenAllowList),
  sharingRestrictions: Proto.repeatedObject("sharingRestrictions", 9, SharingRestriction),
  version: Proto.requiredInt32("version", 2),
  owner: Proto.requiredObject("owner", 3, AclPrincipal),
}));
export type DocumentAcl = Proto.Infer<typeof DocumentAcl>;

/**
 * Nothing in this schema ties `type` to the principal fields, which are all optional. A rule of
 * type USER with no `principal` still fits the type, so readers must handle that case. `role` and
 * `exclusive` have to be given whatever the type, while a rule without `expiry` is valid.
 */
export const AclRule = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum("type", 1, AclRuleTypeUtil),
  expiry: Proto.optionalInt64("expiry", 10),
  principal: Proto.optionalObject("principal", 2, AclPrincipal),
  requireExtension: Proto.optionalBoolean("requireExtension", 9),
  owningBrandOnly: Proto.optionalBoolean("owningBrandOnly", 6),
  entityPrincipal: Proto.optionalObject("entityPrincipal", 12, EntityPrincipal),
  accessToken: Proto.optionalString("accessToken", 13),
  organizationPrincipal: Proto.optionalObject("organizationPrincipal", 8, OrganizationPrincipal),
  requireIdentityRole: Proto.optionalObject("requireIdentityRole", 14, IdentityRole),
  allowAnonymousEditAccess: Proto.optionalBoolean("allowAnonymousEditAccess", 7),
  role: Proto.requiredStringEnum("role", 3, AccessLevelUtil),
  origin: Proto.optionalObject("origin", 4, AclOrigin),
  createdAt: Proto.optionalInt64("createdAt", 15),
  exclusive: Proto.requiredBoolean("exclusive", 16),
  timestamp: Proto.optionalInt64("timestamp", 5),
}));
export type AclRule = Proto.Infer<typeof AclRule>;

/**
 * Members start at 1, so a set value is never falsy and a plain truth test tells it from
 * undefined.
 */
export enum AclRuleType {
  USER = 1,
  GROUP,
  BRAND,
  SERVICE,
  ENTITY,
  ORGANIZATION,
  EXTENSION,
  DEFAULT,
}
/**
 * `unproducible` takes the enum member, not its entry in `numbers`: SERVICE is 4 in the enum and 7
 * in the list.
 */
export const AclRuleTypeUtil = Proto.createEnumUtil(AclRuleType, {
  numbers: [1, 5, 2, 7, 8, 6, 3, 4],
  jsonNames: true,
  unproducible: [AclRuleType.SERVICE],
});

/**
 * Only `brand` is required. Unlike `AccessKeyPrincipal`, this is not a oneof, so the type also
 * admits a group and a user together, or neither; code that expects exactly one must check for it.
 */
export const AclPrincipal = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  group: Proto.optionalString("group", 3),
  user: Proto.optionalString("user", 2),
}));
export type AclPrincipal = Proto.Infer<typeof AclPrincipal>;

export const OrganizationPrincipal = Proto.createMessage(() => ({
  organization: Proto.requiredString("organization", 1),
  brand: Proto.optionalString("brand", 2),
}));
export type OrganizationPrincipal = Proto.Infer<typeof OrganizationPrincipal>;

export const EntityPrincipal = Proto.createMessage(() => ({
  entityId: Proto.requiredString(1),
  domain: Proto.requiredStringEnum(2, EntityDomainUtil),
}));
export type EntityPrincipal = Proto.Infer<typeof EntityPrincipal>;

export const EntityDomainUtil = Proto.createEnumUtil(7);
export type EntityDomain = Proto.Infer<typeof EntityDomainUtil>;

/**
 * The discriminator is `roleEntity`, not `type` as in the other oneofs here. It must be narrowed
 * before `role` is used, since the organization roles have two members and the brand roles three,
 * from separate enums.
 */
export const IdentityRole = Proto.createOneof("roleEntity", () => [
  {
    roleEntity: Proto.constantString(1, "ORG_ROLE"),
    organization: Proto.requiredString(1),
    role: Proto.requiredStringEnum(2, IdentityOrgRoleUtil),
  },
  {
    roleEntity: Proto.constantString(2, "BRAND_ROLE"),
    brand: Proto.requiredString(1),
    role: Proto.requiredStringEnum(2, IdentityBrandRoleUtil),
  },
]);
export type IdentityRole = Proto.Infer<typeof IdentityRole>;

export const IdentityOrgRoleUtil = Proto.createEnumUtil(2);
export type IdentityOrgRole = Proto.Infer<typeof IdentityOrgRoleUtil>;

export const IdentityBrandRoleUtil = Proto.createEnumUtil(3);
export type IdentityBrandRole = Proto.Infer<typeof IdentityBrandRoleUtil>;

/**
 * `id` is optional for every type, so even a FOLDER origin can arrive without one.
 */
export const AclOrigin = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum("type", 1, AclOriginTypeUtil),
  id: Proto.optionalString("id", 2),
}));
export type AclOrigin = Proto.Infer<typeof AclOrigin>;

export enum AclOriginType {
  MANUAL = 1,
  FOLDER,
  INVESTIGATION,
}
export const AclOriginTypeUtil = Proto.createEnumUtil(AclOriginType, { jsonNames: true });

/**
 * `allowedRole` exists only on ROLE_REVIEW; the other two variants carry nothing but their tag.
 */
export const TosRestriction = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESTRICTED") },
  { type: Proto.constantString(2, "BLOCKED") },
  { type: Proto.constantString(3, "ROLE_REVIEW"), allowedRole: Proto.requiredObject(1, IdentityRole) },
]);
export type TosRestriction = Proto.Infer<typeof TosRestriction>;

/**
 * `identifier` is required and `token` is not, so code that looks up invites by token must cope
 * with those that have none. `expiresAt` is required too, unlike the `expiry` of an `AclRule`.
 */
export const DocumentInvite = Proto.createMessage(() => ({
  token: Proto.optionalString(1),
  identifier: Proto.requiredString(2),
  display: Proto.optionalString(6),
  emailMatchRequired: Proto.optionalBoolean(7),
  role: Proto.requiredStringEnum(3, AccessLevelUtil),
  status: Proto.requiredStringEnum(4, InviteStatusUtil),
  expiresAt: Proto.requiredInt64(5),
}));
export type DocumentInvite = Proto.Infer<typeof DocumentInvite>;

export const InviteStatusUtil = Proto.createEnumUtil(3);
export type InviteStatus = Proto.Infer<typeof InviteStatusUtil>;

/**
 * `intent` and `label` may be absent, but a token has a `role` in any case.
 */
export const ShareToken = Proto.createMessage(() => ({
  token: Proto.requiredString(1),
  intent: Proto.optionalStringEnum(3, ShareTokenIntentUtil),
  role: Proto.requiredStringEnum(2, AccessLevelUtil),
  label: Proto.optionalString(6),
  createdAt: Proto.optionalInt64(4),
  updatedAt: Proto.optionalInt64(5),
}));
export type ShareToken = Proto.Infer<typeof ShareToken>;

/**
 * The eight numbers pair with the members by position, so the first member has 5 and the fourth
 * has 1.
 */
export const ShareTokenIntentUtil = Proto.createEnumUtil(8, { numbers: [5, 6, 4, 1, 2, 3, 7, 8] });
export type ShareTokenIntent = Proto.Infer<typeof ShareTokenIntentUtil>;

/**
 * Both lists may be empty, and `DocumentAcl` may leave out the whole message. An empty allow list
 * and an absent one are therefore different states, and readers should not merge them.
 */
export const ShareTokenAllowList = Proto.createMessage(() => ({
  intents: Proto.repeatedStringEnum(1, ShareTokenIntentUtil),
  users: Proto.repeatedString(2),
}));
export type ShareTokenAllowList = Proto.Infer<typeof ShareTokenAllowList>;

/**
 * `DocumentAcl` holds a list of these, each with its own list of brands, so brands from separate
 * restrictions arrive in separate groups.
 */
export const SharingRestriction = Proto.createMessage(() => ({
  sharerAllowedBrands: Proto.repeatedString(1),
}));
export type SharingRestriction = Proto.Infer<typeof SharingRestriction>;

/**
 * `includeNone` is an optional boolean, so leaving it out can be told apart from sending false.
 */
export const GetDocumentAclRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  extension: Proto.optionalString("extension", 2),
  invite: Proto.optionalString("invite", 3),
  sideChannel: Proto.optionalObject("sideChannel", 4, SideChannel),
  includeNone: Proto.optionalBoolean("includeNone", 5),
  brandId: Proto.optionalString("brandId", 6),
}));
export type GetDocumentAclRequest = Proto.Infer<typeof GetDocumentAclRequest>;

export const GetDocumentAclResponse = Proto.createMessage(() => ({
  acl: Proto.requiredObject("acl", 1, DocumentAcl),
}));
export type GetDocumentAclResponse = Proto.Infer<typeof GetDocumentAclResponse>;

/**
 * One request can check several designs. `alternativeCaller` and `sideChannel` are given once,
 * beside the list, and so belong to the request and not to a single check.
 */
export const CheckDocumentAccessRequest = Proto.createMessage(() => ({
  refs: Proto.repeatedObject(1, DocumentAccessCheck),
  alternativeCaller: Proto.optionalObject(2, AlternativeCaller),
  sideChannel: Proto.optionalObject(3, SideChannel),
}));
export type CheckDocumentAccessRequest = Proto.Infer<typeof CheckDocumentAccessRequest>;

/**
 * Actions go in two separate lists, `actions` and `optionalActions`, both drawn from the same
 * enum; the schema does not stop one action from standing in both. `includeTrashed` has no
 * optional form, so callers must decide on it for each design.
 */
export const DocumentAccessCheck = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  stateVersion: Proto.optionalInt32(3),
  actions: Proto.repeatedStringEnum(4, DocumentActionUtil),
  optionalActions: Proto.repeatedStringEnum(6, DocumentActionUtil),
  includeTrashed: Proto.requiredBoolean(5),
  brandId: Proto.optionalString(7),
}));
export type DocumentAccessCheck = Proto.Infer<typeof DocumentAccessCheck>;

/**
 * A user alone is not enough: the brand must be named as well, and only the organization may be
 * left out.
 */
export const AlternativeCaller = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  brand: Proto.requiredString(2),
  organization: Proto.optionalString(3),
}));
export type AlternativeCaller = Proto.Infer<typeof AlternativeCaller>;

export const CheckDocumentAccessResponse = Proto.createMessage(() => ({
  results: Proto.repeatedObject(1, DocumentAccessResult),
}));
export type CheckDocumentAccessResponse = Proto.Infer<typeof CheckDocumentAccessResponse>;

/**
 * `doc` is the only value repeated from the check. Two checks of one design that differ just in
 * `extension` or `brandId` give results that cannot be told apart by these fields. `role` is
 * required even when `granted` is false, so the presence of a role does not mean that access was
 * given.
 */
export const DocumentAccessResult = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  accessToken: Proto.optionalString(4),
  aclVersion: Proto.optionalInt32(6),
  role: Proto.requiredStringEnum(2, AccessLevelUtil),
  grantedActions: Proto.repeatedStringEnum(5, DocumentActionUtil),
  granted: Proto.requiredBoolean(3),
}));
export type DocumentAccessResult = Proto.Infer<typeof DocumentAccessResult>;
