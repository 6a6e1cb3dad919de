// Calls that create and change audio tracks and their access.

import * as Proto from "#base/proto/proto.ts";
import { AccessKey, KeyAccessRule, UnlistedType } from "../access/derivation.ts";
import { AudioLicensingUtil, AudioRecordingTypeUtil } from "../media/audio_files.ts";
import {
  AudioAgeRatingUtil,
  AudioContentUsageRating,
  AudioCopyrightMatch,
  AudioData,
  AudioFileReference,
  AudioFingerprintingStatusUtil,
  AudioGenre,
  AudioMetadata,
  AudioRecord,
  AudioReviewStatusUtil,
  AudioSegmentUtil,
  AudioSourceRef,
} from "./audio_record.ts";

/**
 * The requestType decides how a track comes into being and which inputs must be given. BULK_IMPORT
 * requires a sourceRef, while HOSTED and FROM_URL accept one without insisting; SYNCED and
 * PUBLICIFIED have no such field at their own level.
 */
export const CreateAudioRequest = Proto.createOneof("requestType", () => {
  // These fields take 1, 2, 3 and 8 in all five variants, so the requestType constants and the
  // variant fields have to stay clear of those numbers.
  const common = {
    brand: Proto.requiredString(1),
    user: Proto.requiredString(2),
    filename: Proto.optionalString(3),
    useCdn: Proto.requiredBoolean(8, true),
  };
  // The same name can have different numbers: sourceRef is 31 for HOSTED and BULK_IMPORT but 32
  // for FROM_URL, where 31 is sourceUrl. SYNCED states the brand twice, once in the shared fields
  // and once inside data, and the schema does not force the two to agree.
  return [
    {
      requestType: Proto.constantString(4, "HOSTED"),
      ...common,
      coverFilename: Proto.optionalString(35),
      restrictedAccess: Proto.requiredBoolean(34),
      unlistedType: Proto.optionalObject(48, UnlistedType),
      sourceRef: Proto.optionalObject(31, AudioSourceRef),
      metadata: Proto.optionalObject(32, AudioMetadata),
      licensing: Proto.optionalStringEnum(33, AudioLicensingUtil),
      includeUploadForm: Proto.optionalBoolean(36),
      notificationReceiver: Proto.optionalString(37),
      segment: Proto.optionalStringEnum(38, AudioSegmentUtil),
      aiGenerated: Proto.optionalBoolean(42),
      canAiTrain: Proto.optionalBoolean(40),
      contentUsageRatings: Proto.repeatedObject(41, AudioContentUsageRating),
      keywords: Proto.repeatedString(43),
    },
    {
      requestType: Proto.constantString(6, "BULK_IMPORT"),
      ...common,
      sourceRef: Proto.requiredObject(31, AudioSourceRef),
      metadata: Proto.optionalObject(32, AudioMetadata),
    },
    {
      requestType: Proto.constantString(7, "SYNCED"),
      ...common,
      syncId: Proto.requiredString(31),
      data: Proto.requiredObject(32, AudioData),
    },
    {
      requestType: Proto.constantString(9, "FROM_URL"),
      ...common,
      sourceUrl: Proto.requiredString(31),
      sourceRef: Proto.optionalObject(32, AudioSourceRef),
    },
    {
      requestType: Proto.constantString(44, "PUBLICIFIED"),
      ...common,
      privateAudioId: Proto.requiredString(45),
      accessToken: Proto.optionalString(46),
      parentId: Proto.optionalString(47),
    },
  ];
});
export type CreateAudioRequest = Proto.Infer<typeof CreateAudioRequest>;

/**
 * Both upload forms are optional and of one type, so field number and name alone tell the track's
 * form from the cover's. In the request, coverFilename and includeUploadForm exist only for
 * HOSTED.
 */
export const CreateAudioResponse = Proto.createMessage(() => ({
  audio: Proto.requiredObject(1, AudioRecord),
  uploadForm: Proto.optionalObject(2, AudioUploadForm),
  coverUploadForm: Proto.optionalObject(3, AudioUploadForm),
}));
export type CreateAudioResponse = Proto.Infer<typeof CreateAudioResponse>;

/**
 * The params map strings to strings, so a number or flag has to be turned into text before it is
 * put in.
 */
export const AudioUploadForm = Proto.createMessage(() => ({
  postUrl: Proto.requiredString(1),
  postFileKey: Proto.requiredString(2),
  params: Proto.stringStringMap(3),
}));
export type AudioUploadForm = Proto.Infer<typeof AudioUploadForm>;

/**
 * The track file and the cover are independent: a request may carry either, both or neither. The
 * source id and token for publicify are optional even when publicify is true, so the schema alone
 * does not catch an incomplete set.
 */
export const AttachAudioFilesRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  fileRef: Proto.optionalObject(2, AudioFileReference),
  coverFileRef: Proto.optionalObject(3, AudioFileReference),
  publicify: Proto.optionalBoolean(4),
  publicifySourceAudioId: Proto.optionalString(5),
  publicifySourceAccessToken: Proto.optionalString(6),
}));
export type AttachAudioFilesRequest = Proto.Infer<typeof AttachAudioFilesRequest>;

export const AttachAudioFilesResponse = Proto.createMessage(() => ({
  audio: Proto.requiredObject(1, AudioRecord),
}));
export type AttachAudioFilesResponse = Proto.Infer<typeof AttachAudioFilesResponse>;

/**
 * Apart from id, a change may leave any field out. Lists are wrapped in update messages because a
 * plain repeated field cannot tell "not mentioned" from "empty", whereas an optional wrapper can:
 * no keywords object is one case, and a SET with no values is another. The numbers run to 24
 * without 16, so the next one past the end is 25.
 */
export const UpdateAudioRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  extension: Proto.optionalString(22),
  title: Proto.optionalString(14),
  licensorName: Proto.optionalString(21),
  segment: Proto.optionalStringEnum(2, AudioSegmentUtil),
  keywords: Proto.optionalObject(3, AudioStringListUpdate),
  status: Proto.optionalStringEnum(10, AudioStatusUtil),
  failureReason: Proto.optionalString(11),
  genres: Proto.optionalObject(5, AudioGenreListUpdate),
  moods: Proto.optionalObject(12, AudioStringListUpdate),
  tempos: Proto.optionalObject(13, AudioStringListUpdate),
  ageRating: Proto.optionalStringEnum(9, AudioAgeRatingUtil),
  contentUsageRatings: Proto.optionalObject(18, AudioContentUsageRatingListUpdate),
  recordingType: Proto.optionalStringEnum(6, AudioRecordingTypeUtil),
  localizedMetadata: Proto.stringObjectMap(4, AudioLocalizedMetadataUpdate),
  reviewStatus: Proto.optionalStringEnum(7, AudioReviewStatusUtil),
  segmentLocked: Proto.optionalBoolean(8),
  countryRestrictionList: Proto.optionalObject(15, AudioStringListUpdate),
  canAiTrain: Proto.optionalBoolean(17),
  fingerprintingStatus: Proto.optionalStringEnum(19, AudioFingerprintingStatusUtil),
  copyrightMatches: Proto.optionalObject(20, AudioCopyrightMatchListUpdate),
  artist: Proto.optionalObject(23, AudioStringListUpdate),
  aiGenerated: Proto.optionalBoolean(24),
}));
export type UpdateAudioRequest = Proto.Infer<typeof UpdateAudioRequest>;

/**
 * Gives the status a fixed set of values on update, while AudioRecord.status is a plain string.
 * Code that copies a status from a record into an update therefore has to convert it or check it
 * first.
 */
export const AudioStatusUtil = Proto.createEnumUtil(4, { offset: 1 });
export type AudioStatus = Proto.Infer<typeof AudioStatusUtil>;

/**
 * ADD is set to 1, and TypeScript counts on from there, so REMOVE is 2 and SET is 3. Inserting a
 * member between them would renumber the later ones; put new members at the end.
 */
export enum AudioListUpdateOp {
  ADD = 1,
  REMOVE,
  SET,
}
export const AudioListUpdateOpUtil = Proto.createEnumUtil(AudioListUpdateOp, { jsonNames: true });

/**
 * Describes a change to a list and not the list itself. With the keywords calm and piano in place,
 * dropping calm takes a REMOVE with that one value, while a SET has to name piano, the value to
 * keep.
 */
export const AudioStringListUpdate = Proto.createMessage(() => ({
  op: Proto.requiredStringEnum("op", 1, AudioListUpdateOpUtil),
  values: Proto.repeatedString("values", 2),
}));
export type AudioStringListUpdate = Proto.Infer<typeof AudioStringListUpdate>;

/**
 * Follows the string version, but its list is called genres and not values, so code written for
 * all the list updates cannot read one common property name.
 */
export const AudioGenreListUpdate = Proto.createMessage(() => ({
  op: Proto.requiredStringEnum("op", 1, AudioListUpdateOpUtil),
  genres: Proto.repeatedObject("genres", 2, AudioGenre),
}));
export type AudioGenreListUpdate = Proto.Infer<typeof AudioGenreListUpdate>;

/**
 * Objects are compared less simply than strings, but each rating here consists of a single type,
 * which is enough to identify it in a REMOVE.
 */
export const AudioContentUsageRatingListUpdate = Proto.createMessage(() => ({
  op: Proto.requiredStringEnum("op", 1, AudioListUpdateOpUtil),
  values: Proto.repeatedObject("values", 2, AudioContentUsageRating),
}));
export type AudioContentUsageRatingListUpdate = Proto.Infer<typeof AudioContentUsageRatingListUpdate>;

/**
 * A match has no id and no required field, so an entry to be removed can be described by nothing
 * except its optional values.
 */
export const AudioCopyrightMatchListUpdate = Proto.createMessage(() => ({
  op: Proto.requiredStringEnum("op", 1, AudioListUpdateOpUtil),
  values: Proto.repeatedObject("values", 2, AudioCopyrightMatch),
}));
export type AudioCopyrightMatchListUpdate = Proto.Infer<typeof AudioCopyrightMatchListUpdate>;

/**
 * The strings are given directly and the keywords as a list update, so one map entry can change a
 * title and add a keyword together. It is not interchangeable with AudioLocalizedMetadata, where
 * field 3 is the keyword list itself.
 */
export const AudioLocalizedMetadataUpdate = Proto.createMessage(() => ({
  title: Proto.optionalString(1),
  description: Proto.optionalString(2),
  keywords: Proto.optionalObject(3, AudioStringListUpdate),
  altText: Proto.optionalString(4),
}));
export type AudioLocalizedMetadataUpdate = Proto.Infer<typeof AudioLocalizedMetadataUpdate>;

export const UpdateAudioResponse = Proto.createMessage(() => ({
  audio: Proto.requiredObject(1, AudioRecord),
}));
export type UpdateAudioResponse = Proto.Infer<typeof UpdateAudioResponse>;

/**
 * Adding takes complete rules but removing takes just the key, so a caller need not know the rule
 * it takes away. The schema does not say which list wins when a key is in both, so keep them
 * apart. The audio field is an id string here, not a record.
 */
export const UpdateAudioAclRequest = Proto.createMessage(() => ({
  audio: Proto.requiredString(1),
  add: Proto.repeatedObject(2, KeyAccessRule),
  remove: Proto.repeatedObject(3, AccessKey),
  skipUnrestricted: Proto.optionalBoolean(4),
  extension: Proto.optionalString(5),
}));
export type UpdateAudioAclRequest = Proto.Infer<typeof UpdateAudioAclRequest>;

/**
 * Returns access rules and no AudioRecord, so a caller holding a record has to refresh its acl
 * from this list. An absent skippedUnrestricted is distinct from false.
 */
export const UpdateAudioAclResponse = Proto.createMessage(() => ({
  audio: Proto.requiredString(1),
  rules: Proto.repeatedObject(2, KeyAccessRule),
  skippedUnrestricted: Proto.optionalBoolean(3),
}));
export type UpdateAudioAclResponse = Proto.Infer<typeof UpdateAudioAclResponse>;
