// The debugging protocol carries text, so the values that Electron's IPC copies are spelled out in JSON.
const TAG = "\0type";

/**
 * One character for each byte, with codes from 0 to 255, because `btoa` refuses higher ones.
 */
const toText = (bytes: Uint8Array) => Array.from(bytes, (byte) => String.fromCharCode(byte)).join("");
const toBytes = (text: string) => Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
const tagged = (type: string, value?: unknown) => ({ [TAG]: type, value });

function spell(value: unknown): unknown {
  switch (typeof value) {
    case "undefined":
      return tagged("undefined");
    case "number":
      // JSON writes NaN and the infinities as null, so they travel as text: Infinity becomes
      // "Infinity", which `Number` reads back.
      return Number.isFinite(value) ? value : tagged("number", String(value));
    case "bigint":
      return tagged("bigint", String(value));
    case "function":
    case "symbol":
      throw new Error("An object could not be cloned.");
    case "object":
      // The type of null is "object" as well, and it passes unchanged.
      return value && spellObject(value);
    default:
      return value;
  }
}

function spellObject(value: object): unknown {
  if (Array.isArray(value)) return value.map(spell);
  if (value instanceof Uint8Array) return tagged("bytes", btoa(toText(value)));
  if (value instanceof ArrayBuffer) return tagged("buffer", btoa(toText(new Uint8Array(value))));
  if (value instanceof Date) return tagged("date", value.getTime());
  // The pairs are spelled like any array, so keys and values may themselves be dates, maps or
  // bytes.
  if (value instanceof Map) return tagged("map", spell([...value]));
  if (value instanceof Set) return tagged("set", spell([...value]));
  // Only the message travels; the name, the stack and other members are left behind.
  if (value instanceof Error) return tagged("error", value.message);
  // A promise has no enumerable members and would otherwise arrive as an empty record.
  if (value instanceof Promise) throw new Error("An object could not be cloned.");
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, spell(member)]));
}

const READERS: Record<string, (value: never) => unknown> = {
  undefined: () => undefined,
  number: Number,
  bigint: BigInt,
  bytes: toBytes,
  buffer: (text: string) => toBytes(text).buffer,
  date: (time: number) => new Date(time),
  map: (entries: [unknown, unknown][]) => new Map(entries),
  set: (members: unknown[]) => new Set(members),
  error: (message: string) => new Error(message),
};

/** Works in place, and gives the value that a tagged record stands for. */
function read(value: unknown): unknown {
  if (typeof value !== "object" || value === null) return value;
  for (const [key, member] of Object.entries(value)) {
    // Members are read first, so that a map or set is built from finished values.
    if (typeof member === "object") Reflect.set(value, key, read(member));
  }
  const reader = TAG in value && READERS[String(value[TAG])];
  return reader ? Reflect.apply(reader, undefined, [Reflect.get(value, "value")]) : value;
}

/**
 * Spelling comes first, since `JSON.stringify` drops undefined members and throws on a bigint.
 */
export const encode = (value: object): string => JSON.stringify(spell(value));

/**
 * The outermost value must be a plain record or an array, because only its members are replaced in
 * place.
 */
export function decode<T extends object>(text: string): T {
  const value: T = JSON.parse(text);
  read(value);
  return value;
}
