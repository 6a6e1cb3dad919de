import type { Configuration } from "@rspack/core";
import stylex from "@stylexjs/unplugin";
import { commonConfig, ROOT } from "./common.ts";

/** A bundle of classic scripts, with its StyleX rules appended to the style sheet that its entry imports. */
export function browserConfig(name: string) {
  const common = commonConfig(name);
  return {
    ...common,
    target: ["web", "es2024"],
    module: {
      rules: [
        ...common.module.rules,
        { test: /\.css$/, type: "css" },
        { test: /\.woff2$/, type: "asset/resource" },
      ],
    },
    // The plugin's Rspack entry emits no CSS; its webpack entry works here.
    plugins: [stylex.webpack({ unstable_moduleResolution: { type: "commonJS", rootDir: ROOT } })],
  } satisfies Configuration;
}
