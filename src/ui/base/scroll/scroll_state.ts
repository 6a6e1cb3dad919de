/** Positions are fractional on a zoomed page, so an edge this near counts as reached. */
const EDGE_TOLERANCE_PX = 2;

export type ScrollMetrics = Pick<
  Element,
  "scrollLeft" | "scrollTop" | "scrollWidth" | "scrollHeight" | "clientWidth" | "clientHeight"
>;

export interface ScrollState extends Omit<ScrollMetrics, "scrollLeft" | "scrollTop"> {
  /** The distance from the start of the text's direction. */
  x: number;
  y: number;
  hasOverflow: boolean;
  hasHorizontalOverflow: boolean;
  hasVerticalOverflow: boolean;
  atTop: boolean;
  atBottom: boolean;
  atStart: boolean;
  atEnd: boolean;
}

export interface ScrollPage {
  count: number;
  index: number;
}

export interface PagedScrollState extends ScrollState {
  pageX?: ScrollPage;
  pageY?: ScrollPage;
}

/**
 * The document element stands in for the window, since it carries the same metrics; another target
 * comes back unchanged.
 */
export function resolveScrollTarget<T>(target: T | "window"): T | HTMLElement {
  return target === "window" ? document.documentElement : target;
}

export function getScrollState(
  target: ScrollMetrics | "window",
  { rtl }: { rtl?: boolean } = {},
): ScrollState {
  const {
    scrollLeft,
    scrollTop: y,
    scrollWidth,
    scrollHeight,
    clientWidth,
    clientHeight,
  } = resolveScrollTarget(target);
  // The flip makes `x` grow away from the start in both directions of text: a native -248 becomes
  // 248.
  const x = rtl ? -scrollLeft : scrollLeft;
  const maxX = scrollWidth - clientWidth;
  const maxY = scrollHeight - clientHeight;
  // With 350 px of content in 100 the range is 250, so the end counts as reached from 248 on.
  // Content that just fits has a range of 0, and at rest both its start and its end are reached.
  return {
    x,
    y,
    scrollWidth,
    scrollHeight,
    clientWidth,
    clientHeight,
    hasOverflow: maxX > 0 || maxY > 0,
    hasHorizontalOverflow: maxX > 0,
    hasVerticalOverflow: maxY > 0,
    atTop: y <= EDGE_TOLERANCE_PX,
    atBottom: y >= maxY - EDGE_TOLERANCE_PX,
    atStart: x <= EDGE_TOLERANCE_PX,
    atEnd: x >= maxX - EDGE_TOLERANCE_PX,
  };
}

/**
 * A page is as large as the visible area, and the last may be partial: 350 px in 100 makes 4
 * pages. The index is that of the page where the visible area begins, so position 248 gives 2.
 */
function pageAt(position: number, clientSize: number, scrollSize: number): ScrollPage | undefined {
  if (scrollSize <= clientSize) return undefined;
  return { count: Math.ceil(scrollSize / clientSize), index: Math.floor(position / clientSize) };
}

export function addScrollPages(state: ScrollState): PagedScrollState {
  return {
    ...state,
    pageX: pageAt(state.x, state.clientWidth, state.scrollWidth),
    pageY: pageAt(state.y, state.clientHeight, state.scrollHeight),
  };
}
