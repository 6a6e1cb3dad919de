// Runs before anything is installed, on whichever Node the machine has: no dependencies, no TypeScript.
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { resolve } from "node:path";
import { fileURLToPath } from "node:url";
import { findChromium, findHeadlessShell } from "./chromium.mjs";

const STAMP = "node_modules/.installed-lock";
const QUIETLY = "--no-audit --no-fund --loglevel=error";

function fail(message) {
  console.error(message);
  process.exit(1);
}

function tryToRun(commandLine) {
  console.log(`> ${commandLine}`);
  const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
  return spawnSync(commandLine, { shell: true, stdio: "inherit", env }).status === 0;
}

function run(commandLine, advice = "") {
  if (!tryToRun(commandLine)) fail(`Set-up failed at "${commandLine}". ${advice}`);
}

function installPackages() {
  const lock = createHash("sha256").update(readFileSync("package-lock.json")).digest("hex");
  if (existsSync(STAMP) && readFileSync(STAMP, "utf8") === lock) return;
  // `npm ci` begins by deleting node_modules, and Windows refuses that while this very Node runs from there.
  const isInUse = process.platform === "win32" && process.execPath.startsWith(resolve("node_modules"));
  if (isInUse) run(`npm install --no-save ${QUIETLY}`, "Delete node_modules, and try again.");
  else run(`npm ci ${QUIETLY}`);
  writeFileSync(STAMP, lock);
}

/** The packages bring the Node that npm's scripts run on, but not to every system, and npm leaves it out silently. */
function checkNode() {
  const { arch, platform, version } = process;
  if (existsSync("node_modules/.bin/node") || Number.parseInt(version.slice(1), 10) >= 24) return;
  fail(`Install Node 24 or later: yours is ${version}, and the packages bring none for ${platform} ${arch}.`);
}

function installChromium() {
  const { PELKO_CHROMIUM } = process.env;
  if (PELKO_CHROMIUM) {
    if (findChromium()) return;
    fail(`PELKO_CHROMIUM names no file (${PELKO_CHROMIUM}): point it at Chromium, or unset it.`);
  }
  if (process.getuid?.() === 0 && existsSync("/etc/debian_version")) {
    if (!findChromium()) run("apt-get update -qq && apt-get install -y -qq chromium");
    // It only makes the tests quicker, and not every release has it.
    if (!findHeadlessShell())
      tryToRun("apt-get update -qq && apt-get install -y -qq chromium-headless-shell");
  } else if (!findChromium()) {
    run("npx playwright install chromium");
  }
}

process.chdir(fileURLToPath(new URL("..", import.meta.url)));
installPackages();
checkNode();
// There `npm start` opens Electron, and only the stand-in and the tests need a browser.
const startsElectron = process.argv.includes("--for-start") && ["darwin", "win32"].includes(process.platform);
if (!startsElectron && !process.argv.includes("--for-packaging")) installChromium();
