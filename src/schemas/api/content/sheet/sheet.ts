// A spreadsheet's layout, view and data bindings.

import * as Proto from "#base/proto/proto.ts";
import { DataSource } from "../data_source.ts";
import { Stroke } from "../fill.ts";
import { Condition } from "../primitives.ts";
import { SheetFormattingRule } from "./sheet_formatting.ts";

/**
 * Fields are listed by topic, not by number. Numbers 1 to 11 are all taken, so a new field starts
 * at 12. direction, view and datasetFieldId may be absent; layout and defaultCellBorder must be
 * given even for an empty sheet.
 */
export const SheetConfig = Proto.createMessage(() => ({
  layout: Proto.requiredObject(1, SheetLayout),
  clientSelections: Proto.stringObjectMap(2, SheetClientSelection),
  dataSources: Proto.repeatedObject(7, SheetDataSourceBinding),
  dataSourceTombstones: Proto.repeatedInt32(8),
  formattingRules: Proto.repeatedObject(10, SheetFormattingRule),
  formattingRuleTombstones: Proto.repeatedInt32(11),
  direction: Proto.optionalStringEnum(3, SheetDirectionUtil),
  defaultCellBorder: Proto.requiredObject(4, Stroke),
  hideInheritedBorders: Proto.requiredBoolean(5),
  view: Proto.optionalObject(6, SheetView),
  datasetFieldId: Proto.optionalString(9),
}));
export type SheetConfig = Proto.Infer<typeof SheetConfig>;

/**
 * Has a single member, so an absent direction in SheetConfig is the only other state, and readers
 * must handle it.
 */
export const SheetDirectionUtil = Proto.createEnumUtil(1);
export type SheetDirection = Proto.Infer<typeof SheetDirectionUtil>;

/**
 * Points at one cell by row id and column id rather than by index, so the selection does not
 * depend on where the row or column currently sits. SheetConfig keeps these in a string-keyed map,
 * which allows one entry per key.
 */
export const SheetClientSelection = Proto.createMessage(() => ({
  rowId: Proto.requiredString(1),
  columnId: Proto.requiredString(2),
  drafting: Proto.requiredBoolean(3),
}));
export type SheetClientSelection = Proto.Infer<typeof SheetClientSelection>;

/**
 * Rows and columns have matching sets of fields: a list, its tombstones, a map of ranges and a map
 * of positions. A change to one axis usually needs its twin on the other. The ranges live here
 * under string keys, while filters, groups and formatting rules carry range keys instead of start
 * and end numbers. Number 6 is not assigned.
 */
export const SheetLayout = Proto.createMessage(() => ({
  rows: Proto.repeatedObject(1, SheetRow),
  rowTombstones: Proto.repeatedInt32(2),
  columns: Proto.repeatedObject(3, SheetColumn),
  columnTombstones: Proto.repeatedInt32(4),
  rowRanges: Proto.stringObjectMap(8, SheetIndexRange),
  rowPositions: Proto.stringInt32Map(9),
  colRanges: Proto.stringObjectMap(10, SheetIndexRange),
  colPositions: Proto.stringInt32Map(11),
  cellLayout: Proto.requiredObject(5, SheetCellLayout),
  attributes: Proto.requiredObject(7, SheetCellAttributes),
}));
export type SheetLayout = Proto.Infer<typeof SheetLayout>;

/**
 * height and minHeight are both required and independent; the schema does not stop height from
 * being the smaller. Columns have no such minimum.
 */
export const SheetRow = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  height: Proto.requiredDouble(2),
  minHeight: Proto.requiredDouble(3),
}));
export type SheetRow = Proto.Infer<typeof SheetRow>;

export const SheetColumn = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  width: Proto.requiredDouble(2),
}));
export type SheetColumn = Proto.Infer<typeof SheetColumn>;

/**
 * The schema does not say whether end lies inside the range. The answer changes the size: 2 to 5
 * covers three items if end is excluded and four if it is included. Follow the convention of the
 * code that reads it, and keep start and end in that same form.
 */
export const SheetIndexRange = Proto.createMessage(() => ({
  start: Proto.requiredInt32(1),
  end: Proto.requiredInt32(2),
}));
export type SheetIndexRange = Proto.Infer<typeof SheetIndexRange>;

/**
 * Nests a list of rows, each holding its cell bounds, with a list of int32 values beside the
 * objects at both levels. Those lists are separate fields and nothing here keeps their lengths in
 * step, so code that edits one has to look after the other.
 */
export const SheetCellLayout = Proto.createMessage(() => ({
  rows: Proto.repeatedObject(1, SheetCellLayoutRow),
  rowsSequence: Proto.repeatedInt32(2),
}));
export type SheetCellLayout = Proto.Infer<typeof SheetCellLayout>;

export const SheetCellLayoutRow = Proto.createMessage(() => ({
  cellBounds: Proto.repeatedObject(1, SheetCellBounds),
  cellSignature: Proto.repeatedInt32(2),
}));
export type SheetCellLayoutRow = Proto.Infer<typeof SheetCellLayoutRow>;

/**
 * Either side may be absent, so read a missing value apart from 0. Both are whole numbers, unlike
 * the double sizes in SheetRow and SheetColumn.
 */
export const SheetCellBounds = Proto.createMessage(() => ({
  width: Proto.optionalInt32(1),
  height: Proto.optionalInt32(2),
}));
export type SheetCellBounds = Proto.Infer<typeof SheetCellBounds>;

/**
 * The first of three levels: items hold grads, and a grad holds the attribute changes. As in
 * SheetCellLayout, an int32 sequence travels beside the objects at the upper two levels.
 */
export const SheetCellAttributes = Proto.createMessage(() => ({
  items: Proto.repeatedObject(1, SheetCellAttributeItem),
  itemSequence: Proto.repeatedInt32(2),
}));
export type SheetCellAttributes = Proto.Infer<typeof SheetCellAttributes>;

export const SheetCellAttributeItem = Proto.createMessage(() => ({
  grads: Proto.repeatedObject(1, SheetAttributeGradient),
  gradSequence: Proto.repeatedInt32(2),
}));
export type SheetCellAttributeItem = Proto.Infer<typeof SheetCellAttributeItem>;

/**
 * Setting an attribute needs its new value, so that part uses SheetAttributeValues; unsetting
 * needs only to say which attribute, so those parts use boolean flags. All three parts are
 * optional, and a grad may hold none.
 */
export const SheetAttributeGradient = Proto.createMessage(() => ({
  setBrAttributes: Proto.optionalObject(1, SheetAttributeValues),
  unsetBrAttributes: Proto.optionalObject(2, SheetAttributeFlags),
  unsetBAttributes: Proto.optionalObject(3, SheetAttributeFlags),
}));
export type SheetAttributeGradient = Proto.Infer<typeof SheetAttributeGradient>;

/**
 * Every attribute is an optional string, even fontSize and lineHeight, so numeric use requires
 * parsing. Numbers match SheetAttributeFlags one for one; add an attribute to both under the same
 * number. Border numbers run in fours, block start, block end, inline start, inline end: the block
 * end side has weight 34, color 38 and dash pattern 42.
 */
export const SheetAttributeValues = Proto.createMessage(() => ({
  fontFamily: Proto.optionalString(1),
  fontSize: Proto.optionalString(2),
  fontWeight: Proto.optionalString(3),
  fontStyle: Proto.optionalString(4),
  fontSizeModifier: Proto.optionalString(65),
  verticalAlign: Proto.optionalString(66),
  color: Proto.optionalString(5),
  decoration: Proto.optionalString(6),
  strikethrough: Proto.optionalString(17),
  link: Proto.optionalString(7),
  letterSpacing: Proto.optionalString(8),
  lineHeight: Proto.optionalString(9),
  marginBlockEnd: Proto.optionalString(69),
  direction: Proto.optionalString(10),
  textAlign: Proto.optionalString(11),
  listMarker: Proto.optionalString(12),
  listLevel: Proto.optionalString(13),
  cellBackgroundColor: Proto.optionalString(32),
  borderWeightBlockStart: Proto.optionalString(33),
  borderWeightBlockEnd: Proto.optionalString(34),
  borderWeightInlineStart: Proto.optionalString(35),
  borderWeightInlineEnd: Proto.optionalString(36),
  borderColorBlockStart: Proto.optionalString(37),
  borderColorBlockEnd: Proto.optionalString(38),
  borderColorInlineStart: Proto.optionalString(39),
  borderColorInlineEnd: Proto.optionalString(40),
  borderDashPatternBlockStart: Proto.optionalString(41),
  borderDashPatternBlockEnd: Proto.optionalString(42),
  borderDashPatternInlineStart: Proto.optionalString(43),
  borderDashPatternInlineEnd: Proto.optionalString(44),
  contentWrap: Proto.optionalString(45),
  blockAlignment: Proto.optionalString(46),
}));
export type SheetAttributeValues = Proto.Infer<typeof SheetAttributeValues>;

/**
 * Mirrors SheetAttributeValues field by field, with booleans for strings. Each flag has three
 * states, absent, false and true, so test for true rather than for presence.
 */
export const SheetAttributeFlags = Proto.createMessage(() => ({
  fontFamily: Proto.optionalBoolean(1),
  fontSize: Proto.optionalBoolean(2),
  fontWeight: Proto.optionalBoolean(3),
  fontStyle: Proto.optionalBoolean(4),
  fontSizeModifier: Proto.optionalBoolean(65),
  verticalAlign: Proto.optionalBoolean(66),
  color: Proto.optionalBoolean(5),
  decoration: Proto.optionalBoolean(6),
  strikethrough: Proto.optionalBoolean(17),
  link: Proto.optionalBoolean(7),
  letterSpacing: Proto.optionalBoolean(8),
  lineHeight: Proto.optionalBoolean(9),
  marginBlockEnd: Proto.optionalBoolean(69),
  direction: Proto.optionalBoolean(10),
  textAlign: Proto.optionalBoolean(11),
  listMarker: Proto.optionalBoolean(12),
  listLevel: Proto.optionalBoolean(13),
  cellBackgroundColor: Proto.optionalBoolean(32),
  borderWeightBlockStart: Proto.optionalBoolean(33),
  borderWeightBlockEnd: Proto.optionalBoolean(34),
  borderWeightInlineStart: Proto.optionalBoolean(35),
  borderWeightInlineEnd: Proto.optionalBoolean(36),
  borderColorBlockStart: Proto.optionalBoolean(37),
  borderColorBlockEnd: Proto.optionalBoolean(38),
  borderColorInlineStart: Proto.optionalBoolean(39),
  borderColorInlineEnd: Proto.optionalBoolean(40),
  borderDashPatternBlockStart: Proto.optionalBoolean(41),
  borderDashPatternBlockEnd: Proto.optionalBoolean(42),
  borderDashPatternInlineStart: Proto.optionalBoolean(43),
  borderDashPatternInlineEnd: Proto.optionalBoolean(44),
  contentWrap: Proto.optionalBoolean(45),
  blockAlignment: Proto.optionalBoolean(46),
}));
export type SheetAttributeFlags = Proto.Infer<typeof SheetAttributeFlags>;

/**
 * freeze is required although both of its own fields are optional, so a view with nothing frozen
 * still carries an empty SheetFreeze. group and filter may be left out altogether.
 */
export const SheetView = Proto.createMessage(() => ({
  freeze: Proto.requiredObject(1, SheetFreeze),
  group: Proto.optionalObject(2, SheetGrouping),
  filter: Proto.optionalObject(3, SheetFilter),
}));
export type SheetView = Proto.Infer<typeof SheetView>;

/**
 * The boundaries are string references, not counts of rows or columns, and each axis can be set
 * without the other.
 */
export const SheetFreeze = Proto.createMessage(() => ({
  colFreezeBoundaryRef: Proto.optionalString(1),
  rowFreezeBoundaryRef: Proto.optionalString(2),
}));
export type SheetFreeze = Proto.Infer<typeof SheetFreeze>;

/**
 * Column and row groups are kept in separate lists, each with its own tombstones, so an edit must
 * update the pair for the right axis.
 */
export const SheetGrouping = Proto.createMessage(() => ({
  groupedColumnRanges: Proto.repeatedObject(1, SheetColumnGroup),
  groupedColumnRangesTombstones: Proto.repeatedInt32(2),
  groupedRowRanges: Proto.repeatedObject(3, SheetRowGroup),
  groupedRowRangesTombstones: Proto.repeatedInt32(4),
}));
export type SheetGrouping = Proto.Infer<typeof SheetGrouping>;

/**
 * Refers to its columns through a key instead of repeating start and end. SheetRowGroup has the
 * same shape and differs only in the name of the key.
 */
export const SheetColumnGroup = Proto.createMessage(() => ({
  columnRangeKey: Proto.requiredString(1),
  visualState: Proto.requiredStringEnum(2, SheetGroupVisualStateUtil),
}));
export type SheetColumnGroup = Proto.Infer<typeof SheetColumnGroup>;

export const SheetRowGroup = Proto.createMessage(() => ({
  rowRangeKey: Proto.requiredString(1),
  visualState: Proto.requiredStringEnum(2, SheetGroupVisualStateUtil),
}));
export type SheetRowGroup = Proto.Infer<typeof SheetRowGroup>;

/**
 * Shared by column and row groups, so a new member affects both axes.
 */
export const SheetGroupVisualStateUtil = Proto.createEnumUtil(2);
export type SheetGroupVisualState = Proto.Infer<typeof SheetGroupVisualStateUtil>;

/**
 * Both range keys are required, so a filter is bounded on both axes, whereas a formatting rule's
 * range may leave either out. Filters for single columns sit in a map, at most one per key.
 */
export const SheetFilter = Proto.createMessage(() => ({
  rowRangeKey: Proto.requiredString(1),
  colRangeKey: Proto.requiredString(2),
  columnFilters: Proto.stringObjectMap(3, SheetColumnFilter),
}));
export type SheetFilter = Proto.Infer<typeof SheetFilter>;

/**
 * Combines an optional condition with a list of values to leave out. Because the list names
 * exclusions, an empty one excludes nothing, and a value it does not mention stays eligible.
 */
export const SheetColumnFilter = Proto.createMessage(() => ({
  condition: Proto.optionalObject(1, Condition),
  excludedValues: Proto.repeatedObject(2, SheetFilterValue),
}));
export type SheetColumnFilter = Proto.Infer<typeof SheetColumnFilter>;

/**
 * TEXT and PLAINTEXT_LIST_MEMBER both have a string value, so the string alone does not tell them
 * apart; compare type as well. EMPTY carries no payload, and CELL_CONTENT_TYPE uses contentType in
 * place of value.
 */
export const SheetFilterValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "TEXT"), value: Proto.requiredString(31) },
  {
    type: Proto.constantString(2, "CELL_CONTENT_TYPE"),
    contentType: Proto.requiredStringEnum(32, SheetCellContentKindUtil),
  },
  { type: Proto.constantString(3, "EMPTY") },
  { type: Proto.constantString(4, "PLAINTEXT_LIST_MEMBER"), value: Proto.requiredString(33) },
]);
export type SheetFilterValue = Proto.Infer<typeof SheetFilterValue>;

export const SheetCellContentKindUtil = Proto.createEnumUtil(1);
export type SheetCellContentKind = Proto.Infer<typeof SheetCellContentKindUtil>;

/**
 * REPLACE may name a target by range keys, either of which can be absent, while UPSERT must bring
 * a mapping that pairs source ids with sheet ids. dataSource is common to both and can be read
 * before narrowing.
 */
export const SheetDataSourceBinding = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "REPLACE"),
    dataSource: Proto.requiredObject(1, DataSource),
    rowRangeKey: Proto.optionalString(2),
    columnRangeKey: Proto.optionalString(3),
  },
  {
    type: Proto.constantString(4, "UPSERT"),
    dataSource: Proto.requiredObject(1, DataSource),
    mapping: Proto.requiredObject(31, SheetDataSourceMapping),
  },
]);
export type SheetDataSourceBinding = Proto.Infer<typeof SheetDataSourceBinding>;

/**
 * Pairs are kept in lists, not maps, so the schema permits the same source id twice. Code that
 * applies them needs a rule for duplicates, and empty lists are valid.
 */
export const SheetDataSourceMapping = Proto.createMessage(() => ({
  columnMappings: Proto.repeatedObject(1, SheetColumnMapping),
  rowMappings: Proto.repeatedObject(2, SheetRowMapping),
}));
export type SheetDataSourceMapping = Proto.Infer<typeof SheetDataSourceMapping>;

/**
 * Both ids are plain strings, so the compiler will not notice if they are swapped; source comes
 * first, sheet second.
 */
export const SheetColumnMapping = Proto.createMessage(() => ({
  sourceColumnId: Proto.requiredString(1),
  sheetColumnId: Proto.requiredString(2),
}));
export type SheetColumnMapping = Proto.Infer<typeof SheetColumnMapping>;

/**
 * The row counterpart of SheetColumnMapping, with the same source-to-sheet order.
 */
export const SheetRowMapping = Proto.createMessage(() => ({
  sourceRowId: Proto.requiredString(1),
  sheetRowId: Proto.requiredString(2),
}));
export type SheetRowMapping = Proto.Infer<typeof SheetRowMapping>;
