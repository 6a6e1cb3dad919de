/*
 * Makes a row act as a single button until it is entered, and as a small focus trap after that.
 * The `isEntered` state switches the lock and the row's place in the Tab order together, while the
 * key handlers move the focus between the row and its controls.
 */
import { type ReactNode, useMemo, useRef, useState } from "react";
import { FocusLock } from "#ui/base/interaction/focus/focus_lock.tsx";
import { focusNextFocusable } from "#ui/base/interaction/focus/focusable_elements.ts";
import type { KeyboardShortcut } from "#ui/base/interaction/key_combinations/use_keyboard_shortcuts.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";

export interface FocusTrapItemProps {
  tabIndex?: number;
  ariaLabel?: string;
  ariaLabelledBy?: string;
  children?: ReactNode;
}

/** A row with controls of its own. Enter or Space goes into it, and Escape comes back out. */
export function FocusTrapItem({ tabIndex, ariaLabel, ariaLabelledBy, children }: FocusTrapItemProps) {
  const row = useRef<HTMLDivElement>(null);
  const [isEntered, setIsEntered] = useState(false);

  // Built once: the handlers use only the ref and the state setter, and neither goes stale.
  const keyBindings = useMemo((): KeyboardShortcut[] => {
    function enter(event: KeyboardEvent): void {
      // In a control that was reached by the pointer, these keys are the control's.
      if (!row.current || event.target !== row.current) return;
      // Keeps Space from scrolling the page.
      event.preventDefault();
      setIsEntered(true);
      focusNextFocusable(row.current);
    }
    function leave(event: KeyboardEvent): void {
      event.preventDefault();
      // From a control inside, Escape only leads back to the row. Pressed on the row itself it
      // travels on, so that something around the menu can react to it.
      if (event.target !== row.current) event.stopPropagation();
      setIsEntered(false);
      row.current?.focus();
    }
    return [
      ["Enter", enter],
      [" ", enter],
      ["Escape", leave],
    ];
  }, []);

  // While entered, the row gives up its own Tab stop, and the lock holds the focus among its
  // controls.
  return (
    <FocusLock
      ref={row}
      disabled={!isEntered}
      returnFocus={false}
      keyBindings={keyBindings}
      styles={focusRing.inside}
      containerProps={{
        role: "button",
        tabIndex: isEntered ? -1 : tabIndex,
        "aria-label": ariaLabel,
        "aria-labelledby": ariaLabelledBy,
      }}
    >
      {children}
    </FocusLock>
  );
}
