// Proving an e-mail address or phone number, resetting passwords, and the ways to sign in.

import * as Proto from "#base/proto/proto.ts";
import { ProductVariantUtil } from "../account/account_enums.ts";
import { OauthPlatformUtil } from "../oauth/oauth.ts";
import { PhoneMessageChannelUtil } from "../phone/phone_message.ts";
import { RiskContext } from "../risk/assessment.ts";

export const PhoneNumberLookupRequest = Proto.createMessage(() => ({
  phoneNumber: Proto.requiredString("phoneNumber", 1),
  countryCode: Proto.optionalString("countryCode", 2),
}));
export type PhoneNumberLookupRequest = Proto.Infer<typeof PhoneNumberLookupRequest>;

export const PhoneNumberLookupResponse = Proto.createMessage(() => ({
  phoneNumber: Proto.requiredString("phoneNumber", 1),
  countryCode: Proto.requiredString("countryCode", 2),
  dialingCode: Proto.requiredInt32("dialingCode", 3),
  nationalNumber: Proto.optionalString("nationalNumber", 4),
}));
export type PhoneNumberLookupResponse = Proto.Infer<typeof PhoneNumberLookupResponse>;

export const CheckPasswordRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  plaintextPassword: Proto.requiredString(2),
}));
export type CheckPasswordRequest = Proto.Infer<typeof CheckPasswordRequest>;

export const CheckPasswordResponse = Proto.createMessage(() => ({ ok: Proto.requiredBoolean(1) }));
export type CheckPasswordResponse = Proto.Infer<typeof CheckPasswordResponse>;

export const MfaChallenge = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SMS_CODE"),
    token: Proto.requiredString(1),
    obfuscatedPhoneNumber: Proto.requiredString(2),
  },
  { type: Proto.constantString(2, "TOTP") },
]);
export type MfaChallenge = Proto.Infer<typeof MfaChallenge>;

export const VerificationEmailReasonUtil = Proto.createEnumUtil(1, { numbers: [0] });
export type VerificationEmailReason = Proto.Infer<typeof VerificationEmailReasonUtil>;

export const SendVerificationEmailRequest = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  reason: Proto.optionalStringEnum("reason", 2, VerificationEmailReasonUtil),
}));
export type SendVerificationEmailRequest = Proto.Infer<typeof SendVerificationEmailRequest>;

export const SendVerificationEmailResponse = Proto.createMessage(() => ({}));
export type SendVerificationEmailResponse = Proto.Infer<typeof SendVerificationEmailResponse>;

export const EmailLinkActionRequest = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "VERIFY_EMAIL_WITH_LINK"), token: Proto.requiredString(3) },
  {
    type: Proto.constantString(2, "REPORT_EMAIL_MISUSED"),
    token: Proto.requiredString(3),
    dryRun: Proto.optionalBoolean(4),
  },
]);
export type EmailLinkActionRequest = Proto.Infer<typeof EmailLinkActionRequest>;

export const EmailLinkActionResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SUCCESS"),
    userId: Proto.optionalString(3),
    email: Proto.optionalString(4),
    suggestedProductVariant: Proto.optionalStringEnum(5, ProductVariantUtil),
  },
  {
    type: Proto.constantString(2, "ERROR"),
    mustBeLoggedInUsingEmail: Proto.optionalString(3),
    emailPendingVerification: Proto.optionalString(4),
    mustBeLoggedInUser: Proto.optionalString(5),
  },
]);
export type EmailLinkActionResponse = Proto.Infer<typeof EmailLinkActionResponse>;

export const StartPhoneVerificationRequest = Proto.createMessage(() => ({
  user: Proto.requiredString("user", 1),
  phoneNumber: Proto.requiredString("phoneNumber", 2),
  state: Proto.requiredString("state", 3),
  supportErrorResponse: Proto.requiredBoolean("supportErrorResponse", 4),
  riskContext: Proto.optionalObject("riskContext", 8, RiskContext),
}));
export type StartPhoneVerificationRequest = Proto.Infer<typeof StartPhoneVerificationRequest>;

export const StartPhoneVerificationResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"), token: Proto.requiredString("token", 1) },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    errorCode: Proto.optionalStringEnum("errorCode", 31, PhoneVerificationErrorCodeUtil),
  },
]);
export type StartPhoneVerificationResponse = Proto.Infer<typeof StartPhoneVerificationResponse>;

export const PhoneVerificationErrorCodeUtil = Proto.createEnumUtil(3);
export type PhoneVerificationErrorCode = Proto.Infer<typeof PhoneVerificationErrorCodeUtil>;

export const SendPasswordResetCodeRequest = Proto.createOneof("mode", () => {
  const common = {
    state: Proto.requiredString("state", 3),
    riskContext: Proto.optionalObject("riskContext", 6, RiskContext),
  };
  return [
    {
      mode: Proto.constantString("mode", "SMS", 4, "SMS"),
      ...common,
      phoneNumber: Proto.requiredString("phoneNumber", 2),
    },
    {
      mode: Proto.constantString("mode", "EMAIL", 5, "EMAIL"),
      ...common,
      email: Proto.requiredString("email", 2),
    },
  ];
});
export type SendPasswordResetCodeRequest = Proto.Infer<typeof SendPasswordResetCodeRequest>;

export const SendPasswordResetCodeResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "SUCCESS", 2, "SUCCESS"), token: Proto.requiredString("token", 1) },
  {
    type: Proto.constantString("type", "ERROR", 3, "ERROR"),
    reason: Proto.requiredStringEnum("reason", 5, PasswordResetCodeFailureUtil),
    endUserMessageHtml: Proto.optionalString("endUserMessageHtml", 6),
  },
]);
export type SendPasswordResetCodeResponse = Proto.Infer<typeof SendPasswordResetCodeResponse>;

export const PasswordResetCodeFailureUtil = Proto.createEnumUtil(4, { offset: 1 });
export type PasswordResetCodeFailure = Proto.Infer<typeof PasswordResetCodeFailureUtil>;

export const SecurityNotificationReasonUtil = Proto.createEnumUtil(4, { numbers: [1, 2, 4, 3], offset: 1 });
export type SecurityNotificationReason = Proto.Infer<typeof SecurityNotificationReasonUtil>;

export const SecurityNotificationRequest = Proto.createMessage(() => ({
  email: Proto.optionalString("email", 1),
  user: Proto.optionalString("user", 2),
  reason: Proto.requiredStringEnum("reason", 3, SecurityNotificationReasonUtil),
  device: Proto.optionalString("device", 4),
  location: Proto.optionalString("location", 5),
  time: Proto.optionalString("time", 6),
}));
export type SecurityNotificationRequest = Proto.Infer<typeof SecurityNotificationRequest>;

export const SecurityNotificationResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS") },
  { type: Proto.constantString("type", "ERROR", 2, "ERROR"), message: Proto.requiredString("message", 1) },
]);
export type SecurityNotificationResponse = Proto.Infer<typeof SecurityNotificationResponse>;

export const ResetPasswordWithCodeRequest = Proto.createOneof("mode", () => {
  const common = {
    password: Proto.requiredString("password", 3),
    code: Proto.requiredString("code", 4),
    state: Proto.requiredString("state", 5),
    token: Proto.requiredString("token", 6),
    riskContext: Proto.requiredObject("riskContext", 10, RiskContext),
  };
  return [
    {
      mode: Proto.constantString("mode", "SMS", 7, "SMS"),
      ...common,
      phoneNumber: Proto.optionalString("phoneNumber", 9),
    },
    {
      mode: Proto.constantString("mode", "EMAIL", 8, "EMAIL"),
      ...common,
      email: Proto.requiredString("email", 9),
    },
  ];
});
export type ResetPasswordWithCodeRequest = Proto.Infer<typeof ResetPasswordWithCodeRequest>;

export const ResetPasswordWithCodeResponse = Proto.createOneof("type", () => {
  const common = { emailVerified: Proto.requiredBoolean("emailVerified", 1) };
  return [
    { type: Proto.constantString("type", "SUCCESS", 2, "SUCCESS"), ...common },
    {
      type: Proto.constantString("type", "ERROR", 3, "ERROR"),
      ...common,
      reason: Proto.requiredStringEnum("reason", 4, PasswordResetFailureUtil),
      endUserMessageHtml: Proto.optionalString("endUserMessageHtml", 5),
    },
  ];
});
export type ResetPasswordWithCodeResponse = Proto.Infer<typeof ResetPasswordWithCodeResponse>;

export const PasswordResetFailureUtil = Proto.createEnumUtil(4, { offset: 1 });
export type PasswordResetFailure = Proto.Infer<typeof PasswordResetFailureUtil>;

export const ResetPasswordWithTokenRequest = Proto.createMessage(() => ({
  password: Proto.requiredString("password", 1),
  token: Proto.requiredString("token", 2),
  riskContext: Proto.optionalObject("riskContext", 4, RiskContext),
}));
export type ResetPasswordWithTokenRequest = Proto.Infer<typeof ResetPasswordWithTokenRequest>;

export const ResetPasswordWithTokenResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    user: Proto.optionalString("user", 2),
    email: Proto.requiredString("email", 1),
    emailVerified: Proto.requiredBoolean("emailVerified", 3),
  },
  { type: Proto.constantString("type", "ERROR", 2, "ERROR") },
]);
export type ResetPasswordWithTokenResponse = Proto.Infer<typeof ResetPasswordWithTokenResponse>;

export const SendVerificationCodeRequest = Proto.createOneof("mode", () => {
  const common = {
    riskContext: Proto.requiredObject(14, RiskContext),
    domainCaptureLoginToken: Proto.optionalString(16),
    precheckEmailAvailability: Proto.optionalBoolean(19),
    purpose: Proto.requiredStringEnum(20, VerificationCodePurposeUtil),
  };
  return [
    {
      mode: Proto.constantString(3, "SMS_CODE"),
      ...common,
      phoneNumber: Proto.requiredString(11),
      state: Proto.requiredString(12),
      smsType: Proto.optionalStringEnum(13, VerificationSmsTypeUtil),
      preferredChannel: Proto.optionalStringEnum(18, PhoneMessageChannelUtil),
    },
    {
      mode: Proto.constantString(4, "EMAIL_CODE"),
      ...common,
      email: Proto.requiredString(11),
      state: Proto.optionalString(12),
      emailType: Proto.requiredStringEnum(13, VerificationEmailTypeUtil),
      requestingUserFallbackDisplayIdentifier: Proto.optionalString(15),
    },
    { mode: Proto.constantString(5, "EMAIL_LINK"), ...common, email: Proto.requiredString(11) },
  ];
});
export type SendVerificationCodeRequest = Proto.Infer<typeof SendVerificationCodeRequest>;

export const VerificationSmsTypeUtil = Proto.createEnumUtil(2);
export type VerificationSmsType = Proto.Infer<typeof VerificationSmsTypeUtil>;

export const VerificationEmailTypeUtil = Proto.createEnumUtil(8);
export type VerificationEmailType = Proto.Infer<typeof VerificationEmailTypeUtil>;

export const SendVerificationCodeResponse = Proto.createMessage(() => ({ token: Proto.optionalString(1) }));
export type SendVerificationCodeResponse = Proto.Infer<typeof SendVerificationCodeResponse>;

export const VerifyCodeRequest = Proto.createOneof("type", () => {
  const common = {
    token: Proto.requiredString(1),
    principal: Proto.requiredString(2),
    code: Proto.requiredString(3),
    purpose: Proto.requiredStringEnum(14, VerificationCodePurposeUtil),
  };
  return [
    { type: Proto.constantString(10, "WITHOUT_USER"), ...common },
    { type: Proto.constantString(11, "WITH_USER"), ...common, user: Proto.requiredString(4) },
  ];
});
export type VerifyCodeRequest = Proto.Infer<typeof VerifyCodeRequest>;

export const VerifyCodeResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  { type: Proto.constantString(2, "ERROR"), errorType: Proto.requiredStringEnum(1, VerifyCodeFailureUtil) },
]);
export type VerifyCodeResponse = Proto.Infer<typeof VerifyCodeResponse>;

export const VerifyCodeFailureUtil = Proto.createEnumUtil(3);
export type VerifyCodeFailure = Proto.Infer<typeof VerifyCodeFailureUtil>;

export const VerificationCodePurposeUtil = Proto.createEnumUtil(15, {
  numbers: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14],
});
export type VerificationCodePurpose = Proto.Infer<typeof VerificationCodePurposeUtil>;

export const UserTokenRequest = Proto.createMessage(() => ({ user: Proto.requiredString(1) }));
export type UserTokenRequest = Proto.Infer<typeof UserTokenRequest>;

export const UserTokenResponse = Proto.createMessage(() => ({ token: Proto.requiredString(1) }));
export type UserTokenResponse = Proto.Infer<typeof UserTokenResponse>;

export const LoginMethod = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "EMAIL_PASSWORD") },
  { type: Proto.constantString(2, "EMAIL_OTP_CODE") },
  { type: Proto.constantString(3, "EMAIL_OTP_LINK") },
  {
    type: Proto.constantString(4, "SAML_SSO"),
    identityProviderOwningBrand: Proto.requiredString(1),
    ssoRequired: Proto.requiredBoolean(2),
    emailExists: Proto.requiredBoolean(3),
  },
  { type: Proto.constantString(5, "PHONE_NUMBER_OTP_CODE") },
  { type: Proto.constantString(6, "PHONE_NUMBER_PASSWORD") },
  { type: Proto.constantString(7, "OAUTH"), platforms: Proto.repeatedStringEnum(1, OauthPlatformUtil) },
  { type: Proto.constantString(8, "WEBAUTHN"), isPrioritized: Proto.requiredBoolean(21) },
  { type: Proto.constantString(9, "RECOVERY_EMAIL"), obfuscatedEmail: Proto.requiredString(22) },
  {
    type: Proto.constantString(10, "MANAGED_STUDENT"),
    isTemporary: Proto.requiredBoolean(23),
    username: Proto.optionalString(24),
  },
]);
export type LoginMethod = Proto.Infer<typeof LoginMethod>;
