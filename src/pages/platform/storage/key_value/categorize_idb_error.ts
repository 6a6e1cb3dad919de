/*
 * Turns whatever an IndexedDB operation threw into one of three error classes, or hands it back as
 * an ordinary Error. The checks run in a fixed order and the first match wins: already sorted,
 * large value, full storage, unusable database. A new category error keeps the original as its
 * cause, so the platform's own name and message are not lost.
 */
import { toError } from "#base/guards.ts";
import { RateSampledError } from "#services/errors/sampled_error.ts";
import { TransactionAbortedError } from "../indexed_db/errors.ts";

export class IdbQuotaExceededError extends Error {
  constructor(cause: Error) {
    super("Quota exceeded", { cause });
  }
}

/** The database is unusable on this machine. Nothing that we could fix, so it is never sent. */
export class IndexedDbDatabaseError extends RateSampledError {
  constructor(cause: Error) {
    super("IndexedDb Database Error", 0, { cause });
  }
}

export class IdbLargeValueReadError extends RateSampledError {
  constructor(cause: Error) {
    super(cause.message, 0.01, { cause });
  }
}

/**
 * Errors of these classes pass through untouched, so categorizing twice is harmless.
 * IdbLargeValueReadError needs this most: it repeats its cause's message and would be wrapped
 * again.
 */
const CATEGORIES = [IdbLargeValueReadError, IndexedDbDatabaseError, IdbQuotaExceededError];

const STORAGE_FULL = [
  /Encountered full disk while opening backing store for indexedDB\.open\./i,
  /Failed to PutOrAdd in database because not enough space for domain/i,
];

const UNUSABLE = [
  /(transaction|operation) was aborted/i,
  /The database connection is closing/i,
  /connection to indexed database server lost/i,
  /internal error/i,
  /the transaction is inactive or finished/i,
  /unable to open database file on disk/i,
  /without an in-progress transaction/i,
  /The user denied permission to access the database\./,
];

/** Sorts the platform's many failures into a few that are worth telling apart. Others come back unchanged. */
export function categorizeIdbError(thrown: unknown): Error {
  const error = toError(thrown);
  if (CATEGORIES.some((category) => error instanceof category)) return error;
  // Has to come before isUnusable. A DOMException with this message and the name "AbortError"
  // would otherwise become an IndexedDbDatabaseError, with sample rate 0 instead of 0.01.
  if (error.message.includes("Failed to read large IndexedDB value"))
    return new IdbLargeValueReadError(error);
  if (isStorageFull(error)) return new IdbQuotaExceededError(error);
  return isUnusable(error) ? new IndexedDbDatabaseError(error) : error;
}

function isStorageFull({ name, message }: Error): boolean {
  return name === "QuotaExceededError" || STORAGE_FULL.some((pattern) => pattern.test(message));
}

/**
 * Without a global indexedDB, any error that gets this far counts as unusable, whatever its text.
 */
function isUnusable(error: Error): boolean {
  return (
    !globalThis.indexedDB ||
    error instanceof TransactionAbortedError ||
    (error instanceof DOMException && ["AbortError", "TransactionInactiveError"].includes(error.name)) ||
    UNUSABLE.some((pattern) => pattern.test(error.message))
  );
}
