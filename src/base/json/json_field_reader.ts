/*
 * Reads named properties out of parsed JSON and checks their kind on the way. The checkers do the
 * looking up and the checking; the functions here add a zero value, a conversion or the building
 * of a Map. Scalar readers are mostly the checkers' own methods, while objects and enums first
 * pass the check and then go to a function given by the caller. Map readers combine a key reader
 * with a checker for the values.
 */
import { isObject, notNull } from "../guards.ts";
import { stringify } from "../preconditions.ts";
import { type JsonRecord, JsonTypeChecker, unexpected } from "./type_checker.ts";

const { STRING, BOOLEAN, NUMBER, OBJECT } = JsonTypeChecker;

type KeyReader<K> = (key: string, property: string) => K;

const stringKey: KeyReader<string> = (key) => key;

/**
 * Number("") and Number(" ") are both 0, so a blank key is refused before the conversion. "1"
 * gives 1, and "x" gives NaN and throws.
 */
const numberKey: KeyReader<number> = (key, property) => {
  if (key.trim() === "" || Number.isNaN(Number(key))) throw unexpected("number key in", property, key);
  return Number(key);
};

/** Readers that pass what they find through a conversion, such as a message reader or an enum parser. */
function converting<Raw>(checker: JsonTypeChecker<Raw>) {
  return {
    required: <T>(convert: (raw: Raw) => T, name: string, object: JsonRecord) =>
      convert(checker.required(name, object)),
    // The conversion runs only on a value that is there, so it need not handle null or undefined.
    optional<T>(convert: (raw: Raw) => T, name: string, object: JsonRecord) {
      const raw = checker.optional(name, object);
      return notNull(raw) ? convert(raw) : undefined;
    },
    // The arrow hands over the element alone; passing `convert` straight to `map` would also give
    // it the index and the list.
    repeated: <T>(convert: (raw: Raw) => T, name: string, object: JsonRecord) =>
      checker.repeated(name, object)?.map((raw) => convert(raw)),
  };
}

function convertingMap<K, Raw>(readKey: KeyReader<K>, checker: JsonTypeChecker<Raw>) {
  return <V>(convert: (raw: Raw) => V, name: string, object: JsonRecord): Map<K, V> | undefined => {
    const members = object[name];
    if (members == null) return undefined;
    // A list passes this test too, and its indices then act as the keys.
    if (!isObject(members)) throw unexpected("map for", name, stringify(members));

    const map = new Map<K, V>();
    for (const [memberName, raw] of Object.entries(members)) {
      const key = readKey(memberName, name);
      // A null property means no map, but a null value inside the map is an error.
      if (!checker.isT(raw)) throw unexpected(`${checker.type} value in`, name, stringify(raw));
      map.set(key, convert(raw));
    }
    return map;
  };
}

function plainMap<K, V>(readKey: KeyReader<K>, checker: JsonTypeChecker<V>) {
  const read = convertingMap(readKey, checker);
  return (name: string, object: JsonRecord) => read((value) => value, name, object);
}

const objects = converting(OBJECT);
const enums = converting(STRING);

/** Reads plain JSON that has no declared format, such as the package file. A wrong kind is a `TypeError`. */
export const JsonFieldReader = {
  isObject,

  checkObject(value: unknown): JsonRecord {
    if (isObject(value)) return value;
    throw new TypeError(`expected an object, found: ${String(value)}`);
  },

  // Null and absent both become 0, which is why a wrong kind is reported as "expected optional
  // number".
  requiredNumber: (name: string, object: JsonRecord) => NUMBER.optional(name, object) ?? 0,
  optionalNumber: NUMBER.optional.bind(NUMBER),
  repeatedNumber: NUMBER.repeated.bind(NUMBER),

  requiredBoolean: (name: string, object: JsonRecord) => BOOLEAN.optional(name, object) ?? false,
  optionalBoolean: BOOLEAN.optional.bind(BOOLEAN),
  repeatedBoolean: BOOLEAN.repeated.bind(BOOLEAN),

  requiredString: STRING.required.bind(STRING),
  optionalString: STRING.optional.bind(STRING),
  repeatedString: STRING.repeated.bind(STRING),

  requiredObject: objects.required,
  optionalObject: objects.optional,
  repeatedObject: objects.repeated,

  requiredStringEnum: enums.required,
  optionalStringEnum: enums.optional,
  repeatedStringEnum: enums.repeated,

  stringNumberMap: plainMap(stringKey, NUMBER),
  stringStringMap: plainMap(stringKey, STRING),
  numberNumberMap: plainMap(numberKey, NUMBER),
  numberStringMap: plainMap(numberKey, STRING),
  stringObjectMap: convertingMap(stringKey, OBJECT),
  numberObjectMap: convertingMap(numberKey, OBJECT),
  stringEnumMap: convertingMap(stringKey, STRING),
};
