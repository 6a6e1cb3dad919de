// A user's account with its settings, locks and second factors.

import * as Proto from "#base/proto/proto.ts";
import {
  AgeStatusUtil,
  ProductVariantUtil,
  RawAgeStatusUtil,
  UserRoleUtil,
} from "../account/account_enums.ts";
import {
  DomainCaptureRequest,
  ExternalAppAccount,
  ExternalLink,
  LtiAccount,
  OauthAccount,
  OauthAccountTokens,
  PartnerDetails,
  SamlAccount,
  SsoLinkingRequest,
  UserApiDetails,
  UserCredentials,
} from "../account/linked_account.ts";

/**
 * Models a user's account as one large message, with smaller messages for deletion, locking,
 * sign-in factors, settings and capabilities nested in it. Most nested parts are optional, so a
 * reader has to check for them before going deeper. Nested schemas and enum utilities are named
 * inside arrow functions, which lets this record stand above their declarations. UserSummary is a
 * shorter form with its own field numbering, and the consent flags are a message apart from the
 * record. Numbers here are out of order and reach 83, so a new field needs one that is not yet
 * taken.
 */
export const User = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  creationDate: Proto.requiredInt64("creationDate", 2),
  ageStatus: Proto.optionalStringEnum("ageStatus", 71, AgeStatusUtil),
  rawAgeStatus: Proto.optionalStringEnum("rawAgeStatus", 73, RawAgeStatusUtil),
  status: Proto.requiredStringEnum("status", 43, UserStatusUtil),
  deletionDetails: Proto.optionalObject("deletionDetails", 44, DeletionDetails),
  userDeletionDetails: Proto.optionalObject("userDeletionDetails", 51, UserDeletionDetails),
  mfaSecurityDetails: Proto.optionalObject("mfaSecurityDetails", 61, MfaSecurityDetails),
  totpDetails: Proto.optionalObject("totpDetails", 62, TotpDetails),
  webauthnCredentials: Proto.repeatedObject("webauthnCredentials", 77, WebauthnCredential),
  passwordDetails: Proto.optionalObject("passwordDetails", 63, PasswordDetails),
  locked: Proto.requiredBoolean("locked", 41),
  temporary: Proto.requiredBoolean("temporary", 4),
  displayName: Proto.optionalString("displayName", 5),
  firstName: Proto.optionalString("firstName", 31),
  lastName: Proto.optionalString("lastName", 32),
  email: Proto.optionalString("email", 6),
  recoveryEmailDetails: Proto.optionalObject("recoveryEmailDetails", 80, RecoveryEmailDetails),
  dateOfBirth: Proto.optionalInt64("dateOfBirth", 72),
  emailPendingVerification: Proto.optionalString("emailPendingVerification", 56),
  suggestibleEmailDomain: Proto.optionalBoolean("suggestibleEmailDomain", 46),
  domainCapturableEmailDomain: Proto.optionalBoolean("domainCapturableEmailDomain", 68),
  emailStatus: Proto.optionalStringEnum("emailStatus", 7, EmailStatusUtil),
  phoneNumber: Proto.optionalString("phoneNumber", 8),
  phoneNumberDetails: Proto.optionalObject("phoneNumberDetails", 65, PhoneNumberDetails),
  mfaEnabled: Proto.requiredBoolean("mfaEnabled", 36),
  ssoManaged: Proto.requiredBoolean("ssoManaged", 37),
  managingBrand: Proto.optionalString("managingBrand", 57),
  managingDetails: Proto.optionalObject("managingDetails", 74, ManagingDetails),
  username: Proto.optionalString("username", 9),
  homepage: Proto.optionalString("homepage", 10),
  city: Proto.optionalString("city", 11),
  countryCode: Proto.optionalString("countryCode", 12),
  locale: Proto.requiredString("locale", 13),
  credentials: Proto.optionalObject("credentials", 14, UserCredentials),
  oauthAccounts: Proto.repeatedObject("oauthAccounts", 17, OauthAccount),
  oauthAccountTokens: Proto.repeatedObject("oauthAccountTokens", 69, OauthAccountTokens),
  samlAccounts: Proto.repeatedObject("samlAccounts", 54, SamlAccount),
  ssoLinkingRequest: Proto.optionalObject("ssoLinkingRequest", 60, SsoLinkingRequest),
  domainCaptureRequest: Proto.optionalObject("domainCaptureRequest", 75, DomainCaptureRequest),
  ltiAccounts: Proto.repeatedObject("ltiAccounts", 49, LtiAccount),
  externalAppAccounts: Proto.repeatedObject("externalAppAccounts", 76, ExternalAppAccount),
  externalLinks: Proto.repeatedObject("externalLinks", 53, ExternalLink),
  apiDetails: Proto.optionalObject("apiDetails", 18, UserApiDetails),
  partnerDetails: Proto.optionalObject("partnerDetails", 39, PartnerDetails),
  samlNameId: Proto.optionalString("samlNameId", 40),
  roles: Proto.repeatedStringEnum("roles", 19, UserRoleUtil),
  userCapabilities: Proto.optionalObject("userCapabilities", 34, UserCapabilities),
  personalBrand: Proto.optionalString("personalBrand", 20),
  preferredBrand: Proto.optionalString("preferredBrand", 66),
  signupReferrer: Proto.optionalString("signupReferrer", 24),
  userA11ySettings: Proto.optionalObject("userA11ySettings", 47, UserA11ySettings),
  profession: Proto.optionalString("profession", 26),
  professionalRole: Proto.optionalString("professionalRole", 33),
  privacyPolicyNotified: Proto.optionalInt64("privacyPolicyNotified", 27),
  journey: Proto.optionalString("journey", 28),
  isDeveloper: Proto.requiredBoolean("isDeveloper", 79),
  isStudentWithUsernameAndPassword: Proto.requiredBoolean("isStudentWithUsernameAndPassword", 82),
  referralCode: Proto.optionalString("referralCode", 35),
  openDesktopDeeplinks: Proto.requiredBoolean("openDesktopDeeplinks", 59),
  suggestedProductVariant: Proto.optionalStringEnum("suggestedProductVariant", 42, ProductVariantUtil),
  verified: Proto.optionalBoolean("verified", 30),
  lockDetails: Proto.optionalObject("lockDetails", 58, UserLockDetails),
  updatedAt: Proto.requiredInt64("updatedAt", 70),
  sequenceNumber: Proto.optionalInt64("sequenceNumber", 83),
}));
export type User = Proto.Infer<typeof User>;

/**
 * Shares field names with User but not the numbers: email is 6 there and 11 here, locale 13 there
 * and 9 here. The two can therefore not be decoded with each other's schema. Only the identifier
 * and locale are required; status, which User always requires, may be missing.
 */
export const UserSummary = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  username: Proto.optionalString("username", 2),
  email: Proto.optionalString("email", 11),
  emailStatus: Proto.optionalStringEnum("emailStatus", 14, EmailStatusUtil),
  personalBrand: Proto.optionalString("personalBrand", 3),
  displayName: Proto.optionalString("displayName", 4),
  locale: Proto.requiredString("locale", 9),
  countryCode: Proto.optionalString("countryCode", 13),
  status: Proto.optionalStringEnum("status", 12, UserStatusUtil),
  managingBrand: Proto.optionalString("managingBrand", 15),
}));
export type UserSummary = Proto.Infer<typeof UserSummary>;

/**
 * Four unnamed values with their numbers listed by position: the second has 4, the third 2 and the
 * fourth 3. The order is deliberate data, not a sorting slip, and putting it in ascending order
 * would give three of the values different numbers. This is also the one utility here that passes
 * an offset.
 */
export const UserStatusUtil = Proto.createEnumUtil(4, { numbers: [1, 4, 2, 3], offset: 1 });
export type UserStatus = Proto.Infer<typeof UserStatusUtil>;

/**
 * In code the members run from 1 to 4, which differs from the numbers given to the utility below.
 * Do not use an enum value directly where the listed number is expected.
 */
export enum EmailStatus {
  UNKNOWN = 1,
  INVALID,
  VALID,
  VERIFIED,
}
/**
 * The numbers match the members by position and are one lower than the enum values: UNKNOWN is 1
 * in code and 0 in the list, VERIFIED is 4 in code and 3 in the list. A new member needs an entry
 * in this list as well.
 */
export const EmailStatusUtil = Proto.createEnumUtil(EmailStatus, { numbers: [0, 1, 2, 3], jsonNames: true });

/**
 * All flags are required, so a sender must state each one, including those that are false. The
 * object as a whole is optional in User, so its absence is different from having every flag false.
 * The numbers are not consecutive and do not follow the written order; 34 is the highest.
 */
export const UserCapabilities = Proto.createMessage(() => ({
  canUpdatePassword: Proto.requiredBoolean(1),
  canForcePasswordReset: Proto.requiredBoolean(8),
  canUpdateEmail: Proto.requiredBoolean(5),
  canUpdateMfa: Proto.requiredBoolean(6),
  canUpdateTotpMfa: Proto.requiredBoolean(30),
  canUpdateWebauthn: Proto.requiredBoolean(29),
  canCreateTeam: Proto.requiredBoolean(7),
  canDeleteUser: Proto.requiredBoolean(10),
  canUndeleteUser: Proto.requiredBoolean(11),
  canUpdateUserLock: Proto.requiredBoolean(12),
  canUpdatePhoneNumber: Proto.requiredBoolean(15),
  canUpdateDisplayName: Proto.requiredBoolean(16),
  canRemoveSamlAccount: Proto.requiredBoolean(17),
  canInviteToBrand: Proto.requiredBoolean(18),
  canUnmanageUser: Proto.requiredBoolean(19),
  canUpdateRecoveryEmail: Proto.requiredBoolean(32),
  canUpdateNameDetails: Proto.requiredBoolean(33),
  canUpdateUserJourney: Proto.requiredBoolean(34),
}));
export type UserCapabilities = Proto.Infer<typeof UserCapabilities>;

/**
 * Flags are required, while theme, autoplay, motion and timeout may be left out. That gives a
 * setting such as reduceMotion four states: absent or one of its three values. Keep the absent
 * state apart from the first value, whose number is 0.
 */
export const UserA11ySettings = Proto.createMessage(() => ({
  appearanceTheme: Proto.optionalStringEnum(2, AppearanceThemeUtil),
  modifierKeyRequired: Proto.requiredBoolean(1),
  enableCaptions: Proto.requiredBoolean(4),
  autoplayVideos: Proto.optionalStringEnum(3, AutoplayVideosSettingUtil),
  extendMessageTimeoutMs: Proto.optionalInt32(5),
  reduceMotion: Proto.optionalStringEnum(6, ReduceMotionSettingUtil),
  respectSystemTextSize: Proto.requiredBoolean(7),
}));
export type UserA11ySettings = Proto.Infer<typeof UserA11ySettings>;

/**
 * Values follow position, from CLASSIC at 1 to CLASSIC_DARK at 6. Append new themes, since
 * inserting one would renumber those after it.
 */
export enum AppearanceTheme {
  CLASSIC = 1,
  LIGHT,
  DARK,
  ADAPTIVE_LIGHT_DARK,
  ADAPTIVE_CLASSIC_DARK,
  CLASSIC_DARK,
}
/**
 * Passes no numbers list, unlike EmailStatusUtil, so there is no second table to extend when a
 * theme is added.
 */
export const AppearanceThemeUtil = Proto.createEnumUtil(AppearanceTheme, { jsonNames: true });

/**
 * Three values without names, numbered from 0. A check for whether the setting is present should
 * not rely on truthiness of that number.
 */
export const AutoplayVideosSettingUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type AutoplayVideosSetting = Proto.Infer<typeof AutoplayVideosSettingUtil>;

/**
 * Has the same table as the autoplay utility but is kept separate, so one setting can gain a value
 * without the other.
 */
export const ReduceMotionSettingUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type ReduceMotionSetting = Proto.Infer<typeof ReduceMotionSettingUtil>;

/**
 * If this object is present, both the start time and the owner are known. User also has
 * managingBrand and ssoManaged as separate fields, and the schema does not force the three to
 * agree.
 */
export const ManagingDetails = Proto.createMessage(() => ({
  managedFrom: Proto.requiredInt64(1),
  ownerId: Proto.requiredString(2),
}));
export type ManagingDetails = Proto.Infer<typeof ManagingDetails>;

/**
 * Only the request date is required, so a record can exist before a cutoff or an actual deletion
 * date is known. Test deletionDate itself rather than the presence of the object to learn whether
 * a deletion has been dated.
 */
export const DeletionDetails = Proto.createMessage(() => ({
  requestedDeletionDate: Proto.requiredInt64(1),
  cutoffDate: Proto.optionalInt64(2),
  deletionDate: Proto.optionalInt64(3),
}));
export type DeletionDetails = Proto.Infer<typeof DeletionDetails>;

/**
 * Repeats the three dates of DeletionDetails under the same numbers and adds who asked, from where
 * and why, all optional. User has a separate field for each form, 44 and 51, so code that looks at
 * deletions may meet either one or both.
 */
export const UserDeletionDetails = Proto.createMessage(() => ({
  requestedDeletionDate: Proto.requiredInt64(1),
  cutoffDate: Proto.optionalInt64(2),
  deletionDate: Proto.optionalInt64(3),
  requestingUser: Proto.optionalString(4),
  requestingBrand: Proto.optionalString(5),
  deletionSource: Proto.optionalString(6),
  reason: Proto.optionalString(7),
  principalHash: Proto.optionalString(8),
}));
export type UserDeletionDetails = Proto.Infer<typeof UserDeletionDetails>;

/**
 * The requesting user is required here, though optional in UserDeletionDetails, while the reason
 * may be missing. User also has a required locked flag of its own; a change to one does not update
 * the other by itself.
 */
export const UserLockDetails = Proto.createMessage(() => ({
  lockStatus: Proto.requiredStringEnum(1, UserLockStatusUtil),
  lockReason: Proto.optionalString(2),
  requestingUser: Proto.requiredString(3),
  creationDate: Proto.requiredInt64(4),
}));
export type UserLockDetails = Proto.Infer<typeof UserLockDetails>;

/**
 * Six values whose numbers skip 4: the first three are 1 to 3, then the fourth is 5 and the sixth
 * is 7. A value's position and its number therefore part ways after the third.
 */
export const UserLockStatusUtil = Proto.createEnumUtil(6, { numbers: [1, 2, 3, 5, 6, 7] });
export type UserLockStatus = Proto.Infer<typeof UserLockStatusUtil>;

/**
 * Holds its own copy of the number beside the plain phoneNumber in User, adding when it was
 * updated and whether it serves as a second factor. Code that changes one has to consider the
 * other.
 */
export const PhoneNumberDetails = Proto.createMessage(() => ({
  phoneNumber: Proto.requiredString(1),
  updatedAt: Proto.requiredInt64(2),
  isMfa: Proto.requiredBoolean(3),
}));
export type PhoneNumberDetails = Proto.Infer<typeof PhoneNumberDetails>;

/**
 * Both times are optional: an address can be on record without ever having been used and without a
 * date from which recovery is permitted.
 */
export const RecoveryEmailDetails = Proto.createMessage(() => ({
  recoveryEmail: Proto.requiredString(1),
  lastUsedAt: Proto.optionalInt64(2),
  recoveryPermittedAfter: Proto.optionalInt64(3),
}));
export type RecoveryEmailDetails = Proto.Infer<typeof RecoveryEmailDetails>;

/**
 * Splits second factors by kind, while User has a single mfaEnabled flag. The count of unused
 * codes is required, so 0 is a real value meaning none are left, not a missing one.
 */
export const MfaSecurityDetails = Proto.createMessage(() => ({
  totpMfaEnabled: Proto.requiredBoolean(1),
  smsMfaEnabled: Proto.requiredBoolean(2),
  unusedBackupCodes: Proto.requiredInt32(3),
}));
export type MfaSecurityDetails = Proto.Infer<typeof MfaSecurityDetails>;

/**
 * The parentheses make the braces an object literal; without them they would be read as a function
 * body.
 */
export const TotpDetails = Proto.createMessage(() => ({ secret: Proto.requiredString(1) }));
export type TotpDetails = Proto.Infer<typeof TotpDetails>;

/**
 * The flag is required but the object is optional in User, so there are three states to handle: no
 * details, invalidated and not invalidated.
 */
export const PasswordDetails = Proto.createMessage(() => ({ invalidated: Proto.requiredBoolean(1) }));
export type PasswordDetails = Proto.Infer<typeof PasswordDetails>;

/**
 * User holds a list of these, so an account may have several or none. In the WebAuthn standard an
 * aaguid denotes the model of an authenticator, so two credentials can share one and it must not
 * serve as a key. Only createdAt is optional, and its number jumps to 11.
 */
export const WebauthnCredential = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  deviceMetadata: Proto.requiredString(2),
  aaguid: Proto.requiredString(3),
  createdAt: Proto.optionalInt64(11),
}));
export type WebauthnCredential = Proto.Infer<typeof WebauthnCredential>;

/**
 * Every flag is optional, so an absent answer can be told from an explicit false. Compare with
 * true or false rather than negating a flag, or a user who was never asked will look like one who
 * refused. The number 3 is not in use, and mlTrainingContent has 8 although it stands fourth.
 */
export const UserConsentFlags = Proto.createMessage(() => ({
  directMarketing: Proto.optionalBoolean(1),
  profilingMarketing: Proto.optionalBoolean(2),
  mlTrainingGeneral: Proto.optionalBoolean(4),
  mlTrainingContent: Proto.optionalBoolean(8),
  userProfileEnrichment: Proto.optionalBoolean(5),
  retargetedAdvertising: Proto.optionalBoolean(6),
  designInsights: Proto.optionalBoolean(7),
}));
export type UserConsentFlags = Proto.Infer<typeof UserConsentFlags>;

/**
 * Wraps a single required identifier in a message, so more fields could be added later without
 * changing the form of whatever holds it.
 */
export const ParentUserReference = Proto.createMessage(() => ({ parentUserId: Proto.requiredString(1) }));
export type ParentUserReference = Proto.Infer<typeof ParentUserReference>;
