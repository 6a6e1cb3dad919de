// A team (a "brand" on the wire) and its settings.

import * as Proto from "#base/proto/proto.ts";
import { BrandUserRoleUtil } from "../account/account_enums.ts";
import { ExternalBrandLink } from "../account/linked_account.ts";
import { DeletionDetails } from "../user/user.ts";

/**
 * Brand and BrandDetails share many property names but, apart from id, none of the numbers:
 * personal is 4 here and 5 there, archived is 39 here and 26 there. Data encoded for one cannot be
 * read as the other. Use archived to test for archiving, since it is required while archiveDetails
 * may be missing. A joinPolicy can appear here, in settings and in brandSuggestionSettings, so be
 * clear which one a change is meant for.
 */
export const Brand = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  brandname: Proto.optionalString("brandname", 2),
  displayName: Proto.optionalString("displayName", 3),
  description: Proto.optionalString("description", 26),
  brandPlanDescription: Proto.optionalStringEnum("brandPlanDescription", 37, BrandPlanDescriptionUtil),
  personal: Proto.requiredBoolean("personal", 4),
  websiteUrl: Proto.optionalString("websiteUrl", 31),
  address: Proto.optionalObject("address", 28, BrandAddress),
  contributor: Proto.requiredBoolean("contributor", 5),
  layoutContributor: Proto.requiredBoolean("layoutContributor", 6),
  thirdParty: Proto.requiredBoolean("thirdParty", 7),
  brandColor: Proto.optionalString("brandColor", 8),
  settings: Proto.optionalObject("settings", 11, BrandSettings),
  creationDate: Proto.requiredInt64("creationDate", 12),
  updatedAt: Proto.optionalInt64("updatedAt", 41),
  status: Proto.optionalStringEnum("status", 29, BrandStatusUtil),
  archiveDetails: Proto.optionalObject("archiveDetails", 40, BrandArchiveDetails),
  archived: Proto.requiredBoolean("archived", 39),
  loginPolicy: Proto.optionalObject("loginPolicy", 14, BrandLoginPolicy),
  joinPolicy: Proto.optionalStringEnum("joinPolicy", 36, BrandJoinPolicyUtil),
  externalBrandLinks: Proto.repeatedObject("externalBrandLinks", 35, ExternalBrandLink),
  properties: Proto.optionalObject("properties", 16, BrandProperties),
  allowedFrameAncestors: Proto.repeatedString("allowedFrameAncestors", 38),
  memberCount: Proto.optionalInt32("memberCount", 21),
  brandSuggestionSettings: Proto.optionalObject("brandSuggestionSettings", 22, BrandSuggestionSettings),
  sequenceNumber: Proto.optionalInt32("sequenceNumber", 42),
}));
export type Brand = Proto.Infer<typeof Brand>;

/**
 * Some fields are stricter here than in Brand: status and updatedAt are required, so converting a
 * Brand into this message needs a plan for when they are absent. Deletion is described by two
 * optional objects of different types, one shared with users and one specific to brands.
 */
export const BrandDetails = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  creationDate: Proto.requiredInt64("creationDate", 2),
  status: Proto.requiredStringEnum("status", 16, BrandStatusUtil),
  archived: Proto.requiredBoolean("archived", 26),
  deletionDetails: Proto.optionalObject("deletionDetails", 18, DeletionDetails),
  brandDeletionDetails: Proto.optionalObject("brandDeletionDetails", 19, BrandDeletionDetails),
  brandname: Proto.optionalString("brandname", 3),
  publicDesignLinks: Proto.optionalStringEnum("publicDesignLinks", 23, PublicDesignLinksSettingUtil),
  displayName: Proto.optionalString("displayName", 4),
  industry: Proto.optionalString("industry", 14),
  websiteUrl: Proto.optionalString("websiteUrl", 21),
  personal: Proto.requiredBoolean("personal", 5),
  contributor: Proto.requiredBoolean("contributor", 6),
  layoutContributor: Proto.requiredBoolean("layoutContributor", 7),
  externalBrandLinks: Proto.repeatedObject("externalBrandLinks", 24, ExternalBrandLink),
  contributorAutoapprove: Proto.optionalBoolean("contributorAutoapprove", 9),
  thirdParty: Proto.requiredBoolean("thirdParty", 10),
  brandColor: Proto.optionalString("brandColor", 15),
  apiSettings: Proto.optionalObject("apiSettings", 12, BrandApiSettings),
  billingInfo: Proto.optionalObject("billingInfo", 13, BrandBillingInfo),
  address: Proto.optionalObject("address", 22, BrandAddress),
  updatedAt: Proto.requiredInt64("updatedAt", 25),
  sequenceNumber: Proto.optionalInt32("sequenceNumber", 27),
}));
export type BrandDetails = Proto.Infer<typeof BrandDetails>;

/**
 * Review workflow is spread over two booleans and two enums, all required, so code that builds
 * this message must fill in all four. Likewise invitePermissionModeEnabled is required while
 * invitePermissionMode is optional, so the flag can be present without a mode.
 */
export const BrandSettings = Proto.createMessage(() => ({
  homepageUrl: Proto.optionalString(1),
  bannerUrl: Proto.optionalString(2),
  bannerDesign: Proto.optionalString(3),
  contributorDisabled: Proto.requiredBoolean(4),
  contributorAutoapprove: Proto.requiredBoolean(5),
  joinPolicy: Proto.optionalStringEnum(35, BrandJoinPolicyUtil),
  contentOwnershipTransferStatus: Proto.requiredStringEnum(34, ContentOwnershipTransferStatusUtil),
  invitePermissionMode: Proto.optionalStringEnum(26, InvitePermissionModeUtil),
  invitePermissionModeEnabled: Proto.requiredBoolean(31),
  maxCapacity: Proto.optionalInt32(18),
  brandOnlyColors: Proto.requiredBoolean(12),
  brandOnlyFonts: Proto.requiredBoolean(11),
  restrictedApps: Proto.requiredBoolean(19),
  restrictedHomepageContents: Proto.requiredBoolean(13),
  restrictedUploads: Proto.requiredBoolean(17),
  publicDesignLinks: Proto.optionalStringEnum(29, PublicDesignLinksSettingUtil),
  reviewWorkflow: Proto.requiredBoolean(9),
  strictReviewWorkflow: Proto.requiredBoolean(10),
  reviewWorkflow2: Proto.requiredStringEnum(25, ReviewWorkflowModeUtil),
  reviewWorkflowTarget: Proto.requiredStringEnum(28, ReviewWorkflowTargetUtil),
}));
export type BrandSettings = Proto.Infer<typeof BrandSettings>;

/**
 * These three settings also occur in BrandSettings under other numbers: homepageUrl is 2 here and
 * 1 there, contributorDisabled 5 and 4, contributorAutoapprove 6 and 5. Copy them by property, not
 * in encoded form.
 */
export const BrandContributorSettings = Proto.createMessage(() => ({
  homepageUrl: Proto.optionalString("homepageUrl", 2),
  contributorDisabled: Proto.requiredBoolean("contributorDisabled", 5),
  contributorAutoapprove: Proto.requiredBoolean("contributorAutoapprove", 6),
}));
export type BrandContributorSettings = Proto.Infer<typeof BrandContributorSettings>;

/**
 * The roles come as a list, separate from the canModifyMemberRoles flag, so a reader has to look
 * at both.
 */
export const BrandCapabilities = Proto.createMessage(() => ({
  inviteMode: Proto.requiredStringEnum(11, BrandInviteModeUtil, 1),
  allowedMemberRoles: Proto.repeatedStringEnum(4, BrandUserRoleUtil),
  canModifyMemberRoles: Proto.requiredBoolean(5),
  canEditReviewWorkflow: Proto.requiredBoolean(7),
  canUpdateBrandBanner: Proto.requiredBoolean(8),
  canSeeSuggestionSettings: Proto.requiredBoolean(13),
  suppressBrandInviter: Proto.requiredBoolean(14),
}));
export type BrandCapabilities = Proto.Infer<typeof BrandCapabilities>;

export const BrandInviteModeUtil = Proto.createEnumUtil(3);
export type BrandInviteMode = Proto.Infer<typeof BrandInviteModeUtil>;

/**
 * Street, city and country code are required, so a partly known address cannot be sent and the
 * whole object has to be left out instead. Latitude and longitude are optional independently of
 * each other. Zero is a valid coordinate, so test them for undefined and not for truthiness.
 */
export const BrandAddress = Proto.createMessage(() => ({
  street1: Proto.requiredString(1),
  street2: Proto.optionalString(2),
  city: Proto.requiredString(3),
  subdivision: Proto.optionalString(4),
  countryCode: Proto.requiredString(5),
  postcode: Proto.optionalString(7),
  latitude: Proto.optionalDouble(8),
  longitude: Proto.optionalDouble(9),
}));
export type BrandAddress = Proto.Infer<typeof BrandAddress>;

/**
 * The company address is one free string here, not a BrandAddress, so its parts cannot be read
 * separately.
 */
export const BrandBillingInfo = Proto.createMessage(() => ({
  companyName: Proto.optionalString("companyName", 1),
  companyAddress: Proto.optionalString("companyAddress", 2),
  billingContacts: Proto.repeatedString("billingContacts", 3),
}));
export type BrandBillingInfo = Proto.Infer<typeof BrandBillingInfo>;

/**
 * Because enabled is optional, there are three cases to handle: true, false and not given.
 */
export const BrandApiSettings = Proto.createMessage(() => ({
  enabled: Proto.optionalBoolean("enabled", 1),
  allowedReferrers: Proto.repeatedString("allowedReferrers", 2),
}));
export type BrandApiSettings = Proto.Infer<typeof BrandApiSettings>;

/**
 * The policy can be present without an identityIssuer, so checking that the object exists is not
 * enough.
 */
export const BrandLoginPolicy = Proto.createMessage(() => ({ identityIssuer: Proto.optionalString(1) }));
export type BrandLoginPolicy = Proto.Infer<typeof BrandLoginPolicy>;

/**
 * The signup role is a plain string and is not limited to the values of BrandUserRoleUtil.
 */
export const BrandProperties = Proto.createMessage(() => ({
  companyName: Proto.optionalString(1),
  companySize: Proto.optionalInt32(2),
  signupUserRole: Proto.optionalString(3),
}));
export type BrandProperties = Proto.Infer<typeof BrandProperties>;

/**
 * All three fields are required, so having no suggestion settings is expressed by leaving the
 * object out of Brand.
 */
export const BrandSuggestionSettings = Proto.createMessage(() => ({
  joinPolicy: Proto.requiredStringEnum(1, BrandJoinPolicyUtil),
  domain: Proto.requiredString(2),
  deactivated: Proto.requiredBoolean(3),
}));
export type BrandSuggestionSettings = Proto.Infer<typeof BrandSuggestionSettings>;

/**
 * A requesting user and brand must be given with every reason, while the organization may be
 * absent.
 */
export const BrandArchiveDetails = Proto.createMessage(() => ({
  archiveReason: Proto.requiredStringEnum(1, BrandArchiveReasonUtil),
  requestingUser: Proto.requiredString(2),
  requestingBrand: Proto.requiredString(3),
  requestingOrganization: Proto.optionalString(4),
}));
export type BrandArchiveDetails = Proto.Infer<typeof BrandArchiveDetails>;

/**
 * There is a single reason. BrandArchiveDetails and AddBrandArchiveReason share this enum, so a
 * new reason becomes valid in both.
 */
export const BrandArchiveReasonUtil = Proto.createEnumUtil(1);
export type BrandArchiveReason = Proto.Infer<typeof BrandArchiveReasonUtil>;

export const AddBrandArchiveReason = Proto.createMessage(() => ({
  archiveReason: Proto.requiredStringEnum(1, BrandArchiveReasonUtil),
}));
export type AddBrandArchiveReason = Proto.Infer<typeof AddBrandArchiveReason>;

/**
 * Unlike its Add counterpart, this message names no reason. With only one value in
 * BrandArchiveReasonUtil there is nothing to choose between, but a second value would make the
 * removal ambiguous.
 */
export const RemoveBrandArchiveReason = Proto.createMessage(() => ({}));
export type RemoveBrandArchiveReason = Proto.Infer<typeof RemoveBrandArchiveReason>;

/**
 * Only the date of the request is required. The cutoff and deletion dates are optional, so a
 * request can be described before either is known. The requesting user and the deleted user are
 * separate fields and need not be the same.
 */
export const BrandDeletionDetails = Proto.createMessage(() => ({
  requestedDeletionDate: Proto.requiredInt64(1),
  cutoffDate: Proto.optionalInt64(2),
  deletionDate: Proto.optionalInt64(3),
  requestingUser: Proto.optionalString(4),
  deletedUserId: Proto.optionalString(5),
}));
export type BrandDeletionDetails = Proto.Infer<typeof BrandDeletionDetails>;

export const BrandStatusUtil = Proto.createEnumUtil(3, { offset: 1 });
export type BrandStatus = Proto.Infer<typeof BrandStatusUtil>;

export const BrandJoinPolicyUtil = Proto.createEnumUtil(3);
export type BrandJoinPolicy = Proto.Infer<typeof BrandJoinPolicyUtil>;

/**
 * The list has one number for each of the 14 values and is not in rising order: the third entry is
 * 10 and the ninth is 6. The number 2 does not occur. A new value needs a higher count and one
 * more entry in the list.
 */
export const BrandPlanDescriptionUtil = Proto.createEnumUtil(14, {
  numbers: [0, 1, 10, 3, 4, 5, 12, 13, 6, 11, 7, 8, 9, 14],
  unproducible: [7],
});
export type BrandPlanDescription = Proto.Infer<typeof BrandPlanDescriptionUtil>;

/**
 * Members after DEFAULT count up from 1, so inserting one in the middle shifts the values that
 * follow and their match with the number list below.
 */
export enum BrandingVariant {
  DEFAULT = 1,
  EDUCATION_CLASS,
  EDUCATION_SCHOOL,
  EDUCATION_DISTRICT,
  CAMPUS_STUDENT,
}
/**
 * The entries line up with the members in declaration order. EDUCATION_CLASS has the value 2 in
 * code but stands against 6, while the other four have the same number on both sides. Do not use
 * the enum value as the number.
 */
export const BrandingVariantUtil = Proto.createEnumUtil(BrandingVariant, {
  numbers: [1, 6, 3, 4, 5],
  jsonNames: true,
});

export const ReviewWorkflowModeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type ReviewWorkflowMode = Proto.Infer<typeof ReviewWorkflowModeUtil>;

/**
 * The second and third numbers are swapped, so the second value stands against 3 and the third
 * against 2. Sorting the list would change what both mean.
 */
export const ReviewWorkflowTargetUtil = Proto.createEnumUtil(3, { numbers: [1, 3, 2], offset: 1 });
export type ReviewWorkflowTarget = Proto.Infer<typeof ReviewWorkflowTargetUtil>;

/**
 * The value listed as unproducible still counts among the three, so code that switches over this
 * type has to include it.
 */
export const ContentOwnershipTransferStatusUtil = Proto.createEnumUtil(3, { offset: 1, unproducible: [2] });
export type ContentOwnershipTransferStatus = Proto.Infer<typeof ContentOwnershipTransferStatusUtil>;

export const InvitePermissionModeUtil = Proto.createEnumUtil(4, { offset: 1 });
export type InvitePermissionMode = Proto.Infer<typeof InvitePermissionModeUtil>;

/**
 * BrandSettings and BrandDetails both carry this enum as an optional field, so a missing setting
 * needs handling in either place.
 */
export const PublicDesignLinksSettingUtil = Proto.createEnumUtil(4);
export type PublicDesignLinksSetting = Proto.Infer<typeof PublicDesignLinksSettingUtil>;

/**
 * These values are local positions, 1 to 14, and differ from the numbers below: SETTINGS_2 is 1 in
 * code.
 */
export enum BrandProjection {
  SETTINGS_2 = 1,
  ADDRESS,
  BILLING_INFO,
  CAPABILITIES,
  BRAND_LOGIN_POLICY,
  BRAND_JOIN_POLICY,
  BRAND_PROPERTIES,
  ALLOWED_FRAME_ANCESTORS,
  MEMBER_COUNT,
  SUGGESTION_SETTINGS,
  EXTERNAL_BRAND_LINKS,
  DESCRIPTION,
  BRAND_PLAN_DESCRIPTION,
  BRAND_ARCHIVE,
}
/**
 * There are 14 entries for 14 members, in the same order. SETTINGS_2 stands against 11, ADDRESS
 * against 16 and BILLING_INFO against 2. Adding a projection means adding a member and an unused
 * number at the same position; the numbers already taken run up to 24 with gaps.
 */
export const BrandProjectionUtil = Proto.createEnumUtil(BrandProjection, {
  numbers: [11, 16, 2, 3, 5, 21, 7, 23, 10, 12, 20, 15, 22, 24],
  jsonNames: true,
});

/**
 * The values run from 1 to 44 in declaration order, so moving a member changes its value and
 * breaks its pairing with the number list.
 */
export enum BrandSetupLocation {
  HOME_SIDE_BAR = 1,
  HOME_ONBOARDING,
  USER_FLYOUT,
  ONBOARDING_CHECKLIST,
  ACCOUNT_SETTINGS,
  SETTINGS_BRAND_REPORT,
  SETTINGS_PERMISSIONS,
  SETTINGS_APPS,
  SETTINGS_GROUPS,
  SETTINGS_PEOPLE,
  SETTINGS_SSO,
  SETTINGS_BILLING_AND_PLANS_JOIN_SCHOOL_UPSELL,
  SETTINGS_SUBSCRIPTION_TAB_JOIN_SCHOOL_UPSELL,
  HOME_SIDEBAR_TEAM_SETUP,
  HOME_FLOATING_HEADER_TEAM_SETUP,
  HOME_SIDEBAR_MEMBER_SETUP,
  HOME_SIDEBAR_GROUP_SETUP,
  HOME_SIDEBAR_JOIN_SCHOOL,
  DEEPLINK_TEAM_SETUP,
  HOME_ONBOARDING_TEAM_SETUP,
  HOME_ONBOARDING_MEMBER_SETUP,
  HOME_ONBOARDING_TEAM_INVITE_LINK,
  HOME_ONBOARDING_TEAM_BY_DEFAULT,
  HOME_ONBOARDING_ONE_STEP_TEAM_CREATION,
  TEACHER_ONBOARDING_MEMBER_SETUP,
  USER_FLYOUT_TEAM_SETUP,
  EDITOR_SHARE_FLYOUT_INVITE,
  EDITOR_SHARE_FLYOUT_SUGGESTED_MEMBER_INVITE,
  EDITOR_SHARE_SUCCESS_DIALOG_INVITE,
  EDITOR_SHARE_FLYOUT_TEAM_SETUP,
  PRO_UPGRADE_FLOW_MEMBER_SETUP,
  ENTERPRISE_SELF_SERVE,
  HOME_PEOPLE_PAGE,
  HOME_GROUPS_PAGE,
  HOME_BRAND_CONTROL,
  HOME_BRAND_TEMPLATES,
  HOME_DESIGN_SHARE,
  HOME_BACK_TO_SCHOOL_DIALOG,
  CLASSROOM_CLASSES_PAGE,
  EDITOR_SUCCESS_PANEL_DIALOG_INVITE,
  EDITOR_SHARE_FLYOUT_SUGGUSTED_TEAM_MEMBERS,
  EDITOR_SHARE_FLYOUT_ACCESS_CONTROL_LIST,
  EDITOR_POST_PUBLISH_SUCCESS_PANEL,
  FOLDER_SHARE_FLYOUT_PRIVATE_LINK_WARNING,
}
/**
 * The list uses each number from 1 to 44 once, so the next new location needs 45. For example,
 * ACCOUNT_SETTINGS is the fifth member and stands against 4, and HOME_SIDE_BAR stands against 1.
 * The unproducible list holds enum members, not these numbers: its two entries are 41 and 42 in
 * code but stand against 33 and 34, while the numbers 41 and 42 belong to
 * SETTINGS_SUBSCRIPTION_TAB_JOIN_SCHOOL_UPSELL and HOME_FLOATING_HEADER_TEAM_SETUP.
 */
export const BrandSetupLocationUtil = Proto.createEnumUtil(BrandSetupLocation, {
  numbers: [
    1, 2, 3, 20, 4, 26, 27, 28, 29, 36, 32, 39, 41, 5, 42, 17, 25, 38, 6, 7, 8, 9, 22, 23, 10, 11, 12, 35, 13,
    18, 14, 15, 16, 24, 30, 31, 43, 19, 44, 21, 33, 34, 40, 37,
  ],
  jsonNames: true,
  unproducible: [
    BrandSetupLocation.EDITOR_SHARE_FLYOUT_SUGGUSTED_TEAM_MEMBERS,
    BrandSetupLocation.EDITOR_SHARE_FLYOUT_ACCESS_CONTROL_LIST,
  ],
});
