// Changes to a user account and their outcomes.

import * as Proto from "#base/proto/proto.ts";
import { RawAgeStatusUtil, UserRoleUtil } from "../account/account_enums.ts";
import { CountryCodeUtil } from "../account/country_code.ts";
import {
  AppsFlyerOriginUtil,
  AutoSignupModeUtil,
  DomainCaptureRequest,
  ExternalAppAccount,
  ExternalLink,
  LtiAccount,
  OauthAccountKey,
  OauthAccountLink,
  OauthAccountWithTokens,
  SamlAccountDetails,
  SsoLinkingRequest,
} from "../account/linked_account.ts";
import { DeveloperKeyTypeUtil, OauthPlatformUtil } from "../oauth/oauth.ts";
import { RiskContext } from "../risk/assessment.ts";
import { User, UserA11ySettings, UserLockStatusUtil } from "./user.ts";

/**
 * Only user, cancelEmailChange and supportErrorResponse are required; every other field is
 * optional, so one message can carry a single change or many. An absent field is no request to
 * clear something, which is why clearing has fields of its own: removePassword beside password,
 * removePhoneNumber beside phoneNumber, removeSsoLinkingRequest beside ssoLinkingRequest. The
 * schema doesn't stop a caller from sending both of such a pair. EmailChange,
 * ManagingBrandReasonUtil and other constants named here are declared further down, so the list
 * must stay inside its function.
 */
export const UpdateUserRequest = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  requestEmail: Proto.optionalString("requestEmail", 55),
  emailDetails: Proto.optionalObject("emailDetails", 70, EmailChange),
  cancelEmailChange: Proto.requiredBoolean("cancelEmailChange", 56),
  recoveryEmailDetails: Proto.optionalObject("recoveryEmailDetails", 89, RecoveryEmailChange),
  phoneNumber: Proto.optionalObject("phoneNumber", 33, PhoneNumberUpdate),
  phoneNumberDetails: Proto.optionalObject("phoneNumberDetails", 69, PhoneNumberChange),
  removePhoneNumber: Proto.optionalBoolean("removePhoneNumber", 66),
  totpMfaDetails: Proto.optionalObject("totpMfaDetails", 62, TotpMfaSetup),
  totpMfaEnabled: Proto.optionalBoolean("totpMfaEnabled", 63),
  deleteBackupCodes: Proto.optionalBoolean("deleteBackupCodes", 65),
  deleteBackupCode: Proto.optionalString("deleteBackupCode", 67),
  userNameDetails: Proto.optionalObject("userNameDetails", 71, UserNameDetails),
  roleToAdd: Proto.optionalStringEnum("roleToAdd", 31, UserRoleUtil),
  roleToRemove: Proto.optionalStringEnum("roleToRemove", 32, UserRoleUtil),
  homepage: Proto.optionalString("homepage", 12),
  creationDate: Proto.optionalInt64("creationDate", 86),
  city: Proto.optionalString("city", 13),
  countryCode: Proto.optionalStringEnum("countryCode", 14, CountryCodeUtil),
  locale: Proto.optionalString("locale", 15),
  lockStatus: Proto.optionalStringEnum("lockStatus", 50, UserLockStatusUtil),
  lockReason: Proto.optionalString("lockReason", 51),
  forcePasswordReset: Proto.optionalBoolean("forcePasswordReset", 40),
  password: Proto.optionalString("password", 16),
  passwordResetReason: Proto.optionalString("passwordResetReason", 54),
  removePassword: Proto.optionalBoolean("removePassword", 72),
  currentPassword: Proto.optionalString("currentPassword", 17),
  oauthAccount: Proto.optionalObject("oauthAccount", 20, OauthAccountWithTokens),
  externalLinkToAdd: Proto.optionalObject("externalLinkToAdd", 53, ExternalLink),
  externalLinkSamlIdentityProviderId: Proto.optionalString("externalLinkSamlIdentityProviderId", 93),
  externalLinkToRemove: Proto.optionalObject("externalLinkToRemove", 73, ExternalLink),
  samlAccountDetails: Proto.optionalObject("samlAccountDetails", 68, SamlAccountDetails),
  removeSamlAccount: Proto.optionalBoolean("removeSamlAccount", 64),
  unmanageUser: Proto.optionalBoolean("unmanageUser", 82),
  ssoLinkingRequest: Proto.optionalObject("ssoLinkingRequest", 60, SsoLinkingRequest),
  domainCaptureRequest: Proto.optionalObject("domainCaptureRequest", 78, DomainCaptureRequest),
  managingBrand: Proto.optionalString("managingBrand", 80),
  managingBrandReason: Proto.optionalStringEnum("managingBrandReason", 84, ManagingBrandReasonUtil),
  removeDomainCaptureRequest: Proto.optionalBoolean("removeDomainCaptureRequest", 79),
  removeSsoLinkingRequest: Proto.optionalBoolean("removeSsoLinkingRequest", 61),
  ltiAccount: Proto.optionalObject("ltiAccount", 58, LtiAccount),
  appsFlyerId: Proto.optionalString("appsFlyerId", 41),
  appsFlyerOrigin: Proto.optionalStringEnum("appsFlyerOrigin", 42, AppsFlyerOriginUtil),
  preferredBrand: Proto.optionalString("preferredBrand", 38),
  personalBrandUpdate: Proto.optionalObject("personalBrandUpdate", 92, PersonalBrandUpdate),
  externalAppAccount: Proto.optionalObject("externalAppAccount", 35, ExternalAppAccount),
  externalAppAccountToUnlink: Proto.optionalObject("externalAppAccountToUnlink", 85, ExternalAppAccount),
  oauthPlatformToDelete: Proto.optionalStringEnum("oauthPlatformToDelete", 21, OauthPlatformUtil),
  oauthAccountToDelete: Proto.optionalObject("oauthAccountToDelete", 46, OauthAccountKey),
  oauthAccountToLink: Proto.optionalObject("oauthAccountToLink", 91, OauthAccountLink),
  generateApiKeyWithType: Proto.optionalStringEnum("generateApiKeyWithType", 22, DeveloperKeyTypeUtil),
  autoSignupMode: Proto.optionalStringEnum("autoSignupMode", 44, AutoSignupModeUtil),
  userA11ySettings: Proto.optionalObject("userA11ySettings", 47, UserA11ySettings),
  profession: Proto.optionalString("profession", 25),
  professionalRole: Proto.optionalString("professionalRole", 29),
  mfaEnabled: Proto.optionalBoolean("mfaEnabled", 34),
  removeWebauthnCredential: Proto.optionalObject("removeWebauthnCredential", 81, RemoveWebauthnCredential),
  journey: Proto.optionalString("journey", 30),
  isDeveloper: Proto.optionalBoolean("isDeveloper", 90),
  openDesktopDeeplinks: Proto.optionalBoolean("openDesktopDeeplinks", 59),
  privacyPolicyNotified: Proto.optionalBoolean("privacyPolicyNotified", 26),
  source: Proto.optionalObject("source", 77, PasswordResetSource),
  supportErrorResponse: Proto.requiredBoolean("supportErrorResponse", 3),
  riskContext: Proto.optionalObject("riskContext", 74, RiskContext),
  rawAgeStatus: Proto.optionalStringEnum("rawAgeStatus", 75, RawAgeStatusUtil),
  dateOfBirth: Proto.optionalInt64("dateOfBirth", 87),
}));
export type UpdateUserRequest = Proto.Infer<typeof UpdateUserRequest>;

/**
 * Only the number itself is required; state, code and token may each be missing, and the shape
 * doesn't say which of them go together. PhoneNumberChange, which UpdateUserRequest carries in a
 * separate field, fixes that per variant.
 */
export const PhoneNumberUpdate = Proto.createMessage(() => ({
  phoneNumber: Proto.requiredString("phoneNumber", 1),
  state: Proto.optionalString("state", 2),
  code: Proto.optionalString("code", 3),
  token: Proto.optionalString("token", 4),
}));
export type PhoneNumberUpdate = Proto.Infer<typeof PhoneNumberUpdate>;

/**
 * Each variant requires exactly what it needs: SMS_CODE can't be built without number, code and
 * token together, while PRIVILEGE takes a number with no code. CHINA_CARRIER_CODE holds no phone
 * number, and its code has number 1, the place phoneNumber takes in the other two, so type has to
 * be read first.
 */
export const PhoneNumberChange = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SMS_CODE"),
    phoneNumber: Proto.requiredString(1),
    code: Proto.requiredString(2),
    token: Proto.requiredString(3),
  },
  { type: Proto.constantString(2, "CHINA_CARRIER_CODE"), code: Proto.requiredString(1) },
  { type: Proto.constantString(3, "PRIVILEGE"), phoneNumber: Proto.requiredString(1) },
]);
export type PhoneNumberChange = Proto.Infer<typeof PhoneNumberChange>;

/**
 * All three values are required, so a setup can't be sent in parts. UpdateUserRequest holds it in
 * totpMfaDetails, apart from the plain switch totpMfaEnabled.
 */
export const TotpMfaSetup = Proto.createMessage(() => ({
  state: Proto.requiredString(1),
  code: Proto.requiredString(2),
  token: Proto.requiredString(3),
}));
export type TotpMfaSetup = Proto.Infer<typeof TotpMfaSetup>;

/**
 * First and last name have an explicit removal flag, because a name left out can't be told apart
 * from one that should stay as it is. The flags are required while the names are optional.
 * Username and display name have no such flag, so this message offers no way to remove them.
 * Nothing in the shape rules out firstName together with removeFirstName.
 */
export const UserNameDetails = Proto.createMessage(() => ({
  username: Proto.optionalString(1),
  displayName: Proto.optionalString(2),
  firstName: Proto.optionalString(3),
  removeFirstName: Proto.requiredBoolean(4),
  lastName: Proto.optionalString(5),
  removeLastName: Proto.requiredBoolean(6),
}));
export type UserNameDetails = Proto.Infer<typeof UserNameDetails>;

/**
 * The variant numbers are 1, 2, 5 and 6, so a new variant must not take its number from its
 * position in the list. UPDATE_DURING_RECOVERY has the same three fields as CODE but numbers them
 * 11 to 13 instead of 1 to 3, so the two can't be exchanged by number. REPLACE_WITH_RECOVERY_EMAIL
 * carries no address at all; whoever handles it has to get the address from elsewhere.
 */
export const EmailChange = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "CODE"),
    email: Proto.requiredString(1),
    code: Proto.requiredString(2),
    token: Proto.requiredString(3),
  },
  {
    type: Proto.constantString(2, "PRIVILEGE"),
    email: Proto.requiredString(1),
    emailVerified: Proto.requiredBoolean(2),
    suppressVerificationEmail: Proto.requiredBoolean(3),
    suppressChangeNotificationToPreviousEmail: Proto.requiredBoolean(4),
  },
  { type: Proto.constantString(5, "REPLACE_WITH_RECOVERY_EMAIL") },
  {
    type: Proto.constantString(6, "UPDATE_DURING_RECOVERY"),
    email: Proto.requiredString(11),
    code: Proto.requiredString(12),
    token: Proto.requiredString(13),
  },
]);
export type EmailChange = Proto.Infer<typeof EmailChange>;

/**
 * VERIFY_UPDATE is number 3 although it stands second, and DELETE is 2 although it stands third;
 * reordering the entries is harmless only if each keeps its number. VERIFY_UPDATE repeats the
 * email next to the code, so it names the address being confirmed by itself. Unlike the CODE
 * variant of EmailChange it has no token.
 */
export const RecoveryEmailChange = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "REQUEST_UPDATE"), email: Proto.requiredString(1) },
  {
    type: Proto.constantString(3, "VERIFY_UPDATE"),
    email: Proto.requiredString(1),
    code: Proto.requiredString(2),
  },
  { type: Proto.constantString(2, "DELETE") },
  { type: Proto.constantString(4, "UPDATE_LAST_USED_AT") },
]);
export type RecoveryEmailChange = Proto.Infer<typeof RecoveryEmailChange>;

/**
 * Wrapping one optional string in a message gives two levels of absence. In UpdateUserRequest the
 * whole object can be missing, or it can be present without a personalBrand, or present with one.
 * A bare optional string could express only two of these three cases, so don't flatten it.
 */
export const PersonalBrandUpdate = Proto.createMessage(() => ({ personalBrand: Proto.optionalString(1) }));
export type PersonalBrandUpdate = Proto.Infer<typeof PersonalBrandUpdate>;

/**
 * Both email variants call their field email, yet it is number 2 after a link and 4 after an
 * emailed code, with phoneNumber at 3 between them. Code that reads the property by name can treat
 * the two alike once type has ruled out the SMS variant.
 */
export const PasswordResetSource = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "PASSWORD_RESET_WITH_LINK", 1, "PASSWORD_RESET_WITH_LINK"),
    email: Proto.requiredString("email", 2),
  },
  {
    type: Proto.constantString("type", "PASSWORD_RESET_WITH_SMS_CODE", 2, "PASSWORD_RESET_WITH_SMS_CODE"),
    phoneNumber: Proto.requiredString("phoneNumber", 3),
  },
  {
    type: Proto.constantString("type", "PASSWORD_RESET_WITH_EMAIL_CODE", 3, "PASSWORD_RESET_WITH_EMAIL_CODE"),
    email: Proto.requiredString("email", 4),
  },
]);
export type PasswordResetSource = Proto.Infer<typeof PasswordResetSource>;

/**
 * Three members are declared by count alone, with neither names nor a numbers list. The schema
 * keeps the Util suffix and the type drops it, so unlike the messages here the two need separate
 * imports.
 */
export const ManagingBrandReasonUtil = Proto.createEnumUtil(3);
export type ManagingBrandReason = Proto.Infer<typeof ManagingBrandReasonUtil>;

/**
 * The proof is required here, so a removal can't be expressed without a code and a token.
 * DeleteUserRequest differs: its auth is optional.
 */
export const RemoveWebauthnCredential = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  auth: Proto.requiredObject(2, VerificationCodeProof),
}));
export type RemoveWebauthnCredential = Proto.Infer<typeof RemoveWebauthnCredential>;

/**
 * Code and token are both required, the same pair that several variants above spell out inline.
 */
export const VerificationCodeProof = Proto.createMessage(() => ({
  code: Proto.requiredString(1),
  token: Proto.requiredString(2),
}));
export type VerificationCodeProof = Proto.Infer<typeof VerificationCodeProof>;

/**
 * Variant numbers and field numbers don't compete: SUCCESS is variant 1 and its user field is also
 * 1. The flags on SUCCESS are required, so the sender has to state for each listed item whether it
 * changed, rather than leave it out. ERROR carries no user, so a caller that needs the account's
 * state after a failure must fetch it separately. Among the error flags only usernameUnavailable
 * is optional, so it can be missing as well as true or false. oauthError and emailDetailsError may
 * be absent too, which leaves message as the one text that is there on every error.
 */
export const UpdateUserResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    user: Proto.requiredObject("user", 1, User),
    verificationEmailSent: Proto.requiredBoolean("verificationEmailSent", 2),
    passwordUpdated: Proto.requiredBoolean("passwordUpdated", 15),
    phoneNumberUpdated: Proto.requiredBoolean("phoneNumberUpdated", 13),
    usernameUpdated: Proto.requiredBoolean("usernameUpdated", 5),
    displayNameUpdated: Proto.requiredBoolean("displayNameUpdated", 6),
    firstNameUpdated: Proto.requiredBoolean("firstNameUpdated", 9),
    lastNameUpdated: Proto.requiredBoolean("lastNameUpdated", 10),
    localeUpdated: Proto.requiredBoolean("localeUpdated", 7),
    professionUpdated: Proto.requiredBoolean("professionUpdated", 8),
    professionalRoleUpdated: Proto.requiredBoolean("professionalRoleUpdated", 11),
    mfaEnabledUpdated: Proto.requiredBoolean("mfaEnabledUpdated", 14),
    totpUpdated: Proto.requiredBoolean("totpUpdated", 17),
    journeyRoleUpdated: Proto.requiredBoolean("journeyRoleUpdated", 12),
    a11ySettingsUpdated: Proto.requiredBoolean("a11ySettingsUpdated", 16),
    rawAgeStatusUpdated: Proto.requiredBoolean("rawAgeStatusUpdated", 18),
    dateOfBirthUpdated: Proto.requiredBoolean("dateOfBirthUpdated", 19),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    usernameUnavailable: Proto.optionalBoolean("usernameUnavailable", 2),
    emailUnavailable: Proto.requiredBoolean("emailUnavailable", 3),
    emailNotAuthorized: Proto.requiredBoolean("emailNotAuthorized", 5),
    incorrectPassword: Proto.requiredBoolean("incorrectPassword", 4),
    oauthError: Proto.optionalObject("oauthError", 7, OauthAccountError),
    emailDetailsError: Proto.optionalObject("emailDetailsError", 8, EmailChangeError),
    requestRiskScoringDenied: Proto.requiredBoolean("requestRiskScoringDenied", 9),
    samlNameIdNotAvailable: Proto.requiredBoolean("samlNameIdNotAvailable", 20),
  },
]);
export type UpdateUserResponse = Proto.Infer<typeof UpdateUserResponse>;

/**
 * A choice with a single variant still carries its type, so further reasons can be added without
 * changing the emailDetailsError field. Check type even though only one value exists today.
 */
export const EmailChangeError = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "CODE_INVALID") },
]);
export type EmailChangeError = Proto.Infer<typeof EmailChangeError>;

/**
 * Fields 7 and 8 occur in two variants under different property names: in ALREADY_CONNECTED they
 * are alreadyConnectedEmail and alreadyConnectedAccountId, in variant 6 the two
 * alreadyLoginEnabledFor properties. Only type tells which pair is meant. All four are optional,
 * so a conflict can be reported without naming the other account, and a caller must be able to
 * show it without those details.
 */
export const OauthAccountError = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "ALREADY_CONNECTED"),
    alreadyConnectedEmail: Proto.optionalString(7),
    alreadyConnectedAccountId: Proto.optionalString(8),
  },
  { type: Proto.constantString(2, "USED_FOR_LOGIN") },
  { type: Proto.constantString(3, "AT_LEAST_ONE_USED_FOR_LOGIN") },
  { type: Proto.constantString(4, "CANNOT_BE_CHANGED") },
  { type: Proto.constantString(5, "LIMIT_REACHED") },
  {
    type: Proto.constantString(6, "ALREADY_USED_FOR_LOGIN_BY_ANOTHER_USER"),
    alreadyLoginEnabledForEmail: Proto.optionalString(7),
    alreadyLoginEnabledForPelkoAccountId: Proto.optionalString(8),
  },
]);
export type OauthAccountError = Proto.Infer<typeof OauthAccountError>;
