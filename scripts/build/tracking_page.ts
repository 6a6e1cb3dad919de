import { join } from "node:path";
import type { Configuration } from "@rspack/core";
import { commonConfig, OUT } from "./common.ts";

export const TRACKING_PAGE_FOLDER = join(OUT, "tracking_page");

/** A page's analytics by themselves, for tests that need more events and plugins than the real pages have. */
export function trackingPageConfig(): Configuration {
  return {
    ...commonConfig("tracking_page"),
    target: ["web", "es2024"],
    entry: "./e2e/analytics/tracking_page/page.ts",
    output: {
      path: TRACKING_PAGE_FOLDER,
      filename: "index.js",
      chunkFilename: "chunk_[contenthash].js",
      clean: true,
    },
  };
}
