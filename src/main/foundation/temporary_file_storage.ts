import { constants, createWriteStream, existsSync, rmSync, type Stats, type WriteStream } from "node:fs";
import { chmod, mkdir, readdir, rm, stat, writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { App } from "electron";
import { toError } from "#base/guards.ts";
import { uuidV4 } from "#base/ids.ts";
import { type Clock, systemClock } from "#base/time/clock.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

const DAY_MS = 86_400_000;

/** What becomes of the files that earlier runs left. */
export type RetentionPolicy = { readonly type: "temporary" } | PersistentRetention;

interface PersistentRetention {
  readonly type: "persistent";
  /** Counts only files that have been fetched. */
  readonly maxFiles: number;
  readonly maxAgeDays: number;
}

export interface FileMeta {
  readonly path: string;
  /** The name that the caller gave. It never reaches the disk. */
  readonly fileName: string;
}

/** Files made for pages, each kept under a random token, so that a page's choice of name cannot steer a path. */
export class TemporaryFileStorage {
  private readonly fileNames = new Map<string, string>();
  private started: Promise<void> | undefined;

  constructor(
    private readonly deps: {
      clock: Clock;
      errorService: Pick<ErrorService, "error">;
      generateId: () => string;
      outputDir: string;
      retentionPolicy: RetentionPolicy;
      stat: (path: string) => Promise<Pick<Stats, "birthtimeMs" | "mode" | "mtimeMs">>;
    },
  ) {}

  /** Never fails: an old file that cannot be removed is no reason to refuse new ones. */
  init(): Promise<void> {
    this.started ??= this.destroy()
      .finally(() => this.adoptKeptFiles())
      .catch((error) => this.deps.errorService.error(toError(error)));
    return this.started;
  }

  /** Sees to the folder each time, so that a second attempt works once the disk has room again. */
  async whenReady(): Promise<void> {
    await this.init();
    await mkdir(this.deps.outputDir, { recursive: true });
  }

  /** Gives the token of the new file. */
  async putFile(fileName: string, data: Uint8Array | string | AsyncIterable<Uint8Array>): Promise<string> {
    await this.whenReady();
    const fileToken = this.issueToken(fileName);
    try {
      await writeFile(this.pathOf(fileToken), data);
    } catch (error) {
      // A fragment would take the room that a second attempt needs, and could outlive whole files at the next start.
      await this.removeFile(fileToken);
      throw error;
    }
    return fileToken;
  }

  /** Callers wait for `whenReady` first. */
  createWriteStream(fileName: string): { fileToken: string; writeStream: WriteStream } {
    const fileToken = this.issueToken(fileName);
    return { fileToken, writeStream: createWriteStream(this.pathOf(fileToken)) };
  }

  /** Also what there is of a file that could not be written. Never fails: the next start removes it too. */
  async removeFile(fileToken: string): Promise<void> {
    this.fileNames.delete(fileToken);
    await rm(this.pathOf(fileToken), { force: true }).catch((error) =>
      this.deps.errorService.error(toError(error)),
    );
  }

  /** Knows the tokens of this run and, once it is ready, those of the files that were kept from earlier ones. */
  getFileMeta(fileToken: string): FileMeta | undefined {
    const fileName = this.fileNames.get(fileToken);
    return fileName === undefined ? undefined : { path: this.pathOf(fileToken), fileName };
  }

  /** Whoever the file is for has it now. Being read-only tells this to later runs as well. */
  markFetched(fileToken: string): Promise<void> {
    return chmod(this.pathOf(fileToken), constants.S_IRUSR);
  }

  /** The files by their names on disk. One that something else has put there has no token. */
  async getFiles(): Promise<{ fileName: string; fileToken: string | undefined }[]> {
    if (!existsSync(this.deps.outputDir)) return [];
    const entries = await readdir(this.deps.outputDir, { withFileTypes: true });
    return entries
      .filter((entry) => entry.isFile())
      .map(({ name }) => ({ fileName: name, fileToken: this.fileNames.has(name) ? name : undefined }));
  }

  /** Applies the retention policy now. */
  async destroy(): Promise<void> {
    const { outputDir, retentionPolicy } = this.deps;
    if (retentionPolicy.type === "persistent") await this.prune(retentionPolicy);
    // Synchronously, because at quit the process does not wait for pending work.
    else rmSync(outputDir, { recursive: true, force: true });
  }

  private async adoptKeptFiles(): Promise<void> {
    if (this.deps.retentionPolicy.type === "temporary") return;
    // The name that its caller gave is not kept with a file.
    for (const { fileName } of await this.getFiles()) this.fileNames.set(fileName, fileName);
  }

  private async prune({ maxFiles, maxAgeDays }: PersistentRetention): Promise<void> {
    const files = await Promise.all(
      (await this.getFiles()).map(async ({ fileName }) => {
        const path = this.pathOf(fileName);
        const { birthtimeMs, mode, mtimeMs } = await this.deps.stat(path);
        // File systems without creation times report 0.
        return { path, createdAt: birthtimeMs || mtimeMs, isFetched: (mode & constants.S_IWUSR) === 0 };
      }),
    );
    const oldestKept = this.deps.clock.now() - maxAgeDays * DAY_MS;
    const surplus = files
      .filter(({ isFetched }) => isFetched)
      .sort((a, b) => b.createdAt - a.createdAt)
      .slice(maxFiles);
    const expired = files.filter((file) => file.createdAt < oldestKept || surplus.includes(file));
    await Promise.all(expired.map(({ path }) => rm(path, { force: true })));
  }

  private issueToken(fileName: string): string {
    const fileToken = this.deps.generateId();
    this.fileNames.set(fileToken, fileName);
    return fileToken;
  }

  private pathOf(fileToken: string): string {
    return join(this.deps.outputDir, fileToken);
  }
}

interface StorageDeps {
  app: Pick<App, "getPath">;
  errorService: Pick<ErrorService, "error">;
}

/** Exported images. They never outlive a run. */
export function createLocalExportFileStorage(
  deps: StorageDeps & { app: Pick<App, "once"> },
): TemporaryFileStorage {
  const storage = startStorage(deps, "local_export", { type: "temporary" });
  deps.app.once("quit", () => {
    storage.destroy().catch((error) => deps.errorService.error(toError(error)));
  });
  return storage;
}

export function createRecordingFileStorage(
  deps: StorageDeps & { retentionPolicy: RetentionPolicy },
): TemporaryFileStorage {
  return startStorage(deps, "recording", deps.retentionPolicy);
}

function startStorage({ app, errorService }: StorageDeps, folder: string, retentionPolicy: RetentionPolicy) {
  const storage = new TemporaryFileStorage({
    clock: systemClock,
    errorService,
    generateId: uuidV4,
    outputDir: join(app.getPath("userData"), "temporary_file_storage", folder),
    retentionPolicy,
    stat,
  });
  void storage.init();
  return storage;
}
