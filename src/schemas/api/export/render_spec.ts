// Which design a render draws, and with what options.

import * as Proto from "#base/proto/proto.ts";

/**
 * Media and video each have separate switches for pending and failed items, while embeds have a
 * switch for pending ones alone. The flag preferWatermarkedMedia passes an extra argument, true,
 * which the other booleans here do not, so keep it when editing that line. An empty pages list
 * passes the schema, so code reading it needs a rule for that case.
 */
export const RenderSpec = Proto.createMessage(() => ({
  content: Proto.requiredObject("content", 1, RenderContent),
  bleed: Proto.optionalObject("bleed", 2, BleedSpec),
  crops: Proto.requiredBoolean("crops", 3),
  mediaQuality: Proto.requiredStringEnum("mediaQuality", 4, RenderMediaQualityUtil),
  mediaDpi: Proto.requiredInt32("mediaDpi", 5),
  preferWatermarkedMedia: Proto.requiredBoolean("preferWatermarkedMedia", 10, true),
  allowUrlDeniedMedia: Proto.requiredBoolean("allowUrlDeniedMedia", 26),
  includePendingMedia: Proto.requiredBoolean("includePendingMedia", 13),
  includeFailedMedia: Proto.requiredBoolean("includeFailedMedia", 23),
  includePendingVideo: Proto.requiredBoolean("includePendingVideo", 18),
  includeFailedVideo: Proto.requiredBoolean("includeFailedVideo", 29),
  includePendingEmbeds: Proto.requiredBoolean("includePendingEmbeds", 16),
  preventItemPageBreaks: Proto.requiredBoolean("preventItemPageBreaks", 21),
  preventUnprintable: Proto.requiredBoolean("preventUnprintable", 22),
  pages: Proto.repeatedInt32("pages", 6),
  watermark: Proto.requiredBoolean("watermark", 7),
  optOutOfAuthorMetadata: Proto.requiredBoolean("optOutOfAuthorMetadata", 11),
  flattenedPdf: Proto.requiredBoolean("flattenedPdf", 12),
  documentRenderRegion: Proto.optionalObject("documentRenderRegion", 20, DocumentRenderRegion),
  optOutOfUpscaling: Proto.requiredBoolean("optOutOfUpscaling", 19),
  preferLowerMediaQuality: Proto.requiredBoolean("preferLowerMediaQuality", 24),
  splitSheetPages: Proto.optionalBoolean("splitSheetPages", 25),
  sectionsAsPages: Proto.optionalBoolean("sectionsAsPages", 30),
  canvasRemovalSpec: Proto.optionalObject("canvasRemovalSpec", 27, CanvasRemovalSpec),
}));
export type RenderSpec = Proto.Infer<typeof RenderSpec>;

/**
 * A union with a single variant still carries its type field, so readers can switch on it and
 * further variants can be added. The variant number 1 and the id field's number 1 coexist, because
 * variants and their fields are numbered separately.
 */
export const RenderContent = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "DOCUMENT_REFERENCE", 1, "DOCUMENT_REFERENCE"),
    id: Proto.requiredString("id", 1),
    version: Proto.requiredInt32("version", 2),
    revision: Proto.optionalInt32("revision", 5),
    prefetch: Proto.requiredBoolean("prefetch", 3),
    signatureRequestId: Proto.optionalString("signatureRequestId", 6),
    extension: Proto.optionalString("extension", 4),
  },
]);
export type RenderContent = Proto.Infer<typeof RenderContent>;

export enum RenderMediaQuality {
  PRINT = 1,
  SCREEN,
}
export const RenderMediaQualityUtil = Proto.createEnumUtil(RenderMediaQuality, { jsonNames: true });

/**
 * Bleed can be absent in two ways: RenderSpec has no bleed object, or the object is there without
 * bleedMicrons. Sizes are whole microns, so 3 mm is 3000.
 */
export const BleedSpec = Proto.createMessage(() => ({
  bleedMicrons: Proto.optionalInt32("bleedMicrons", 1),
}));
export type BleedSpec = Proto.Infer<typeof BleedSpec>;

/**
 * The fixed variant gives a full rectangle. The responsive one gives just a centre and a height,
 * so code must check type before reading left, top or width. Height is number 4 in the first
 * variant and 2 in the second.
 */
export const DocumentRenderRegion = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "FIXED_RENDER_REGION", 1, "FIXED_RENDER_REGION"),
    left: Proto.requiredInt32("left", 1),
    top: Proto.requiredInt32("top", 2),
    width: Proto.requiredInt32("width", 3),
    height: Proto.requiredInt32("height", 4),
  },
  {
    type: Proto.constantString("type", "RESPONSIVE_RENDER_REGION", 2, "RESPONSIVE_RENDER_REGION"),
    center: Proto.requiredObject("center", 1, RenderRegionCenter),
    height: Proto.requiredInt32("height", 2),
  },
]);
export type DocumentRenderRegion = Proto.Infer<typeof DocumentRenderRegion>;

/**
 * A region is centred either on a comment, found by its id, or on a mention, which needs both user
 * and brand. The fields here give numbers without names, unlike those of DocumentRenderRegion
 * above.
 */
export const RenderRegionCenter = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "COMMENT_CENTER"), commentId: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "MENTION_CENTER"),
    user: Proto.requiredString(1),
    brand: Proto.requiredString(2),
  },
]);
export type RenderRegionCenter = Proto.Infer<typeof RenderRegionCenter>;

/**
 * The field that tells the variants apart is removalType, not type as in the other unions here.
 * Page numbers exist on REMOVE_PAGES alone, and that list may be empty, which is not the same
 * request as REMOVE_ALL.
 */
export const CanvasRemovalSpec = Proto.createOneof("removalType", () => [
  { removalType: Proto.constantString(1, "REMOVE_ALL") },
  { removalType: Proto.constantString(2, "REMOVE_PAGES"), pageNumbers: Proto.repeatedInt32(1) },
  { removalType: Proto.constantString(3, "REMOVE_CONTEXTUAL") },
]);
export type CanvasRemovalSpec = Proto.Infer<typeof CanvasRemovalSpec>;
