// The renditions of an audio track, and its licensing.

import * as Proto from "#base/proto/proto.ts";

/**
 * Describes one audio track with its playable files, cover images, licensing and an optional
 * access token. AudioFile is the root and the other messages hang off it; its body is a function
 * because it names schemas declared below it. Apart from the id and the two lists, which may be
 * empty, its fields are optional, so a reader should take a missing aiGenerated or hasVocals as
 * not stated, not as false.
 */
export const AudioFile = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  importStatus: Proto.optionalString("importStatus", 7),
  files: Proto.repeatedObject("files", 2, AudioRendition),
  licensing: Proto.optionalStringEnum("licensing", 5, AudioLicensingUtil),
  licenseScope: Proto.optionalObject("licenseScope", 11, AudioLicenseScope),
  durationSeconds: Proto.optionalDouble("durationSeconds", 8),
  albumCover: Proto.repeatedObject("albumCover", 6, AudioAlbumCover),
  title: Proto.optionalString("title", 4),
  recordingType: Proto.optionalStringEnum("recordingType", 10, AudioRecordingTypeUtil),
  accessToken: Proto.optionalObject("accessToken", 9, ResourceAccessToken),
  audioSource: Proto.optionalStringEnum("audioSource", 12, AudioSourceUtil),
  aiGenerated: Proto.optionalBoolean("aiGenerated", 13),
  hasVocals: Proto.optionalBoolean("hasVocals", 14),
}));
export type AudioFile = Proto.Infer<typeof AudioFile>;

export const AudioRendition = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  qualityMetadata: Proto.optionalObject("qualityMetadata", 2, AudioQualityMetadata),
}));
export type AudioRendition = Proto.Infer<typeof AudioRendition>;

/**
 * An unknown container is expressed by leaving qualityMetadata off the rendition, because
 * container is required once this object exists.
 */
export const AudioQualityMetadata = Proto.createMessage(() => ({
  container: Proto.requiredStringEnum(1, AudioContainerUtil),
}));
export type AudioQualityMetadata = Proto.Infer<typeof AudioQualityMetadata>;

export const AudioContainerUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AudioContainer = Proto.Infer<typeof AudioContainerUtil>;

export const AudioAlbumCover = Proto.createMessage(() => ({
  width: Proto.requiredInt32(1),
  height: Proto.requiredInt32(2),
  url: Proto.requiredString(3),
}));
export type AudioAlbumCover = Proto.Infer<typeof AudioAlbumCover>;

export const AudioLicenseScope = Proto.createMessage(() => ({
  nonlicensableReason: Proto.optionalStringEnum(1, AudioNonlicensableReasonUtil),
  youtubeLicensable: Proto.requiredBoolean(2),
}));
export type AudioLicenseScope = Proto.Infer<typeof AudioLicenseScope>;

export const AudioSourceUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AudioSource = Proto.Infer<typeof AudioSourceUtil>;

/**
 * The expiry belongs to the token alone; a rendition's url has no expiry field of its own.
 */
export const ResourceAccessToken = Proto.createMessage(() => ({
  token: Proto.requiredString(1),
  expiry: Proto.requiredInt64(2),
}));
export type ResourceAccessToken = Proto.Infer<typeof ResourceAccessToken>;

export const AudioLicensingUtil = Proto.createEnumUtil(3, { offset: 1 });
export type AudioLicensing = Proto.Infer<typeof AudioLicensingUtil>;

/**
 * The one enum helper here that passes unproducible. Its list names 3, so check that entry
 * whenever the count or the offset changes.
 */
export const AudioRecordingTypeUtil = Proto.createEnumUtil(3, { offset: 1, unproducible: [3] });
export type AudioRecordingType = Proto.Infer<typeof AudioRecordingTypeUtil>;

export const AudioNonlicensableReasonUtil = Proto.createEnumUtil(6, { offset: 1 });
export type AudioNonlicensableReason = Proto.Infer<typeof AudioNonlicensableReasonUtil>;
