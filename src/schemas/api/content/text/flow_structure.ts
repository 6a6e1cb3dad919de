// Markers, headers and bodies around flowing text.

import * as Proto from "#base/proto/proto.ts";
import { DimensionUnitUtil } from "#schemas/api/document/page_dimensions.ts";
import { GlyphEffects } from "../element/element_parts.ts";
import { Fill } from "../fill.ts";
import { CoverProperties, FlowItem, LayoutItem } from "./flow_item.ts";
import { FlowText } from "./flow_text.ts";

/**
 * Settings attached to a stretch of flowing text: covers at either end, headers, footers,
 * background and page layout. Each field is optional, so an empty marker is valid and says nothing
 * about any of them. As in BreakMarker, a cover may sit directly in leadingCover or inside
 * leadingCoverProperties.item, and the schema does not link the two. The numbers are out of
 * listing order and must not be tidied.
 */
export const FlowMarker = Proto.createMessage(() => ({
  leadingCover: Proto.optionalObject(1, FlowItem),
  leadingCoverProperties: Proto.optionalObject(5, CoverProperties),
  trailingCover: Proto.optionalObject(3, FlowItem),
  trailingCoverProperties: Proto.optionalObject(6, CoverProperties),
  headers: Proto.optionalObject(7, FlowHeaders),
  footers: Proto.optionalObject(8, FlowFooters),
  background: Proto.optionalObject(2, Fill),
  layout: Proto.optionalObject(4, FlowPageLayout),
}));
export type FlowMarker = Proto.Infer<typeof FlowMarker>;

/**
 * INHERITED is an explicit choice with no payload. Because the field in FlowMarker is optional
 * too, code meets three states: no value, INHERITED and DEFINED. A DEFINED value needs a base
 * header, while even and first may be missing, so a reader has to decide what to show for those
 * pages when they are undefined.
 */
export const FlowHeaders = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "INHERITED") },
  {
    type: Proto.constantString(2, "DEFINED"),
    base: Proto.requiredObject(21, FlowHeader),
    even: Proto.optionalObject(22, FlowHeader),
    first: Proto.optionalObject(23, FlowHeader),
  },
]);
export type FlowHeaders = Proto.Infer<typeof FlowHeaders>;

/**
 * The item must be a LayoutItem, so a bare shape or chart cannot be a header by itself. The
 * block-end margin is required and is a string, so it carries its own unit.
 */
export const FlowHeader = Proto.createMessage(() => ({
  item: Proto.requiredObject(1, LayoutItem),
  commentIds: Proto.repeatedString(2),
  marginBlockEnd: Proto.requiredString(3),
}));
export type FlowHeader = Proto.Infer<typeof FlowHeader>;

/**
 * Mirrors FlowHeaders number for number, but remains a separate union because its entries are
 * FlowFooter messages. A change to one usually needs the same change in the other.
 */
export const FlowFooters = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "INHERITED") },
  {
    type: Proto.constantString(2, "DEFINED"),
    base: Proto.requiredObject(21, FlowFooter),
    even: Proto.optionalObject(22, FlowFooter),
    first: Proto.optionalObject(23, FlowFooter),
  },
]);
export type FlowFooters = Proto.Infer<typeof FlowFooters>;

/**
 * Differs from FlowHeader in its margin, which is at the block start and uses number 4, where the
 * header's uses 3. The two messages are therefore not interchangeable, although their item and
 * commentIds fields match.
 */
export const FlowFooter = Proto.createMessage(() => ({
  item: Proto.requiredObject(1, LayoutItem),
  commentIds: Proto.repeatedString(2),
  marginBlockStart: Proto.requiredString(4),
}));
export type FlowFooter = Proto.Infer<typeof FlowFooter>;

/**
 * Page size as optional strings. Leaving out height or maxWidth is valid, so callers cannot count
 * on a fixed page size.
 */
export const FlowPageLayout = Proto.createMessage(() => ({
  width: Proto.optionalString(1),
  height: Proto.optionalString(2),
  maxWidth: Proto.optionalString(3),
  contentSizing: Proto.optionalObject(4, FlowContentSizing),
}));
export type FlowPageLayout = Proto.Infer<typeof FlowPageLayout>;

/**
 * One variant for now, wrapped in a union so that other ways of sizing content can be added beside
 * MARGINS.
 */
export const FlowContentSizing = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "MARGINS"), margins: Proto.requiredObject(21, FlowMargins) },
]);
export type FlowContentSizing = Proto.Infer<typeof FlowContentSizing>;

/**
 * Sides are named by flow direction, as in CSS logical properties, so inlineStart is the left side
 * in left-to-right text and the right side in right-to-left text. All four are required strings,
 * unlike FlowLayoutPadding, which uses doubles.
 */
export const FlowMargins = Proto.createMessage(() => ({
  blockStart: Proto.requiredString(1),
  blockEnd: Proto.requiredString(2),
  inlineStart: Proto.requiredString(3),
  inlineEnd: Proto.requiredString(4),
}));
export type FlowMargins = Proto.Infer<typeof FlowMargins>;

/**
 * Joins a body's text with its optional marker and a reference to the template it relates to. Text
 * is required even when the body is empty, and a missing marker must be handled separately from a
 * marker with no fields set.
 */
export const ResponsiveBody = Proto.createMessage(() => ({
  marker: Proto.optionalObject(30, FlowMarker),
  template: Proto.optionalObject(7, BodyTemplateRef),
  text: Proto.requiredObject(1, FlowText),
}));
export type ResponsiveBody = Proto.Infer<typeof ResponsiveBody>;

/**
 * Points at one body of one template version. All three parts are required, whereas a DoctypeSpec
 * reference may leave its version out.
 */
export const BodyTemplateRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  bodyNumber: Proto.requiredInt32(3),
}));
export type BodyTemplateRef = Proto.Infer<typeof BodyTemplateRef>;

/**
 * Either names a stored doctype by id or gives the size inline. Numbers 1 and 2 are reused with
 * other types: id and version in one case, width and height in the other. The page and body limits
 * are each optional, and the schema does not check that a minimum is no greater than its maximum.
 */
export const DoctypeSpec = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "REFERENCE"),
    id: Proto.requiredString(1),
    version: Proto.optionalInt32(2),
  },
  {
    type: Proto.constantString(2, "INLINE"),
    width: Proto.requiredDouble(1),
    height: Proto.requiredDouble(2),
    units: Proto.requiredStringEnum(3, DimensionUnitUtil),
    minPages: Proto.optionalInt32(4),
    maxPages: Proto.optionalInt32(5),
    minBodies: Proto.optionalInt32(6),
    maxBodies: Proto.optionalInt32(7),
  },
]);
export type DoctypeSpec = Proto.Infer<typeof DoctypeSpec>;

/**
 * Pairs a piece of text with the placement of the element that holds it.
 */
export const TextWithElementSettings = Proto.createMessage(() => ({
  text: Proto.requiredObject(1, AttributedCharacters),
  elementSettings: Proto.requiredObject(2, TextElementSettings),
}));
export type TextWithElementSettings = Proto.Infer<typeof TextWithElementSettings>;

/**
 * One set of attributes covers the entire string. Text with mixed styling needs several of these,
 * or a FlowText, where each chunk has its own attributes.
 */
export const AttributedCharacters = Proto.createMessage(() => ({
  characters: Proto.requiredString(1),
  attributes: Proto.requiredObject(2, CharacterAttributes),
}));
export type AttributedCharacters = Proto.Infer<typeof AttributedCharacters>;

/**
 * Names that also occur in the flow text chunk attributes have the same numbers there. Three
 * numbers are shared under different names: 8 is tracking here and letterSpacing there, 9 is
 * leading and lineHeight, 15 is headIndent and marginInlineStart. Code that copies between the two
 * by property name would miss those three.
 */
export const CharacterAttributes = Proto.createMessage(() => ({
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
  decoration: Proto.optionalString(6),
  strikethrough: Proto.optionalString(17),
  tracking: Proto.optionalString(8),
  leading: Proto.optionalString(9),
  direction: Proto.optionalString(10),
  textAlign: Proto.optionalString(11),
  listMarker: Proto.optionalString(12),
  listLevel: Proto.optionalString(13),
  listNumberSet: Proto.optionalString(67),
  headIndent: Proto.optionalString(15),
  textTransform: Proto.optionalString(27),
  spacing: Proto.optionalString(28),
}));
export type CharacterAttributes = Proto.Infer<typeof CharacterAttributes>;

/**
 * Position, transparency and rotation are required doubles, so an unrotated element stores 0 for
 * rotation. The schema sets no range or unit for any of them.
 */
export const TextElementSettings = Proto.createMessage(() => ({
  glyphEffects: Proto.optionalObject(1, GlyphEffects),
  top: Proto.requiredDouble(2),
  left: Proto.requiredDouble(3),
  transparency: Proto.requiredDouble(4),
  rotation: Proto.requiredDouble(5),
  locked: Proto.requiredBoolean(6),
}));
export type TextElementSettings = Proto.Infer<typeof TextElementSettings>;
