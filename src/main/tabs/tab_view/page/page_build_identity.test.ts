/*
 * Checks that the parser filters by key and by type, and gives undefined when nothing is left.
 */
import { expect, it } from "vitest";
import { parsePageBuildIdentity } from "./page_build_identity.ts";

it("keeps the known keys whose values are texts", () => {
  expect(parsePageBuildIdentity('{"stack":"home","version":12,"other":"x"}')).toEqual({ stack: "home" });
});

// The last value has a valid shape, but only text is parsed.
it.each(["null", "42", "{", '{"version":12}', { stack: "home" }])("makes nothing of %j", (value) => {
  expect(parsePageBuildIdentity(value)).toBeUndefined();
});
