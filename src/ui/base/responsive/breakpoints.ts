/** The viewport width, in pixels, from which each breakpoint applies. */
export const BREAKPOINT_WIDTHS = { default: 0, smallUp: 600, mediumUp: 900, largeUp: 1200, xLargeUp: 1650 };

export type Breakpoint = keyof typeof BREAKPOINT_WIDTHS;

/** Narrowest first. A breakpoint's index in this list stands for it wherever a number is needed. */
export const breakpoints: readonly Breakpoint[] = ["default", "smallUp", "mediumUp", "largeUp", "xLargeUp"];

export function breakpointFromWidth(width: number | undefined): number | undefined {
  if (width === undefined || width <= 0) return undefined;
  return breakpoints.findLastIndex((name) => width >= BREAKPOINT_WIDTHS[name]);
}
