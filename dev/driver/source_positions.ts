import { existsSync, readFileSync } from "node:fs";
import { SourceMap } from "node:module";
import { join } from "node:path";
import { ROOT } from "../../scripts/build/common.ts";

/** A place in a bundle, as the main process names it and as error reports do. */
const BUNDLED_PLACE = new RegExp(
  `(?:${RegExp.escape(ROOT)}[\\\\/]|app:///)([^\\s:]+\\.c?js):(\\d+):(\\d+)`,
  "g",
);

/** By bundle. Those of the main process take a second to read, so nothing is mapped until somebody reads it. */
const sourceMaps = new Map<string, SourceMap | undefined>();

/** Puts the place in our sources for each place in a bundle that a text names, as stack traces do. */
export function nameSources(text: string): string {
  return text.replace(BUNDLED_PLACE, (place, bundle, line, column) => {
    const origin = sourceMapOf(join(ROOT, bundle))?.findOrigin(Number(line), Number(column));
    if (!origin || !("fileName" in origin)) return place;
    return `${join(ROOT, new URL(origin.fileName).pathname)}:${origin.lineNumber}:${origin.columnNumber}`;
  });
}

function sourceMapOf(bundle: string): SourceMap | undefined {
  const file = `${bundle}.map`;
  if (!sourceMaps.has(file))
    sourceMaps.set(
      file,
      existsSync(file) ? new SourceMap(JSON.parse(readFileSync(file, "utf8"))) : undefined,
    );
  return sourceMaps.get(file);
}
