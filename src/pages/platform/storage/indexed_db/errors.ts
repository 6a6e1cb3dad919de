/**
 * Gives each way in which IndexedDB work can fail its own class, so that callers can pick a
 * failure out with `instanceof`.
 */
export const TRANSACTION_ABORTED = "Transaction was aborted";

export class TransactionAbortedError extends Error {
  constructor(readonly databaseName?: string) {
    super(TRANSACTION_ABORTED);
  }

  /** The error is made with its transaction, for the sake of the stack, so the cause comes later. */
  because(cause: DOMException | null): this {
    // A null cause leaves the message alone. A cause with the name "QuotaExceededError" and no
    // message gives "Transaction was aborted (QuotaExceededError)", without a dangling colon.
    if (cause) {
      this.cause = cause;
      this.message += ` (${[cause.name, cause.message].filter(Boolean).join(": ")})`;
    }
    return this;
  }
}

export class DeletionBlockedError extends Error {
  constructor() {
    super("Deletion blocked due to open connections");
  }
}

/**
 * `IdbDatabaseBuilder` answers this one, when its upgrade fails with it, by opening the version
 * that is already there.
 */
export class OperationBlockedError extends Error {
  constructor() {
    super("Operation blocked due to open connections");
  }
}

export class VersionTooOldError extends Error {
  constructor(
    readonly currentVersion: number,
    readonly minVersion: number,
  ) {
    super(`Current DB version ${currentVersion} is less than minimum allowed ${minVersion}`);
  }
}

export class VersionTooNewError extends Error {
  constructor(
    readonly currentVersion: number,
    maxVersion: number,
  ) {
    super(`Current DB version ${currentVersion} is greater than maximum allowed ${maxVersion}`);
  }
}

export class UnsupportedVersionError extends Error {
  constructor(version: number) {
    super(`Database version ${version} is no longer supported and cannot be upgraded`);
  }
}

/**
 * Thrown on purpose by `probeExistingDatabase` to undo the creation of a database, and caught
 * there again.
 */
export class AbortUpgradeError extends Error {
  constructor() {
    super("AbortError");
  }
}
