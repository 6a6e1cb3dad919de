import { join } from "node:path";
import { type Configuration, CopyRspackPlugin, DefinePlugin, SwcJsMinimizerRspackPlugin } from "@rspack/core";
import { mainCatalogsPlugin } from "./catalogs/main_catalogs_plugin.ts";
import { CATALOGS } from "./catalogs/translations.ts";
import { commonConfig, DIST, ROOT } from "./common.ts";

/** One script for Node or Electron. */
export function programConfig(name: string, entry: string, folder = join(DIST, name)): Configuration {
  return {
    ...commonConfig(name),
    target: "node24",
    entry,
    externals: { electron: "commonjs electron" },
    optimization: { minimize: false },
    output: { path: folder, filename: "index.cjs", chunkFilename: "[name].cjs", clean: true },
  };
}

/** The main process reads its script and the error SDK's before the first window, so both are kept small. */
export function withQuickStart(config: Configuration): Configuration {
  // Stack traces in logs must stay readable, and errors go by the names of their classes.
  const names = { keep_classnames: true, keep_fnames: true };
  const minimizerOptions = { compress: names, mangle: names, format: { asciiOnly: true } };
  return {
    ...config,
    optimization: { minimizer: [new SwcJsMinimizerRspackPlugin({ include: /\.cjs$/, minimizerOptions })] },
    plugins: [
      ...(config.plugins ?? []),
      // This drops the SDK's tracing and its hooks into the module loader.
      new DefinePlugin({
        __SENTRY_CHANNEL_INJECTION__: false,
        __SENTRY_DEBUG__: false,
        __SENTRY_TRACING__: false,
      }),
    ],
  };
}

export const mainConfig = ({ folder = join(DIST, "main"), translationsFolder = CATALOGS } = {}) =>
  withQuickStart({
    ...programConfig("main", "./src/main/startup/entry.ts", folder),
    plugins: [
      mainCatalogsPlugin(translationsFolder),
      new CopyRspackPlugin({
        patterns: [{ context: join(ROOT, "packaging/tray"), from: "icon*", to: "../tray" }],
      }),
    ],
  });

export const agentConfig = () => programConfig("agent", "./src/agent/entry.ts");

/** A sandboxed page loads its preload script as one file, which can require nothing but `electron`. */
export const preloadConfig = (): Configuration => ({
  ...programConfig("preload", "./src/preload/entry.ts"),
  target: ["web", "es2024"],
});
