/** The precision in which interactions state their times. */
export function roundToHundredths(ms: number): number {
  return Math.round(ms * 100) / 100;
}
