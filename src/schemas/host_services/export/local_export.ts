/*
 * Declares the messages and the method table by which a page has a design exported on the user's
 * machine. A page can ask for the supported media types and the capabilities, both optional
 * methods that take `Empty`, and hands the design to `localExport2`, the one required method. That
 * call answers with a single `LocalExportResult`, whose tag tells success, error, lack of support
 * and cancellation apart. Two further methods are declared as unserved and have only a number. The
 * numeric enums are each paired with a helper that the message fields use.
 */
import * as Proto from "#base/proto/proto.ts";
import { DocumentContentSummary } from "#schemas/api/document/content_summary.ts";
import { ExportFormatSpec } from "#schemas/api/export/export_format.ts";
import { RenderSpec } from "#schemas/api/export/render_spec.ts";
import { FontFamilyFiles } from "#schemas/api/font/font_files.ts";
import { AudioFile } from "#schemas/api/media/audio_files.ts";
import { EmbedRecord } from "#schemas/api/media/embed.ts";
import { MediaFileSet } from "#schemas/api/media/media_files.ts";
import { BlueprintFile, CodeletFile, SceneFile } from "#schemas/api/media/resource_files.ts";
import { VideoFile } from "#schemas/api/media/video_files.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod, unservedMethod } from "../declaration.ts";

/**
 * Only the first member has a written value and the rest count up from it, so `PDF` is 2 and
 * `MPEG` is 6. Add new members at the end: one inserted after `PNG` would shift every later
 * number.
 */
export enum LocalExportMediaType {
  PNG = 1,
  PDF,
  JPG,
  PPTX,
  ANIMATED_GIF,
  MPEG,
}
/**
 * Built from the enum itself, so a new member needs no second list here. The field that uses it is
 * `supportedMediaTypes`.
 */
export const LocalExportMediaTypeUtil = Proto.createEnumUtil(LocalExportMediaType, { jsonNames: true });

/**
 * Starts at 1, which leaves 0 without a member, as do the other enums here.
 */
export enum LocalExportErrorCode {
  UNKNOWN_LOCAL_EXPORT_ERROR = 1,
  STORAGE_PERMISSIONS_REQUIRED_LOCAL_EXPORT_ERROR,
}
export const LocalExportErrorCodeUtil = Proto.createEnumUtil(LocalExportErrorCode, { jsonNames: true });

/**
 * A coarser label that goes with an error code. HTTP failures are split by status class, and
 * `OTHER` sits in the middle as 7, so later additions belong after `NOT_ENOUGH_SPACE`, which is 9.
 */
export enum LocalExportErrorCategory {
  GRAPHICS = 1,
  FILE,
  HTTP_4XX,
  HTTP_5XX,
  OFFLINE,
  OOM,
  OTHER,
  CODEC,
  NOT_ENOUGH_SPACE,
}
/**
 * `NOT_ENOUGH_SPACE` stays in the enum, which keeps its number taken, but is marked as a value
 * that is not to be produced.
 */
export const LocalExportErrorCategoryUtil = Proto.createEnumUtil(LocalExportErrorCategory, {
  jsonNames: true,
  unproducible: [LocalExportErrorCategory.NOT_ENOUGH_SPACE],
});

/**
 * Used only as the optional `reason` of a `NOT_SUPPORTED` result, so a reader must also handle
 * that result without a reason.
 */
export enum NveUnsupportedReason {
  NVE_MEDIA_UNSUPPORTED = 1,
  NVE_MEDIA_PROBE_FAILURE,
  NVE_MEDIA_PROBE_UNAVAILABLE,
  NVE_OUTPUT_UNSUPPORTED,
}
export const NveUnsupportedReasonUtil = Proto.createEnumUtil(NveUnsupportedReason, { jsonNames: true });

/**
 * All three fields are required, so attribution is given whole or, since `LocalExport2Request`
 * makes it optional, not at all.
 */
export const YoutubeAttribution = Proto.createMessage(() => ({
  templateId: Proto.requiredString(1),
  editable: Proto.requiredBoolean(2),
  tailored: Proto.requiredBoolean(3),
}));
export type YoutubeAttribution = Proto.Infer<typeof YoutubeAttribution>;

/** A whole design, with every file that drawing it takes. */
export const LocalExport2Request = Proto.createMessage(() => ({
  documentContentSummary: Proto.requiredObject(1, DocumentContentSummary),
  documentContentBlob: Proto.requiredString(2),
  pageCount: Proto.requiredInt32(3),
  renderSpec: Proto.requiredObject(4, RenderSpec),
  outputSpec: Proto.requiredObject(5, ExportFormatSpec),
  mediaMap: Proto.repeatedObject(6, MediaFileSet),
  videoFiles: Proto.repeatedObject(7, VideoFile),
  audioFiles: Proto.repeatedObject(8, AudioFile),
  fontFiles: Proto.repeatedObject(9, FontFamilyFiles),
  embeds: Proto.repeatedObject(10, EmbedRecord),
  fontFallbackFamily: Proto.optionalString(11),
  fontFallbackCssUrl: Proto.optionalString(12),
  analyticsSource: Proto.optionalString(13),
  sceneFiles: Proto.repeatedObject(14, SceneFile),
  blueprintFiles: Proto.repeatedObject(15, BlueprintFile),
  preferNativeVideoEngine: Proto.optionalBoolean(16),
  fontFallbackWithEmojisCssUrl: Proto.optionalString(17),
  containsAiGeneratedMedia: Proto.optionalBoolean(18),
  forceNativeVideoEngine: Proto.optionalBoolean(19),
  codelets: Proto.repeatedObject(20, CodeletFile),
  youtubeAttribution: Proto.optionalObject(21, YoutubeAttribution),
  supportsNveFallbackResponse: Proto.optionalBoolean(22),
  supportsNveOutputFallbackReason: Proto.optionalBoolean(23),
}));
/**
 * The first five fields are required and describe the design and the wanted output; all later ones
 * are optional or repeated. A design without video, for example, simply has an empty `videoFiles`.
 */
export type LocalExport2Request = Proto.Infer<typeof LocalExport2Request>;

/**
 * Each field passes its own key as text before the number, unlike the number-first form used in
 * the request, so renaming a property means changing the text too. Numbers are again per case: 3
 * is `fileToken` in `RESULT` and `category` in `ERROR`.
 */
export const LocalExportResult = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "RESULT", 1, "RESULT"),
    fileToken: Proto.requiredString("fileToken", 3),
    thumbnailUrl: Proto.requiredString("thumbnailUrl", 4),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    code: Proto.requiredStringEnum("code", 1, LocalExportErrorCodeUtil),
    message: Proto.requiredString("message", 2),
    category: Proto.optionalStringEnum("category", 3, LocalExportErrorCategoryUtil),
  },
  {
    type: Proto.constantString("type", "NOT_SUPPORTED", 3, "NOT_SUPPORTED"),
    reason: Proto.optionalStringEnum("reason", 5, NveUnsupportedReasonUtil),
    unsupportedFeatures: Proto.repeatedString("unsupportedFeatures", 6),
  },
  { type: Proto.constantString("type", "CANCELLED", 4, "CANCELLED") },
]);
/**
 * A failed export can arrive as an ordinary value, so a caller has to check `type` before using
 * `fileToken`. `CANCELLED` is a case of its own and carries no error code.
 */
export type LocalExportResult = Proto.Infer<typeof LocalExportResult>;

export const GetSupportedMediaTypesResponse = Proto.createMessage(() => ({
  supportedMediaTypes: Proto.repeatedStringEnum("supportedMediaTypes", 1, LocalExportMediaTypeUtil),
}));
export type GetSupportedMediaTypesResponse = Proto.Infer<typeof GetSupportedMediaTypesResponse>;

/**
 * Number 3 is skipped. The capabilities numbered 8 to 10 are optional, unlike the earlier ones, so
 * an answer that says nothing about them is still valid.
 */
export const ExportCapabilities = Proto.createMessage(() => ({
  audio: Proto.requiredBoolean(1),
  hostedVideo: Proto.requiredBoolean(2),
  sceneRendering: Proto.requiredBoolean(4),
  areaExportCap: Proto.requiredBoolean(5),
  videoAsSeparatePages: Proto.requiredBoolean(6),
  multiSceneRendering: Proto.requiredBoolean(7),
  nativeVideoEngine: Proto.optionalBoolean(8),
  aiGeneratedMediaTagging: Proto.optionalBoolean(9),
  youtubeAttributionTagging: Proto.optionalBoolean(10),
}));
/**
 * For the optional capabilities, a missing value is not the same as an explicit `false`; a reader
 * has to decide how to treat it.
 */
export type ExportCapabilities = Proto.Infer<typeof ExportCapabilities>;

/** Exports a design on the user's computer. The page saves the result through `DownloadService`. */
export const LocalExportService = declareHostService(
  "LocalExportService",
  { key: "localExport", tag: 4 },
  {
    getSupportedMediaTypes: optionalMethod(4, Empty, GetSupportedMediaTypesResponse),
    getExportCapabilities: optionalMethod(6, Empty, ExportCapabilities),
    cancelAllVideoExports: unservedMethod(7),
    localExport2: requiredMethod(8, LocalExport2Request, LocalExportResult),
    checkNveDocumentSupport: unservedMethod(9),
  },
);
