import type { Configuration } from "@rspack/core";
import stylex from "@stylexjs/unplugin";
import { commonConfig, ROOT } from "./common.ts";

/** Older than any Chromium that we ship or test in. Its CSS is left as written, `light-dark()` included. */
const CHROMIUM_VERSION = 130;

// The plugin pools the rules of every bundle in the process here. A pool that forgets gives each only its own.
Reflect.set(globalThis, "__stylex_unplugin_store", {
  get rulesById() {
    return new Map();
  },
  version: 0,
});

/** The plugin makes no source map by itself, and stack traces would name the lines of its output. */
const inlineSourceMap = () => ({
  manipulateOptions(options: { sourceMaps: string | boolean; generatorOpts: { sourceMaps: boolean } }) {
    options.sourceMaps = "inline";
    options.generatorOpts.sourceMaps = true;
  },
});

function stylexPlugin(styleSheet?: string) {
  // The plugin's Rspack entry emits no CSS; its webpack entry works here.
  const undeclaredOptions = { babelConfig: { plugins: [inlineSourceMap] } };
  return stylex.webpack({
    ...undeclaredOptions,
    unstable_moduleResolution: { type: "commonJS", rootDir: ROOT },
    // Keeps the import of a token file, whose values would otherwise miss the style sheet.
    treeshakeCompensation: true,
    cssInjectionTarget: (file) => file === styleSheet,
    propertyValidationMode: "throw",
    lightningcssOptions: { minify: true, targets: { chrome: CHROMIUM_VERSION << 16 } },
  });
}

/** A bundle of classic scripts, with its StyleX rules appended to `styleSheet`, or else to its first one. */
export function browserConfig(name: string, styleSheet?: string) {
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
    plugins: [stylexPlugin(styleSheet)],
  } satisfies Configuration;
}
