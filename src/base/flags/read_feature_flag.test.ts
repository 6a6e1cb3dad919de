/*
 * Checks flag look-up through a reader that combines the page's flags, its address and the
 * caller's default, and tests the hash behind the ids against known results.
 */
import { describe, expect, it } from "vitest";
import { flagIdOf, murmurHash3 } from "./flag_id.ts";
import { createFlagReader, readFeatureFlag } from "./read_feature_flag.ts";

describe("readFeatureFlag", () => {
  // A bare parameter means true, the prefix matches in either case, and the last of repeated
  // parameters wins, so `size` is 3. `one=1` reads as false, since only an empty text or "true"
  // switches a boolean on.
  const search = "?flag.bare&FLAGS.one=1&flag.size=2&flag.size=3";

  it.each([
    [true, [true, false, 3, 0]],
    ["true", [false, true, 7, 0]],
  ])("honours the address only when that is allowed by exactly true (%j)", (allowed, expected) => {
    const read = createFlagReader({
      flags: { fe634b10: allowed, [flagIdOf("one")]: true, zero: 0 },
      location: { search },
    });
    // `zero` shows that a falsy flag still counts as an answer and does not give way to the
    // default 7.
    expect([
      read(flagIdOf("bare"), false),
      read(flagIdOf("one"), true),
      read(flagIdOf("size"), 7),
      read("zero", 7),
    ]).toEqual(expected);
  });

  it("answers with the default outside a page, and limits its length", () => {
    const long = "x".repeat(65);
    expect(readFeatureFlag("1", long, false)).toBe(long);
    expect(() => readFeatureFlag("1", long)).toThrow("default value exceeds 64 chars");
  });
});

// The lengths cover no block, a short block alone, one full block, and ten full blocks with three
// bytes left.
it.each([
  ["", 1, 0x514e28b7],
  ["a", 0x9747b28c, 0x7fa09ea6],
  ["abcd", 0x9747b28c, 0xf0478627],
  ["The quick brown fox jumps over the lazy dog", 0x9747b28c, 0x2fa826cd],
])("hashes %j to the published value", (text, seed, hash) => {
  expect(murmurHash3(new TextEncoder().encode(text), seed)).toBe(hash);
});
