/*
 * Finds, empties and deletes an IndexedDB database by name. The stores are cleared and the
 * connection closed before the deletion starts, so a blocked deletion leaves just an empty
 * database behind.
 */
import { withTimeout } from "#base/async/timers.ts";
import { DeletionBlockedError } from "../indexed_db/errors.ts";
import { IdbDatabase, YIELDING_MODE } from "../indexed_db/idb_database.ts";

const DELETION_TIMEOUT_MS = 500;

export async function openIdbIfExists(name: string, factory: IDBFactory): Promise<IdbDatabase | undefined> {
  // Opening a database that does not exist would create it, so the list of names is asked first.
  const isListed = (await factory.databases()).some((database) => database.name === name);
  return isListed ? IdbDatabase.probeExistingDatabase({ name, mode: YIELDING_MODE }, factory) : undefined;
}

/** Empties a database before deleting it, so that no data stays even if another page blocks the deletion. */
export async function clearIndexedDb(
  name: string,
  factory: IDBFactory,
): Promise<"not-found" | "deleted" | "delete-timed-out"> {
  const database = await openIdbIfExists(name, factory);
  if (!database) return "not-found";
  try {
    await clearStores(database);
  } finally {
    // An open connection of our own would hold up the deletion below.
    database.close();
  }

  try {
    const deletion = IdbDatabase.delete({ name }, factory).then(() => "deleted" as const);
    return await withTimeout(deletion, DELETION_TIMEOUT_MS, () => "delete-timed-out" as const);
  } catch (error) {
    // Blocked and too slow give the same answer, since in both cases the database may still exist.
    if (error instanceof DeletionBlockedError) return "delete-timed-out";
    throw error;
  }
}

async function clearStores(database: IdbDatabase): Promise<void> {
  const storeNames = database.objectStoreNames;
  // IndexedDB refuses to open a transaction over no stores.
  if (storeNames.length === 0) return;
  const transaction = database.transaction(storeNames, "readwrite");
  // Waits for done too, because a request can succeed in a transaction that later aborts.
  await Promise.all([...storeNames.map((name) => transaction.objectStore(name).clear()), transaction.done]);
}
