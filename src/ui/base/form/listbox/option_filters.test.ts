/*
 * Pins down how the two filters match, order and keep options. Labels double as values here, so
 * each table lists its expected results as plain labels.
 */
import { describe, expect, it } from "vitest";
import { filterOptionsByLabel, filterSuggestions } from "./option_filters.ts";
import { isOptionSelected } from "./options.ts";

const optionsOf = (...labels: string[]) => labels.map((label) => ({ value: label, label }));

describe("filterOptionsByLabel", () => {
  const options = optionsOf("Apple", "Kiwi", "Pear", "Éclair");

  // "e" begins "Éclair" once accents are gone, so it precedes "Apple" and "Pear", which only
  // contain it. "zzz" matches nothing, yet the selected two stay, in the order of the options
  // rather than of the selection.
  it.each([
    ["e", undefined, ["Éclair", "Apple", "Pear"]],
    ["É", "Kiwi", ["Éclair", "Apple", "Kiwi", "Pear"]],
    ["zzz", ["Pear", "Apple"], ["Apple", "Pear"]],
  ])("finds %s with %s selected", (query, selection, expected) => {
    expect(filterOptionsByLabel(query, options, selection, isOptionSelected)).toEqual(optionsOf(...expected));
  });

  it("refuses options without a text to search", () => {
    expect(() => filterOptionsByLabel("a", [{ value: 1 }], undefined, isOptionSelected)).toThrow(
      "Provide a custom `filterFn`",
    );
  });
});

describe("filterSuggestions", () => {
  const cities = ["New York", "Москва", "東京", "القاهرة"];

  // Empty text suggests nothing, but "?!" is reduced to an empty search, which every city
  // contains.
  it.each([
    ["", []],
    ["new-york", ["New York"]],
    ["моск", ["Москва"]],
    ["京", ["東京"]],
    ["قاه", ["القاهرة"]],
    ["?!", cities],
  ])("suggests for '%s'", (text, expected) => {
    expect(filterSuggestions(text, optionsOf(...cities))).toEqual(optionsOf(...expected));
  });
});
