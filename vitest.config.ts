import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["{src,dev,scripts}/**/*.test.{ts,tsx}"],
    pool: "threads",
    testTimeout: 30_000,
    restoreMocks: true,
    unstubGlobals: true,
  },
});
