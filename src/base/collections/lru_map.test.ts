/*
 * Shows that overwriting `b` in a full map evicts nothing, and that reading `a` makes `b` the
 * oldest, so `c` displaces `b`.
 */
import { expect, it } from "vitest";
import { LruMap } from "./lru_map.ts";

it("forgets the entry used longest ago, and only for a new key", () => {
  const map = new LruMap<string, number>(2).set("a", 1).set("b", 2).set("b", 3);
  expect(map.get("a")).toBe(1);
  expect([...map.set("c", 4).keys()]).toEqual(["a", "c"]);
});
