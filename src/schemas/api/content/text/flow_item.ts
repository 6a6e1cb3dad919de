// Things that stand inside flowing text, such as shapes, charts and tables.

import * as Proto from "#base/proto/proto.ts";
import { ChartConfig } from "../chart/chart_config.ts";
import { ChartDataSeries, ChartEntityConfig, ChartStyle } from "../chart/chart_data.ts";
import { DataSource } from "../data_source.ts";
import { ItemAppDataValue } from "../element/app_data.ts";
import {
  LayoutBehavior,
  LayoutBorder,
  LayoutCornerRounding,
  LayoutDirectionUtil,
} from "../element/layout.ts";
import { Pill, ShapeEditableAspects, ShapePath, ShapeSlice } from "../element/shape.ts";
import {
  TableCellBorderColors,
  TableCellBorderDashPatterns,
  TableCellBorderWeights,
  TableLayout,
} from "../element/table_layout.ts";
import { Fill, Stroke } from "../fill.ts";
import { FixedPage } from "../page/design_page.ts";
import {
  AltText,
  AppConfig,
  BlockAlignmentUtil,
  BoundingBox,
  ContentDimensions,
  StringList,
  UserMention,
} from "../primitives.ts";
import { SheetConfig } from "../sheet/sheet.ts";
import {
  SheetCellEmbed,
  SheetCellFormatting,
  SheetCellMedia,
  SheetFormula,
} from "../sheet/sheet_formatting.ts";
import { FlowText } from "./flow_text.ts";

/**
 * Returns the sizing, alignment and alt text fields that each FlowItem variant spreads in. It has
 * to be a function: ItemDisplayUtil is a const declared further down, so a plain object built here
 * would read it before it is set and throw while the module loads. The numbers 27, 31, 33 to 35,
 * 46 and 47 are taken in each variant that spreads this, so a new variant must not use them for
 * its own fields. Width is the one required member, and sizes are strings, so their unit has to
 * travel inside the text.
 */
const flowItemFields = () => ({
  display: Proto.optionalStringEnum(31, ItemDisplayUtil),
  width: Proto.requiredString(27),
  minWidth: Proto.optionalString(46),
  maxWidth: Proto.optionalString(34),
  maxWidthInset: Proto.optionalString(47),
  alignment: Proto.optionalString(35),
  altText: Proto.optionalObject(33, AltText),
});

/**
 * Declared apart from the FlowItem list because headers and footers accept this one variant and
 * nothing else. The callback names FlowLayoutContent and FlowLayoutPadding, which are consts
 * declared below, so it must not run until the module has finished loading. Number 7 appears
 * twice, for the type tag and for direction, which shows that tag numbers and field numbers are
 * counted separately.
 */
export const LayoutItem = Proto.createMessage(() => ({
  type: Proto.constantString(7, "LAYOUT"),
  ...flowItemFields(),
  id: Proto.optionalString(64),
  layout: Proto.requiredObject(1, FlowLayoutContent),
  padding: Proto.requiredObject(2, FlowLayoutPadding),
  contentWidth: Proto.requiredString(3),
  contentMinWidth: Proto.optionalString(4),
  contentMaxWidth: Proto.optionalString(5),
  contentMaxWidthInset: Proto.optionalString(6),
  direction: Proto.requiredStringEnum(7, LayoutDirectionUtil),
  fill: Proto.requiredObject(8, Fill),
  border: Proto.requiredObject(9, LayoutBorder),
  cornerRounding: Proto.requiredObject(10, LayoutCornerRounding),
  appConfig: Proto.optionalObject(52, AppConfig),
}));
/**
 * Shares its name with the schema const, so one import gives both the runtime schema and the
 * static type.
 */
export type LayoutItem = Proto.Infer<typeof LayoutItem>;

/**
 * Union of the things that can sit in flowing text, told apart by type. Field numbers have meaning
 * only within a variant: number 1 is a Fill in RECT, a Stroke in SEPARATOR and a url string in
 * EMBED, so the type must be known before the fields are read. Names shift as well: contentWidth
 * is a double in RECT and EMBED but a string in LAYOUT and TABLE. The id keeps number 64
 * throughout, yet it is required in CONTROLLED and SHEET and optional in the others, so general
 * code must cope with an item that has no id.
 */
export const FlowItem = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(70, "CONTROLLED"),
    ...flowItemFields(),
    id: Proto.requiredString(64),
    contentDimensions: Proto.optionalObject(69, ContentDimensions),
    appConfig: Proto.requiredObject(52, AppConfig),
    appData: Proto.stringObjectMap(51, ItemAppDataValue),
    syntheticCommentIds: Proto.stringObjectMap(72, StringList),
  },
  {
    type: Proto.constantString(1, "RECT"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    fill: Proto.requiredObject(1, Fill),
    contentWidth: Proto.optionalDouble(2),
    contentHeight: Proto.optionalDouble(3),
    stroke: Proto.optionalObject(4, Stroke),
    cornerRounding: Proto.repeatedDouble(5),
  },
  {
    type: Proto.constantString(14, "SHAPE"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    viewBox: Proto.requiredObject(53, BoundingBox),
    paths: Proto.repeatedObject(54, ShapePath),
    pathTombstones: Proto.repeatedInt32(55),
    slice: Proto.optionalObject(56, ShapeSlice),
    editableAspects: Proto.optionalObject(57, ShapeEditableAspects),
  },
  {
    type: Proto.constantString(12, "BREAK"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    marker: Proto.optionalObject(28, BreakMarker),
  },
  {
    type: Proto.constantString(3, "SEPARATOR"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    stroke: Proto.optionalObject(1, Stroke),
  },
  {
    type: Proto.constantString(4, "EMBED"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    url: Proto.requiredString(1),
    contentWidth: Proto.requiredDouble(2),
    contentHeight: Proto.requiredDouble(3),
  },
  {
    type: Proto.constantString(8, "PILL"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    pill: Proto.requiredObject(1, Pill),
  },
  {
    type: Proto.constantString(5, "CHART"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    entityConfig: Proto.optionalObject(50, ChartEntityConfig),
    config: Proto.requiredObject(1, ChartConfig),
    dataSource: Proto.optionalObject(9, DataSource),
    data: Proto.repeatedObject(2, ChartDataSeries),
    dataTombstones: Proto.repeatedInt32(3),
    textAttributes: Proto.optionalObject(10, ChartItemTextAttributes),
    style: Proto.optionalObject(49, ChartStyle),
    hideTickLines: Proto.requiredBoolean(4),
    hideLabels: Proto.requiredBoolean(5),
    showLegends: Proto.requiredBoolean(6),
    showDataValues: Proto.requiredBoolean(7),
    useNumericalValue: Proto.requiredBoolean(8),
  },
  {
    type: Proto.constantString(6, "DESIGN"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    height: Proto.optionalString(65),
    contentDimensions: Proto.optionalObject(71, ContentDimensions),
    stroke: Proto.optionalObject(61, Stroke),
    cornerRounding: Proto.repeatedDouble(62),
    playback: Proto.optionalObject(66, DesignItemPlayback),
    pages: Proto.repeatedObject(1, FixedPage),
    pageTombstones: Proto.repeatedInt32(9),
  },
  LayoutItem,
  {
    type: Proto.constantString(2, "TABLE"),
    ...flowItemFields(),
    id: Proto.optionalString(64),
    cells: Proto.stringObjectMap(28, FlowTableCell),
    layout: Proto.requiredObject(29, TableLayout),
    contentWidth: Proto.optionalString(1),
  },
  {
    type: Proto.constantString(11, "SHEET"),
    ...flowItemFields(),
    id: Proto.requiredString(64),
    config: Proto.requiredObject(40, SheetConfig),
    cells: Proto.repeatedObject(41, FlowSheetCell),
  },
]);
/**
 * Checking type narrows a value to one variant. Before that, only the shared fields and id can be
 * read without a further check.
 */
export type FlowItem = Proto.Infer<typeof FlowItem>;

/**
 * Read by flowItemFields, which is declared above it. That order works because the read happens
 * inside a function called later. The display field built from it is optional, so an item may
 * carry no display value.
 */
export const ItemDisplayUtil = Proto.createEnumUtil(3, { offset: 1 });
export type ItemDisplay = Proto.Infer<typeof ItemDisplayUtil>;

/**
 * Extra data around a cover item: a link, a margin and the ids of comments. The item is optional,
 * so a link or comments can be present without one. The numbers do not follow the order of the
 * properties, since marginBlockEnd is 4 and commentIds is 3; they identify the stored fields and
 * must stay as they are when lines are moved.
 */
export const CoverProperties = Proto.createMessage(() => ({
  item: Proto.optionalObject(1, FlowItem),
  link: Proto.optionalString(2),
  marginBlockEnd: Proto.optionalString(4),
  commentIds: Proto.repeatedString(3),
}));
export type CoverProperties = Proto.Infer<typeof CoverProperties>;

/**
 * Written by hand because the types form a loop: a BREAK item holds a BreakMarker, which holds
 * FlowItems again. TypeScript cannot infer a const's type from an initializer that leads back to
 * itself, so one link in the loop needs a declared type. Any change here must be made in the
 * schema const below too.
 */
export interface BreakMarker {
  /**
   * The cover can be held here directly as well as in the item of the matching properties object.
   * The types do not tie the two together, so a reader may meet either one, both or neither.
   */
  readonly precedingCover?: FlowItem | undefined;
  readonly precedingCoverProperties?: CoverProperties | undefined;
  /**
   * Stored as number 1 while precedingCover is number 2, the reverse of the order in which they
   * are listed. Mixing up the numbers would swap the covers on the two sides of a break, and the
   * types would not object, as both are FlowItems.
   */
  readonly succeedingCover?: FlowItem | undefined;
  readonly succeedingCoverProperties?: CoverProperties | undefined;
}
/**
 * The explicit MessageType annotation is what stops inference from running round the loop through
 * FlowItem. Without it, both consts would depend on each other's inferred type and the compiler
 * would fall back to an implicit any.
 */
export const BreakMarker: Proto.MessageType<BreakMarker> = Proto.createMessage(() => ({
  precedingCover: Proto.optionalObject(2, FlowItem),
  precedingCoverProperties: Proto.optionalObject(3, CoverProperties),
  succeedingCover: Proto.optionalObject(1, FlowItem),
  succeedingCoverProperties: Proto.optionalObject(4, CoverProperties),
}));

/**
 * Text styling for a CHART item as a whole. Values are strings, even for size and weight. Numbers
 * 1 to 6 carry the same attributes as numbers 1 to 6 in the flow text chunk attributes, but not as
 * those in TextAttributes, where number 2 is blockFontFamily.
 */
export const ChartItemTextAttributes = Proto.createMessage(() => ({
  fontFamily: Proto.optionalString(1),
  fontSize: Proto.optionalString(2),
  fontWeight: Proto.optionalString(3),
  fontStyle: Proto.optionalString(4),
  color: Proto.optionalString(5),
  decoration: Proto.optionalString(6),
  unused1: Proto.optionalString(7),
  unused2: Proto.optionalString(8),
  unused3: Proto.optionalString(9),
}));
export type ChartItemTextAttributes = Proto.Infer<typeof ChartItemTextAttributes>;

/**
 * Two ways to drive playback from scrolling. The field numbers of the variants do not overlap: 3
 * and 6 belong to the sticky case, 4 and 5 to the viewport case. The rate is a string while the
 * positions are doubles, and the schema does not require startPosition to be below endPosition.
 */
export const DesignItemPlayback = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "STICKY_SCROLL"),
    scrollRate: Proto.requiredString(3),
    progressBarStyle: Proto.optionalObject(6, ProgressBarStyle),
  },
  {
    type: Proto.constantString(2, "VIEWPORT_SCROLL"),
    startPosition: Proto.requiredDouble(4),
    endPosition: Proto.requiredDouble(5),
  },
]);
export type DesignItemPlayback = Proto.Infer<typeof DesignItemPlayback>;

/**
 * Wraps a single Fill in a message of its own, so more styling can be added later without changing
 * the field that refers to it.
 */
export const ProgressBarStyle = Proto.createMessage(() => ({ fill: Proto.requiredObject(1, Fill) }));
export type ProgressBarStyle = Proto.Infer<typeof ProgressBarStyle>;

/**
 * Hand-written to break another loop: a LAYOUT item holds this content, its cells hold FlowText,
 * and FlowText holds FlowItems, which may be layouts again. Layouts can therefore nest, and code
 * that walks them needs to recurse.
 */
export interface FlowLayoutContent {
  /**
   * Keyed by string and not by position. The schema does not check that these keys agree with
   * anything inside behavior, so code that adds or removes a cell has to keep the two in step.
   */
  readonly cells: ReadonlyMap<string, FlowLayoutCell>;
  readonly behavior: LayoutBehavior;
}
/**
 * Must list the same members as the interface above. The annotation cuts the inference loop and
 * also lets the compiler compare the two.
 */
export const FlowLayoutContent: Proto.MessageType<FlowLayoutContent> = Proto.createMessage(() => ({
  cells: Proto.stringObjectMap(1, FlowLayoutCell),
  behavior: Proto.requiredObject(2, LayoutBehavior),
}));

/**
 * A union with one variant so far. Being a union, it already stores a type tag, so another kind of
 * cell can be added without reshaping the existing ones.
 */
export const FlowLayoutCell = Proto.createOneof("type", () => {
  // Kept apart from the variant so that a further kind of cell can spread the same box styling.
  // Numbers 1 to 3 are then taken in each variant that does so.
  const common = {
    fill: Proto.requiredObject(1, Fill),
    border: Proto.requiredObject(2, LayoutBorder),
    cornerRounding: Proto.requiredObject(3, LayoutCornerRounding),
  };
  return [{ type: Proto.constantString(4, "TEXT"), ...common, text: Proto.requiredObject(27, FlowText) }];
});
export type FlowLayoutCell = Proto.Infer<typeof FlowLayoutCell>;

/**
 * Padding exists for the block direction alone, with no inline sides. Both values are required
 * doubles, so no padding is written as 0 and not left out.
 */
export const FlowLayoutPadding = Proto.createMessage(() => ({
  blockStart: Proto.requiredDouble(1),
  blockEnd: Proto.requiredDouble(2),
}));
export type FlowLayoutPadding = Proto.Infer<typeof FlowLayoutPadding>;

/**
 * One entry in the string-keyed cells map of a TABLE item. Border weights and colors are required
 * but the dash pattern is optional, so drawing code needs an answer for a border that has no
 * pattern.
 */
export const FlowTableCell = Proto.createMessage(() => ({
  fill: Proto.requiredObject(1, Fill),
  content: Proto.requiredObject(2, FlowTableCellContent),
  borderWeight: Proto.requiredObject(6, TableCellBorderWeights),
  borderColor: Proto.requiredObject(7, TableCellBorderColors),
  borderDashPattern: Proto.optionalObject(8, TableCellBorderDashPatterns),
  blockAlignment: Proto.requiredStringEnum(5, BlockAlignmentUtil),
}));
export type FlowTableCell = Proto.Infer<typeof FlowTableCell>;

/**
 * Spelled out by hand to cut the loop from a table item through its cells and their FlowText back
 * to FlowItem. A new variant has to be added both here and in the schema below.
 */
export type FlowTableCellContent = { readonly type: "TEXT3"; readonly text: FlowText };
export const FlowTableCellContent: Proto.OneofType<FlowTableCellContent> = Proto.createOneof("type", () => [
  { type: Proto.constantString(2, "TEXT3"), text: Proto.requiredObject(1, FlowText) },
]);

/**
 * Holds no key or coordinates. SHEET items keep cells in a plain list, so within these types a
 * cell is identified by its index alone, and dropping an empty one would move all later cells up
 * by one. An empty cell can be written with no content, no formatting and an empty commentIds
 * list.
 */
export interface FlowSheetCell {
  readonly content?: FlowSheetCellValue | undefined;
  readonly formatting?: SheetCellFormatting | undefined;
  readonly commentIds: readonly string[];
}
/**
 * Annotated for the same reason as the other hand-typed schemas: cell values can hold FlowText,
 * which leads back to FlowItem.
 */
export const FlowSheetCell: Proto.MessageType<FlowSheetCell> = Proto.createMessage(() => ({
  content: Proto.optionalObject(1, FlowSheetCellValue),
  formatting: Proto.optionalObject(2, SheetCellFormatting),
  commentIds: Proto.repeatedString(3),
}));

/**
 * Each variant keeps its payload in value under number 1, but the payload's type changes with the
 * tag: a string for PLAINTEXT, a double for NUMBER, a list for MEDIA. Decode the tag first. The
 * four list variants also carry valueTombstones, an int32 list under number 2, which code that
 * edits value must keep in mind. EMBED here is a list of embeds, unlike the FlowItem variant of
 * that name, which has a single url.
 */
export const FlowSheetCellValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PLAINTEXT"), value: Proto.requiredString(1) },
  { type: Proto.constantString(2, "TEXT3"), value: Proto.requiredObject(1, FlowText) },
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
export type FlowSheetCellValue = Proto.Infer<typeof FlowSheetCellValue>;
