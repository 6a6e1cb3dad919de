import { type IdbDatabase, YIELDING_MODE } from "./idb_database.ts";
import { IdbDatabaseBuilder } from "./idb_database_builder.ts";
import type { IdbTransaction } from "./idb_transaction.ts";

/** A connection that opens on first use, and again whenever it has been closed, from here or from outside. */
export class IdbDatabaseHolder {
  private connection: Promise<IdbDatabase> | undefined;

  constructor(
    private readonly options: { name: string; build(builder: IdbDatabaseBuilder): Promise<IdbDatabase> },
    private readonly factory = indexedDB,
  ) {}

  /** All of the work is written or none of it. It may wait for its own requests, and for nothing else. */
  async runInTransaction<T>(
    storeNames: string | string[],
    mode: IDBTransactionMode,
    work: (transaction: IdbTransaction) => T | Promise<T>,
  ): Promise<T> {
    const transaction = (await this.openDatabase()).transaction(storeNames, mode);
    try {
      const result = await work(transaction);
      transaction.commit();
      await transaction.done;
      return result;
    } catch (error) {
      transaction.abort();
      await Promise.allSettled([transaction.done]);
      throw error;
    }
  }

  openDatabase(): Promise<IdbDatabase> {
    this.connection ??= this.connect();
    return this.connection;
  }

  close(): void {
    // A failed open has reached whoever asked for it, and left nothing to close.
    this.connection?.then(
      (database) => database.close(),
      () => {},
    );
    this.connection = undefined;
  }

  private connect(): Promise<IdbDatabase> {
    const { name, build } = this.options;
    const connection = build(new IdbDatabaseBuilder({ name, mode: YIELDING_MODE }, this.factory));
    const forget = () => {
      if (this.connection === connection) this.connection = undefined;
    };
    connection.then((database) => {
      database.addEventListener("close", forget);
      database.addEventListener("versionchange", forget);
    }, forget);
    return connection;
  }
}
