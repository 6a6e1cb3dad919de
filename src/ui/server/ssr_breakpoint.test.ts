/*
 * Checks which source wins when several are present, and what is left when none can be used.
 */
import { expect, it } from "vitest";
import { type BreakpointSources, inferSsrBreakpoint } from "./ssr_breakpoint.ts";

// A given index of 7 is out of range, so the width of 899 decides. In the last row the mere
// presence of `webRequest` rules out `innerWidth`.
it.each<[BreakpointSources, number]>([
  [{ __ssrBreakpoint__: 0, innerWidth: 2000 }, 0],
  [{ __ssrBreakpoint__: 7, innerWidth: 899 }, 1],
  [{ innerWidth: 1650 }, 4],
  [{ innerWidth: 0 }, 3],
  [{ webRequest: { clientDeviceInfo: { windowInnerWidth: 900 }, clientInfo: { deviceClass: "PHONE" } } }, 2],
  [{ webRequest: { clientInfo: { deviceClass: "tablet", secChUaMobileHeader: true } } }, 2],
  [{ webRequest: { clientInfo: { deviceClass: "fridge", secChUaMobileHeader: true } } }, 0],
  [{ webRequest: {}, innerWidth: 100 }, 3],
])("infers from %j the breakpoint %d", (sources, breakpoint) => {
  expect(inferSsrBreakpoint(sources)).toBe(breakpoint);
});
