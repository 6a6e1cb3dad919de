import { type Breakpoint, breakpoints } from "./breakpoints.ts";

/** A breakpoint without a value takes that of the next smaller one. */
export type ByBreakpoint<T> = { readonly [name in Breakpoint]?: T };
export type ResponsiveValue<T> = T | ByBreakpoint<T>;

/** A CSS value for each breakpoint, narrowest first. */
export type Steps = readonly [Step, Step, Step, Step, Step];
export type Step = string | null;
export type MapValue<T> = (value: T, breakpoint: Breakpoint) => string;

export function valueAtBreakpoint<T>(values: ByBreakpoint<T> & { default: T }, index: number): T;
export function valueAtBreakpoint<T>(values: ByBreakpoint<T>, index: number): T | undefined;
export function valueAtBreakpoint<T>(values: ByBreakpoint<T>, index: number): T | undefined {
  const nearest = breakpoints.findLast((name, at) => at <= index && values[name] !== undefined);
  return values[nearest ?? "default"];
}

/** The value with a fallback for the breakpoints that it leaves open. */
export function withDefault<T extends string | number>(
  value: ResponsiveValue<T> | undefined,
  fallback: T,
): ResponsiveValue<T> {
  return typeof value === "object" ? { ...value, default: value.default ?? fallback } : (value ?? fallback);
}

/** Maps a value at each breakpoint, and takes the cheaper plain style when all come out the same. */
export function resolveResponsive<T extends string | number, Style>(
  value: ResponsiveValue<T> | undefined,
  mapValue: MapValue<T>,
  plainStyle: (value: Step) => Style,
  perBreakpointStyle: (steps: Steps) => Style,
): Style | undefined {
  if (value === undefined) return undefined;
  const at = (name: Breakpoint): Step => {
    const current = typeof value === "object" ? valueAtBreakpoint(value, breakpoints.indexOf(name)) : value;
    return current === undefined ? null : mapValue(current, name);
  };
  const steps: Steps = [at("default"), at("smallUp"), at("mediumUp"), at("largeUp"), at("xLargeUp")];
  return steps.every((step) => step === steps[0]) ? plainStyle(steps[0]) : perBreakpointStyle(steps);
}
