/*
 * Takes a key press or release through the places that may claim it: an open popup menu, the
 * application's listener, the focused page and last the application menu. Each step runs only if
 * the one before has not kept the key, so the page's answer must be awaited before a menu item is
 * chosen.
 */
import { ignoreIfGone } from "../chromium/connection.ts";
import type { WebContents } from "../contents/web_contents.ts";
import { callApplication, fire } from "../emitter.ts";
import { matchesAccelerator, virtualKeyOf } from "../menus/accelerator.ts";
import { itemsOf, menus } from "../menus/menu.ts";
import { ROLES } from "../menus/roles.ts";
import { isMac } from "../settings.ts";
import type { BaseWindow } from "../windows/base_window.ts";
import type { KeyInput, Modifier } from "./messages.ts";

const MODIFIER_BITS = { alt: 1, control: 2, meta: 4, shift: 8 };

/**
 * Combines the bits with OR, so a repeated modifier changes nothing: alt and shift give 1 | 8 = 9,
 * and an empty list gives 0.
 */
export function modifierMask(modifiers: readonly Modifier[] = []): number {
  return modifiers.reduce((mask, modifier) => mask | MODIFIER_BITS[modifier], 0);
}

/** True when the application or the page has kept the key for itself. */
async function offerToPage(
  contents: WebContents,
  { type, key, code, modifiers }: KeyInput,
): Promise<boolean> {
  // The modifiers are copied, so a listener that alters its list does not alter the caller's
  // input.
  const input: Electron.Input = {
    type: type === "down" ? "keyDown" : "keyUp",
    key,
    code,
    modifiers: [...modifiers],
    shift: modifiers.includes("shift"),
    control: modifiers.includes("control"),
    alt: modifiers.includes("alt"),
    meta: modifiers.includes("meta"),
    isAutoRepeat: false,
    isComposing: false,
    location: code.startsWith("Numpad") ? 3 : 0,
  };
  // The application, too, hears of a key through the page's process.
  if (contents.page.isCrashed) return false;
  if (!fire(contents, "before-input-event", input)) return true;

  const types = type === "down" && !input.control && !input.meta;
  // A key of one character is its own text, so "a" types "a", while "ArrowLeft" has none and goes
  // out as "rawKeyDown".
  const text = types ? (key === "Enter" ? "\r" : /^.$/u.exec(key)?.[0]) : undefined;
  await contents.page
    .send("Input.dispatchKeyEvent", {
      type: type === "up" ? "keyUp" : text ? "keyDown" : "rawKeyDown",
      key,
      code,
      text,
      modifiers: modifierMask(modifiers),
      windowsVirtualKeyCode: virtualKeyOf(code),
    })
    .catch(ignoreIfGone);
  // Asked only after the dispatch has been answered. A release is never reported as kept here.
  return type === "down" && contents.worlds.didPageKeepLastKey();
}

/** A key goes to the application's listener, then to the focused page, then to the application menu. */
export async function sendKey(window: BaseWindow | undefined, input: KeyInput): Promise<void> {
  // An open popup menu takes every key, and only Escape has an effect.
  if (menus.popup) {
    if (input.key === "Escape") menus.closePopup();
    return;
  }
  const contents = window?.focusedContents();
  // A release still reaches the page, but it never chooses a menu item.
  if ((contents && (await offerToPage(contents, input))) || input.type === "up") return;

  const item = itemsOf(menus.application).find(
    ({ enabled, accelerator, registerAccelerator, role = "" }) =>
      enabled &&
      accelerator &&
      // On Windows the page has done the editing already.
      (isMac || (registerAccelerator && !ROLES[role]?.edits)) &&
      matchesAccelerator(input, accelerator),
  );
  callApplication(() => item?.click({ triggeredByAccelerator: true }));
}
