/*
 * Tests the browser lookup for systems other than the one it runs on, by passing a made-up host
 * with a single environment variable that points to a temporary folder.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { findChromium } from "./chromium.mjs";

it.each([
  ["darwin", "HOME", "Applications/Chromium.app/Contents/MacOS/Chromium"],
  ["win32", "LOCALAPPDATA", "Google/Chrome/Application/chrome.exe"],
  ["win32", "PATH", "chromium.exe"],
] as const)("finds the browser on %s under %s", (platform, variable, program) => {
  const folder = mkdtempSync(join(tmpdir(), "pelko-browser-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  mkdirSync(dirname(join(folder, program)), { recursive: true });
  // An empty file will do, because the lookup only asks whether the path exists and never starts
  // the program.
  writeFileSync(join(folder, program), "");

  // The host's own Applications folder comes first, and may hold one too.
  expect(findChromium({ platform, env: { [variable]: folder } })).toBeOneOf([
    join(folder, program),
    `/${program}`,
  ]);
});
