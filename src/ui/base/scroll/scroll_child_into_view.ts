import { type Scrollable, type ScrollMotion, scrollElementTo } from "./scroll_element.ts";
import { resolveScrollTarget } from "./scroll_state.ts";

interface Measurable extends Pick<HTMLElement, "offsetWidth" | "offsetHeight"> {
  getBoundingClientRect(): Pick<DOMRect, "top" | "left" | "width" | "height">;
}

/** The position that aligns a child at `offset`, which is larger than its container by `excess`. Rounding never cuts it. */
const ALIGNMENTS = {
  start: (offset: number) => Math.floor(offset),
  center: (offset: number, excess: number) => offset + excess / 2,
  end: (offset: number, excess: number) => Math.ceil(offset + excess),
};

const MIRRORED = { start: "end", center: "center", end: "start" } as const;

const zoomOf = (drawnSize: number, layoutSize: number) =>
  drawnSize && layoutSize ? drawnSize / layoutSize : 1;

/** Scrolls this one container, unlike `scrollIntoView`, and also while a transform scales it. */
export function scrollChildIntoView(
  target: (Scrollable & Measurable) | "window",
  child: Measurable,
  { align = "start", rtl, ...motion }: ScrollMotion & { align?: keyof typeof ALIGNMENTS } = {},
): void {
  const container = resolveScrollTarget(target);
  const outer = container.getBoundingClientRect();
  const inner = child.getBoundingClientRect();
  // The document's own box moves as it scrolls, whereas the window stays at the origin.
  const origin = target === "window" ? { left: 0, top: 0 } : outer;
  const left = container.scrollLeft + (inner.left - origin.left) / zoomOf(outer.width, container.offsetWidth);
  const top = container.scrollTop + (inner.top - origin.top) / zoomOf(outer.height, container.offsetHeight);
  scrollElementTo(container, {
    ...motion,
    x: ALIGNMENTS[rtl ? MIRRORED[align] : align](left, child.offsetWidth - container.offsetWidth),
    y: ALIGNMENTS[align](top, child.offsetHeight - container.offsetHeight),
  });
}
