import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { delimiter, join } from "node:path";

const PROGRAM_NAMES = ["chromium", "chromium-browser", "google-chrome"];
const HEADLESS_SHELL_NAMES = ["chromium-headless-shell", "chrome-headless-shell"];

/** Where the installers put the program: under which folders, and where in them. */
const INSTALLATIONS = {
  darwin: {
    folders: (env) => ["/Applications", env.HOME && join(env.HOME, "Applications")],
    programs: ["Chromium.app/Contents/MacOS/Chromium", "Google Chrome.app/Contents/MacOS/Google Chrome"],
  },
  win32: {
    folders: (env) => [env.PROGRAMFILES, env["PROGRAMFILES(X86)"], env.LOCALAPPDATA],
    programs: ["Chromium/Application/chrome.exe", "Google/Chrome/Application/chrome.exe"],
  },
};

/** The browser that the stand-in shell and the tests drive: the setting, an installed one, then Playwright's own. */
export function findChromium(host = process) {
  const { PELKO_CHROMIUM } = host.env;
  if (PELKO_CHROMIUM) return existsSync(PELKO_CHROMIUM) ? PELKO_CHROMIUM : undefined;
  return findOnPath(PROGRAM_NAMES, host) ?? findInstalled(host) ?? findDownloadedChromium();
}

/** Chromium's pages without the browser around them. */
export function findHeadlessShell() {
  return findOnPath(HEADLESS_SHELL_NAMES, process);
}

function findOnPath(names, { env, platform }) {
  const programs = platform === "win32" ? names.map((name) => `${name}.exe`) : names;
  return findIn((env.PATH ?? "").split(delimiter), programs);
}

function findInstalled({ env, platform }) {
  const installation = INSTALLATIONS[platform];
  return installation && findIn(installation.folders(env), installation.programs);
}

function findIn(folders, programs) {
  const known = folders.filter(Boolean);
  return programs.flatMap((program) => known.map((folder) => join(folder, program))).find(existsSync);
}

function findDownloadedChromium() {
  const path = createRequire(import.meta.url)("playwright-core").chromium.executablePath();
  return existsSync(path) ? path : undefined;
}
