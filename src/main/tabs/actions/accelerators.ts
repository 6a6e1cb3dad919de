import type { Input } from "electron";

interface KeyCombination {
  key: string;
  command?: boolean;
  control?: boolean;
  option?: boolean;
  shift?: boolean;
}

/** A text is a key on its own, or a finished accelerator. */
export type Shortcut = string | KeyCombination;

export type KeyInput = Pick<Input, "type" | "key" | "code" | "meta" | "control" | "alt" | "shift">;

/** A character that no Latin keyboard layout has on its letters or digits, such as the Cyrillic "е". */
const OTHER_SCRIPT = /^[^\p{ASCII}\p{Script=Latin}]$/u;

function withModifier(modifier: Exclude<keyof KeyCombination, "key">) {
  return (shortcut: Shortcut): KeyCombination => ({
    ...(typeof shortcut === "string" ? { key: shortcut } : shortcut),
    [modifier]: true,
  });
}

export const withCommand = withModifier("command");
export const withControl = withModifier("control");
export const withAlt = withModifier("option");
export const withShift = withModifier("shift");

export function toAcceleratorString(shortcut: Shortcut): string {
  if (typeof shortcut === "string") return shortcut;
  const { command, control, option, shift, key } = shortcut;
  return [command && "Command", control && "Control", option && "Alt", shift && "Shift", key]
    .filter(Boolean)
    .join("+");
}

export function inputEventToAccelerator({ key, code, meta, control, alt, shift }: KeyInput): string {
  // Layouts of other scripts have none of the shortcuts' letters, so there the key's place counts ("KeyT").
  const typed = OTHER_SCRIPT.test(key) ? code.replace(/^(Key|Digit)/, "") : key;
  // Shift and Caps Lock change the case of a letter, not the shortcut.
  const name = typed.length === 1 ? typed.toLowerCase() : typed;
  return toAcceleratorString({ key: name, command: meta, control, option: alt, shift });
}
