/*
 * Turns JSON into message values, driven by the table of the message: each field of the table is
 * looked up, checked and converted, and JSON keys that no field claims are ignored. Nested
 * messages, unions and enums convert through their own codecs, which is how reading recurses. One
 * `path` array is shared by the whole descent, with each step pushed before going down and popped
 * after. A failure leaves it as it stands, as the error ends the read.
 */
import { fromBase64 } from "../base64.ts";
import { isObject } from "../guards.ts";
import { stringify } from "../preconditions.ts";
import type { Encodings } from "./encodings.ts";
import { mismatch, quote, wrongKind } from "./errors.ts";
import { type FieldMetadata, fitsKind, type MessageTable } from "./table.ts";
import { FieldLabel, type Path } from "./types.ts";

type Members = Readonly<Record<string, unknown>>;

/** A value that is no object reads as one without members; only the lack of any value is refused. */
export function membersOf(json: unknown, path: Path): Members {
  if (json == null) throw wrongKind("type object", json, path);
  return isObject(json) ? json : {};
}

/** The spelling of the key under which the object holds a value; the primary one if it holds none. */
export function keyIn(members: Members, { primary, secondary }: Encodings): string {
  // A null counts as no value: with primary "A" and secondary "url", `{ A: null, url: "x" }` is
  // read under "url".
  return secondary !== undefined && members[primary] == null && members[secondary] != null
    ? secondary
    : primary;
}

export function readMessage(table: MessageTable, json: unknown, path: Path): Members {
  const members = membersOf(json, path);
  const value = new table.Value();
  for (const field of table.fieldMetadata) {
    const key = keyIn(members, field.key);
    value[field.name] = readField(field, key, members[key], path);
  }
  return value;
}

function readField(field: FieldMetadata, key: string, json: unknown, path: Path): unknown {
  switch (field.label) {
    case FieldLabel.REQUIRED:
      // Where the field has a zero, the writer leaves it out, so absence stands for it. Otherwise
      // null goes on to `readSingle`, whose kind check refuses it.
      if (json == null && field.zero !== undefined) return field.zero;
      return readSingle(field, key, json, path);
    case FieldLabel.OPTIONAL:
      return json == null ? undefined : readSingle(field, key, json, path);
    case FieldLabel.CONSTANT:
      return readConstant(field, json, path);
    case FieldLabel.REPEATED:
      return json == null ? [] : readList(field, key, json, path);
    case FieldLabel.MAP:
      return json == null ? new Map() : readMap(field, key, json, path);
  }
}

function readConstant({ config, key, constant }: FieldMetadata, json: unknown, path: Path) {
  // Null is tested first so that a missing value cannot match a secondary spelling that is
  // undefined. The answer is the value in memory, not the spelling that was read.
  if (json == null ? config.defaults : json === constant?.primary || json === constant?.secondary)
    return config.value;
  throw mismatch(
    `Expected value ${quote(constant ?? key)} for key ${quote(key)} found: ${stringify(json)}`,
    path,
  );
}

function readSingle(field: FieldMetadata, key: string, json: unknown, path: Path) {
  if (fitsKind(field, json)) return convert(field, json, key, path);
  const label = field.label === FieldLabel.OPTIONAL ? "optional" : "required";
  throw wrongKind(`${label} ${field.typeOfValue} value for key ${quote(field.key)}`, json, path);
}

function readList(field: FieldMetadata, key: string, json: unknown, path: Path) {
  if (!Array.isArray(json))
    throw wrongKind(`repeated ${field.typeOfValue} value for key ${quote(field.key)}`, json, path);

  const list: unknown[] = [];
  // The key goes on once for all elements; `convert` adds the index only around a nested codec. So
  // a kind error names `.B`, and a fault further in names `.B[2].C`.
  path.push(key);
  // A list that came over the bridge can have holes, which `map` would pass over unchecked.
  for (let index = 0; index < json.length; index++) {
    const element: unknown = json[index];
    if (!fitsKind(field, element))
      throw wrongKind(
        `${field.typeOfValue} value at index ${index} for key ${quote(field.key)}`,
        element,
        path,
      );
    list.push(convert(field, element, index, path));
  }
  path.pop();
  return list;
}

function readMap(field: FieldMetadata, key: string, json: unknown, path: Path) {
  if (!isObject(json)) throw wrongKind(`Map for key ${quote(field.key)}`, json, path);
  const map = new Map<unknown, unknown>();
  path.push(key);
  for (const [mapKey, value] of Object.entries(json)) {
    const entryKey = readMapKey(field, mapKey, path);
    if (!fitsKind(field, value))
      throw wrongKind(`${field.typeOfValue} map value for map key "${mapKey}"`, value, path);
    // Keys that turn into the same number, such as "1" and "1.0", share one entry, and the later
    // value stays.
    map.set(entryKey, convert(field, value, { mapKey }, path));
  }
  path.pop();
  return map;
}

function readMapKey({ config }: FieldMetadata, name: string, path: Path) {
  switch (config.typeOfKey) {
    case "number":
      // `Number` would turn blank text into 0, so it is refused before converting.
      if (name.trim() === "" || Number.isNaN(Number(name)))
        throw mismatch("Expected number map key, found: NaN", path);
      return Number(name);
    case "boolean":
      if (name === "true" || name === "false") return name === "true";
      throw mismatch(`Expected boolean map key (true or false), found: ${name}`, path);
    default:
      return name;
  }
}

function convert(field: FieldMetadata, json: unknown, step: Path[number], path: Path) {
  // The callers run `fitsKind` first, so bytes are known to be text by now.
  if (!field.obj) return field.typeOfValue === "Uint8Array" ? fromBase64(String(json)) : json;
  path.push(step);
  const value = field.obj.deserializeWithPath(json, path);
  path.pop();
  return value;
}
