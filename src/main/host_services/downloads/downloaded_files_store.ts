import * as Proto from "#base/proto/proto.ts";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { Store } from "#main/foundation/stores/store.ts";

const DownloadedFilePaths = Proto.createMessage(() => ({
  filesPaths: Proto.stringStringMap("filesPaths", 1),
}));

/** Where each download was saved, by its id. All tabs share it, and it outlives the run. */
export class DownloadedFilesStore {
  private readonly content: PersistedMessage<Proto.Infer<typeof DownloadedFilePaths>>;

  constructor(store: Store) {
    this.content = new PersistedMessage(store, DownloadedFilePaths);
  }

  addDownloadedFilePath(id: string, path: string): void {
    this.content.set({ filesPaths: new Map(this.content.get().filesPaths).set(id, path) });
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
