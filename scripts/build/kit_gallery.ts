import { join } from "node:path";
import { type Configuration, rspack } from "@rspack/core";
import { browserConfig } from "./browser.ts";
import { OUT } from "./common.ts";

/** The kit's components on one page: open `out/kit_gallery/index.html` in a browser. */
export function kitGalleryConfig(): Configuration {
  const browser = browserConfig("kit_gallery");
  return {
    ...browser,
    entry: "./dev/kit_gallery/main.tsx",
    // React's development build, so that the tests see its warnings and run each effect twice.
    optimization: { minimize: false, nodeEnv: "development" },
    output: { path: join(OUT, "kit_gallery"), clean: true },
    plugins: [...browser.plugins, new rspack.HtmlRspackPlugin({ template: "dev/kit_gallery/index.html" })],
  };
}
