// Calls that read and search user accounts.

import * as Proto from "#base/proto/proto.ts";
import { UserRoleUtil } from "../account/account_enums.ts";
import { ExternalLink, LtiPlatformUtil, LtiVersionUtil } from "../account/linked_account.ts";
import { OauthPlatformUtil } from "../oauth/oauth.ts";
import { User, UserCapabilities, UserSummary } from "./user.ts";

/**
 * Only the first member has a written value and TypeScript counts on from it, so RECOVERY_EMAIL is
 * 2 and MANAGING_DETAILS is 29. These values are not the numbers listed in UserProjectionUtil. A
 * member inserted in the middle shifts the value of all later ones and needs a number at the same
 * position in that list.
 */
export enum UserProjection {
  EMAIL_PENDING_VERIFICATION = 1,
  RECOVERY_EMAIL,
  OAUTH_ACCOUNTS,
  OAUTH_ACCOUNT_TOKENS,
  USER_CAPABILITIES,
  REFERRAL_CODE,
  PARTNER_DETAILS,
  API_DETAILS,
  SAML_NAME_ID,
  SAML_ACCOUNTS,
  SSO_LINKING_REQUEST,
  DOMAIN_CAPTURE_REQUEST,
  SUGGESTED_PRODUCT_VARIANT,
  DELETION_DETAILS,
  SUGGESTIBLE_EMAIL_DOMAIN,
  DOMAIN_CAPTURABLE_EMAIL_DOMAIN,
  USER_A11Y_SETTINGS,
  LTI_ACCOUNTS,
  EXTERNAL_APP_ACCOUNTS,
  EXTERNAL_LINKS,
  LOCK_DETAILS,
  SECURITY_DETAILS,
  TOTP_DETAILS,
  WEBAUTHN_CREDENTIALS,
  PASSWORD_DETAILS,
  DATE_OF_BIRTH,
  AGE_STATUS,
  RAW_AGE_STATUS,
  MANAGING_DETAILS,
}
/**
 * The numbers pair with the members by position: EMAIL_PENDING_VERIFICATION is 1 in the enum and
 * 13 here, OAUTH_ACCOUNTS is 3 there and 1 here. Both sides hold 29 entries and must stay equally
 * long, or later members take on the number of a neighbour. The numbers run up to 30 with 19
 * absent, so the highest number is not the member count.
 */
export const UserProjectionUtil = Proto.createEnumUtil(UserProjection, {
  numbers: [
    13, 29, 1, 20, 2, 3, 4, 30, 5, 12, 15, 26, 6, 7, 8, 21, 9, 10, 27, 11, 14, 16, 17, 28, 18, 23, 22, 24, 25,
  ],
  jsonNames: true,
});

/**
 * Passing a count in place of an enum object declares three members that have no names in the
 * code. Their numbers start at 0, unlike those of UserProjectionUtil, which start at 1.
 */
export const UserSearchProjectionUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type UserSearchProjection = Proto.Infer<typeof UserSearchProjectionUtil>;

/**
 * The field is declared by number alone, without a wire name. Renaming userId therefore touches
 * only the TypeScript side, while changing the 1 changes the message itself.
 */
export const GetUserConsentFlagsRequest = Proto.createMessage(() => ({ userId: Proto.requiredString(1) }));
export type GetUserConsentFlagsRequest = Proto.Infer<typeof GetUserConsentFlagsRequest>;

/**
 * Every field is optional, so the shape accepts a request with no lookup key as well as one with
 * several; choosing between them is not settled by the schema.
 */
export const GetUserSummaryRequest = Proto.createMessage(() => ({
  byId: Proto.optionalString("byId", 1),
  byEmail: Proto.optionalString("byEmail", 3),
  byReferralCode: Proto.optionalString("byReferralCode", 4),
  requireConsistentRead: Proto.optionalBoolean("requireConsistentRead", 5),
}));
export type GetUserSummaryRequest = Proto.Infer<typeof GetUserSummaryRequest>;

/**
 * Because user is required, this message can't express a lookup that found nothing; such an
 * outcome has to travel some other way.
 */
export const GetUserSummaryResponse = Proto.createMessage(() => ({
  user: Proto.requiredObject("user", 1, UserSummary),
}));
export type GetUserSummaryResponse = Proto.Infer<typeof GetUserSummaryResponse>;

/**
 * All filters are optional or repeated, so a request without a single filter is well formed. limit
 * declares 100 as its default. projection takes the three-member UserSearchProjectionUtil, not the
 * larger UserProjectionUtil that GetUserRequest uses, so values of the two must not be mixed.
 */
export const FindUsersRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString("ids", 1),
  emails: Proto.repeatedString("emails", 2),
  nameEmailQuery: Proto.optionalString("nameEmailQuery", 3),
  query: Proto.optionalString("query", 12),
  brand: Proto.optionalString("brand", 4),
  domain: Proto.optionalString("domain", 14),
  parentId: Proto.optionalString("parentId", 16),
  managingBrand: Proto.optionalString("managingBrand", 17),
  role: Proto.optionalStringEnum("role", 5, UserRoleUtil),
  deletedPrincipal: Proto.optionalString("deletedPrincipal", 13),
  projection: Proto.repeatedStringEnum("projection", 11, UserSearchProjectionUtil),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 10),
  continuation: Proto.optionalString("continuation", 8),
  limit: Proto.requiredInt32("limit", 9, 100),
}));
export type FindUsersRequest = Proto.Infer<typeof FindUsersRequest>;

/**
 * continuation is the counterpart of the request field with the same name, numbered 3 here and 8
 * there. It is optional, so a caller that pages through results must cope with its absence.
 */
export const FindUsersResponse = Proto.createMessage(() => ({
  emails: Proto.repeatedString("emails", 1),
  users: Proto.repeatedObject("users", 2, UserSummary),
  continuation: Proto.optionalString("continuation", 3),
}));
export type FindUsersResponse = Proto.Infer<typeof FindUsersResponse>;

export const GetUserCapabilitiesRequest = Proto.createMessage(() => ({ user: Proto.requiredString(1) }));
export type GetUserCapabilitiesRequest = Proto.Infer<typeof GetUserCapabilitiesRequest>;

export const GetUserCapabilitiesResponse = Proto.createMessage(() => ({
  capabilities: Proto.requiredObject(1, UserCapabilities),
}));
export type GetUserCapabilitiesResponse = Proto.Infer<typeof GetUserCapabilitiesResponse>;

/**
 * No identifying field is required, and the schema doesn't tie together those that belong to one
 * lookup, such as platform with externalId or the four LTI fields. An empty or half-filled lookup
 * therefore passes as a valid message. Numbers don't follow the order of declaration: externalLink
 * is 18 but stands after ltiVersion, which is 20.
 */
export const GetUserRequest = Proto.createMessage(() => ({
  byId: Proto.optionalString("byId", 1),
  byEmail: Proto.optionalString("byEmail", 3),
  byPhoneNumber: Proto.optionalString("byPhoneNumber", 4),
  byUsername: Proto.optionalString("byUsername", 5),
  byApiKey: Proto.optionalString("byApiKey", 6),
  platform: Proto.optionalStringEnum("platform", 9, OauthPlatformUtil),
  externalId: Proto.optionalString("externalId", 10),
  externalAppPlatform: Proto.optionalString("externalAppPlatform", 12),
  samlIdentityIssuer: Proto.optionalString("samlIdentityIssuer", 13),
  ltiPlatform: Proto.optionalStringEnum("ltiPlatform", 16, LtiPlatformUtil),
  ltiConsumerKey: Proto.optionalString("ltiConsumerKey", 17),
  ltiV13InstanceId: Proto.optionalString("ltiV13InstanceId", 19),
  ltiVersion: Proto.optionalStringEnum("ltiVersion", 20, LtiVersionUtil),
  externalLink: Proto.optionalObject("externalLink", 18, ExternalLink),
  projection: Proto.repeatedStringEnum("projection", 11, UserProjectionUtil),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 15),
  requireConsistentRead: Proto.optionalBoolean("requireConsistentRead", 14),
}));
export type GetUserRequest = Proto.Infer<typeof GetUserRequest>;

export const GetUserResponse = Proto.createMessage(() => ({ user: Proto.requiredObject("user", 1, User) }));
export type GetUserResponse = Proto.Infer<typeof GetUserResponse>;

export const GetUsersRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString(1),
  projection: Proto.repeatedStringEnum(2, UserProjectionUtil),
  includeDeleted: Proto.requiredBoolean(3),
}));
export type GetUsersRequest = Proto.Infer<typeof GetUsersRequest>;

/**
 * The answer is a bare list of users, with no requested id or error beside an entry. A missing id
 * has no slot of its own, so don't pair users with the ids of GetUsersRequest by position.
 */
export const GetUsersResponse = Proto.createMessage(() => ({ users: Proto.repeatedObject(1, User) }));
export type GetUsersResponse = Proto.Infer<typeof GetUsersResponse>;
