// Pictures of users, teams, groups and organisations, and the calls that upload and find them.

import * as Proto from "#base/proto/proto.ts";

/**
 * A single value today, yet kept as an enum, so a failed lookup names its reason in a field that
 * can take more values.
 */
export const AvatarFailureReasonUtil = Proto.createEnumUtil(1);
export type AvatarFailureReason = Proto.Infer<typeof AvatarFailureReasonUtil>;

export const AvatarUploadErrorReasonUtil = Proto.createEnumUtil(1);
export type AvatarUploadErrorReason = Proto.Infer<typeof AvatarUploadErrorReasonUtil>;

export const AvatarStatusUtil = Proto.createEnumUtil(3);
export type AvatarStatus = Proto.Infer<typeof AvatarStatusUtil>;

/**
 * A picture comes as a list of images, which may be empty, so check for that before taking the
 * first. AvatarImage is declared below, which works only because this function runs after the
 * module has been evaluated.
 */
export const Avatar = Proto.createMessage(() => ({
  images: Proto.repeatedObject(1, AvatarImage),
  status: Proto.requiredStringEnum(2, AvatarStatusUtil),
  isDefault: Proto.requiredBoolean(3),
}));
export type Avatar = Proto.Infer<typeof Avatar>;

/**
 * Only the width is given, so choosing a size means comparing widths, and the height isn't known
 * from this message.
 */
export const AvatarImage = Proto.createMessage(() => ({
  width: Proto.requiredInt32(1),
  url: Proto.requiredString(2),
  isOriginal: Proto.requiredBoolean(3),
}));
export type AvatarImage = Proto.Infer<typeof AvatarImage>;

/**
 * The mode decides which owner field exists. Three modes share number 1 for the owner and GROUP
 * uses 31, so the owner can't be understood without the mode. The numbers in constantString are
 * separate from the field numbers: in BRAND both are 1.
 */
export const AvatarUploadRequest = Proto.createOneof("mode", () => {
  // Spread into each case below, so a field added here reaches all four modes. Its number must
  // avoid 1 and 31, which the owner fields use.
  const common = { mimeType: Proto.requiredString(11) };
  return [
    { mode: Proto.constantString(3, "ORGANIZATION"), ...common, organization: Proto.requiredString(1) },
    { mode: Proto.constantString(1, "BRAND"), ...common, brand: Proto.requiredString(1) },
    { mode: Proto.constantString(2, "USER"), ...common, user: Proto.requiredString(1) },
    { mode: Proto.constantString(4, "GROUP"), ...common, group: Proto.requiredString(31) },
  ];
});
export type AvatarUploadRequest = Proto.Infer<typeof AvatarUploadRequest>;

export const AvatarUploadResult = Proto.createOneof(
  "type",
  () => {
    // These fields are in both cases, and the version and address are optional, so even a SUCCESS
    // must be checked for formPostUrl before use.
    const common = {
      version: Proto.optionalString(1),
      formPostUrl: Proto.optionalString(2),
      formFields: Proto.stringStringMap(3),
    };
    // SUCCESS is declared with a default and is also named as defaultCase below, so changing which
    // case is the default means changing both places. The number 4 appears twice without a clash,
    // once to mark SUCCESS and once as the reason field of ERROR.
    return [
      { type: Proto.constantStringWithDefault(4, "SUCCESS"), ...common },
      {
        type: Proto.constantString(5, "ERROR"),
        ...common,
        reason: Proto.requiredStringEnum(4, AvatarUploadErrorReasonUtil),
      },
    ];
  },
  { defaultCase: "SUCCESS" },
);
export type AvatarUploadResult = Proto.Infer<typeof AvatarUploadResult>;

/**
 * Names the owner just as AvatarUploadRequest does, but version is required and takes number 11,
 * which moves mimeType to 12.
 */
export const AvatarVersionRequest = Proto.createOneof("mode", () => {
  const common = {
    version: Proto.requiredString(11),
    mimeType: Proto.requiredString(12),
  };
  return [
    { mode: Proto.constantString(3, "ORGANIZATION"), ...common, organization: Proto.requiredString(1) },
    { mode: Proto.constantString(1, "BRAND"), ...common, brand: Proto.requiredString(1) },
    { mode: Proto.constantString(2, "USER"), ...common, user: Proto.requiredString(1) },
    { mode: Proto.constantString(4, "GROUP"), ...common, group: Proto.requiredString(31) },
  ];
});
export type AvatarVersionRequest = Proto.Infer<typeof AvatarVersionRequest>;

export const AvatarVersionResponse = Proto.createMessage(() => ({}));
export type AvatarVersionResponse = Proto.Infer<typeof AvatarVersionResponse>;

/**
 * Here version is optional, so a caller need not know one. The two flags are required and have to
 * be sent even when false.
 */
export const GetAvatarRequest = Proto.createOneof("mode", () => {
  const common = {
    version: Proto.optionalString(11),
    internalUrl: Proto.requiredBoolean(12),
    includeOriginal: Proto.requiredBoolean(13),
  };
  return [
    { mode: Proto.constantString(3, "ORGANIZATION"), ...common, organization: Proto.requiredString(1) },
    { mode: Proto.constantString(1, "BRAND"), ...common, brand: Proto.requiredString(1) },
    { mode: Proto.constantString(2, "USER"), ...common, user: Proto.requiredString(1) },
    { mode: Proto.constantString(4, "GROUP"), ...common, group: Proto.requiredString(31) },
  ];
});
export type GetAvatarRequest = Proto.Infer<typeof GetAvatarRequest>;

/**
 * An ERROR still carries a required avatar next to its reason, so callers have a picture to use in
 * both cases and must look at type to notice a failure. There is no default case here, unlike in
 * AvatarUploadResult.
 */
export const GetAvatarResult = Proto.createOneof("type", () => {
  const common = { avatar: Proto.requiredObject(1, Avatar) };
  return [
    { type: Proto.constantString(2, "SUCCESS"), ...common },
    {
      type: Proto.constantString(3, "ERROR"),
      ...common,
      failureReason: Proto.requiredStringEnum(4, AvatarFailureReasonUtil),
    },
  ];
});
export type GetAvatarResult = Proto.Infer<typeof GetAvatarResult>;

/**
 * One request looks up many owners, but of a single kind, since each mode has only its own list.
 * Mixed owners need a request for each kind.
 */
export const FindAvatarsRequest = Proto.createOneof("mode", () => {
  const common = { internalUrl: Proto.requiredBoolean(11) };
  return [
    {
      mode: Proto.constantString(3, "BY_ORGANIZATION_IDS"),
      ...common,
      organizationIds: Proto.repeatedString(1),
    },
    { mode: Proto.constantString(1, "BY_USER_IDS"), ...common, userIds: Proto.repeatedString(1) },
    { mode: Proto.constantString(2, "BY_BRAND_IDS"), ...common, brandIds: Proto.repeatedString(1) },
    { mode: Proto.constantString(4, "BY_GROUP_IDS"), ...common, groupIds: Proto.repeatedString(31) },
  ];
});
export type FindAvatarsRequest = Proto.Infer<typeof FindAvatarsRequest>;

/**
 * BY_GROUP_IDS is marked 1 here but 4 in FindAvatarsRequest, so the two encoded forms can't be
 * exchanged, although the fields inside have the same numbers.
 */
export const FindGroupAvatarsRequest = Proto.createOneof("mode", () => {
  const common = { internalUrl: Proto.requiredBoolean(11) };
  return [{ mode: Proto.constantString(1, "BY_GROUP_IDS"), ...common, groupIds: Proto.repeatedString(31) }];
});
export type FindGroupAvatarsRequest = Proto.Infer<typeof FindGroupAvatarsRequest>;

/**
 * The key is a bare string and the message has no mode, so the kind of owner has to be known from
 * elsewhere, such as the request.
 */
export const AvatarsByOwner = Proto.createMessage(() => ({ avatars: Proto.stringObjectMap(1, Avatar) }));
export type AvatarsByOwner = Proto.Infer<typeof AvatarsByOwner>;

/**
 * Uses the same modes and owner numbers as the upload request, but has no shared fields, so the
 * owner is all that it says.
 */
export const AvatarOwnerRequest = Proto.createOneof("mode", () => [
  { mode: Proto.constantString(3, "ORGANIZATION"), organization: Proto.requiredString(1) },
  { mode: Proto.constantString(1, "BRAND"), brand: Proto.requiredString(1) },
  { mode: Proto.constantString(2, "USER"), user: Proto.requiredString(1) },
  { mode: Proto.constantString(4, "GROUP"), group: Proto.requiredString(31) },
]);
export type AvatarOwnerRequest = Proto.Infer<typeof AvatarOwnerRequest>;

export const AvatarOwnerResponse = Proto.createMessage(() => ({}));
export type AvatarOwnerResponse = Proto.Infer<typeof AvatarOwnerResponse>;
