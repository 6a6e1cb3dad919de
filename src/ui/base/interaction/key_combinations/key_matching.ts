import type { KeyEventPattern } from "./key_combination.ts";
import { KeyMaps } from "./key_map.ts";

export type PressedKey = Pick<KeyboardEvent, "key" | "code" | "altKey" | "ctrlKey" | "metaKey" | "shiftKey">;

const COMPOSITION_KEY_CODE = 229;

/** Whether an input method has taken this key press for the text that it is composing. */
export function isComposing(event: { keyCode: number }): boolean {
  return event.keyCode === COMPOSITION_KEY_CODE;
}

/** The number pad types these without Shift, so the character alone does not tell whether Shift is meant. */
const isOnNumberPad = (character: string) => character === "*" || character === "+";

function toLayoutIndependentKey({ key, code, shiftKey }: PressedKey): string {
  const character = KeyMaps.printableCharacters.has(key)
    ? key.toLowerCase()
    : KeyMaps.codeToCharacter.get(code);
  if (character === undefined) return key;
  return shiftKey && !code.startsWith("Numpad") ? character.toUpperCase() : character;
}

export function matchesKeyPattern(event: PressedKey, pattern: KeyEventPattern): boolean {
  const {
    altKey = false,
    ctrlKey = false,
    metaKey = false,
    shiftKey = false,
    layoutIndependent = true,
  } = pattern;
  const key = layoutIndependent ? toLayoutIndependentKey(event) : event.key;

  // A modifier key raises its own flag.
  if (event.altKey !== altKey && key !== "Alt") return false;
  if (event.ctrlKey !== ctrlKey && key !== "Control") return false;
  if (event.metaKey !== metaKey && key !== "Meta") return false;

  if (key !== pattern.key) {
    return shiftKey && key === KeyMaps.shiftedCharacters.get(pattern.key) && !isOnNumberPad(key);
  }
  if (KeyMaps.unshiftedCharacters.has(key) && !isOnNumberPad(key)) return true;
  // Many layouts need Shift to type a slash.
  return event.shiftKey === shiftKey || key === "Shift" || key === "/";
}
