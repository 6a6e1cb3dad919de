import { defineConfig } from "@playwright/test";
import { findChromium } from "./scripts/chromium.mjs";

export default defineConfig({
  testDir: "e2e",
  testMatch: "**/*.e2e.ts",
  outputDir: "out/test_results",
  fullyParallel: true,
  forbidOnly: true,
  workers: process.env.PELKO_TEST_WORKERS ? Number(process.env.PELKO_TEST_WORKERS) : "50%",
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: "list",
  use: { launchOptions: { executablePath: findChromium() } },
});
