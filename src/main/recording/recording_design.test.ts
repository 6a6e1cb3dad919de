/*
 * Pins down how a video's size is fitted to a design's limits.
 */
import { expect, it } from "vitest";
import { clampToDoctypeRestriction } from "./recording_design.ts";

const LIMITS = { maxHeight: 5000, maxWidth: 5000, minHeight: 100, minWidth: 100 };

// 10000x50 halves to 5000x25, grows to 20000x100 and is cut to 5000x100, losing its shape.
it.each([
  ["1920x1080", "1920x1080"],
  ["6000x3000", "5000x2500"],
  ["3001x10000", "1501x5000"],
  ["80x40", "200x100"],
  ["40x80", "100x200"],
  ["10000x50", "5000x100"],
  ["0x0", "100x100"],
])("a video of %s makes a design of %s", (video, design) => {
  const [width = 0, height = 0] = video.split("x").map(Number);
  const fitted = clampToDoctypeRestriction({ width, height }, LIMITS);
  expect(`${fitted.width}x${fitted.height}`).toBe(design);
});
