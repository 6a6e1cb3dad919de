/*
 * Reads, converts, rounds and prints the lengths of the custom-size form. Typed text becomes a
 * number, a change of unit multiplies it by a factor from the table, and the result is brought to
 * the steps of the new unit before it is shown. An empty field is `undefined` and is kept apart
 * from zero.
 */
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { type UnitText, unitText } from "#services/links/link_params.ts";
import { UnitMessages } from "./messages.ts";

/** From the first unit to the second. They are cut short as the service's are, so that both agree on the limits. */
const LENGTH_FACTORS: Record<UnitText, Record<UnitText, number>> = {
  in: { in: 1, px: 96, mm: 25.4, cm: 2.54 },
  px: { in: 0.010416, px: 1, mm: 0.264583, cm: 0.026458 },
  mm: { in: 0.03937, px: 3.779527, mm: 1, cm: 0.1 },
  cm: { in: 0.393701, px: 37.795276, mm: 10, cm: 1 },
};

const THOUSANDTHS = 1000;

/** Pixels are whole, and every other unit has three decimals. */
const stepsPerUnit = (units: DimensionUnit) => (units === DimensionUnit.PIXELS ? 1 : THOUSANDTHS);

export function unitLabel(units: DimensionUnit): string {
  return UnitMessages[unitText(units)]();
}

/**
 * Not rounded, so the store's limits keep all their decimals: 8000 px is 83.328 inches.
 */
export function convertLength(length: number, from: DimensionUnit, to: DimensionUnit): number {
  return length * LENGTH_FACTORS[unitText(from)][unitText(to)];
}

/**
 * 100 px gives 1.0416 and so 1.042 inches.
 */
export function convertForUnits(
  length: number | undefined,
  from: DimensionUnit,
  to: DimensionUnit,
): number | undefined {
  return length === undefined ? undefined : roundForUnits(convertLength(length, from, to), to);
}

export function roundToThousandths(length: number): number {
  return Math.round(length * THOUSANDTHS) / THOUSANDTHS;
}

export function roundForUnits(length: number, units: DimensionUnit): number {
  return Math.round(length * stepsPerUnit(units)) / stepsPerUnit(units);
}

/**
 * Rounding 4166.67 to 4167 would put a side of 6000 over the largest area again; cutting it to
 * 4166 stays within.
 */
export function floorForUnits(length: number, units: DimensionUnit): number {
  return Math.floor(length * stepsPerUnit(units)) / stepsPerUnit(units);
}

/**
 * Text that is no number gives NaN, which fails the store's range check.
 */
export function parseDimensionText(text: string): number | undefined {
  return text === "" ? undefined : Number(text);
}

export function formatDimension(length: number | undefined): string {
  return length === undefined ? "" : String(roundToThousandths(length));
}
