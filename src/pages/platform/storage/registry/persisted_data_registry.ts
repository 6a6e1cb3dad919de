/*
 * Keeps a persistent list of databases and caches with the users they belong to, and deletes from
 * that list. An item is registered under its kind and name, and leaves the list once its data is
 * gone. Deleting goes through getAll, which also drops malformed entries and reports unreadable
 * ones. Data that was never registered is not found here, so register an item before creating what
 * it names.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import {
  createIdbKeyValueRepository,
  type IdbKeyValueRepository,
} from "../key_value/idb_key_value_repository.ts";
import { clearIndexedDb } from "./clear_indexed_db.ts";
import {
  deserializeRegistryItem,
  MalformedRegistryItemError,
  PersistedDataKind,
  PersistedDataRegistryItem,
  PersistedDataScopeKey,
} from "./registry_item.ts";

/**
 * The prefix lets a cache and a database share a name: "cache:x" and "idb:x" are separate entries.
 */
const KEY_PREFIXES = { [PersistedDataKind.CACHE_STORAGE]: "cache:", [PersistedDataKind.INDEXED_DB]: "idb:" };
const READ_ERROR_SAMPLE_RATE = 0.05;

export class PersistedDataDeletionError extends AggregateError {
  constructor(errors: unknown[]) {
    super(errors, "Unable to delete PersistedDataRegistry data");
  }
}

/** Knows every database and cache that the pages have made, so that a user's data can be found and deleted. */
export class PersistedDataRegistry {
  private readonly repository: IdbKeyValueRepository<PersistedDataRegistryItem>;

  constructor(private readonly deps: { errorService: ErrorService; factory: IDBFactory }) {
    this.repository = createIdbKeyValueRepository({
      storeName: "persisted_data_registry",
      serializer: { serialize: PersistedDataRegistryItem.serialize, deserialize: deserializeRegistryItem },
      factory: deps.factory,
    });
  }

  /**
   * Registering the same kind and name again replaces the entry, scopes included.
   */
  register(item: PersistedDataRegistryItem): Promise<void> {
    return this.repository.put(keyOf(item), item);
  }

  async getAll(): Promise<PersistedDataRegistryItem[]> {
    const { errorService } = this.deps;
    const { items, errors } = await this.repository.getAll();
    // The repository wraps what the serializer throws, so the malformed mark is on the cause. A
    // group without members is absent from the result, hence the empty defaults.
    const { malformed = [], unread = [] } = Object.groupBy(errors, ({ error }) =>
      error.cause instanceof MalformedRegistryItemError ? "malformed" : "unread",
    );

    // Malformed entries can never be used, so they are removed. A failure to do so is reported and
    // does not spoil the reading.
    if (malformed.length > 0)
      await this.repository
        .delete(malformed.map(({ key }) => key))
        .catch((error: unknown) => errorService.error(error));
    // Malformed entries are left out of the counts. With 7 good and 2 unread, the total is 9, the
    // valid 7 and the errors 2.
    const tags = new Map([
      ["idbName", "persistedDataRegistry"],
      ["totalIdbRecords", String(items.length + unread.length)],
      ["totalIdbValidRecords", String(items.length)],
      ["totalIdbErrors", String(unread.length)],
    ]);
    for (const { error } of unread) errorService.error(error, { sampleRate: READ_ERROR_SAMPLE_RATE, tags });
    return items.map(({ value }) => value);
  }

  /** Deletes what belongs only to other users; with nobody to keep, deletes everything. */
  async deleteData(keptUserIds: ReadonlySet<string>): Promise<void> {
    const failures: unknown[] = [];
    for (const item of await this.getAll()) {
      const owners = item.scopes.filter(({ key }) => key === PersistedDataScopeKey.USER);
      // With "ada" kept, an item of ada and ben stays, one of ben alone goes, and one without a
      // user scope stays. With an empty set, even that last one goes.
      const isKept =
        keptUserIds.size > 0 && (owners.length === 0 || owners.some(({ value }) => keptUserIds.has(value)));
      // One item at a time. A failure is set aside so that the others still get their turn, and
      // the collected failures are thrown together at the end.
      if (!isKept) await this.deleteItem(item).catch((error: unknown) => failures.push(error));
    }
    if (failures.length > 0) throw new PersistedDataDeletionError(failures);
  }

  /** An item that could not be removed stays registered, for the next attempt. */
  private async deleteItem(item: PersistedDataRegistryItem): Promise<void> {
    if (item.kind === PersistedDataKind.CACHE_STORAGE) {
      // Without the cache API nothing can be deleted, so the entry stays.
      if (!globalThis.caches) return;
      await caches.delete(item.name);
    } else if ((await clearIndexedDb(item.name, this.deps.factory)) === "delete-timed-out") {
      return;
    }
    // Reached only after the data is gone, or was not there to begin with. Removing the entry
    // earlier would lose track of data whose deletion then failed.
    await this.repository.delete(keyOf(item));
  }
}

function keyOf({ kind, name }: PersistedDataRegistryItem): string {
  return KEY_PREFIXES[kind] + name;
}
