/*
 * Checks that a filter silences an error only if both the version range and the pattern match.
 */
import { expect, it } from "vitest";
import { isErrorMessageFiltered } from "./message_filters.ts";

// Both ends of the range count as inside. The pattern "(" and the version "old" make the parsers
// throw, which must count as no match.
it.each([
  ["1.2.0", {}, true],
  ["1.3.0", {}, true],
  ["1.10.0", {}, false],
  ["1.2.0", { pattern: "^full" }, false],
  ["1.2.0", { pattern: "(" }, false],
  ["1.2.0", { fromVersion: "old" }, false],
])("in version %s, a filter with %j silences the error: %s", (appVersion, changes, isFiltered) => {
  const filters = [{ pattern: "is f.ll", fromVersion: "1.2.0", toVersion: "1.3.0", ...changes }];
  expect(isErrorMessageFiltered({ appVersion, filters, message: "The disk is full." })).toBe(isFiltered);
});
