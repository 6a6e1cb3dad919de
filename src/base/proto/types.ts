export type JsonValue = string | number | boolean | null | readonly JsonValue[] | JsonObject;
export interface JsonObject {
  readonly [key: string]: JsonValue | undefined;
}

/** Where a conversion stands: JSON keys, list indexes and map keys. It becomes text only inside an error. */
export type Path = (string | number | { mapKey: string })[];

/** Converts values to their JSON form and back. Whatever does not fit the declaration is a `TypeError`. */
export interface Codec<T, Json = JsonObject> {
  serialize(value: T): Json;
  deserialize(json: unknown): T;
  serializeWithPath(value: T, path: Path): Json;
  deserializeWithPath(json: unknown, path: Path): T;
}

/** The type of the values of a message, union or enum. */
export type Infer<C> = C extends { deserialize(json: unknown): infer T } ? T : never;

/** What `create` takes to build a value of a message or union. */
export type InferInit<C> = C extends { create(init: infer Init): unknown } ? NonNullable<Init> : never;

export enum FieldLabel {
  CONSTANT = 1,
  REQUIRED,
  OPTIONAL,
  REPEATED,
  MAP,
}

export enum MessageKind {
  CONCRETE = 1,
  ONEOF,
}

export type KeyTypeWord = "string" | "number" | "boolean";
export type TypeWord = KeyTypeWord | "object" | "Uint8Array";

/** Accepts both spellings of every key when reading, and writes the mini one (0) or the explicit one (1). */
export type DualDeserializationConfig = 0 | 1;

/** Whether a field must be given to `create`, is filled in by it, or may stay without a value. */
export type Presence = "needed" | "filled" | "optional" | "constant";

export interface Field<T = unknown, P extends Presence = Presence> {
  /** For the compiler only. */
  readonly types?: { value: T; presence: P };
  readonly tag: number;
  readonly fieldLabel: FieldLabel;
  readonly typeOfValue: TypeWord;
  readonly typeOfKey?: KeyTypeWord;
  readonly jsonFullKey?: string;
  /** The codec of a nested message, union or enum. */
  readonly obj?: Codec<unknown, JsonValue>;
  /** What `create` fills in. */
  readonly default?: unknown;
  /** The zero value of the kind: a required field that holds it is left out of the JSON. */
  readonly defaultValue?: 0 | false;
  /** A constant's value in memory, its explicit value in JSON, and whether its absence reads as that value. */
  readonly value?: string;
  readonly jsonFullValue?: string;
  readonly defaults?: boolean;
}

export type Fields = Readonly<Record<string, Field>>;

type FieldValue<F extends Field> = NonNullable<F["types"]>["value"];
type KeysWith<F extends Fields, P extends Presence> = {
  [K in keyof F]: NonNullable<F[K]["types"]>["presence"] extends P ? K : never;
}[keyof F];
type Flatten<T> = { [K in keyof T]: T[K] } & {};
type Members<F extends Fields, Needed extends keyof F> = Flatten<
  { readonly [K in Needed]: FieldValue<F[K]> } & {
    readonly [K in Exclude<keyof F, Needed>]?: FieldValue<F[K]> | undefined;
  }
>;

export type ValueOf<F extends Fields> = Members<F, KeysWith<F, "needed" | "filled" | "constant">>;
export type InitOf<F extends Fields> = Members<F, KeysWith<F, "needed">>;
/** Through a union, the constant is what chooses the case. */
export type CaseInitOf<F extends Fields> = Members<F, KeysWith<F, "needed" | "constant">>;
