/*
 * Stores serialized messages in IndexedDB as { key, record } pairs, one database with one object
 * store per repository. A public method passes its work to run, which has the executor open a
 * transaction and hands the work that transaction's store. Reads go through a shape check and then
 * the serializer, and the two fail with different errors. Single reads and updates reject on a
 * broken record, while getAll collects such failures beside the good items.
 */
import { toError } from "#base/guards.ts";
import type { Codec } from "#base/proto/proto.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { IdbDatabase } from "../indexed_db/idb_database.ts";
import { IdbDatabaseHolder } from "../indexed_db/idb_database_holder.ts";
import type { IdbIndex, IdbObjectStore, IdbQuery } from "../indexed_db/idb_object_store.ts";
import { IdbTransactionExecutor } from "./idb_transaction_executor.ts";
import {
  checkStoredRecord,
  DeserializationError,
  type StoredRecord,
  UnexpectedRecordError,
} from "./stored_record.ts";

type Serializer<T> = Pick<Codec<T>, "serialize" | "deserialize">;
type Keys = string | readonly string[];
interface KeyedError {
  key: string;
  error: Error;
}

export interface IdbKeyValueRepositoryOptions<T> {
  /** The name of both the database and its one object store. */
  storeName: string;
  serializer: Serializer<T>;
  /** Each key path is one into the serialized value. */
  indexes?: readonly { name: string; keyPath: string; options?: IDBIndexParameters }[];
  tracer?: Tracer;
  factory?: IDBFactory;
}

export function createIdbKeyValueRepository<T>({
  storeName,
  serializer,
  indexes = [],
  tracer,
  factory,
}: IdbKeyValueRepositoryOptions<T>): IdbKeyValueRepository<T> {
  // Runs in the step from version 0 to 1, so when the database is first created. Changing indexes
  // later does not alter a database that is already at version 1.
  function upgrade(database: IdbDatabase) {
    const store = database.createObjectStore(storeName, { keyPath: "key" });
    // The serialized value sits under record, so a key path "A" is indexed as "record.A".
    for (const { name, keyPath, options } of indexes) store.createIndex(name, `record.${keyPath}`, options);
  }
  const holder = new IdbDatabaseHolder(
    { name: storeName, build: (builder) => builder.addVersionStep({ from: 0, to: 1, upgrade }).build() },
    factory,
  );
  return new IdbKeyValueRepository({
    storeName,
    serializer,
    executor: new IdbTransactionExecutor({ holder, tracer }),
  });
}

/** Messages under text keys, in a database that all local pages share. Each operation is one transaction. */
export class IdbKeyValueRepository<T> {
  constructor(
    private readonly deps: { storeName: string; serializer: Serializer<T>; executor: IdbTransactionExecutor },
  ) {}

  async put(key: string, value: T): Promise<void> {
    await this.run("readwrite", "put", (store) => this.write(store, key, value));
  }

  get(key: string): Promise<T | undefined> {
    return this.run("readonly", "get", (store) => this.read(store, key));
  }

  async delete(keys: Keys): Promise<void> {
    // Wrapping and flattening accepts one key or a list: "a" gives ["a"], and ["a", "b"] stays as
    // it is. An empty list deletes nothing.
    await this.run("readwrite", "delete", (store) =>
      Promise.all([keys].flat().map((key) => store.delete(key))),
    );
  }

  count(): Promise<number> {
    return this.run("readonly", "count", (store) => store.count());
  }

  /** Reads and writes with no other page in between. An updater that answers nothing deletes its key. */
  async update(keys: Keys, updater: (current: T | undefined, key: string) => T | undefined): Promise<void> {
    // The updater is synchronous for a reason: IndexedDB finishes a transaction that has no
    // request pending, so waiting for anything else between the read and the write would lose it.
    // A stored record that cannot be read makes the read throw, and the updater is not called.
    const updateOne = async (store: IdbObjectStore, key: string) => {
      const value = updater(await this.read(store, key), key);
      await (value === undefined ? store.delete(key) : this.write(store, key, value));
    };
    await this.run("readwrite", "update", (store) =>
      Promise.all([keys].flat().map((key) => updateOne(store, key))),
    );
  }

  /** A record that cannot be read costs only itself. */
  async getAll(
    query?: IdbQuery,
    indexName?: string,
  ): Promise<{ items: { key: string; value: T }[]; errors: KeyedError[] }> {
    // Only the raw records are fetched inside the transaction. Deserializing happens after it, and
    // a failure there cannot disturb the reading.
    const results = await this.run("readonly", "getAll", (store) =>
      readRecords(store, indexName === undefined ? store : store.index(indexName), query),
    );
    const items: { key: string; value: T }[] = [];
    const errors: KeyedError[] = [];
    for (const result of results) {
      try {
        // Shape failures come from readRecords as values and are thrown here to share the catch
        // with deserialization failures. checkStoredRecord returns just key and record, so a
        // stored field named "error" cannot be mistaken for a failure.
        if ("error" in result) throw result.error;
        items.push({ key: result.key, value: this.deserialize(result) });
      } catch (error) {
        errors.push({ key: result.key, error: toError(error) });
      }
    }

    const legacy = errors.filter(
      ({ error }) => error instanceof UnexpectedRecordError && error.isLegacyEvent,
    );
    // Leftover events go in a second transaction. This call still reports them in errors, and it
    // rejects if their deletion fails.
    if (legacy.length > 0) await this.delete(legacy.map(({ key }) => key));
    return { items, errors };
  }

  async getAllKeys(): Promise<string[]> {
    // IndexedDB keys may also be numbers, dates or arrays, hence the conversion to text.
    return (await this.run("readonly", "getAllKeys", (store) => store.getAllKeys())).map(String);
  }

  clear(): Promise<void> {
    return this.run("readwrite", "clear", (store) => store.clear());
  }

  /**
   * Work must use the store it is given and must not wait for anything but that store's requests,
   * or the transaction may finish under it.
   */
  private run<R>(
    mode: IDBTransactionMode,
    methodName: string,
    work: (store: IdbObjectStore) => Promise<R>,
  ): Promise<R> {
    const { executor, storeName } = this.deps;
    return executor.runInTransaction({ storeName, mode, methodName }, (transaction) =>
      work(transaction.objectStore(storeName)),
    );
  }

  private async read(store: IdbObjectStore, key: string): Promise<T | undefined> {
    const stored = await store.get(key);
    // A missing key gives undefined before the shape check, which would reject it as an unexpected
    // record.
    return stored === undefined ? undefined : this.deserialize(checkStoredRecord(stored));
  }

  private write(store: IdbObjectStore, key: string, value: T) {
    return store.put({ key, record: this.deps.serializer.serialize(value) } satisfies StoredRecord);
  }

  private deserialize({ record }: StoredRecord): T {
    try {
      return this.deps.serializer.deserialize(record);
    } catch (error) {
      // The serializer's own error becomes the cause. The registry looks there to tell malformed
      // items from other failures, so keep the wrapping to this one level.
      throw new DeserializationError(error);
    }
  }
}

/**
 * Tries one bulk read first. A single bad record makes checkStoredRecord throw for the whole
 * batch, and then the slower path reads key by key, turning each failure into a value with its
 * key.
 */
async function readRecords(
  store: IdbObjectStore,
  source: IdbIndex,
  query: IdbQuery | undefined,
): Promise<(StoredRecord | KeyedError)[]> {
  try {
    return (await source.getAll(query)).map(checkStoredRecord);
  } catch {
    // Reading them one by one finds out which are at fault, and why.
    const keys = await source.getAllKeys(query);
    return Promise.all(
      keys.map((key) =>
        store
          .get(key)
          .then(checkStoredRecord)
          .catch((error: unknown) => ({ key: String(key), error: toError(error) })),
      ),
    );
  }
}
