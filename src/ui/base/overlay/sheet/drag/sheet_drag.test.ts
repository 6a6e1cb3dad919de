/*
 * Checks how a sheet's snap points are measured, where a drag comes to rest, and how scrolling
 * turns into a drag. The drags run against fixed heights and a fake clock, and record the offsets
 * and snaps that they report.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { CLOSED_POINT, groupSnapPoints, type SheetHeight, toSheetHeight } from "../snap_points.ts";
import { ScrollExpansion } from "./scroll_expansion.ts";
import { SheetDrag } from "./sheet_drag.ts";

// Speed is the offset divided by the time since the start, so the clock must stand still unless a
// test moves it.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// "half" is 400 pixels, "full" 800 and "auto" 200.
const ROOM = { windowHeight: 816, safeArea: { top: 0, bottom: 0 }, measureContent: () => 200 };

/**
 * The closed point comes last, so its index has no entry in `heights` and is recorded as "closed".
 */
function setUp(heights: SheetHeight[], index = 0) {
  const specs = [...heights.map((height) => toSheetHeight(height)), CLOSED_POINT];
  const offsets: number[] = [];
  const snaps: (SheetHeight | "closed")[] = [];
  const drag = new SheetDrag({
    measureSnapGroups: () => groupSnapPoints(specs, ROOM),
    currentIndex: () => index,
    onOffset: (offset) => offsets.push(offset),
    onSnap: (chosen) => snaps.push(heights[chosen] ?? "closed"),
  });
  return { drag, offsets, snaps };
}

it("measures snap points within the safe area, and groups those of one height", () => {
  // Half is (800 - 16 - 34) / 2 + 34 = 409. The content of 500 is cut to the same 409 by `max`, so
  // indices 0 and 2 share a group. Groups follow their first member, not their height.
  const specs = [
    toSheetHeight("half"),
    toSheetHeight("auto"),
    toSheetHeight({ max: "half" }),
    toSheetHeight("half", true),
  ];
  expect(
    groupSnapPoints(specs, {
      windowHeight: 800,
      safeArea: { top: 0, bottom: 34 },
      measureContent: () => 500,
    }),
  ).toEqual([
    { height: 409, indices: [0, 2] },
    { height: 500, indices: [1] },
    { height: 446.5, indices: [3] },
  ]);
});

// From 400, 100 px in 101 ms is just too slow for a fling, and 500 is nearer to half. In 100 ms it
// reaches 1 px/ms and goes on to full. A slow 201 px ends at 601, 1 px nearer to full.
it.each([
  [100, 101, "half"],
  [100, 100, "full"],
  [201, 1000, "full"],
  [-100, 101, "half"],
  [-100, 100, "closed"],
  [-201, 1000, "closed"],
  [-999, 10, "closed"],
  [999, 10, "full"],
])("takes a half sheet that is pulled up by %i px in %i ms to %s", (offset, ms, rest) => {
  const { drag, snaps } = setUp(["half", "full"]);
  drag.start();
  drag.update(offset);
  vi.advanceTimersByTime(ms);
  drag.end();
  expect(snaps).toEqual([rest]);
});

it("expands up to the limit before the content scrolls, and gives way at once when turned back", () => {
  const { drag, offsets } = setUp(["auto", "half", "full"]);
  const expansion = new ScrollExpansion({ drag, expandLimitIndex: () => 1, isScrolled: () => false });
  expansion.start();
  // The limit leaves 400 - 200 = 200 px of headroom. The sum of 300 is cut to 200, so turning back
  // by 20 gives 180 at once.
  expect([150, 150, -20].map((delta) => expansion.update(delta))).toEqual([false, true, false]);
  expect(offsets).toEqual([150, 200, 180]);
});

it("leaves a full sheet alone until its content is back at the top", () => {
  const { drag, offsets } = setUp(["half", "full"], 1);
  let isScrolled = false;
  const expansion = new ScrollExpansion({
    drag,
    expandLimitIndex: () => undefined,
    isScrolled: () => isScrolled,
  });
  expansion.start();
  // With no headroom the offset stays 0, which is not reported before the sheet has moved.
  expect(expansion.update(50)).toBe(true);
  isScrolled = true;
  expect(expansion.update(-50)).toBe(true);
  isScrolled = false;
  expect(expansion.update(-30)).toBe(false);
  expect(offsets).toEqual([-30]);
});
