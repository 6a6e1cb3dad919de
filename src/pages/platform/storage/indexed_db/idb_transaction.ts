import { TransactionAbortedError } from "./errors.ts";
import { IdbObjectStore } from "./idb_object_store.ts";
import { captureStacktrace } from "./requests.ts";

export class IdbTransaction {
  /** Resolves once everything is written. */
  readonly done: Promise<void>;

  constructor(
    private readonly transaction: IDBTransaction,
    databaseName?: string,
  ) {
    const withStack = captureStacktrace("idb_transaction error");
    const aborted = new TransactionAbortedError(databaseName);
    this.done = new Promise((resolve, reject) => {
      transaction.addEventListener("complete", () => resolve());
      transaction.addEventListener("abort", () => reject(aborted.because(transaction.error)));
      transaction.addEventListener("error", ({ target }) => {
        const requestError = target && "error" in target ? target.error : undefined;
        reject(withStack(requestError ?? transaction.error ?? new Error("Unknown error")));
      });
    });
    // Whoever awaits `done` still sees a failure. Whoever only awaits the requests has seen it there.
    this.done.catch(() => {});
  }

  get error(): DOMException | null {
    return this.transaction.error;
  }

  objectStore(name: string): IdbObjectStore {
    return new IdbObjectStore(this.transaction.objectStore(name));
  }

  /** Does nothing once the transaction has finished. */
  commit(): void {
    unlessFinished(() => this.transaction.commit());
  }

  /** Does nothing once the transaction has finished. */
  abort(): void {
    unlessFinished(() => this.transaction.abort());
  }
}

function unlessFinished(end: () => void): void {
  try {
    end();
  } catch (error) {
    if (!(error instanceof DOMException && error.name === "InvalidStateError")) throw error;
  }
}
