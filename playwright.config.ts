import { defineConfig } from "@playwright/test";
import { LEAN_SWITCHES } from "./dev/shell/chromium/lean_switches.ts";
import { findChromium, findHeadlessShell } from "./scripts/chromium.mjs";

// Most tests start a browser of their own, and the headless shell does that in half the time.
process.env.PELKO_CHROMIUM ||= findHeadlessShell() ?? "";

const ALONE = "**/*.alone.e2e.ts";

export default defineConfig({
  testDir: "e2e",
  testMatch: "**/*.e2e.ts",
  outputDir: "out/test_results",
  fullyParallel: true,
  forbidOnly: true,
  workers: process.env.PELKO_TEST_WORKERS ? Number(process.env.PELKO_TEST_WORKERS) : "75%",
  timeout: 120_000,
  expect: { timeout: 30_000 },
  reporter: "list",
  projects: [
    { name: "parallel", testIgnore: ALONE },
    // These use a fixed port that every launch calls, so they get a run of their own.
    { name: "alone", testMatch: ALONE },
  ],
  use: {
    actionTimeout: 30_000,
    launchOptions: { executablePath: findChromium(), args: LEAN_SWITCHES },
  },
});
