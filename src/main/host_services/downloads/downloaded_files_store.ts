/*
 * Keeps a persisted map from download id to saved path, reading it whole and writing it whole on
 * each addition. The map's insertion order doubles as the age of its entries, which is what lets
 * the oldest be dropped.
 */
import * as Proto from "#base/proto/proto.ts";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { Store } from "#main/foundation/stores/store.ts";

const DownloadedFilePaths = Proto.createMessage(() => ({
  filesPaths: Proto.stringStringMap("filesPaths", 1),
}));

/** Each download writes all of them. */
const MAX_PATHS = 1000;

/** Where the newest downloads were saved, by their ids. All tabs share it, and it outlives the run. */
export class DownloadedFilesStore {
  private readonly content: PersistedMessage<Proto.Infer<typeof DownloadedFilePaths>>;

  constructor(store: Store) {
    this.content = new PersistedMessage(store, DownloadedFilePaths);
  }

  addDownloadedFilePath(id: string, path: string): void {
    // The new entry goes last and the slice keeps the end of the list: with 1000 paths present,
    // adding one makes 1001 and the first falls out.
    const paths = [...this.content.get().filesPaths, [id, path] as const];
    this.content.set({ filesPaths: new Map(paths.slice(-MAX_PATHS)) });
  }

  getDownloadedFilePath(id: string): string | undefined {
    return this.content.get().filesPaths.get(id);
  }
}

export function createDownloadedFilesStore(deps: {
  persistedStoreController: PersistedStoreController;
}): DownloadedFilesStore {
  return new DownloadedFilesStore(deps.persistedStoreController.createStore({ name: "download" }));
}
