import { existsSync } from "node:fs";
import { join, parse } from "node:path";
import type { Disposer } from "#base/disposables.ts";
import { toDiskKey } from "../files/save_file_name.ts";

const MAX_ATTEMPTS = 1000;

/** Finds places for the downloads that are saved without asking, so that none replaces a file or another download. */
export class DownloadsFolder {
  /** The paths of downloads under way, which may have no file yet. */
  private readonly reserved = new Set<string>();

  constructor(private readonly deps: { getDownloadsPath(): string }) {}

  /** Synchronous, because a download that has no path by the end of the turn gets a save dialog. */
  reserve(fileName: string): { path: string; release: Disposer } {
    const folder = this.deps.getDownloadsPath();
    const { name, ext } = parse(fileName);
    for (let counter = 0; counter <= MAX_ATTEMPTS; counter++) {
      const path = join(folder, counter === 0 ? `${name}${ext}` : `${name} (${counter})${ext}`);
      const key = toDiskKey(path);
      if (this.reserved.has(key) || existsSync(path)) continue;
      this.reserved.add(key);
      return { path, release: () => this.reserved.delete(key) };
    }
    throw new Error(`Unable to find an available filename for '${fileName}' after ${MAX_ATTEMPTS} attempts`);
  }
}
