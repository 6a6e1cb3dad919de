// Styled text as a stream of characters and attribute changes.

import * as Proto from "#base/proto/proto.ts";
import { Fill } from "../fill.ts";
import { ResolvableRef } from "../primitives.ts";

/**
 * Keeps characters and attributes as two separate streams, where FlowText puts attributes on each
 * chunk. The config field offers a second form shared with FlowText, and the doNotUse prefix warns
 * callers off the direct streams. Number 6 is flow here but listMarkers in FlowText, so the two
 * messages cannot be decoded as one another.
 */
export const RichText = Proto.createMessage(() => ({
  doNotUseCharacters: Proto.repeatedObject(1, TextCharacterChunk),
  doNotUseAttributes: Proto.repeatedObject(2, TextAttributeOp),
  config: Proto.optionalObject(3, RichTextConfig),
  fills: Proto.stringObjectMap(5, Fill),
  listMarkers: Proto.stringObjectMap(7, ListMarker),
  flow: Proto.optionalObject(6, TextFlow),
}));
export type RichText = Proto.Infer<typeof RichText>;

/**
 * A run of text, or a number standing where text has been removed. Readable text comes from the
 * CHARACTERS entries alone: "Hel", a tombstone of 2, then "lo" reads as "Hello". Code that turns a
 * text position into a stream position has to step over the tombstones.
 */
export const TextCharacterChunk = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "CHARACTERS"), characters: Proto.requiredString(1) },
  { type: Proto.constantString(2, "TOMBSTONES"), tombstones: Proto.requiredInt32(1) },
]);
export type TextCharacterChunk = Proto.Infer<typeof TextCharacterChunk>;

/**
 * CHANGE gives new attribute values and RETAIN moves forward, so a change takes its position from
 * the retains before it. With CHANGE, RETAIN 5, CHANGE, RETAIN 3, the changes sit at positions 0
 * and 5 and the stream covers 8. Removing or reordering one RETAIN moves each later change.
 */
export const TextAttributeOp = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "CHANGE"), attributes: Proto.stringObjectMap(1, TextAttributeChange) },
  { type: Proto.constantString(2, "RETAIN"), length: Proto.requiredInt32(1) },
]);
export type TextAttributeOp = Proto.Infer<typeof TextAttributeOp>;

/**
 * The single value is optional, so a key can be in the attributes map with nothing inside it. That
 * is a different state from the key being absent, and code that merges changes should not drop
 * such entries. The field has number 2, not 1, and must keep it.
 */
export const TextAttributeChange = Proto.createMessage(() => ({ r: Proto.optionalString(2) }));
export type TextAttributeChange = Proto.Infer<typeof TextAttributeChange>;

/**
 * Stores lengths and not offsets, so a line's start is the sum of the lengths before it: with 12,
 * 9 and 4, the third line starts at 21. Editing one length moves each line after it.
 */
export const TextFlow = Proto.createMessage(() => ({ lineLengths: Proto.repeatedInt32(1) }));
export type TextFlow = Proto.Infer<typeof TextFlow>;

/**
 * The form of text content that RichText and FlowText share. Strings come with an int32 list, and
 * so do attribute gradients. The schema does not tie the length of either list to its partner, so
 * a mismatch would pass the types unnoticed; code that rewrites one list has to rewrite its
 * partner as well. Selections are stored here by string key, apart from the doNotUseSelections map
 * in FlowText.
 */
export const RichTextConfig = Proto.createMessage(() => ({
  characters: Proto.repeatedString(1),
  cellSequence: Proto.repeatedInt32(2),
  attributeGradients: Proto.repeatedObject(3, TextAttributeGradient),
  attributeSequence: Proto.repeatedInt32(4),
  selections: Proto.stringObjectMap(5, TextSelectionRange),
}));
export type RichTextConfig = Proto.Infer<typeof RichTextConfig>;

/**
 * Only from is required. Compare to with undefined and not by truthiness, because 0 is a valid
 * number that would otherwise look missing. The schema does not require to to be at or after from,
 * so code that slices text should order the two first.
 */
export const TextSelectionRange = Proto.createMessage(() => ({
  from: Proto.requiredInt32(1),
  to: Proto.optionalInt32(2),
}));
export type TextSelectionRange = Proto.Infer<typeof TextSelectionRange>;

/**
 * A flat set of attributes, each an optional string. The numbering is its own: fontSize is 3 and
 * link is 9 here, while the chunk attributes use 2 and 7, so convert between the two by name and
 * never by number. The block variants of font family, size and letter spacing are separate fields,
 * and setting one does not fill in the other.
 */
export const TextAttributes = Proto.createMessage(() => ({
  fontFamily: Proto.optionalString(1),
  blockFontFamily: Proto.optionalString(2),
  fontSize: Proto.optionalString(3),
  blockFontSize: Proto.optionalString(4),
  fontWeight: Proto.optionalString(5),
  fontStyle: Proto.optionalString(6),
  color: Proto.optionalString(7),
  decoration: Proto.optionalString(8),
  link: Proto.optionalString(9),
  startUs: Proto.optionalString(10),
  letterSpacing: Proto.optionalString(11),
  blockLetterSpacing: Proto.optionalString(12),
  datasetFieldId: Proto.optionalString(38),
  lineHeight: Proto.optionalString(13),
  direction: Proto.optionalString(14),
  textAlign: Proto.optionalString(15),
  listMarker: Proto.optionalString(16),
  listLevel: Proto.optionalString(17),
  marginInlineStart: Proto.optionalString(18),
  marginBlockEnd: Proto.optionalString(39),
  headIndent: Proto.optionalString(19),
  textIndent: Proto.optionalString(20),
  strikethrough: Proto.optionalString(21),
  fontKerning: Proto.optionalString(22),
  fontFeatureLiga: Proto.optionalString(23),
  fontFeatureClig: Proto.optionalString(24),
  fontFeatureCalt: Proto.optionalString(25),
  backgroundColor: Proto.optionalString(26),
  textTransform: Proto.optionalString(27),
  backgroundBorderRadius: Proto.optionalString(28),
  backgroundBleed: Proto.optionalString(29),
  semantics: Proto.optionalString(30),
  fontSizeModifier: Proto.optionalString(31),
  verticalAlign: Proto.optionalString(32),
  listNumberSet: Proto.optionalString(33),
  spacing: Proto.optionalString(34),
  style: Proto.optionalString(35),
  fillId: Proto.optionalString(36),
  kerning: Proto.optionalString(37),
  unused1: Proto.optionalString(41),
  unused2: Proto.optionalString(42),
  unused3: Proto.optionalString(43),
}));
/**
 * Numeric attributes such as fontSize are strings here too, so parse them before doing arithmetic,
 * and allow for undefined.
 */
export type TextAttributes = Proto.Infer<typeof TextAttributes>;

/** For each attribute, a value to set and whether to unset it. */
const attributeChangeFields = () => ({
  setFontFamily: Proto.optionalString(1),
  unsetFontFamily: Proto.requiredBoolean(2),
  setBlockFontFamily: Proto.optionalString(3),
  unsetBlockFontFamily: Proto.requiredBoolean(4),
  setFontSize: Proto.optionalString(5),
  unsetFontSize: Proto.requiredBoolean(6),
  setBlockFontSize: Proto.optionalString(7),
  unsetBlockFontSize: Proto.requiredBoolean(8),
  setFontWeight: Proto.optionalString(9),
  unsetFontWeight: Proto.requiredBoolean(10),
  setFontStyle: Proto.optionalString(11),
  unsetFontStyle: Proto.requiredBoolean(12),
  setColor: Proto.optionalString(13),
  unsetColor: Proto.requiredBoolean(14),
  setDecoration: Proto.optionalString(15),
  unsetDecoration: Proto.requiredBoolean(16),
  setLink: Proto.optionalString(17),
  unsetLink: Proto.requiredBoolean(18),
  setStartUs: Proto.optionalString(19),
  unsetStartUs: Proto.requiredBoolean(20),
  setLetterSpacing: Proto.optionalString(21),
  unsetLetterSpacing: Proto.requiredBoolean(22),
  setBlockLetterSpacing: Proto.optionalString(23),
  unsetBlockLetterSpacing: Proto.requiredBoolean(24),
  setDatasetFieldId: Proto.optionalString(77),
  unsetDatasetFieldId: Proto.requiredBoolean(78),
  setLineHeight: Proto.optionalString(25),
  unsetLineHeight: Proto.requiredBoolean(26),
  setDirection: Proto.optionalString(27),
  unsetDirection: Proto.requiredBoolean(28),
  setTextAlign: Proto.optionalString(29),
  unsetTextAlign: Proto.requiredBoolean(30),
  setListMarker: Proto.optionalString(31),
  unsetListMarker: Proto.requiredBoolean(32),
  setListLevel: Proto.optionalString(33),
  unsetListLevel: Proto.requiredBoolean(34),
  setMarginInlineStart: Proto.optionalString(35),
  unsetMarginInlineStart: Proto.requiredBoolean(36),
  setMarginBlockEnd: Proto.optionalString(75),
  unsetMarginBlockEnd: Proto.requiredBoolean(76),
  setHeadIndent: Proto.optionalString(37),
  unsetHeadIndent: Proto.requiredBoolean(38),
  setTextIndent: Proto.optionalString(39),
  unsetTextIndent: Proto.requiredBoolean(40),
  setStrikethrough: Proto.optionalString(41),
  unsetStrikethrough: Proto.requiredBoolean(42),
  setFontKerning: Proto.optionalString(43),
  unsetFontKerning: Proto.requiredBoolean(44),
  setFontFeatureLiga: Proto.optionalString(45),
  unsetFontFeatureLiga: Proto.requiredBoolean(46),
  setFontFeatureClig: Proto.optionalString(47),
  unsetFontFeatureClig: Proto.requiredBoolean(48),
  setFontFeatureCalt: Proto.optionalString(49),
  unsetFontFeatureCalt: Proto.requiredBoolean(50),
  setBackgroundColor: Proto.optionalString(51),
  unsetBackgroundColor: Proto.requiredBoolean(52),
  setTextTransform: Proto.optionalString(53),
  unsetTextTransform: Proto.requiredBoolean(54),
  setBackgroundBorderRadius: Proto.optionalString(55),
  unsetBackgroundBorderRadius: Proto.requiredBoolean(56),
  setBackgroundBleed: Proto.optionalString(57),
  unsetBackgroundBleed: Proto.requiredBoolean(58),
  setFontSizeModifier: Proto.optionalString(59),
  unsetFontSizeModifier: Proto.requiredBoolean(60),
  setVerticalAlign: Proto.optionalString(61),
  unsetVerticalAlign: Proto.requiredBoolean(62),
  setSemantics: Proto.optionalString(63),
  unsetSemantics: Proto.requiredBoolean(64),
  setParagraphId: Proto.optionalString(79),
  unsetParagraphId: Proto.requiredBoolean(80),
  setListNumberSet: Proto.optionalString(65),
  unsetListNumberSet: Proto.requiredBoolean(66),
  setSpacing: Proto.optionalString(67),
  unsetSpacing: Proto.requiredBoolean(68),
  setStyle: Proto.optionalString(69),
  unsetStyle: Proto.requiredBoolean(70),
  setFillId: Proto.optionalString(71),
  unsetFillId: Proto.requiredBoolean(72),
  setKerning: Proto.optionalString(73),
  unsetKerning: Proto.requiredBoolean(74),
  setUnused1: Proto.optionalString(81),
  unsetUnused1: Proto.requiredBoolean(82),
  setUnused2: Proto.optionalString(83),
  unsetUnused2: Proto.requiredBoolean(84),
  setUnused3: Proto.optionalString(85),
  unsetUnused3: Proto.requiredBoolean(86),
});

/**
 * A step in styling that names what changes and not the full result. Each attribute has a pair of
 * fields, with an odd number for set and the next even number for unset: setFontSize is 5 and
 * unsetFontSize is 6. Unset flags are required, so an untouched attribute has no set value and an
 * unset of false, while clearing it needs true. Comments use two lists because several can
 * overlap: setComment ["a"] with unsetComment ["b"] starts one and ends the other. The pairs stop
 * at 86, well below the extra fields, which begin at 127.
 */
export const TextAttributeGradient = Proto.createMessage(() => ({
  ...attributeChangeFields(),
  setComment: Proto.repeatedString(127),
  unsetComment: Proto.repeatedString(128),
  suggestions: Proto.stringObjectMap(129, TextSuggestionAttributes),
}));
/**
 * Because unset flags are required booleans, code that builds one of these by hand has to supply
 * all of them, even for a change to a single attribute.
 */
export type TextAttributeGradient = Proto.Infer<typeof TextAttributeGradient>;

/**
 * The same set and unset pairs, applied to one suggestion in the gradient's map. It has no comment
 * lists and no suggestions map, so the nesting ends at this level. The pair for the suggestion
 * type uses 130 and 131, clear of the numbers the gradient adds for itself.
 */
export const TextSuggestionAttributes = Proto.createMessage(() => ({
  ...attributeChangeFields(),
  setSuggestionType: Proto.optionalString(130),
  unsetSuggestionType: Proto.requiredBoolean(131),
}));
export type TextSuggestionAttributes = Proto.Infer<typeof TextSuggestionAttributes>;

/**
 * SYMBOLIC and NUMERIC have identical fields, so type is the only thing that separates them and
 * must not be dropped when a marker is copied. FILL has no counterStyle, yet its fill stays at
 * number 2 and leaves 1 empty, so fill and markerCategory have the same numbers in all three
 * variants.
 */
export const ListMarker = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SYMBOLIC"),
    counterStyle: Proto.requiredString(1),
    fill: Proto.requiredObject(2, Fill),
    markerCategory: Proto.optionalObject(3, ResolvableRef),
  },
  {
    type: Proto.constantString(2, "NUMERIC"),
    counterStyle: Proto.requiredString(1),
    fill: Proto.requiredObject(2, Fill),
    markerCategory: Proto.optionalObject(3, ResolvableRef),
  },
  {
    type: Proto.constantString(3, "FILL"),
    fill: Proto.requiredObject(2, Fill),
    markerCategory: Proto.optionalObject(3, ResolvableRef),
  },
]);
/**
 * Fill can be read without checking type, since each variant requires it; counterStyle can be read
 * only after FILL has been ruled out.
 */
export type ListMarker = Proto.Infer<typeof ListMarker>;
