import type { PageBootSettings, PageLocaleManifest } from "#pages/platform/boot/page_boot_script.ts";
import { CHUNK_TABLE_ID, type ChunkTable } from "#pages/platform/chunks/batching/chunk_table.ts";
import { FLAGS } from "./default_bootstraps.ts";
import type { Page, PageFile } from "./page_files.ts";

/** What the build has made of one page. */
export interface PageAssets {
  /** Code that declares the function `bootPage`. */
  readonly bootScript: string;
  readonly styleSheets: Readonly<Record<PageFile["direction"], string>>;
  /** In the order in which they must run, with the entry last. */
  readonly scripts: readonly string[];
  readonly locales: PageLocaleManifest;
  readonly chunkTable: ChunkTable;
  integrityOf(file: string): string;
}

export function renderPageFile(page: Page, file: PageFile, assets: PageAssets): string {
  const { direction, defaultLocale, choosesLocale, isIntegration, bootstrap } = file;
  const settings: PageBootSettings = {
    batchChunks: isIntegration,
    bootstrap,
    flags: FLAGS,
    defaultLocale,
    locales: choosesLocale ? assets.locales : undefined,
  };
  const scripts = assets.scripts.toSpliced(-1, 0, ...(assets.locales[defaultLocale]?.js ?? []));
  const refer = (attribute: string, name: string) =>
    `${attribute}="${name}"${isIntegration ? ` integrity="${assets.integrityOf(name)}"` : ""}`;

  const lines = [
    "<!doctype html>",
    `<html dir="${direction}" lang="en">`,
    "<head>",
    '<meta charset="utf-8">',
    '<meta name="referrer" content="origin">',
    `<meta name="app-name" content="${page.name}">`,
    '<meta name="viewport" content="width=device-width, initial-scale=1">',
    `<title>${choosesLocale ? "" : `${page.name} (default) [en, ${direction}]`}</title>`,
    // Parsing a JSON text is quicker than compiling the same data as a literal.
    `<script>(()=>{${assets.bootScript};bootPage(JSON.parse(${toInlineJson(JSON.stringify(settings))}))})()</script>`,
    `<link rel="stylesheet" ${refer("href", assets.styleSheets[direction])}>`,
    ...scripts.map((name) => `<link rel="preload" as="script" ${refer("href", name)}>`),
    "</head>",
    "<body>",
    `<div id="root">${page.placeholder ?? ""}</div>`,
    isIntegration &&
      `<script type="application/json" id="${CHUNK_TABLE_ID}">${toInlineJson(assets.chunkTable)}</script>`,
    ...scripts.map((name) => `<script defer ${refer("src", name)}></script>`),
    "</body>",
    "</html>",
  ];
  return `${lines.filter(Boolean).join("\n")}\n`;
}

/** JSON that cannot end the script element around it. */
function toInlineJson(value: unknown): string {
  return JSON.stringify(value).replaceAll("<", "\\u003c");
}
