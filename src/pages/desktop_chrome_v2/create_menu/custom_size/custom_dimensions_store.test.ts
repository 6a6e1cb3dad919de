/*
 * Tests the size store through what a user does: typing, locking the ratio, changing the unit and
 * fixing the area. Each test reads back the texts, the errors or the state of the lock. The
 * expected numbers rest on the shortened conversion factors, so those in inches differ slightly
 * from exact ones.
 */
import { expect, it } from "vitest";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { CustomDimensionsStore, DimensionErrorCode, SIDES } from "./custom_dimensions_store.ts";

const { SIDE_OUT_OF_RANGE, AREA_OUT_OF_RANGE, NOT_WHOLE_PIXELS } = DimensionErrorCode;
const { PIXELS, INCHES, MILLIMETERS } = DimensionUnit;

/**
 * The unit is set first, so both texts count in it. Height is typed last and is therefore the side
 * edited last.
 */
function typed(width: string, height: string, units = PIXELS, convertsUnits = false) {
  const store = new CustomDimensionsStore({ convertsUnits });
  store.setUnits(units);
  store.typeSide("width", width);
  store.typeSide("height", height);
  return store;
}

const texts = (store: CustomDimensionsStore) => [store.widthText, store.heightText];

// 5000 by 5000 is exactly the largest area, and 6000 by 5000 exceeds it though each side is
// allowed. In inches the sides may run from 40 × 0.010416 = 0.41664 to 8000 × 0.010416 = 83.328,
// so 83.32 passes and 83.33 does not.
it.each([
  ["40", "8000", PIXELS, [], []],
  ["5000", "5000", PIXELS, [], []],
  ["100", "", PIXELS, [], []],
  ["30", "30", PIXELS, [SIDE_OUT_OF_RANGE, AREA_OUT_OF_RANGE], ["width", "height"]],
  ["6000", "5000", PIXELS, [AREA_OUT_OF_RANGE], []],
  ["100.5", "100", PIXELS, [NOT_WHOLE_PIXELS], ["width"]],
  ["0.417", "83.32", INCHES, [], []],
  ["8.5", "83.33", INCHES, [SIDE_OUT_OF_RANGE], ["height"]],
])("%s by %s (unit %i) has the errors %j and marks %j", (width, height, units, errors, marked) => {
  const store = typed(width, height, units);
  expect(store.errors).toEqual(errors);
  expect(SIDES.filter((side) => !store.isSideValid(side))).toEqual(marked);
});

// 25,000,000 / 6000 is 4166.67, cut to 4166. In inches the largest area is 52.08 squared, or
// 2712.3264, and a 70th of it is cut to 38.747.
it.each([
  ["height", PIXELS, ["6000", "5000"], ["6000", "4166"]],
  ["width", PIXELS, ["6000", "5000"], ["5000", "5000"]],
  ["height", INCHES, ["70", "70"], ["70", "38.747"]],
] as const)(
  "fixes the area by shortening the %s, edited last (unit %i)",
  (side, units, [width, height], fixed) => {
    const store = typed(width, height, units);
    store.setLastEdited(side);
    store.fixArea();
    expect(texts(store)).toEqual(fixed);
    expect(store.valid).toBe(true);
  },
);

// The ratio is 2. Emptying the width leaves both the height and the ratio, so 300 then gives 150.
// "60.0" keeps its text while the width follows it to 120.
it("keeps a locked ratio from either side, also through an emptied field", () => {
  const store = typed("100", "50");
  store.toggleAspectRatioLock();
  store.typeSide("width", "");
  expect(texts(store)).toEqual(["", "50"]);
  expect(store.canToggleLock).toBe(true);
  store.typeSide("width", "300");
  expect(texts(store)).toEqual(["300", "150"]);
  store.typeSide("height", "60.0");
  expect(texts(store)).toEqual(["120", "60.0"]);
});

it.each([
  ["100", ""],
  ["100", "0"],
  ["0", "100"],
])("cannot lock %j by %j", (width, height) => {
  const store = typed(width, height);
  store.toggleAspectRatioLock();
  expect([store.canToggleLock, store.aspectRatio]).toEqual([false, undefined]);
});

// 7 mm becomes 0.276 inches, which would convert back to 7.01 mm. Only the remembered length gives
// 7 again.
it.each([
  { converts: true, inInches: ["0.276", ""] },
  { converts: false, inInches: ["7", ""] },
])("returns to what was typed after a change of units (converting: $converts)", ({ converts, inInches }) => {
  const store = typed("7", "", MILLIMETERS, converts);
  store.setUnits(INCHES);
  expect(texts(store)).toEqual(inInches);
  store.setUnits(MILLIMETERS);
  expect(texts(store)).toEqual(["7", ""]);
});
