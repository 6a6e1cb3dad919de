/*
 * Picks the breakpoint index for the first render from the best source at hand: a given index,
 * then a width, then the device class, then desktop. `initSsrBreakpoint` stores the result in
 * module state, and `getSsrBreakpoint` reads it from there, so the first must run before the
 * second.
 */
import { checkExists } from "#base/preconditions.ts";
import { breakpointFromWidth, breakpoints } from "../base/responsive/breakpoints.ts";

const PHONE = 0;
const TABLET = 2;
const DESKTOP = 3;

/**
 * Keys are upper case because the lookup converts its input: `tablet` finds `TABLET`.
 */
const DEVICE_CLASSES: Record<string, number> = {
  MOBILE: PHONE,
  PHONE,
  WATCH: PHONE,
  ROBOT_MOBILE: PHONE,
  TABLET,
  DESKTOP,
  ROBOT: DESKTOP,
  ROBOT_IMITATOR: DESKTOP,
  TV: DESKTOP,
  UNKNOWN: DESKTOP,
};

/** The globals from which the first breakpoint can be told. */
export interface BreakpointSources {
  __ssrBreakpoint__?: unknown;
  /** Only on a server. */
  webRequest?: {
    clientDeviceInfo?: { windowInnerWidth?: number };
    clientInfo?: { deviceClass?: string; secChUaMobileHeader?: boolean };
  };
  innerWidth?: number;
}

/**
 * A known class outranks the hint. For an unknown class, a hint of true gives 0 and false gives 3,
 * while no hint gives undefined so that the caller can fall back.
 */
export function breakpointFromDeviceClass(deviceClass = "", mobileHint?: boolean): number | undefined {
  const hinted = mobileHint ? PHONE : DESKTOP;
  return DEVICE_CLASSES[deviceClass.toUpperCase()] ?? (mobileHint === undefined ? undefined : hinted);
}

export function inferSsrBreakpoint({ __ssrBreakpoint__, webRequest, innerWidth }: BreakpointSources): number {
  // Strict comparison with the real indexes rejects numbers out of range and strings such as "2".
  const given = [...breakpoints.keys()].find((index) => index === __ssrBreakpoint__);
  const client = webRequest?.clientInfo;
  // `??` is needed here, as 0 is a valid breakpoint that `||` would skip.
  return (
    given ??
    breakpointFromWidth(webRequest ? webRequest.clientDeviceInfo?.windowInnerWidth : innerWidth) ??
    breakpointFromDeviceClass(client?.deviceClass, client?.secChUaMobileHeader) ??
    DESKTOP
  );
}

/**
 * One value for the whole module, kept so that later changes of the window's width do not alter
 * it.
 */
let ssrBreakpoint: number | undefined;

/** Fixes the breakpoint at which markup is rendered ahead of time and hydrated. The first call decides. */
export function initSsrBreakpoint(): number {
  ssrBreakpoint ??= inferSsrBreakpoint(globalThis);
  return ssrBreakpoint;
}

export function getSsrBreakpoint(): number {
  return checkExists(
    ssrBreakpoint,
    "SSR breakpoint is not defined. Call setSsrBreakpoint() to configure a breakpoint on SSR pages.",
  );
}
