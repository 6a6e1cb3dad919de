/*
 * Checks where saved windows and popups end up on two displays, the second of which lies left of
 * the primary one and so has negative x coordinates.
 */
import { expect, it } from "vitest";
import { fitOntoDisplay, getCenteredWindowBounds } from "./window_bounds.ts";

/**
 * The odd width puts the centred popup on a half pixel: (1441 - 700) / 2 = 370.5, which rounds to
 * 371.
 */
const primary = { id: 1, bounds: { x: 0, y: 0, width: 1441, height: 900 } };
const second = { id: 2, bounds: { x: -1000, y: 100, width: 1000, height: 700 } };

// In the third case the window is larger than the display. The limit for x is -1000 + 1000 - 1200
// = -1200, and the outer maximum brings it back to the left edge, -1000.
it.each([
  [
    { x: -900.4, y: 150, width: 800, height: 600 },
    { x: -900, y: 150, width: 800, height: 600 },
  ],
  [
    { x: -5000, y: 5000, width: 800, height: 600 },
    { x: -1000, y: 200, width: 800, height: 600 },
  ],
  [
    { x: -500, y: 300, width: 1200, height: 900 },
    { x: -1000, y: 100, width: 1200, height: 900 },
  ],
  [
    { x: -500, width: 800, height: 600 },
    { x: 30, y: 40, width: 800, height: 600 },
  ],
])("fits %j onto a display as %j", (saved, fitted) => {
  expect(fitOntoDisplay(saved, { x: 30, y: 40 }, { getDisplayNearestPoint: () => second })).toEqual(fitted);
});

// A given left holds on the reference display, but gives way to centring once another display is
// found: -1000 + (1000 - 800) / 2 = -900.
it.each([
  [{}, [primary, second], { x: 371, y: 200, width: 700, height: 500 }],
  [{ left: 0, preferOtherDisplay: true }, [primary], { x: 0, y: 200, width: 700, height: 500 }],
  [
    { left: 0, width: 800, preferOtherDisplay: true },
    [primary, second],
    { x: -900, y: 200, width: 800, height: 500 },
  ],
])("places a popup that asks for %j", (placement, displays, bounds) => {
  const screen = { getAllDisplays: () => displays, getPrimaryDisplay: () => primary };
  expect(getCenteredWindowBounds(placement, undefined, screen)).toEqual(bounds);
});
