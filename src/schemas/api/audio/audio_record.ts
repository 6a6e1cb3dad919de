// A track of the audio library, with its files and metadata.

import * as Proto from "#base/proto/proto.ts";
import { KeyAccessActionUtil, KeyAccessRule, UnlistedType } from "../access/derivation.ts";
import { AudioLicensingClassUtil } from "../common/references.ts";
import {
  AudioLicensingUtil,
  AudioNonlicensableReasonUtil,
  AudioRecordingTypeUtil,
} from "../media/audio_files.ts";

/**
 * The 34 fields use the numbers 1 to 34 once each, in no particular order, so the next new field
 * takes 35. Fields such as ageRating and aiGenerated also exist inside metadata, and nothing here
 * keeps the two copies equal, so code must choose which one it reads. Files and previews share one
 * message type and differ just by the list they are in.
 */
export const AudioRecord = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  extension: Proto.optionalString(32),
  brand: Proto.requiredString(2),
  user: Proto.optionalString(3),
  createdByUser: Proto.optionalString(34),
  status: Proto.requiredString(4),
  restrictedAccess: Proto.requiredBoolean(5),
  licensing: Proto.requiredStringEnum(10, AudioLicensingUtil),
  licensingClass: Proto.optionalStringEnum(22, AudioLicensingClassUtil),
  trashed: Proto.optionalBoolean(6),
  segment: Proto.requiredStringEnum(11, AudioSegmentUtil),
  segmentLocked: Proto.optionalBoolean(16),
  segmentModifiedDate: Proto.optionalInt64(17),
  source: Proto.optionalObject(7, AudioSourceRef),
  files: Proto.repeatedObject(8, AudioLibraryFile),
  previews: Proto.repeatedObject(26, AudioLibraryFile),
  sourceFile: Proto.optionalObject(13, AudioSourceFile),
  ageRating: Proto.optionalStringEnum(25, AudioAgeRatingUtil),
  metadata: Proto.optionalObject(9, AudioMetadata),
  localizedMetadata: Proto.stringObjectMap(21, AudioLocalizedMetadata),
  failureReason: Proto.optionalString(12),
  aclAllowedActions: Proto.repeatedStringEnum(14, KeyAccessActionUtil),
  acl: Proto.repeatedObject(15, KeyAccessRule),
  accessToken: Proto.optionalObject(20, AudioAccessToken),
  modifiedDate: Proto.requiredInt64(18),
  creationDate: Proto.requiredInt64(19),
  reviewStatus: Proto.optionalStringEnum(23, AudioReviewStatusUtil),
  syncId: Proto.optionalString(24),
  licenseScope: Proto.optionalObject(27, AudioLibraryLicenseScope),
  aiGenerated: Proto.optionalBoolean(29),
  canAiTrain: Proto.optionalBoolean(28),
  derivationMetadata: Proto.optionalObject(30, AudioDerivationMetadata),
  filters: Proto.repeatedStringEnum(31, AudioFilterUtil),
  unlistedType: Proto.optionalObject(33, UnlistedType),
}));
export type AudioRecord = Proto.Infer<typeof AudioRecord>;

/**
 * Token and expiry are both required, so a record has either a complete token or none; a reader
 * that finds a token can rely on an expiry being there.
 */
export const AudioAccessToken = Proto.createMessage(() => ({
  token: Proto.requiredString("token", 1),
  expiry: Proto.requiredInt64("expiry", 2),
}));
export type AudioAccessToken = Proto.Infer<typeof AudioAccessToken>;

/**
 * Both ids are required, even for a direct child of the root. In a chain from A to B to C, the
 * names give C the root A and the parent B, while B has A in both fields.
 */
export const AudioDerivationMetadata = Proto.createMessage(() => ({
  rootId: Proto.requiredString(1),
  parentId: Proto.requiredString(2),
}));
export type AudioDerivationMetadata = Proto.Infer<typeof AudioDerivationMetadata>;

/**
 * A real TypeScript enum, so it serves as both value and type and needs no inferred alias like the
 * one below AudioSegmentUtil.
 */
export enum AudioFilter {
  AUDIO_ENHANCE = 1,
}
export const AudioFilterUtil = Proto.createEnumUtil(AudioFilter, { jsonNames: true });

/**
 * Shared by records, lookups, creation and updates, so a change to the count or the offset affects
 * all of them at once.
 */
export const AudioSegmentUtil = Proto.createEnumUtil(3, { offset: 1 });
export type AudioSegment = Proto.Infer<typeof AudioSegmentUtil>;

export const AudioReviewStatusUtil = Proto.createEnumUtil(5, { offset: 1 });
export type AudioReviewStatus = Proto.Infer<typeof AudioReviewStatusUtil>;

export const AudioAgeRatingUtil = Proto.createEnumUtil(5, { offset: 1 });
export type AudioAgeRating = Proto.Infer<typeof AudioAgeRatingUtil>;

/**
 * The sourceId is read together with source, which is why both are required. The SOURCE_ID lookup
 * takes the same pair but has no field for sourceVersion or sourceSetId, so it cannot narrow a
 * search by those.
 */
export const AudioSourceRef = Proto.createMessage(() => ({
  source: Proto.requiredStringEnum(1, AudioSourceKindUtil),
  sourceId: Proto.requiredString(2),
  sourceVersion: Proto.optionalString(3),
  sourceSetId: Proto.optionalString(4),
}));
export type AudioSourceRef = Proto.Infer<typeof AudioSourceRef>;

/**
 * The entry 10 is listed as unproducible, an option no other enum in this module uses. Keep that
 * list in step if the set of kinds changes.
 */
export const AudioSourceKindUtil = Proto.createEnumUtil(13, { offset: 1, unproducible: [10] });
export type AudioSourceKind = Proto.Infer<typeof AudioSourceKindUtil>;

/**
 * Only the filename is certain. The bucket, key, url and fileUri are independent optional fields,
 * so a reader has to check which way of reaching the file was filled in.
 */
export const AudioSourceFile = Proto.createMessage(() => ({
  filename: Proto.requiredString(1),
  bucket: Proto.optionalString(2),
  key: Proto.optionalString(3),
  url: Proto.optionalString(4),
  fileUri: Proto.optionalString(5),
}));
export type AudioSourceFile = Proto.Infer<typeof AudioSourceFile>;

/**
 * The flags are separate and the schema does not tie them together: nonlicensable may be true with
 * no nonlicensableReason. An absent oneTimeUseLicensable is a third state besides true and false,
 * which the required flags do not have.
 */
export const AudioLibraryLicenseScope = Proto.createMessage(() => ({
  countryRestrictionList: Proto.repeatedString(1),
  youtubeLicensable: Proto.requiredBoolean(2),
  nonlicensable: Proto.requiredBoolean(3),
  nonlicensableReason: Proto.optionalStringEnum(6, AudioNonlicensableReasonUtil),
  oneTimeUseLicensable: Proto.optionalBoolean(7),
  commercialUseLicensable: Proto.requiredBoolean(8),
}));
export type AudioLibraryLicenseScope = Proto.Infer<typeof AudioLibraryLicenseScope>;

/**
 * The quality data is always there, but reference, url and fileUri are all optional, so an entry
 * can describe a file without saying where to get it. Check for the location before use.
 */
export const AudioLibraryFile = Proto.createMessage(() => ({
  qualityMetadata: Proto.requiredObject(1, AudioLibraryQualityMetadata),
  reference: Proto.optionalObject(2, AudioFileReference),
  url: Proto.optionalString(3),
  fileUri: Proto.optionalString(4),
}));
export type AudioLibraryFile = Proto.Infer<typeof AudioLibraryFile>;

/**
 * The trimmed length is a double and may be absent, so a missing value must not be read as a
 * length of zero.
 */
export const AudioLibraryQualityMetadata = Proto.createMessage(() => ({
  container: Proto.requiredStringEnum(1, AudioLibraryContainerUtil),
  trimmedDurationSeconds: Proto.optionalDouble(2),
}));
export type AudioLibraryQualityMetadata = Proto.Infer<typeof AudioLibraryQualityMetadata>;

export const AudioLibraryContainerUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AudioLibraryContainer = Proto.Infer<typeof AudioLibraryContainerUtil>;

/**
 * A reference with no bucket, key or fileUri still fits this schema, so its presence alone does
 * not prove that a file can be located. A fileUri can also stand beside the reference in
 * AudioLibraryFile, as a separate field.
 */
export const AudioFileReference = Proto.createMessage(() => ({
  bucket: Proto.optionalString(1),
  key: Proto.optionalString(2),
  fileUri: Proto.optionalString(3),
  storageVisibility: Proto.optionalStringEnum(4, AudioStorageVisibilityUtil),
}));
export type AudioFileReference = Proto.Infer<typeof AudioFileReference>;

/**
 * Gives no offset, unlike AudioSegmentUtil. The option is part of how the enum is built, so do not
 * add it merely to make the declarations look alike.
 */
export const AudioStorageVisibilityUtil = Proto.createEnumUtil(3);
export type AudioStorageVisibility = Proto.Infer<typeof AudioStorageVisibilityUtil>;

/**
 * The width and height are required so that a caller can pick a size from the albumCover list,
 * which is repeated in spite of its singular name.
 */
export const AudioLibraryAlbumCover = Proto.createMessage(() => ({
  width: Proto.requiredInt32(1),
  height: Proto.requiredInt32(2),
  reference: Proto.optionalObject(3, AudioFileReference),
  url: Proto.optionalString(4),
  fileUri: Proto.optionalString(5),
}));
export type AudioLibraryAlbumCover = Proto.Infer<typeof AudioLibraryAlbumCover>;

/**
 * Two lengths exist side by side: a track of 215.6 seconds fits durationSeconds2, a required
 * double, while durationSeconds is an optional int32 and can hold whole seconds only. The numbers
 * 4, 18, 19, 33 and 36 do not occur in the list, and nothing here says whether they are free, so a
 * new field is better numbered from 39.
 */
export const AudioMetadata = Proto.createMessage(() => ({
  durationSeconds: Proto.optionalInt32(1),
  durationSeconds2: Proto.requiredDouble(17),
  albumCover: Proto.repeatedObject(2, AudioLibraryAlbumCover),
  title: Proto.optionalString(3),
  recordingType: Proto.optionalStringEnum(20, AudioRecordingTypeUtil),
  genre2: Proto.repeatedObject(21, AudioGenre),
  mood: Proto.repeatedString(5),
  bpm: Proto.optionalInt32(6),
  tempo: Proto.repeatedString(7),
  artist: Proto.repeatedString(8),
  album: Proto.optionalString(25),
  label: Proto.optionalString(9),
  producer: Proto.repeatedString(10),
  composer: Proto.repeatedString(11),
  hasVocals: Proto.optionalBoolean(12),
  aiGenerated: Proto.optionalBoolean(38),
  ageRating: Proto.optionalStringEnum(22, AudioAgeRatingUtil),
  contentUsageRatings: Proto.repeatedObject(34, AudioContentUsageRating),
  releaseDate: Proto.optionalInt64(13),
  keywords: Proto.repeatedString(14),
  description: Proto.optionalString(15),
  sourceMetadata: Proto.optionalObject(16, AudioSourceMetadata),
  licensorId: Proto.optionalString(23),
  licensorName: Proto.optionalString(24),
  isrc: Proto.optionalString(26),
  artistId: Proto.optionalString(27),
  releaseOriginalYear: Proto.optionalString(28),
  releaseType: Proto.optionalString(29),
  releaseVersion: Proto.optionalString(30),
  labelCopyrightStatement: Proto.optionalString(31),
  countryRestrictionList: Proto.repeatedString(32),
  fingerprintingStatus: Proto.optionalStringEnum(35, AudioFingerprintingStatusUtil),
  copyrightMatches: Proto.repeatedObject(37, AudioCopyrightMatch),
}));
export type AudioMetadata = Proto.Infer<typeof AudioMetadata>;

/**
 * A subgenre cannot be sent without its genre, which a flat list of strings, as used for mood and
 * tempo, could not enforce.
 */
export const AudioGenre = Proto.createMessage(() => ({
  genre: Proto.requiredString(1),
  subgenre: Proto.optionalString(2),
}));
export type AudioGenre = Proto.Infer<typeof AudioGenre>;

export const AudioSourceMetadata = Proto.createMessage(() => ({
  userDisplayName: Proto.requiredString(1),
  userUrl: Proto.requiredString(2),
}));
export type AudioSourceMetadata = Proto.Infer<typeof AudioSourceMetadata>;

/**
 * Unlike most of the metadata around it, this pair is all or nothing: a display name needs a URL
 * with it.
 */
export const AudioContentUsageRating = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, AudioContentUsageRatingTypeUtil),
}));
export type AudioContentUsageRating = Proto.Infer<typeof AudioContentUsageRating>;

/**
 * The value 1 is set explicitly, as TypeScript would otherwise start numbering at 0.
 */
export enum AudioContentUsageRatingType {
  COMMERCIALLY_SAFE = 1,
}
export const AudioContentUsageRatingTypeUtil = Proto.createEnumUtil(AudioContentUsageRatingType, {
  jsonNames: true,
});

export const AudioFingerprintingStatusUtil = Proto.createEnumUtil(4, { offset: 1 });
export type AudioFingerprintingStatus = Proto.Infer<typeof AudioFingerprintingStatusUtil>;

/**
 * All five fields are optional, so an entirely empty match is valid and code that compares or
 * shows matches must cope with absent values.
 */
export const AudioCopyrightMatch = Proto.createMessage(() => ({
  track: Proto.optionalString(1),
  artist: Proto.optionalString(2),
  isrc: Proto.optionalString(3),
  label: Proto.optionalString(4),
  vendor: Proto.optionalString(5),
}));
export type AudioCopyrightMatch = Proto.Infer<typeof AudioCopyrightMatch>;

/**
 * Used as the value type of string-keyed maps. The schema puts no limit on the keys, so an unknown
 * one is not rejected by its type.
 */
export const AudioLocalizedMetadata = Proto.createMessage(() => ({
  title: Proto.optionalString(1),
  description: Proto.optionalString(2),
  keywords: Proto.repeatedString(3),
  altText: Proto.optionalString(4),
}));
export type AudioLocalizedMetadata = Proto.Infer<typeof AudioLocalizedMetadata>;

/**
 * Overlaps with AudioRecord but is numbered separately: 10 is licensing there and licensingClass
 * here, so the two cannot be decoded as one another. It has no id or dates, and its deletionStatus
 * is required where the record has an optional trashed flag.
 */
export const AudioData = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  user: Proto.optionalString(2),
  licensing: Proto.requiredStringEnum(3, AudioLicensingUtil),
  licensingClass: Proto.optionalStringEnum(10, AudioLicensingClassUtil),
  segment: Proto.requiredStringEnum(4, AudioSegmentUtil),
  deletionStatus: Proto.requiredStringEnum(5, AudioDeletionStatusUtil),
  source: Proto.optionalObject(6, AudioSourceRef),
  files: Proto.repeatedObject(7, AudioLibraryFile),
  metadata: Proto.optionalObject(8, AudioMetadata),
  localizedMetadata: Proto.stringObjectMap(9, AudioLocalizedMetadata),
  reviewStatus: Proto.optionalStringEnum(11, AudioReviewStatusUtil),
}));
export type AudioData = Proto.Infer<typeof AudioData>;

/**
 * Required in AudioData but optional in GetAudioWithDeletionStatusResponse, so code that handles
 * both must allow for an absent status in the second case.
 */
export const AudioDeletionStatusUtil = Proto.createEnumUtil(6);
export type AudioDeletionStatus = Proto.Infer<typeof AudioDeletionStatusUtil>;
