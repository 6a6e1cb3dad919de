import { isObject } from "#base/guards.ts";
import { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { AnalyticsEventBuffer } from "#services/analytics/dispatch/dispatcher.ts";
import { estimateEventSize } from "#services/analytics/dispatch/event_size.ts";
import type { IdbDatabase } from "../../storage/indexed_db/idb_database.ts";
import type { IdbDatabaseBuilder } from "../../storage/indexed_db/idb_database_builder.ts";
import { IdbDatabaseHolder } from "../../storage/indexed_db/idb_database_holder.ts";
import type { IdbTransaction } from "../../storage/indexed_db/idb_transaction.ts";
import { StoredCounter } from "./stored_counter.ts";

const DATABASE = "analytics_event_v2";
const EVENTS = "analytics_event_v2";
const METADATA = "analytics_event_metadata";
const BY_USER = "user_id_index";
/** An index leaves out records without its key, so these have a text too. */
const NO_USER = "null";

const usedBytes = new StoredCounter(METADATA, "used_storage_bytes");

export class EventStorageQuotaExceededError extends Error {
  override readonly name = "EventStorageQuotaExceededError";

  constructor() {
    super("Event storage quota exceeded");
  }
}

/** The platform's reason for not opening the database, with a stack. */
export class IndexedDbBufferError extends Error {
  constructor(cause: DOMException) {
    super(cause.message, { cause });
    this.name = cause.name;
  }
}

/** The events that all local pages have yet to send. When it is full it refuses new ones, and evicts nothing. */
export class IndexedDbEventBuffer implements AnalyticsEventBuffer {
  private readonly database: IdbDatabaseHolder;
  /** A database that did not open is not tried again: events then go out directly. */
  private failedOpen: Promise<never> | undefined;

  constructor(
    factory: IDBFactory,
    private readonly limits = { maxEvents: 1000, maxBytes: 10_000_000 },
  ) {
    this.database = new IdbDatabaseHolder(
      { name: DATABASE, build: (builder) => this.failedOpen ?? this.open(builder) },
      factory,
    );
  }

  put(event: AnalyticsEvent): Promise<void> {
    const { eventId, userId } = event.eventContext;
    const record = { event: AnalyticsEvent.serialize(event), user_id: userId || NO_USER };
    return this.database.runInTransaction([EVENTS, METADATA], "readwrite", async (transaction) => {
      const events = transaction.objectStore(EVENTS);
      const [usage, replaced] = await Promise.all([readUsage(transaction), events.get(eventId)]);
      const bytes = usage.totalBufferByteSize - estimateEventSize(replaced) + estimateEventSize(record);
      if (usage.totalEventCount >= this.limits.maxEvents || bytes >= this.limits.maxBytes) {
        throw new EventStorageQuotaExceededError();
      }
      await Promise.all([events.put(record, eventId), usedBytes.write(transaction, bytes)]);
    });
  }

  async getAllByUserId(userId: string | undefined): Promise<AnalyticsEvent[]> {
    const owners = [...new Set([userId || NO_USER, NO_USER])];
    const groups = await this.database.runInTransaction(EVENTS, "readonly", (transaction) =>
      Promise.all(owners.map((owner) => readEntries(transaction, owner))),
    );
    const entries = groups.flat();
    // These can never be sent, and would take up room for ever.
    const unreadable = entries.filter(({ event }) => !event);
    if (unreadable.length > 0) await this.deleteRecords(unreadable.map(({ key }) => key));
    return entries.flatMap(({ event }) => event ?? []);
  }

  getStorageUsage() {
    return this.database.runInTransaction([EVENTS, METADATA], "readonly", readUsage);
  }

  bulkDelete(events: readonly AnalyticsEvent[]): Promise<void> {
    return this.deleteRecords(events.map(({ eventContext }) => eventContext.eventId));
  }

  close(): void {
    this.database.close();
  }

  private deleteRecords(keys: readonly IDBValidKey[]): Promise<void> {
    return this.database.runInTransaction([EVENTS, METADATA], "readwrite", async (transaction) => {
      const events = transaction.objectStore(EVENTS);
      // What was stored is what counts: an event may have changed since, or have been sent by another page.
      const take = async (key: IDBValidKey) => (await Promise.all([events.get(key), events.delete(key)]))[0];
      const [bytes, deleted] = await Promise.all([usedBytes.read(transaction), Promise.all(keys.map(take))]);
      await usedBytes.write(transaction, bytes - estimateEventSize(deleted));
    });
  }

  private async open(builder: IdbDatabaseBuilder): Promise<IdbDatabase> {
    try {
      return await builder.addVersionStep({ from: 0, to: 1, upgrade: createStores }).build();
    } catch (error) {
      this.failedOpen = Promise.reject(
        error instanceof DOMException ? new IndexedDbBufferError(error) : error,
      );
      return this.failedOpen;
    }
  }
}

function createStores(database: IdbDatabase, transaction: IdbTransaction): void {
  database.createObjectStore(EVENTS).createIndex(BY_USER, "user_id");
  database.createObjectStore(METADATA);
  usedBytes.create(transaction);
}

async function readUsage(transaction: IdbTransaction) {
  const [count, bytes] = await Promise.all([
    transaction.objectStore(EVENTS).count(),
    usedBytes.read(transaction),
  ]);
  // A counter that an earlier version let drift comes right whenever the buffer is empty.
  return { totalEventCount: count, totalBufferByteSize: count > 0 ? bytes : 0 };
}

async function readEntries(transaction: IdbTransaction, owner: string) {
  const index = transaction.objectStore(EVENTS).index(BY_USER);
  const [keys, records] = await Promise.all([index.getAllKeys(owner), index.getAll(owner)]);
  return keys.map((key, position) => ({ key, event: decode(records[position]) }));
}

function decode(record: unknown): AnalyticsEvent | undefined {
  try {
    return isObject(record) ? AnalyticsEvent.deserialize(record.event) : undefined;
  } catch {
    // It is damaged, or of a format that this version does not know.
    return undefined;
  }
}
