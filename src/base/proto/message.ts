import { memoize } from "../memoize.ts";
import { mismatch } from "./errors.ts";
import { readMessage } from "./read.ts";
import { buildMessageTable, type MessageTable } from "./table.ts";
import {
  type Codec,
  type DualDeserializationConfig,
  type Field,
  FieldLabel,
  type Fields,
  type InitOf,
  type JsonValue,
  type Path,
  type ValueOf,
} from "./types.ts";
import { writeMessage } from "./write.ts";

/** A recursive format names its type: `const Node: MessageType<Node> = createMessage(...)`. */
export interface MessageType<T, Init = T> extends Codec<T> {
  /** Fills in constants, declared defaults, zeros, empty lists and empty maps. */
  create(...init: object extends Init ? [init?: Init] : [init: Init]): T;
  /** The same, from a partial record. What it lacks shows when the value is written. */
  createUnchecked(init?: Partial<T>): T;
  init(): MessageTable;
}

export interface MessageOptions {
  dualDeserializationConfig?: DualDeserializationConfig;
  /** A union case that is still read but must no longer be written. */
  unproducible?: boolean;
}

/** Adds the forms that start at the top. They do not use `this`, so they can be passed around. */
export function toCodec<T, Json extends JsonValue>(
  serializeWithPath: (value: T, path: Path) => Json,
  deserializeWithPath: (json: unknown, path: Path) => T,
): Codec<T, Json> {
  return {
    serializeWithPath,
    deserializeWithPath,
    serialize: (value) => serializeWithPath(value, []),
    deserialize: (json) => deserializeWithPath(json, []),
  };
}

/**
 * Declares a message. `fields` is called on first use, so it may refer to types that are declared later, and
 * a type that is never used costs nothing.
 */
/*#__NO_SIDE_EFFECTS__*/
export function createMessage<F extends Fields>(
  fields: () => F,
  options: MessageOptions = {},
): MessageType<ValueOf<F>, InitOf<F>> {
  const init = memoize(() => buildMessageTable(fields(), options.dualDeserializationConfig));

  function create(given: Readonly<Record<string, unknown>> = {}): unknown {
    const { Value, fieldMetadata } = init();
    const value = new Value();
    for (const { name, config } of fieldMetadata)
      value[name] = config.value ?? given[name] ?? initialValue(config);
    return value;
  }

  // Kept here too, since every element of a list asks for it.
  let table: MessageTable | undefined;
  const codec = toCodec(
    (value, path) => {
      if (options.unproducible) throw mismatch("Unproducible oneof case", path);
      table ??= init();
      return writeMessage(table, value, path);
    },
    (json, path): unknown => {
      table ??= init();
      return readMessage(table, json, path);
    },
  );
  // Values are built from the table that `F` describes, which the compiler cannot follow.
  return { ...codec, init, create, createUnchecked: create } as MessageType<ValueOf<F>, InitOf<F>>;
}

function initialValue(field: Field): unknown {
  if (field.fieldLabel === FieldLabel.REPEATED) return [];
  return field.fieldLabel === FieldLabel.MAP ? new Map() : field.default;
}
