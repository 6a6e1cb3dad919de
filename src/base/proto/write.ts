/*
 * Turns message values into JSON, field by field in the order of the table. Members that reading
 * can restore by itself are left out: the zero of a required field, an absent optional one, an
 * empty list or map. Values convert first and are checked for their kind afterwards, as the check
 * is on JSON forms; bytes, for one, must have become text. Nested codecs share the one `path`, as
 * they do when reading.
 */
import { toBase64 } from "../base64.ts";
import { isObject } from "../guards.ts";
import { stringify } from "../preconditions.ts";
import { mismatch, wrongKind } from "./errors.ts";
import { type FieldMetadata, fitsKind, type MessageTable } from "./table.ts";
import { FieldLabel, type JsonObject, type Path } from "./types.ts";

export function writeMessage(table: MessageTable, value: unknown, path: Path): JsonObject {
  if (!isObject(value)) throw wrongKind("type object", value, path);
  const json: Record<string, unknown> = {};
  for (const field of table.fieldMetadata) {
    const written = writeField(field, value[field.name], path);
    // JSON gets the primary spelling, whichever one was read.
    if (written !== undefined) json[field.key.primary] = written;
  }
  // Every member has passed the test of its kind.
  return json as JsonObject;
}

/** Answers nothing for a member that is left out. */
function writeField(field: FieldMetadata, member: unknown, path: Path): unknown {
  switch (field.label) {
    case FieldLabel.REQUIRED:
      // An undefined member equals the zero of a field that has none, so it is excluded here and
      // goes on to the checks of `writeSingle`. With zero 0, a member 0 is left out and 100 is
      // written.
      return member === field.zero && member !== undefined ? undefined : writeSingle(field, member, path);
    case FieldLabel.OPTIONAL:
      return member == null ? undefined : writeSingle(field, member, path);
    case FieldLabel.CONSTANT:
      return writeConstant(field, member, path);
    case FieldLabel.REPEATED:
      return member == null ? undefined : writeList(field, member, path);
    case FieldLabel.MAP:
      // A missing map is not left out like a missing list: `writeMap` takes only a map, and omits
      // it when empty.
      return writeMap(field, member, path);
  }
}

function writeConstant({ config, key, constant }: FieldMetadata, member: unknown, path: Path) {
  if (member === config.value) return constant?.primary;
  throw mismatch(
    `Expected value "${config.value}" for key "${key.primary}", found: ${stringify(member)}`,
    path,
  );
}

function writeSingle(field: FieldMetadata, member: unknown, path: Path) {
  let json: unknown;
  if (field.obj) {
    path.push(field.key.primary);
    json = field.obj.serializeWithPath(member, path);
    path.pop();
  } else {
    json = writeScalar(field, member);
  }
  if (fitsKind(field, json)) return json;
  const label = field.label === FieldLabel.OPTIONAL ? "optional" : "required";
  throw wrongKind(`${label} ${field.typeOfValue} value for key "${field.key.primary}"`, member, path);
}

function writeList(field: FieldMetadata, member: unknown, path: Path) {
  const key = field.key.primary;
  if (!Array.isArray(member))
    throw wrongKind(`repeated ${field.typeOfValue} value for key "${key}"`, member, path);
  if (member.length === 0) return undefined;

  const list: unknown[] = [];
  path.push(key);
  // Counting by index visits holes too, as undefined elements, where `map` would skip them
  // unchecked.
  for (let index = 0; index < member.length; index++) {
    const json = writeElement(field, member[index], index, path);
    if (!fitsKind(field, json))
      throw wrongKind(`${field.typeOfValue} value at index ${index} for key "${key}"`, json, path);
    list.push(json);
  }
  path.pop();
  return list;
}

function writeMap(field: FieldMetadata, member: unknown, path: Path) {
  if (!isMap(member)) throw wrongKind(`Map for key "${field.key.primary}"`, member, path);
  if (member.size === 0) return undefined;

  path.push(field.key.primary);
  const entries = Array.from(member, ([key, value]) => {
    // No key is converted to fit: a numeric map refuses the text "12", although it would give the
    // same JSON key as the number.
    if (typeof key !== field.config.typeOfKey)
      throw wrongKind(`${field.config.typeOfKey} map key`, key, path);
    const mapKey = String(key);
    const json = writeElement(field, value, { mapKey }, path);
    if (!fitsKind(field, json))
      throw wrongKind(`${field.typeOfValue} map value for map key "${mapKey}"`, json, path);
    return [mapKey, json];
  });
  path.pop();
  // Unlike assignment, this keeps a key "__proto__" as a member.
  return Object.fromEntries(entries);
}

/**
 * Adds the step only for nested codecs; a scalar of the wrong kind is reported at the list or map
 * itself.
 */
function writeElement(field: FieldMetadata, element: unknown, step: Path[number], path: Path) {
  if (!field.obj) return writeScalar(field, element);
  path.push(step);
  const json = field.obj.serializeWithPath(element, path);
  path.pop();
  return json;
}

/**
 * Anything but a byte array passes unchanged, and the `fitsKind` check of the callers judges it.
 */
function writeScalar(field: FieldMetadata, value: unknown) {
  return field.typeOfValue === "Uint8Array" && value instanceof Uint8Array ? toBase64(value) : value;
}

/** By tag rather than by class, so that observable maps pass too. */
function isMap(value: unknown): value is ReadonlyMap<unknown, unknown> {
  return Object.prototype.toString.call(value) === "[object Map]";
}
