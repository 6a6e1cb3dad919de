import { isObject } from "#base/guards.ts";
import type { IdbTransaction } from "../../storage/indexed_db/idb_transaction.ts";

/** A running total in one record, which spares adding up a whole store. It never goes below zero. */
export class StoredCounter {
  constructor(
    private readonly storeName: string,
    private readonly key: string,
  ) {}

  async read(transaction: IdbTransaction): Promise<number> {
    const record = await transaction.objectStore(this.storeName).get(this.key);
    return isObject(record) && typeof record.value === "number" ? record.value : 0;
  }

  async write(transaction: IdbTransaction, value: number): Promise<void> {
    await transaction.objectStore(this.storeName).put({ value: Math.max(0, value) }, this.key);
  }

  /** For an upgrade step, which cannot wait. If the write fails, the upgrade fails with it and says so. */
  create(transaction: IdbTransaction): void {
    this.write(transaction, 0).catch(() => {});
  }
}
