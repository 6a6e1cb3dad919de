/*
 * Checks the two uses of a key combination: the labels shown to users and the matching of key
 * presses. Label cases run for both platforms from one table. Matching cases turn a press into a
 * pattern with toKeyEventPattern and compare it with a made-up event, so no DOM is needed.
 */
import { describe, expect, it, onTestFinished } from "vitest";
import { setTranslationBundlesContainer } from "#services/i18n/strings.ts";
import {
  type KeyCombination,
  type KeyPress,
  toKeyEventPattern,
  withAlt,
  withCommand,
  withShift,
} from "./key_combination.ts";
import { matchesKeyPattern, type PressedKey } from "./key_matching.ts";
import { getShortcutLabels, joinShortcutLabels } from "./shortcut_labels.ts";

const pressed = (key: string, rest: Partial<PressedKey> = {}): PressedKey => ({
  key,
  code: "",
  altKey: false,
  ctrlKey: false,
  metaKey: false,
  shiftKey: false,
  ...rest,
});
const SHIFT = { shiftKey: true };
/**
 * The key is the Cyrillic letter that shares a physical key with the Latin "c", so `code` alone
 * links it to the shortcut.
 */
const CYRILLIC_COPY = pressed("с", { code: "KeyC", ctrlKey: true });

describe("labels", () => {
  // The columns are the combination, its labels on other platforms and its labels on Apple
  // devices.
  it.each<[KeyCombination, string[], string[]]>([
    [withCommand(withShift("k")), ["Ctrl", "Shift", "K"], ["⇧", "⌘", "K"]],
    [withAlt("previous"), ["Alt", "Left"], ["⌥", "Left"]],
    ["Control", ["Ctrl"], ["⌃"]],
    ["Tab", ["TAB"], ["TAB"]],
    [[withCommand("1"), withCommand("9")], ["Ctrl+1–Ctrl+9"], ["⌘1–⌘9"]],
  ])("writes %j as each platform does", (combination, other, apple) => {
    expect(getShortcutLabels(combination, "LTR", "other")).toEqual(other);
    expect(getShortcutLabels(combination, "LTR", "apple")).toEqual(apple);
  });

  it("writes letters under a locale that is no language tag", () => {
    setTranslationBundlesContainer({ cmsg: { strings: { "en-Hip": {} } } }, "en-Hip");
    // Runs even if the expectation fails, so the locale does not leak into other tests.
    onTestFinished(() => setTranslationBundlesContainer(undefined));
    expect(joinShortcutLabels("k", "LTR", "other")).toBe("K");
  });

  it("mirrors the direction words in a right-to-left page", () => {
    expect(joinShortcutLabels(withAlt("previous"), "RTL", "other")).toBe("Alt+Right");
    expect(toKeyEventPattern("next", "RTL", "other").key).toBe("ArrowLeft");
  });
});

describe("matching", () => {
  // "A" without Shift stands for Caps Lock and still matches "a". Shift with "!" matches Shift+1
  // through the US layout, whereas "+" does not match Shift+"=", because the number pad types it
  // without Shift.
  it.each<[KeyPress, PressedKey, boolean]>([
    ["a", pressed("a"), true],
    ["a", pressed("A"), true],
    ["a", pressed("A", SHIFT), false],
    ["a", pressed("a", { altKey: true }), false],
    ["A", pressed("A", SHIFT), true],
    [withShift("a"), pressed("A", SHIFT), true],
    [withShift("1"), pressed("!", SHIFT), true],
    ["+", pressed("+"), true],
    ["+", pressed("+", SHIFT), false],
    [withShift("="), pressed("+", SHIFT), false],
    ["/", pressed("/", SHIFT), true],
    ["Shift", pressed("Shift", SHIFT), true],
    ["Command", pressed("Control", { ctrlKey: true }), true],
    ["Escape", pressed("Escape", SHIFT), false],
    [withCommand("c"), CYRILLIC_COPY, true],
  ])("%j against %j: %s", (press, event, matches) => {
    expect(matchesKeyPattern(event, toKeyEventPattern(press, "LTR", "other"))).toBe(matches);
  });

  it("goes by the typed character alone when the pattern depends on the layout", () => {
    expect(matchesKeyPattern(CYRILLIC_COPY, { key: "c", ctrlKey: true, layoutIndependent: false })).toBe(
      false,
    );
  });

  it("tells Command from Control on Apple devices", () => {
    // Here the pattern asks for `metaKey` and for no `ctrlKey`, so holding Control fails on both
    // flags.
    const save = toKeyEventPattern(withCommand("s"), "LTR", "apple");
    expect(matchesKeyPattern(pressed("s", { metaKey: true }), save)).toBe(true);
    expect(matchesKeyPattern(pressed("s", { ctrlKey: true }), save)).toBe(false);
  });
});
