/*
 * Wraps an IndexedDB cursor so that moving it and writing through it give promises.
 */
import { promisifyRequestEvents } from "./requests.ts";

export class IdbCursor<Cursor extends IDBCursor = IDBCursor> {
  constructor(protected readonly cursor: Cursor) {}

  get primaryKey(): IDBValidKey {
    return this.cursor.primaryKey;
  }

  /** Answers nothing at the end. */
  async continue(key?: IDBValidKey): Promise<this | undefined> {
    // A cursor has no request per step: the one that opened it fires again, so it is listened to
    // anew each time.
    const next = promisifyRequestEvents(this.cursor.request);
    this.cursor.continue(key);
    // The native cursor moves in place, so this same wrapper now stands at the next record.
    return (await next) ? this : undefined;
  }

  update(value: unknown): Promise<IDBValidKey> {
    return promisifyRequestEvents(this.cursor.update(value));
  }

  delete(): Promise<void> {
    return promisifyRequestEvents(this.cursor.delete());
  }
}

export class IdbCursorWithValue extends IdbCursor<IDBCursorWithValue> {
  get value(): unknown {
    return this.cursor.value;
  }
}
