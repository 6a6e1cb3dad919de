/**
 * Reduces an element's scroll measures to a plain report and derives from it which edges hide
 * content. `measureScroll` decides on overflow along the given axis alone, and if there is some,
 * records both axes. `shadowsFor` then works from the report without touching the element.
 */
export type ScrollOrientation = "vertical" | "horizontal";

type Area = Pick<DOMRect, "top" | "left" | "width" | "height">;

export type ScrollReport =
  | { hasOverflow: false }
  /** `top` and `left` are the shares of the way, from 0 to 1. */
  | { hasOverflow: true; top: number; left: number; scroll: Area; offset: Area };

export type ScrollMeasures = Pick<
  HTMLElement,
  `${"scroll" | "offset"}${"Top" | "Left" | "Width" | "Height"}`
>;

/** Forgives the rounding of positions on a zoomed page. */
const EDGE_TOLERANCE_PX = 0.2;

/**
 * A crosswise axis that fits exactly gives 0 / 0, and NaN passes through both limits, so `|| 0`
 * turns it into 0.
 */
const shareOf = (position: number, range: number) => Math.min(1, Math.max(0, position / range)) || 0;

export function measureScroll(element: ScrollMeasures, orientation: ScrollOrientation): ScrollReport {
  const scroll = {
    top: element.scrollTop,
    left: element.scrollLeft,
    width: element.scrollWidth,
    height: element.scrollHeight,
  };
  const offset = {
    top: element.offsetTop,
    left: element.offsetLeft,
    width: element.offsetWidth,
    height: element.offsetHeight,
  };
  const size = orientation === "vertical" ? "height" : "width";
  if (scroll[size] <= offset[size]) return { hasOverflow: false };
  return {
    hasOverflow: true,
    top: shareOf(scroll.top, scroll.height - offset.height),
    left: shareOf(scroll.left, scroll.width - offset.width),
    scroll,
    offset,
  };
}

/** At which ends there is more content than can be seen. */
export function shadowsFor(
  report: ScrollReport,
  orientation: ScrollOrientation,
): { start: boolean; end: boolean } {
  if (!report.hasOverflow) return { start: false, end: false };
  const { scroll, offset } = report;
  const [position, size] =
    orientation === "vertical" ? [scroll.top, "height" as const] : [Math.abs(scroll.left), "width" as const];
  // Rounding favours a reached edge: 0.1 floors to 0, so the start stays clear, and 199.5 ceils to
  // 200, where 200 + 100 is not below 299.8.
  return {
    start: Math.floor(position) > EDGE_TOLERANCE_PX,
    end: Math.ceil(position) + offset[size] < scroll[size] - EDGE_TOLERANCE_PX,
  };
}
