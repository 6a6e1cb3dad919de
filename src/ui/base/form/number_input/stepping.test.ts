/*
 * Checks the step arithmetic in three tables: snapping to the grid, stepping from a value, and
 * settling a typed number.
 */
import { expect, it } from "vitest";
import { type NumberRange, type StepDirection, settleValue, snapToStep, stepValue } from "./stepping.ts";

// The arguments are value, step, min and max. With steps of 5 from 1, the last point below 100 is
// 96, so 103 lands there and not on the bound.
it.each<[Parameters<typeof snapToStep>, number]>([
  [[7, 5, 0, 100], 5],
  [[7.5, 5, 0, 100], 10],
  [[-7.5, 5], -10],
  [[-4, 5, 1], 1],
  [[103, 5, 1, 100], 96],
  [[0, 5, undefined, -3], -5],
  [[0.1 + 0.2, 0.1], 0.3],
  [[0.3, 0.1, 0, 0.3], 0.3],
  [[0.4, 0.1, 0, 0.3], 0.3],
  [[101, 0.1, 100, 100.3], 100.3],
  [[0.16, 0.1, 0.05], 0.15],
  [[3.1e-7, 1e-7], 3e-7],
])("snaps %j to %d", (args, snapped) => expect(snapToStep(...args)).toBe(snapped));

// On the grid 1, 6, 11, 16, the value 7 snaps to 6. That already lies downwards, so "-" stops
// there, while "+" goes on to 11.
it.each<[number | undefined, StepDirection, number, NumberRange, number]>([
  [0.2, "+", 0.1, { min: 0 }, 0.3],
  [7, "+", 5, { min: 1, max: 20 }, 11],
  [7, "-", 5, { min: 1, max: 20 }, 6],
  [9, "+", 5, { min: 1, max: 20 }, 11],
  [19, "+", 5, { min: 1, max: 20 }, 16],
  [undefined, "+", 1, { min: 1, max: 600 }, 600],
  [undefined, "-", 1, { min: 1, max: 600 }, 1],
  [undefined, "-", 2, {}, 2],
])("steps %s %s %d within %j to %d", (value, direction, step, range, next) => {
  expect(stepValue(value, direction, step, range)).toBe(next);
});

// NaN settles to undefined despite the `min`, because it is sorted out before clamping.
it.each([
  [123.456, { maximumFractionDigits: 2 }, 123.46],
  [123.456, { max: 100 }, 100],
  [-1, { min: 0 }, 0],
  [Number.NaN, { min: 0 }, undefined],
  [1.005, { maximumFractionDigits: 2 }, 1.01],
  [1e21, { maximumFractionDigits: 2 }, 1e21],
])("settles %d under %j as %s", (value, limits, settled) => expect(settleValue(value, limits)).toBe(settled));
