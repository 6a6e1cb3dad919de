/*
 * Moves an element or the window to a position given in pixels, in pages or as an end of the axis.
 * The relative and page-wise functions only convert their numbers and end in `scrollElementTo`,
 * which turns them into native offsets. It hands these to the browser's `scrollTo` or, for an
 * easing function, to `animateScroll`. An undefined axis stays undefined through each conversion,
 * which is what leaves it alone at the end.
 */
import { getScrollState, resolveScrollTarget, type ScrollMetrics } from "./scroll_state.ts";

export interface Scrollable extends ScrollMetrics {
  scrollTo(options: ScrollToOptions): void;
}

export type ScrollTarget = Scrollable | "window";

/** Answers with the position at a moment of the way. */
export type ScrollEasing = (from: number, to: number, elapsedMs: number, durationMs: number) => number;

export interface ScrollMotion {
  easing?: ScrollEasing | ScrollBehavior;
  /** In milliseconds, for an easing function. */
  duration?: number;
  /** Whether `x` counts from the right. */
  rtl?: boolean;
}

/** An absent axis keeps its position. */
export interface ScrollOptions<Coordinate = number> extends ScrollMotion {
  x?: Coordinate;
  y?: Coordinate;
}

export type ScrollPosition = number | "start" | "end";

/**
 * Tests for undefined rather than falsiness, so that 0 is still mapped as a real position.
 */
const mapGiven = <T>(value: T | undefined, map: (value: T) => number) =>
  value === undefined ? undefined : map(value);

function toPixels(position: ScrollPosition, max: number): number {
  if (position === "start") return 0;
  return position === "end" ? max : position;
}

export function scrollElementTo(
  target: ScrollTarget,
  { x, y, easing = "auto", duration, rtl }: ScrollOptions<ScrollPosition>,
): void {
  const element = resolveScrollTarget(target);
  // In right-to-left text `scrollLeft` runs from 0 down to negative values, hence the sign: with
  // 350 px of content in 100, "end" becomes -250.
  const left = mapGiven(x, (at) => toPixels(at, element.scrollWidth - element.clientWidth) * (rtl ? -1 : 1));
  const top = mapGiven(y, (at) => toPixels(at, element.scrollHeight - element.clientHeight));
  if (typeof easing === "function") animateScroll(element, { x: left, y: top, easing, duration });
  else element.scrollTo({ left, top, behavior: easing });
}

export function scrollElementBy(target: ScrollTarget, options: ScrollOptions): void {
  // `x` already counts from the start of the text, so the step is added before `scrollElementTo`
  // applies the sign: from -250, a step of -100 gives 250 - 100 = 150, then -150.
  const { x, y } = getScrollState(target, options);
  scrollElementTo(target, {
    ...options,
    x: mapGiven(options.x, (by) => x + by),
    y: mapGiven(options.y, (by) => y + by),
  });
}

function pagesToPixels(target: ScrollTarget, options: ScrollOptions): ScrollOptions {
  const { clientWidth, clientHeight } = resolveScrollTarget(target);
  return {
    ...options,
    x: mapGiven(options.x, (pages) => pages * clientWidth),
    y: mapGiven(options.y, (pages) => pages * clientHeight),
  };
}

export function scrollElementToPage(target: ScrollTarget, options: ScrollOptions): void {
  scrollElementTo(target, pagesToPixels(target, options));
}

export function scrollElementByPages(target: ScrollTarget, options: ScrollOptions): void {
  scrollElementBy(target, pagesToPixels(target, options));
}

export function animateScroll(
  element: Pick<Element, "scrollLeft" | "scrollTop">,
  { x, y, easing, duration = 150 }: { x?: number; y?: number; easing: ScrollEasing; duration?: number },
): void {
  const { scrollLeft, scrollTop } = element;
  let startTime: number | undefined;
  requestAnimationFrame(function step(time) {
    startTime ??= time;
    // Capped, so that a late frame hands the easing exactly `duration`, and the loop ends on that
    // step.
    const elapsed = Math.min(duration, time - startTime);
    if (x !== undefined) element.scrollLeft = easing(scrollLeft, x, elapsed, duration);
    if (y !== undefined) element.scrollTop = easing(scrollTop, y, elapsed, duration);
    if (elapsed < duration) requestAnimationFrame(step);
  });
}
