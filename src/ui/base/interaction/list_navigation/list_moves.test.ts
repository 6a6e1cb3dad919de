/*
 * Checks which callbacks a list move makes, and in what order, by logging them into one string.
 */
import { expect, it } from "vitest";
import { applyListMove } from "./list_moves.ts";

// The columns are move, active row, row count, mode and expected calls. Wrapping from 2 to 0
// reports no end, while stepping from -1 to 0 does reach the start.
it.each([
  ["next", 0, 3, "default", "next, to 1"],
  ["next", 1, 3, "default", "next, end, to 2"],
  ["next", 2, 3, "default", "next"],
  ["next", 2, 3, "cycle", "next, to 0"],
  ["previous", -1, 3, "default", "previous, start, to 0"],
  ["previous", 0, 3, "default", "previous"],
  ["previous", 0, 3, "cycle", "previous, to 2"],
  ["previous", -1, 0, "default", "previous"],
  ["first", 0, 3, "default", "start"],
  ["last", 0, 3, "default", "end, to 2"],
] as const)("%s from row %i of %i in %s mode: %s", (move, index, count, mode, expected) => {
  const calls: string[] = [];
  applyListMove(
    move,
    {},
    { index, count },
    {
      mode,
      onPrevious: () => calls.push("previous"),
      onNext: () => calls.push("next"),
      onReachStart: () => calls.push("start"),
      onReachEnd: () => calls.push("end"),
      onChange: (to) => calls.push(`to ${to}`),
    },
  );
  expect(calls.join(", ")).toBe(expected);
});
