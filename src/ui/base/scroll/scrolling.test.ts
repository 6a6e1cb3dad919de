/*
 * Runs the scrolling functions against a fake element with fixed sizes, so no browser layout is
 * needed. `Scroller` stores what `scrollTo` is given, and the tests read the outcome from its
 * fields. Where the code reaches for `document` or `requestAnimationFrame`, a test stubs the
 * global and restores it when it finishes.
 */
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { scrollChildIntoView } from "./scroll_child_into_view.ts";
import { scrollElementByPages, scrollElementTo } from "./scroll_element.ts";
import { addScrollPages, getScrollState } from "./scroll_state.ts";

/** Shows 100 × 100 of its 350 × 350 pixels, and is drawn at half that size. */
class Scroller {
  clientWidth = 100;
  clientHeight = 100;
  offsetWidth = 100;
  offsetHeight = 100;
  scrollWidth = 350;
  scrollHeight = 350;

  constructor(
    public scrollLeft = 0,
    public scrollTop = 0,
  ) {}

  getBoundingClientRect = () => ({ left: 10, top: 10, width: 50, height: 50 });

  /**
   * An undefined axis falls back to its present position, as it does in a browser.
   */
  scrollTo({ left = this.scrollLeft, top = this.scrollTop }: ScrollToOptions): void {
    this.scrollLeft = left;
    this.scrollTop = top;
  }
}

describe("scrolling", () => {
  it("counts an edge as reached within two pixels", () => {
    expect(getScrollState(new Scroller(3, 1))).toMatchObject({
      atStart: false,
      atTop: true,
      atBottom: false,
    });
    expect(addScrollPages(getScrollState(new Scroller(-248, 248), { rtl: true }))).toMatchObject({
      atEnd: true,
      atBottom: true,
      pageX: { count: 4, index: 2 },
    });
  });

  it("counts from the right in right-to-left text, and leaves an absent axis alone", () => {
    const element = new Scroller(0, 40);
    scrollElementTo(element, { x: "end", rtl: true });
    expect(element).toMatchObject({ scrollLeft: -250, scrollTop: 40 });
    // One page back is 100 px less than 250, so 150 from the right, or -150 in native terms.
    scrollElementByPages(element, { x: -1, rtl: true });
    expect(element).toMatchObject({ scrollLeft: -150, scrollTop: 40 });
  });

  it("follows an easing function from the first frame, and lands on the target although a frame is late", () => {
    const frames: FrameRequestCallback[] = [];
    // Frames are only collected, so the test decides when each one runs and what time it is told.
    vi.stubGlobal("requestAnimationFrame", (callback: FrameRequestCallback) => frames.push(callback));
    onTestFinished(() => void vi.unstubAllGlobals());

    const element = new Scroller(7, 50);
    scrollElementTo(element, {
      y: "end",
      easing: (from, to, elapsed, duration) => from + ((to - from) * elapsed) / duration,
    });
    // The default of 150 ms applies: 1000 sets the start, 1075 is halfway from 50 to 250, and 1400
    // is capped at the full duration, so no further frame is queued.
    const positions = [1000, 1075, 1400].map((time) => {
      frames.shift()?.(time);
      return element.scrollTop;
    });
    expect(positions).toEqual([50, 150, 250]);
    expect(element.scrollLeft).toBe(7);
    expect(frames).toEqual([]);
  });

  it("aligns a child with the window, whose box has moved up as it scrolled", () => {
    const documentElement = new Scroller(0, 120);
    documentElement.getBoundingClientRect = () => ({ left: 0, top: -120, width: 100, height: 100 });
    vi.stubGlobal("document", { documentElement });
    onTestFinished(() => void vi.unstubAllGlobals());

    const bounds = { left: 0, top: 30, width: 100, height: 20 };
    scrollChildIntoView("window", {
      offsetWidth: 100,
      offsetHeight: 20,
      getBoundingClientRect: () => bounds,
    });
    // Counted from the window's origin, the target is 120 + 30 = 150. Counting from the document's
    // box at -120 would add the scrolled distance twice and give 270.
    expect(documentElement.scrollTop).toBe(150);
  });

  // At half size, the drawn distance of 110 - 10 = 100 is 200 in layout pixels, so the child's top
  // lies at 20 + 200 = 220. The child is 80 shorter than the view, which takes off 40 for the
  // center and 80 for the end.
  it.each([
    ["start", 220],
    ["center", 180],
    ["end", 140],
  ] as const)("aligns a child of a scaled container at the %s", (align, scrollTop) => {
    const element = new Scroller(0, 20);
    const child = {
      offsetWidth: 100,
      offsetHeight: 20,
      getBoundingClientRect: () => ({ left: 10, top: 110, width: 50, height: 10 }),
    };
    scrollChildIntoView(element, child, { align });
    expect(element).toMatchObject({ scrollLeft: 0, scrollTop });
  });
});
