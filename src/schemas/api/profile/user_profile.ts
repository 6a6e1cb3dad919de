// Everything a signed-in page knows about its user, gathered in one record.

import * as Proto from "#base/proto/proto.ts";
import { AgeStatusUtil, BrandUserRoleUtil, UserRoleUtil } from "../account/account_enums.ts";
import { CountryCodeUtil } from "../account/country_code.ts";
import { Brand } from "../brand/brand.ts";
import { OauthPlatformUtil } from "../oauth/oauth.ts";
import { TeamExperienceUtil } from "../organization/organization.ts";
import { UserPrivacyPreferenceInfo } from "../privacy/privacy_preference_info.ts";
import { ManagingDetails, UserA11ySettings } from "../user/user.ts";
import { ActionHistory, DynamicActionHistory, UserBrandActionHistory } from "./action_history.ts";
import { Avatar } from "./avatar.ts";

/**
 * Only user and brandInfo are required, so a reader has to cope with any of the other five parts
 * being absent. The field list sits inside a callback because UserInfo, BrandInfo and the others
 * are consts declared further down: reading them directly here would throw a ReferenceError while
 * the module loads. The first argument of each field is its number, which is what identifies it in
 * protobuf, so lines may be reordered but numbers must stay put.
 */
export const UserProfile = Proto.createMessage(() => ({
  user: Proto.requiredObject(1, UserInfo),
  brandInfo: Proto.requiredObject(2, BrandInfo),
  organizationInfo: Proto.optionalObject(7, OrganizationInfo),
  userActionHistoriesInfo: Proto.optionalObject(5, UserActionHistoriesInfo),
  userBrandActionHistoriesInfo: Proto.optionalObject(6, UserBrandActionHistoriesInfo),
  userPrivacyPreferenceInfo: Proto.optionalObject(8, UserPrivacyPreferenceInfo),
  principalInfo: Proto.optionalObject(4, PrincipalInfo),
}));
/**
 * Types and values live in separate namespaces in TypeScript, so the schema and its type can share
 * a name and be imported together. The type is derived, so a field added to the schema needs no
 * second edit here.
 */
export type UserProfile = Proto.Infer<typeof UserProfile>;

/**
 * The email, username and displayName are each optional, so none of them can be counted on as a
 * label; id is the dependable handle. The brands map holds a role per string key, apart from the
 * user's own roles list. brandCount is sent separately, and nothing in the schema ties it to the
 * size of that map.
 */
export const UserInfo = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  avatar: Proto.requiredObject(26, Avatar),
  email: Proto.optionalString(3),
  emailVerified: Proto.requiredBoolean(4),
  username: Proto.optionalString(5),
  displayName: Proto.optionalString(6),
  ageStatus: Proto.optionalStringEnum(29, AgeStatusUtil),
  roles: Proto.repeatedStringEnum(7, UserRoleUtil),
  brands: Proto.stringStringEnumMap(20, BrandUserRoleUtil),
  personalBrand: Proto.optionalString(9),
  brandCount: Proto.requiredInt32(18),
  creationDate: Proto.requiredInt64(10),
  locale: Proto.requiredString(11),
  oauthAccounts: Proto.repeatedObject(17, LinkedOauthPlatform),
  country: Proto.optionalStringEnum(12, CountryCodeUtil),
  verified: Proto.optionalBoolean(13),
  newPasswordAdvisable: Proto.requiredBoolean(14),
  journey: Proto.optionalString(15),
  signupReferrer: Proto.optionalString(19),
  userA11ySettings: Proto.optionalObject(21, UserA11ySettings),
  openDesktopDeeplinks: Proto.requiredBoolean(22),
  managingDetails: Proto.optionalObject(28, ManagingDetails),
  isManaged: Proto.requiredBoolean(30),
}));
export type UserInfo = Proto.Infer<typeof UserInfo>;

/**
 * Being linked and being usable for login are separate facts: an entry with loginEnabled false
 * still appears in oauthAccounts, so check the flag and not just the platform.
 */
export const LinkedOauthPlatform = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum(1, OauthPlatformUtil),
  loginEnabled: Proto.requiredBoolean(2),
}));
export type LinkedOauthPlatform = Proto.Infer<typeof LinkedOauthPlatform>;

/**
 * billingAddressCountryCode is a plain string, while UserInfo.country goes through
 * CountryCodeUtil, so the two need a check before being treated as the same kind of value.
 */
export const BrandInfo = Proto.createMessage(() => ({
  brand: Proto.requiredObject(1, Brand),
  avatar: Proto.optionalObject(10, Avatar),
  brandMembersCount: Proto.requiredInt32(6),
  billingAddressCountryCode: Proto.optionalString(9),
}));
export type BrandInfo = Proto.Infer<typeof BrandInfo>;

export const OrganizationInfo = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  avatar: Proto.optionalObject(3, Avatar),
  teamExperience: Proto.optionalStringEnum(5, TeamExperienceUtil),
}));
export type OrganizationInfo = Proto.Infer<typeof OrganizationInfo>;

/**
 * Absence has two levels: the profile may lack principalInfo altogether, or carry it without a
 * stripeCustomerId.
 */
export const PrincipalInfo = Proto.createMessage(() => ({ stripeCustomerId: Proto.optionalString(1) }));
export type PrincipalInfo = Proto.Infer<typeof PrincipalInfo>;

/**
 * The two maps have different value types and separate key spaces, so the same key may occur in
 * both and a lookup has to choose its map.
 */
export const UserActionHistoriesInfo = Proto.createMessage(() => ({
  actionHistories: Proto.stringObjectMap(1, ActionHistory),
  dynamicActionHistories: Proto.stringObjectMap(2, DynamicActionHistory),
}));
export type UserActionHistoriesInfo = Proto.Infer<typeof UserActionHistoriesInfo>;

export const UserBrandActionHistoriesInfo = Proto.createMessage(() => ({
  userBrandActionHistories: Proto.stringObjectMap(1, UserBrandActionHistory),
}));
export type UserBrandActionHistoriesInfo = Proto.Infer<typeof UserBrandActionHistoriesInfo>;

/**
 * The sizes map is keyed by string while AvatarSize.size is an integer. Whoever fills the map has
 * to keep key and size in step, since the schema doesn't link them.
 */
export const VersionedAvatar = Proto.createMessage(() => ({
  version: Proto.requiredInt32(1),
  sizes: Proto.stringObjectMap(2, AvatarSize),
  status: Proto.optionalStringEnum(3, VersionedAvatarStatusUtil),
  isDefault: Proto.requiredBoolean(4),
}));
export type VersionedAvatar = Proto.Infer<typeof VersionedAvatar>;

export const AvatarSize = Proto.createMessage(() => ({
  size: Proto.requiredInt32(1),
  width: Proto.requiredInt32(2),
  height: Proto.requiredInt32(3),
  url: Proto.requiredString(4),
}));
export type AvatarSize = Proto.Infer<typeof AvatarSize>;

export const VersionedAvatarStatusUtil = Proto.createEnumUtil(3);
export type VersionedAvatarStatus = Proto.Infer<typeof VersionedAvatarStatusUtil>;
