// Messages sent to phone numbers, and how their delivery went.

import * as Proto from "#base/proto/proto.ts";

/**
 * Members count from 1, so WHATSAPP is 2, while the numbers list given to the util starts at 0.
 * The two numberings are not interchangeable.
 */
export enum PhoneMessageChannel {
  DIRECT_SMS = 1,
  WHATSAPP,
}
export const PhoneMessageChannelUtil = Proto.createEnumUtil(PhoneMessageChannel, {
  numbers: [0, 1],
  jsonNames: true,
});

export enum PhoneMessageDeliveryStatus {
  INFLIGHT = 1,
  DELIVERED,
  UNDELIVERED,
  FAILED,
}
export const PhoneMessageDeliveryStatusUtil = Proto.createEnumUtil(PhoneMessageDeliveryStatus, {
  numbers: [0, 1, 2, 3],
  jsonNames: true,
});

export enum PhoneMessageErrorCode {
  INVALID_MOBILE_NUMBER = 1,
  OTHER,
}
export const PhoneMessageErrorCodeUtil = Proto.createEnumUtil(PhoneMessageErrorCode, {
  numbers: [0, 1],
  jsonNames: true,
});

export enum PhoneLineType {
  UNKNOWN = 1,
  FIXED_LINE,
  MOBILE,
  FIXED_LINE_OR_MOBILE,
  TOLL_FREE,
  PREMIUM_RATE,
  SHARED_COST,
  VOIP,
  PERSONAL_NUMBER,
  PAGER,
  UAN,
  VOICEMAIL,
}
export const PhoneLineTypeUtil = Proto.createEnumUtil(PhoneLineType, {
  numbers: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
  jsonNames: true,
});

export enum PhoneMessageProvider {
  FAKE = 1,
  TWILIO,
  KARIX,
  META,
  TENCENT_CLOUD,
}
/**
 * Read by position, the list pairs META with 4 and TENCENT_CLOUD with 3, though their enum values
 * are 4 and 5. Sorting the list, or reordering the enum on its own, would change those pairs.
 */
export const PhoneMessageProviderUtil = Proto.createEnumUtil(PhoneMessageProvider, {
  numbers: [0, 1, 2, 4, 3],
  jsonNames: true,
});

/**
 * A union told apart by type, with case numbers 101 to 104. VERIFICATION_CODE is the one case
 * without expiryMins, so check type before reading that field.
 */
export const PhoneMessage = Proto.createOneof("type", () => {
  // These field definitions are spread into each case below. Their numbers, 51 to 53, stay clear
  // of the 1 and 2 that the cases use for their own fields.
  const common = {
    locale: Proto.requiredString("locale", 51),
    to: Proto.requiredString("to", 52),
    preferredChannel: Proto.optionalStringEnum("preferredChannel", 53, PhoneMessageChannelUtil),
  };
  return [
    {
      type: Proto.constantString("type", "PASSWORD_RESET_CODE", 101, "PASSWORD_RESET_CODE"),
      ...common,
      code: Proto.requiredString("code", 1),
      expiryMins: Proto.requiredInt32("expiryMins", 2),
    },
    {
      type: Proto.constantString("type", "PHONE_SIGNUP_VERIFICATION", 102, "PHONE_SIGNUP_VERIFICATION"),
      ...common,
      code: Proto.requiredString("code", 1),
      expiryMins: Proto.requiredInt32("expiryMins", 2),
    },
    {
      type: Proto.constantString("type", "ONE_TIME_PASSWORD", 103, "ONE_TIME_PASSWORD"),
      ...common,
      code: Proto.requiredString("code", 1),
      expiryMins: Proto.requiredInt32("expiryMins", 2),
    },
    {
      type: Proto.constantString("type", "VERIFICATION_CODE", 104, "VERIFICATION_CODE"),
      ...common,
      code: Proto.requiredString("code", 1),
    },
  ];
});
export type PhoneMessage = Proto.Infer<typeof PhoneMessage>;

export const PhoneEmptyRecord = Proto.createMessage(() => ({}));
export type PhoneEmptyRecord = Proto.Infer<typeof PhoneEmptyRecord>;

export const PhoneMessageEnvelope = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  request: Proto.requiredObject(2, PhoneMessage),
}));
export type PhoneMessageEnvelope = Proto.Infer<typeof PhoneMessageEnvelope>;

/**
 * errorCode is optional and not tied to status, so a reader must cope with a FAILED update that
 * carries no code.
 */
export const PhoneMessageStatusUpdate = Proto.createMessage(() => ({
  messageId: Proto.requiredString(1),
  status: Proto.requiredStringEnum(2, PhoneMessageDeliveryStatusUtil),
  errorCode: Proto.optionalStringEnum(3, PhoneMessageErrorCodeUtil),
}));
export type PhoneMessageStatusUpdate = Proto.Infer<typeof PhoneMessageStatusUpdate>;

export const PhoneNumberInfoRequest = Proto.createMessage(() => ({
  phoneNumber: Proto.requiredString("phoneNumber", 1),
  countryCode: Proto.optionalString("countryCode", 2),
}));
export type PhoneNumberInfoRequest = Proto.Infer<typeof PhoneNumberInfoRequest>;

/**
 * lineType is required, and UNKNOWN is a member of its enum, so a number whose line can't be
 * classified still has a valid value to send.
 */
export const PhoneNumberInfo = Proto.createMessage(() => ({
  phoneNumber: Proto.requiredString("phoneNumber", 1),
  countryCode: Proto.requiredString("countryCode", 2),
  dialingCode: Proto.requiredInt32("dialingCode", 3),
  nationalNumber: Proto.requiredString("nationalNumber", 4),
  lineType: Proto.requiredStringEnum("lineType", 5, PhoneLineTypeUtil),
}));
export type PhoneNumberInfo = Proto.Infer<typeof PhoneNumberInfo>;

/**
 * Map keys are int32. PhoneNumberInfo.countryCode is a string and does not fit as a key, while its
 * dialingCode has the matching type.
 */
export const PhoneProviderMapping = Proto.createMessage(() => ({
  countryCodeProviderMapping: Proto.int32StringEnumMap(
    "countryCodeProviderMapping",
    1,
    PhoneMessageProviderUtil,
  ),
}));
export type PhoneProviderMapping = Proto.Infer<typeof PhoneProviderMapping>;
