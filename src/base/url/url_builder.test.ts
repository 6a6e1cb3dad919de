import { expect, it } from "vitest";
import { UrlBuilder } from "./url_builder.ts";

it("encodes segments and every kind of parameter", () => {
  const builder = UrlBuilder.joinAndEncodeSegments(["a b", "c/d"], {
    bare: true,
    off: false,
    list: [1, undefined, "&"],
    none: undefined,
    empty: [],
  });
  expect(builder.toURI()).toBe("/a%20b/c%2Fd?bare&off=false&list=1&list=%26");
});

it.each([
  () => UrlBuilder.forPath("/p?x"),
  () => UrlBuilder.joinAndEncodeSegments([]),
  () => UrlBuilder.forPath("/p", new Map([["a", 1]])).withParam("a", undefined),
])("refuses an ambiguous address (%#)", (build) => {
  expect(build).toThrow("invalid argument");
});
