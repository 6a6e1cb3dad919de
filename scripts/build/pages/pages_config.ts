import { join } from "node:path";
import {
  type Compiler,
  type Configuration,
  LightningCssMinimizerRspackPlugin,
  RuntimeGlobals,
  RuntimePlugin,
  SwcJsMinimizerRspackPlugin,
} from "@rspack/core";
import { browserConfig } from "../browser.ts";
import { CATALOGS } from "../catalogs/translations.ts";
import { DIST } from "../common.ts";
import { PAGES } from "./page_files.ts";
import { ATOMIC_STYLES, BOOT_SCRIPT, pageFoldersPlugin } from "./page_folders_plugin.ts";

/**
 * All local pages. They are compiled together, so that the kit and the libraries are transformed once, and are
 * then sorted into their folders.
 */
export function pagesConfig({
  pages = PAGES,
  folder = join(DIST, "renderer"),
  translationsFolder = CATALOGS,
} = {}): Configuration {
  const browser = browserConfig("renderer", `${ATOMIC_STYLES}.css`);
  const pageEntries = pages.map(({ name, entry }) => [
    name,
    { import: ["./src/pages/platform/boot/prelude.ts", entry], runtime: `${name}_runtime` },
  ]);
  return {
    ...browser,
    entry: {
      ...Object.fromEntries(pageEntries),
      [ATOMIC_STYLES]: join(import.meta.dirname, "atomic_styles.css"),
      [BOOT_SCRIPT]: {
        import: "./src/pages/platform/boot/page_boot_script.ts",
        library: { type: "var", name: "bootPage", export: "bootPage" },
      },
    },
    output: {
      path: folder,
      clean: true,
      publicPath: "",
      filename: "[contenthash:16].js",
      chunkFilename: "[contenthash:16].js",
      cssFilename: "[name].css",
      cssChunkFilename: "[contenthash:16].ltr.css",
      assetModuleFilename: "[contenthash:16][ext]",
      chunkLoadingGlobal: "webpackChunk_pelko_web",
      strictModuleErrorHandling: true,
    },
    optimization: {
      minimizer: [
        // A single character beyond ASCII makes the browser decode and keep a whole script at two bytes each.
        new SwcJsMinimizerRspackPlugin({ minimizerOptions: { format: { asciiOnly: true } } }),
        new LightningCssMinimizerRspackPlugin(),
      ],
      splitChunks: {
        cacheGroups: {
          default: false,
          defaultVendors: {
            test: /node_modules.*js$/,
            chunks: "all",
            filename: "[contenthash:16].vendor.js",
          },
        },
      },
    },
    plugins: [...browser.plugins, addStyleSheetHook, pageFoldersPlugin(pages, translationsFolder)],
  };
}

/** The bundler lets scripts be loaded in other ways, but not style sheets. This adds `loadCss` for that. */
function addStyleSheetHook(compiler: Compiler): void {
  const hook = `${RuntimeGlobals.require}.loadCss`;
  compiler.hooks.thisCompilation.tap("load_css", (compilation) => {
    RuntimePlugin.getCompilationHooks(compilation).createLink.tap(
      "load_css",
      (code) => `${code}
        if (${hook}) {
          needAttach = false;
          ${hook}(link, (sheet) => document.head.append(sheet));
        }`,
    );
  });
}
