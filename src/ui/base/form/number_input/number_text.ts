// Besides the ASCII forms, those that East Asian keyboards produce.
const DIGIT = /^[0-9\uFF10-\uFF19]$/;
const MINUS_SIGN = /^[-\u2212\uFF0D\u30FC]$/;
const DECIMAL_MARK = /^[.\uFF0E\u3002]$/;

export type CharacterTest = (character: string) => boolean;

/** Which kinds of number a field takes. */
export interface NumberKinds {
  allowsNegatives: boolean;
  allowsDecimals: boolean;
}

export function numberCharacterTest({ allowsNegatives, allowsDecimals }: NumberKinds): CharacterTest {
  return (character) =>
    DIGIT.test(character) ||
    (allowsNegatives && MINUS_SIGN.test(character)) ||
    (allowsDecimals && DECIMAL_MARK.test(character));
}

/** Whether a key press may reach the text. Shortcuts and named keys always may. */
export function acceptNumberKey(
  { key, ctrlKey, altKey, metaKey }: Partial<Pick<KeyboardEvent, "key" | "ctrlKey" | "altKey" | "metaKey">>,
  isAllowed: CharacterTest,
  text = "",
  caret = 0,
): boolean {
  if (key?.length !== 1 || ctrlKey || altKey || metaKey) return true;
  if (!isAllowed(key)) return false;
  if (key === "-") return caret === 0;
  return key !== "." || !text.includes(".");
}

export function normalizeNumberText(text: string): string {
  return Array.from(text, (character) => {
    if (MINUS_SIGN.test(character)) return "-";
    if (DECIMAL_MARK.test(character)) return ".";
    return DIGIT.test(character) ? character.normalize("NFKC") : character;
  }).join("");
}

/** Nothing for no text, and NaN for text that is no number, or none yet. */
export function parseNumberText(text: string): number | undefined {
  return text === "" ? undefined : Number(normalizeNumberText(text));
}
