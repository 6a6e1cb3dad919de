import { basename } from "node:path";
import type { RspackPluginInstance } from "@rspack/core";
import { afterAssets } from "../after_assets.ts";
import { collectMessages } from "./extract_messages.ts";
import { createCatalogs, writeEnglishSource } from "./message_catalog.ts";
import { readTranslations } from "./translations.ts";

/** Writes the catalogs beside the main script and, one folder up, the build manifest that lists them. */
export function mainCatalogsPlugin(translationsFolder: string): RspackPluginInstance {
  return afterAssets("main_catalogs", ({ compilation, emit }) => {
    const english = collectMessages(compilation, compilation.chunks);
    const chunkId = String(compilation.entrypoints.get("main")?.getEntrypointChunk().id);
    const catalogs = createCatalogs(
      { chunkId, english, hashLength: 20 },
      readTranslations(translationsFolder),
    );
    const folder = basename(compilation.compiler.outputPath);

    for (const { fileName, script } of catalogs.values()) emit(fileName, script);
    const l10n = [...catalogs].map(([locale, { fileName }]) => [locale, { B: [`${folder}/${fileName}`] }]);
    // The JSON form of `BuildManifest`: app, build, l10n and baseAssets.
    emit("../manifest.json", JSON.stringify({ A: "desktop", C: {}, D: Object.fromEntries(l10n), I: {} }));
    writeEnglishSource("main", english);
  });
}
