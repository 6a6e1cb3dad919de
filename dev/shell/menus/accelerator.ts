/*
 * Turns accelerator texts into keystrokes, and key codes into virtual key numbers. Letters, digits
 * and function keys are computed, and the rest come from one table that is searched by name in one
 * direction and by code in the other. Names are put in lower case before any lookup, so the tables
 * hold lower-case names. A text that cannot be parsed throws.
 */
import type { KeyInput, Modifier } from "../control/messages.ts";
import { isMac } from "../settings.ts";

type Keystroke = Omit<KeyInput, "type">;

const PRIMARY = isMac ? "meta" : "control";
const MODIFIERS: Record<string, Modifier> = {
  command: "meta",
  cmd: "meta",
  meta: "meta",
  super: "meta",
  control: "control",
  ctrl: "control",
  commandorcontrol: PRIMARY,
  cmdorctrl: PRIMARY,
  alt: "alt",
  option: "alt",
  shift: "shift",
};

/** The keys other than letters, digits and function keys: accelerator names, DOM key and code, virtual key. */
const KEYS: readonly [names: string, key: string, code: string, virtualKey: number][] = [
  ["backspace", "Backspace", "Backspace", 8],
  ["tab", "Tab", "Tab", 9],
  ["enter return", "Enter", "Enter", 13],
  ["escape esc", "Escape", "Escape", 27],
  ["space", " ", "Space", 32],
  ["pageup", "PageUp", "PageUp", 33],
  ["pagedown", "PageDown", "PageDown", 34],
  ["end", "End", "End", 35],
  ["home", "Home", "Home", 36],
  ["left", "ArrowLeft", "ArrowLeft", 37],
  ["up", "ArrowUp", "ArrowUp", 38],
  ["right", "ArrowRight", "ArrowRight", 39],
  ["down", "ArrowDown", "ArrowDown", 40],
  ["insert", "Insert", "Insert", 45],
  ["delete", "Delete", "Delete", 46],
  ["numadd", "+", "NumpadAdd", 107],
  ["numsub", "-", "NumpadSubtract", 109],
  [";", ";", "Semicolon", 186],
  ["=", "=", "Equal", 187],
  ["plus +", "+", "Equal", 187],
  [",", ",", "Comma", 188],
  ["-", "-", "Minus", 189],
  ["_", "_", "Minus", 189],
  [".", ".", "Period", 190],
  ["/", "/", "Slash", 191],
  ["?", "?", "Slash", 191],
  ["`", "`", "Backquote", 192],
  ["[", "[", "BracketLeft", 219],
  ["\\", "\\", "Backslash", 220],
  ["]", "]", "BracketRight", 221],
  ["'", "'", "Quote", 222],
];

/**
 * Shift changes the key of letters only: with it "a" reports "A", while "1" stays "1".
 */
function parseKey(name: string, isShifted: boolean): Pick<Keystroke, "key" | "code"> | undefined {
  const capital = name.toUpperCase();
  if (/^[a-z]$/.test(name)) return { key: isShifted ? capital : name, code: `Key${capital}` };
  if (/^\d$/.test(name)) return { key: name, code: `Digit${name}` };
  if (/^f\d\d?$/.test(name)) return { key: capital, code: capital };
  const row = KEYS.find(([names]) => names.split(" ").includes(name));
  return row && { key: row[1], code: row[2] };
}

/** The keystroke that a text such as "Command+Shift+T" stands for. */
export function parseAccelerator(accelerator: string): Keystroke {
  // A plus sign at the very end is a key and not a divider, so "ctrl++" splits into "ctrl" and
  // "+".
  const names = accelerator.toLowerCase().split(/\+(?!$)/);
  const keyName = names.pop() ?? "";
  // Unknown names drop out here, which makes the lengths differ below and the text invalid.
  const modifiers = names.flatMap((name) => MODIFIERS[name] ?? []);
  const key = parseKey(keyName, modifiers.includes("shift"));
  if (!key || modifiers.length !== names.length) throw new TypeError(`Invalid accelerator: ${accelerator}`);
  return { ...key, modifiers };
}

export function matchesAccelerator(input: Keystroke, accelerator: string): boolean {
  const { code, modifiers } = parseAccelerator(accelerator);
  // Compares the code and not the key, so "Ctrl+=" and "Ctrl+Plus" match the same press. As sets,
  // the modifiers may come in any order or twice.
  return code === input.code && new Set(modifiers).symmetricDifference(new Set(input.modifiers)).size === 0;
}

/** The browser edits text and moves focus by this number, not by the key's name. */
export function virtualKeyOf(code: string): number {
  // The character codes of capitals and digits equal their virtual keys: "KeyA" gives 65 and
  // "Digit7" gives 55.
  if (/^(Key|Digit).$/.test(code)) return code.charCodeAt(code.length - 1);
  // F1 is 112 and F12 is 123.
  if (/^F\d+$/.test(code)) return 111 + Number(code.slice(1));
  // Rows that share a code also share the number, so the first one found will do. An unknown code
  // gives 0.
  return KEYS.find((row) => row[2] === code)?.[3] ?? 0;
}
