import { renameSync } from "node:fs";
import { join } from "node:path";
import Conf from "conf";
import type { Logger } from "#base/logger.ts";
import type { Store } from "./store.ts";
import { createStoreCipher } from "./store_cipher.ts";

export interface StoreOptions {
  name: string;
  /** The content is disposable: a file that cannot be read back is overwritten instead of being set aside. */
  clearInvalidConfig?: boolean;
  encryptionKey?: string;
}

/** Opens `<name>.json` in the folder. Writes are atomic, and a damaged file gives an empty store. */
export function openFileStore(
  folder: string,
  { name, clearInvalidConfig, encryptionKey }: StoreOptions,
  logger: Pick<Logger, "warn">,
): Store {
  const cipher = encryptionKey === undefined ? undefined : createStoreCipher(encryptionKey);
  const open = () => new Conf({ ...cipher, clearInvalidConfig, configName: name, cwd: folder });
  try {
    return open();
  } catch (error) {
    const path = join(folder, `${name}.json`);
    logger.warn(`[PersistedStore]: Setting the unreadable store '${name}' aside.`, error);
    renameSync(path, `${path}.unreadable`);
    return open();
  }
}
