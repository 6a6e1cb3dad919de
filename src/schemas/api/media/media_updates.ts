// Calls that create, change, copy and delete media items.

import * as Proto from "#base/proto/proto.ts";
import {
  DerivationData,
  FeatureAttribution,
  MediaContainerTypeUtil,
  UnlistedType,
} from "../access/derivation.ts";
import {
  MediaColorInfo,
  MediaImportStatusUtil,
  MediaLicenseScope,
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
import {
  MediaMintUrlFormatPreferenceUtil,
  MediaMintUrlVisibilityUtil,
  MediaProjectionUtil,
} from "./media_queries.ts";
import {
  MediaAclRule,
  MediaAclRuleKey,
  MediaAgeRatingUtil,
  MediaAiWatermarkOptOutUtil,
  MediaContentUsageRating,
  MediaDerivationTypeUtil,
  MediaExternalRef,
  MediaFileAccessPolicyUtil,
  MediaImportFailureTypeUtil,
  MediaRecord,
  MediaReviewStatusUtil,
  MediaTypeUtil,
} from "./media_record.ts";

/**
 * Defines the request and response schemas for writing to the media library. Create, update and
 * copy answer with a full MediaRecord, the access-list call with an id and rules, and the delete,
 * restore and assign calls with empty messages. An update leaves nearly all its fields optional
 * and sends nested metadata through small wrapper messages, some of which pair the new data with a
 * policy for its lists. Shared parts such as MediaExternalRef and several enum utilities come from
 * media_record.ts, so requests and stored records use the same enum numbers.
 */
export const CreateMediaRequest = Proto.createMessage(() => ({
  importBucket: Proto.optionalString("importBucket", 1),
  importKey: Proto.optionalString("importKey", 2),
  importFilename: Proto.optionalString("importFilename", 3),
  importVersion: Proto.optionalString("importVersion", 4),
  appId: Proto.optionalString("appId", 15),
  type: Proto.requiredStringEnum("type", 7, MediaTypeUtil),
  derivationType: Proto.optionalStringEnum("derivationType", 17, MediaDerivationTypeUtil),
  restrictedAccess: Proto.requiredBoolean("restrictedAccess", 8),
  licensing: Proto.optionalStringEnum("licensing", 20, MediaLicensingUtil),
  listed: Proto.requiredBoolean("listed", 9),
  mintUrls: Proto.repeatedStringEnum("mintUrls", 10, MediaQualityUtil),
  locale: Proto.optionalString("locale", 11),
  externalRef: Proto.optionalObject("externalRef", 13, MediaExternalRef),
  sourceMedia: Proto.optionalObject("sourceMedia", 14, MediaRef),
  accessToken: Proto.optionalString("accessToken", 16),
  anonToken: Proto.optionalString("anonToken", 21),
  owningUser: Proto.optionalString("owningUser", 18),
  owningBrand: Proto.optionalString("owningBrand", 19),
  aiGenerated: Proto.optionalBoolean("aiGenerated", 22),
  canAiTrain: Proto.optionalBoolean("canAiTrain", 23),
  contentUsageRatings: Proto.repeatedObject("contentUsageRatings", 24, MediaContentUsageRating),
  licenseScope: Proto.optionalObject("licenseScope", 25, MediaLicenseScope),
  transformationRestrictions: Proto.optionalObject(
    "transformationRestrictions",
    26,
    MediaTransformationRestrictions,
  ),
  createdWithProFeatureTrial: Proto.optionalBoolean("createdWithProFeatureTrial", 27),
  cutout: Proto.optionalBoolean("cutout", 28),
  containerType: Proto.optionalStringEnum("containerType", 29, MediaContainerTypeUtil),
  unlistedType: Proto.optionalObject("unlistedType", 30, UnlistedType),
  featureAttribution: Proto.optionalObject("featureAttribution", 31, FeatureAttribution),
  derivationData: Proto.optionalObject("derivationData", 32, DerivationData),
  aiWatermarkOptOut: Proto.optionalStringEnum("aiWatermarkOptOut", 33, MediaAiWatermarkOptOutUtil),
}));
/**
 * accessToken is a plain string in this request, while the record holds a MediaAccessToken object
 * under the same name. Only type, restrictedAccess and listed are required.
 */
export type CreateMediaRequest = Proto.Infer<typeof CreateMediaRequest>;

export const CreateMediaResponse = Proto.createMessage(() => ({
  media: Proto.requiredObject("media", 1, MediaRecord),
}));
export type CreateMediaResponse = Proto.Infer<typeof CreateMediaResponse>;

/**
 * Only id and version are required. An absent optional field is distinct from false or 0, so
 * callers should test and set presence with care. Numbers reach 47 with eleven gaps, so give a new
 * field 48 instead of filling one.
 */
export const UpdateMediaRequest = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
  extension: Proto.optionalString("extension", 46),
  commit: Proto.optionalBoolean("commit", 3),
  reset: Proto.optionalBoolean("reset", 4),
  newImport: Proto.optionalBoolean("newImport", 5),
  importState: Proto.optionalStringEnum("importState", 7, MediaImportStatusUtil),
  importMessage: Proto.optionalString("importMessage", 8),
  status: Proto.optionalStringEnum("status", 9, MediaReviewStatusUtil),
  importFailureType: Proto.optionalStringEnum("importFailureType", 38, MediaImportFailureTypeUtil),
  rejectionReason: Proto.optionalString("rejectionReason", 10),
  quality: Proto.optionalInt32("quality", 11),
  ageRating: Proto.optionalStringEnum("ageRating", 12, MediaAgeRatingUtil),
  importVersion: Proto.optionalString("importVersion", 13),
  importSize: Proto.optionalInt64("importSize", 14),
  importFileUri: Proto.optionalString("importFileUri", 40),
  style: Proto.optionalObject("style", 15, MediaStyle),
  deactivated: Proto.optionalBoolean("deactivated", 17),
  listed: Proto.optionalBoolean("listed", 19),
  spritesheetMetadata: Proto.optionalObject("spritesheetMetadata", 24, SpritesheetMetadata),
  mintUrls: Proto.repeatedStringEnum("mintUrls", 25, MediaQualityUtil),
  locale: Proto.optionalString("locale", 26),
  reviewedBy: Proto.optionalString("reviewedBy", 27),
  contentMetadata: Proto.optionalObject("contentMetadata", 30, MediaContentMetadataUpdate),
  colorInfo: Proto.optionalObject("colorInfo", 31, MediaColorInfo),
  files: Proto.optionalObject("files", 32, MediaFilesUpdate),
  qualityMetadata: Proto.optionalObject("qualityMetadata", 35, MediaQualityMetadataUpdate),
  localizedMetadata: Proto.optionalObject("localizedMetadata", 36, MediaLocalizedMetadataUpdate),
  artistMetadata: Proto.optionalObject("artistMetadata", 37, MediaArtistMetadataUpdate),
  aiGenerated: Proto.optionalBoolean("aiGenerated", 43),
  anonToken: Proto.optionalString("anonToken", 39),
  canAiTrain: Proto.optionalBoolean("canAiTrain", 41),
  contentUsageRatingUpdate: Proto.optionalObject(
    "contentUsageRatingUpdate",
    42,
    MediaContentUsageRatingUpdate,
  ),
  licenseScope: Proto.optionalObject("licenseScope", 44, MediaLicenseScope),
  transformationRestrictions: Proto.optionalObject(
    "transformationRestrictions",
    45,
    MediaTransformationRestrictions,
  ),
  containerType: Proto.optionalStringEnum("containerType", 47, MediaContainerTypeUtil),
}));
/**
 * Usage ratings go through contentUsageRatingUpdate with a policy, not as the bare list
 * CreateMediaRequest takes. licenseScope and transformationRestrictions are whole objects with no
 * policy beside them.
 */
export type UpdateMediaRequest = Proto.Infer<typeof UpdateMediaRequest>;

/**
 * The seven flags are required, so a style can't be patched one flag at a time: to change cutout
 * alone, a caller must send the current values of the other six too. Numbers 1 to 8 belong to this
 * message; in MediaBundle the same fields are 21 to 28.
 */
export const MediaStyle = Proto.createMessage(() => ({
  background: Proto.requiredBoolean("background", 1),
  cutout: Proto.requiredBoolean("cutout", 2),
  isolated: Proto.requiredBoolean("isolated", 3),
  photoholder: Proto.requiredBoolean("photoholder", 4),
  textholder: Proto.requiredBoolean("textholder", 5),
  repeating: Proto.requiredBoolean("repeating", 6),
  recolorable: Proto.requiredBoolean("recolorable", 7),
  colorSpace: Proto.optionalString("colorSpace", 8),
}));
export type MediaStyle = Proto.Infer<typeof MediaStyle>;

/**
 * Each list has its own policy, so one call can give keywords MERGE and faces REPLACE. The
 * policies are optional, so a caller that depends on the outcome should set them explicitly.
 * Concepts have two, and the deletion one uses a different enum.
 */
export const MediaContentMetadataUpdate = Proto.createMessage(() => ({
  data: Proto.requiredObject("data", 1, MediaContentMetadata),
  keywordsUpdatePolicy: Proto.optionalStringEnum("keywordsUpdatePolicy", 2, MediaListUpdatePolicyUtil),
  superKeywordsUpdatePolicy: Proto.optionalStringEnum(
    "superKeywordsUpdatePolicy",
    3,
    MediaListUpdatePolicyUtil,
  ),
  superKeywords2UpdatePolicy: Proto.optionalStringEnum(
    "superKeywords2UpdatePolicy",
    4,
    MediaListUpdatePolicyUtil,
  ),
  facesUpdatePolicy: Proto.optionalStringEnum("facesUpdatePolicy", 6, MediaListUpdatePolicyUtil),
  conceptUpdatePolicy: Proto.optionalStringEnum("conceptUpdatePolicy", 7, MediaListUpdatePolicyUtil),
  conceptDeletionPolicy: Proto.optionalStringEnum("conceptDeletionPolicy", 8, MediaConceptDeletionPolicyUtil),
}));
export type MediaContentMetadataUpdate = Proto.Infer<typeof MediaContentMetadataUpdate>;

/**
 * Six policy fields in this file share this enum, so a new member becomes available to all of
 * them. Append it at the end, because the values follow from position.
 */
export enum MediaListUpdatePolicy {
  MERGE = 1,
  REPLACE,
  SUBTRACT,
}
export const MediaListUpdatePolicyUtil = Proto.createEnumUtil(MediaListUpdatePolicy, { jsonNames: true });

/**
 * A raw 1 means REMOVE here and MERGE in MediaListUpdatePolicy, so a policy number is ambiguous
 * without the field it came from.
 */
export enum MediaConceptDeletionPolicy {
  REMOVE = 1,
  BLOCK,
}
export const MediaConceptDeletionPolicyUtil = Proto.createEnumUtil(MediaConceptDeletionPolicy, {
  jsonNames: true,
});

/**
 * data is required, so a request that only wants clearFeatured still has to send a
 * MediaQualityMetadata object.
 */
export const MediaQualityMetadataUpdate = Proto.createMessage(() => ({
  data: Proto.requiredObject("data", 1, MediaQualityMetadata),
  clearFeatured: Proto.optionalBoolean("clearFeatured", 2),
}));
export type MediaQualityMetadataUpdate = Proto.Infer<typeof MediaQualityMetadataUpdate>;

/**
 * The wrapper lets an absent update be told from one that holds an empty map. Unlike the content
 * update, it has no policy field.
 */
export const MediaLocalizedMetadataUpdate = Proto.createMessage(() => ({
  localizedMetadata: Proto.stringObjectMap("localizedMetadata", 1, MediaLocalizedMetadata),
}));
export type MediaLocalizedMetadataUpdate = Proto.Infer<typeof MediaLocalizedMetadataUpdate>;

export const MediaArtistMetadataUpdate = Proto.createMessage(() => ({
  data: Proto.requiredObject("data", 1, MediaArtistMetadata),
}));
export type MediaArtistMetadataUpdate = Proto.Infer<typeof MediaArtistMetadataUpdate>;

/**
 * The field is files_ with the underscore, both as property and as name string, so a caller fills
 * files.files_ in UpdateMediaRequest. Its number is 2, not 1.
 */
export const MediaFilesUpdate = Proto.createMessage(() => ({
  files_: Proto.repeatedObject("files_", 2, MediaFileUpdate),
}));
export type MediaFilesUpdate = Proto.Infer<typeof MediaFilesUpdate>;

/**
 * Not interchangeable with MediaBundleFile: mimeType is required here and optional there,
 * spritesheet is the reverse, and the identifier is id instead of fileId. There is no page or url,
 * and the numbers differ too, with bucket 1 here and 3 there. A file read from a record must be
 * mapped field by field.
 */
export const MediaFileUpdate = Proto.createMessage(() => ({
  id: Proto.optionalString(9),
  mimeType: Proto.requiredString(10),
  bucket: Proto.optionalString(1),
  key: Proto.optionalString(2),
  quality: Proto.requiredStringEnum(3, MediaQualityUtil),
  watermarked: Proto.requiredBoolean(4),
  width: Proto.optionalInt32(5),
  height: Proto.optionalInt32(6),
  fileSizeBytes: Proto.optionalInt64(7),
  spritesheet: Proto.optionalBoolean(8),
  accessPolicy: Proto.optionalStringEnum(11, MediaFileAccessPolicyUtil),
  lossless: Proto.optionalBoolean(12),
  hasAlphaChannel: Proto.optionalBoolean(13),
}));
export type MediaFileUpdate = Proto.Infer<typeof MediaFileUpdate>;

/**
 * MERGE is named in the field definition itself, which the optional policies of
 * MediaContentMetadataUpdate don't do. The wrapper also lets a request without a rating change be
 * told from one that sends an empty list.
 */
export const MediaContentUsageRatingUpdate = Proto.createMessage(() => ({
  contentUsageRatings: Proto.repeatedObject("contentUsageRatings", 1, MediaContentUsageRating),
  updatePolicy: Proto.requiredStringEnum(
    "updatePolicy",
    2,
    MediaListUpdatePolicyUtil,
    MediaListUpdatePolicy.MERGE,
  ),
}));
export type MediaContentUsageRatingUpdate = Proto.Infer<typeof MediaContentUsageRatingUpdate>;

/**
 * The whole record comes back, including the bundle and its version, so a caller needn't patch its
 * own copy from the request.
 */
export const UpdateMediaResponse = Proto.createMessage(() => ({
  media: Proto.requiredObject("media", 1, MediaRecord),
}));
export type UpdateMediaResponse = Proto.Infer<typeof UpdateMediaResponse>;

/**
 * Wrapping the list lets a field of this type be absent, a state that a bare repeated field can't
 * tell from empty.
 */
export const ComponentMediaList = Proto.createMessage(() => ({
  componentMedia: Proto.repeatedObject("componentMedia", 1, MediaRef),
}));
export type ComponentMediaList = Proto.Infer<typeof ComponentMediaList>;

/**
 * toUser and toBrand are both required, so a copy inside one brand still names that brand. The
 * three required flags must be decided on each call, while listed and includeAllLocales may stay
 * unset. The projection and two of the URL options use enums from media_queries.ts, so a change
 * there reaches this call.
 */
export const CopyMediaRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  extension: Proto.optionalString(6),
  toUser: Proto.requiredString(2),
  toBrand: Proto.requiredString(3),
  listed: Proto.optionalBoolean(4),
  containerType: Proto.optionalStringEnum(5, MediaContainerTypeUtil),
  projection: Proto.repeatedStringEnum(7, MediaProjectionUtil),
  mintUrls: Proto.repeatedStringEnum(8, MediaQualityUtil),
  mintUrlVisibility: Proto.optionalStringEnum(9, MediaMintUrlVisibilityUtil),
  mintDownloadUrls: Proto.requiredBoolean(10),
  mintUrlFormatPreference: Proto.optionalStringEnum(11, MediaMintUrlFormatPreferenceUtil),
  includeImportFileUrl: Proto.requiredBoolean(12),
  metadataLocales: Proto.repeatedString(13),
  mintAccessToken: Proto.requiredBoolean(14),
  conceptTagsVariant: Proto.optionalString(15),
  includeAllLocales: Proto.optionalBoolean(16),
}));
export type CopyMediaRequest = Proto.Infer<typeof CopyMediaRequest>;

export const CopyMediaResponse = Proto.createMessage(() => ({ media: Proto.requiredObject(1, MediaRecord) }));
export type CopyMediaResponse = Proto.Infer<typeof CopyMediaResponse>;

/**
 * add takes full rules but remove takes keys alone, so a removal doesn't state an access level.
 * One request can fill both lists and the schema sets no order between them, so avoid putting the
 * same key in both.
 */
export const UpdateMediaAclRequest = Proto.createMessage(() => ({
  media: Proto.requiredString("media", 1),
  extension: Proto.optionalString("extension", 5),
  add: Proto.repeatedObject("add", 2, MediaAclRule),
  remove: Proto.repeatedObject("remove", 3, MediaAclRuleKey),
  skipUnrestricted: Proto.optionalBoolean("skipUnrestricted", 4),
}));
export type UpdateMediaAclRequest = Proto.Infer<typeof UpdateMediaAclRequest>;

/**
 * media is a string here, not the MediaRecord that other responses hold under this name.
 * skippedUnrestricted may be absent, so a caller should test it for true.
 */
export const UpdateMediaAclResponse = Proto.createMessage(() => ({
  media: Proto.requiredString("media", 1),
  rules: Proto.repeatedObject("rules", 2, MediaAclRule),
  skippedUnrestricted: Proto.optionalBoolean("skippedUnrestricted", 3),
}));
export type UpdateMediaAclResponse = Proto.Infer<typeof UpdateMediaAclResponse>;

/**
 * Three unnamed modes, set up with an offset in place of a numbers list, so don't assume that a
 * mode's value equals its encoded number.
 */
export const MediaDeletionModeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type MediaDeletionMode = Proto.Infer<typeof MediaDeletionModeUtil>;

/**
 * Because mode is required, a caller can't leave the kind of deletion open; timestamp can be
 * omitted.
 */
export const DeleteMediaRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  mode: Proto.requiredStringEnum(2, MediaDeletionModeUtil),
  timestamp: Proto.optionalInt64(3),
}));
export type DeleteMediaRequest = Proto.Infer<typeof DeleteMediaRequest>;

/**
 * An empty message can gain fields later without changing the shape of the call.
 */
export const DeleteMediaResponse = Proto.createMessage(() => ({}));
export type DeleteMediaResponse = Proto.Infer<typeof DeleteMediaResponse>;

/**
 * One mode and one timestamp apply to the whole list, so items that need different modes must go
 * in separate requests. The schema accepts an empty list and repeated ids, so a handler has to
 * cope with both.
 */
export const DeleteMediaBatchRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString(1),
  mode: Proto.requiredStringEnum(2, MediaDeletionModeUtil),
  timestamp: Proto.optionalInt64(3),
}));
export type DeleteMediaBatchRequest = Proto.Infer<typeof DeleteMediaBatchRequest>;

/**
 * There is no result per item, so the reply can't tell the caller which ids were affected.
 */
export const DeleteMediaBatchResponse = Proto.createMessage(() => ({}));
export type DeleteMediaBatchResponse = Proto.Infer<typeof DeleteMediaBatchResponse>;

/**
 * With no mode field, timestamp takes number 2, which is the mode in DeleteMediaRequest; the two
 * requests can't be decoded as each other.
 */
export const RestoreMediaRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  timestamp: Proto.optionalInt64(2),
}));
export type RestoreMediaRequest = Proto.Infer<typeof RestoreMediaRequest>;

export const RestoreMediaResponse = Proto.createMessage(() => ({}));
export type RestoreMediaResponse = Proto.Infer<typeof RestoreMediaResponse>;

/**
 * As in batch deletion, a single optional timestamp covers all ids, so items with different
 * timestamps need separate requests.
 */
export const RestoreMediaBatchRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString(1),
  timestamp: Proto.optionalInt64(2),
}));
export type RestoreMediaBatchRequest = Proto.Infer<typeof RestoreMediaBatchRequest>;

/**
 * Carries no restored records, so a caller that shows the items has to read them again.
 */
export const RestoreMediaBatchResponse = Proto.createMessage(() => ({}));
export type RestoreMediaBatchResponse = Proto.Infer<typeof RestoreMediaBatchResponse>;

/**
 * The user comes with a brand, as in the USER variant of MediaAclPrincipal. Although user is
 * optional in MediaRecord, userId is required here, so this request can't express taking the user
 * away.
 */
export const AssignMediaUserRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  userId: Proto.requiredString(2),
  brand: Proto.requiredString(3),
}));
export type AssignMediaUserRequest = Proto.Infer<typeof AssignMediaUserRequest>;

/**
 * Unlike CopyMediaResponse it returns no record, so a copy the caller already holds isn't brought
 * up to date by this reply.
 */
export const AssignMediaUserResponse = Proto.createMessage(() => ({}));
export type AssignMediaUserResponse = Proto.Infer<typeof AssignMediaUserResponse>;
