import { defineConfig } from "vitest/config";

export default defineConfig({
  // Else every file of the error SDK gets a warning about its source map.
  logLevel: "error",
  test: {
    include: ["{src,dev,scripts}/**/*.test.{ts,tsx}"],
    pool: "threads",
    // So that its imports of Electron reach the fake that its test puts there.
    server: { deps: { inline: ["@sentry/electron"] } },
    hookTimeout: 30_000,
    testTimeout: 30_000,
    restoreMocks: true,
    unstubGlobals: true,
  },
});
