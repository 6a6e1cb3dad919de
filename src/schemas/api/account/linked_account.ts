// Identities that a user, team or group has in other systems.

import * as Proto from "#base/proto/proto.ts";
import { OauthPermissionUtil, OauthPlatformUtil, OauthTokenContainer } from "../oauth/oauth.ts";
import { BrandUserRoleUtil, GroupUserRoleUtil } from "./account_enums.ts";

/**
 * AutoSignupModeUtil is a const declared further down, and naming it here works because the fields
 * sit in an arrow function that can run later. Running that function while the module is still
 * loading would throw a ReferenceError. The key and the secret are both required, while the mode
 * can be left out.
 */
export const UserApiDetails = Proto.createMessage(() => ({
  apiKey: Proto.requiredString("apiKey", 1),
  apiSecret: Proto.requiredString("apiSecret", 2),
  autoSignupMode: Proto.optionalStringEnum("autoSignupMode", 3, AutoSignupModeUtil),
}));
/**
 * The type has the same name as the constant, which TypeScript allows because types and values
 * live in separate namespaces. One import of the name gives both, and the type follows the schema
 * without being written out a second time.
 */
export type UserApiDetails = Proto.Infer<typeof UserApiDetails>;

/**
 * The first argument matches the length of the numbers list, three in this case, so adding a value
 * means changing both.
 */
export const AutoSignupModeUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type AutoSignupMode = Proto.Infer<typeof AutoSignupModeUtil>;

export const ExternalLinkSourceUtil = Proto.createEnumUtil(5, { offset: 1 });
export type ExternalLinkSource = Proto.Infer<typeof ExternalLinkSourceUtil>;

/**
 * A link can come without a namespace, so code that compares two links has to handle its absence
 * as well as comparing source and id.
 */
export const ExternalLink = Proto.createMessage(() => ({
  source: Proto.requiredStringEnum(1, ExternalLinkSourceUtil),
  namespace: Proto.optionalString(2),
  id: Proto.requiredString(3),
  displayName: Proto.optionalString(4),
}));
export type ExternalLink = Proto.Infer<typeof ExternalLink>;

export const ExternalBrandLinkSourceUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ExternalBrandLinkSource = Proto.Infer<typeof ExternalBrandLinkSourceUtil>;

/**
 * The source here comes from a two-value enum of its own, not the five-value one of ExternalLink,
 * so the two kinds of source cannot stand in for each other. The managing brand is required,
 * whereas the namespace of an ExternalLink is optional.
 */
export const ExternalBrandLink = Proto.createMessage(() => ({
  source: Proto.requiredStringEnum(1, ExternalBrandLinkSourceUtil),
  managingBrand: Proto.requiredString(2),
  id: Proto.requiredString(3),
}));
export type ExternalBrandLink = Proto.Infer<typeof ExternalBrandLink>;

/**
 * The numbers skip 4, 6 and 7, which OauthAccountWithTokens gives to its access token, refresh
 * token and secret. Keep them free here, so that the fields the two messages share go on having
 * the same names and numbers.
 */
export const OauthAccount = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum("platform", 1, OauthPlatformUtil),
  externalUserId: Proto.optionalString("externalUserId", 2),
  username: Proto.optionalString("username", 3),
  loginEnabled: Proto.requiredBoolean("loginEnabled", 8),
  lastRefreshed: Proto.optionalInt64("lastRefreshed", 11),
  domain: Proto.optionalString("domain", 10),
}));
export type OauthAccount = Proto.Infer<typeof OauthAccount>;

/**
 * This repeats the fields of OauthAccount and adds three credentials, so a change to a shared
 * field has to be made in both places. Each credential is optional, and a reader must cope with an
 * account that has none of them. Use OauthAccount where the credentials are not needed.
 */
export const OauthAccountWithTokens = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum("platform", 1, OauthPlatformUtil),
  externalUserId: Proto.optionalString("externalUserId", 2),
  username: Proto.optionalString("username", 3),
  accessToken: Proto.optionalString("accessToken", 4),
  refreshToken: Proto.optionalString("refreshToken", 6),
  secret: Proto.optionalString("secret", 7),
  loginEnabled: Proto.requiredBoolean("loginEnabled", 8),
  lastRefreshed: Proto.optionalInt64("lastRefreshed", 11),
  domain: Proto.optionalString("domain", 10),
}));
export type OauthAccountWithTokens = Proto.Infer<typeof OauthAccountWithTokens>;

/**
 * The numbering differs from OauthAccountWithTokens: 4 is the refresh token here but the access
 * token there, so data written with one message must not be read with the other. The external user
 * id is required here, although it is optional on the account messages.
 */
export const OauthAccountTokens = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum(1, OauthPlatformUtil),
  externalUserId: Proto.requiredString(2),
  accessToken: Proto.optionalString(3),
  refreshToken: Proto.optionalString(4),
  secret: Proto.optionalString(5),
  lastRefreshed: Proto.optionalInt64(6),
}));
export type OauthAccountTokens = Proto.Infer<typeof OauthAccountTokens>;

/**
 * Platform and external user id together form the key, with the same numbers and the same required
 * status as in OauthAccountTokens. An OauthAccount may have no external user id, and then no key
 * can be built from it.
 */
export const OauthAccountKey = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum(1, OauthPlatformUtil),
  externalUserId: Proto.requiredString(2),
}));
export type OauthAccountKey = Proto.Infer<typeof OauthAccountKey>;

export const OauthAccountLink = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum(1, OauthPlatformUtil),
  tokenContainer: Proto.requiredObject(2, OauthTokenContainer),
  pkce: Proto.optionalString(3),
}));
export type OauthAccountLink = Proto.Infer<typeof OauthAccountLink>;

/**
 * The lists of granted and denied permissions are independent, so the schema lets a permission
 * appear in neither of them. Do not take absence from one list as presence in the other. The
 * numbers do not follow the order of the lines: externalUserId stands second but has 9.
 */
export const OauthAccountSummary = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum("platform", 1, OauthPlatformUtil),
  externalUserId: Proto.optionalString("externalUserId", 9),
  valid: Proto.requiredBoolean("valid", 2),
  grantedPermissions: Proto.repeatedStringEnum("grantedPermissions", 4, OauthPermissionUtil),
  deniedPermissions: Proto.repeatedStringEnum("deniedPermissions", 5, OauthPermissionUtil),
  username: Proto.optionalString("username", 6),
  avatarUrl: Proto.optionalString("avatarUrl", 7),
  refreshRecommended: Proto.optionalBoolean("refreshRecommended", 8),
}));
export type OauthAccountSummary = Proto.Infer<typeof OauthAccountSummary>;

/**
 * Since externalUserId is optional, a request may name just a user and a platform. The avatar is
 * asked for by a flag that can also be left out, and avatarUrl in the summary is optional to
 * match.
 */
export const GetOauthAccountSummaryRequest = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  platform: Proto.requiredStringEnum("platform", 2, OauthPlatformUtil),
  externalUserId: Proto.optionalString("externalUserId", 4),
  fetchAvatar: Proto.optionalBoolean("fetchAvatar", 3),
}));
export type GetOauthAccountSummaryRequest = Proto.Infer<typeof GetOauthAccountSummaryRequest>;

export const GetOauthAccountSummaryResponse = Proto.createMessage(() => ({
  summary: Proto.requiredObject("summary", 1, OauthAccountSummary),
}));
export type GetOauthAccountSummaryResponse = Proto.Infer<typeof GetOauthAccountSummaryResponse>;

/**
 * Thirteen values are declared and thirteen numbers listed: 1 to 12, then a jump to 30. The count
 * and the list have to grow together, and a new value needs a number that is not yet in the list.
 */
export const LtiPlatformUtil = Proto.createEnumUtil(13, {
  numbers: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 30],
  offset: 1,
});
export type LtiPlatform = Proto.Infer<typeof LtiPlatformUtil>;

export const LtiVersionUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type LtiVersion = Proto.Infer<typeof LtiVersionUtil>;

export const LtiPlacementTypeUtil = Proto.createEnumUtil(2);
export type LtiPlacementType = Proto.Infer<typeof LtiPlacementTypeUtil>;

/**
 * The instance id and the consumer key are both optional, and nothing in the schema ties either of
 * them to the version. Code that picks one by version has to check that it is present.
 */
export const LtiAccount = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum(1, LtiPlatformUtil),
  externalUserId: Proto.requiredString(2),
  version: Proto.requiredStringEnum(3, LtiVersionUtil),
  ltiV13InstanceId: Proto.optionalString(4),
  ltiV11ConsumerKey: Proto.optionalString(5),
}));
export type LtiAccount = Proto.Infer<typeof LtiAccount>;

/**
 * A oneof with a single variant still carries its type, so readers can switch on it and further
 * variants can be added beside this one. Apart from the type, every field is optional, so a value
 * may hold nothing but its type.
 */
export const LtiMetadata = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "CANVAS_LTI_V13_METADATA"),
    placementType: Proto.optionalStringEnum(10, LtiPlacementTypeUtil),
    courseId: Proto.optionalString(11),
    lineItemId: Proto.optionalString(12),
    resourceDomain: Proto.optionalString(13),
    userId: Proto.optionalString(14),
    assignmentId: Proto.optionalString(15),
  },
]);
export type LtiMetadata = Proto.Infer<typeof LtiMetadata>;

/**
 * The platform is a plain string here, not an enum as in OauthAccount and LtiAccount, so the
 * schema does not limit it to a known set.
 */
export const ExternalAppAccount = Proto.createMessage(() => ({
  platform: Proto.requiredString("platform", 1),
  externalUserId: Proto.requiredString("externalUserId", 2),
}));
export type ExternalAppAccount = Proto.Infer<typeof ExternalAppAccount>;

/**
 * The number of nameId is 2 and that of idpId is 3, the reverse of their order in the code.
 * Reordering the lines is harmless as long as each field keeps its number.
 */
export const SamlAccount = Proto.createMessage(() => ({
  idpIssuer: Proto.requiredString("idpIssuer", 1),
  idpId: Proto.requiredString("idpId", 3),
  nameId: Proto.requiredString("nameId", 2),
}));
export type SamlAccount = Proto.Infer<typeof SamlAccount>;

/**
 * The issuer and the name id have the same numbers as in SamlAccount, but there is no idpId, so
 * this message alone cannot supply one.
 */
export const SamlAccountDetails = Proto.createMessage(() => ({
  idpIssuer: Proto.requiredString(1),
  nameId: Proto.requiredString(2),
}));
export type SamlAccountDetails = Proto.Infer<typeof SamlAccountDetails>;

/**
 * The two maps go from a string key to a role, one with brand roles and the other with group
 * roles. They use different role enums, so entries cannot be moved from one map to the other.
 */
export const SsoLinkingRequest = Proto.createMessage(() => ({
  nameId: Proto.requiredString(3),
  idpId: Proto.requiredString(5),
  organizationName: Proto.optionalString(6),
  brandUserRoles: Proto.stringStringEnumMap(2, BrandUserRoleUtil),
  groupUserRoles: Proto.stringStringEnumMap(4, GroupUserRoleUtil),
}));
export type SsoLinkingRequest = Proto.Infer<typeof SsoLinkingRequest>;

export const SamlLink = Proto.createMessage(() => ({
  nameId: Proto.requiredString(1),
  samlIdentityProviderId: Proto.requiredString(2),
}));
export type SamlLink = Proto.Infer<typeof SamlLink>;

/**
 * A name id and a provider id can be given in two ways: as separate optional fields, where one may
 * come without the other, or inside samlLink, which requires both. Readers have to be ready for
 * either form and for neither.
 */
export const DomainCaptureRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  nameId: Proto.optionalString(2),
  samlIdentityProviderId: Proto.optionalString(5),
  samlLink: Proto.optionalObject(6, SamlLink),
  brandUserRoles: Proto.stringStringEnumMap(3, BrandUserRoleUtil),
  groupUserRoles: Proto.stringStringEnumMap(4, GroupUserRoleUtil),
}));
export type DomainCaptureRequest = Proto.Infer<typeof DomainCaptureRequest>;

/**
 * The type decides which field holds the rules: a map keyed by email domain, a map keyed by SAML
 * role, or a list of username rules. The number 1 serves both as the type number of DOMAIN and as
 * the number of its map, so the two are counted separately. Check the type before reading a map,
 * since the field names differ between variants.
 */
export const SamlRoleMapping = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "DOMAIN"),
    emailDomainToBrandUserRole: Proto.stringStringEnumMap(1, BrandUserRoleUtil),
  },
  {
    type: Proto.constantString(2, "ASSERTION"),
    samlRoleToBrandUserRole: Proto.stringStringEnumMap(1, BrandUserRoleUtil),
  },
  { type: Proto.constantString(3, "USERNAME"), rules: Proto.repeatedObject(1, UsernameRoleRule) },
]);
export type SamlRoleMapping = Proto.Infer<typeof SamlRoleMapping>;

/**
 * SamlRoleMapping above uses this message, and this one in turn uses the matcher enum below. Both
 * references point forward, so they rely on the field functions running after the module has
 * loaded.
 */
export const UsernameRoleRule = Proto.createMessage(() => ({
  matcher: Proto.requiredStringEnum(1, UsernameRuleMatcherUtil),
  role: Proto.requiredStringEnum(2, BrandUserRoleUtil),
}));
export type UsernameRoleRule = Proto.Infer<typeof UsernameRoleRule>;

export const UsernameRuleMatcherUtil = Proto.createEnumUtil(8, { offset: 1 });
export type UsernameRuleMatcher = Proto.Infer<typeof UsernameRuleMatcherUtil>;

export const PartnerDetails = Proto.createMessage(() => ({
  partner: Proto.requiredString("partner", 1),
  externalUserId: Proto.requiredString("externalUserId", 2),
  autoLoginEnabled: Proto.requiredBoolean("autoLoginEnabled", 3),
}));
export type PartnerDetails = Proto.Infer<typeof PartnerDetails>;

/**
 * These are facts about a password and not the password itself. The date is a 64-bit integer whose
 * unit the schema does not state, so check the code that fills it before doing arithmetic on it.
 */
export const UserCredentials = Proto.createMessage(() => ({
  newPasswordAdvisable: Proto.requiredBoolean("newPasswordAdvisable", 1),
  passwordUpdatedDate: Proto.requiredInt64("passwordUpdatedDate", 2),
}));
export type UserCredentials = Proto.Infer<typeof UserCredentials>;

export const AppsFlyerOriginUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AppsFlyerOrigin = Proto.Infer<typeof AppsFlyerOriginUtil>;
