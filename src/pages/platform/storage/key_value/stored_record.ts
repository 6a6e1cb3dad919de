/*
 * Checks that a value read from the store has a text key and an object as its record. What fails
 * the check is described by an error that carries field names, kinds and a length, so the
 * description can be reported without the stored values.
 */
import { isObject } from "#base/guards.ts";
import { stringify } from "#base/preconditions.ts";
import { kindOf } from "#base/proto/errors.ts";

export interface StoredRecord {
  key: string;
  record: object;
}

/** What an earlier version of the analytics buffer left behind. */
const LEGACY_EVENT_SHAPE = JSON.stringify({ event: "object", user_id: "string" });

/** Describes a record by its shape and size, and never by what it holds. */
export class UnexpectedRecordError extends Error {
  constructor(
    readonly received: string,
    readonly recordLength: number,
  ) {
    super(`Unexpected record received: ${received}. Record length: ${recordLength}.`);
  }

  /**
   * Compares JSON text, so field order counts and an extra field prevents a match: { event: {},
   * user_id: "u" } fits, the same fields reversed do not.
   */
  get isLegacyEvent(): boolean {
    return this.received === LEGACY_EVENT_SHAPE;
  }
}

export class DeserializationError extends Error {
  constructor(cause: unknown) {
    super("Failed to deserialize stored data", { cause });
  }
}

export function checkStoredRecord(stored: unknown): StoredRecord {
  if (stored == null) throw new UnexpectedRecordError("null", 0);
  if (!isObject(stored) || Array.isArray(stored))
    throw new UnexpectedRecordError(kindOf(stored), stringify(stored).length);
  const { key, record } = stored;
  // Builds a new object, which drops any further fields.
  if (typeof key === "string" && isObject(record)) return { key, record };
  // For example, { key: "foreign", secret: "x" } becomes { key: "string", secret: "string" }.
  const shape = Object.fromEntries(Object.entries(stored).map(([field, value]) => [field, kindOf(value)]));
  throw new UnexpectedRecordError(JSON.stringify(shape), stringify(stored).length);
}
