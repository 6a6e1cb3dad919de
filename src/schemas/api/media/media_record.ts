// An item of the media library, with its access list and bundle.

import * as Proto from "#base/proto/proto.ts";
import { MediaContainerTypeUtil, UnlistedType } from "../access/derivation.ts";
import { AnnotationData } from "../document/annotation.ts";
import { MediaTransformationsData } from "../transformation/mask.ts";
import {
  MediaAccessToken,
  MediaColorInfo,
  MediaImportStatusUtil,
  MediaLicenseScope,
  MediaLicensingInfo,
  MediaLicensingUtil,
  MediaQualityUtil,
  MediaRef,
  MediaTransformationRestrictions,
  SpritesheetMetadata,
} from "./media_files.ts";
import {
  MediaArtistMetadata,
  MediaContentMetadata,
  MediaLocalizedMetadata,
  MediaQualityMetadata,
} from "./media_metadata.ts";

/**
 * Declares the message schemas and enum tables for a stored media item; there is no logic, only
 * field names, numbers and kinds, from which the TypeScript types are inferred. MediaRecord is the
 * root: it nests one MediaBundle, which lists MediaBundleFile entries, and a list of MediaAclRule,
 * whose keys lead down to a principal and a rule origin. Each message passes its fields as a
 * function, so it can name schemas declared further down; that function must not run before the
 * module has loaded, as reading a later const too early throws. Fields are identified by number,
 * so a number in use must keep its meaning.
 */
export const MediaRecord = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  extension: Proto.optionalString("extension", 35),
  brand: Proto.requiredString("brand", 2),
  user: Proto.optionalString("user", 3),
  createdByUser: Proto.optionalString("createdByUser", 34),
  importFileUri: Proto.optionalString("importFileUri", 29),
  importBucket: Proto.optionalString("importBucket", 4),
  importKey: Proto.optionalString("importKey", 5),
  importFilename: Proto.optionalString("importFilename", 6),
  type: Proto.requiredStringEnum("type", 7, MediaTypeUtil),
  bundle: Proto.requiredObject("bundle", 11, MediaBundle),
  segment: Proto.optionalStringEnum("segment", 36, MediaSegmentUtil),
  deletionStatus: Proto.optionalStringEnum("deletionStatus", 38, MediaDeletionStatusUtil),
  deactivated: Proto.requiredBoolean("deactivated", 12),
  oneTimeUseDiscountable: Proto.requiredBoolean("oneTimeUseDiscountable", 13),
  licensing: Proto.requiredObject("licensing", 25, MediaLicensingInfo),
  design: Proto.optionalString("design", 14),
  externalRef: Proto.optionalObject("externalRef", 16, MediaExternalRef),
  derivationMetadata: Proto.optionalObject("derivationMetadata", 21, MediaDerivationMetadata),
  transformationsData: Proto.optionalObject("transformationsData", 27, MediaTransformationsData),
  restrictedAccess: Proto.requiredBoolean("restrictedAccess", 17),
  aclAllowedActions: Proto.repeatedStringEnum("aclAllowedActions", 18, MediaAclActionUtil),
  acl: Proto.repeatedObject("acl", 19, MediaAclRule),
  created: Proto.requiredInt64("created", 20),
  updated: Proto.requiredInt64("updated", 22),
  accessToken: Proto.optionalObject("accessToken", 23, MediaAccessToken),
  syncId: Proto.optionalString("syncId", 26),
  canAiTrain: Proto.optionalBoolean("canAiTrain", 28),
  contentUsageRatings: Proto.repeatedObject("contentUsageRatings", 30, MediaContentUsageRating),
  licenseScope: Proto.optionalObject("licenseScope", 31, MediaLicenseScope),
  transformationRestrictions: Proto.optionalObject(
    "transformationRestrictions",
    32,
    MediaTransformationRestrictions,
  ),
  annotationData: Proto.optionalObject("annotationData", 33, AnnotationData),
  sequenceNumber: Proto.optionalInt64("sequenceNumber", 37),
  containerType: Proto.optionalStringEnum("containerType", 39, MediaContainerTypeUtil),
  unlistedType: Proto.optionalObject("unlistedType", 40, UnlistedType),
}));
/**
 * Changing a field between required and optional above also changes this inferred type, and with
 * it what callers must check. The record and its bundle both have a licensing field, but of
 * different kinds: an object here, a single enum value in the bundle.
 */
export type MediaRecord = Proto.Infer<typeof MediaRecord>;

/**
 * Values count up from 1, so a member put in the middle renumbers those after it and falls out of
 * step with the positional numbers list below.
 */
export enum MediaType {
  RASTER = 1,
  VECTOR,
  DESIGN,
  FONT,
  ELEMENT_GROUP,
}
/**
 * The numbers match the enum by position, one above the code value: RASTER is 1 in code and 2 when
 * encoded, ELEMENT_GROUP is 5 and 6. Casting an encoded 2 straight to MediaType would give VECTOR.
 */
export const MediaTypeUtil = Proto.createEnumUtil(MediaType, { numbers: [2, 3, 4, 5, 6], jsonNames: true });

/**
 * Built from a count instead of a named enum: five values, encoded as 0 to 4. Raising the count
 * means extending the list too.
 */
export const MediaDeletionStatusUtil = Proto.createEnumUtil(5, { numbers: [0, 1, 2, 3, 4] });
export type MediaDeletionStatus = Proto.Infer<typeof MediaDeletionStatusUtil>;

export const MediaSegmentUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type MediaSegment = Proto.Infer<typeof MediaSegmentUtil>;

/**
 * The digits in names such as STOCK_PROVIDER_3 follow the encoded number, not the code value: that
 * member is fifth, so it is 5 in code and 3 when encoded. New members belong at the end, each with
 * its own entry in the numbers list.
 */
export enum ExternalMediaProvider {
  APP_STORE = 1,
  DEVICE,
  DROPBOX,
  FACEBOOK,
  STOCK_PROVIDER_3,
  INSTAGRAM,
  FLICKR,
  GOOGLE_DRIVE,
  LENSDROP,
  MEDIA_PRIVATE,
  STOCK_PROVIDER_6,
  STOCK_PROVIDER_7,
  STOCK_PROVIDER_8,
  STOCK_PROVIDER_10,
  STOCK_PROVIDER_16,
  PUBLIC_CONTENT_APP,
  PHOTO_APP_INPUT,
  LICENSOR_19,
  STOCK_PROVIDER_20,
  LICENSOR_21,
  STOCK_PROVIDER_22,
  LICENSOR_23,
  LICENSOR_24,
  BULK_AIGC_TOOL,
  LICENSOR_26,
  LICENSOR_27,
  LICENSOR_28,
  LICENSOR_29,
  LICENSOR_30,
  LICENSOR_31,
  LICENSOR_32,
}
/**
 * Thirty-one numbers pair with thirty-one members in order, and 14 is left out. Reordering either
 * list alone would silently relabel encoded providers. The unproducible entries are enum members,
 * so BULK_AIGC_TOOL is listed by its code value 24 although it encodes as 25.
 */
export const ExternalMediaProviderUtil = Proto.createEnumUtil(ExternalMediaProvider, {
  numbers: [
    13, 15, 1, 2, 3, 4, 5, 11, 9, 12, 6, 7, 8, 10, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30,
    31, 32,
  ],
  jsonNames: true,
  unproducible: [ExternalMediaProvider.BULK_AIGC_TOOL, ExternalMediaProvider.LICENSOR_26],
});

/**
 * The group id is optional while provider and id are not, so code that matches references can't
 * rely on it. Its number, 3, comes after that of id, which shows that position in the literal
 * doesn't set the number.
 */
export const MediaExternalRef = Proto.createMessage(() => ({
  provider: Proto.requiredStringEnum("provider", 1, ExternalMediaProviderUtil),
  providerGroupId: Proto.optionalString("providerGroupId", 3),
  id: Proto.requiredString("id", 2),
}));
export type MediaExternalRef = Proto.Infer<typeof MediaExternalRef>;

/**
 * Parent and root are both required once this object exists, so an item without them has to omit
 * derivationMetadata as a whole.
 */
export const MediaDerivationMetadata = Proto.createMessage(() => ({
  parentMedia: Proto.requiredObject("parentMedia", 1, MediaRef),
  rootMedia: Proto.requiredObject("rootMedia", 2, MediaRef),
  type: Proto.optionalStringEnum("type", 3, MediaDerivationTypeUtil),
}));
export type MediaDerivationMetadata = Proto.Infer<typeof MediaDerivationMetadata>;

export enum MediaDerivationType {
  APP = 1,
  COPY,
  TRANSFORMATION,
  FILTER,
  ANON_CLAIM,
  AI_GENERATION,
}
/**
 * The fourth and fifth numbers are swapped: FILTER is 4 in code but encodes as 5, and ANON_CLAIM
 * is 5 in code but encodes as 4. The other four match, so a raw cast would look right and mix up
 * just these two.
 */
export const MediaDerivationTypeUtil = Proto.createEnumUtil(MediaDerivationType, {
  numbers: [1, 2, 3, 5, 4, 6],
  jsonNames: true,
});

/**
 * Both parts are required, while extension may be absent in MediaRecord, so code that builds a
 * reference from a record must first handle a missing extension.
 */
export const MediaExtensionRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  extension: Proto.requiredString("extension", 2),
}));
export type MediaExtensionRef = Proto.Infer<typeof MediaExtensionRef>;

/**
 * Wraps a single enum value, so ratings in a list have to be compared by their type field, not by
 * object identity.
 */
export const MediaContentUsageRating = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, MediaContentUsageRatingTypeUtil),
}));
export type MediaContentUsageRating = Proto.Infer<typeof MediaContentUsageRating>;

/**
 * The utility below takes no numbers list, so there is no second table to keep in step, but the
 * order here must stay put.
 */
export enum MediaContentUsageRatingType {
  COMMERCIALLY_SAFE = 1,
  EXTERNAL_USE,
}
export const MediaContentUsageRatingTypeUtil = Proto.createEnumUtil(MediaContentUsageRatingType, {
  jsonNames: true,
});

export const MediaAclActionUtil = Proto.createEnumUtil(7);
export type MediaAclAction = Proto.Infer<typeof MediaAclActionUtil>;

/**
 * The key stands apart from the access level, which lets UpdateMediaAclRequest name a rule to
 * remove by key alone. An absent requireExtension is a state of its own beside false.
 */
export const MediaAclRule = Proto.createMessage(() => ({
  key: Proto.requiredObject(1, MediaAclRuleKey),
  access: Proto.requiredStringEnum(2, MediaAclAccessUtil),
  requireExtension: Proto.optionalBoolean(3),
}));
export type MediaAclRule = Proto.Infer<typeof MediaAclRule>;

/**
 * Value 1 encodes as 4, values 2, 3 and 4 as 1, 2 and 3, and 5 to 7 as themselves, so don't read
 * either form as a ranking of access. The unproducible 1 is a code value, as in
 * ExternalMediaProviderUtil, and so means the one encoded as 4.
 */
export const MediaAclAccessUtil = Proto.createEnumUtil(7, {
  numbers: [4, 1, 2, 3, 5, 6, 7],
  unproducible: [1],
});
export type MediaAclAccess = Proto.Infer<typeof MediaAclAccessUtil>;

/**
 * Principal and rule origin can arrive together in principalOrigin or apart in tmpPrincipal and
 * tmpRuleOrigin. All five fields are optional and the schema accepts any mix, so code that
 * compares keys has to look at both forms.
 */
export const MediaAclRuleKey = Proto.createMessage(() => ({
  principalOrigin: Proto.optionalObject(1, MediaAclPrincipalOrigin),
  version: Proto.optionalInt64(2),
  tmpVersion: Proto.optionalInt64(3),
  tmpPrincipal: Proto.optionalObject(4, MediaAclPrincipal),
  tmpRuleOrigin: Proto.optionalObject(5, MediaAclRuleOrigin),
}));
export type MediaAclRuleKey = Proto.Infer<typeof MediaAclRuleKey>;

export const MediaAclPrincipalOrigin = Proto.createMessage(() => ({
  principal: Proto.requiredObject(1, MediaAclPrincipal),
  ruleOrigin: Proto.requiredObject(2, MediaAclRuleOrigin),
}));
export type MediaAclPrincipalOrigin = Proto.Infer<typeof MediaAclPrincipalOrigin>;

/**
 * Field numbers start again at 1 inside each variant: 1 is the brand for USER, GROUP and BRAND but
 * the org for ORG and ORG_BRAND, where brand moves to 2. Switch on principalType before reading
 * the rest.
 */
export const MediaAclPrincipal = Proto.createOneof("principalType", () => [
  {
    principalType: Proto.constantString(1, "USER"),
    brand: Proto.requiredString(1),
    user: Proto.requiredString(2),
  },
  {
    principalType: Proto.constantString(2, "GROUP"),
    brand: Proto.requiredString(1),
    group: Proto.requiredString(2),
  },
  { principalType: Proto.constantString(3, "BRAND"), brand: Proto.requiredString(1) },
  { principalType: Proto.constantString(4, "ORG"), org: Proto.requiredString(1) },
  {
    principalType: Proto.constantString(5, "ORG_BRAND"),
    org: Proto.requiredString(1),
    brand: Proto.requiredString(2),
  },
]);
export type MediaAclPrincipal = Proto.Infer<typeof MediaAclPrincipal>;

/**
 * Each variant carries its id under number 1, so the id alone can't tell a folder from a user or a
 * brand kit; originType must travel with it.
 */
export const MediaAclRuleOrigin = Proto.createOneof("originType", () => [
  { originType: Proto.constantString(1, "FOLDER_ORIGIN"), folder: Proto.requiredString(1) },
  { originType: Proto.constantString(2, "USER_ORIGIN"), user: Proto.requiredString(1) },
  { originType: Proto.constantString(3, "BRAND_KIT_ORIGIN"), brandKit: Proto.requiredString(1) },
]);
export type MediaAclRuleOrigin = Proto.Infer<typeof MediaAclRuleOrigin>;

/**
 * Numbers run to 53 with gaps at 32 and 33, so give a new field 54 rather than fill a hole. The
 * seven flags from background to recolorable are required, while aiGenerated may be absent, which
 * differs from false. quality is a plain integer here but an enum in MediaBundleFile.
 */
export const MediaBundle = Proto.createMessage(() => ({
  version: Proto.requiredInt32("version", 1),
  importVersion: Proto.optionalString("importVersion", 2),
  importFileUrl: Proto.optionalString("importFileUrl", 3),
  importFileUri: Proto.optionalString("importFileUri", 51),
  designVersion: Proto.optionalInt32("designVersion", 4),
  designType: Proto.optionalString("designType", 5),
  designSchemaVersion: Proto.optionalString("designSchemaVersion", 6),
  listed: Proto.requiredBoolean("listed", 7),
  importState: Proto.requiredStringEnum("importState", 8, MediaImportStatusUtil),
  importMessage: Proto.optionalString("importMessage", 9),
  status: Proto.requiredStringEnum("status", 10, MediaReviewStatusUtil),
  importFailureType: Proto.optionalStringEnum("importFailureType", 46, MediaImportFailureTypeUtil),
  rejectionReason: Proto.optionalString("rejectionReason", 11),
  submittedBy: Proto.optionalString("submittedBy", 12),
  submittedDate: Proto.optionalInt64("submittedDate", 13),
  reviewedBy: Proto.optionalString("reviewedBy", 14),
  reviewedDate: Proto.optionalInt64("reviewedDate", 15),
  reviewDivergedDate: Proto.optionalInt64("reviewDivergedDate", 48),
  modifiedDate: Proto.requiredInt64("modifiedDate", 16),
  dimensions: Proto.optionalObject("dimensions", 47, MediaDimensions),
  artist: Proto.optionalString("artist", 17),
  title: Proto.optionalString("title", 18),
  description: Proto.optionalString("description", 19),
  locale: Proto.optionalString("locale", 20),
  background: Proto.requiredBoolean("background", 21),
  cutout: Proto.requiredBoolean("cutout", 22),
  isolated: Proto.requiredBoolean("isolated", 23),
  photoholder: Proto.requiredBoolean("photoholder", 24),
  textholder: Proto.requiredBoolean("textholder", 25),
  repeating: Proto.requiredBoolean("repeating", 26),
  recolorable: Proto.requiredBoolean("recolorable", 27),
  colorSpace: Proto.optionalString("colorSpace", 28),
  quality: Proto.optionalInt32("quality", 29),
  ageRating: Proto.optionalStringEnum("ageRating", 30, MediaAgeRatingUtil),
  aiGenerated: Proto.optionalBoolean("aiGenerated", 50),
  createdWithProFeatureTrial: Proto.optionalBoolean("createdWithProFeatureTrial", 52),
  aiWatermarkOptOut: Proto.optionalStringEnum("aiWatermarkOptOut", 53, MediaAiWatermarkOptOutUtil),
  keywords: Proto.repeatedObject("keywords", 31, MediaKeyword),
  files: Proto.repeatedObject("files", 45, MediaBundleFile),
  componentMedia: Proto.repeatedObject("componentMedia", 34, MediaRef),
  fontMetadata: Proto.optionalObject("fontMetadata", 35, MediaFontMetadata),
  spritesheetMetadata: Proto.optionalObject("spritesheetMetadata", 36, SpritesheetMetadata),
  licensing: Proto.requiredStringEnum("licensing", 37, MediaLicensingUtil),
  contentMetadata: Proto.optionalObject("contentMetadata", 38, MediaContentMetadata),
  fileSize: Proto.optionalInt64("fileSize", 39),
  colorInfo: Proto.optionalObject("colorInfo", 40, MediaColorInfo),
  qualityMetadata: Proto.optionalObject("qualityMetadata", 41, MediaQualityMetadata),
  localizedMetadata: Proto.stringObjectMap("localizedMetadata", 42, MediaLocalizedMetadata),
  metadataDivergedDate: Proto.optionalInt64("metadataDivergedDate", 49),
  artistMetadata: Proto.optionalObject("artistMetadata", 43, MediaArtistMetadata),
  appId: Proto.optionalString("appId", 44),
}));
export type MediaBundle = Proto.Infer<typeof MediaBundle>;

/**
 * Five separate rejected states sit at 4 to 8, so a check for rejection must cover them all.
 * CANCELLED is 9, and a test such as status > 3 would count cancelled items as rejected.
 */
export enum MediaReviewStatus {
  PENDING_SUBMISSION = 1,
  PENDING_REVIEW,
  APPROVED,
  SOFT_REJECTED,
  HARD_REJECTED,
  ETCH_REJECTED,
  SET_REJECTED,
  DIFFICULT_VECTOR_REJECTED,
  CANCELLED,
}
export const MediaReviewStatusUtil = Proto.createEnumUtil(MediaReviewStatus, { jsonNames: true });

export const MediaImportFailureTypeUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type MediaImportFailureType = Proto.Infer<typeof MediaImportFailureTypeUtil>;

/**
 * Width and height come as a pair here, whereas MediaBundleFile has two optional fields, of which
 * one can be missing without the other.
 */
export const MediaDimensions = Proto.createMessage(() => ({
  width: Proto.requiredInt32(1),
  height: Proto.requiredInt32(2),
}));
export type MediaDimensions = Proto.Infer<typeof MediaDimensions>;

/**
 * The numeric order isn't an age scale: PARENTAL_GUIDANCE is 2 and GENERAL_5PLUS is 3. Compare
 * named members instead of using < or >.
 */
export enum MediaAgeRating {
  GENERAL = 1,
  PARENTAL_GUIDANCE,
  GENERAL_5PLUS,
  PARENTAL_GUIDANCE_13PLUS,
  MATURE_15PLUS,
}
export const MediaAgeRatingUtil = Proto.createEnumUtil(MediaAgeRating, { jsonNames: true });

/**
 * Both members are nonzero, so a truthiness test passes for AI_WATERMARK_KEPT as well as for the
 * opt-out. As the bundle's field is optional, there is a third case: not stated.
 */
export enum MediaAiWatermarkOptOut {
  AI_WATERMARK_OPTED_OUT = 1,
  AI_WATERMARK_KEPT,
}
export const MediaAiWatermarkOptOutUtil = Proto.createEnumUtil(MediaAiWatermarkOptOut, { jsonNames: true });

/**
 * url is required even when urlDenied is true, so having a url says nothing about access; check
 * the flag. Entries of equal quality can still differ in page, watermarked or spritesheet, so a
 * lookup by quality alone may pick the wrong file.
 */
export const MediaBundleFile = Proto.createMessage(() => ({
  page: Proto.requiredInt32("page", 1),
  quality: Proto.requiredStringEnum("quality", 2, MediaQualityUtil),
  bucket: Proto.optionalString("bucket", 3),
  key: Proto.optionalString("key", 4),
  width: Proto.optionalInt32("width", 5),
  height: Proto.optionalInt32("height", 6),
  watermarked: Proto.requiredBoolean("watermarked", 7),
  spritesheet: Proto.requiredBoolean("spritesheet", 10),
  url: Proto.requiredString("url", 8),
  urlExpiry: Proto.optionalInt64("urlExpiry", 11),
  urlDenied: Proto.requiredBoolean("urlDenied", 9),
  fileSizeBytes: Proto.optionalInt64("fileSizeBytes", 12),
  mimeType: Proto.optionalString("mimeType", 13),
  isDynamicallyGenerated: Proto.optionalBoolean("isDynamicallyGenerated", 14),
  fileId: Proto.optionalString("fileId", 15),
  accessPolicy: Proto.optionalStringEnum("accessPolicy", 16, MediaFileAccessPolicyUtil),
  fileUri: Proto.optionalString("fileUri", 17),
  lossless: Proto.optionalBoolean("lossless", 18),
  hasAlphaChannel: Proto.optionalBoolean("hasAlphaChannel", 19),
  aiWatermark: Proto.optionalBoolean("aiWatermark", 20),
}));
export type MediaBundleFile = Proto.Infer<typeof MediaBundleFile>;

export const MediaFileAccessPolicyUtil = Proto.createEnumUtil(3);
export type MediaFileAccessPolicy = Proto.Infer<typeof MediaFileAccessPolicyUtil>;

/**
 * Locale sits on each keyword, so removing duplicates by text alone would drop entries that belong
 * to other languages.
 */
export const MediaKeyword = Proto.createMessage(() => ({
  locale: Proto.requiredString("locale", 1),
  text: Proto.requiredString("text", 2),
}));
export type MediaKeyword = Proto.Infer<typeof MediaKeyword>;

export const MediaFontMetadata = Proto.createMessage(() => ({
  family: Proto.requiredString("family", 1),
  style: Proto.requiredString("style", 2),
  italic: Proto.requiredBoolean("italic", 3),
  weight: Proto.requiredInt32("weight", 4),
  manufacturer: Proto.optionalString("manufacturer", 5),
}));
export type MediaFontMetadata = Proto.Infer<typeof MediaFontMetadata>;
