/*
 * Checks how sections are taken from a stand-alone scope object, cached, and changed by parameters
 * in the address. The `override` helper reads one section with overrides switched on, and the
 * tables feed it one parameter each to show the conversion or the refusal.
 */
import { describe, expect, it } from "vitest";
import { createBootstrapReader } from "./read_bootstrap.ts";

/**
 * The page is built anew for each call because overrides change nested objects in place.
 */
function override(search: string) {
  const page = { flag: false, count: 1, text: "a", nested: { A: 1 } };
  return createBootstrapReader({ bootstrap: { page }, location: { search } })("page", (json) => json, {
    applyOverrides: true,
  });
}

describe("readBootstrap", () => {
  it("takes a section off the global unless told to retain it, and reads it once", () => {
    const bootstrap = { base: { A: 1 }, page: { A: 2 } };
    // The address holds an override for `base`, but the reads below do not ask for overrides, so
    // `A` stays 1.
    const read = createBootstrapReader({ bootstrap, location: { search: "?bootstrap.base.A=9" } });
    const base = read("base", structuredClone);

    expect(base).toEqual({ A: 1 });
    expect(read("base", structuredClone)).toBe(base);
    expect(read("page", structuredClone, { retainOnWindow: true })).toEqual({ A: 2 });
    expect(bootstrap).toEqual({ page: { A: 2 } });
    expect(() => createBootstrapReader({})("ui", String)).toThrow("Could not find bootstrap");
  });

  it.each([
    ["flag", { flag: true }],
    ["nested.A=0x10", { nested: { A: 16 } }],
    ["nested=null", { nested: null }],
    ["text=12", { text: "12" }],
    ["text=a%2520b%2Bc", { text: "a b c" }],
    ["text=100%25", { text: "100%" }],
    ["fresh=12", { fresh: 12 }],
    ["fresh=str(12)", { fresh: "12" }],
    ["fresh.0.b=false", { fresh: [{ b: false }] }],
  ])("applies the override %s", (parameter, expected) => {
    // Text is decoded twice: `a%2520b%2Bc` first becomes `a%20b+c` and then `a b c`. `100%25`
    // becomes `100%`, which cannot be decoded again and is kept.
    expect(override(`?bootstrap.page.${parameter}`)).toMatchObject(expected);
  });

  it.each([
    ["flag=yes", "boolean value expected: yes"],
    ["count=+", "finite numeral expected:  "],
    ["nested=1", "object value expected: 1"],
    ["count.A=1", '"count" is not an object'],
  ])("refuses the override %s", (parameter, message) => {
    // The `+` in `count=+` is read as a space, hence the message that ends in two spaces.
    expect(() => override(`?bootstrap.page.${parameter}`)).toThrow(message);
  });

  it("lets no override reach a prototype", () => {
    // Each path meets an inherited member that is not the object's own, at its first or second
    // segment, where the override is dropped without an error.
    const paths = ["__proto__.polluted", "nested.constructor.prototype.polluted", "toString"];
    expect(override(paths.map((path) => `bootstrap.page.${path}=1`).join("&"))).toEqual(override(""));
    expect({}).not.toHaveProperty("polluted");
  });
});
