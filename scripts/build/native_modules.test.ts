/*
 * Passes its own compile functions to buildNativeModules, so the test needs neither macOS nor
 * clang.
 */
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { buildNativeModules } from "./native_modules.ts";

it("writes the module under both architectures' names, and leaves no old one when the compiler fails", () => {
  const folder = mkdtempSync(join(tmpdir(), "pelko-native-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));

  // The last argument is `-o` and the arm64 path. Only that file is written here, so the x64 one
  // must come from the copy.
  buildNativeModules(folder, (args) => writeFileSync(String(args.at(-1)).slice("-o".length), "code"));
  expect(readdirSync(folder).sort()).toEqual(["memory_pressure_arm64.node", "memory_pressure_x64.node"]);

  // The throw from `unreachable` plays the failing compiler. The folder was emptied before
  // compiling, so the files of the first run are gone.
  expect(() => buildNativeModules(folder, () => expect.unreachable())).toThrow("could not be compiled");
  expect(readdirSync(folder)).toEqual([]);
});
