import { type Breakpoint, breakpoints } from "./breakpoints.ts";

/** A breakpoint without a value takes that of the next smaller one. */
export type ByBreakpoint<T> = { readonly [name in Breakpoint]?: T };
export type ResponsiveValue<T> = T | ByBreakpoint<T>;

/** For a property whose CSS default would be a surprise below the first breakpoint that is named. */
export type CompleteResponsiveValue<T> = T | (ByBreakpoint<T> & { default: T });

/** Turns a value into CSS. */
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
  fallback: ResponsiveValue<T> | undefined,
): ResponsiveValue<T> | undefined {
  if (typeof value !== "object") return value ?? fallback;
  const steps = breakpoints.map((name, index) => [name, valueAt(value, index) ?? valueAt(fallback, index)]);
  return Object.fromEntries(steps);
}

function valueAt<T extends string | number>(
  value: ResponsiveValue<T> | undefined,
  index: number,
): T | undefined {
  return typeof value === "object" ? valueAtBreakpoint(value, index) : value;
}

/**
 * One CSS value that stands for the value at every breakpoint. Where they differ, it strings them together
 * behind the switches of the base sheet, of which all but the present breakpoint's come to nothing.
 */
export function resolveResponsive<T extends string | number>(
  value: ResponsiveValue<T>,
  mapValue: MapValue<T>,
): string {
  const steps = breakpoints.map((name, index) => {
    const current = valueAt(value, index);
    return current === undefined ? "" : mapValue(current, name);
  });
  const [first = ""] = steps;
  if (steps.every((step) => step === first)) return first;
  return breakpoints.map((name, index) => `var(--at-${name}, ${steps[index]})`).join(" ");
}
