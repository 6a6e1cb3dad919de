/*
 * Checks values against one `typeof` word and reads properties of that kind from a record. The
 * readers share `isT` for single values and `isTs` for lists, and they report a mismatch through
 * the same message builder.
 */
import { stringify } from "../preconditions.ts";

export type JsonRecord = Readonly<Record<string, unknown>>;

export class TypeChecker<T> {
  constructor(readonly type: "string" | "boolean" | "number" | "object") {}

  /** A list counts as an object; null does not. */
  isT(value: unknown): value is T {
    // `typeof null` is "object", so without the null test the object checker would accept null.
    return value != null && typeof value === this.type;
  }

  isTs(value: unknown): value is T[] {
    // An empty list passes, and one null or wrong element fails the whole list.
    return Array.isArray(value) && value.every((element) => this.isT(element));
  }
}

/** Reads properties of one kind. Null counts as absent, and any other kind is a `TypeError`. */
export class JsonTypeChecker<T> extends TypeChecker<T> {
  static readonly STRING = new JsonTypeChecker<string>("string");
  static readonly BOOLEAN = new JsonTypeChecker<boolean>("boolean");
  static readonly NUMBER = new JsonTypeChecker<number>("number");
  static readonly OBJECT = new JsonTypeChecker<JsonRecord>("object");

  required(name: string, object: JsonRecord): T {
    const value = object[name];
    if (this.isT(value)) return value;
    throw unexpected(`${this.type} for`, name, stringify(value));
  }

  optional(name: string, object: JsonRecord): T | undefined {
    // Turns null into undefined but leaves 0, false and "" alone, so these still count as values.
    const value = object[name] ?? undefined;
    if (value === undefined || this.isT(value)) return value;
    throw unexpected(`optional ${this.type} for`, name, stringify(value));
  }

  repeated(name: string, object: JsonRecord): T[] | undefined {
    const value = object[name] ?? undefined;
    if (value === undefined || this.isTs(value)) return value;
    throw unexpected(`repeated ${this.type} for`, name, stringify(value));
  }
}

/**
 * The expectation ends in its own preposition: "string for" and "gone" give `expected string for
 * property "gone"`.
 */
export function unexpected(expectation: string, property: string, found: string): TypeError {
  return new TypeError(`expected ${expectation} property "${property}", found: ${found}`);
}
