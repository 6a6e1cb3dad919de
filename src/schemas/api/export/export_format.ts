// One output of an export: file format, destination and the options of that format.

import * as Proto from "#base/proto/proto.ts";
import { WebsiteFormat } from "./website_format.ts";

/**
 * The alternatives are built inside a function because they use constants declared further down,
 * such as ExportDestination and PdfIccProfileUtil. Evaluating them while this statement runs would
 * throw a ReferenceError, as those constants are not yet initialized.
 */
export const ExportFormatSpec = Proto.createOneof("type", () => {
  // These fields are spread into every alternative, so each format has a destination and may list
  // pages. An alternative must not reuse one of these names for a field of its own: the later
  // property would silently replace the shared one. Width and height are left out because their
  // numbers and whether they are required differ by format: width is 24 for PDF, 1 for JPG, 11 for
  // WEBP and 42 for DOCX.
  const common = {
    destination: Proto.requiredObject("destination", 4, ExportDestination),
    pages: Proto.repeatedInt32("pages", 5),
    takeJobSnapshot: Proto.optionalBoolean("takeJobSnapshot", 12),
  };
  // Whether an option is required depends on the format. MP4, WEBM, GIF and SCENE need width and
  // height, while PDF, JPG, PNG, WEBP and DOCX may omit them. MP4, WEBM and GIF need zipped and
  // splitPages, whereas for JPG, PNG, WEBP, SVG and CSV zipped is optional and splitPages does not
  // exist. The same option can also have another number in another format, such as zipped with 5
  // in JPG and 4 in PNG, so do not copy a line between formats without checking its number.
  return [
    {
      type: Proto.constantString("type", "PDF", 1, "PDF"),
      ...common,
      width: Proto.optionalInt32("width", 24),
      height: Proto.optionalInt32("height", 25),
      scaleFactor: Proto.optionalDouble("scaleFactor", 40),
      rasterizePages: Proto.requiredBoolean("rasterizePages", 1),
      rgbToCmykColorMappings: Proto.repeatedObject("rgbToCmykColorMappings", 2, RgbToCmykColorMapping),
      cmyk: Proto.requiredBoolean("cmyk", 3),
      outlineText: Proto.requiredBoolean("outlineText", 4),
      pdfX: Proto.requiredBoolean("pdfX", 5),
      iccProfile: Proto.optionalStringEnum("iccProfile", 6, PdfIccProfileUtil),
      password: Proto.optionalString("password", 36),
      sortReadingOrderByLayers: Proto.requiredBoolean("sortReadingOrderByLayers", 37),
      usePageNames: Proto.optionalBoolean("usePageNames", 38),
      preventPageBreaks: Proto.optionalBoolean("preventPageBreaks", 41),
    },
    {
      type: Proto.constantString("type", "JPG", 2, "JPG"),
      ...common,
      width: Proto.optionalInt32("width", 1),
      height: Proto.optionalInt32("height", 2),
      jpgQuality: Proto.optionalInt32("jpgQuality", 3),
      targetImageSizeKb: Proto.optionalInt32("targetImageSizeKb", 4),
      zipped: Proto.optionalBoolean("zipped", 5),
      usePageNames: Proto.optionalBoolean("usePageNames", 6),
      combineToSingleImage: Proto.optionalBoolean("combineToSingleImage", 7),
      dpi: Proto.optionalInt32("dpi", 37),
      preventPageBreaks: Proto.optionalBoolean("preventPageBreaks", 41),
      preventReflow: Proto.optionalBoolean("preventReflow", 45),
    },
    {
      type: Proto.constantString("type", "PNG", 3, "PNG"),
      ...common,
      width: Proto.optionalInt32("width", 1),
      height: Proto.optionalInt32("height", 2),
      optimizationStrategy: Proto.optionalStringEnum("optimizationStrategy", 3, PngOptimizationStrategyUtil),
      targetImageSizeKb: Proto.optionalInt32("targetImageSizeKb", 22),
      zipped: Proto.optionalBoolean("zipped", 4),
      usePageNames: Proto.optionalBoolean("usePageNames", 5),
      combineToSingleImage: Proto.optionalBoolean("combineToSingleImage", 6),
      omitExifMetadata: Proto.optionalBoolean("omitExifMetadata", 23),
      dpi: Proto.optionalInt32("dpi", 37),
      preventPageBreaks: Proto.optionalBoolean("preventPageBreaks", 41),
      preventReflow: Proto.optionalBoolean("preventReflow", 45),
    },
    {
      type: Proto.constantString("type", "WEBP", 39, "WEBP"),
      ...common,
      width: Proto.optionalInt32("width", 11),
      height: Proto.optionalInt32("height", 12),
      quality: Proto.optionalInt32("quality", 13),
      targetImageSizeKb: Proto.optionalInt32("targetImageSizeKb", 14),
      zipped: Proto.optionalBoolean("zipped", 15),
      usePageNames: Proto.optionalBoolean("usePageNames", 16),
      combineToSingleImage: Proto.optionalBoolean("combineToSingleImage", 18),
      dpi: Proto.optionalInt32("dpi", 40),
      preventPageBreaks: Proto.optionalBoolean("preventPageBreaks", 41),
      preventReflow: Proto.optionalBoolean("preventReflow", 45),
    },
    { type: Proto.constantString("type", "PPTX", 6, "PPTX"), ...common },
    {
      type: Proto.constantString("type", "MP4", 7, "MP4"),
      ...common,
      zipped: Proto.requiredBoolean("zipped", 7),
      splitPages: Proto.requiredBoolean("splitPages", 8),
      width: Proto.requiredInt32("width", 1),
      height: Proto.requiredInt32("height", 2),
      muted: Proto.optionalBoolean("muted", 3),
      fps: Proto.optionalInt32("fps", 4),
      minBitrateKbps: Proto.optionalInt32("minBitrateKbps", 33),
      maxFileSizeKb: Proto.optionalInt32("maxFileSizeKb", 34),
      startTime: Proto.optionalInt32("startTime", 5),
      duration: Proto.optionalInt32("duration", 6),
      audio: Proto.optionalObject("audio", 35, ExportAudioSpec),
    },
    {
      type: Proto.constantString("type", "WEBM", 11, "WEBM"),
      ...common,
      zipped: Proto.requiredBoolean("zipped", 7),
      splitPages: Proto.requiredBoolean("splitPages", 8),
      width: Proto.requiredInt32("width", 1),
      height: Proto.requiredInt32("height", 2),
      fps: Proto.optionalInt32("fps", 4),
      startTime: Proto.optionalInt32("startTime", 5),
      duration: Proto.optionalInt32("duration", 6),
    },
    {
      type: Proto.constantString("type", "GIF", 8, "GIF"),
      ...common,
      zipped: Proto.requiredBoolean("zipped", 5),
      splitPages: Proto.requiredBoolean("splitPages", 6),
      transparentBackground: Proto.requiredBoolean("transparentBackground", 7),
      width: Proto.requiredInt32("width", 1),
      height: Proto.requiredInt32("height", 2),
      fps: Proto.optionalInt32("fps", 3),
      speed: Proto.requiredDouble("speed", 4, 1),
    },
    {
      type: Proto.constantString("type", "SCENE", 18, "SCENE"),
      ...common,
      width: Proto.requiredInt32("width", 1),
      height: Proto.requiredInt32("height", 2),
      maxSpritesheetDimension: Proto.requiredInt32("maxSpritesheetDimension", 3),
      transparentBackground: Proto.requiredBoolean("transparentBackground", 31),
    },
    {
      type: Proto.constantString("type", "SVG", 9, "SVG"),
      ...common,
      zipped: Proto.optionalBoolean("zipped", 1),
      usePageNames: Proto.optionalBoolean("usePageNames", 2),
    },
    {
      type: Proto.constantString("type", "WEBSITE", 13, "WEBSITE"),
      ...common,
      websiteFormat: Proto.requiredObject("websiteFormat", 26, WebsiteFormat),
      documentStyle: Proto.optionalObject("documentStyle", 17, WebsiteDocumentStyle),
    },
    { type: Proto.constantString("type", "EMAIL", 32, "EMAIL"), ...common },
    {
      type: Proto.constantString("type", "DOCX", 14, "DOCX"),
      ...common,
      width: Proto.optionalInt32("width", 42),
      height: Proto.optionalInt32("height", 43),
    },
    {
      type: Proto.constantString("type", "CSV", 19, "CSV"),
      ...common,
      zipped: Proto.optionalBoolean("zipped", 1),
      usePageNames: Proto.optionalBoolean("usePageNames", 2),
      trimEmptyCells: Proto.optionalBoolean("trimEmptyCells", 10),
    },
    { type: Proto.constantString("type", "XLSX", 21, "XLSX"), ...common },
    { type: Proto.constantString("type", "WECHAT", 44, "WECHAT"), ...common },
  ];
});
/**
 * A union over the type field: narrow on it before reading options of one format. For example,
 * audio exists only for MP4 and transparentBackground only for GIF and SCENE, while destination
 * can be read without narrowing.
 */
export type ExportFormatSpec = Proto.Infer<typeof ExportFormatSpec>;

/**
 * Both queue alternatives need a queue name and an expiry in hours, but number them differently: 1
 * and 3 for QUEUE, 21 and 23 for QUEUE_CIRREL. Only QUEUE takes upload specs, and DOWNLOAD carries
 * nothing besides its type. QUEUE is also the one alternative declared with two different texts,
 * QUEUE and QUEUE_BUCKET, so the two are not interchangeable.
 */
export const ExportDestination = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "QUEUE", 1, "QUEUE_BUCKET"),
    queueName: Proto.requiredString("queueName", 1),
    token: Proto.optionalString("token", 2),
    expiryHours: Proto.requiredInt32("expiryHours", 3),
    uploadSpecs: Proto.repeatedObject("uploadSpecs", 4, ExportUploadSpec),
  },
  {
    type: Proto.constantString("type", "QUEUE_CIRREL", 5, "QUEUE_CIRREL"),
    queueName: Proto.requiredString("queueName", 21),
    token: Proto.optionalString("token", 22),
    expiryHours: Proto.requiredInt32("expiryHours", 23),
  },
  { type: Proto.constantString("type", "DOWNLOAD", 3, "DOWNLOAD") },
]);
export type ExportDestination = Proto.Infer<typeof ExportDestination>;

/**
 * A plain upload URL, bucket and key must be present even when multipart URLs are given. The
 * multipart fields are independent of each other: the list may be filled while the complete or
 * delete URL is missing, so check each before starting a multipart upload. The numbers follow
 * neither the order of the lines nor the grouping.
 */
export const ExportUploadSpec = Proto.createMessage(() => ({
  uploadUrl: Proto.requiredString("uploadUrl", 1),
  multipartUploadUrls: Proto.repeatedString("multipartUploadUrls", 4),
  multipartCompleteUrl: Proto.optionalString("multipartCompleteUrl", 5),
  multipartDeleteUrl: Proto.optionalString("multipartDeleteUrl", 6),
  bucket: Proto.requiredString("bucket", 2),
  key: Proto.requiredString("key", 3),
}));
export type ExportUploadSpec = Proto.Infer<typeof ExportUploadSpec>;

export enum PdfIccProfile {
  GRACOL2006_COATED1V2 = 1,
  GRACOL2013_CRPC6,
  SRGB_IEC61966_2_1,
}
/**
 * The numbers pair with the members by position and start at 0, while the enum starts at 1:
 * GRACOL2006_COATED1V2 is 1 in code and 0 here. The unproducible member has its entry as well, so
 * the list stays as long as the enum.
 */
export const PdfIccProfileUtil = Proto.createEnumUtil(PdfIccProfile, {
  numbers: [0, 1, 2],
  jsonNames: true,
  unproducible: [PdfIccProfile.SRGB_IEC61966_2_1],
});

/**
 * Both colours are required, so a mapping cannot leave one side open. The PDF format holds these
 * in a list, which itself does not rule out two entries for the same RGB colour.
 */
export const RgbToCmykColorMapping = Proto.createMessage(() => ({
  rgbColor: Proto.requiredObject(1, PdfRgbColor),
  cmykColor: Proto.requiredObject(2, PdfCmykColor),
}));
export type RgbToCmykColorMapping = Proto.Infer<typeof RgbToCmykColorMapping>;

/**
 * The channels are plain integers and the message declares no range, so any limit has to be
 * applied by the code that fills or reads it.
 */
export const PdfRgbColor = Proto.createMessage(() => ({
  red: Proto.requiredInt32(1),
  green: Proto.requiredInt32(2),
  blue: Proto.requiredInt32(3),
}));
export type PdfRgbColor = Proto.Infer<typeof PdfRgbColor>;

/**
 * All four inks are required: a colour without black has to say 0 and cannot leave the field out.
 * As with PdfRgbColor, no scale is declared.
 */
export const PdfCmykColor = Proto.createMessage(() => ({
  cyan: Proto.requiredInt32(1),
  magenta: Proto.requiredInt32(2),
  yellow: Proto.requiredInt32(3),
  black: Proto.requiredInt32(4),
}));
export type PdfCmykColor = Proto.Infer<typeof PdfCmykColor>;

export enum PngOptimizationStrategy {
  LOSSLESS = 1,
  LOSSY,
}
/**
 * No numbers list is given here, unlike for PdfIccProfileUtil, so there is no second list to
 * extend when a strategy is added.
 */
export const PngOptimizationStrategyUtil = Proto.createEnumUtil(PngOptimizationStrategy, { jsonNames: true });

/**
 * Used only by the MP4 format, where the whole object is optional. An object that is present may
 * still lack either value, so absence has to be handled at both levels.
 */
export const ExportAudioSpec = Proto.createMessage(() => ({
  channels: Proto.optionalInt32("channels", 1),
  sampleRateHz: Proto.optionalInt32("sampleRateHz", 2),
}));
export type ExportAudioSpec = Proto.Infer<typeof ExportAudioSpec>;

/**
 * Used only by the WEBSITE format. Colours are texts here, not the numeric channels of
 * PdfRgbColor, and the message does not check their notation.
 */
export const WebsiteDocumentStyle = Proto.createMessage(() => ({
  primaryFont: Proto.optionalString(1),
  primaryColor: Proto.optionalString(2),
  secondaryColor: Proto.optionalString(3),
}));
export type WebsiteDocumentStyle = Proto.Infer<typeof WebsiteDocumentStyle>;
