// Deleting, moving and synchronising audio tracks, and the jobs that analyse them.

import * as Proto from "#base/proto/proto.ts";
import {
  AudioCopyrightMatch,
  AudioData,
  AudioFingerprintingStatusUtil,
  AudioRecord,
  AudioSegmentUtil,
} from "./audio_record.ts";

export const AudioDeletionModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AudioDeletionMode = Proto.Infer<typeof AudioDeletionModeUtil>;

/**
 * The mode is required, so a caller has to choose the kind of deletion each time. The timestamp
 * may be left out, and its unit is not given by the schema.
 */
export const DeleteAudioRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  mode: Proto.requiredStringEnum(2, AudioDeletionModeUtil),
  timestamp: Proto.optionalInt64(3),
}));
export type DeleteAudioRequest = Proto.Infer<typeof DeleteAudioRequest>;

export const DeleteAudioResponse = Proto.createMessage(() => ({}));
export type DeleteAudioResponse = Proto.Infer<typeof DeleteAudioResponse>;

/**
 * One mode and one timestamp apply to all the ids, so tracks that need different modes have to go
 * in separate requests. The list may also be empty as far as the schema is concerned.
 */
export const DeleteAudioBatchRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString(1),
  mode: Proto.requiredStringEnum(2, AudioDeletionModeUtil),
  timestamp: Proto.optionalInt64(3),
}));
export type DeleteAudioBatchRequest = Proto.Infer<typeof DeleteAudioBatchRequest>;

/**
 * The reply is empty, so it cannot report which ids were deleted and which were not.
 */
export const DeleteAudioBatchResponse = Proto.createMessage(() => ({}));
export type DeleteAudioBatchResponse = Proto.Infer<typeof DeleteAudioBatchResponse>;

/**
 * There is no mode here, unlike in DeleteAudioRequest, so the caller cannot say which kind of
 * deletion is being undone.
 */
export const RestoreAudioRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  timestamp: Proto.optionalInt64(2),
}));
export type RestoreAudioRequest = Proto.Infer<typeof RestoreAudioRequest>;

export const RestoreAudioResponse = Proto.createMessage(() => ({}));
export type RestoreAudioResponse = Proto.Infer<typeof RestoreAudioResponse>;

export const RestoreAudioBatchRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString(1),
  timestamp: Proto.optionalInt64(2),
}));
export type RestoreAudioBatchRequest = Proto.Infer<typeof RestoreAudioBatchRequest>;

export const RestoreAudioBatchResponse = Proto.createMessage(() => ({}));
export type RestoreAudioBatchResponse = Proto.Infer<typeof RestoreAudioBatchResponse>;

/**
 * The request names one brand and two users, so it can express a change of user but not a change
 * of brand. CopyAudioRequest is the one that takes a target brand.
 */
export const TransferAudioRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  brand: Proto.requiredString(2),
  fromUser: Proto.requiredString(3),
  toUser: Proto.requiredString(4),
}));
export type TransferAudioRequest = Proto.Infer<typeof TransferAudioRequest>;

export const TransferAudioResponse = Proto.createMessage(() => ({}));
export type TransferAudioResponse = Proto.Infer<typeof TransferAudioResponse>;

/**
 * Just the destination is given, as a brand and a user. The source is known by its id alone.
 */
export const CopyAudioRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  toBrand: Proto.requiredString(2),
  toUser: Proto.requiredString(3),
  segment: Proto.optionalStringEnum(4, AudioSegmentUtil),
  extension: Proto.optionalString(5),
}));
export type CopyAudioRequest = Proto.Infer<typeof CopyAudioRequest>;

/**
 * The reply brings back a full record, so the caller can go on with the audio without asking for
 * it again. The replies for transfer, deletion and restoring are empty.
 */
export const CopyAudioResponse = Proto.createMessage(() => ({ audio: Proto.requiredObject(1, AudioRecord) }));
export type CopyAudioResponse = Proto.Infer<typeof CopyAudioResponse>;

export const GetAudioDataRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type GetAudioDataRequest = Proto.Infer<typeof GetAudioDataRequest>;

export const GetAudioDataResponse = Proto.createMessage(() => ({ data: Proto.requiredObject(1, AudioData) }));
export type GetAudioDataResponse = Proto.Infer<typeof GetAudioDataResponse>;

/**
 * The sync id is separate from the data and required beside it. The ignoreFiles flag is required
 * too, so a caller has to state its choice and cannot rely on a default.
 */
export const SyncAudioDataRequest = Proto.createMessage(() => ({
  syncId: Proto.requiredString(1),
  data: Proto.requiredObject(2, AudioData),
  ignoreFiles: Proto.requiredBoolean(3),
}));
export type SyncAudioDataRequest = Proto.Infer<typeof SyncAudioDataRequest>;

export const SyncAudioDataResponse = Proto.createMessage(() => ({}));
export type SyncAudioDataResponse = Proto.Infer<typeof SyncAudioDataResponse>;

export const GetBeatMarkersRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  accessToken: Proto.optionalString(2),
  extension: Proto.optionalString(3),
}));
export type GetBeatMarkersRequest = Proto.Infer<typeof GetBeatMarkersRequest>;

export const BeatMarkersStatusUtil = Proto.createEnumUtil(3, { offset: 1 });
export type BeatMarkersStatus = Proto.Infer<typeof BeatMarkersStatusUtil>;

/**
 * The status is required and the list may be empty, so read the status first: an empty list alone
 * does not tell whether the work is finished. BeatMarker is declared below and is reached when the
 * field function runs.
 */
export const GetBeatMarkersResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, BeatMarkersStatusUtil),
  beatMarkers: Proto.repeatedObject(2, BeatMarker),
}));
export type GetBeatMarkersResponse = Proto.Infer<typeof GetBeatMarkersResponse>;

/**
 * The time is in seconds and can be fractional, while the position is a whole number. A caller
 * that works in milliseconds has to multiply, so 1.25 becomes 1250.
 */
export const BeatMarker = Proto.createMessage(() => ({
  timeInSeconds: Proto.requiredDouble(1),
  position: Proto.requiredInt32(2),
}));
export type BeatMarker = Proto.Infer<typeof BeatMarker>;

/**
 * The job id is required, so a result can be matched to its job without relying on order. An empty
 * list of matches should be read together with the status.
 */
export const AudioFingerprintingResult = Proto.createMessage(() => ({
  jobId: Proto.requiredString(6),
  fingerprintingStatus: Proto.requiredStringEnum(7, AudioFingerprintingStatusUtil),
  copyrightMatches: Proto.repeatedObject(8, AudioCopyrightMatch),
}));
export type AudioFingerprintingResult = Proto.Infer<typeof AudioFingerprintingResult>;

/**
 * This oneof has a function body so that the shared fields can be built once and spread into the
 * variants. A further variant goes into the returned array with its own type and number, and gets
 * the same id, token and extension by spreading common.
 */
export const ProcessAudioRequest = Proto.createOneof("type", () => {
  const common = {
    id: Proto.requiredString(31),
    accessToken: Proto.optionalString(32),
    extension: Proto.optionalString(33),
  };
  return [{ type: Proto.constantString(1, "ENHANCE_AUDIO"), ...common }];
});
export type ProcessAudioRequest = Proto.Infer<typeof ProcessAudioRequest>;

export const ProcessAudioResponse = Proto.createMessage(() => ({
  audio: Proto.requiredObject(1, AudioRecord),
}));
export type ProcessAudioResponse = Proto.Infer<typeof ProcessAudioResponse>;

export const StartAudioProcessingRequest = Proto.createMessage(() => ({
  audioProcessingEventBatch: Proto.requiredObject(1, AudioProcessingEventBatch),
}));
export type StartAudioProcessingRequest = Proto.Infer<typeof StartAudioProcessingRequest>;

/**
 * Each variant handles a list of audio ids with a list of access tokens beside it. Nothing in the
 * schema makes the lists equally long, so code that pairs them by index has to check the lengths.
 * The field numbers differ between variants, 1 and 2 against 51 and 52, so they cannot be copied
 * across.
 */
export const AudioProcessingEventBatch = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "LOUDNESS_ANALYSIS_REQUEST"),
    audioIds: Proto.repeatedString(1),
    accessTokens: Proto.repeatedString(2),
  },
  {
    type: Proto.constantString(3, "SPEECH_DETECTION_REQUEST"),
    audioIds: Proto.repeatedString(51),
    accessTokens: Proto.repeatedString(52),
  },
]);
export type AudioProcessingEventBatch = Proto.Infer<typeof AudioProcessingEventBatch>;

/**
 * The request takes a batch of ids and the reply a list of jobs, so use the audioId on each job to
 * match them and do not count on equal order or length.
 */
export const StartAudioProcessingResponse = Proto.createMessage(() => ({
  jobs: Proto.repeatedObject(1, AudioProcessingJob),
}));
export type StartAudioProcessingResponse = Proto.Infer<typeof StartAudioProcessingResponse>;

/**
 * The job id and the failure reason are both optional, so check the status before using either. A
 * job without an id cannot be matched to an AudioFingerprintingResult or an AudioJobFileRequest,
 * which both require one.
 */
export const AudioProcessingJob = Proto.createMessage(() => ({
  audioId: Proto.requiredString(1),
  jobStatus: Proto.requiredStringEnum(2, AudioJobStatusUtil),
  jobId: Proto.optionalString(3),
  failureReason: Proto.optionalString(4),
}));
export type AudioProcessingJob = Proto.Infer<typeof AudioProcessingJob>;

export const AudioJobStatusUtil = Proto.createEnumUtil(2);
export type AudioJobStatus = Proto.Infer<typeof AudioJobStatusUtil>;

/**
 * The variant is told by requestType here, not by type as in the other oneofs of this module, so
 * shared code that switches on type will not work with it. Both the job and the file's URI are
 * required.
 */
export const AudioJobFileRequest = Proto.createOneof("requestType", () => [
  {
    requestType: Proto.constantString(1, "AUDIO_FILE"),
    jobId: Proto.requiredString(31),
    fileUri: Proto.requiredString(32),
  },
]);
export type AudioJobFileRequest = Proto.Infer<typeof AudioJobFileRequest>;

export const AudioJobFileResponse = Proto.createMessage(() => ({}));
export type AudioJobFileResponse = Proto.Infer<typeof AudioJobFileResponse>;
