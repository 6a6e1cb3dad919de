/*
 * Picks a value by viewport width and renders again when a width query changes; server rendering
 * and hydration use the server's breakpoint.
 */
import { useSyncExternalStore } from "react";
import { getSsrBreakpoint } from "../../server/ssr_breakpoint.ts";
import { BREAKPOINT_WIDTHS, breakpoints } from "./breakpoints.ts";
import { MediaQueryListener } from "./device_capabilities/media_query_listener.ts";
import { type ByBreakpoint, valueAtBreakpoint } from "./responsive_value.ts";

const widthQueries = new MediaQueryListener(
  breakpoints.slice(1).map((name) => `(min-width: ${BREAKPOINT_WIDTHS[name]}px)`),
);
/**
 * The queries nest, so their matches add up to a breakpoint index: at 1000 pixels, 600 and 900
 * match, giving 2, "mediumUp".
 */
const getBreakpoint = () => widthQueries.matches.filter(Boolean).length;

/** The value for the viewport's present width. Prefer `responsiveStyle` where only styles differ. */
export function useResponsiveValue<T>(values: ByBreakpoint<T> & { default: T }): T {
  return valueAtBreakpoint(
    values,
    useSyncExternalStore(widthQueries.subscribe, getBreakpoint, getSsrBreakpoint),
  );
}
