// Rows, columns and cell borders of a table.

import * as Proto from "#base/proto/proto.ts";

/**
 * Stores a table's geometry: rows and columns, the cell margin and padding, and one border style
 * for the table. Rows reach their cells through a string map, not by position. The border messages
 * for cells are separate from TableLayout and split weight, colour and dashes into three records
 * with the same four sides. Rows and columns each have an int32 tombstone list beside them, so
 * code that copies one list should carry its partner too.
 */
export const TableLayout = Proto.createMessage(() => ({
  direction: Proto.optionalStringEnum(8, TableDirectionUtil),
  rows: Proto.repeatedObject(1, TableRow),
  rowTombstones: Proto.repeatedInt32(2),
  columns: Proto.repeatedObject(3, TableColumn),
  columnTombstones: Proto.repeatedInt32(4),
  cellMargin: Proto.requiredDouble(5),
  cellPadding: Proto.requiredDouble(6),
  borderStyle: Proto.requiredObject(7, TableBorderStyle),
}));
export type TableLayout = Proto.Infer<typeof TableLayout>;

export const TableRow = Proto.createMessage(() => ({
  cellIds: Proto.stringStringMap(1),
  height: Proto.requiredDouble(2),
  minHeight: Proto.requiredDouble(3),
}));
export type TableRow = Proto.Infer<typeof TableRow>;

export const TableColumn = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  width: Proto.requiredDouble(2),
}));
export type TableColumn = Proto.Infer<typeof TableColumn>;

export const TableBorderStyle = Proto.createMessage(() => ({
  weight: Proto.requiredDouble(1),
  color: Proto.optionalString(2),
  dashPattern: Proto.repeatedInt32(3),
}));
export type TableBorderStyle = Proto.Infer<typeof TableBorderStyle>;

export const TableDirectionUtil = Proto.createEnumUtil(2, { offset: 1 });
export type TableDirection = Proto.Infer<typeof TableDirectionUtil>;

/**
 * Numbers run round the cell, not down the source: blockStart 1, inlineEnd 2, blockEnd 3,
 * inlineStart 4. The colour and dash messages below use the same numbering, so a side has one
 * number in all three.
 */
export const TableCellBorderWeights = Proto.createMessage(() => ({
  blockStart: Proto.optionalDouble(1),
  blockEnd: Proto.optionalDouble(3),
  inlineStart: Proto.optionalDouble(4),
  inlineEnd: Proto.optionalDouble(2),
}));
export type TableCellBorderWeights = Proto.Infer<typeof TableCellBorderWeights>;

export const TableCellBorderColors = Proto.createMessage(() => ({
  blockStart: Proto.optionalObject(1, TableBorderColor),
  blockEnd: Proto.optionalObject(3, TableBorderColor),
  inlineStart: Proto.optionalObject(4, TableBorderColor),
  inlineEnd: Proto.optionalObject(2, TableBorderColor),
}));
export type TableCellBorderColors = Proto.Infer<typeof TableCellBorderColors>;

/**
 * Wrapping the colour gives a side three states: no entry, an entry without a colour, and an entry
 * with one.
 */
export const TableBorderColor = Proto.createMessage(() => ({ color: Proto.optionalString(1) }));
export type TableBorderColor = Proto.Infer<typeof TableBorderColor>;

export const TableCellBorderDashPatterns = Proto.createMessage(() => ({
  blockStart: Proto.optionalObject(1, TableBorderDash),
  blockEnd: Proto.optionalObject(3, TableBorderDash),
  inlineStart: Proto.optionalObject(4, TableBorderDash),
  inlineEnd: Proto.optionalObject(2, TableBorderDash),
}));
export type TableCellBorderDashPatterns = Proto.Infer<typeof TableCellBorderDashPatterns>;

/**
 * A bare repeated field cannot tell unset from empty. With the wrapper, a side can have no entry
 * at all or an entry whose dashPattern is empty.
 */
export const TableBorderDash = Proto.createMessage(() => ({ dashPattern: Proto.repeatedInt32(1) }));
export type TableBorderDash = Proto.Infer<typeof TableBorderDash>;
