// The records that only one kind of element uses: text, layouts, tables, sheets, lines and shapes.

import * as Proto from "#base/proto/proto.ts";
import { Fill } from "../fill.ts";
import { BlockAlignmentUtil, BoundingBox, Position, UserMention, VariableRef } from "../primitives.ts";
import {
  SheetCellEmbed,
  SheetCellFormatting,
  SheetCellMedia,
  SheetFormula,
} from "../sheet/sheet_formatting.ts";
import { RichText, TextFlow } from "../text/rich_text.ts";
import { DesignElement } from "./design_element.ts";
import { LayoutBehavior, LayoutBorder, LayoutCornerRounding } from "./layout.ts";
import {
  TableCellBorderColors,
  TableCellBorderDashPatterns,
  TableCellBorderWeights,
} from "./table_layout.ts";

/**
 * Used by TEXT elements and by LineTextContent, so a change here reaches both.
 */
export const TextReflowModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type TextReflowMode = Proto.Infer<typeof TextReflowModeUtil>;

export const WritingModeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type WritingMode = Proto.Infer<typeof WritingModeUtil>;

/**
 * Created with the same arguments as LineTextAnchoringUtil but declared separately; this one
 * serves TEXT elements and the other serves text on lines.
 */
export const TextAnchoringUtil = Proto.createEnumUtil(3, { offset: 1 });
export type TextAnchoring = Proto.Infer<typeof TextAnchoringUtil>;

/**
 * The text is a plain string, not RichText, so it cannot carry formatting of its own; style is a
 * single optional string beside it.
 */
export const TextPlaceholder = Proto.createMessage(() => ({
  text: Proto.requiredString(1),
  style: Proto.optionalString(2),
}));
export type TextPlaceholder = Proto.Infer<typeof TextPlaceholder>;

/**
 * Optional on a TEXT element, so a missing GlyphEffects and one with an empty effects list are two
 * distinct states.
 */
export const GlyphEffects = Proto.createMessage(() => ({
  effects: Proto.repeatedObject(1, GlyphEffect),
  effectTombstones: Proto.repeatedInt32(2),
}));
export type GlyphEffects = Proto.Infer<typeof GlyphEffects>;

/**
 * Here type is an ordinary string, not a case constant: the schema accepts any name and does not
 * link it to a set of parameters. Parameter values are strings too, so numbers must be converted
 * and checked by whoever reads them.
 */
export const GlyphEffect = Proto.createMessage(() => ({
  type: Proto.requiredString(1),
  parameters: Proto.stringStringMap(2),
}));
export type GlyphEffect = Proto.Infer<typeof GlyphEffect>;

/**
 * Each number repeats that of the field it refers to in the TEXT element: text is 27, contentWidth
 * 31, contentHeight 32, charactersUntouched 33 and datasetFieldId 37, with height 3 and width 4 as
 * in the shared placement. Keep the two in step when adding a reference.
 */
export const TextVariableReferences = Proto.createMessage(() => ({
  top: Proto.optionalObject(1, VariableRef),
  left: Proto.optionalObject(2, VariableRef),
  width: Proto.optionalObject(4, VariableRef),
  height: Proto.optionalObject(3, VariableRef),
  text: Proto.optionalObject(27, VariableRef),
  datasetFieldId: Proto.optionalObject(37, VariableRef),
  contentWidth: Proto.optionalObject(31, VariableRef),
  contentHeight: Proto.optionalObject(32, VariableRef),
  charactersUntouched: Proto.optionalObject(33, VariableRef),
}));
export type TextVariableReferences = Proto.Infer<typeof TextVariableReferences>;

export const LayoutContent = Proto.createMessage(() => ({
  cells: Proto.stringObjectMap(1, LayoutCell),
  behavior: Proto.requiredObject(2, LayoutBehavior),
}));
export type LayoutContent = Proto.Infer<typeof LayoutContent>;

/**
 * The step through which a LAYOUT element contains other elements. This module and
 * design_element.ts import each other, so DesignElement must be read inside the callback, never at
 * the top level. The type can still be inferred because DesignElement has an explicit annotation
 * that ends the recursion.
 */
export const LayoutCell = Proto.createOneof("type", () => {
  // Takes numbers 1 to 3 in each case that spreads it, so a further case needs other numbers for
  // its own fields.
  const common = {
    fill: Proto.requiredObject(1, Fill),
    border: Proto.requiredObject(2, LayoutBorder),
    cornerRounding: Proto.requiredObject(3, LayoutCornerRounding),
  };
  return [
    { type: Proto.constantString(4, "ELEMENT"), ...common, element: Proto.requiredObject(27, DesignElement) },
  ];
});
export type LayoutCell = Proto.Infer<typeof LayoutCell>;

/**
 * The schema lets all be combined with single sides and gives no order of precedence, so code that
 * reads padding has to settle that. A side of 0 is a set value, different from a missing side.
 */
export const LayoutPadding = Proto.createMessage(() => ({
  all: Proto.optionalDouble(1),
  blockStart: Proto.optionalDouble(2),
  blockEnd: Proto.optionalDouble(3),
  inlineStart: Proto.optionalDouble(4),
  inlineEnd: Proto.optionalDouble(5),
}));
export type LayoutPadding = Proto.Infer<typeof LayoutPadding>;

/**
 * Border weight and color are required while the dash pattern is optional. Numbers 1, 2 and 5 to 8
 * are in use, in an order that differs from the lines.
 */
export const TableElementCell = Proto.createMessage(() => ({
  fill: Proto.requiredObject(1, Fill),
  content: Proto.requiredObject(2, TableElementCellContent),
  borderWeight: Proto.requiredObject(6, TableCellBorderWeights),
  borderColor: Proto.requiredObject(7, TableCellBorderColors),
  borderDashPattern: Proto.optionalObject(8, TableCellBorderDashPatterns),
  blockAlignment: Proto.requiredStringEnum(5, BlockAlignmentUtil),
}));
export type TableElementCell = Proto.Infer<typeof TableElementCell>;

export const TableElementCellContent = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "TEXT"),
    text: Proto.requiredObject(1, RichText),
    textFlow: Proto.optionalObject(2, TextFlow),
    datasetFieldId: Proto.optionalString(3),
  },
]);
export type TableElementCellContent = Proto.Infer<typeof TableElementCellContent>;

/**
 * Content is optional, so a cell can exist for its formatting or comments alone. Do not take a
 * missing content to mean that the cell can be dropped.
 */
export const SheetElementCell = Proto.createMessage(() => ({
  content: Proto.optionalObject(1, SheetElementCellValue),
  formatting: Proto.optionalObject(2, SheetCellFormatting),
  commentIds: Proto.repeatedString(3),
}));
export type SheetElementCell = Proto.Infer<typeof SheetElementCell>;

/**
 * The property is called value in every case, but its shape follows type: a string for PLAINTEXT,
 * a number in { type: "NUMBER", value: 4.5 }, and an array for MEDIA, MENTION, EMBED and
 * PLAINTEXT_LIST. Those four also carry valueTombstones in field 2, the number that TEXT2 uses for
 * textFlow.
 */
export const SheetElementCellValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PLAINTEXT"), value: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "TEXT2"),
    value: Proto.requiredObject(1, RichText),
    textFlow: Proto.optionalObject(2, TextFlow),
  },
  { type: Proto.constantString(3, "FORMULA"), value: Proto.requiredObject(1, SheetFormula) },
  { type: Proto.constantString(4, "BOOLEAN"), value: Proto.requiredBoolean(1) },
  { type: Proto.constantString(5, "NUMBER"), value: Proto.requiredDouble(1) },
  {
    type: Proto.constantString(6, "MEDIA"),
    value: Proto.repeatedObject(1, SheetCellMedia),
    valueTombstones: Proto.repeatedInt32(2),
  },
  {
    type: Proto.constantString(7, "MENTION"),
    value: Proto.repeatedObject(1, UserMention),
    valueTombstones: Proto.repeatedInt32(2),
  },
  {
    type: Proto.constantString(8, "EMBED"),
    value: Proto.repeatedObject(1, SheetCellEmbed),
    valueTombstones: Proto.repeatedInt32(2),
  },
  {
    type: Proto.constantString(9, "PLAINTEXT_LIST"),
    value: Proto.repeatedString(1),
    valueTombstones: Proto.repeatedInt32(2),
  },
]);
export type SheetElementCellValue = Proto.Infer<typeof SheetElementCellValue>;

/**
 * The geometry of a LINE is optional, so readers meet three situations: absent, ELBOWED and
 * CURVED. Here cornerRounding is one number, whereas RECT has a list.
 */
export const LineGeometry = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "ELBOWED"),
    guides: Proto.repeatedObject(1, ElbowGuide),
    guideTombstones: Proto.repeatedInt32(2),
    cornerRounding: Proto.requiredDouble(3),
  },
  {
    type: Proto.constantString(4, "CURVED"),
    depth: Proto.requiredDouble(1),
    skew: Proto.requiredDouble(2),
  },
]);
export type LineGeometry = Proto.Infer<typeof LineGeometry>;

export const ElbowGuideDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ElbowGuideDirection = Proto.Infer<typeof ElbowGuideDirectionUtil>;

export const ElbowGuide = Proto.createMessage(() => ({
  position: Proto.requiredDouble(1),
  direction: Proto.requiredStringEnum(2, ElbowGuideDirectionUtil),
}));
export type ElbowGuide = Proto.Infer<typeof ElbowGuide>;

/**
 * Anchor and position are independent and optional: an end may have both, one or neither, and the
 * schema does not say which wins. Position is an object here but a single number in
 * LineTextContent.
 */
export const LineEnd = Proto.createMessage(() => ({
  marker: Proto.optionalStringEnum(1, LineEndMarkerUtil),
  anchor: Proto.optionalObject(2, LineEndAnchor),
  position: Proto.optionalObject(3, Position),
  variableReferences: Proto.optionalObject(4, LineEndVariableReferences),
}));
export type LineEnd = Proto.Infer<typeof LineEnd>;

export const LineEndMarkerUtil = Proto.createEnumUtil(9, { offset: 1 });
export type LineEndMarker = Proto.Infer<typeof LineEndMarkerUtil>;

/**
 * The reference always comes with a top and left, while positionMode may be missing and needs
 * handling when it is.
 */
export const LineEndAnchor = Proto.createMessage(() => ({
  anchorRef: Proto.requiredString(1),
  top: Proto.requiredDouble(2),
  left: Proto.requiredDouble(3),
  positionMode: Proto.optionalStringEnum(4, AnchorPositionModeUtil),
}));
export type LineEndAnchor = Proto.Infer<typeof LineEndAnchor>;

export const AnchorPositionModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AnchorPositionMode = Proto.Infer<typeof AnchorPositionModeUtil>;

/**
 * Numbers 2 and 3 repeat those of anchor and position in LineEnd; marker has no counterpart, so it
 * cannot be bound to a variable here.
 */
export const LineEndVariableReferences = Proto.createMessage(() => ({
  anchor: Proto.optionalObject(2, VariableRef),
  position: Proto.optionalObject(3, VariableRef),
}));
export type LineEndVariableReferences = Proto.Infer<typeof LineEndVariableReferences>;

/**
 * Width, height and position are all required, unlike the optional content size of a TEXT element.
 * The numbers follow no line order: datasetFieldId is 7 and comes second.
 */
export const LineTextContent = Proto.createMessage(() => ({
  text: Proto.requiredObject(1, RichText),
  datasetFieldId: Proto.optionalString(7),
  width: Proto.requiredDouble(2),
  height: Proto.requiredDouble(3),
  position: Proto.requiredDouble(4),
  orientation: Proto.requiredStringEnum(5, LineTextOrientationUtil),
  anchoring: Proto.requiredStringEnum(6, LineTextAnchoringUtil),
  reflowMode: Proto.optionalStringEnum(8, TextReflowModeUtil),
  variableReferences: Proto.optionalObject(9, LineTextVariableReferences),
}));
export type LineTextContent = Proto.Infer<typeof LineTextContent>;

export const LineTextOrientationUtil = Proto.createEnumUtil(2, { offset: 1 });
export type LineTextOrientation = Proto.Infer<typeof LineTextOrientationUtil>;

export const LineTextAnchoringUtil = Proto.createEnumUtil(3, { offset: 1 });
export type LineTextAnchoring = Proto.Infer<typeof LineTextAnchoringUtil>;

/**
 * Numbers match LineTextContent: 1 for text, 2 for width, 3 for height and 7 for datasetFieldId.
 * Position and orientation have no reference.
 */
export const LineTextVariableReferences = Proto.createMessage(() => ({
  text: Proto.optionalObject(1, VariableRef),
  width: Proto.optionalObject(2, VariableRef),
  height: Proto.optionalObject(3, VariableRef),
  datasetFieldId: Proto.optionalObject(7, VariableRef),
}));
export type LineTextVariableReferences = Proto.Infer<typeof LineTextVariableReferences>;

/**
 * The list boxPadding has no fixed length in the schema, so check its length before reading by
 * index. The alignment enum is the one table cells use.
 */
export const ShapeTextContent = Proto.createMessage(() => ({
  text: Proto.requiredObject(1, RichText),
  textFlow: Proto.optionalObject(2, TextFlow),
  datasetFieldId: Proto.optionalString(7),
  box: Proto.requiredObject(4, BoundingBox),
  boxPadding: Proto.repeatedDouble(5),
  blockAlignment: Proto.requiredStringEnum(6, BlockAlignmentUtil),
  variableReferences: Proto.optionalObject(9, ShapeTextVariableReferences),
}));
export type ShapeTextContent = Proto.Infer<typeof ShapeTextContent>;

/**
 * The single case has number 8 while its field has number 1; the two are counted separately.
 */
export const TextContentsResizeMode = Proto.createOneof("type", () => [
  { type: Proto.constantString(8, "BLOCK"), minBlockSize: Proto.requiredDouble(1) },
]);
export type TextContentsResizeMode = Proto.Infer<typeof TextContentsResizeMode>;

/**
 * Uses the shared placement numbers, so height is 3 and width is 4. Sorting them by line order
 * would cross the two.
 */
export const ShapeVariableReferences = Proto.createMessage(() => ({
  top: Proto.optionalObject(1, VariableRef),
  left: Proto.optionalObject(2, VariableRef),
  width: Proto.optionalObject(4, VariableRef),
  height: Proto.optionalObject(3, VariableRef),
}));
export type ShapeVariableReferences = Proto.Infer<typeof ShapeVariableReferences>;

/**
 * Numbers 1 and 7 match text and datasetFieldId in ShapeTextContent, whose box and padding cannot
 * be bound.
 */
export const ShapeTextVariableReferences = Proto.createMessage(() => ({
  text: Proto.optionalObject(1, VariableRef),
  datasetFieldId: Proto.optionalObject(7, VariableRef),
}));
export type ShapeTextVariableReferences = Proto.Infer<typeof ShapeTextVariableReferences>;

/**
 * Only top and left can be bound, not the size. GridVariableReferences and ChartVariableReferences
 * have the same two fields, and TypeScript compares types by structure, so do not count on the
 * compiler to notice one used for another.
 */
export const RectVariableReferences = Proto.createMessage(() => ({
  top: Proto.optionalObject(1, VariableRef),
  left: Proto.optionalObject(2, VariableRef),
}));
export type RectVariableReferences = Proto.Infer<typeof RectVariableReferences>;

export const GridVariableReferences = Proto.createMessage(() => ({
  top: Proto.optionalObject(1, VariableRef),
  left: Proto.optionalObject(2, VariableRef),
}));
export type GridVariableReferences = Proto.Infer<typeof GridVariableReferences>;

export const ChartVariableReferences = Proto.createMessage(() => ({
  top: Proto.optionalObject(1, VariableRef),
  left: Proto.optionalObject(2, VariableRef),
}));
export type ChartVariableReferences = Proto.Infer<typeof ChartVariableReferences>;
