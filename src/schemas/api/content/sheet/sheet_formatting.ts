// Conditional rules and number formats of a spreadsheet's cells.

import * as Proto from "#base/proto/proto.ts";
import { Fill } from "../fill.ts";
import { Condition, ContentDimensions, EmbedLink } from "../primitives.ts";

/**
 * A BOOLEAN rule has one condition and one set of attributes, while a NUMERIC rule has a list of
 * stops, each with its own attributes. Number 3 is the condition in the first and the stops in the
 * second. ranges and ruleId can be read without narrowing.
 */
export const SheetFormattingRule = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BOOLEAN"),
    ranges: Proto.repeatedObject(1, SheetRuleRange),
    ruleId: Proto.requiredString(2),
    condition: Proto.requiredObject(3, Condition),
    attributes: Proto.requiredObject(4, SheetRuleAttributes),
  },
  {
    type: Proto.constantString(2, "NUMERIC"),
    ranges: Proto.repeatedObject(1, SheetRuleRange),
    ruleId: Proto.requiredString(2),
    stops: Proto.repeatedObject(3, SheetRuleStop),
  },
]);
export type SheetFormattingRule = Proto.Infer<typeof SheetFormattingRule>;

/**
 * rangeId is required, but either axis key may be absent, so a lookup must cope with a range that
 * names only rows, only columns or neither.
 */
export const SheetRuleRange = Proto.createMessage(() => ({
  rowRangeKey: Proto.optionalString(1),
  colRangeKey: Proto.optionalString(2),
  rangeId: Proto.requiredString(3),
}));
export type SheetRuleRange = Proto.Infer<typeof SheetRuleRange>;

/**
 * Covers five attributes that also exist in SheetAttributeValues, under other numbers: fontWeight
 * is 1 here and 3 there, color is 4 here and 5 there. Copy by name, not by number.
 */
export const SheetRuleAttributes = Proto.createMessage(() => ({
  fontWeight: Proto.optionalString(1),
  fontStyle: Proto.optionalString(2),
  decoration: Proto.optionalString(3),
  color: Proto.optionalString(4),
  cellBackgroundColor: Proto.optionalString(5),
}));
export type SheetRuleAttributes = Proto.Infer<typeof SheetRuleAttributes>;

/**
 * attributes must be present but value may be missing, so code that orders stops by value has to
 * handle one without a number.
 */
export const SheetRuleStop = Proto.createMessage(() => ({
  attributes: Proto.requiredObject(1, SheetRuleStopAttributes),
  value: Proto.optionalObject(2, SheetRuleStopValue),
}));
export type SheetRuleStop = Proto.Infer<typeof SheetRuleStop>;

export const SheetRuleStopAttributes = Proto.createMessage(() => ({
  cellBackgroundColor: Proto.requiredString(1),
}));
export type SheetRuleStopAttributes = Proto.Infer<typeof SheetRuleStopAttributes>;

/**
 * type says how to read value, so 50 means nothing until its kind is known, and stops of different
 * kinds cannot be compared directly.
 */
export const SheetRuleStopValue = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, SheetRuleStopValueKindUtil),
  value: Proto.requiredDouble(2),
}));
export type SheetRuleStopValue = Proto.Infer<typeof SheetRuleStopValue>;

export const SheetRuleStopValueKindUtil = Proto.createEnumUtil(3);
export type SheetRuleStopValueKind = Proto.Infer<typeof SheetRuleStopValueKindUtil>;

/**
 * Number 21 holds numberFormatting wherever it appears. The four number and date cases each
 * require one exact format, while SELECT accepts any of the four or none. PLAIN_TEXT has tag 9
 * although it is listed first, so take numbers from the tags and not from the position.
 */
export const SheetCellFormatting = Proto.createOneof("type", () => [
  { type: Proto.constantString(9, "PLAIN_TEXT") },
  {
    type: Proto.constantString(1, "PLAIN_NUMBER"),
    numberFormatting: Proto.requiredObject(21, SheetPlainNumberFormat),
  },
  {
    type: Proto.constantString(2, "CURRENCY"),
    numberFormatting: Proto.requiredObject(21, SheetCurrencyFormat),
  },
  {
    type: Proto.constantString(3, "PERCENTAGE"),
    numberFormatting: Proto.requiredObject(21, SheetPercentageFormat),
  },
  { type: Proto.constantString(4, "DATE"), numberFormatting: Proto.requiredObject(21, SheetDateFormat) },
  {
    type: Proto.constantString(5, "SELECT"),
    numberFormatting: Proto.optionalObject(21, SheetNumberFormatting),
    options: Proto.repeatedObject(22, SheetSelectOption),
    optionTombstones: Proto.repeatedInt32(23),
    allowMultiple: Proto.requiredBoolean(25),
  },
  { type: Proto.constantString(6, "MENTION") },
  { type: Proto.constantString(7, "EMBED"), displayMode: Proto.optionalObject(24, SheetEmbedDisplayMode) },
  { type: Proto.constantString(8, "CHECKBOX") },
]);
export type SheetCellFormatting = Proto.Infer<typeof SheetCellFormatting>;

/**
 * Used both directly by PLAIN_NUMBER and as a case of SheetNumberFormatting, which is why it
 * carries its own type tag. The inner tag is PLAIN, not PLAIN_NUMBER.
 */
export const SheetPlainNumberFormat = Proto.createMessage(() => ({
  type: Proto.constantString(1, "PLAIN"),
  format: Proto.requiredString(21),
}));
export type SheetPlainNumberFormat = Proto.Infer<typeof SheetPlainNumberFormat>;

export const SheetCurrencyFormat = Proto.createMessage(() => ({
  type: Proto.constantString(2, "CURRENCY"),
  format: Proto.requiredString(21),
}));
export type SheetCurrencyFormat = Proto.Infer<typeof SheetCurrencyFormat>;

export const SheetPercentageFormat = Proto.createMessage(() => ({
  type: Proto.constantString(3, "PERCENTAGE"),
  format: Proto.requiredString(21),
}));
export type SheetPercentageFormat = Proto.Infer<typeof SheetPercentageFormat>;

export const SheetDateFormat = Proto.createMessage(() => ({
  type: Proto.constantString(4, "DATE"),
  format: Proto.requiredString(21),
}));
export type SheetDateFormat = Proto.Infer<typeof SheetDateFormat>;

/**
 * Reuses the four format messages as its cases, so their tags 1 to 4 must stay distinct. All four
 * keep format under number 21, so it can be read without narrowing.
 */
export const SheetNumberFormatting = Proto.createOneof("type", () => [
  SheetPlainNumberFormat,
  SheetCurrencyFormat,
  SheetPercentageFormat,
  SheetDateFormat,
]);
export type SheetNumberFormatting = Proto.Infer<typeof SheetNumberFormatting>;

/**
 * Numbers begin at 2, and the option has no id field of its own, only a label and a fill.
 */
export const SheetSelectOption = Proto.createMessage(() => ({
  label: Proto.requiredString(2),
  fill: Proto.requiredObject(3, Fill),
}));
export type SheetSelectOption = Proto.Infer<typeof SheetSelectOption>;

export const SheetEmbedDisplayMode = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PILL") },
  { type: Proto.constantString(2, "THUMBNAIL") },
]);
export type SheetEmbedDisplayMode = Proto.Infer<typeof SheetEmbedDisplayMode>;

/**
 * Both cases store their text under number 1, but as canonicalText or rawText, so check type
 * first. Only a CANONICAL formula has references; an INVALID one keeps just its text.
 */
export const SheetFormula = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "CANONICAL"),
    canonicalText: Proto.requiredString(1),
    references: Proto.repeatedObject(11, SheetFormulaReference),
  },
  { type: Proto.constantString(2, "INVALID"), rawText: Proto.requiredString(1) },
]);
export type SheetFormula = Proto.Infer<typeof SheetFormula>;

/**
 * The cases differ in which id or key they hold. Row and column ranges are numbered against
 * listing order: rowRangeKey is 14 and columnRangeKey is 13.
 */
export const SheetFormulaReference = Proto.createOneof("type", () => {
  // Shared by all four cases. sheetId may be absent, so code that resolves a reference must handle
  // one that names no sheet.
  const common = {
    referenceToken: Proto.requiredString(5),
    sheetId: Proto.optionalString(6),
  };
  return [
    { type: Proto.constantString(1, "SINGLE_ROW"), ...common, rowId: Proto.requiredString(11) },
    { type: Proto.constantString(2, "SINGLE_COLUMN"), ...common, columnId: Proto.requiredString(12) },
    { type: Proto.constantString(3, "RANGE_ROW"), ...common, rowRangeKey: Proto.requiredString(14) },
    { type: Proto.constantString(4, "RANGE_COLUMN"), ...common, columnRangeKey: Proto.requiredString(13) },
  ];
});
export type SheetFormulaReference = Proto.Infer<typeof SheetFormulaReference>;

/**
 * contentDimensions is optional, so layout code cannot rely on knowing the size from this record.
 */
export const SheetCellMedia = Proto.createMessage(() => ({
  fill: Proto.requiredObject(1, Fill),
  contentDimensions: Proto.optionalObject(2, ContentDimensions),
}));
export type SheetCellMedia = Proto.Infer<typeof SheetCellMedia>;

export const SheetCellEmbed = Proto.createMessage(() => ({ embed: Proto.requiredObject(1, EmbedLink) }));
export type SheetCellEmbed = Proto.Infer<typeof SheetCellEmbed>;
