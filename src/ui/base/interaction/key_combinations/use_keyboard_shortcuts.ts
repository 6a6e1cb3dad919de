/*
 * Connects a list of shortcuts to a DOM element for as long as it is mounted. The hook's `ref`
 * stores the element in state, which makes the effect run, turn each shortcut into a key pattern
 * and add its handlers to a KeyComboListener. The component wraps the hook and passes `ref` to its
 * own element or to a render function.
 */
import { createElement, type ReactNode, useCallback, useEffect, useState } from "react";
import { type Handle, unwrapHandle } from "#ui/base/hooks/handles.ts";
import { useKitSettings } from "#ui/base/provider/kit_settings.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { type KeyPress, toKeyEventPattern } from "./key_combination.ts";
import { KeyComboListener, type KeyEventType, type KeyHandler } from "./key_listener.ts";

const KEY_EVENT_TYPES: readonly KeyEventType[] = ["keydown", "keyup", "keypress"];

export type KeyboardShortcut = readonly [
  combination: KeyPress,
  /** A lone function handles "keydown". */
  handler: KeyHandler | Partial<Record<KeyEventType, KeyHandler>>,
  options?: { layoutIndependent?: boolean },
];

interface ShortcutOptions {
  /** Also fires while the user types into a field. */
  allowInEditableTargets?: boolean;
}

interface ShortcutTarget {
  ref: (target: HTMLElement | Handle | null) => void;
  element: HTMLElement | null;
}

/** Binds shortcuts to whichever element takes `ref`. Keep the list stable: a new one binds everything anew. */
export function useKeyboardShortcuts(
  shortcuts: readonly KeyboardShortcut[],
  { allowInEditableTargets = false }: ShortcutOptions = {},
): ShortcutTarget {
  const { direction } = useKitSettings();
  const [element, setElement] = useState<HTMLElement | null>(null);
  // Stored in state, not in a ref object, so that a new element renders again and reruns the
  // effect. The stable callback keeps React from detaching and reattaching it on each render.
  const ref = useCallback<ShortcutTarget["ref"]>((target) => setElement(unwrapHandle(target)), []);

  useEffect(() => {
    if (!element) return;
    const listener = new KeyComboListener(element, { ignoreEditableTargets: !allowInEditableTargets });
    for (const [combination, handler, options] of shortcuts) {
      // The options are spread last and may be undefined, which adds nothing and leaves matching
      // independent of the layout.
      const pattern = { ...toKeyEventPattern(combination, direction), ...options };
      const handlers = typeof handler === "function" ? { keydown: handler } : handler;
      for (const type of KEY_EVENT_TYPES) {
        if (handlers[type]) listener.addListener(type, pattern, handlers[type]);
      }
    }
    // Runs before the effect is repeated and on unmount, so old handlers never fire beside new
    // ones.
    return () => listener.reset();
  }, [element, direction, allowInEditableTargets, shortcuts]);

  return { ref, element };
}

export interface KeyboardShortcutScopeProps extends ShortcutOptions {
  /**
   * Goes straight to the hook, so an array written inline would bind anew on each render.
   */
  map: readonly KeyboardShortcut[];
  /** Plain children get an element around them, which a click focuses. A function draws its own. */
  children: ReactNode | ((target: Pick<ShortcutTarget, "ref">) => ReactNode);
}

/** `useKeyboardShortcuts` as a component. */
export function KeyboardShortcutScope({ map, children, ...options }: KeyboardShortcutScopeProps) {
  const { ref } = useKeyboardShortcuts(map, options);
  // The function has to put `ref` on an element, or no shortcut is bound.
  if (typeof children === "function") return children({ ref });
  // Key events go to the focused element. An index of -1 lets a click or a script focus this one
  // without making it a Tab stop.
  const attributes = { ref, tabIndex: -1, "data-testid": kitTestId("3g4jck0") };
  return createElement(
    "div",
    { ...attributes, ...mergeStyleProps({}, focusRing.keyboardModeOnly) },
    children,
  );
}
