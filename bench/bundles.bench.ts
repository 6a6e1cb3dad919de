// The scripts that each local page loads before its first render, gzipped. Needs `npm run build`.
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { checkState } from "#base/preconditions.ts";
import { DIST } from "../scripts/build/common.ts";
import type { Figure } from "./figure.ts";

/** React, MobX and StyleX alone. */
const FLOOR_KB = 82;
const PAGES = [
  { name: "tab bar scripts", folder: "desktop_chrome_v2", limitKb: 250 },
  { name: "offline page scripts", folder: "desktop_offline_fallback", limitKb: 170 },
];

/** The English file names all of them, its catalog included. What is loaded later is not named there. */
function startUpKb(folder: string): number {
  const read = (file: string) => readFileSync(join(DIST, "renderer", folder, file));
  const files =
    read("index.html")
      .toString()
      .match(/(?<=<script defer src=")[^"]+/g) ?? [];
  checkState(files.length > 0, "The page {} names no scripts.", folder);
  return files.map((file) => gzipSync(read(file)).length).reduce((sum, bytes) => sum + bytes) / 1000;
}

export async function measure(): Promise<Figure[]> {
  return PAGES.map(({ name, folder, limitKb }) => ({
    name,
    unit: "kB",
    ours: startUpKb(folder),
    floor: FLOOR_KB,
    budget: limitKb / FLOOR_KB,
  }));
}
