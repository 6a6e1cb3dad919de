import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { delimiter, join } from "node:path";

const PROGRAM_NAMES = ["chromium", "chromium-browser", "google-chrome"];
const HEADLESS_SHELL_NAMES = ["chromium-headless-shell", "chrome-headless-shell"];

/** The browser that the stand-in shell and the tests drive: the setting, then PATH, then Playwright's own. */
export function findChromium() {
  const { PELKO_CHROMIUM } = process.env;
  if (PELKO_CHROMIUM) return existsSync(PELKO_CHROMIUM) ? PELKO_CHROMIUM : undefined;
  return findOnPath(PROGRAM_NAMES) ?? findDownloadedChromium();
}

/** Chromium's pages without the browser around them. */
export function findHeadlessShell() {
  return findOnPath(HEADLESS_SHELL_NAMES);
}

function findOnPath(names) {
  const folders = (process.env.PATH ?? "").split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);
}

function findDownloadedChromium() {
  const path = createRequire(import.meta.url)("playwright-core").chromium.executablePath();
  return existsSync(path) ? path : undefined;
}
