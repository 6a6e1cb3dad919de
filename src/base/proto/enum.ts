import { memoize } from "../memoize.ts";
import { checkArgument, stringify } from "../preconditions.ts";
import { encodingsOf, miniKey, spellings } from "./encodings.ts";
import { mismatch, pathText } from "./errors.ts";
import { toCodec } from "./message.ts";
import type { Codec, DualDeserializationConfig, Path } from "./types.ts";

export interface EnumType<T extends number> extends Codec<T, string> {
  values(): readonly T[];
  producibleValues(): readonly T[];
}

export interface EnumOptions<T> {
  /** The members' numbers on the wire, in order, where they are not 1, 2, 3 and so on. */
  numbers?: readonly number[];
  /** Taken from each number before it becomes a mini key: with 1, member 1 travels as "A" and not as "B". */
  offset?: number;
  /** Members travel under their own names (`true`) or under these, in order. A gap keeps the mini key. */
  jsonNames?: true | readonly (string | undefined)[];
  /** Members that are still read but must no longer be written. */
  unproducible?: readonly T[];
  dualDeserializationConfig?: DualDeserializationConfig;
}

/** The object behind a TypeScript enum. */
type EnumObject = Readonly<Record<string, string | number>>;

/**
 * Declares the JSON form of an enum whose members count up from 1. An enum whose members have no known names
 * gives their count instead.
 */
export function createEnumUtil<E extends EnumObject>(
  members: E,
  options?: EnumOptions<E[keyof E]>,
): EnumType<E[keyof E] & number>;
export function createEnumUtil(memberCount: number, options?: EnumOptions<number>): EnumType<number>;
/*#__NO_SIDE_EFFECTS__*/
export function createEnumUtil(
  members: EnumObject | number,
  options: EnumOptions<unknown> = {},
): EnumType<number> {
  const init = memoize(() => buildEnumTable(members, options));
  const isProducible = (value: number) => !options.unproducible?.includes(value);

  function write(value: number, path: Path): string {
    if (!isProducible(value)) throw mismatch(`Unproducible enum value: ${stringify(value)}`, path);
    const text = init().valueToSerialized.get(value);
    if (text !== undefined) return text;
    const found = stringify(value);
    throw new TypeError(
      `The proto enum serializer failed to serialize value ${found} into JSON.\nIt does not recognize value ${found} as a valid member of the enum.\n${pathText(path)}`,
    );
  }

  function read(json: unknown, path: Path): number {
    const value = init().serializedToValue.get(json);
    if (value !== undefined) return value;
    const found = stringify(json);
    throw new TypeError(
      `The proto enum deserializer failed to deserialize JSON ${found} into an enum value.\nIt does not recognize JSON ${found} as a valid JSON value encoding of the enum.\n${pathText(path)}`,
    );
  }

  const values = () => [...init().valueToSerialized.keys()];
  return { ...toCodec(write, read), values, producibleValues: () => values().filter(isProducible) };
}

function buildEnumTable(
  members: EnumObject | number,
  { numbers, offset = 0, jsonNames, dualDeserializationConfig }: EnumOptions<unknown>,
) {
  const names =
    typeof members === "number" ? Array.from<undefined>({ length: members }) : memberNames(members);
  checkArgument(!numbers || numbers.length === names.length, "an enum needs one number per member");

  const valueToSerialized = new Map<number, string>();
  const serializedToValue = new Map<unknown, number>();
  for (const [index, name] of names.entries()) {
    const value = index + 1;
    const mini = miniKey((numbers?.[index] ?? value) - offset);
    const encodings = encodingsOf(
      mini,
      jsonNames === true ? name : jsonNames?.[index],
      dualDeserializationConfig,
    );
    valueToSerialized.set(value, encodings.primary);
    for (const spelling of spellings(encodings)) serializedToValue.set(spelling, value);
  }
  return { valueToSerialized, serializedToValue };
}

function memberNames(members: EnumObject): string[] {
  const names = Object.keys(members).filter((name) => typeof members[name] === "number");
  checkArgument(
    names.every((name, index) => members[name] === index + 1),
    "the members of an enum count up from 1",
  );
  return names;
}
