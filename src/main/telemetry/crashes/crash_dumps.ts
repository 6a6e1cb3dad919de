import { existsSync, mkdirSync, readdirSync, statSync, watch } from "node:fs";
import { join } from "node:path";
import { startTimeout } from "#base/async/timers.ts";
import { Disposables } from "#base/disposables.ts";
import type { Logger } from "#base/logger.ts";
import type { Platform } from "#main/foundation/platform.ts";

const DUMP_FOLDERS: Partial<Record<Platform["name"], string[]>> = {
  darwin: ["completed", "pending"],
  win32: ["reports"],
};
/** A dump that is still there after this long was not written by a crash of this process. */
const SURVIVAL_MS = 5000;

/** The folders into which the native crash reporter writes the dumps of this version, if they could be made. */
export class CrashDumps {
  private readonly folders: readonly string[];
  private readonly watching = new Disposables();

  constructor(
    private readonly deps: {
      logger: Logger;
      platformName: Platform["name"];
      versionFolder: string | undefined;
    },
  ) {
    const names = DUMP_FOLDERS[deps.platformName];
    if (!names) throw new TypeError(`Invalid OS [${deps.platformName}]`);
    const { versionFolder } = deps;
    this.folders = versionFolder ? names.map((name) => join(versionFolder, name)) : [];
  }

  /** When each dump was made, by its file name. */
  list(): Map<string, number> {
    const dumps = new Map<string, number>();
    this.inEachFolder((folder) => {
      for (const name of existsSync(folder) ? readdirSync(folder).filter(isDump) : [])
        dumps.set(name, statSync(join(folder, name)).birthtimeMs);
    });
    return dumps;
  }

  /** Tells of each new dump that the process outlives. */
  watch(onDumpWithoutCrash: (fileName: string) => void): void {
    this.inEachFolder((folder) => {
      mkdirSync(folder, { recursive: true });
      const watcher = watch(folder, (change, name) => {
        if (change !== "rename" || !name || !isDump(name)) return;
        const check = () => {
          if (existsSync(join(folder, name))) onDumpWithoutCrash(name);
        };
        this.watching.add(startTimeout(() => this.guard(check), SURVIVAL_MS));
      });
      watcher.on("error", (error) => this.warn(error));
      this.watching.add(() => watcher.close());
    });
  }

  stopWatching(): void {
    this.watching.dispose();
  }

  private inEachFolder(action: (folder: string) => void): void {
    for (const folder of this.folders) this.guard(() => action(folder));
  }

  /** Trouble with these folders must never stop the application. */
  private guard(action: () => void): void {
    try {
      action();
    } catch (error) {
      this.warn(error);
    }
  }

  private warn(error: unknown): void {
    this.deps.logger.warn("[CrashDumps]:", error);
  }
}

function isDump(fileName: string): boolean {
  return fileName.endsWith(".dmp");
}
