/** A share of reports or traces: from 0, none, to 1, all. */
export function clampRate(rate: number): number {
  return Math.min(Math.max(rate, 0), 1);
}
