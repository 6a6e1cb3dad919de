// Font families as the catalogue keeps them: styles, files, ranges and access.

import * as Proto from "#base/proto/proto.ts";
import {
  FontFileFormatUtil,
  FontMetadata,
  FontStyleUtil,
  ScriptSubsetFontFile,
  UnicodeRange,
} from "./font_files.ts";

/**
 * The root of the catalogue's data: a family holds its fonts, and each font holds its files and
 * images. Id and version together identify a family, as FontFamilyRef shows. Numbers were not
 * given in line order (acl is 18 but sits after 5), so look through the whole list before choosing
 * a number for a new field; the highest in use is 22.
 */
export const FontFamily = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
  legacyId: Proto.optionalString("legacyId", 3),
  name: Proto.requiredString("name", 4),
  brand: Proto.optionalString("brand", 5),
  acl: Proto.repeatedObject("acl", 18, FontAclEntry),
  licensing: Proto.optionalStringEnum("licensing", 6, FontLicensingUtil),
  hidden: Proto.requiredBoolean("hidden", 7),
  needsLigatures: Proto.requiredBoolean("needsLigatures", 8),
  library: Proto.requiredBoolean("library", 9),
  premium: Proto.requiredBoolean("premium", 10),
  fonts: Proto.repeatedObject("fonts", 11, Font),
  locales: Proto.repeatedString("locales", 12),
  supportedScripts: Proto.repeatedStringEnum("supportedScripts", 21, FontScriptUtil),
  primaryScript: Proto.optionalStringEnum("primaryScript", 22, FontScriptUtil),
  primaryLocales: Proto.repeatedString("primaryLocales", 16),
  images: Proto.repeatedObject("images", 13, FontFamilyImage),
  keywords: Proto.repeatedObject("keywords", 14, FontFamilyKeywords),
  recommendations: Proto.repeatedObject("recommendations", 15, FontFamilyRecommendation),
  contentSyncMetadata: Proto.optionalObject("contentSyncMetadata", 17, ContentSyncMetadata),
  contentUsageRatings: Proto.repeatedObject("contentUsageRatings", 19, ContentUsageRating),
  deletionStatus: Proto.optionalStringEnum("deletionStatus", 20, FontDeletionStatusUtil),
}));
/**
 * The type shares its name with the constant above and is inferred from it, so a field added there
 * appears here without a second edit.
 */
export type FontFamily = Proto.Infer<typeof FontFamily>;

/**
 * Points to one version of a family without carrying its content. FontFamilyVersionFonts uses it
 * to label fonts by the version they came from.
 */
export const FontFamilyRef = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  version: Proto.requiredInt32("version", 2),
}));
export type FontFamilyRef = Proto.Infer<typeof FontFamilyRef>;

export enum FontLicensing {
  NOT_APPLICABLE = 1,
  FREE,
  STANDARD,
}
export const FontLicensingUtil = Proto.createEnumUtil(FontLicensing, { jsonNames: true });

/**
 * FontFamily and FontFamilySyncRecord both hold this status as an optional field, so a missing
 * status is a separate case from NOT_DELETED and readers have to handle both.
 */
export enum FontDeletionStatus {
  NOT_DELETED = 1,
  SOFT_DELETED,
  PENDING_DELETION,
  HARD_DELETED,
}
export const FontDeletionStatusUtil = Proto.createEnumUtil(FontDeletionStatus, { jsonNames: true });

/**
 * Members are numbered by position from 1, which makes LATIN_1 22 and THAI 37. A script inserted
 * after KHMER would move LATIN_1 to 23 and shift everything below it. The util underneath has no
 * numbers list to hold the old values, so add new scripts at the end.
 */
export enum FontScript {
  ARABIC_1 = 1,
  ARABIC_2,
  ARMENIAN,
  BENGALI,
  BURMESE,
  CHINESE_SIMPLIFIED,
  CHINESE_TRADITIONAL,
  CYRILLIC_1,
  CYRILLIC_2,
  CYRILLIC_3,
  DEVANAGARI,
  GEORGIAN,
  GREEK,
  GUJARATI,
  GURMUKHI,
  HANGUL,
  HEBREW,
  JAPANESE,
  JAVANESE,
  KANNADA,
  KHMER,
  LATIN_1,
  LATIN_2,
  LATIN_3,
  LATIN_4,
  LATIN_5,
  LATIN_6,
  LATIN_7,
  LATIN_8,
  LAO,
  MALAYALAM,
  ORIYA,
  PERSO_ARABIC,
  SINHALA,
  TAMIL,
  TELUGU,
  THAI,
}
export const FontScriptUtil = Proto.createEnumUtil(FontScript, { jsonNames: true });

/**
 * Groups search words under one locale. The schema does not stop two entries from naming the same
 * locale, so a reader building a map should decide whether to merge them.
 */
export const FontFamilyKeywords = Proto.createMessage(() => ({
  locale: Proto.requiredString("locale", 1),
  keywords: Proto.repeatedString("keywords", 2),
}));
export type FontFamilyKeywords = Proto.Infer<typeof FontFamilyKeywords>;

/**
 * Script is a free string here, whereas supportedScripts and primaryScript on FontFamily accept
 * FontScript values. Comparing the two needs a conversion, not a plain equality test.
 */
export const FontFamilyRecommendation = Proto.createMessage(() => ({
  script: Proto.requiredString("script", 1),
  ordering: Proto.requiredInt32("ordering", 2),
}));
export type FontFamilyRecommendation = Proto.Infer<typeof FontFamilyRecommendation>;

/**
 * Height is required but width is not, so layout code cannot count on an aspect ratio. Despite its
 * singular name, locale is a list and may be empty.
 */
export const FontFamilyImage = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  width: Proto.optionalInt32("width", 2),
  height: Proto.requiredInt32("height", 3),
  role: Proto.requiredStringEnum("role", 4, FontFamilyImageRoleUtil),
  locale: Proto.repeatedString("locale", 5),
  preferredImage: Proto.optionalBoolean("preferredImage", 6),
  quality: Proto.optionalInt32("quality", 7),
}));
export type FontFamilyImage = Proto.Infer<typeof FontFamilyImage>;

export enum FontFamilyImageRole {
  FONT_FAMILY = 1,
  SCRIPT_PREVIEW,
  MARKETING_POSTER,
  CUSTOM_FONT_FAMILY,
}
/**
 * The numbers list pairs with the enum by position and starts at 0, so MARKETING_POSTER is 3 in
 * code but 2 in the list. CUSTOM_FONT_FAMILY is also marked unproducible, which sets it apart from
 * the other three roles; keep that entry if the enum is reordered.
 */
export const FontFamilyImageRoleUtil = Proto.createEnumUtil(FontFamilyImageRole, {
  numbers: [0, 1, 2, 3],
  jsonNames: true,
  unproducible: [FontFamilyImageRole.CUSTOM_FONT_FAMILY],
});

/**
 * Every field is optional, so an empty object is valid and readers must check each one. The sync
 * version is required on FontFamilySyncRecord but not here.
 */
export const ContentSyncMetadata = Proto.createMessage(() => ({
  syncId: Proto.optionalString("syncId", 1),
  syncVersion: Proto.optionalInt64("syncVersion", 2),
  updatedAt: Proto.optionalInt64("updatedAt", 3),
}));
export type ContentSyncMetadata = Proto.Infer<typeof ContentSyncMetadata>;

/**
 * Names the parts of a family that can be selected. Several members line up with fields of
 * FontFamily, such as LOCALES and IMAGES, while others reach into its fonts, such as FONT_FILES
 * and SUBSETTED_FONT_FILES.
 */
export enum FontFamilyProjection {
  FAMILY_METADATA = 1,
  LOCALES,
  IMAGES,
  RECOMMENDATIONS,
  FONTS,
  FONT_FILES,
  FONT_METADATA,
  FONT_IMPORT_FILE_URI,
  FONT_IMAGES,
  FONT_REPLACED_BY_REFS,
  SUBSETTED_FONT_FILES,
  FONT_TRANSFORM_URL,
  SCRIPT_SUBSET_FILES,
  CONTENT_SYNC_METADATA,
  ACL,
  CUSTOM_IMAGES,
}
/**
 * Position in this list, not the enum's own value, gives a member its number. FONT_IMPORT_FILE_URI
 * is the 8th member and gets 12, FONT_IMAGES is the 9th and gets 8, and CONTENT_SYNC_METADATA is
 * the 14th and gets 10. Inserting a member in the middle of the enum without a matching entry at
 * the same place would give the members after it the wrong numbers. The list has sixteen entries
 * for sixteen members.
 */
export const FontFamilyProjectionUtil = Proto.createEnumUtil(FontFamilyProjection, {
  numbers: [1, 2, 3, 4, 5, 6, 7, 12, 8, 11, 9, 15, 14, 10, 13, 16],
  jsonNames: true,
  unproducible: [FontFamilyProjection.CUSTOM_IMAGES],
});

export const FontFamilyName = Proto.createMessage(() => ({ family: Proto.requiredString("family", 1) }));
export type FontFamilyName = Proto.Infer<typeof FontFamilyName>;

/**
 * One style of a family. Files come in three separate lists: files, subsettedFiles, whose entries
 * say which glyphs or ranges they cover, and scriptSubsetFiles, which carry just a url and format.
 * A font has no id of its own; within a family it is told apart by style.
 */
export const Font = Proto.createMessage(() => ({
  style: Proto.requiredStringEnum("style", 1, FontStyleUtil),
  styleName: Proto.optionalString("styleName", 6),
  postscriptName: Proto.optionalString("postscriptName", 7),
  weight: Proto.optionalInt32("weight", 9),
  importFileUri: Proto.optionalString("importFileUri", 11),
  files: Proto.repeatedObject("files", 2, CatalogFontFile),
  subsettedFiles: Proto.repeatedObject("subsettedFiles", 8, SubsettedFontFile),
  scriptSubsetFiles: Proto.repeatedObject("scriptSubsetFiles", 12, ScriptSubsetFontFile),
  metadata: Proto.optionalObject("metadata", 4, FontMetadata),
  images: Proto.repeatedObject("images", 5, FontImage),
  replacedByRefs: Proto.repeatedObject("replacedByRefs", 10, FontStyleRef),
  fontTransformUrl: Proto.optionalString("fontTransformUrl", 13),
}));
export type Font = Proto.Infer<typeof Font>;

/**
 * Since Font has no id, a reference to one needs the family's id and version plus the style. The
 * list replacedByRefs on Font uses this form, so a replacement can belong to a different family or
 * version.
 */
export const FontStyleRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  style: Proto.requiredStringEnum(3, FontStyleUtil),
}));
export type FontStyleRef = Proto.Infer<typeof FontStyleRef>;

/**
 * Close to FontFamilyImage but not interchangeable with it: quality is number 5 here and 7 there,
 * the roles come from another enum, and there is no locale.
 */
export const FontImage = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  width: Proto.optionalInt32("width", 2),
  height: Proto.requiredInt32("height", 3),
  role: Proto.requiredStringEnum("role", 4, FontImageRoleUtil),
  quality: Proto.optionalInt32("quality", 5),
}));
export type FontImage = Proto.Infer<typeof FontImage>;

export enum FontImageRole {
  FONT_NAME = 1,
  STYLE_NAME,
}
export const FontImageRoleUtil = Proto.createEnumUtil(FontImageRole, { numbers: [0, 1], jsonNames: true });

/**
 * The url is required, while bucket, key and fileUri may each be missing, so code that needs the
 * storage location must check for it. FontRangeFile, by contrast, requires both bucket and key.
 * Size is a 32-bit integer, which limits it to 2,147,483,647 bytes.
 */
export const CatalogFontFile = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  bucket: Proto.optionalString("bucket", 5),
  key: Proto.optionalString("key", 4),
  format: Proto.requiredStringEnum("format", 2, FontFileFormatUtil),
  sizeBytes: Proto.requiredInt32("sizeBytes", 3),
  fileUri: Proto.optionalString("fileUri", 6),
}));
export type CatalogFontFile = Proto.Infer<typeof CatalogFontFile>;

export const SubsettedFontFile = Proto.createOneof("type", () => {
  // Shared numbers start at 3 because the variants use 1 and 2 for their own fields. A third field
  // on the locale variant could not take 3, 4 or 5.
  const common = {
    url: Proto.requiredString("url", 3),
    format: Proto.requiredStringEnum("format", 4, FontFileFormatUtil),
    sizeBytes: Proto.requiredInt32("sizeBytes", 5),
  };
  // Coverage is described differently by each variant: a glyph subset has one required string of
  // glyphs, while a locale subset lists ranges and locales. Both of those lists may be empty, so
  // check type first and then allow for no ranges.
  return [
    {
      type: Proto.constantString("type", "GLYPH_SUBSETTED_FONT_FILE", 1, "GLYPH_SUBSETTED_FONT_FILE"),
      ...common,
      glyphs: Proto.requiredString("glyphs", 1),
    },
    {
      type: Proto.constantString("type", "LOCALE_SUBSETTED_FONT_FILE", 2, "LOCALE_SUBSETTED_FONT_FILE"),
      ...common,
      unicodeRanges: Proto.repeatedObject("unicodeRanges", 1, UnicodeRange),
      supportedLocales: Proto.repeatedString("supportedLocales", 2),
    },
  ];
});
export type SubsettedFontFile = Proto.Infer<typeof SubsettedFontFile>;

/**
 * These names mirror entries of the OpenType name table, but the numbers are this message's own:
 * the preferred family name is 3 here and name ID 16 in OpenType. Fonts often omit the preferred
 * and WWS names, so code choosing a display name needs a fallback, for instance to fontFamilyName.
 */
export const FontNameRecords = Proto.createMessage(() => ({
  fontFamilyName: Proto.optionalString("fontFamilyName", 1),
  fontSubfamilyName: Proto.optionalString("fontSubfamilyName", 2),
  preferredFontFamilyName: Proto.optionalString("preferredFontFamilyName", 3),
  preferredFontSubfamilyName: Proto.optionalString("preferredFontSubfamilyName", 4),
  wwsFontFamilyName: Proto.optionalString("wwsFontFamilyName", 5),
  wwsFontSubfamilyName: Proto.optionalString("wwsFontSubfamilyName", 6),
  manufacturerName: Proto.optionalString("manufacturerName", 7),
  postscriptName: Proto.optionalString("postscriptName", 8),
}));
export type FontNameRecords = Proto.Infer<typeof FontNameRecords>;

/**
 * Both values are whole numbers. OpenType stores italicAngle as a fixed-point number of degrees,
 * negative for a forward slant, so an angle of -12.5 has to be rounded before it fits here.
 */
export const FontStyleMetrics = Proto.createMessage(() => ({
  usWeightClass: Proto.requiredInt32("usWeightClass", 1),
  italicAngle: Proto.requiredInt32("italicAngle", 2),
}));
export type FontStyleMetrics = Proto.Infer<typeof FontStyleMetrics>;

/**
 * Expiry is independent of the flag: a watermarked file with no expiry is valid, and so is an
 * expiry on a file that is not watermarked.
 */
export const FontFileWatermark = Proto.createMessage(() => ({
  watermarked: Proto.requiredBoolean("watermarked", 1),
  expiry: Proto.optionalInt64("expiry", 2),
}));
export type FontFileWatermark = Proto.Infer<typeof FontFileWatermark>;

/**
 * Key and fileUri are both optional, so the schema accepts a reference with either, both or
 * neither. Code that loads the file has to deal with the last case.
 */
export const FontImportFileRef = Proto.createMessage(() => ({
  key: Proto.optionalString("key", 1),
  fileUri: Proto.optionalString("fileUri", 3),
  style: Proto.requiredStringEnum("style", 2, FontStyleUtil),
}));
export type FontImportFileRef = Proto.Infer<typeof FontImportFileRef>;

/**
 * Top of a small tree: the set holds rules, a rule pairs code point ranges with style rules, and a
 * style rule lists the files for one style.
 */
export const FontRangeRuleSet = Proto.createMessage(() => ({
  rules: Proto.repeatedObject("rules", 1, FontRangeRule),
}));
export type FontRangeRuleSet = Proto.Infer<typeof FontRangeRuleSet>;

/**
 * To find a file, match the character against ranges, then the wanted style against styleRules.
 * For example, code point 1046 falls inside a range from 1024 to 1279, and a BOLD style rule in
 * the same rule then supplies the files. Nothing in the schema prevents ranges in different rules
 * from overlapping, so the order of rules can matter to a reader.
 */
export const FontRangeRule = Proto.createMessage(() => ({
  ranges: Proto.repeatedObject("ranges", 1, CodePointRange),
  styleRules: Proto.repeatedObject("styleRules", 2, FontRangeStyleRule),
}));
export type FontRangeRule = Proto.Infer<typeof FontRangeRule>;

export const FontRangeStyleRule = Proto.createMessage(() => ({
  style: Proto.requiredStringEnum("style", 1, FontStyleUtil),
  files: Proto.repeatedObject("files", 2, FontRangeFile),
}));
export type FontRangeStyleRule = Proto.Infer<typeof FontRangeStyleRule>;

/**
 * Bounds are integers here but strings in UnicodeRange, so the two kinds of range cannot be passed
 * in place of each other. The schema does not check that start comes before end.
 */
export const CodePointRange = Proto.createMessage(() => ({
  start: Proto.requiredInt32("start", 1),
  end: Proto.requiredInt32("end", 2),
}));
export type CodePointRange = Proto.Infer<typeof CodePointRange>;

/**
 * An empty colorTables list is valid, and one file may list both COLRV1 and SVG, so treat this as
 * a set of features and not as a single choice.
 */
export const FontRangeFile = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  bucket: Proto.requiredString("bucket", 2),
  key: Proto.requiredString("key", 3),
  format: Proto.requiredStringEnum("format", 4, FontFileFormatUtil),
  colorTables: Proto.repeatedStringEnum("colorTables", 5, FontColorTableUtil),
}));
export type FontRangeFile = Proto.Infer<typeof FontRangeFile>;

export enum FontColorTable {
  COLRV1 = 1,
  SVG,
}
export const FontColorTableUtil = Proto.createEnumUtil(FontColorTable, { numbers: [0, 1], jsonNames: true });

export const FontFormatPreferences = Proto.createMessage(() => ({
  fontFormats: Proto.repeatedStringEnum("fontFormats", 1, FontFileFormatUtil),
  scriptPreviewLocales: Proto.repeatedString("scriptPreviewLocales", 2),
}));
export type FontFormatPreferences = Proto.Infer<typeof FontFormatPreferences>;

/**
 * Joins a key, which says who has access and where the grant came from, to the kind of access.
 * FontFamily keeps these entries in its acl list.
 */
export const FontAclEntry = Proto.createMessage(() => ({
  key: Proto.requiredObject(1, FontAclKey),
  access: Proto.requiredStringEnum(2, FontAclAccessUtil),
}));
export type FontAclEntry = Proto.Infer<typeof FontAclEntry>;

/**
 * Principal, origin and version are all required, so the same organisation can appear in several
 * entries that differ by brand kit or version. Comparing principals alone is not enough to find
 * one entry.
 */
export const FontAclKey = Proto.createMessage(() => ({
  principal: Proto.requiredObject(1, FontAclPrincipal),
  origin: Proto.requiredObject(2, FontAclOrigin),
  version: Proto.requiredInt64(3),
}));
export type FontAclKey = Proto.Infer<typeof FontAclKey>;

/**
 * Organisations are the one kind of principal so far. Check type before reading org, so that a new
 * variant does not get mistaken for one.
 */
export const FontAclPrincipal = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "ORG"), org: Proto.requiredString(1) },
]);
export type FontAclPrincipal = Proto.Infer<typeof FontAclPrincipal>;

export const FontAclOrigin = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BRAND_KIT"), brandKit: Proto.requiredString(1) },
]);
export type FontAclOrigin = Proto.Infer<typeof FontAclOrigin>;

/**
 * A single access value, numbered 0. With one value, the presence of an acl entry tells a reader
 * as much as its access field does.
 */
export const FontAclAccessUtil = Proto.createEnumUtil(1, { numbers: [0] });
export type FontAclAccess = Proto.Infer<typeof FontAclAccessUtil>;

/**
 * The rating is wrapped in a message instead of being a bare enum value, which leaves room for
 * more fields beside type without changing the lists that hold it.
 */
export const ContentUsageRating = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, ContentUsageRatingTypeUtil),
}));
export type ContentUsageRating = Proto.Infer<typeof ContentUsageRating>;

export enum ContentUsageRatingType {
  COMMERCIALLY_SAFE = 1,
}
export const ContentUsageRatingTypeUtil = Proto.createEnumUtil(ContentUsageRatingType, { jsonNames: true });

/**
 * Describes a change to a list of ratings, not the resulting list: values has to be read together
 * with op. The same single rating means something different under ADD, REMOVE and SET. An empty
 * values list is valid, and it matters most for SET, where the values are the whole replacement.
 */
export const ContentUsageRatingUpdate = Proto.createMessage(() => ({
  op: Proto.requiredStringEnum("op", 1, ContentUsageRatingOpUtil),
  values: Proto.repeatedObject("values", 2, ContentUsageRating),
}));
export type ContentUsageRatingUpdate = Proto.Infer<typeof ContentUsageRatingUpdate>;

export enum ContentUsageRatingOp {
  ADD = 1,
  REMOVE,
  SET,
}
export const ContentUsageRatingOpUtil = Proto.createEnumUtil(ContentUsageRatingOp, { jsonNames: true });

/**
 * Carries a family together with fonts from its older versions. Deletion status can appear both
 * here and inside fontFamily, and the schema does not tie the two together, so they may differ.
 * The sync version is required, which lets a receiver compare two records of the same family.
 */
export const FontFamilySyncRecord = Proto.createMessage(() => ({
  fontFamily: Proto.requiredObject(1, FontFamily),
  fontFamilyDeletionStatus: Proto.optionalStringEnum(4, FontDeletionStatusUtil),
  fontsFromOldVersions: Proto.repeatedObject(2, FontFamilyVersionFonts),
  syncVersion: Proto.requiredInt64(3),
}));
export type FontFamilySyncRecord = Proto.Infer<typeof FontFamilySyncRecord>;

/**
 * Keeps old fonts next to the family version they belong to; without the reference, two fonts of
 * the same style from different versions could not be told apart.
 */
export const FontFamilyVersionFonts = Proto.createMessage(() => ({
  fontFamilyRef: Proto.requiredObject(1, FontFamilyRef),
  fonts: Proto.repeatedObject(2, Font),
}));
export type FontFamilyVersionFonts = Proto.Infer<typeof FontFamilyVersionFonts>;

/**
 * Four values known by count alone. No offset is passed, unlike ExportUnnamedKindUtil, so do not
 * assume that the two number their values alike.
 */
export const FontUnnamedKindUtil = Proto.createEnumUtil(4);
export type FontUnnamedKind = Proto.Infer<typeof FontUnnamedKindUtil>;

export enum FontCatalogOwner {
  PELKO = 1,
}
export const FontCatalogOwnerUtil = Proto.createEnumUtil(FontCatalogOwner, { jsonNames: true });
