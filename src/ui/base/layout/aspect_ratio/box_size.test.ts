/*
 * Checks how given sides and a ratio become a fixed size.
 */
import { expect, it } from "vitest";
import { type BoxSize, resolveFixedSize } from "./box_size.ts";

// One unit is 8 pixels here: "4u" gives 32, and the ratio 2 makes the height 16, overriding the
// given 100.
it.each<[BoxSize, ReturnType<typeof resolveFixedSize>]>([
  [
    { aspectRatio: 2, width: "4u", height: 100 },
    { width: 32, height: 16 },
  ],
  [
    { aspectRatio: 2, height: 10 },
    { width: 20, height: 10 },
  ],
  [{ width: "2u" }, { width: 16, height: "100%" }],
  [{ aspectRatio: 2 }, undefined],
  [{}, undefined],
])("sizes %j as %j", (size, fixed) => expect(resolveFixedSize(size)).toEqual(fixed));

it("refuses a ratio that is not positive", () => {
  expect(() => resolveFixedSize({ aspectRatio: 0 })).toThrow("Ratio must be greater than 0");
});
