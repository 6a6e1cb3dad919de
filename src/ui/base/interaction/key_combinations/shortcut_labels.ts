/*
 * Writes key combinations the way each platform does. A combination becomes a list of key names,
 * modifiers first in the platform's order, and each name is looked up in that platform's label
 * table or else put in upper case. getShortcutLabels and joinShortcutLabels call each other: a
 * range joins its two ends, and joining starts from the separate labels.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";
import { toIntlLocale } from "#services/i18n/locales.ts";
import { getCurrentLocale } from "#services/i18n/strings.ts";
import {
  detectKeyPlatform,
  type KeyCombination,
  type KeyDirection,
  type KeyPlatform,
  type KeyRange,
  resolveDirectionalKey,
  toKeyChord,
} from "./key_combination.ts";

const KeyMessages = defineMessages({
  up: ["1vUiEw", "Up"],
  down: ["7yUbEA", "Down"],
  left: ["UvSziA", "Left"],
  right: ["nzhrFw", "Right"],
  space: ["P8wPZQ", "Space"],
  escape: ["LE4MeQ", "Esc"],
  pageUp: ["4qCt/g", "Page Up"],
  pageDown: ["ZSUIHw", "Page Down"],
  control: ["yLWiZA", "Ctrl"],
  alt: ["ocgyVw", "Alt"],
  shift: ["0KX50w", "Shift"],
  enter: ["mfqaow", "Enter"],
});

/**
 * A function is called when the label is needed, so its text is not fixed when the module loads.
 */
type KeyLabels = Readonly<Record<string, string | (() => string)>>;

const COMMON_LABELS: KeyLabels = {
  ArrowUp: KeyMessages.up,
  ArrowDown: KeyMessages.down,
  ArrowLeft: KeyMessages.left,
  ArrowRight: KeyMessages.right,
  " ": KeyMessages.space,
  Escape: KeyMessages.escape,
  Backspace: "⌫",
  PageUp: KeyMessages.pageUp,
  PageDown: KeyMessages.pageDown,
};

const SHORTCUT_LABELS_APPLE: KeyLabels = {
  ...COMMON_LABELS,
  Command: "⌘",
  Control: "⌃",
  Alt: "⌥",
  Shift: "⇧",
  Enter: "⏎",
};

const SHORTCUT_LABELS_OTHER: KeyLabels = {
  ...COMMON_LABELS,
  Command: KeyMessages.control,
  Control: KeyMessages.control,
  Alt: KeyMessages.alt,
  Shift: KeyMessages.shift,
  Enter: KeyMessages.enter,
};

/**
 * `order` decides where modifiers stand, whatever the order in which the chord was built.
 */
const CONVENTIONS = {
  apple: { labels: SHORTCUT_LABELS_APPLE, order: ["alt", "shift", "command", "control"], separator: "" },
  other: { labels: SHORTCUT_LABELS_OTHER, order: ["command", "alt", "shift", "control"], separator: "+" },
} as const;

const MODIFIER_KEYS = { alt: "Alt", shift: "Shift", command: "Command", control: "Control" };

const isKeyRange = (combination: KeyCombination): combination is KeyRange => Array.isArray(combination);

/** The label of each key of a combination, in the order in which the platform writes them. */
export function getShortcutLabels(
  combination: KeyCombination,
  direction: KeyDirection,
  platform: KeyPlatform = detectKeyPlatform(),
): string[] {
  // Each end is written out in full, so Command+1 to Command+9 gives the one label
  // "Ctrl+1–Ctrl+9", or "⌘1–⌘9" on Apple devices.
  if (isKeyRange(combination))
    return [combination.map((end) => joinShortcutLabels(end, direction, platform)).join("–")];

  const { labels, order } = CONVENTIONS[platform];
  const chord = toKeyChord(combination);
  const modifiers = order.filter((flag) => chord[flag]).map((flag) => MODIFIER_KEYS[flag]);
  // Command+Shift+"k" on Apple becomes "Shift", "Command", "k" and then "⇧", "⌘", "K". A lone
  // modifier such as "Control" arrives as the key and finds its label in the same table.
  return [...modifiers, resolveDirectionalKey(chord.key, direction)].map((key) => {
    // Names missing from the table are upper-cased, so "Tab" gives "TAB". The locale is converted
    // first because toLocaleUpperCase throws on a malformed language tag.
    const label = labels[key] ?? key.toLocaleUpperCase(toIntlLocale(getCurrentLocale()));
    return typeof label === "string" ? label : label();
  });
}

/** A combination as one text: "⇧⌘K" or "Ctrl+Shift+K". */
export function joinShortcutLabels(
  combination: KeyCombination,
  direction: KeyDirection,
  platform: KeyPlatform = detectKeyPlatform(),
): string {
  return getShortcutLabels(combination, direction, platform).join(CONVENTIONS[platform].separator);
}
