// Runs before anything is installed, on whichever Node the machine has: no dependencies, no TypeScript.
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { findChromium } from "./chromium.mjs";

const STAMP = "node_modules/.installed-lock";

function fail(message) {
  console.error(message);
  process.exit(1);
}

function run(commandLine) {
  console.log(`> ${commandLine}`);
  const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
  const { status } = spawnSync(commandLine, { shell: true, stdio: "inherit", env });
  if (status !== 0) fail(`Set-up failed at "${commandLine}".`);
}

function installPackages() {
  const lock = createHash("sha256").update(readFileSync("package-lock.json")).digest("hex");
  if (existsSync(STAMP) && readFileSync(STAMP, "utf8") === lock) return;
  run("npm ci --no-audit --no-fund --loglevel=error");
  writeFileSync(STAMP, lock);
}

function installChromium() {
  if (findChromium()) return;
  if (process.env.PELKO_CHROMIUM) {
    fail(`PELKO_CHROMIUM names no file (${process.env.PELKO_CHROMIUM}): point it at Chromium, or unset it.`);
  }
  if (process.getuid?.() === 0 && existsSync("/etc/debian_version")) {
    run("apt-get update -qq && apt-get install -y -qq chromium");
  } else {
    run("npx playwright install chromium");
  }
}

process.chdir(fileURLToPath(new URL("..", import.meta.url)));
installPackages();
installChromium();
