/*
 * Wraps object stores and indexes so that their requests become promises, by way of
 * `promisifyRequestEvents`. The reads and cursors are written once, in the base class, and the
 * object store adds writing and the handling of indexes.
 */
import { IdbCursor, IdbCursorWithValue } from "./idb_cursor.ts";
import { promisifyRequestEvents } from "./requests.ts";

export type IdbQuery = IDBValidKey | IDBKeyRange;

/** Reads records in the order of an index. An object store reads the same way, in the order of its keys. */
export class IdbIndex<Source extends IDBIndex | IDBObjectStore = IDBIndex | IDBObjectStore> {
  constructor(protected readonly source: Source) {}

  /**
   * For a range this gives the first match only. No match gives undefined, just as a stored
   * undefined would.
   */
  get(query: IdbQuery): Promise<unknown> {
    return promisifyRequestEvents(this.source.get(query));
  }

  getAll(query?: IdbQuery, count?: number): Promise<unknown[]> {
    return promisifyRequestEvents(this.source.getAll(query, count));
  }

  /**
   * On an index these are the primary keys of the records, in index order, and not the index's own
   * keys.
   */
  getAllKeys(query?: IdbQuery, count?: number): Promise<IDBValidKey[]> {
    return promisifyRequestEvents(this.source.getAllKeys(query, count));
  }

  count(query?: IdbQuery): Promise<number> {
    return promisifyRequestEvents(this.source.count(query));
  }

  async openCursor(
    query?: IdbQuery,
    direction?: IDBCursorDirection,
  ): Promise<IdbCursorWithValue | undefined> {
    const cursor = await promisifyRequestEvents(this.source.openCursor(query, direction));
    // An empty result has no cursor. It gives undefined, as `continue` does at the end, so a loop
    // needs one test for both.
    return cursor ? new IdbCursorWithValue(cursor) : undefined;
  }

  /**
   * Reads keys without loading the records, hence the wrapper that has no `value`.
   */
  async openKeyCursor(query?: IdbQuery, direction?: IDBCursorDirection): Promise<IdbCursor | undefined> {
    const cursor = await promisifyRequestEvents(this.source.openKeyCursor(query, direction));
    return cursor ? new IdbCursor(cursor) : undefined;
  }
}

export class IdbObjectStore extends IdbIndex<IDBObjectStore> {
  index(name: string): IdbIndex {
    return new IdbIndex(this.source.index(name));
  }

  /**
   * Replaces a record that has the same key. The key is left out for stores that take it from the
   * value: IndexedDB throws if both are present.
   */
  put(value: unknown, key?: IDBValidKey): Promise<IDBValidKey> {
    return promisifyRequestEvents(this.source.put(value, key));
  }

  /**
   * A range deletes all the records in it, and a query without a match still succeeds.
   */
  delete(query: IdbQuery): Promise<void> {
    return promisifyRequestEvents(this.source.delete(query));
  }

  clear(): Promise<void> {
    return promisifyRequestEvents(this.source.clear());
  }

  /**
   * IndexedDB allows this and `deleteIndex` only during an upgrade, so they belong in a version
   * step. Neither makes a request to wait for.
   */
  createIndex(name: string, keyPath: string | string[], options?: IDBIndexParameters): IdbIndex {
    return new IdbIndex(this.source.createIndex(name, keyPath, options));
  }

  deleteIndex(name: string): void {
    this.source.deleteIndex(name);
  }
}
