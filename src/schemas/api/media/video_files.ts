// The renditions and adaptive streams of a video.

import * as Proto from "#base/proto/proto.ts";

/**
 * Describes a video as one record that gathers its plain renditions, its separate DASH video and
 * audio streams, its still images and its licensing details. The top-level message points down to
 * the smaller ones, which are resolved late through callbacks because they are declared after it.
 * Video and audio streams share one set of fields and can also be handled together as a union told
 * apart by its type. Lists may be empty and many fields are optional, so a reader has to choose
 * among whatever sources are present.
 */
export const VideoFile = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  title: Proto.optionalString("title", 19),
  importStatus: Proto.optionalString("importStatus", 11),
  processingTasksPending: Proto.optionalBoolean("processingTasksPending", 20),
  files: Proto.repeatedObject("files", 2, VideoRendition),
  dashVideoFiles: Proto.repeatedObject("dashVideoFiles", 12, DashVideoStream),
  dashAudioFiles: Proto.repeatedObject("dashAudioFiles", 13, DashAudioStream),
  width: Proto.requiredInt32("width", 3),
  height: Proto.requiredInt32("height", 4),
  durationSeconds: Proto.optionalDouble("durationSeconds", 9),
  posterframes: Proto.repeatedObject("posterframes", 17, VideoPosterframe),
  videoTimelines: Proto.repeatedObject("videoTimelines", 10, VideoTimeline),
  contentType: Proto.optionalString("contentType", 7),
  source: Proto.optionalString("source", 16),
  hlsManifestUrl: Proto.optionalString("hlsManifestUrl", 21),
  dashManifestUrl: Proto.optionalString("dashManifestUrl", 22),
  modifiers: Proto.repeatedStringEnum("modifiers", 14, VideoModifierUtil),
  licensing: Proto.optionalStringEnum("licensing", 18, VideoLicensingUtil),
  licensedVideoId: Proto.optionalString("licensedVideoId", 23),
  accessToken: Proto.optionalObject("accessToken", 15, VideoAccessToken),
  isStackedMask: Proto.optionalBoolean("isStackedMask", 24),
  aiGenerated: Proto.optionalBoolean("aiGenerated", 25),
  recolorableColors: Proto.repeatedString("recolorableColors", 26),
}));
export type VideoFile = Proto.Infer<typeof VideoFile>;

export const VideoRendition = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  urlExpiry: Proto.optionalInt64("urlExpiry", 7),
  width: Proto.requiredInt32("width", 4),
  height: Proto.requiredInt32("height", 5),
  quality: Proto.optionalString("quality", 2),
  container: Proto.requiredStringEnum("container", 6, VideoContainerUtil),
  watermarked: Proto.requiredBoolean("watermarked", 3),
  frameRate: Proto.optionalDouble("frameRate", 8),
  fileSizeBytes: Proto.optionalInt64("fileSizeBytes", 9),
}));
export type VideoRendition = Proto.Infer<typeof VideoRendition>;

/**
 * Shared by plain renditions and DASH video streams, so a change to its members affects both.
 */
export const VideoContainerUtil = Proto.createEnumUtil(4, { offset: 1 });
export type VideoContainer = Proto.Infer<typeof VideoContainerUtil>;

/**
 * A function rather than a constant, so that ByteRange, declared further down, is read only when a
 * stream schema is built. Its numbers run from 50 to 57, which leaves the low ones free for fields
 * of a single stream kind.
 */
const dashStreamFields = () => ({
  bandwidth: Proto.requiredInt32(50),
  codec: Proto.requiredString(51),
  initRange: Proto.requiredObject(52, ByteRange),
  indexRange: Proto.requiredObject(53, ByteRange),
  url: Proto.requiredString(54),
  hlsManifestUrl: Proto.optionalString(56),
  urlExpiry: Proto.optionalInt64(55),
  fileSizeBytes: Proto.optionalInt64(57),
});

/**
 * The 1 beside the type marks the variant and does not clash with width, which is also field 1:
 * variant numbers and field numbers are counted apart.
 */
export const DashVideoStream = Proto.createMessage(() => ({
  type: Proto.constantString(1, "VIDEO_FILE"),
  ...dashStreamFields(),
  width: Proto.requiredInt32(1),
  height: Proto.requiredInt32(2),
  watermarked: Proto.requiredBoolean(3),
  container: Proto.requiredStringEnum(4, VideoContainerUtil),
  frameRate: Proto.optionalDouble(5),
}));
export type DashVideoStream = Proto.Infer<typeof DashVideoStream>;

export const DashAudioStream = Proto.createMessage(() => ({
  type: Proto.constantString(2, "AUDIO_FILE"),
  ...dashStreamFields(),
}));
export type DashAudioStream = Proto.Infer<typeof DashAudioStream>;

/**
 * The two variants must keep different type strings and numbers, here 1 and 2, since these decide
 * which schema applies.
 */
export const DashStream = Proto.createOneof("type", () => [DashVideoStream, DashAudioStream]);
export type DashStream = Proto.Infer<typeof DashStream>;

/**
 * Both ends are inclusive, so the length is end minus start plus one: 0 to 99 covers 100 bytes,
 * and equal offsets mean one byte.
 */
export const ByteRange = Proto.createMessage(() => ({
  startOffsetIncl: Proto.requiredInt64(1),
  endOffsetIncl: Proto.requiredInt64(2),
}));
export type ByteRange = Proto.Infer<typeof ByteRange>;

export const VideoPosterframe = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  startUs: Proto.optionalInt64(2),
  fileSizeBytes: Proto.optionalInt64(3),
}));
export type VideoPosterframe = Proto.Infer<typeof VideoPosterframe>;

/**
 * Describes a grid of tiles behind one URL. The tile count is sent separately from columns and
 * rows, and the schema does not force it to equal their product.
 */
export const VideoTimeline = Proto.createMessage(() => ({
  tileWidth: Proto.requiredInt32(1),
  tileHeight: Proto.requiredInt32(2),
  numTiles: Proto.requiredInt32(7),
  numCols: Proto.requiredInt32(3),
  numRows: Proto.requiredInt32(4),
  secondsPerTile: Proto.requiredDouble(5),
  url: Proto.requiredString(6),
  urlExpiry: Proto.optionalInt64(8),
  fileSizeBytes: Proto.optionalInt64(9),
}));
export type VideoTimeline = Proto.Infer<typeof VideoTimeline>;

/**
 * Values after the first are implicit, so removing APP would shift AUDIO_ENHANCE from 3 to 2.
 */
export enum VideoModifier {
  PROCESSED = 1,
  APP,
  AUDIO_ENHANCE,
}
export const VideoModifierUtil = Proto.createEnumUtil(VideoModifier, {
  jsonNames: true,
  unproducible: [VideoModifier.APP],
});

export const VideoLicensingUtil = Proto.createEnumUtil(3, { offset: 1 });
export type VideoLicensing = Proto.Infer<typeof VideoLicensingUtil>;

export const VideoAccessToken = Proto.createMessage(() => ({
  token: Proto.requiredString("token", 1),
  expiry: Proto.requiredInt64("expiry", 2),
}));
export type VideoAccessToken = Proto.Infer<typeof VideoAccessToken>;
