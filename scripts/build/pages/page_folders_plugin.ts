/*
 * Turns the flat output of one shared compilation into a folder for each page. For every page, the
 * files of its entrypoint and of its lazy chunks are read from the compilation into a map from
 * file name to content. Style sheets and catalogs join that map next, and the page files are
 * rendered last, because they quote names, sizes and hashes of what is already in it. The flat
 * assets go only after the last page is done, since pages can share chunks and all of them read
 * the boot script and the atomic styles.
 */
import { hash } from "node:crypto";
import type { Chunk, Compilation, RspackPluginInstance } from "@rspack/core";
import { checkExists } from "#base/preconditions.ts";
import { type ChunkTable, SOURCE_MAP_BIN_BYTES } from "#pages/platform/chunks/batching/chunk_table.ts";
import { toRtlSheetName } from "#pages/platform/chunks/text_direction.ts";
import { isRtl } from "#services/i18n/locales.ts";
import { afterAssets } from "../after_assets.ts";
import { collectMessages } from "../catalogs/extract_messages.ts";
import { createCatalogs, writeEnglishSource } from "../catalogs/message_catalog.ts";
import { readTranslations, type Translations } from "../catalogs/translations.ts";
import { contentHash } from "../common.ts";
import type { Page } from "./page_files.ts";
import { type PageAssets, renderPageFile } from "./page_template.ts";

/** Entries that become part of every page and are no files of their own. */
export const BOOT_SCRIPT = "boot_script";
export const ATOMIC_STYLES = "atomic_styles";

type Folder = Map<string, string | Buffer>;

/** Sorts the output into one self-contained folder for each page, and adds its catalogs and page files. */
export function pageFoldersPlugin(pages: readonly Page[], translationsFolder?: string): RspackPluginInstance {
  return afterAssets("page_folders", ({ compilation, emit }) => {
    const translations = readTranslations(translationsFolder);
    // The names are noted before anything is emitted. Taken later, the list would include the new
    // page folders, and the deletion at the end would remove them too.
    const unsorted = compilation.getAssets().map(({ name }) => name);
    for (const page of pages) {
      for (const [file, content] of createFolder(compilation, page, translations)) {
        emit(`${page.name}/${file}`, content);
      }
    }
    for (const file of unsorted) compilation.deleteAsset(file);
  });
}

function createFolder(compilation: Compilation, page: Page, translations: Translations): Folder {
  const entrypoint = getEntrypoint(compilation, page.name);
  const entryChunk = entrypoint.getEntrypointChunk();
  const lazyChunks = entryChunk.getAllAsyncChunks();
  const chunks = [...entrypoint.chunks, ...lazyChunks];

  const folder: Folder = new Map();
  for (const file of [...filesOf(chunks, ".js"), ...chunks.flatMap((chunk) => [...chunk.auxiliaryFiles])]) {
    // The source maps of scripts stay, and `measureScripts` looks them up here by the script's
    // name plus `.map`.
    if (!file.endsWith(".css.map")) folder.set(file, readAsset(compilation, file));
  }
  for (const file of filesOf(lazyChunks, ".css")) addStyleSheets(folder, file, readAsset(compilation, file));
  // The order is that of the cascade: the atomic styles come second, so they win over a page's own
  // rules of equal specificity. The name is hashed from the joined text, so a change in either
  // part gives a new name.
  const styles = readEntries(compilation, [page.name, ATOMIC_STYLES], ".css");
  const styleSheets = addStyleSheets(folder, `${contentHash(styles, 16)}.ltr.css`, styles);

  const english = collectMessages(compilation, chunks, page.reservedMessages);
  writeEnglishSource(page.name, english);
  const catalogs = createCatalogs({ chunkId: String(entryChunk.id), english, hashLength: 16 }, translations);
  for (const { fileName, script } of catalogs.values()) folder.set(fileName, script);

  const assets: PageAssets = {
    bootScript: readEntries(compilation, [BOOT_SCRIPT], ".js"),
    styleSheets,
    scripts: filesOf(entrypoint.chunks, ".js"),
    locales: Object.fromEntries(
      [...catalogs].map(([locale, { fileName }]) => [
        locale,
        { css: [isRtl(locale) ? styleSheets.rtl : styleSheets.ltr], js: [fileName] },
      ]),
    ),
    chunkTable: measureScripts(folder, filesOf(lazyChunks, ".js")),
    // Reads the folder when called, so scripts, catalogs and style sheets must be in it before the
    // first page file is rendered. A name that is not there fails the build.
    integrityOf: (file) => `sha512-${hash("sha512", checkExists(folder.get(file)), "base64")}`,
  };
  for (const file of page.files) folder.set(file.name, renderPageFile(page, file, assets));
  return folder;
}

/** Styles use logical properties, so one content serves both directions. */
function addStyleSheets(folder: Folder, ltr: string, content: string | Buffer): PageAssets["styleSheets"] {
  const rtl = toRtlSheetName(ltr);
  folder.set(ltr, content).set(rtl, content);
  return { ltr, rtl };
}

function measureScripts(folder: Folder, files: string[]): ChunkTable {
  // A script "a\nb" counts as 2 lines, and a line break at its end adds one more. Bins are rounded
  // up: a map one byte larger than a bin takes 2, and a script without a map takes 0.
  return Object.fromEntries(
    files.map((file) => [
      file,
      {
        jsLineCount: String(folder.get(file)).split("\n").length,
        jsSourceMapBins: Math.ceil((folder.get(`${file}.map`)?.length ?? 0) / SOURCE_MAP_BIN_BYTES),
      },
    ]),
  );
}

/** The files of some entries as one text, without the references to source maps that would no longer fit. */
function readEntries(compilation: Compilation, entries: string[], extension: string): string {
  return entries
    .flatMap((entry) => filesOf(getEntrypoint(compilation, entry).chunks, extension))
    .map((file) => String(readAsset(compilation, file)).replace(/\n?\/[/*]# sourceMappingURL=.*/, ""))
    .join("\n");
}

function getEntrypoint(compilation: Compilation, name: string) {
  return checkExists(compilation.entrypoints.get(name));
}

function filesOf(chunks: Iterable<Chunk>, extension: string): string[] {
  return [...chunks].flatMap((chunk) => [...chunk.files]).filter((file) => file.endsWith(extension));
}

function readAsset(compilation: Compilation, file: string): Buffer {
  return checkExists(compilation.getAsset(file), "No asset {}", file).source.buffer();
}
