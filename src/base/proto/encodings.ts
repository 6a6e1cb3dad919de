import type { DualDeserializationConfig } from "./types.ts";

const ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

/** No mini key holds a "?", so a union's case never collides with a field. */
export const DISCRIMINATOR_KEY = "A?";

/** A whole number in base 64: 0 is "A", 63 is "_", 64 is "BA". */
export function miniKey(number: number): string {
  const higherDigits = number < 64 ? "" : miniKey(Math.floor(number / 64));
  return higherDigits + ALPHABET.charAt(number % 64);
}

/** The spelling of a key or value that is written, and the other one that is accepted when reading. */
export interface Encodings {
  readonly primary: string;
  readonly secondary: string | undefined;
}

export function encodingsOf(
  mini: string,
  explicit: string | undefined,
  config: DualDeserializationConfig | undefined,
): Encodings {
  if (config === undefined) return { primary: explicit || mini, secondary: undefined };
  if (!explicit) throw new Error("Dual Deserialization config templated but JSON full key/value wasn't");
  return config === 0 ? { primary: mini, secondary: explicit } : { primary: explicit, secondary: mini };
}

export function spellings({ primary, secondary }: Encodings): string[] {
  return secondary === undefined ? [primary] : [primary, secondary];
}
