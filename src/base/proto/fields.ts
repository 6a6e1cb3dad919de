/*
 * Builds the plain descriptors from which a message's fields are declared. Each factory merges
 * three parts: a shape (required, optional, repeated or map), a kind (what `typeof` word the value
 * has and its zero, if any) and the place taken from the call's arguments. Scalars go through
 * `scalarField`, while messages and enums go through `nestedField`, which also stores their codec.
 * Nothing is read or written here. The static types carry the value type and its presence, which
 * the descriptors themselves do not record.
 */
import { DISCRIMINATOR_KEY } from "./encodings.ts";
import {
  type Codec,
  type Field,
  FieldLabel,
  type JsonValue,
  type KeyTypeWord,
  type Presence,
  type TypeWord,
} from "./types.ts";

/** Every factory takes the field's number, after its JSON key where it has an explicit one. */
type Args<Rest extends unknown[] = []> = [tag: number, ...Rest] | [jsonKey: string, tag: number, ...Rest];
type Nested<T> = Codec<T, JsonValue>;

/**
 * Only numbers and booleans have a zero here; strings, bytes and objects have none, so a required
 * one without a declared default gets undefined as its default.
 */
interface Kind {
  readonly typeOfValue: TypeWord;
  readonly defaultValue?: 0 | false;
}

// Doubles and both sizes of integer are all JavaScript numbers, and none is range-checked.
const NUMBER = { typeOfValue: "number", defaultValue: 0 } as const;
const BOOLEAN = { typeOfValue: "boolean", defaultValue: false } as const;
const STRING = { typeOfValue: "string" } as const;
const BYTES = { typeOfValue: "Uint8Array" } as const;
const OBJECT = { typeOfValue: "object" } as const;

/**
 * A leading string is the JSON key; otherwise undefined is put in its place so that the rest lines
 * up. ("name", 3) gives key "name" and tag 3, and (3, 5) gives no key, tag 3 and rest [5].
 */
function splitArgs<Rest extends unknown[]>(args: Args<Rest>) {
  const [jsonFullKey, tag, ...rest] = (typeof args[0] === "string" ? args : [undefined, ...args]) as [
    string | undefined,
    number,
    ...Rest,
  ];
  return { place: { jsonFullKey, tag }, rest };
}

type Shape = Pick<Field, "fieldLabel" | "typeOfKey">;
/**
 * `scalarField` recognises this very object by identity, so an equal copy would lose the default.
 */
const REQUIRED: Shape = { fieldLabel: FieldLabel.REQUIRED };
const OPTIONAL: Shape = { fieldLabel: FieldLabel.OPTIONAL };
const REPEATED: Shape = { fieldLabel: FieldLabel.REPEATED };

/**
 * Only a required field gets a default: the declared one, or else the kind's zero.
 * requiredInt32(1) defaults to 0, requiredInt32(1, 5) to 5, and requiredString(1) to undefined.
 */
function scalarField<T, P extends Presence>(
  shape: Shape,
  kind: Kind,
  args: Args<[declared?: unknown]>,
): Field<T, P> {
  const { place, rest } = splitArgs<[declared?: unknown]>(args);
  return {
    ...shape,
    ...kind,
    ...place,
    default: shape === REQUIRED ? (rest[0] ?? kind.defaultValue) : undefined,
  };
}

/**
 * The codec comes first after the tag, then the declared default. There is no fallback to a zero,
 * as neither kind used with it has one.
 */
function nestedField<T, P extends Presence>(
  shape: Shape,
  kind: Kind,
  args: Args<[Nested<unknown>, declared?: unknown]>,
): Field<T, P> {
  const { place, rest } = splitArgs<[Nested<unknown>, declared?: unknown]>(args);
  return { ...shape, ...kind, ...place, obj: rest[0], default: rest[1] };
}

/** A required field whose kind has a zero value never has to be given. */
type ZeroedFactory<T> = (...args: Args<[declaredDefault?: T]>) => Field<T, "filled">;

/**
 * The overloads tell the two uses apart: without a default the field is "needed", with one it is
 * "filled".
 */
interface RequiredFactory<T> {
  (...args: Args): Field<T, "needed">;
  (...args: Args<[declaredDefault: T]>): Field<T, "filled">;
}

/**
 * `NoInfer` lets the codec alone decide T, so a default that does not fit it is a compile error.
 */
interface RequiredNestedFactory {
  <T>(...args: Args<[type: Nested<T>]>): Field<T, "needed">;
  <T>(...args: Args<[type: Nested<T>, declaredDefault: NoInfer<T>]>): Field<T, "filled">;
}

/**
 * P does not show up at run time, so the annotation on each exported factory has to settle it.
 */
function required<T>(kind: Kind) {
  return <P extends Presence>(...args: Args<[declaredDefault?: T]>) =>
    scalarField<T, P>(REQUIRED, kind, args);
}

function optional<T>(kind: Kind) {
  return (...args: Args) => scalarField<T, "optional">(OPTIONAL, kind, args);
}

function repeated<T>(kind: Kind) {
  return (...args: Args) => scalarField<readonly T[], "filled">(REPEATED, kind, args);
}

function nested(kind: Kind) {
  const required: RequiredNestedFactory = <T, P extends Presence>(...args: Args<[Nested<T>, declared?: T]>) =>
    nestedField<T, P>(REQUIRED, kind, args);
  return {
    required,
    optional: <T>(...args: Args<[type: Nested<T>]>) => nestedField<T, "optional">(OPTIONAL, kind, args),
    repeated: <T>(...args: Args<[type: Nested<T>]>) =>
      nestedField<readonly T[], "filled">(REPEATED, kind, args),
  };
}

export const requiredDouble: ZeroedFactory<number> = required(NUMBER);
export const requiredInt32: ZeroedFactory<number> = required(NUMBER);
export const requiredInt64: ZeroedFactory<number> = required(NUMBER);
export const requiredBoolean: ZeroedFactory<boolean> = required(BOOLEAN);
/**
 * A string has no zero value, so this takes the overloaded type where numbers and booleans take
 * the zeroed one.
 */
export const requiredString: RequiredFactory<string> = required<string>(STRING);
export const requiredBytes: RequiredFactory<Uint8Array> = required<Uint8Array>(BYTES);

export const optionalDouble = optional<number>(NUMBER);
export const optionalInt32 = optional<number>(NUMBER);
export const optionalInt64 = optional<number>(NUMBER);
export const optionalBoolean = optional<boolean>(BOOLEAN);
export const optionalString = optional<string>(STRING);
export const optionalBytes = optional<Uint8Array>(BYTES);

export const repeatedDouble = repeated<number>(NUMBER);
export const repeatedInt32 = repeated<number>(NUMBER);
export const repeatedInt64 = repeated<number>(NUMBER);
export const repeatedBoolean = repeated<boolean>(BOOLEAN);
export const repeatedString = repeated<string>(STRING);
export const repeatedBytes = repeated<Uint8Array>(BYTES);

export const {
  required: requiredObject,
  optional: optionalObject,
  repeated: repeatedObject,
} = nested(OBJECT);
/**
 * The kind describes the JSON, where an enum member is a string; the codec decides what the
 * program sees, such as a number.
 */
export const {
  required: requiredStringEnum,
  optional: optionalStringEnum,
  repeated: repeatedStringEnum,
} = nested(STRING);

/** The map factories of one kind of key, by the kind of their values. */
function mapsKeyedBy<K>(typeOfKey: KeyTypeWord) {
  // The compiler does not tie K to `typeOfKey`, so each call below must name the same key type
  // twice.
  const shape = { fieldLabel: FieldLabel.MAP, typeOfKey };
  const ofScalars =
    <V>(kind: Kind) =>
    (...args: Args) =>
      scalarField<ReadonlyMap<K, V>, "filled">(shape, kind, args);
  // V is left open until the factory is called, because it comes from the codec given there. For
  // scalars the kind already fixes it.
  const ofNested =
    (kind: Kind) =>
    <V>(...args: Args<[type: Nested<V>]>) =>
      nestedField<ReadonlyMap<K, V>, "filled">(shape, kind, args);
  // All three numeric names share one function, as their descriptors would be the same.
  const numbers = ofScalars<number>(NUMBER);
  return {
    int32: numbers,
    int64: numbers,
    double: numbers,
    boolean: ofScalars<boolean>(BOOLEAN),
    string: ofScalars<string>(STRING),
    bytes: ofScalars<Uint8Array>(BYTES),
    stringEnum: ofNested(STRING),
    object: ofNested(OBJECT),
  };
}

/**
 * Of the maps with boolean keys, only this one is exported.
 */
export const { int64: booleanInt64Map } = mapsKeyedBy<boolean>("boolean");
export const {
  int32: int32Int32Map,
  int64: int32Int64Map,
  double: int32DoubleMap,
  boolean: int32BoolMap,
  string: int32StringMap,
  bytes: int32BytesMap,
  stringEnum: int32StringEnumMap,
  object: int32ObjectMap,
} = mapsKeyedBy<number>("number");
export const {
  int32: int64Int32Map,
  int64: int64Int64Map,
  double: int64DoubleMap,
  boolean: int64BooleanMap,
  string: int64StringMap,
  bytes: int64BytesMap,
  stringEnum: int64StringEnumMap,
  object: int64ObjectMap,
} = mapsKeyedBy<number>("number");
export const {
  int32: doubleInt32Map,
  int64: doubleInt64Map,
  double: doubleDoubleMap,
  boolean: doubleBoolMap,
  string: doubleStringMap,
  bytes: doubleBytesMap,
  stringEnum: doubleStringEnumMap,
  object: doubleObjectMap,
} = mapsKeyedBy<number>("number");
export const {
  int32: stringInt32Map,
  int64: stringInt64Map,
  double: stringDoubleMap,
  boolean: stringBooleanMap,
  string: stringStringMap,
  bytes: stringBytesMap,
  stringEnum: stringStringEnumMap,
  object: stringObjectMap,
} = mapsKeyedBy<string>("string");

/** A case's number and name, after its explicit JSON key and JSON value where it has them. */
type ConstantArgs<V> =
  | [tag: number, value: V]
  | [jsonKey: string, tag: number, value: V]
  | [jsonKey: string, jsonValue: string, tag: number, value: V];

/**
 * `defaults` is merely recorded on the field, and is the one difference between the two exported
 * factories.
 */
function constant(defaults: boolean) {
  return <const V extends string>(...args: ConstantArgs<V>): Field<V, "constant"> => {
    // The number of arguments decides here, since a leading string may be followed by another. (2,
    // "a") has neither key nor JSON value, ("k", 2, "a") has a key, and ("k", "v", 2, "a") has
    // both.
    const [jsonKey, jsonFullValue, tag, value] =
      args.length === 4
        ? args
        : args.length === 3
          ? [args[0], undefined, args[1], args[2]]
          : [undefined, undefined, ...args];
    // Naming the standard discriminator key counts as giving no explicit key, which allows an
    // explicit JSON value without one.
    const jsonFullKey = jsonKey === DISCRIMINATOR_KEY ? undefined : jsonKey;
    return { ...STRING, fieldLabel: FieldLabel.CONSTANT, jsonFullKey, jsonFullValue, tag, value, defaults };
  };
}

/** The field that tells which case of a union a message is. */
export const constantString = constant(false);
/** The same, for a case that is also read from JSON without that field. */
export const constantStringWithDefault = constant(true);
