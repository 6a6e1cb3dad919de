// Outside data that feeds charts, sheets and merge tags.

import * as Proto from "#base/proto/proto.ts";
import { AppRef } from "./primitives.ts";

/**
 * Tells apart four origins of outside data by type, each with its own way of naming the source.
 * Field 39 is sheetId and field 40 is ranges in both COPY_SHEETS and LIVE_SHEETS, but the range
 * schemas are separate, and only COPY_SHEETS also needs a documentId. GOOGLE_SHEETS takes a single
 * optional range string instead of a list.
 */
export const DataSource = Proto.createOneof("type", () => {
  // Spread into every variant below, so refreshedAt and transformConfig can be read without
  // narrowing on type. Their numbers, 15 and 16, must stay clear of each variant's own fields, and
  // a variant that declared the same key after the spread would silently replace the shared one.
  const common = {
    refreshedAt: Proto.optionalInt64(15),
    transformConfig: Proto.optionalObject(16, DataTransformConfig),
  };
  return [
    {
      type: Proto.constantString(2, "GOOGLE_SHEETS"),
      ...common,
      url: Proto.requiredString(1),
      itemId: Proto.requiredString(27),
      range: Proto.optionalString(28),
    },
    {
      type: Proto.constantString(3, "COPY_SHEETS"),
      ...common,
      documentId: Proto.requiredString(38),
      sheetId: Proto.requiredString(39),
      ranges: Proto.repeatedObject(40, CopiedSheetRange),
    },
    {
      type: Proto.constantString(4, "LIVE_SHEETS"),
      ...common,
      sheetId: Proto.requiredString(39),
      ranges: Proto.repeatedObject(40, LiveSheetRange),
    },
    {
      type: Proto.constantString(5, "APP"),
      ...common,
      appDataSource: Proto.requiredObject(49, AppDataSource),
    },
  ];
});
export type DataSource = Proto.Infer<typeof DataSource>;

export const CopiedSheetRange = Proto.createMessage(() => ({ rangeExpression: Proto.requiredString(1) }));
export type CopiedSheetRange = Proto.Infer<typeof CopiedSheetRange>;

export const LiveSheetRange = Proto.createMessage(() => ({ rangeExpression: Proto.requiredString(1) }));
export type LiveSheetRange = Proto.Infer<typeof LiveSheetRange>;

export const AppDataSource = Proto.createMessage(() => ({
  app: Proto.requiredObject(1, AppRef),
  source: Proto.requiredString(2),
  title: Proto.optionalString(3),
}));
export type AppDataSource = Proto.Infer<typeof AppDataSource>;

/**
 * Transforms are nested two deep under the same name: config.transforms[i] is a group and
 * config.transforms[i].transforms[j] is a single step. Groups keep the steps together with the
 * intentProviderId they belong to.
 */
export const DataTransformConfig = Proto.createMessage(() => ({
  transforms: Proto.repeatedObject(1, DataTransformGroup),
}));
export type DataTransformConfig = Proto.Infer<typeof DataTransformConfig>;

export const DataTransformGroup = Proto.createMessage(() => ({
  intentProviderId: Proto.requiredString(1),
  transforms: Proto.repeatedObject(2, DataTransform),
}));
export type DataTransformGroup = Proto.Infer<typeof DataTransformGroup>;

/**
 * A REPLACE step combines a pattern, a new value and a list of columns. For instance, find STRING
 * "n/a", replace NUMBER 0 and columns [{ type: "INDEX", index: 2 }] describes putting 0 for "n/a"
 * in the column with index 2. The list may be empty, and the schema gives that case no meaning of
 * its own.
 */
export const DataTransform = Proto.createOneof("type", () => [
  { type: Proto.constantString(21, "TRANSPOSE") },
  {
    type: Proto.constantString(22, "REPLACE"),
    find: Proto.requiredObject(1, FindPattern),
    replace: Proto.requiredObject(2, ReplacementValue),
    columns: Proto.repeatedObject(3, ColumnSelector),
  },
]);
export type DataTransform = Proto.Infer<typeof DataTransform>;

/**
 * STRING needs its case and match mode spelled out, while EMPTY has no text to compare and takes
 * only the kind of emptiness.
 */
export const FindPattern = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "STRING"),
    value: Proto.requiredString(1),
    caseSensitivity: Proto.requiredObject(2, CaseSensitivity),
    matchMode: Proto.requiredObject(3, MatchMode),
    matchType: Proto.repeatedObject(4, MatchType),
  },
  { type: Proto.constantString(2, "EMPTY"), emptyKind: Proto.requiredStringEnum(1, EmptyKindUtil) },
]);
export type FindPattern = Proto.Infer<typeof FindPattern>;

/**
 * The first argument agrees with the length of numbers, four in both, so adding a member means
 * changing the two together.
 */
export const EmptyKindUtil = Proto.createEnumUtil(4, { numbers: [0, 1, 2, 3] });
export type EmptyKind = Proto.Infer<typeof EmptyKindUtil>;

export const CaseSensitivity = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "CASE_SENSITIVE") },
  { type: Proto.constantString(2, "CASE_INSENSITIVE") },
]);
export type CaseSensitivity = Proto.Infer<typeof CaseSensitivity>;

/**
 * The discriminator here is mode, whereas the other unions in this module use type. Code that
 * switches on type generically will find undefined on these objects.
 */
export const MatchMode = Proto.createOneof("mode", () => [
  { mode: Proto.constantString(1, "WHOLE") },
  { mode: Proto.constantString(2, "PARTIAL") },
]);
export type MatchMode = Proto.Infer<typeof MatchMode>;

export const MatchType = Proto.createOneof("type", () => [{ type: Proto.constantString(1, "STRING") }]);
export type MatchType = Proto.Infer<typeof MatchType>;

/**
 * DATE keeps its content in timestamp, not value, so reading value compiles only after DATE has
 * been ruled out. Field 1 is a string, a double or an int64 depending on the variant.
 */
export const ReplacementValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "STRING"), value: Proto.requiredString(1) },
  { type: Proto.constantString(2, "NUMBER"), value: Proto.requiredDouble(1) },
  { type: Proto.constantString(3, "DATE"), timestamp: Proto.requiredInt64(1) },
]);
export type ReplacementValue = Proto.Infer<typeof ReplacementValue>;

/**
 * A column is named either by id or by position. An index points to another column once columns
 * are reordered, which an id does not depend on.
 */
export const ColumnSelector = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "ID"), id: Proto.requiredString(1) },
  { type: Proto.constantString(2, "INDEX"), index: Proto.requiredInt32(1) },
]);
export type ColumnSelector = Proto.Infer<typeof ColumnSelector>;

/**
 * Both variants carry a label; RAW adds one expression string, and STRUCTURED splits the reference
 * into category, field and a list of filters.
 */
export const MergeTag = Proto.createOneof("type", () => {
  const common = { label: Proto.requiredString(1) };
  return [
    { type: Proto.constantString(2, "RAW"), ...common, expression: Proto.requiredString(27) },
    {
      type: Proto.constantString(3, "STRUCTURED"),
      ...common,
      category: Proto.requiredString(38),
      fieldId: Proto.requiredString(39),
      filters: Proto.repeatedObject(40, MergeTagFilter),
    },
  ];
});
export type MergeTag = Proto.Infer<typeof MergeTag>;

export const MergeTagFilter = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DEFAULT"), text: Proto.requiredString(27) },
]);
export type MergeTagFilter = Proto.Infer<typeof MergeTagFilter>;
