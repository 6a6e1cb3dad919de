import { useMemo } from "react";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import {
  type KeyboardShortcut,
  useKeyboardShortcuts,
} from "#ui/base/interaction/key_combinations/use_keyboard_shortcuts.ts";

const OWN_KEYS = { Escape: "onClose", ArrowLeft: "onPrevious", ArrowRight: "onNext" } as const;

export interface DialogKeyProps {
  /** Asks to close. Without it the user cannot dismiss the dialog. */
  onClose?: () => void;
  /** Shows a button beside the dialog, and takes the left arrow key. */
  onPrevious?: () => void;
  onNext?: () => void;
  /** Any for the dialog's own keys are dropped. */
  keyBindings?: readonly KeyboardShortcut[];
}

export function useDialogKeys({ keyBindings, ...handlers }: DialogKeyProps) {
  const onKey = useStableCallback((name: keyof typeof handlers, event: KeyboardEvent) => {
    const handler = handlers[name];
    // Escape in a dialog that cannot be dismissed must not take it away with the dialog below.
    if (handler || name === "onClose") event.stopPropagation();
    if (handler) event.preventDefault();
    handler?.();
  });

  const shortcuts = useMemo(() => {
    const isFree = ([key]: KeyboardShortcut) => typeof key !== "string" || !(key in OWN_KEYS);
    const own = Object.entries(OWN_KEYS).map(
      ([key, name]): KeyboardShortcut => [key, (event) => onKey(name, event)],
    );
    return [...(keyBindings ?? []).filter(isFree), ...own];
  }, [keyBindings, onKey]);

  return useKeyboardShortcuts(shortcuts);
}
