/*
 * Checks the readers against one small JSON object: first what they return, including for null and
 * missing members, then the exact error text when a property holds the wrong kind.
 */
import { expect, it } from "vitest";
import { JsonFieldReader as read } from "./json_field_reader.ts";

const json = {
  text: "5",
  none: null,
  mixed: ["a", null],
  list: [{ n: 1 }, {}],
  byNumber: { 1: "a" },
  byName: { x: 1 },
};

it("reads, converts and fills in zeros", () => {
  expect(read.requiredNumber("none", json)).toBe(0);
  expect(read.optionalStringEnum(Number, "text", json)).toBe(5);
  // The second item has no "n", so it yields 0 instead of failing.
  expect(read.repeatedObject((item) => read.requiredNumber("n", item), "list", json)).toEqual([1, 0]);
  // JSON keys are strings, so the key written as 1 has to be turned back into a number.
  expect(read.numberStringMap("byNumber", json)).toEqual(new Map([[1, "a"]]));
  expect(read.stringNumberMap("none", json)).toBeUndefined();
});

// Each row pairs a failing read with its full message, where a found string keeps its JSON quotes
// but a bad map key does not.
it.each([
  [() => read.checkObject(5), "expected an object, found: 5"],
  [() => read.requiredString("gone", json), 'expected string for property "gone", found: undefined'],
  [() => read.requiredNumber("text", json), 'expected optional number for property "text", found: "5"'],
  [
    () => read.repeatedString("mixed", json),
    'expected repeated string for property "mixed", found: ["a",null]',
  ],
  [() => read.stringStringMap("text", json), 'expected map for property "text", found: "5"'],
  [() => read.numberNumberMap("byName", json), 'expected number key in property "byName", found: x'],
  [
    () => read.stringObjectMap(String, "byName", json),
    'expected object value in property "byName", found: 1',
  ],
])("names the property and what it found (%#)", (attempt, message) => {
  expect(attempt).toThrow(new TypeError(message));
});
