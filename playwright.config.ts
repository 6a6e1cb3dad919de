import { defineConfig } from "@playwright/test";
import { DISABLE_FEATURES_SWITCH } from "./dev/shell/chromium/features.ts";
import { findChromium } from "./scripts/chromium.mjs";

const ALONE = "**/*.alone.e2e.ts";

export default defineConfig({
  testDir: "e2e",
  testMatch: "**/*.e2e.ts",
  outputDir: "out/test_results",
  fullyParallel: true,
  forbidOnly: true,
  workers: process.env.PELKO_TEST_WORKERS ? Number(process.env.PELKO_TEST_WORKERS) : "50%",
  timeout: 120_000,
  expect: { timeout: 30_000 },
  reporter: "list",
  projects: [
    { name: "parallel", testIgnore: ALONE },
    // These use a fixed port that every launch calls, so they get a run of their own.
    { name: "alone", testMatch: ALONE },
  ],
  use: {
    launchOptions: { executablePath: findChromium(), args: [DISABLE_FEATURES_SWITCH, "--disable-gpu"] },
  },
});
