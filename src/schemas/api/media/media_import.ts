// Getting files into the media library, and synchronising its records.

import * as Proto from "#base/proto/proto.ts";
import { FeatureAttribution, MediaContainerTypeUtil, UnlistedType } from "../access/derivation.ts";
import {
  MediaColorInfo,
  MediaImportStatusUtil,
  MediaLicenseScope,
  MediaLicensingInfo,
  MediaLicensingUtil,
  MediaRef,
  MediaTransformationRestrictions,
  SpritesheetMetadata,
} from "./media_files.ts";
import {
  MediaArtistMetadata,
  MediaAudienceLocale,
  MediaConceptTag,
  MediaContentTypeUtil,
  MediaFace,
  MediaLocalizedMetadata,
  MediaQualityMetadata,
  MediaTagSet,
} from "./media_metadata.ts";
import {
  MediaAgeRatingUtil,
  MediaAiWatermarkOptOutUtil,
  MediaBundleFile,
  MediaContentUsageRating,
  MediaDeletionStatusUtil,
  MediaDerivationMetadata,
  MediaDerivationTypeUtil,
  MediaExternalRef,
  MediaFileAccessPolicyUtil,
  MediaReviewStatusUtil,
  MediaSegmentUtil,
  MediaTypeUtil,
} from "./media_record.ts";

/**
 * Each field gives its name as a string beside its number, and the string matches the property
 * key, so a rename has to touch both. The request needs an id and an int32 version, the same pair
 * that ImportMediaRequest requires.
 */
export const GetMediaUploadFormRequest = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
  mimeType: Proto.requiredString("mimeType", 3),
  anonToken: Proto.optionalString("anonToken", 4),
}));
/**
 * The type shares its name with the constant. TypeScript keeps types and values in separate
 * namespaces, so one import brings in both, and the type follows the schema whenever a field is
 * added or changed.
 */
export type GetMediaUploadFormRequest = Proto.Infer<typeof GetMediaUploadFormRequest>;

/**
 * formFields is a string-to-string map, so a field name can carry only one value. The form has no
 * typed place for the id, version or MIME type of the request.
 */
export const MediaUploadForm = Proto.createMessage(() => ({
  postUrl: Proto.requiredString("postUrl", 1),
  formFields: Proto.stringStringMap("formFields", 2),
}));
export type MediaUploadForm = Proto.Infer<typeof MediaUploadForm>;

/**
 * The callback names MediaImportOptions, MediaStorageObject and other constants declared further
 * down. It must therefore run only after the module has loaded, because reading a const before its
 * declaration throws a ReferenceError. The same deferral lets the other messages here refer to
 * later ones.
 */
export const ImportMediaRequest = Proto.createOneof("mode", () => {
  // These descriptors are built once per callback run and spread into both cases, so their numbers
  // 1, 2, 3 and 50 are taken in each case. A case field with the same key would replace the common
  // one, because it comes after the spread.
  const common = {
    id: Proto.requiredString(1),
    version: Proto.requiredInt32(2),
    importOptions: Proto.requiredObject(3, MediaImportOptions),
    retainSource: Proto.optionalBoolean(50),
  };
  // Field numbers are local to a case: 10 is owningUser under PRIVATE but vectorRasterizationColor
  // under PUBLIC, where owningUser is 15. The number in constantString belongs to the case itself,
  // which is why PRIVATE can be 4 while its importFile is also field 4. The three disable switches
  // under PUBLIC are required, so a sender has to state each one, even when it is false.
  return [
    {
      mode: Proto.constantString(4, "PRIVATE"),
      ...common,
      importFile: Proto.requiredObject(4, MediaStorageObject),
      fileType: Proto.requiredStringEnum(5, MediaImportFileTypeUtil),
      importFileSource: Proto.optionalObject(6, MediaStorageObject),
      originalFileUrl: Proto.optionalString(8),
      anonToken: Proto.optionalString(9),
      owningUser: Proto.optionalString(10),
      owningBrand: Proto.optionalString(11),
    },
    {
      mode: Proto.constantString(5, "PUBLIC"),
      ...common,
      fileGroup: Proto.requiredObject(4, MediaImportFileGroup),
      metadataFileGroup: Proto.optionalObject(5, MediaMetadataFileGroup),
      licensing: Proto.optionalStringEnum(6, MediaLicensingUtil),
      reviewQueue: Proto.optionalString(7),
      disableRemoveBackground: Proto.requiredBoolean(8),
      disableImageTrimming: Proto.requiredBoolean(13),
      disableVectorRecoloring: Proto.requiredBoolean(9),
      vectorRasterizationColor: Proto.optionalString(10),
      contributorUpload: Proto.requiredBoolean(11),
      publicify: Proto.requiredBoolean(12),
      publicifySourceAccessToken: Proto.optionalString(14),
      owningUser: Proto.optionalString(15),
      owningBrand: Proto.optionalString(16),
    },
  ];
});
export type ImportMediaRequest = Proto.Infer<typeof ImportMediaRequest>;

/**
 * Only priority, skipMetadata and publish are required. skipReviewCreation is optional, so absent
 * can be told apart from an explicit false. auxiliaryPriority draws on the same enum as priority
 * but has number 6, so the declaration order does not follow the numbers.
 */
export const MediaImportOptions = Proto.createMessage(() => ({
  priority: Proto.requiredStringEnum(1, MediaImportPriorityUtil),
  auxiliaryPriority: Proto.optionalStringEnum(6, MediaImportPriorityUtil),
  skipMetadata: Proto.requiredBoolean(2),
  publish: Proto.requiredBoolean(3),
  postAction: Proto.optionalStringEnum(4, MediaImportPostActionUtil),
  notificationReceiver: Proto.optionalString(5),
  skipReviewCreation: Proto.optionalBoolean(7),
}));
export type MediaImportOptions = Proto.Infer<typeof MediaImportOptions>;

/**
 * This enum is defined by its member count alone, so its two values have no names here. Import
 * options, the pending-count request and the pending-count entries all share it, and a change to
 * the count affects all three.
 */
export const MediaImportPriorityUtil = Proto.createEnumUtil(2);
export type MediaImportPriority = Proto.Infer<typeof MediaImportPriorityUtil>;

export const MediaImportPostActionUtil = Proto.createEnumUtil(3);
export type MediaImportPostAction = Proto.Infer<typeof MediaImportPostActionUtil>;

/**
 * The case tag tells which format-specific companion files may accompany the original. A GIF or
 * WEBP group can hold only the common fields, while JPG and PNG add etched, and SVG and HEIC add
 * normalized.
 */
export const MediaImportFileGroup = Proto.createOneof("type", () => {
  const common = {
    original: Proto.requiredObject(1, MediaStorageObject),
    originalSource: Proto.optionalObject(2, MediaStorageObject),
    originalFileUrl: Proto.optionalString(3),
  };
  // Number 5 changes meaning with the case: a storage object called etched for JPG and PNG, one
  // called normalized for SVG and HEIC, and the fileType enum for DEFAULT. DEFAULT requires
  // fileType because its tag does not name a format. Settle the case before interpreting field 5.
  return [
    { type: Proto.constantString(5, "JPG"), ...common, etched: Proto.optionalObject(5, MediaStorageObject) },
    { type: Proto.constantString(6, "PNG"), ...common, etched: Proto.optionalObject(5, MediaStorageObject) },
    {
      type: Proto.constantString(7, "SVG"),
      ...common,
      normalized: Proto.optionalObject(5, MediaStorageObject),
    },
    {
      type: Proto.constantString(10, "HEIC"),
      ...common,
      normalized: Proto.optionalObject(5, MediaStorageObject),
    },
    { type: Proto.constantString(11, "GIF"), ...common },
    { type: Proto.constantString(12, "WEBP"), ...common },
    {
      type: Proto.constantString(13, "DEFAULT"),
      ...common,
      fileType: Proto.requiredStringEnum(5, MediaImportFileTypeUtil),
      preprocessed: Proto.optionalObject(6, MediaStorageObject),
    },
  ];
});
export type MediaImportFileGroup = Proto.Infer<typeof MediaImportFileGroup>;

/**
 * The numbers list has one entry for each of the twelve members and skips 4, so position and
 * number part ways from the fourth entry on: the third is 3, the fourth is 5 and the twelfth is
 * 13. Adding a member means raising the count and extending the list together.
 */
export const MediaImportFileTypeUtil = Proto.createEnumUtil(12, {
  numbers: [1, 2, 3, 5, 6, 7, 8, 9, 10, 11, 12, 13],
});
export type MediaImportFileType = Proto.Infer<typeof MediaImportFileTypeUtil>;

/**
 * Both files are optional, so an empty group is valid. As metadataFileGroup is itself optional in
 * ImportMediaRequest, a reader can meet no group, an empty group, or a group with one or both
 * files.
 */
export const MediaMetadataFileGroup = Proto.createMessage(() => ({
  metadata: Proto.optionalObject(2, MediaStorageObject),
  metadataOverrides: Proto.optionalObject(3, MediaStorageObject),
}));
export type MediaMetadataFileGroup = Proto.Infer<typeof MediaMetadataFileGroup>;

/**
 * This is the shared pointer to a stored file, and it holds a location rather than contents.
 * bucket and key are both needed to locate the file. version is an optional string and is
 * unrelated in type to the int32 version of an import request.
 */
export const MediaStorageObject = Proto.createMessage(() => ({
  bucket: Proto.requiredString(1),
  key: Proto.requiredString(2),
  version: Proto.optionalString(3),
}));
export type MediaStorageObject = Proto.Infer<typeof MediaStorageObject>;

/**
 * The fields resemble the DEFAULT case of MediaImportFileGroup, but the numbers differ:
 * preprocessed is 10 here and 6 there, and number 2 is the type here but originalSource there.
 * Convert between the two field by field, never by reusing encoded data.
 */
export const MediaImportFileRecord = Proto.createMessage(() => ({
  original: Proto.requiredObject(1, MediaStorageObject),
  type: Proto.requiredStringEnum(2, MediaImportFileTypeUtil),
  originalSource: Proto.optionalObject(8, MediaStorageObject),
  originalFileUrl: Proto.optionalString(9),
  preprocessed: Proto.optionalObject(10, MediaStorageObject),
}));
export type MediaImportFileRecord = Proto.Infer<typeof MediaImportFileRecord>;

/**
 * The response has no fields, so a caller learns nothing from it about the outcome for individual
 * files or the resulting media state.
 */
export const ImportMediaResponse = Proto.createMessage(() => ({}));
export type ImportMediaResponse = Proto.Infer<typeof ImportMediaResponse>;

export const FileUriImportEmptyRecord = Proto.createMessage(() => ({}));
export type FileUriImportEmptyRecord = Proto.Infer<typeof FileUriImportEmptyRecord>;

/**
 * All three cases start from the same file URI and descriptive fields. PUBLIC adds nothing,
 * PRIVATE adds an optional targetIndex, and DERIVED must also name its source media and derivation
 * type.
 */
export const CreateMediaFromFileUriRequest = Proto.createOneof("type", () => {
  // Unlike in ImportMediaRequest, a field number here has one meaning across the cases: 25 is used
  // only by PRIVATE and 7 to 9 only by DERIVED. A new common field must avoid those as well as the
  // numbers in this object. The optional booleans aiGenerated and listed have three states: true,
  // false and absent.
  const common = {
    fileUri: Proto.requiredString(1),
    mediaRef: Proto.optionalObject(11, MediaRef),
    mimetype: Proto.optionalString(24),
    imageType: Proto.optionalStringEnum(4, MediaTypeUtil),
    fileName: Proto.optionalString(5),
    keywords: Proto.repeatedString(10),
    aiGenerated: Proto.optionalBoolean(22),
    anonToken: Proto.optionalString(26),
    notificationReceiver: Proto.optionalString(27),
    listed: Proto.optionalBoolean(23),
    containerType: Proto.optionalStringEnum(28, MediaContainerTypeUtil),
    featureAttribution: Proto.optionalObject(29, FeatureAttribution),
    unlistedType: Proto.optionalObject(30, UnlistedType),
  };
  return [
    { type: Proto.constantString(2, "PUBLIC"), ...common },
    { type: Proto.constantString(3, "PRIVATE"), ...common, targetIndex: Proto.optionalInt32(25) },
    {
      type: Proto.constantString(6, "DERIVED"),
      ...common,
      sourceMedia: Proto.requiredObject(7, MediaRef),
      accessToken: Proto.optionalString(8),
      derivationType: Proto.requiredStringEnum(9, MediaDerivationTypeUtil),
    },
  ];
});
export type CreateMediaFromFileUriRequest = Proto.Infer<typeof CreateMediaFromFileUriRequest>;

/**
 * mediaId exists only on SUCCESS, so check type before reading it. FAILURE carries no reason,
 * which leaves the caller with nothing to tell one failure from another.
 */
export const CreateMediaFromFileUriResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), mediaId: Proto.requiredString(1) },
  { type: Proto.constantString(2, "FAILURE") },
]);
export type CreateMediaFromFileUriResult = Proto.Infer<typeof CreateMediaFromFileUriResult>;

/**
 * anonToken is required here, whereas the upload, import and create requests leave it optional: a
 * claim cannot be expressed without the token.
 */
export const ClaimAnonymousMediaRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  anonToken: Proto.requiredString(2),
}));
export type ClaimAnonymousMediaRequest = Proto.Infer<typeof ClaimAnonymousMediaRequest>;

/**
 * ref is optional, so a response can arrive without a media reference, and callers have to handle
 * that before using it.
 */
export const ClaimAnonymousMediaResponse = Proto.createMessage(() => ({
  ref: Proto.optionalObject(1, MediaRef),
}));
export type ClaimAnonymousMediaResponse = Proto.Infer<typeof ClaimAnonymousMediaResponse>;

export const CountPendingImportJobsRequest = Proto.createMessage(() => ({
  priorities: Proto.repeatedStringEnum(1, MediaImportPriorityUtil),
}));
export type CountPendingImportJobsRequest = Proto.Infer<typeof CountPendingImportJobsRequest>;

/**
 * Each entry carries its own priority. The list in CountPendingImportJobsResponse promises neither
 * order nor one entry per requested priority, so look counts up by this field rather than by
 * position.
 */
export const PendingMediaImportJobCount = Proto.createMessage(() => ({
  priority: Proto.requiredStringEnum(1, MediaImportPriorityUtil),
  pendingJobsCount: Proto.requiredInt32(2),
}));
export type PendingMediaImportJobCount = Proto.Infer<typeof PendingMediaImportJobCount>;

export const CountPendingImportJobsResponse = Proto.createMessage(() => ({
  pendingJobsCounts: Proto.repeatedObject(1, PendingMediaImportJobCount),
}));
export type CountPendingImportJobsResponse = Proto.Infer<typeof CountPendingImportJobsResponse>;

/**
 * This is the full record exchanged by the get, sync, create and update messages below, so a
 * change here reaches all of them. Properties of the item as a whole sit at this level, and those
 * that vary by version sit in bundles. committed, imported, approved and staging are optional
 * int32 values, not flags, unlike the booleans called imported, approved and staging in
 * GetMediaRequest. createdByUser has number 23 despite its place near the top.
 */
export const MediaData = Proto.createMessage(() => ({
  dbSchemaVersion: Proto.requiredInt32(1),
  id: Proto.requiredString(2),
  brand: Proto.requiredString(3),
  user: Proto.optionalString(4),
  createdByUser: Proto.optionalString(23),
  importBucket: Proto.requiredString(5),
  importKey: Proto.requiredString(6),
  importFilename: Proto.requiredString(7),
  type: Proto.requiredStringEnum(8, MediaTypeUtil),
  bundles: Proto.repeatedObject(9, MediaDataBundle),
  segment: Proto.requiredStringEnum(10, MediaSegmentUtil),
  deletionStatus: Proto.optionalStringEnum(11, MediaDeletionStatusUtil),
  restrictedAccess: Proto.requiredBoolean(12),
  committed: Proto.optionalInt32(13),
  imported: Proto.optionalInt32(14),
  approved: Proto.optionalInt32(15),
  staging: Proto.optionalInt32(16),
  externalRef: Proto.optionalObject(17, MediaExternalRef),
  licensingInfo: Proto.optionalObject(18, MediaLicensingInfo),
  licenseScope: Proto.optionalObject(19, MediaLicenseScope),
  transformationRestrictions: Proto.optionalObject(20, MediaTransformationRestrictions),
  contentUsageRatings: Proto.repeatedObject(21, MediaContentUsageRating),
  canAiTrain: Proto.optionalBoolean(22),
  derivationMetadata: Proto.optionalObject(24, MediaDerivationMetadata),
}));
export type MediaData = Proto.Infer<typeof MediaData>;

/**
 * One entry describes one int32 version of the media, with its own import state, review status,
 * files and metadata. Fields 34 to 36 are declared between 13 and 14, so check the whole list
 * before choosing a number for a new field. localizedMetadata and conceptTagStatusById are maps
 * and hold one value per key, while tags, faces and conceptTags are lists that can repeat an
 * entry.
 */
export const MediaDataBundle = Proto.createMessage(() => ({
  version: Proto.requiredInt32(1),
  importState: Proto.requiredStringEnum(2, MediaImportStatusUtil),
  status: Proto.requiredStringEnum(3, MediaReviewStatusUtil),
  modifiedDate: Proto.requiredInt64(4),
  background: Proto.requiredBoolean(5),
  cutout: Proto.requiredBoolean(6),
  isolated: Proto.requiredBoolean(7),
  photoholder: Proto.requiredBoolean(8),
  textholder: Proto.requiredBoolean(9),
  repeating: Proto.requiredBoolean(10),
  recolorable: Proto.requiredBoolean(11),
  colorSpace: Proto.optionalString(12),
  ageRating: Proto.optionalStringEnum(13, MediaAgeRatingUtil),
  aiGenerated: Proto.optionalBoolean(34),
  createdWithProFeatureTrial: Proto.optionalBoolean(35),
  aiWatermarkOptOut: Proto.optionalStringEnum(36, MediaAiWatermarkOptOutUtil),
  files: Proto.repeatedObject(14, MediaDataFile),
  spritesheetMetadata: Proto.optionalObject(15, SpritesheetMetadata),
  licensing: Proto.requiredStringEnum(16, MediaLicensingUtil),
  contentType: Proto.optionalStringEnum(17, MediaContentTypeUtil),
  tags: Proto.repeatedObject(18, MediaTagSet),
  colorInfo: Proto.optionalObject(19, MediaColorInfo),
  qualityMetadata: Proto.optionalObject(20, MediaQualityMetadata),
  localizedMetadata: Proto.stringObjectMap(21, MediaLocalizedMetadata),
  artistMetadata: Proto.optionalObject(22, MediaArtistMetadata),
  fileSize: Proto.optionalInt64(23),
  intendedAudienceLocale: Proto.optionalObject(25, MediaAudienceLocale),
  faces: Proto.repeatedObject(26, MediaFace),
  conceptTags: Proto.repeatedObject(27, MediaConceptTag),
  reviewDivergedDate: Proto.optionalInt64(28),
  metadataDivergedDate: Proto.optionalInt64(29),
  rejectionReason: Proto.optionalString(30),
  reviewedBy: Proto.optionalString(31),
  reviewedDate: Proto.optionalInt64(32),
  conceptTagStatusById: Proto.stringStringEnumMap(33, MediaConceptTagStatusUtil),
}));
export type MediaDataBundle = Proto.Infer<typeof MediaDataBundle>;

/**
 * The access policy is stored beside the file instead of inside MediaBundleFile, and it is
 * required, so each file in a bundle states its own policy.
 */
export const MediaDataFile = Proto.createMessage(() => ({
  mediaFile: Proto.requiredObject(1, MediaBundleFile),
  fileAccessPolicy: Proto.requiredStringEnum(2, MediaFileAccessPolicyUtil),
}));
export type MediaDataFile = Proto.Infer<typeof MediaDataFile>;

/**
 * A real enum supplies its own type, so no inferred alias follows it, unlike the enums defined by
 * a count.
 */
export enum MediaConceptTagStatus {
  ACTIVE = 1,
  BLOCKED,
}
/**
 * The numbers list is matched to members by position, so ACTIVE is 1 in TypeScript but has number
 * 0, and BLOCKED is 2 but has number 1. A raw 1 therefore means different things on the two sides.
 * This call is not deferred, so the enum has to be declared above it.
 */
export const MediaConceptTagStatusUtil = Proto.createEnumUtil(MediaConceptTagStatus, {
  numbers: [0, 1],
  jsonNames: true,
});

export const GetMediaDataRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type GetMediaDataRequest = Proto.Infer<typeof GetMediaDataRequest>;

/**
 * version is an int64 beside the record, distinct from the int32 version inside each bundle. It
 * has the same type as the version that SyncMediaDataRequest requires.
 */
export const GetMediaDataResponse = Proto.createMessage(() => ({
  data: Proto.requiredObject(1, MediaData),
  version: Proto.requiredInt64(2),
}));
export type GetMediaDataResponse = Proto.Infer<typeof GetMediaDataResponse>;

/**
 * ignoreFiles is required, so the sender must always say whether files are to be ignored. data is
 * still a complete MediaData in either case, and its required fields must be filled.
 */
export const SyncMediaDataRequest = Proto.createMessage(() => ({
  syncId: Proto.requiredString(1),
  data: Proto.requiredObject(2, MediaData),
  version: Proto.requiredInt64(3),
  ignoreFiles: Proto.requiredBoolean(4),
}));
export type SyncMediaDataRequest = Proto.Infer<typeof SyncMediaDataRequest>;

export const SyncMediaDataResponse = Proto.createMessage(() => ({}));
export type SyncMediaDataResponse = Proto.Infer<typeof SyncMediaDataResponse>;

/**
 * Here mediaData is field 1 and syncId is field 2, the reverse of SyncMediaDataRequest. No version
 * is sent on creation, whereas the update message requires one.
 */
export const CreateSyncedMediaRequest = Proto.createMessage(() => ({
  mediaData: Proto.requiredObject(1, MediaData),
  syncId: Proto.requiredString(2),
}));
export type CreateSyncedMediaRequest = Proto.Infer<typeof CreateSyncedMediaRequest>;

export const CreateSyncedMediaResponse = Proto.createMessage(() => ({ mediaId: Proto.requiredString(1) }));
export type CreateSyncedMediaResponse = Proto.Infer<typeof CreateSyncedMediaResponse>;

/**
 * syncVersion is required, but GetSyncedMediaResponse returns it as optional. Code that reads and
 * then updates must deal with a missing value before it can build this request.
 */
export const UpdateSyncedMediaRequest = Proto.createMessage(() => ({
  mediaData: Proto.requiredObject(1, MediaData),
  syncId: Proto.requiredString(2),
  syncVersion: Proto.requiredInt64(3),
}));
export type UpdateSyncedMediaRequest = Proto.Infer<typeof UpdateSyncedMediaRequest>;

export const UpdateSyncedMediaResponse = Proto.createMessage(() => ({}));
export type UpdateSyncedMediaResponse = Proto.Infer<typeof UpdateSyncedMediaResponse>;

export const GetSyncedMediaRequest = Proto.createMessage(() => ({ syncId: Proto.requiredString(1) }));
export type GetSyncedMediaRequest = Proto.Infer<typeof GetSyncedMediaRequest>;

/**
 * Both fields are optional and independent, so the schema can express a lookup with no media, and
 * it does not guarantee that media and syncVersion appear together.
 */
export const GetSyncedMediaResponse = Proto.createMessage(() => ({
  media: Proto.optionalObject(1, MediaData),
  syncVersion: Proto.optionalInt64(2),
}));
export type GetSyncedMediaResponse = Proto.Infer<typeof GetSyncedMediaResponse>;

/**
 * Two signatures travel together: cacheSig with cacheSigKid, and sig with sigKid. All seven fields
 * are required, so neither pair can be left out, and each signature must stay with its own Kid
 * value. The schema does not record the unit of expiry.
 */
export const SignedMediaFileAccess = Proto.createMessage(() => ({
  filename: Proto.requiredString(1),
  expiry: Proto.requiredInt64(2),
  cacheKey: Proto.requiredString(3),
  cacheSig: Proto.requiredString(4),
  cacheSigKid: Proto.requiredString(5),
  sig: Proto.requiredString(6),
  sigKid: Proto.requiredString(7),
}));
export type SignedMediaFileAccess = Proto.Infer<typeof SignedMediaFileAccess>;
