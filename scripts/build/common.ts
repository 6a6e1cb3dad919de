import { hash } from "node:crypto";
import { join } from "node:path";
import type { Configuration } from "@rspack/core";

export const ROOT = join(import.meta.dirname, "../..");
/** The application folder, as it ships. */
export const DIST = join(ROOT, "dist");
/** Everything built that never ships. */
export const OUT = join(ROOT, "out");

export function contentHash(content: string, length: number): string {
  return hash("sha256", content).slice(0, length);
}

/** What every bundle has in common. */
export function commonConfig(name: string) {
  return {
    name,
    context: ROOT,
    mode: "production",
    devtool: "source-map",
    performance: false,
    experiments: { pureFunctions: true },
    // For Node the package offers only a build from which nothing unused can be dropped.
    resolve: { alias: { rxjs$: join(ROOT, "node_modules/rxjs/dist/esm/index.js") } },
    module: {
      rules: [
        {
          test: /\.tsx?$/,
          loader: "builtin:swc-loader",
          options: {
            detectSyntax: "auto",
            jsc: { target: "es2024", transform: { react: { runtime: "automatic" } } },
          },
        },
        { test: /\.svg$/, type: "asset/source" },
      ],
    },
  } satisfies Configuration;
}
