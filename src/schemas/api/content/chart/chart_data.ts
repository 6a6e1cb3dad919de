// What all charts are built from: series, colours, axes, filters and labels.

import * as Proto from "#base/proto/proto.ts";
import { Fill } from "../fill.ts";
import { LoopMode, LoopModeUtil } from "../primitives.ts";
import { TextFlow } from "../text/rich_text.ts";

/**
 * Gathers the optional texts and settings that surround a chart; an object that sets none of them
 * still fits. The fields sit inside an arrow function because ChartText, ChartSource and
 * ChartTooltips are consts declared further down, and reading them while this statement runs would
 * throw a ReferenceError. The schemas below rely on the same delay, so replacing such a function
 * with a plain object breaks any forward reference in it.
 */
export const ChartEntityConfig = Proto.createMessage(() => ({
  title: Proto.optionalObject(1, ChartText),
  subtitle: Proto.optionalObject(2, ChartText),
  source: Proto.optionalObject(3, ChartSource),
  tooltips: Proto.optionalObject(4, ChartTooltips),
  datasetFieldId: Proto.optionalString(5),
}));
/**
 * Schema and type can share a name because TypeScript keeps values and types in separate
 * namespaces. One import brings both, and the type follows the schema's fields without a second
 * edit.
 */
export type ChartEntityConfig = Proto.Infer<typeof ChartEntityConfig>;

export const ChartSource = Proto.createMessage(() => ({
  prefix: Proto.optionalObject(1, ChartText),
  sourceText: Proto.optionalObject(2, ChartText),
  url: Proto.optionalString(3),
}));
export type ChartSource = Proto.Infer<typeof ChartSource>;

/**
 * All three members are required, yet textAttributes may be an empty object, since every field of
 * ChartTextAttributes is optional.
 */
export const ChartText = Proto.createMessage(() => ({
  text: Proto.requiredString(1),
  textAttributes: Proto.requiredObject(2, ChartTextAttributes),
  textFlow: Proto.requiredObject(3, TextFlow),
}));
export type ChartText = Proto.Infer<typeof ChartText>;

/**
 * Field numbers are written by hand and run 1 to 6, then 9 and 11, so they don't follow from
 * position. Moving or inserting a line must leave the existing numbers as they are. Sizes and line
 * height are strings and need parsing before any arithmetic.
 */
export const ChartTextAttributes = Proto.createMessage(() => ({
  fontFamily: Proto.optionalString(1),
  fontSize: Proto.optionalString(2),
  fontWeight: Proto.optionalString(3),
  fontStyle: Proto.optionalString(4),
  color: Proto.optionalString(5),
  decoration: Proto.optionalString(6),
  lineHeight: Proto.optionalString(9),
  textAlign: Proto.optionalString(11),
}));
export type ChartTextAttributes = Proto.Infer<typeof ChartTextAttributes>;

/**
 * The flag is negative and its holder is optional in ChartEntityConfig, so a reader meets three
 * cases: no tooltips object, disabled false, and disabled true.
 */
export const ChartTooltips = Proto.createMessage(() => ({ disabled: Proto.requiredBoolean(1) }));
export type ChartTooltips = Proto.Infer<typeof ChartTooltips>;

export const ChartStyle = Proto.createMessage(() => ({
  padding: Proto.requiredObject(1, ChartPadding),
  background: Proto.requiredObject(2, Fill),
}));
export type ChartStyle = Proto.Infer<typeof ChartStyle>;

export const ChartPadding = Proto.createMessage(() => ({
  top: Proto.requiredDouble(1),
  right: Proto.requiredDouble(2),
  bottom: Proto.requiredDouble(3),
  left: Proto.requiredDouble(4),
}));
export type ChartPadding = Proto.Infer<typeof ChartPadding>;

/**
 * Values are held as strings, so numeric data must be parsed before it is calculated with;
 * formatting is carried separately. Nothing here ties the integers in valueTombstones to the
 * length or content of values, so code that edits one list has to keep the other in step itself.
 */
export const ChartDataSeries = Proto.createMessage(() => ({
  id: Proto.optionalString(5),
  values: Proto.repeatedString(1),
  valueTombstones: Proto.repeatedInt32(3),
  coloring: Proto.optionalObject(2, ChartSeriesColoring),
  label: Proto.optionalString(4),
  formatting: Proto.optionalObject(6, ChartNumberFormat),
}));
export type ChartDataSeries = Proto.Infer<typeof ChartDataSeries>;

/**
 * Variant numbers and field numbers are counted separately: PALETTE is 1 and its colors field is 1
 * too. Field 1 is a list of strings under PALETTE but a colour space under INTERPOLATE, so the
 * variant has to be known before its fields can be read.
 */
export const ChartSeriesColoring = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PALETTE"), colors: Proto.repeatedString(1) },
  {
    type: Proto.constantString(2, "INTERPOLATE"),
    colorSpace: Proto.requiredStringEnum(1, ChartColorSpaceUtil),
    from: Proto.requiredString(2),
    to: Proto.requiredString(3),
  },
]);
export type ChartSeriesColoring = Proto.Infer<typeof ChartSeriesColoring>;

/**
 * This call runs as the module loads, unlike the field functions. It may still stand below
 * ChartSeriesColoring, which names it only inside its function.
 */
export const ChartColorSpaceUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ChartColorSpace = Proto.Infer<typeof ChartColorSpaceUtil>;

export const ChartNumberFormat = Proto.createMessage(() => ({
  format: Proto.requiredString(1),
  groupingSeparator: Proto.optionalString(2),
  decimalSeparator: Proto.optionalString(3),
}));
export type ChartNumberFormat = Proto.Infer<typeof ChartNumberFormat>;

/**
 * COLUMNS, ROWS and GROUPS have the same shape, a map from string to ChartColor, so only type
 * tells what the keys refer to. Copying a map from one variant to another compiles but changes its
 * meaning.
 */
export const ChartColoring = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SINGLE"), color: Proto.requiredObject(1, ChartColor) },
  { type: Proto.constantString(2, "COLUMNS"), colors: Proto.stringObjectMap(1, ChartColor) },
  { type: Proto.constantString(3, "ROWS"), colors: Proto.stringObjectMap(1, ChartColor) },
  { type: Proto.constantString(4, "GROUPS"), colors: Proto.stringObjectMap(1, ChartColor) },
]);
export type ChartColoring = Proto.Infer<typeof ChartColoring>;

export const ChartColor = Proto.createMessage(() => ({ fill: Proto.requiredObject(1, Fill) }));
export type ChartColor = Proto.Infer<typeof ChartColor>;

export const ChartAxis = Proto.createMessage(() => ({
  scale: Proto.requiredObject(1, ChartAxisScale),
  title: Proto.optionalObject(2, ChartText),
  labels: Proto.optionalObject(3, ChartAxisLabels),
}));
export type ChartAxis = Proto.Infer<typeof ChartAxis>;

/**
 * Only NUMERIC_LINEAR carries settings. Its min and max are independent, so one bound can be set
 * without the other, and no rule here orders them. Spacing is required, but targetTicks within it
 * is not, which makes { type: "NUMERIC_LINEAR", spacing: { type: "TARGET_TICKS" } } the smallest
 * numeric scale.
 */
export const ChartAxisScale = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "NUMERIC_LINEAR"),
    min: Proto.optionalDouble(31),
    max: Proto.optionalDouble(32),
    spacing: Proto.requiredObject(33, ChartTickSpacing),
    tickFormat: Proto.optionalObject(34, ChartTickFormat),
  },
  { type: Proto.constantString(2, "CATEGORICAL") },
  { type: Proto.constantString(3, "NUMERIC_BIN") },
  { type: Proto.constantString(4, "DATE_LINEAR") },
]);
export type ChartAxisScale = Proto.Infer<typeof ChartAxisScale>;

/**
 * RESERVED_2 has no fields but is part of the inferred union, so an exhaustive switch on type
 * needs a branch for it.
 */
export const ChartTickSpacing = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "TARGET_TICKS"), targetTicks: Proto.optionalInt32(10) },
  { type: Proto.constantString(2, "RESERVED_2") },
]);
export type ChartTickSpacing = Proto.Infer<typeof ChartTickSpacing>;

/**
 * The six modes share one enum but are set separately, and all are required together with format.
 * A caller that wants to change just the prefix still has to supply the other five.
 */
export const ChartTickFormat = Proto.createMessage(() => ({
  format: Proto.requiredObject(1, ChartNumberFormat),
  dataTypeMode: Proto.requiredStringEnum(2, TickFormatModeUtil),
  separatorsMode: Proto.requiredStringEnum(3, TickFormatModeUtil),
  decimalPrecisionMode: Proto.requiredStringEnum(4, TickFormatModeUtil),
  scalingMode: Proto.requiredStringEnum(5, TickFormatModeUtil),
  prefixMode: Proto.requiredStringEnum(6, TickFormatModeUtil),
  suffixMode: Proto.requiredStringEnum(7, TickFormatModeUtil),
}));
export type ChartTickFormat = Proto.Infer<typeof ChartTickFormat>;

export const TickFormatModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type TickFormatMode = Proto.Infer<typeof TickFormatModeUtil>;

/**
 * ChartAxis holds this as an optional field, so an absent value is a third case beside VISIBLE and
 * HIDDEN.
 */
export const ChartAxisLabels = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "VISIBLE") },
  { type: Proto.constantString(2, "HIDDEN") },
]);
export type ChartAxisLabels = Proto.Infer<typeof ChartAxisLabels>;

export const ChartFiltersConfig = Proto.createMessage(() => ({
  filters: Proto.repeatedObject(1, ChartFilter),
  filterTombstones: Proto.repeatedInt32(2),
}));
export type ChartFiltersConfig = Proto.Infer<typeof ChartFiltersConfig>;

/**
 * Reading a filter takes two steps, first its own type and then config.type. The outer step can't
 * be skipped, because ROW_NUMERIC takes a different config from COLUMN and ROW_TEXT although all
 * three store it as field 1.
 */
export const ChartFilter = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "COLUMN"), config: Proto.requiredObject(1, ChartFilterSelection) },
  {
    type: Proto.constantString(2, "ROW_TEXT"),
    config: Proto.requiredObject(1, ChartFilterSelection),
    filterBy: Proto.optionalString(2),
  },
  {
    type: Proto.constantString(3, "ROW_NUMERIC"),
    config: Proto.requiredObject(1, ChartNumericFilterSelection),
    filterBy: Proto.optionalString(2),
  },
]);
export type ChartFilter = Proto.Infer<typeof ChartFilter>;

/**
 * Field 2 changes with the variant: one optional key for SINGLE, a list of keys for MULTI, a pair
 * of text bounds for RANGE. SINGLE and MULTI share the choice controls, while RANGE needs a range
 * control.
 */
export const ChartFilterSelection = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SINGLE"),
    control: Proto.requiredObject(1, ChartChoiceControl),
    defaultKey: Proto.optionalString(2),
  },
  {
    type: Proto.constantString(2, "MULTI"),
    control: Proto.requiredObject(1, ChartChoiceControl),
    defaultKeys: Proto.repeatedString(2),
  },
  {
    type: Proto.constantString(3, "RANGE"),
    control: Proto.requiredObject(1, ChartRangeControl),
    defaultRange: Proto.optionalObject(2, ChartTextRange),
  },
]);
export type ChartFilterSelection = Proto.Infer<typeof ChartFilterSelection>;

/**
 * RANGE is also a variant name in ChartFilterSelection, but the bounds differ. A ROW_NUMERIC
 * filter may hold defaultRange { start: 10, end: 20 }, where a ROW_TEXT one holds { start: "10",
 * end: "20" }, and as strings "9" sorts after "10".
 */
export const ChartNumericFilterSelection = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "RANGE"),
    control: Proto.requiredObject(1, ChartRangeControl),
    defaultRange: Proto.optionalObject(2, ChartNumericRange),
  },
]);
export type ChartNumericFilterSelection = Proto.Infer<typeof ChartNumericFilterSelection>;

export const ChartChoiceControl = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BUTTONS"), accentFill: Proto.requiredObject(1, Fill) },
  { type: Proto.constantString(2, "DROPDOWN"), accentFill: Proto.requiredObject(1, Fill) },
]);
export type ChartChoiceControl = Proto.Infer<typeof ChartChoiceControl>;

export const ChartRangeControl = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SLIDER"), accentFill: Proto.requiredObject(1, Fill) },
]);
export type ChartRangeControl = Proto.Infer<typeof ChartRangeControl>;

/**
 * Either bound may be left out, which allows a range that is open at one end or both.
 */
export const ChartTextRange = Proto.createMessage(() => ({
  start: Proto.optionalString(1),
  end: Proto.optionalString(2),
}));
export type ChartTextRange = Proto.Infer<typeof ChartTextRange>;

export const ChartNumericRange = Proto.createMessage(() => ({
  start: Proto.optionalDouble(1),
  end: Proto.optionalDouble(2),
}));
export type ChartNumericRange = Proto.Infer<typeof ChartNumericRange>;

/**
 * Only PLAYTHROUGH has a loop setting, so code must narrow on type before reading loop.
 */
export const ChartAnimation = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "NONE") },
  { type: Proto.constantString(2, "POPULATE") },
  {
    type: Proto.constantString(3, "PLAYTHROUGH"),
    loop: Proto.requiredStringEnum(13, LoopModeUtil, LoopMode.NONE),
  },
]);
export type ChartAnimation = Proto.Infer<typeof ChartAnimation>;

export const ChartAggregation = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "COUNT") },
  { type: Proto.constantString(2, "AVERAGE") },
  { type: Proto.constantString(3, "SUM") },
  { type: Proto.constantString(4, "MIN") },
  { type: Proto.constantString(5, "MAX") },
  { type: Proto.constantString(6, "MEDIAN") },
]);
export type ChartAggregation = Proto.Infer<typeof ChartAggregation>;

/**
 * Hidden labels still need alignment and textAttributes, as visible is just one more field. Both
 * can be empty objects, so { visible: false, alignment: {}, textAttributes: {} } is enough.
 */
export const ChartDataLabels = Proto.createMessage(() => ({
  visible: Proto.requiredBoolean(1),
  position: Proto.optionalStringEnum(2, DataLabelPositionUtil),
  alignment: Proto.requiredObject(3, ChartLabelAlignment),
  coloring: Proto.optionalObject(4, ChartDataLabelColoring),
  textAttributes: Proto.requiredObject(5, ChartTextAttributes),
}));
export type ChartDataLabels = Proto.Infer<typeof ChartDataLabels>;

/**
 * Close to ChartDataLabels but numbered differently: alignment is 2 here and 3 there,
 * textAttributes 4 here and 5 there. It takes one colour in place of the inside and outside pair.
 */
export const ChartTotalsDataLabels = Proto.createMessage(() => ({
  visible: Proto.requiredBoolean(1),
  alignment: Proto.requiredObject(2, ChartLabelAlignment),
  color: Proto.optionalObject(3, ChartLabelColor),
  textAttributes: Proto.requiredObject(4, ChartTextAttributes),
}));
export type ChartTotalsDataLabels = Proto.Infer<typeof ChartTotalsDataLabels>;

export const ChartLabelAlignment = Proto.createMessage(() => ({
  horizontal: Proto.optionalInt32(1),
  vertical: Proto.optionalInt32(2),
}));
export type ChartLabelAlignment = Proto.Infer<typeof ChartLabelAlignment>;

/**
 * Both sides are required, so a caller that recolours only inside labels must also give the
 * outside colour.
 */
export const ChartDataLabelColoring = Proto.createMessage(() => ({
  inside: Proto.requiredObject(1, ChartLabelColor),
  outside: Proto.requiredObject(2, ChartLabelColor),
}));
export type ChartDataLabelColoring = Proto.Infer<typeof ChartDataLabelColoring>;

export const ChartLabelColor = Proto.createMessage(() => ({
  text: Proto.requiredString(1),
  background: Proto.optionalObject(2, Fill),
}));
export type ChartLabelColor = Proto.Infer<typeof ChartLabelColor>;

export const DataLabelPositionUtil = Proto.createEnumUtil(2);
export type DataLabelPosition = Proto.Infer<typeof DataLabelPositionUtil>;
