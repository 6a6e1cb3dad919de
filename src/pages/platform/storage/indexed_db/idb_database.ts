import { startTimeout } from "#base/async/timers.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import { AbortUpgradeError, DeletionBlockedError, OperationBlockedError } from "./errors.ts";
import { IdbObjectStore } from "./idb_object_store.ts";
import { IdbTransaction } from "./idb_transaction.ts";
import { captureStacktrace } from "./requests.ts";

/** What an open does about other pages' connections, and what its own connection does about other pages. */
export type IdbOpenMode =
  | { type: "WAIT"; onBlocked?: () => void }
  | { type: "FAIL_WHEN_BLOCKED"; closeOnDeletion: boolean; closeOnUpgrade: boolean };

/** Neither waits for another page nor keeps one waiting. */
export const YIELDING_MODE: IdbOpenMode = {
  type: "FAIL_WHEN_BLOCKED",
  closeOnDeletion: true,
  closeOnUpgrade: true,
};

/** Opens take turns, and one that waits behind a blocked one is told nothing. After this long it counts as blocked. */
const LONGEST_WAIT_FOR_TURN_MS = 10_000;

export interface IdbOpenOptions {
  name: string;
  /** The current one unless given. */
  version?: number;
  mode: IdbOpenMode;
  /** What this throws undoes the upgrade and fails the open. */
  upgrade?(database: IdbDatabase, event: IDBVersionChangeEvent, transaction: IdbTransaction): void;
}

export class IdbDatabase {
  private constructor(private readonly connection: IDBDatabase) {}

  static open({ name, version, mode, upgrade }: IdbOpenOptions, factory = indexedDB): Promise<IdbDatabase> {
    const withStack = captureStacktrace("idb_database open error");
    return new Promise((resolve, reject) => {
      const request = factory.open(name, version);
      // A blocked request cannot be withdrawn: it goes through when the other page lets go, and is undone then.
      let isRefused = false;
      function refuse() {
        isRefused = true;
        reject(new OperationBlockedError());
      }

      if (mode.type === "WAIT") {
        request.onblocked = () => mode.onBlocked?.();
      } else {
        request.onblocked = refuse;
        const stopWaiting = startTimeout(refuse, LONGEST_WAIT_FOR_TURN_MS);
        for (const turn of ["upgradeneeded", "success", "error"]) request.addEventListener(turn, stopWaiting);
      }
      request.onupgradeneeded = (event) => {
        const transaction = new IdbTransaction(checkExists(request.transaction), name);
        try {
          if (isRefused) throw new OperationBlockedError();
          upgrade?.(new IdbDatabase(request.result), event, transaction);
        } catch (error) {
          transaction.abort();
          request.result.close();
          reject(error);
        }
      };
      request.onsuccess = () => {
        if (isRefused) return request.result.close();
        closeOnVersionChange(request.result, mode);
        resolve(new IdbDatabase(request.result));
      };
      request.onerror = () => reject(withStack(request.error));
    });
  }

  /** Opens a database at its current version if it exists, and never creates it. */
  static async probeExistingDatabase(
    options: { name: string; mode: IdbOpenMode },
    factory = indexedDB,
  ): Promise<IdbDatabase | undefined> {
    function upgrade(_database: IdbDatabase, { oldVersion, newVersion }: IDBVersionChangeEvent): never {
      checkState(oldVersion === 0 && newVersion === 1, "Received unexpected upgrade");
      throw new AbortUpgradeError();
    }
    try {
      return await IdbDatabase.open({ ...options, upgrade }, factory);
    } catch (error) {
      if (error instanceof AbortUpgradeError) return undefined;
      throw error;
    }
  }

  static delete({ name }: { name: string }, factory = indexedDB): Promise<void> {
    const withStack = captureStacktrace("idb_database delete error");
    return new Promise((resolve, reject) => {
      const request = factory.deleteDatabase(name);
      request.onblocked = () => reject(new DeletionBlockedError());
      request.onerror = () => reject(withStack(request.error));
      request.onsuccess = () => resolve();
    });
  }

  get version(): number {
    return this.connection.version;
  }

  get objectStoreNames(): string[] {
    return [...this.connection.objectStoreNames];
  }

  transaction(
    storeNames: string | string[],
    mode: IDBTransactionMode,
    options?: IDBTransactionOptions,
  ): IdbTransaction {
    return new IdbTransaction(this.connection.transaction(storeNames, mode, options));
  }

  createObjectStore(name: string, options?: IDBObjectStoreParameters): IdbObjectStore {
    return new IdbObjectStore(this.connection.createObjectStore(name, options));
  }

  deleteObjectStore(name: string): void {
    this.connection.deleteObjectStore(name);
  }

  addEventListener(event: "close" | "versionchange", listener: () => void): void {
    this.connection.addEventListener(event, listener);
  }

  close(): void {
    this.connection.close();
  }
}

function closeOnVersionChange(connection: IDBDatabase, mode: IdbOpenMode): void {
  if (mode.type === "WAIT") return;
  connection.addEventListener("versionchange", ({ newVersion }) => {
    if (newVersion === null ? mode.closeOnDeletion : mode.closeOnUpgrade) connection.close();
  });
}
