const UNIT_PX = 8;

export type SpacingToken =
  "0" | "0.25u" | "0.5u" | "0.75u" | "1u" | "1.25u" | "1.5u" | "2u" | "3u" | "4u" | "6u" | "8u" | "12u";

/** A length as components take it: pixels, or any number of units of 8 pixels. */
export type Length = number | "0" | `${number}u`;

export function unitsToPixels(length: Length): number;
export function unitsToPixels(length: Length | undefined): number | undefined;
export function unitsToPixels(length: Length | undefined): number | undefined {
  return typeof length === "string" ? Number.parseFloat(length) * UNIT_PX : length;
}

/** The CSS length of a token, as in "12px". Spacing does not follow the root font size. */
export function spacingToPixels(token: SpacingToken): string {
  return `${unitsToPixels(token)}px`;
}

/** The CSS length of so many units that follow the root font size. */
export function remRelativeUnits(units: number): string {
  return `calc(calc(${UNIT_PX} * var(--pxInRem, 0.1rem)) * ${units})`;
}
