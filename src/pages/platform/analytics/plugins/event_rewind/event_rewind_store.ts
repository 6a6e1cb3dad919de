/*
 * Keeps a bounded log in IndexedDB: records in one store, the last device context and a running
 * total of bytes in another. A put first makes room and then writes the record, the context and
 * the new total. Putting and clearing each work in one transaction over both stores, so the total
 * and the records change together or not at all.
 */
import { isObject } from "#base/guards.ts";
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import { estimateEventSize } from "#services/analytics/dispatch/event_size.ts";
import type { IdbDatabase } from "../../../storage/indexed_db/idb_database.ts";
import { IdbDatabaseHolder } from "../../../storage/indexed_db/idb_database_holder.ts";
import type { IdbTransaction } from "../../../storage/indexed_db/idb_transaction.ts";
import { StoredCounter } from "../../database/stored_counter.ts";
import { SupportHelpSignal } from "./support_help_signal.ts";

const DATABASE = "event_rewind";
const RECORDS = "event_rewind";
const METADATA = "metadata";
const BY_TIME = "timestamp_index";
const DEVICE_CONTEXT = "device_context";

const totalBytes = new StoredCounter(METADATA, "total_bytes");

/** The most recent signals, and the device that sent the last one. The oldest make room for new ones. */
export class EventRewindStore {
  private readonly database: IdbDatabaseHolder;

  constructor(
    factory: IDBFactory,
    private readonly limits = { maxRecords: 500, maxBytes: 256_000 },
  ) {
    this.database = new IdbDatabaseHolder(
      {
        name: DATABASE,
        // Runs where there is no database yet. A browser that has version 1 skips this step, so a
        // change of layout needs a further one.
        build: (builder) => builder.addVersionStep({ from: 0, to: 1, upgrade: createStores }).build(),
      },
      factory,
    );
  }

  /** An incomplete signal is dropped. */
  async put(signal: SupportHelpSignal, deviceContext: DeviceContext): Promise<void> {
    if (!signal.eventName || !signal.timestamp || !signal.properties) return;
    // The timestamp is repeated outside the serialized signal because the index looks for it at
    // the top of the record.
    const record = { signal: SupportHelpSignal.serialize(signal), timestamp: signal.timestamp };
    const size = estimateEventSize(record);

    // Writing transactions on the same stores run one after another, so two puts at once cannot
    // both count on the same room. Await only requests of this transaction inside, because
    // IndexedDB commits one that has nothing pending.
    await this.database.runInTransaction([RECORDS, METADATA], "readwrite", async (transaction) => {
      const keptBytes = await this.makeRoom(transaction, size);
      await Promise.all([
        transaction.objectStore(RECORDS).put(record),
        transaction.objectStore(METADATA).put({ value: deviceContext }, DEVICE_CONTEXT),
        totalBytes.write(transaction, keptBytes + size),
      ]);
    });
  }

  async clearBuffer(): Promise<void> {
    await this.database.runInTransaction([RECORDS, METADATA], "readwrite", (transaction) =>
      Promise.all([
        transaction.objectStore(RECORDS).clear(),
        transaction.objectStore(METADATA).delete(DEVICE_CONTEXT),
        totalBytes.write(transaction, 0),
      ]),
    );
  }

  /** As it was stored, perhaps by another version. The transaction must cover the metadata store. */
  async readDeviceContext(transaction: IdbTransaction): Promise<unknown> {
    const entry = await transaction.objectStore(METADATA).get(DEVICE_CONTEXT);
    return isObject(entry) ? entry.value : undefined;
  }

  close(): void {
    this.database.close();
  }

  /** Answers the size of the records that stay. */
  private async makeRoom(transaction: IdbTransaction, size: number): Promise<number> {
    const { maxBytes, maxRecords } = this.limits;
    const records = transaction.objectStore(RECORDS);
    let [count, bytes, oldest] = await Promise.all([
      records.count(),
      totalBytes.read(transaction),
      records.index(BY_TIME).openCursor(),
    ]);
    // At 500 records one leaves and the new one makes 500 again. With 255,900 bytes stored and 300
    // to come, records go until at most 255,700 remain. The loop also ends when the cursor runs
    // out, so a signal above the limit still gets in, alone.
    while (oldest && (count >= maxRecords || bytes + size > maxBytes)) {
      count--;
      bytes -= estimateEventSize(oldest.value);
      await oldest.delete();
      oldest = await oldest.continue();
    }
    return Math.max(0, bytes);
  }
}

function createStores(database: IdbDatabase, transaction: IdbTransaction): void {
  database.createObjectStore(RECORDS, { autoIncrement: true }).createIndex(BY_TIME, "timestamp");
  database.createObjectStore(METADATA);
  // Comes last, since the counter lives in the metadata store made just above.
  totalBytes.create(transaction);
}
