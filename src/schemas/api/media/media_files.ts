// References to media items, and the image files behind them.

import * as Proto from "#base/proto/proto.ts";

/**
 * Describes one version of a media item together with its files. MediaFileSet is a union on type:
 * the shared fields carry identity, ownership, licensing and import state, and the case decides
 * which kind of file is in the list. FONT and UNKNOWN have file messages of their own and the
 * other cases use MediaImageFile, so a reader must check type before using a file's size. A parent
 * item is given only as an id and a version, which keeps file sets from nesting inside each other.
 */
export const MediaFileSet = Proto.createOneof("type", () => {
  // Must stay inside the function, since it names MediaRef and other constants declared below. The
  // shared numbers do not overlap with the case tags 3 to 8, but a case's own fields may reuse a
  // shared number: files is 1 in RASTER, and so is id.
  const common = {
    id: Proto.requiredString("id", 1),
    version: Proto.requiredInt32("version", 2),
    brand: Proto.optionalString("brand", 9),
    user: Proto.optionalString("user", 10),
    derivationParent: Proto.optionalObject("derivationParent", 15, MediaRef),
    licensing: Proto.optionalStringEnum("licensing", 11, MediaLicensingUtil),
    licensingInfo: Proto.optionalObject("licensingInfo", 14, MediaLicensingInfo),
    transformationRestrictions: Proto.optionalObject(
      "transformationRestrictions",
      16,
      MediaTransformationRestrictions,
    ),
    importStatus: Proto.optionalStringEnum("importStatus", 13, MediaImportStatusUtil),
    accessToken: Proto.optionalObject("accessToken", 12, MediaAccessToken),
    aiGenerated: Proto.optionalBoolean("aiGenerated", 17),
    licenseScope: Proto.optionalObject("licenseScope", 18, MediaLicenseScope),
    createdWithProFeatureTrial: Proto.optionalBoolean("createdWithProFeatureTrial", 19),
  };
  return [
    {
      type: Proto.constantString("type", "RASTER", 3, "RASTER"),
      ...common,
      title: Proto.optionalString("title", 2),
      files: Proto.repeatedObject("files", 1, MediaImageFile),
    },
    {
      type: Proto.constantString("type", "VECTOR", 4, "VECTOR"),
      ...common,
      title: Proto.optionalString("title", 3),
      files: Proto.repeatedObject("files", 1, MediaImageFile),
      spritesheetMetadata: Proto.optionalObject("spritesheetMetadata", 2, SpritesheetMetadata),
      colorInfo: Proto.optionalObject("colorInfo", 20, MediaColorInfo),
    },
    {
      type: Proto.constantString("type", "DESIGN", 5, "DESIGN"),
      ...common,
      files: Proto.repeatedObject("files", 1, MediaImageFile),
    },
    {
      type: Proto.constantString("type", "FONT", 6, "FONT"),
      ...common,
      files: Proto.repeatedObject("files", 1, MediaFontFile),
    },
    {
      type: Proto.constantString("type", "ELEMENT_GROUP", 7, "ELEMENT_GROUP"),
      ...common,
      files: Proto.repeatedObject("files", 1, MediaImageFile),
    },
    {
      type: Proto.constantString("type", "UNKNOWN", 8, "UNKNOWN"),
      ...common,
      files: Proto.repeatedObject("files", 1, MediaUnknownFile),
    },
  ];
});
export type MediaFileSet = Proto.Infer<typeof MediaFileSet>;

/**
 * The url is required even when urlDenied is true, so check the flag instead of looking for a
 * missing url. The expiry may be absent.
 */
export const MediaImageFile = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  urlExpiry: Proto.optionalInt64("urlExpiry", 10),
  urlDenied: Proto.requiredBoolean("urlDenied", 7),
  width: Proto.requiredInt32("width", 2),
  height: Proto.requiredInt32("height", 3),
  watermarked: Proto.requiredBoolean("watermarked", 4),
  spritesheet: Proto.requiredBoolean("spritesheet", 6),
  recoloring: Proto.stringStringMap("recoloring", 9),
  quality: Proto.optionalStringEnum("quality", 5, MediaQualityUtil),
  filterCode: Proto.optionalString("filterCode", 8),
  mimeType: Proto.optionalString("mimeType", 11),
  fileSizeBytes: Proto.optionalInt64("fileSizeBytes", 12),
  fileUri: Proto.optionalString("fileUri", 13),
}));
export type MediaImageFile = Proto.Infer<typeof MediaImageFile>;

export const MediaFontFile = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  quality: Proto.optionalStringEnum("quality", 2, MediaQualityUtil),
}));
export type MediaFontFile = Proto.Infer<typeof MediaFontFile>;

/**
 * Keeps the names and numbers these five fields have in MediaImageFile but makes size and
 * watermark optional, so callers must handle a file of unknown dimensions.
 */
export const MediaUnknownFile = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  width: Proto.optionalInt32("width", 2),
  height: Proto.optionalInt32("height", 3),
  watermarked: Proto.optionalBoolean("watermarked", 4),
  quality: Proto.optionalStringEnum("quality", 5, MediaQualityUtil),
}));
export type MediaUnknownFile = Proto.Infer<typeof MediaUnknownFile>;

export const MediaRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
}));
export type MediaRef = Proto.Infer<typeof MediaRef>;

export enum MediaQuality {
  PICO_THUMBNAIL = 1,
  NANO_THUMBNAIL,
  MICRO_THUMBNAIL,
  THUMBNAIL,
  THUMBNAIL_LARGE,
  SCREEN,
  SCREEN_2X,
  SCREEN_3X,
  PRINT,
  ORIGINAL,
}
/**
 * The numbers pair with the members by position and differ from the enum values. SCREEN_2X is 7 in
 * the enum but the seventh entry is 6; THUMBNAIL is 4 but the fourth entry is 1. A new member
 * needs an entry at the matching place in the list.
 */
export const MediaQualityUtil = Proto.createEnumUtil(MediaQuality, {
  numbers: [8, 9, 10, 1, 2, 3, 6, 7, 4, 5],
  jsonNames: true,
});

export enum MediaLicensing {
  NOT_APPLICABLE = 1,
  FREE,
  STANDARD,
  NONE,
}
export const MediaLicensingUtil = Proto.createEnumUtil(MediaLicensing, { jsonNames: true });

/**
 * Has no case for the enum's NONE, and its tags differ from the enum values: FREE is 1 here but 2
 * in MediaLicensing. Convert between them by name, not by number.
 */
export const MediaLicensingInfo = Proto.createOneof("type", () => [
  { type: Proto.constantString(3, "NOT_APPLICABLE") },
  { type: Proto.constantString(1, "FREE") },
  { type: Proto.constantString(2, "STANDARD"), mediaId: Proto.requiredString(1) },
]);
export type MediaLicensingInfo = Proto.Infer<typeof MediaLicensingInfo>;

/**
 * The names point in opposite directions: true permits in aiEditable and flippable but forbids in
 * disableRecolorable.
 */
export const MediaTransformationRestrictions = Proto.createMessage(() => ({
  aiEditable: Proto.optionalBoolean(1),
  flippable: Proto.optionalBoolean(2),
  disableRecolorable: Proto.optionalBoolean(3),
}));
export type MediaTransformationRestrictions = Proto.Infer<typeof MediaTransformationRestrictions>;

/**
 * The values do not rise with progress: FAILED is 2 and IMPORTED is 3, so a test for 2 or more
 * would also take failures for finished imports.
 */
export enum MediaImportStatus {
  PENDING_IMPORT = 1,
  FAILED,
  IMPORTED,
}
export const MediaImportStatusUtil = Proto.createEnumUtil(MediaImportStatus, { jsonNames: true });

export const MediaAccessToken = Proto.createMessage(() => ({
  token: Proto.requiredString("token", 1),
  expiry: Proto.requiredInt64("expiry", 2),
}));
export type MediaAccessToken = Proto.Infer<typeof MediaAccessToken>;

export const MediaLicenseScope = Proto.createMessage(() => ({
  countryRestrictionList: Proto.repeatedString(1),
  canPrint: Proto.requiredBoolean(2, true),
  alacartePurchaseDisabled: Proto.requiredBoolean(3),
  nonCommercialOnly: Proto.requiredBoolean(4),
}));
export type MediaLicenseScope = Proto.Infer<typeof MediaLicenseScope>;

/**
 * The two sizes form a grid: 4 wide and 3 high gives 12 places. Nothing here ties that product to
 * the number of layers.
 */
export const SpritesheetMetadata = Proto.createMessage(() => ({
  spritesWide: Proto.requiredInt32("spritesWide", 1),
  spritesHigh: Proto.requiredInt32("spritesHigh", 2),
  fullyRecolorable: Proto.requiredBoolean("fullyRecolorable", 3),
  layers: Proto.repeatedObject("layers", 4, SpritesheetLayer),
}));
export type SpritesheetMetadata = Proto.Infer<typeof SpritesheetMetadata>;

export const SpritesheetLayer = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum("type", 1, SpritesheetLayerTypeUtil),
  color: Proto.optionalString("color", 3),
}));
export type SpritesheetLayer = Proto.Infer<typeof SpritesheetLayer>;

export enum SpritesheetLayerType {
  RECOLORABLE = 1,
  BACKGROUND_R,
  BACKGROUND_G,
  BACKGROUND_B,
  BACKGROUND_A,
}
export const SpritesheetLayerTypeUtil = Proto.createEnumUtil(SpritesheetLayerType, { jsonNames: true });

/**
 * dominantColors has string keys and colorHistogram has int32 keys, so a key from one cannot be
 * looked up in the other without conversion.
 */
export const MediaColorInfo = Proto.createMessage(() => ({
  dominantColors: Proto.stringInt32Map("dominantColors", 1),
  colorHistogram: Proto.int32Int32Map("colorHistogram", 2),
  recolorableVectorColors: Proto.repeatedString("recolorableVectorColors", 3),
  transparencyPercent: Proto.optionalDouble("transparencyPercent", 4),
}));
export type MediaColorInfo = Proto.Infer<typeof MediaColorInfo>;
