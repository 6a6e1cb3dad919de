import { DISCRIMINATOR_KEY, type Encodings, encodingsOf, miniKey } from "./encodings.ts";
import { type DualDeserializationConfig, type Field, FieldLabel, type Fields, MessageKind } from "./types.ts";

/** All that reading and writing need to know of one field, worked out once per type. */
export interface FieldMetadata {
  readonly name: string;
  readonly config: Field;
  readonly key: Encodings;
  /** How a constant is spelled in JSON. */
  readonly constant: Encodings | undefined;
  // Copied from the declaration into records of one shape, which keeps the conversion loops monomorphic.
  readonly label: FieldLabel;
  readonly typeOfValue: Field["typeOfValue"];
  readonly obj: Field["obj"];
  readonly zero: Field["defaultValue"];
}

export interface MessageTable {
  readonly kind: MessageKind.CONCRETE;
  readonly fieldMetadata: readonly FieldMetadata[];
  /** Makes an empty object. Every field is then set in order, absent ones too, so that all of one type share a layout. */
  readonly Value: new () => Record<string, unknown>;
}

export function buildMessageTable(
  fields: Fields,
  dualConfig: DualDeserializationConfig | undefined,
): MessageTable {
  const fieldMetadata = Object.entries(fields).map(([name, config]): FieldMetadata => {
    const isConstant = config.fieldLabel === FieldLabel.CONSTANT;
    const mini = miniKey(config.tag - 1);
    return {
      name,
      config,
      key: encodingsOf(isConstant ? DISCRIMINATOR_KEY : mini, config.jsonFullKey, dualConfig),
      constant: isConstant ? encodingsOf(mini, config.jsonFullValue, dualConfig) : undefined,
      label: config.fieldLabel,
      typeOfValue: config.typeOfValue,
      obj: config.obj,
      zero: config.defaultValue,
    };
  });
  return { kind: MessageKind.CONCRETE, fieldMetadata, Value: createValueConstructor() };
}

/**
 * Makes plain objects through a constructor of their own, by which the engine learns how much room they need.
 * A literal would outgrow its room, and copying a template turns slow once several types are in use.
 */
function createValueConstructor(): MessageTable["Value"] {
  function Value() {}
  Value.prototype = Object.prototype;
  // The compiler takes only classes for constructors, and their instances are no plain objects.
  return Value as unknown as MessageTable["Value"];
}

/** Whether a JSON value is of the field's kind. Bytes travel as text, and a list passes for an object. */
export function fitsKind({ typeOfValue }: FieldMetadata, json: unknown): boolean {
  switch (typeOfValue) {
    case "number":
      return typeof json === "number";
    case "boolean":
      return typeof json === "boolean";
    case "object":
      return typeof json === "object" && json !== null;
    default:
      return typeof json === "string";
  }
}
