import { existsSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { writeFileSync as writeAtomically } from "atomically";
import { isObject } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import type { Store, StoreContent } from "./store.ts";
import { createStoreCipher } from "./store_cipher.ts";

export interface StoreOptions {
  name: string;
  /** The content is disposable: a file that cannot be read back is overwritten instead of being set aside. */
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

/** Opens `<name>.json` in the folder. Writes are atomic, and a damaged file gives an empty store. */
export function openFileStore(
  folder: string,
  { name, clearInvalidConfig, encryptionKey }: StoreOptions,
  logger: Pick<Logger, "warn">,
): Store {
  const path = join(folder, `${name}.json`);
  const format = encryptionKey === undefined ? PLAIN : createStoreCipher(encryptionKey);
  try {
    return new FileStore(path, format, existsSync(path) ? read(path, format) : {});
  } catch (error) {
    if (!(clearInvalidConfig && error instanceof SyntaxError)) {
      logger.warn(`[PersistedStore]: Setting the unreadable store '${name}' aside.`, error);
      renameSync(path, `${path}.unreadable`);
    }
    return new FileStore(path, format, {});
  }
}

/** Only this process writes the file, so it is read once. */
class FileStore implements Store {
  constructor(
    private readonly path: string,
    private readonly format: FileFormat,
    private content: StoreContent,
  ) {}

  get store(): StoreContent {
    return this.content;
  }

  set store(content: StoreContent) {
    write(this.path, this.format.serialize(content));
    // What is read back is what the next launch would find, whatever the caller does with its object.
    this.content = JSON.parse(JSON.stringify(content));
  }

  clear(): void {
    this.store = {};
  }
}

function read(path: string, format: FileFormat): StoreContent {
  const content = format.deserialize(readFileSync(path, "utf8"));
  if (!isObject(content)) throw new SyntaxError("The store does not hold an object.");
  return content;
}

function write(path: string, text: string): void {
  try {
    writeAtomically(path, text);
  } catch (error) {
    // Windows can refuse a rename within a redirected folder, such as that of a store package.
    if (!(isObject(error) && error.code === "EXDEV")) throw error;
    writeFileSync(path, text);
  }
}
