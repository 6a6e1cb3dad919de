/*
 * Builds tagged unions on top of messages: a discriminator field picks one case, and that case's
 * own codec does the rest. Writing and creating look the case up by the discriminator's value in
 * memory, reading by its spelling in JSON. Both lookups go through one table, built on first use
 * from the declared cases, so a faulty declaration shows then and not when `createOneof` is
 * called. The case receives the same value and path, since a union adds no level of its own to the
 * JSON.
 */
import { isObject } from "../guards.ts";
import { memoize } from "../memoize.ts";
import { checkExists, stringify } from "../preconditions.ts";
import { type Encodings, spellings } from "./encodings.ts";
import { mismatch, wrongKind } from "./errors.ts";
import { createMessage, type MessageType, toCodec } from "./message.ts";
import { keyIn, membersOf } from "./read.ts";
import type { MessageTable } from "./table.ts";
import {
  type CaseInitOf,
  type Codec,
  type DualDeserializationConfig,
  type Fields,
  type Infer,
  type InferInit,
  MessageKind,
  type Path,
  type ValueOf,
} from "./types.ts";

/** A recursive union names its type: `const Node: OneofType<Node> = createOneof(...)`. */
export interface OneofType<T, Init = T> extends Codec<T> {
  /** Builds the case that the discriminator names. */
  create(init: Init): T;
  init(): OneofTable;
}

export interface OneofTable {
  readonly kind: MessageKind.ONEOF;
  readonly discriminatorKey: string;
  readonly discriminatorJsonKeyEncodings: Encodings;
  readonly nameToObject: ReadonlyMap<unknown, CaseType>;
  /**
   * Has an entry for each accepted spelling of a case, while `nameToObject` goes by the value in
   * memory. For `constantString(2, "PICTURE")` the name is "PICTURE" and the spelling "B".
   */
  readonly serializedToObject: ReadonlyMap<unknown, CaseType>;
  readonly defaultObject: CaseType | undefined;
}

export interface OneofOptions {
  /** The name of the case that reads JSON without a discriminator. */
  defaultCase?: string;
  /**
   * Reaches only the cases given as records, which are turned into messages here. A case that is
   * already a message keeps the configuration it was made with.
   */
  dualDeserializationConfig?: DualDeserializationConfig;
}

type CaseType = Pick<
  MessageType<unknown>,
  "serializeWithPath" | "deserializeWithPath" | "createUnchecked" | "init"
>;
type Case = Fields | { init(): MessageTable };

type CaseValue<C> = C extends Fields ? ValueOf<C> : Infer<C>;
/**
 * A message's own `create` fills in its constants, so its init type lacks the discriminator. It is
 * added back here because the union needs it to choose the case.
 */
type CaseInit<C, Key extends string> = C extends Fields
  ? CaseInitOf<C>
  : InferInit<C> & Pick<Infer<C>, Key & keyof Infer<C>>;

/**
 * Declares a union. Each case is a record of fields, or a message where the case is also used alone, and
 * holds its number and name in a `constantString` field called `discriminatorKey`.
 */
/*#__NO_SIDE_EFFECTS__*/
export function createOneof<Key extends string, const Cases extends readonly Case[]>(
  discriminatorKey: Key,
  cases: () => Cases,
  options: OneofOptions = {},
): OneofType<CaseValue<Cases[number]>, CaseInit<Cases[number], Key>> {
  const init = memoize(() => buildOneofTable(discriminatorKey, cases(), options));

  function caseOfValue(value: unknown, path: Path): CaseType {
    if (!isObject(value)) throw wrongKind("type object", value, path);
    const type = init().nameToObject.get(value[discriminatorKey]);
    if (type) return type;
    throw mismatch(`Unknown oneof deserialized case: ${stringify(value[discriminatorKey])}`, path);
  }

  function caseOfJson(json: unknown, path: Path): CaseType {
    const { discriminatorJsonKeyEncodings, serializedToObject, defaultObject } = init();
    const members = membersOf(json, path);
    const serialized = members[keyIn(members, discriminatorJsonKeyEncodings)];
    // A missing or null discriminator selects the default case, but an unknown spelling does not
    // fall back to it. Without a default case, both end in the error below.
    const type = serialized == null ? defaultObject : serializedToObject.get(serialized);
    if (type) return type;
    throw mismatch(`Unknown oneof serialized case: ${stringify(serialized)}`, path);
  }

  const union: OneofType<unknown, object> = {
    ...toCodec(
      (value, path) => caseOfValue(value, path).serializeWithPath(value, path),
      (json, path) => caseOfJson(json, path).deserializeWithPath(json, path),
    ),
    init,
    // Only the discriminator is checked here; a needed field that is absent shows when the value
    // is written.
    create: (given) => caseOfValue(given, []).createUnchecked(given),
  };
  // Each case builds the values that its entry of `Cases` describes.
  return union as OneofType<CaseValue<Cases[number]>, CaseInit<Cases[number], Key>>;
}

function buildOneofTable(
  discriminatorKey: string,
  cases: readonly Case[],
  { defaultCase, dualDeserializationConfig }: OneofOptions,
): OneofTable {
  const nameToObject = new Map<unknown, CaseType>();
  const serializedToObject = new Map<unknown, CaseType>();
  let key: Encodings | undefined;

  for (const entry of cases) {
    const type = isMessageType(entry)
      ? entry
      : createMessage(() => entry as Fields, { dualDeserializationConfig });
    // This opens the table of the case, but `buildMessageTable` merely copies nested codecs
    // without opening theirs. That lets a case contain the union itself.
    const field = type.init().fieldMetadata.find(({ name }) => name === discriminatorKey);
    if (!field) throw new TypeError("Missing discriminator.");
    if (!field.constant)
      throw new TypeError(`Discriminator must be FieldLabel.CONSTANT, was ${field.label}.}`);
    key ??= field.key;
    checkSameKey(key, field.key);
    nameToObject.set(field.config.value, type);
    for (const spelling of spellings(field.constant)) serializedToObject.set(spelling, type);
  }
  if (!key) throw new TypeError("OneOf has no cases.");

  return {
    kind: MessageKind.ONEOF,
    discriminatorKey,
    discriminatorJsonKeyEncodings: key,
    nameToObject,
    serializedToObject,
    defaultObject:
      defaultCase === undefined
        ? undefined
        : checkExists(nameToObject.get(defaultCase), "Unknown default case: {}", defaultCase),
  };
}

function isMessageType(entry: Case): entry is CaseType {
  return typeof entry.init === "function";
}

/**
 * The key has to be the same in all cases because `caseOfJson` looks for it before it knows the
 * case.
 */
function checkSameKey(first: Encodings, other: Encodings): void {
  if (first.primary !== other.primary) {
    throw new TypeError(`oneOf JSON keys are not consistent. ${first.primary} ${other.primary}`);
  }
  if (first.secondary !== other.secondary) {
    throw new TypeError(
      `oneOf secondary JSON keys are not consistent. ${first.secondary} ${other.secondary}`,
    );
  }
}
