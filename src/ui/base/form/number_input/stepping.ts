export interface NumberRange {
  min?: number;
  max?: number;
}

export type StepDirection = "+" | "-";

/** Halves go up. */
export function roundToDecimals(value: number, decimals: number): number {
  return shiftPoint(Math.round(shiftPoint(value, decimals)), -decimals);
}

/** In the number's text, since 1.005 times 100 is a little less than 100.5. */
function shiftPoint(value: number, places: number): number {
  const [digits, exponent] = value.toExponential().split("e");
  return exponent === undefined ? value : Number(`${digits}e${Number(exponent) + places}`);
}

function countDecimals(value: number): number {
  const [, fraction = "", exponent = "0"] = /(?:\.(\d+))?e(.+)/.exec(value.toExponential()) ?? [];
  return Math.max(fraction.length - Number(exponent), 0);
}

/** The nearest point, within the bounds, of the grid that starts at `min` or else at 0. Halves go away from that start. */
export function snapToStep(value: number, step: number, min?: number, max?: number): number {
  const base = min ?? 0;
  // Rounded, or else 0.3 would be a little less than three steps of 0.1.
  const stepsTo = (point: number) => Number(((point - base) / step).toFixed(9));

  const exact = stepsTo(value);
  let steps = Math.sign(exact) * Math.round(Math.abs(exact));
  if (max !== undefined) steps = Math.min(steps, Math.floor(stepsTo(max)));
  if (min !== undefined) steps = Math.max(steps, 0);
  return roundToDecimals(base + steps * step, Math.max(countDecimals(step), countDecimals(base)));
}

/** The next point of the grid in a direction. An empty field jumps to the bound on that side. */
export function stepValue(
  value: number | undefined,
  direction: StepDirection,
  step: number,
  { min, max }: NumberRange,
): number {
  if (value === undefined) return (direction === "+" ? max : min) ?? step;
  const sign = direction === "+" ? 1 : -1;
  const snapped = snapToStep(value, step, min, max);
  return Math.sign(snapped - value) === sign ? snapped : snapToStep(snapped + sign * step, step, min, max);
}

/** What a typed number becomes when it is committed. It need not lie on the grid. */
export function settleValue(
  value: number | undefined,
  {
    min = -Infinity,
    max = Infinity,
    maximumFractionDigits,
  }: NumberRange & { maximumFractionDigits?: number },
): number | undefined {
  if (value === undefined || Number.isNaN(value)) return undefined;
  const clamped = Math.max(Math.min(value, max), min);
  return maximumFractionDigits === undefined ? clamped : roundToDecimals(clamped, maximumFractionDigits);
}
