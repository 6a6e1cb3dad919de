// Calls that find and read audio tracks.

import * as Proto from "#base/proto/proto.ts";
import { AnnotationData, AnnotationSelector, ContentAnnotation } from "../document/annotation.ts";
import {
  AudioDeletionStatusUtil,
  AudioRecord,
  AudioSegmentUtil,
  AudioSourceKindUtil,
} from "./audio_record.ts";

/**
 * The requestType literal picks one of four shapes, so code has to narrow on it before it reads a
 * field that the shapes do not share. The field lists are built inside a function because they
 * name AudioLicenseContext and other constants declared further down, which would still be
 * uninitialised if they were read while this statement runs.
 */
export const FindAudioRequest = Proto.createOneof("requestType", () => {
  // Spread into all four variants, so a field added here reaches each of them and needs a number
  // that is free in each. Numbers 3, 4, 5 and 11 do not appear here; the requestType constants use
  // them.
  const common = {
    mintAudioUrls: Proto.requiredBoolean(1),
    withAudioFiles: Proto.requiredBoolean(2),
    licenseContext: Proto.optionalObject(6, AudioLicenseContext),
    locales: Proto.repeatedString(7),
    useCdn: Proto.requiredBoolean(8, true),
    includeLicenseScope: Proto.requiredBoolean(9),
    userAction: Proto.optionalStringEnum(10, AudioUserActionUtil),
    annotationSelectors: Proto.repeatedObject(12, AnnotationSelector),
    extensions: Proto.repeatedObject(13, AudioExtensionRef),
  };
  // From 31 up a number has meaning only within its variant: 35 is accessTokens for IDS, limit for
  // BRANDUSER and continuation for BRAND. IDS may leave restrictedAccess out, while the two brand
  // listings must state it. BRAND takes a list of segments, where IDS and BRANDUSER take at most
  // one.
  return [
    {
      requestType: Proto.constantString(3, "IDS"),
      ...common,
      ids: Proto.repeatedString(31),
      restrictedAccess: Proto.optionalBoolean(32),
      accessTokens: Proto.repeatedString(35),
      mintAccessTokens: Proto.requiredBoolean(34),
      includeRetained: Proto.requiredBoolean(36),
      segment: Proto.optionalStringEnum(37, AudioSegmentUtil),
    },
    {
      requestType: Proto.constantString(4, "BRANDUSER"),
      ...common,
      brand: Proto.requiredString(31),
      user: Proto.requiredString(32),
      restrictedAccess: Proto.requiredBoolean(33),
      segment: Proto.optionalStringEnum(37, AudioSegmentUtil),
      before: Proto.optionalInt64(38),
      after: Proto.optionalInt64(39),
      limit: Proto.requiredInt32(35),
      continuation: Proto.optionalString(36),
      listingContinuationParams: Proto.optionalObject(40, AudioListingContinuation),
    },
    {
      requestType: Proto.constantString(5, "SOURCE_ID"),
      ...common,
      source: Proto.requiredStringEnum(31, AudioSourceKindUtil),
      sourceId: Proto.requiredString(32),
    },
    {
      requestType: Proto.constantString(11, "BRAND"),
      ...common,
      brand: Proto.requiredString(31),
      restrictedAccess: Proto.requiredBoolean(32),
      segments: Proto.repeatedStringEnum(33, AudioSegmentUtil),
      limit: Proto.requiredInt32(34),
      continuation: Proto.optionalString(35),
    },
  ];
});
export type FindAudioRequest = Proto.Infer<typeof FindAudioRequest>;

/**
 * A structured position that BRANDUSER accepts beside its plain continuation string. Since id is
 * optional, a bare time is enough, but two tracks with the same time can be told apart only when
 * id is sent too.
 */
export const AudioListingContinuation = Proto.createMessage(() => ({
  time: Proto.requiredInt64(1),
  id: Proto.optionalString(2),
}));
export type AudioListingContinuation = Proto.Infer<typeof AudioListingContinuation>;

/**
 * One response shape serves all four request variants. A continuation can be sent back only
 * through BRANDUSER or BRAND, because IDS and SOURCE_ID have no field to take it.
 */
export const FindAudioResponse = Proto.createMessage(() => ({
  audios: Proto.repeatedObject(1, AudioRecord),
  continuation: Proto.optionalString(2),
  annotations: Proto.repeatedObject(3, ContentAnnotation),
}));
export type FindAudioResponse = Proto.Infer<typeof FindAudioResponse>;

/**
 * Callers either leave the whole context out or supply brand, user and document together;
 * licensedAudios may be empty.
 */
export const AudioLicenseContext = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  user: Proto.requiredString(2),
  document: Proto.requiredString(3),
  licensedAudios: Proto.repeatedString(4),
}));
export type AudioLicenseContext = Proto.Infer<typeof AudioLicenseContext>;

/**
 * Built from a count and an offset rather than from a TypeScript enum, so this module offers no
 * named members to write in code.
 */
export const AudioUserActionUtil = Proto.createEnumUtil(3, { offset: 1 });
export type AudioUserAction = Proto.Infer<typeof AudioUserActionUtil>;

/**
 * Pairs an extension with the track it belongs to, which a request for several ids needs.
 * GetAudioRequest already names its one track and so takes a bare extension string instead.
 */
export const AudioExtensionRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  extension: Proto.requiredString("extension", 2),
}));
export type AudioExtensionRef = Proto.Infer<typeof AudioExtensionRef>;

/**
 * Field numbers do not carry over from FindAudioRequest: useCdn is 9 here and 8 there, locales 8
 * and 7, licenseContext 5 and 6. Copying a field between the two requests means renumbering it.
 */
export const GetAudioRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  mintAudioUrls: Proto.requiredBoolean(2),
  withAudioFiles: Proto.requiredBoolean(3),
  accessToken: Proto.optionalString(7),
  mintAccessToken: Proto.requiredBoolean(6),
  includeRetained: Proto.requiredBoolean(11),
  licenseContext: Proto.optionalObject(5, AudioLicenseContext),
  locales: Proto.repeatedString(8),
  useCdn: Proto.requiredBoolean(9, true),
  annotationSelectors: Proto.repeatedObject(12, AnnotationSelector),
  extension: Proto.optionalString(13),
}));
export type GetAudioRequest = Proto.Infer<typeof GetAudioRequest>;

/**
 * Since audio is required, this shape cannot express a track that was not found; that outcome has
 * to reach the caller some other way.
 */
export const GetAudioResponse = Proto.createMessage(() => ({
  audio: Proto.requiredObject(1, AudioRecord),
  annotationData: Proto.optionalObject(2, AnnotationData),
}));
export type GetAudioResponse = Proto.Infer<typeof GetAudioResponse>;

/**
 * Matches GetAudioRequest in the numbers of the fields both have by the same name, but 13 is
 * userAction here and extension there. The accessTokens form a list of their own, with nothing in
 * the schema that ties a token to an entry of ids.
 */
export const GetAudioBatchRequest = Proto.createMessage(() => ({
  ids: Proto.repeatedString(1),
  mintAudioUrls: Proto.requiredBoolean(2),
  withAudioFiles: Proto.requiredBoolean(3),
  accessTokens: Proto.repeatedString(7),
  mintAccessTokens: Proto.requiredBoolean(6),
  includeRetained: Proto.requiredBoolean(11),
  licenseContext: Proto.optionalObject(5, AudioLicenseContext),
  locales: Proto.repeatedString(8),
  useCdn: Proto.requiredBoolean(9, true),
  includeLicenseScope: Proto.requiredBoolean(10),
  annotationSelectors: Proto.repeatedObject(12, AnnotationSelector),
  userAction: Proto.optionalStringEnum(13, AudioUserActionUtil),
  extensions: Proto.repeatedObject(14, AudioExtensionRef),
}));
export type GetAudioBatchRequest = Proto.Infer<typeof GetAudioBatchRequest>;

/**
 * There is no slot for an id that gave no result, so match the records to the request by
 * AudioRecord.id and not by position.
 */
export const GetAudioBatchResponse = Proto.createMessage(() => ({
  audios: Proto.repeatedObject(1, AudioRecord),
  annotations: Proto.repeatedObject(2, ContentAnnotation),
}));
export type GetAudioBatchResponse = Proto.Infer<typeof GetAudioBatchResponse>;

export const GetAudioWithDeletionStatusRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type GetAudioWithDeletionStatusRequest = Proto.Infer<typeof GetAudioWithDeletionStatusRequest>;

/**
 * Both fields are optional, unlike in GetAudioResponse, so a deletion status can be returned
 * without a record.
 */
export const GetAudioWithDeletionStatusResponse = Proto.createMessage(() => ({
  audio: Proto.optionalObject(1, AudioRecord),
  deletionStatus: Proto.optionalStringEnum(2, AudioDeletionStatusUtil),
}));
export type GetAudioWithDeletionStatusResponse = Proto.Infer<typeof GetAudioWithDeletionStatusResponse>;

export const GetAudioThemesRequest = Proto.createMessage(() => ({}));
export type GetAudioThemesRequest = Proto.Infer<typeof GetAudioThemesRequest>;

export const GetAudioThemesResponse = Proto.createMessage(() => ({
  themes: Proto.repeatedObject(1, AudioTheme),
}));
export type GetAudioThemesResponse = Proto.Infer<typeof GetAudioThemesResponse>;

/**
 * Holds bare ids and no AudioRecord, so a caller that wants titles or files needs a further
 * request.
 */
export const AudioTheme = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  ids: Proto.repeatedString(2),
}));
export type AudioTheme = Proto.Infer<typeof AudioTheme>;

/**
 * The limit carries 100 as an extra argument, which the limits in FindAudioRequest do not have.
 * Paging works by sending the continuation of one response in the next request.
 */
export const ListAudioIdsRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  user: Proto.requiredString(2),
  continuation: Proto.optionalString(3),
  limit: Proto.requiredInt32(4, 100),
}));
export type ListAudioIdsRequest = Proto.Infer<typeof ListAudioIdsRequest>;

/**
 * Wrapping the id in a message lets the listing gain more data per entry later without changing
 * the type of the audios field.
 */
export const AudioIdEntry = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AudioIdEntry = Proto.Infer<typeof AudioIdEntry>;

export const ListAudioIdsResponse = Proto.createMessage(() => ({
  audios: Proto.repeatedObject(1, AudioIdEntry),
  continuation: Proto.optionalString(2),
}));
export type ListAudioIdsResponse = Proto.Infer<typeof ListAudioIdsResponse>;
