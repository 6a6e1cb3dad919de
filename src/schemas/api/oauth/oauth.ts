// Outside platforms that an account can be linked to, their tokens, and developer keys.

import * as Proto from "#base/proto/proto.ts";

/**
 * Defines the outside platforms, permissions and flow modes used when linking an account, along
 * with the results such a link can give. Enums come first, each paired with a util that ties its
 * in-memory values to the numbers used in messages; the messages then refer to those utils. A
 * token result wraps a token container on success, and both are unions told apart by their type.
 * Developer keys at the end stand alone and share only the enum pattern.
 */
export enum OauthPlatform {
  APPLE = 1,
  ATLASSIAN,
  CLEVER,
  DROPBOX,
  FACEBOOK,
  GITHUB,
  GOOGLE,
  GOOGLEADS,
  GOOGLEAPPLICENSING,
  GOOGLE_DATA_WORKFLOWS,
  GOOGLE_GMAIL,
  GOOGLE_DRIVE_PUBLISH,
  GOOGLE_LICENSE_REPORTING,
  HUAWEI,
  INSTAGRAM,
  KAKAO,
  KEYCLOAK,
  LARK,
  LINE,
  LINKEDIN,
  MAILCHIMP,
  MICROSOFT,
  NAVER,
  OPENAI,
  PINTEREST,
  QQ,
  SLACK,
  TRELLO,
  TUMBLR,
  TURKEY_EDU,
  TWITTER,
  WECHAT,
  WEIBO,
  YAHOO_JP,
}
/**
 * The 34 numbers pair with the 34 members by position, not by value: APPLE is 1 in memory but has
 * number 19, while FACEBOOK is 5 and has number 1. A new member needs its number inserted at the
 * same index, or every later platform would take its neighbour's number.
 */
export const OauthPlatformUtil = Proto.createEnumUtil(OauthPlatform, {
  numbers: [
    19, 22, 20, 14, 1, 18, 2, 24, 26, 27, 32, 34, 33, 36, 13, 29, 23, 17, 25, 3, 16, 15, 31, 37, 4, 5, 6, 7,
    8, 30, 9, 11, 12, 28,
  ],
  jsonNames: true,
});

/**
 * Eight members and eight numbers, paired in order. The sequence skips 2 and puts 8 before 7, so
 * it cannot be replaced by a plain count.
 */
export const OauthAuxKindUtil = Proto.createEnumUtil(8, { numbers: [1, 3, 4, 5, 6, 8, 7, 9], offset: 1 });
export type OauthAuxKind = Proto.Infer<typeof OauthAuxKindUtil>;

export enum OauthPermission {
  GET_BASIC_PROFILE = 1,
  GET_EMAIL,
  GET_METRICS,
  GET_GROUP_METRICS,
  GET_PAGE_METRICS,
  GET_INSTAGRAM_METRICS,
  PUBLISH,
  PUBLISH_TO_GROUP,
  PUBLISH_TO_PAGE,
  PUBLISH_TO_STORAGE,
  PUBLISH_TO_ADS,
  PUBLISH_TO_INSTAGRAM,
  PUBLISH_TO_GMAIL,
  DOWNLOAD_FROM_PAGE,
  DOWNLOAD_FROM_PHOTOS,
  DOWNLOAD_FROM_STORAGE,
  SUPPORT_WRITE_TICKETS,
  ONBOARD_APP_LICENSING,
}
/**
 * Paired by position as well: GET_METRICS is 3 in memory and has number 12, while PUBLISH is 7 and
 * has number 3.
 */
export const OauthPermissionUtil = Proto.createEnumUtil(OauthPermission, {
  numbers: [1, 2, 12, 13, 14, 15, 3, 4, 5, 6, 10, 11, 18, 7, 8, 9, 16, 17],
  jsonNames: true,
});

export enum OauthFlowMode {
  WINDOWED = 1,
  REDIRECT,
}
export const OauthFlowModeUtil = Proto.createEnumUtil(OauthFlowMode, { numbers: [0, 1], jsonNames: true });

export enum OauthResourceKind {
  DEFAULT = 1,
  PAGE,
  GROUP,
  NESTED,
  PHOTOS,
  ADS,
  INSTAGRAM_ACCOUNT,
}
export const OauthResourceKindUtil = Proto.createEnumUtil(OauthResourceKind, { jsonNames: true });

export const OauthAuthorizationOutcome = Proto.createMessage(() => ({
  platform: Proto.requiredStringEnum("platform", 1, OauthPlatformUtil),
  userDeniedAuthorization: Proto.requiredBoolean("userDeniedAuthorization", 2),
  grantedPermissions: Proto.repeatedStringEnum("grantedPermissions", 3, OauthPermissionUtil),
  deniedPermissions: Proto.repeatedStringEnum("deniedPermissions", 4, OauthPermissionUtil),
  username: Proto.optionalString("username", 5),
}));
export type OauthAuthorizationOutcome = Proto.Infer<typeof OauthAuthorizationOutcome>;

/**
 * Field numbers belong to one variant only: idToken is field 1 under ID_TOKEN but field 2 under
 * HUAWEI_TOKEN, where it is also optional.
 */
export const OauthTokenContainer = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "LINK_TOKEN"), encryptedLinkToken: Proto.requiredString(1) },
  { type: Proto.constantString(2, "ID_TOKEN"), idToken: Proto.requiredString(1) },
  {
    type: Proto.constantString(3, "HUAWEI_TOKEN"),
    authorizationCode: Proto.requiredString(1),
    idToken: Proto.optionalString(2),
  },
]);
export type OauthTokenContainer = Proto.Infer<typeof OauthTokenContainer>;

/**
 * Success can still list denied permissions, so callers should check what was granted; DENIED
 * carries no details.
 */
export const OauthTokenResult = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SUCCESS"),
    tokenContainer: Proto.requiredObject(11, OauthTokenContainer),
    grantedPermissions: Proto.repeatedStringEnum(12, OauthPermissionUtil),
    deniedPermissions: Proto.repeatedStringEnum(13, OauthPermissionUtil),
    hashedUserId: Proto.optionalString(14),
  },
  { type: Proto.constantString(2, "DENIED") },
]);
export type OauthTokenResult = Proto.Infer<typeof OauthTokenResult>;

export enum DeveloperKeyType {
  PRODUCTION = 1,
  DEVELOPMENT,
}
export const DeveloperKeyTypeUtil = Proto.createEnumUtil(DeveloperKeyType, {
  numbers: [0, 1],
  jsonNames: true,
});

export const DeveloperKeyRecord = Proto.createMessage(() => ({
  userId: Proto.requiredString("userId", 1),
  brandId: Proto.requiredString("brandId", 2),
  keyType: Proto.requiredStringEnum("keyType", 3, DeveloperKeyTypeUtil),
}));
export type DeveloperKeyRecord = Proto.Infer<typeof DeveloperKeyRecord>;
