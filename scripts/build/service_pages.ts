import { join } from "node:path";
import type { Configuration } from "@rspack/core";
import { commonConfig, OUT } from "./common.ts";

export const SERVICE_PAGES_FOLDER = join(OUT, "service_pages");

/** The local service's pages as one script and one style sheet, since every request passes the main process's hooks. */
export function servicePagesConfig(): Configuration {
  const common = commonConfig("service_pages");
  return {
    ...common,
    target: ["web", "es2024"],
    devtool: false,
    entry: ["./dev/service/web/styles/service.css", "./dev/service/web/main.ts"],
    module: { rules: [...common.module.rules, { test: /\.css$/, type: "css", parser: { url: false } }] },
    optimization: { minimize: false },
    output: {
      path: SERVICE_PAGES_FOLDER,
      filename: "main.js",
      cssFilename: "styles/service.css",
      clean: true,
    },
  };
}
