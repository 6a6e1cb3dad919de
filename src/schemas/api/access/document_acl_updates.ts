// Changes to how a design is shared.

import * as Proto from "#base/proto/proto.ts";
import { SideChannel } from "../common/references.ts";
import { AccessLevelUtil } from "./access_level.ts";
import {
  AclOrigin,
  AclPrincipal,
  DocumentAcl,
  EntityPrincipal,
  IdentityRole,
  OrganizationPrincipal,
  ShareTokenIntentUtil,
  SharingRestriction,
  TosRestriction,
} from "./document_acl.ts";

/**
 * The kinds of change are separate fields, all optional or repeated, so one request can carry
 * several at once, or none. Terms restrictions have three fields, `removeTosRestriction`,
 * `tosRestriction` and `tosRestrictionChange`, and the schema does not make them exclude one
 * another. The design is named by `document` here, but by `doc` in `GetDocumentAclRequest`.
 */
export const UpdateDocumentAclRequest = Proto.createMessage(() => ({
  document: Proto.requiredString("document", 1),
  extension: Proto.optionalString("extension", 2),
  defaultRoleChange: Proto.optionalObject("defaultRoleChange", 3, RoleChange),
  linkRoleChange: Proto.optionalObject("linkRoleChange", 4, LinkRoleChange),
  shareTokenChange: Proto.optionalObject("shareTokenChange", 12, ShareTokenChange),
  ownershipChange: Proto.optionalObject("ownershipChange", 16, OwnershipChange),
  principalRoleChanges: Proto.repeatedObject("principalRoleChanges", 5, PrincipalRoleChange),
  entityPrincipalRoleChanges: Proto.repeatedObject(
    "entityPrincipalRoleChanges",
    17,
    EntityPrincipalRoleChange,
  ),
  organizationPrincipalRoleChanges: Proto.repeatedObject(
    "organizationPrincipalRoleChanges",
    14,
    OrganizationPrincipalRoleChange,
  ),
  identityRoleChanges: Proto.repeatedObject("identityRoleChanges", 18, IdentityRoleChange),
  invites: Proto.repeatedObject("invites", 6, NewInvite),
  inviteChange: Proto.optionalObject("inviteChange", 7, InviteChange),
  removeTosRestriction: Proto.optionalBoolean("removeTosRestriction", 10),
  tosRestriction: Proto.optionalStringEnum("tosRestriction", 11, TosRestrictionLevelUtil),
  tosRestrictionChange: Proto.optionalObject("tosRestrictionChange", 20, TosRestrictionChange),
  sharingRestrictionChanges: Proto.repeatedObject("sharingRestrictionChanges", 19, SharingRestrictionChange),
  sideChannel: Proto.optionalObject("sideChannel", 21, SideChannel),
  brandId: Proto.optionalString("brandId", 22),
}));
export type UpdateDocumentAclRequest = Proto.Infer<typeof UpdateDocumentAclRequest>;

/**
 * `role` is required with every `op`, so UPGRADE and DOWNGRADE name a level too, and not just a
 * direction.
 */
export const RoleChange = Proto.createMessage(() => ({
  op: Proto.requiredStringEnum("op", 1, RoleChangeOpUtil),
  role: Proto.requiredStringEnum("role", 2, AccessLevelUtil),
}));
export type RoleChange = Proto.Infer<typeof RoleChange>;

export enum RoleChangeOp {
  SET = 1,
  DOWNGRADE,
  UPGRADE,
}
export const RoleChangeOpUtil = Proto.createEnumUtil(RoleChangeOp, { jsonNames: true });

/**
 * Holds `op` and `role` directly instead of a nested `RoleChange`. `allowAnonymousEditAccess` is
 * required, though it is optional on `AclRule`, so a caller that only wants another role must
 * still state it.
 */
export const LinkRoleChange = Proto.createMessage(() => ({
  expiry: Proto.optionalInt64("expiry", 6),
  op: Proto.requiredStringEnum("op", 1, RoleChangeOpUtil),
  role: Proto.requiredStringEnum("role", 2, AccessLevelUtil),
  owningBrandOnly: Proto.optionalBoolean("owningBrandOnly", 3),
  allowAnonymousEditAccess: Proto.requiredBoolean("allowAnonymousEditAccess", 4),
}));
export type LinkRoleChange = Proto.Infer<typeof LinkRoleChange>;

/**
 * A field's number depends on its variant: `token` is 1 in REVOKE but 6 in LABEL, and `label` is 5
 * in CREATE but 7 in LABEL. The tags are not in order either, with 3 listed last.
 * UPDATE_USER_ALLOW_LIST needs an `action` beside its users, while UPDATE_ALLOW_LIST gives intents
 * alone.
 */
export const ShareTokenChange = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "CREATE"),
    intent: Proto.requiredStringEnum(2, ShareTokenIntentUtil),
    label: Proto.optionalString(5),
  },
  { type: Proto.constantString(2, "REVOKE"), token: Proto.requiredString(1) },
  {
    type: Proto.constantString(4, "LABEL"),
    token: Proto.requiredString(6),
    label: Proto.requiredString(7),
  },
  {
    type: Proto.constantString(5, "UPDATE_ALLOW_LIST"),
    intents: Proto.repeatedStringEnum(8, ShareTokenIntentUtil),
  },
  {
    type: Proto.constantString(6, "UPDATE_USER_ALLOW_LIST"),
    action: Proto.requiredStringEnum(9, AllowListActionUtil),
    users: Proto.repeatedString(10),
  },
  { type: Proto.constantString(7, "REMOVE_ALLOW_LIST") },
  { type: Proto.constantString(3, "REFRESH_LEGACY_SHARE_TOKEN") },
]);
export type ShareTokenChange = Proto.Infer<typeof ShareTokenChange>;

export const AllowListActionUtil = Proto.createEnumUtil(3);
export type AllowListAction = Proto.Infer<typeof AllowListActionUtil>;

/**
 * `origin` is required, as it is in the role changes for principals below.
 */
export const OwnershipChange = Proto.createMessage(() => ({
  newOwner: Proto.requiredObject(1, DocumentOwner),
  origin: Proto.requiredObject(2, AclOrigin),
  timestamp: Proto.optionalInt64(4),
}));
export type OwnershipChange = Proto.Infer<typeof OwnershipChange>;

/**
 * Matches `AclPrincipal` in `brand` and `user`, but number 3 is an entity object here and a group
 * string there, so a group cannot be named as owner.
 */
export const DocumentOwner = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  user: Proto.optionalString("user", 2),
  entity: Proto.optionalObject("entity", 3, EntityPrincipal),
}));
export type DocumentOwner = Proto.Infer<typeof DocumentOwner>;

/**
 * The request says only whether an access token is required, as a boolean; the token itself is a
 * string on `AclRule`. `requireAccessToken` and `exclusive` must be stated, while
 * `requireExtension` may be left out.
 */
export const PrincipalRoleChange = Proto.createMessage(() => ({
  expiry: Proto.optionalInt64("expiry", 6),
  principal: Proto.requiredObject("principal", 1, AclPrincipal),
  origin: Proto.requiredObject("origin", 2, AclOrigin),
  roleChange: Proto.requiredObject("roleChange", 3, RoleChange),
  requireExtension: Proto.optionalBoolean("requireExtension", 5),
  requireAccessToken: Proto.requiredBoolean("requireAccessToken", 7),
  exclusive: Proto.requiredBoolean("exclusive", 8),
  timestamp: Proto.optionalInt64("timestamp", 4),
}));
export type PrincipalRoleChange = Proto.Infer<typeof PrincipalRoleChange>;

/**
 * The numbers are shifted against `PrincipalRoleChange`: `expiry` is 1 here and 6 there, which
 * moves `principal`, `origin` and `roleChange` to 2, 3 and 4. Copying a field between these
 * messages means checking its number.
 */
export const EntityPrincipalRoleChange = Proto.createMessage(() => ({
  expiry: Proto.optionalInt64("expiry", 1),
  principal: Proto.requiredObject("principal", 2, EntityPrincipal),
  origin: Proto.requiredObject("origin", 3, AclOrigin),
  roleChange: Proto.requiredObject("roleChange", 4, RoleChange),
  timestamp: Proto.optionalInt64("timestamp", 5),
}));
export type EntityPrincipalRoleChange = Proto.Infer<typeof EntityPrincipalRoleChange>;

/**
 * Shares numbers 1 to 4 with `PrincipalRoleChange` in purpose, but 5 is `expiry` here and
 * `requireExtension` there.
 */
export const OrganizationPrincipalRoleChange = Proto.createMessage(() => ({
  expiry: Proto.optionalInt64("expiry", 5),
  principal: Proto.requiredObject("principal", 1, OrganizationPrincipal),
  origin: Proto.requiredObject("origin", 2, AclOrigin),
  roleChange: Proto.requiredObject("roleChange", 3, RoleChange),
  timestamp: Proto.optionalInt64("timestamp", 4),
}));
export type OrganizationPrincipalRoleChange = Proto.Infer<typeof OrganizationPrincipalRoleChange>;

export const IdentityRoleChange = Proto.createMessage(() => ({
  expiry: Proto.optionalInt64(5),
  identityRole: Proto.requiredObject(1, IdentityRole),
  origin: Proto.requiredObject(2, AclOrigin),
  roleChange: Proto.requiredObject(3, RoleChange),
  timestamp: Proto.optionalInt64(4),
}));
export type IdentityRoleChange = Proto.Infer<typeof IdentityRoleChange>;

/**
 * Shared fields keep the numbers of `DocumentInvite`, although number 7 is called
 * `emailMatchRequired` there. Token, status and expiry time are not part of the request, so a
 * caller cannot choose them here.
 */
export const NewInvite = Proto.createMessage(() => ({
  identifier: Proto.requiredString(2),
  display: Proto.optionalString(6),
  requireEmailMatch: Proto.optionalBoolean(7),
  role: Proto.requiredStringEnum(3, AccessLevelUtil),
}));
export type NewInvite = Proto.Infer<typeof NewInvite>;

/**
 * Every field is optional, so the type does not guarantee that the invite is identified by either
 * `identifier` or `token`. `roleOp` and `role` can also come one without the other, unlike the
 * required pair in `RoleChange`.
 */
export const InviteChange = Proto.createMessage(() => ({
  identifier: Proto.optionalString(5),
  token: Proto.optionalString(1),
  statusOp: Proto.optionalStringEnum(2, InviteStatusOpUtil),
  roleOp: Proto.optionalStringEnum(3, RoleChangeOpUtil),
  inviteeOp: Proto.optionalObject(6, InviteeChange),
  role: Proto.optionalStringEnum(4, AccessLevelUtil),
}));
export type InviteChange = Proto.Infer<typeof InviteChange>;

export const InviteStatusOpUtil = Proto.createEnumUtil(2);
export type InviteStatusOp = Proto.Infer<typeof InviteStatusOpUtil>;

export const InviteeChange = Proto.createMessage(() => ({ invitee: Proto.requiredString(1) }));
export type InviteeChange = Proto.Infer<typeof InviteeChange>;

export const TosRestrictionLevelUtil = Proto.createEnumUtil(3);
export type TosRestrictionLevel = Proto.Infer<typeof TosRestrictionLevelUtil>;

/**
 * There are two levels of absence: the request may have no `tosRestrictionChange`, or have one
 * without `newRestriction`. Code must keep these apart.
 */
export const TosRestrictionChange = Proto.createMessage(() => ({
  newRestriction: Proto.optionalObject(1, TosRestriction),
}));
export type TosRestrictionChange = Proto.Infer<typeof TosRestrictionChange>;

/**
 * REMOVE carries a whole restriction, as ADD does. A `SharingRestriction` has no id, so its list
 * of brands is all there is to match it by.
 */
export const SharingRestrictionChange = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "ADD"), restriction: Proto.requiredObject(1, SharingRestriction) },
  { type: Proto.constantString(2, "REMOVE"), restriction: Proto.requiredObject(1, SharingRestriction) },
]);
export type SharingRestrictionChange = Proto.Infer<typeof SharingRestrictionChange>;

/**
 * Returns the whole access list in the same shape as `GetDocumentAclResponse`, so one reader can
 * handle both.
 */
export const UpdateDocumentAclResponse = Proto.createMessage(() => ({
  acl: Proto.requiredObject("acl", 1, DocumentAcl),
}));
export type UpdateDocumentAclResponse = Proto.Infer<typeof UpdateDocumentAclResponse>;
