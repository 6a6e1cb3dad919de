// The font files and metrics that a renderer needs to draw a design.

import * as Proto from "#base/proto/proto.ts";

/**
 * A smaller form of the catalogue's FontFamily, without licensing, access or images. The numbers
 * differ as well: fonts is 4 here and 11 there, so data written as one message cannot be read as
 * the other.
 */
export const FontFamilyFiles = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  name: Proto.requiredString(3),
  fonts: Proto.repeatedObject(4, FontStyleFiles),
  needsLigatures: Proto.requiredBoolean(5),
}));
export type FontFamilyFiles = Proto.Infer<typeof FontFamilyFiles>;

/**
 * Both files and subsettedFiles hold plain FontFile entries, whereas the catalogue's
 * subsettedFiles is a union with a type field.
 */
export const FontStyleFiles = Proto.createMessage(() => ({
  style: Proto.requiredStringEnum("style", 1, FontStyleUtil),
  weight: Proto.optionalInt32("weight", 6),
  files: Proto.repeatedObject("files", 2, FontFile),
  subsettedFiles: Proto.repeatedObject("subsettedFiles", 4, FontFile),
  scriptSubsetFiles: Proto.repeatedObject("scriptSubsetFiles", 5, ScriptSubsetFontFile),
  metadata: Proto.optionalObject("metadata", 3, FontMetadata),
}));
export type FontStyleFiles = Proto.Infer<typeof FontStyleFiles>;

/**
 * Coverage may be given as a codePoints string, as unicodeRanges, or not at all, so a missing
 * value has to be handled before choosing a file by character.
 */
export const FontFile = Proto.createMessage(() => ({
  url: Proto.requiredString("url", 1),
  format: Proto.requiredStringEnum("format", 2, FontFileFormatUtil),
  codePoints: Proto.optionalString("codePoints", 4),
  unicodeRanges: Proto.repeatedObject("unicodeRanges", 6, UnicodeRange),
  sizeBytes: Proto.requiredInt32("sizeBytes", 5),
}));
export type FontFile = Proto.Infer<typeof FontFile>;

export enum FontStyle {
  REGULAR = 1,
  BOLD,
  ITALICS,
  BOLD_ITALICS,
  THIN,
  THIN_ITALICS,
  EXTRA_LIGHT,
  EXTRA_LIGHT_ITALICS,
  LIGHT,
  LIGHT_ITALICS,
  MEDIUM,
  MEDIUM_ITALICS,
  SEMI_BOLD,
  SEMI_BOLD_ITALICS,
  ULTRA_BOLD,
  ULTRA_BOLD_ITALICS,
  HEAVY,
  HEAVY_ITALICS,
}
/**
 * Entries pair with styles by position, and the last four break the sequence: ULTRA_BOLD is the
 * 15th style and gets 20, its italics get 21, then HEAVY gets 14 and its italics 15. Sorting this
 * list would swap those weights.
 */
export const FontStyleUtil = Proto.createEnumUtil(FontStyle, {
  numbers: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 20, 21, 14, 15],
  jsonNames: true,
});

export enum FontFileFormat {
  TTF = 1,
  OTF,
  WOFF,
  OTF_CFF,
  WOFF2,
  QUADRATIC_WOFF,
}
export const FontFileFormatUtil = Proto.createEnumUtil(FontFileFormat, {
  numbers: [0, 1, 2, 3, 4, 5],
  jsonNames: true,
});

/**
 * Holds values from three tables of an OpenType font. The metadata may be missing from a font, but
 * when present it must include all three.
 */
export const FontMetadata = Proto.createMessage(() => ({
  head: Proto.requiredObject("head", 1, FontHeadMetrics),
  hhea: Proto.requiredObject("hhea", 2, FontHheaMetrics),
  os2: Proto.requiredObject("os2", 3, FontOs2Metrics),
}));
export type FontMetadata = Proto.Infer<typeof FontMetadata>;

/**
 * Other metrics are in font units and are scaled by unitsPerEm: an ascender of 1900 with 2000
 * units per em is 95 pixels at a 100 pixel size.
 */
export const FontHeadMetrics = Proto.createMessage(() => ({
  unitsPerEm: Proto.requiredInt64("unitsPerEm", 1),
  xMin: Proto.optionalInt32("xMin", 2),
  yMin: Proto.requiredInt32("yMin", 3),
  yMax: Proto.optionalInt32("yMax", 4),
}));
export type FontHeadMetrics = Proto.Infer<typeof FontHeadMetrics>;

/**
 * Descender is normally negative, so line height subtracts it: 1900 - (-500) + 0 gives 2400 units.
 */
export const FontHheaMetrics = Proto.createMessage(() => ({
  ascender: Proto.requiredInt32("ascender", 1),
  descender: Proto.requiredInt32("descender", 2),
  lineGap: Proto.requiredInt32("lineGap", 3),
}));
export type FontHheaMetrics = Proto.Infer<typeof FontHheaMetrics>;

/**
 * By OpenType convention usWinDescent is positive below the baseline, while sTypoDescender is
 * usually negative; do not mix their signs.
 */
export const FontOs2Metrics = Proto.createMessage(() => ({
  sTypoAscender: Proto.requiredInt32("sTypoAscender", 1),
  sTypoDescender: Proto.requiredInt32("sTypoDescender", 2),
  sTypoLineGap: Proto.requiredInt32("sTypoLineGap", 3),
  usWinAscent: Proto.requiredInt64("usWinAscent", 4),
  usWinDescent: Proto.requiredInt64("usWinDescent", 5),
  fsSelection: Proto.optionalInt32("fsSelection", 6),
}));
export type FontOs2Metrics = Proto.Infer<typeof FontOs2Metrics>;

export const ScriptSubsetFontFile = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  format: Proto.requiredStringEnum(2, FontFileFormatUtil),
}));
export type ScriptSubsetFontFile = Proto.Infer<typeof ScriptSubsetFontFile>;

export const UnicodeRange = Proto.createMessage(() => ({
  start: Proto.requiredString("start", 1),
  end: Proto.requiredString("end", 2),
}));
export type UnicodeRange = Proto.Infer<typeof UnicodeRange>;
