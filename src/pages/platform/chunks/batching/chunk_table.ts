/** What the build knows of each lazily loaded script, by file name. Only integration page files carry it. */
export type ChunkTable = Record<string, { jsLineCount: number; jsSourceMapBins: number }>;

/** The id of the element that holds the table as JSON. */
export const CHUNK_TABLE_ID = "chunk-table";
export const SOURCE_MAP_BIN_BYTES = 65_536;

const CATALOG_LINE_COUNT = 9;

export function isCatalog(file: string): boolean {
  return file.endsWith(".strings.js");
}

export function getLineCount(table: ChunkTable, file: string): number | undefined {
  return isCatalog(file) ? CATALOG_LINE_COUNT : table[file]?.jsLineCount;
}

export function getSourceMapSize(table: ChunkTable, file: string): number {
  return (table[file]?.jsSourceMapBins ?? 0) * SOURCE_MAP_BIN_BYTES;
}
