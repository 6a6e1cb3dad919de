// Text that flows through a responsive page, in chunks with attributes.

import * as Proto from "#base/proto/proto.ts";
import { Fill } from "../fill.ts";
import { FlowItem } from "./flow_item.ts";
import { ListMarker, RichTextConfig, TextSelectionRange } from "./rich_text.ts";

/**
 * Text can be held in two forms: directly as chunks and selections, or inside config, which has
 * its own characters and selections. The doNotUse prefix on the direct fields warns callers off
 * reading them. Items, fills and listMarkers sit beside both forms. Nothing here checks that a
 * fillId found in an attribute has an entry in fills, so removing an entry means looking for uses
 * first.
 */
export const FlowText = Proto.createMessage(() => ({
  doNotUseChunks: Proto.repeatedObject(1, FlowTextChunk),
  doNotUseSelections: Proto.stringObjectMap(2, TextSelectionRange),
  config: Proto.optionalObject(3, RichTextConfig),
  items: Proto.repeatedObject(4, FlowItem),
  fills: Proto.stringObjectMap(5, Fill),
  listMarkers: Proto.stringObjectMap(6, ListMarker),
}));
export type FlowText = Proto.Infer<typeof FlowText>;

/**
 * One piece of content with the attributes it sets and those it clears. For example, contents of
 * "a" with setAttributes {fontWeight: "bold"} and unsetAttributes {link: true} sets the weight and
 * clears the link. The schema does not stop one attribute from appearing on both sides, so code
 * that builds chunks should choose one.
 */
export const FlowTextChunk = Proto.createMessage(() => ({
  contents: Proto.requiredObject(1, FlowChunkContent),
  setAttributes: Proto.optionalObject(2, ChunkAttributes),
  unsetAttributes: Proto.optionalObject(3, ChunkAttributeFlags),
}));
export type FlowTextChunk = Proto.Infer<typeof FlowTextChunk>;

/**
 * The payload is called state and has number 1 in all three cases, but it is a string, an item or
 * an int32 depending on type. A TOMBSTONE keeps a number and none of the text, so nothing readable
 * can be recovered from it. The string in CHARACTER is not limited to one character by the schema.
 */
export const FlowChunkContent = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "CHARACTER"), state: Proto.requiredString(1) },
  { type: Proto.constantString(2, "ITEM"), state: Proto.requiredObject(1, FlowItem) },
  { type: Proto.constantString(3, "TOMBSTONE"), state: Proto.requiredInt32(1) },
]);
export type FlowChunkContent = Proto.Infer<typeof FlowChunkContent>;

/**
 * Shared by plain attributes and suggested ones so that both accept the same names under the same
 * numbers. Numbers 14, 21 and 64 are left free because the messages that spread these fields use
 * them. A new attribute also belongs in chunkAttributeFlagValuesFields under the same number, or
 * it could be set but not cleared.
 */
const chunkAttributeValuesFields = () => ({
  fontFamily: Proto.optionalString(1),
  fontSize: Proto.optionalString(2),
  fontWeight: Proto.optionalString(3),
  fontStyle: Proto.optionalString(4),
  fontKerning: Proto.optionalString(22),
  fontFeatureLiga: Proto.optionalString(23),
  fontFeatureClig: Proto.optionalString(24),
  fontFeatureCalt: Proto.optionalString(25),
  fontSizeModifier: Proto.optionalString(65),
  verticalAlign: Proto.optionalString(66),
  color: Proto.optionalString(5),
  fillId: Proto.optionalString(68),
  backgroundColor: Proto.optionalString(26),
  backgroundBorderRadius: Proto.optionalString(29),
  backgroundBleed: Proto.optionalString(30),
  decoration: Proto.optionalString(6),
  strikethrough: Proto.optionalString(17),
  link: Proto.optionalString(7),
  letterSpacing: Proto.optionalString(8),
  datasetFieldId: Proto.optionalString(70),
  lineHeight: Proto.optionalString(9),
  direction: Proto.optionalString(10),
  textAlign: Proto.optionalString(11),
  listMarker: Proto.optionalString(12),
  listLevel: Proto.optionalString(13),
  listNumberSet: Proto.optionalString(67),
  marginInlineStart: Proto.optionalString(15),
  marginBlockEnd: Proto.optionalString(69),
  textIndent: Proto.optionalString(16),
  semantics: Proto.optionalString(31),
  paragraphId: Proto.optionalString(71),
  unused1: Proto.optionalString(72),
  unused2: Proto.optionalString(73),
  unused3: Proto.optionalString(74),
});

/**
 * Comments form a list because several can cover the same text. Suggestions are a map, so several
 * proposals, each with its own attribute values, can exist side by side without touching the plain
 * values.
 */
export const ChunkAttributes = Proto.createMessage(() => ({
  type: Proto.constantStringWithDefault(128, "ATTRIBUTES"),
  ...chunkAttributeValuesFields(),
  comment: Proto.repeatedString(14),
  suggestion: Proto.stringObjectMap(21, ChunkAttributeSuggestion),
}));
export type ChunkAttributes = Proto.Infer<typeof ChunkAttributes>;

/**
 * Has no comment list and no suggestion map, so suggestions cannot nest. Its type tag has no
 * default, unlike that of ChunkAttributes.
 */
export const ChunkAttributeSuggestion = Proto.createMessage(() => ({
  type: Proto.constantString(129, "SUGGESTIONS"),
  ...chunkAttributeValuesFields(),
  suggestionType: Proto.optionalString(64),
}));
export type ChunkAttributeSuggestion = Proto.Infer<typeof ChunkAttributeSuggestion>;

/**
 * Combines the two messages by type. The defaultCase string must stay equal to the tag in
 * ChunkAttributes, which is the variant to fall back on when no type is given.
 */
export const ChunkAttributeValues = Proto.createOneof(
  "type",
  () => [ChunkAttributes, ChunkAttributeSuggestion],
  { defaultCase: "ATTRIBUTES" },
);
export type ChunkAttributeValues = Proto.Infer<typeof ChunkAttributeValues>;

/**
 * Repeats the names and numbers of chunkAttributeValuesFields with booleans in place of strings.
 * Each flag is optional, so it may be true, false or absent; test for true and not just for
 * presence.
 */
const chunkAttributeFlagValuesFields = () => ({
  fontFamily: Proto.optionalBoolean(1),
  fontSize: Proto.optionalBoolean(2),
  fontWeight: Proto.optionalBoolean(3),
  fontStyle: Proto.optionalBoolean(4),
  fontKerning: Proto.optionalBoolean(22),
  fontFeatureLiga: Proto.optionalBoolean(23),
  fontFeatureClig: Proto.optionalBoolean(24),
  fontFeatureCalt: Proto.optionalBoolean(25),
  fontSizeModifier: Proto.optionalBoolean(65),
  verticalAlign: Proto.optionalBoolean(66),
  color: Proto.optionalBoolean(5),
  fillId: Proto.optionalBoolean(68),
  backgroundColor: Proto.optionalBoolean(26),
  backgroundBorderRadius: Proto.optionalBoolean(29),
  backgroundBleed: Proto.optionalBoolean(30),
  decoration: Proto.optionalBoolean(6),
  strikethrough: Proto.optionalBoolean(17),
  link: Proto.optionalBoolean(7),
  letterSpacing: Proto.optionalBoolean(8),
  datasetFieldId: Proto.optionalBoolean(70),
  lineHeight: Proto.optionalBoolean(9),
  direction: Proto.optionalBoolean(10),
  textAlign: Proto.optionalBoolean(11),
  listMarker: Proto.optionalBoolean(12),
  listLevel: Proto.optionalBoolean(13),
  listNumberSet: Proto.optionalBoolean(67),
  marginInlineStart: Proto.optionalBoolean(15),
  marginBlockEnd: Proto.optionalBoolean(69),
  textIndent: Proto.optionalBoolean(16),
  semantics: Proto.optionalBoolean(31),
  paragraphId: Proto.optionalBoolean(71),
  unused1: Proto.optionalBoolean(72),
  unused2: Proto.optionalBoolean(73),
  unused3: Proto.optionalBoolean(74),
});

/**
 * Comment remains a list of strings here, because a single flag could not say which of several
 * comments to remove. The suggestion map likewise holds a set of flags under each key.
 */
export const ChunkAttributeFlags = Proto.createMessage(() => ({
  type: Proto.constantStringWithDefault(128, "ATTRIBUTES"),
  ...chunkAttributeFlagValuesFields(),
  comment: Proto.repeatedString(14),
  suggestion: Proto.stringObjectMap(21, ChunkAttributeFlagSuggestion),
}));
export type ChunkAttributeFlags = Proto.Infer<typeof ChunkAttributeFlags>;

/**
 * Even suggestionType, a string on the value side, becomes a flag here under the same number 64.
 */
export const ChunkAttributeFlagSuggestion = Proto.createMessage(() => ({
  type: Proto.constantString(129, "SUGGESTIONS"),
  ...chunkAttributeFlagValuesFields(),
  suggestionType: Proto.optionalBoolean(64),
}));
export type ChunkAttributeFlagSuggestion = Proto.Infer<typeof ChunkAttributeFlagSuggestion>;

/**
 * Flag-side counterpart of ChunkAttributeValues, with the same tags and the same fallback. The tag
 * alone does not tell values from flags, so code has to know which of the two unions it is
 * holding.
 */
export const ChunkAttributeFlagValues = Proto.createOneof(
  "type",
  () => [ChunkAttributeFlags, ChunkAttributeFlagSuggestion],
  { defaultCase: "ATTRIBUTES" },
);
export type ChunkAttributeFlagValues = Proto.Infer<typeof ChunkAttributeFlagValues>;
