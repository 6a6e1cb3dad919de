import { readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { isDeepStrictEqual } from "node:util";
import { writeFileSync as writeAtomically } from "atomically";
import { startTimeout } from "#base/async/timers.ts";
import { hasErrorCode, isObject } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import { checkState } from "#base/preconditions.ts";
import type { Store, StoreContent } from "./store.ts";
import { createStoreCipher } from "./store_cipher.ts";

/** A virus scanner or a backup soon lets go of a file, and the whole run depends on what is read at its start. */
const OPENING_PAUSES_MS = [25, 75, 200];
const RETRY_DELAY_MS = 5000;

export interface StoreOptions {
  name: string;
  /** The content is disposable: a file that cannot be parsed is overwritten instead of being set aside. */
  clearInvalidConfig?: boolean;
  encryptionKey?: string;
}

interface FileFormat {
  serialize(content: StoreContent): string;
  deserialize(text: string): unknown;
}

const PLAIN: FileFormat = {
  serialize: (content) => JSON.stringify(content, undefined, "\t"),
  deserialize: JSON.parse,
};

/** Opens `<name>.json` in the folder, and never fails. Writes are atomic, and a damaged file gives an empty store. */
export function openFileStore(folder: string, options: StoreOptions, logger: Pick<Logger, "warn">): Store {
  const { name, encryptionKey } = options;
  const format = encryptionKey === undefined ? PLAIN : createStoreCipher(encryptionKey);
  return new FileStore({ ...options, format, logger, path: join(folder, `${name}.json`) });
}

/** Only this process writes the file, so it is read once. */
class FileStore implements Store {
  /** Absent until the file has been read. */
  private content: StoreContent | undefined;
  private isFileDamaged = false;
  private isRetryDue = false;

  constructor(
    private readonly deps: StoreOptions & { format: FileFormat; logger: Pick<Logger, "warn">; path: string },
  ) {
    this.load(OPENING_PAUSES_MS);
  }

  get isAvailable(): boolean {
    return this.content !== undefined;
  }

  get store(): StoreContent {
    if (this.isRetryDue) this.load([]);
    return this.content ?? {};
  }

  set store(content: StoreContent) {
    const { format, name, path } = this.deps;
    checkState(this.isAvailable, "The store '{}' could not be read, and is left as it is.", name);
    // What is read back is what the next launch would find, whatever the caller does with its object.
    const copy = JSON.parse(JSON.stringify(content));
    if (!this.isFileDamaged && isDeepStrictEqual(copy, this.content)) return;
    write(path, format.serialize(copy));
    this.content = copy;
    this.isFileDamaged = false;
  }

  clear(): void {
    this.store = {};
  }

  private load(pausesMs: readonly number[]): void {
    const { logger, name, path } = this.deps;
    this.isRetryDue = false;
    try {
      const text = read(path, pausesMs);
      this.content = text === undefined ? {} : this.parse(text);
    } catch (error) {
      logger.warn(`[PersistedStore]: The store '${name}' cannot be read at present.`, error);
      // In a later turn, so that no change which was worked out from the empty content is written over the real one.
      startTimeout(() => {
        this.isRetryDue = true;
      }, RETRY_DELAY_MS);
    }
  }

  private parse(text: string): StoreContent {
    const { clearInvalidConfig, format, logger, name, path } = this.deps;
    try {
      const content = format.deserialize(text);
      checkState(isObject(content), "The store does not hold an object.");
      return content;
    } catch (error) {
      if (clearInvalidConfig) {
        this.isFileDamaged = true;
      } else {
        logger.warn(`[PersistedStore]: Setting the unreadable store '${name}' aside.`, error);
        renameSync(path, `${path}.unreadable`);
      }
      return {};
    }
  }
}

/** Nothing if there is no such file. After a failure it tries again, once for each pause. */
function read(path: string, [pauseMs, ...laterPausesMs]: readonly number[]): string | undefined {
  try {
    return readFileSync(path, "utf8");
  } catch (error) {
    if (hasErrorCode(error, "ENOENT")) return undefined;
    if (pauseMs === undefined) throw error;
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, pauseMs);
    return read(path, laterPausesMs);
  }
}

function write(path: string, text: string): void {
  try {
    // We fill the temporary file ourselves: the library takes the short write of a disk that runs full for a whole one.
    writeAtomically(path, undefined, { tmpCreated: (temporaryPath) => writeFileSync(temporaryPath, text) });
  } catch (error) {
    // Windows can refuse a rename within a redirected folder, such as that of a store package.
    if (!hasErrorCode(error, "EXDEV")) throw error;
    writeFileSync(path, text);
  }
}
