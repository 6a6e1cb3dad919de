import { checkState } from "#base/preconditions.ts";
import type { StoreOptions } from "./file_store.ts";
import type { Store } from "./store.ts";

/** Opens every store of the process, each name once. */
export class PersistedStoreController {
  private readonly stores = new Map<string, Store>();

  constructor(private readonly deps: { openStore: (options: StoreOptions) => Store }) {}

  createStore(options: StoreOptions): Store {
    checkState(!this.stores.has(options.name), "Store with name '{}' is already created.", options.name);
    const store = this.deps.openStore(options);
    this.stores.set(options.name, store);
    return store;
  }

  createEncryptedStore(options: StoreOptions & { encryptionKey: string }): Store {
    return this.createStore(options);
  }

  /** A store that cannot be emptied makes it fail, but only after the others have been. */
  clearAll(): void {
    const errors: unknown[] = [];
    for (const store of this.stores.values()) {
      try {
        store.clear();
      } catch (error) {
        errors.push(error);
      }
    }
    if (errors.length > 0) throw new AggregateError(errors, "Not every store could be emptied.");
  }
}
