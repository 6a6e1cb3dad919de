/*
 * Follows one `StickyPlacement` through a shrinking list and a loss of room.
 */
import { expect, it } from "vitest";
import { StickyPlacement } from "./placement.ts";

it("keeps a list that shrinks on the side it flipped to, until it no longer fits there", () => {
  const space = { top: 300, bottom: 100 };
  const sticky = new StickyPlacement();
  expect(sticky.resolve(200, space)).toBeUndefined();
  sticky.remember("top-start", 200);
  // An unchanged height does not start stickiness; the drop to 50 below does, since 50 fits in
  // 300.
  expect(sticky.resolve(200, space)).toBeUndefined();

  expect(sticky.resolve(50, space)).toBe("top-start");
  sticky.remember("top-start", 50);
  expect(sticky.resolve(50, space)).toBe("top-start");
  expect(sticky.resolve(50, { top: 40, bottom: 360 })).toBeUndefined();
});
