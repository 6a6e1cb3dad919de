import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { delimiter, join } from "node:path";

const PROGRAM_NAMES = ["chromium", "chromium-browser", "google-chrome"];

/** The browser that the stand-in shell and the tests drive: the setting, then PATH, then Playwright's own. */
export function findChromium() {
  const { PELKO_CHROMIUM, PATH = "" } = process.env;
  if (PELKO_CHROMIUM) return existsSync(PELKO_CHROMIUM) ? PELKO_CHROMIUM : undefined;

  const onPath = PROGRAM_NAMES.flatMap((name) => PATH.split(delimiter).map((folder) => join(folder, name)));
  return onPath.find(existsSync) ?? findDownloadedChromium();
}

function findDownloadedChromium() {
  const path = createRequire(import.meta.url)("playwright-core").chromium.executablePath();
  return existsSync(path) ? path : undefined;
}
