// Cells, borders and tracks of grids and layouts.

import * as Proto from "#base/proto/proto.ts";
import { Fill, Stroke } from "../fill.ts";

/**
 * Describes how grids and layouts are stored: cell styling, tracks, borders and rules that place
 * cells. A layout is read from the top down, from LayoutBehavior through its rules to a
 * LayoutGridSpec, whose map gives a placement with padding for each key. Field lists sit in
 * functions because several name a const declared further down; a plain object would throw a
 * ReferenceError while the module loads. The number in each call identifies the field in stored
 * data, so it must stay the same even when lines are moved.
 */
export const GridCell = Proto.createMessage(() => ({
  fill: Proto.requiredObject(1, Fill),
  stroke: Proto.optionalObject(2, Stroke),
  cornerRounding: Proto.repeatedDouble(3),
}));
export type GridCell = Proto.Infer<typeof GridCell>;

/**
 * A repeated field cannot directly hold another list, so template goes through the
 * GridTemplateCells wrapper: two entries with three cellIds each hold six ids.
 */
export const GridLayout = Proto.createMessage(() => ({
  template: Proto.repeatedObject(1, GridTemplateCells),
  colWidths: Proto.repeatedString(2),
  rowHeights: Proto.repeatedString(3),
  colSpacing: Proto.requiredDouble(4),
  rowSpacing: Proto.requiredDouble(5),
}));
export type GridLayout = Proto.Infer<typeof GridLayout>;

export const GridTemplateCells = Proto.createMessage(() => ({ cellIds: Proto.repeatedString(1) }));
export type GridTemplateCells = Proto.Infer<typeof GridTemplateCells>;

export const LayoutDirectionUtil = Proto.createEnumUtil(2);
export type LayoutDirection = Proto.Infer<typeof LayoutDirectionUtil>;

export const LayoutBorder = Proto.createMessage(() => ({
  all: Proto.optionalObject(1, Stroke),
  blockStart: Proto.optionalObject(2, Stroke),
  blockEnd: Proto.optionalObject(3, Stroke),
  inlineStart: Proto.optionalObject(4, Stroke),
  inlineEnd: Proto.optionalObject(5, Stroke),
}));
export type LayoutBorder = Proto.Infer<typeof LayoutBorder>;

export const LayoutCornerRounding = Proto.createMessage(() => ({
  all: Proto.optionalDouble(1),
  blockStartInlineStart: Proto.optionalDouble(2),
  blockStartInlineEnd: Proto.optionalDouble(3),
  blockEndInlineStart: Proto.optionalDouble(4),
  blockEndInlineEnd: Proto.optionalDouble(5),
}));
export type LayoutCornerRounding = Proto.Infer<typeof LayoutCornerRounding>;

export const LayoutBehavior = Proto.createMessage(() => ({
  rules: Proto.repeatedObject(1, LayoutRule),
  ruleTombstones: Proto.repeatedInt32(2),
}));
export type LayoutBehavior = Proto.Infer<typeof LayoutBehavior>;

export const LayoutRule = Proto.createMessage(() => ({
  breakpoint: Proto.optionalDouble(1),
  grid: Proto.requiredObject(2, LayoutGridSpec),
}));
export type LayoutRule = Proto.Infer<typeof LayoutRule>;

export const LayoutGridSpec = Proto.createMessage(() => ({
  gridTemplateColumns: Proto.repeatedString(1),
  gridTemplateRows: Proto.repeatedString(2),
  cellPlacement: Proto.stringObjectMap(3, LayoutCellPlacement),
  columnGap: Proto.requiredDouble(4),
  rowGap: Proto.requiredDouble(5),
}));
export type LayoutGridSpec = Proto.Infer<typeof LayoutGridSpec>;

/**
 * padding has number 6 although it stands after justifySelf, which has 7; numbering by position
 * would swap them.
 */
export const LayoutCellPlacement = Proto.createMessage(() => ({
  gridColumnStart: Proto.optionalString(1),
  gridColumnEnd: Proto.optionalString(2),
  gridRowStart: Proto.optionalString(3),
  gridRowEnd: Proto.optionalString(4),
  alignSelf: Proto.optionalString(5),
  justifySelf: Proto.optionalString(7),
  padding: Proto.requiredObject(6, LayoutCellPadding),
}));
export type LayoutCellPlacement = Proto.Infer<typeof LayoutCellPlacement>;

/**
 * Optional sides keep an unset side apart from an explicit 0: with all at 8 and blockStart at 0, a
 * reader can still tell that blockStart was given.
 */
export const LayoutCellPadding = Proto.createMessage(() => ({
  all: Proto.optionalDouble(1),
  blockStart: Proto.optionalDouble(2),
  blockEnd: Proto.optionalDouble(3),
  inlineStart: Proto.optionalDouble(4),
  inlineEnd: Proto.optionalDouble(5),
}));
export type LayoutCellPadding = Proto.Infer<typeof LayoutCellPadding>;
