// The size of a page, with its unit.

import * as Proto from "#base/proto/proto.ts";

/**
 * Pairs a page's width and height, held as doubles, with one unit that applies to both; unit
 * values run from 1 to 4.
 */
export enum DimensionUnit {
  CENTIMETERS = 1,
  INCHES,
  MILLIMETERS,
  PIXELS,
}
export const DimensionUnitUtil = Proto.createEnumUtil(DimensionUnit, { offset: 1 });

export const PageDimensions = Proto.createMessage(() => ({
  width: Proto.requiredDouble(1),
  height: Proto.requiredDouble(2),
  units: Proto.requiredStringEnum(3, DimensionUnitUtil),
}));
export type PageDimensions = Proto.Infer<typeof PageDimensions>;
