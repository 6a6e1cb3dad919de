import { globSync } from "node:fs";
import { describe, expect, it, vi } from "vitest";
import { isObject } from "#base/guards.ts";
import type * as Proto from "#base/proto/proto.ts";

type Format = Proto.MessageType<unknown> | Proto.OneofType<unknown> | Proto.EnumType<number>;
type Table = ReturnType<Proto.MessageType<unknown>["init"]>;

const isFormat = (exported: unknown): exported is Format => isObject(exported) && "deserialize" in exported;

/** The field tables of a message, or of every case of a union. */
function tablesOf(format: Exclude<Format, Proto.EnumType<number>>): Table[] {
  const table = format.init();
  return "fieldMetadata" in table ? [table] : [...table.nameToObject.values()].map((type) => type.init());
}

const MODULES = globSync("*/**/*.ts", { cwd: import.meta.dirname });

describe("the declarations of the web API", () => {
  // Recursive formats import each other, so a module that read an import while loading would fail only
  // when it happened to come first.
  it.each(MODULES)("are sound when %s is imported first", async (path) => {
    vi.resetModules();
    const exports: Record<string, unknown> = await import(/* @vite-ignore */ `./${path}`);
    const formats = Object.values(exports).filter(isFormat);
    expect(formats).not.toEqual([]);

    for (const format of formats) {
      if ("values" in format) {
        const members = format.producibleValues();
        expect(members.map(format.serialize).map(format.deserialize)).toEqual(members);
        continue;
      }
      for (const { fieldMetadata } of tablesOf(format)) {
        const keys = fieldMetadata.map(({ key }) => key.primary);
        expect(keys).toEqual([...new Set(keys)]);
        expect(fieldMetadata.filter(({ typeOfValue, obj }) => typeOfValue === "object" && !obj)).toEqual([]);
      }
    }
  });
});
