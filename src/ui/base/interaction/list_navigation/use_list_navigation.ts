/*
 * Binds keys to list actions and carries each one out against the index of the moment. The
 * shortcut table depends only on the direction, `homeEnd` and `perform`, so moving through the
 * list does not itself call for a new one. Moves go on to `applyListMove`, while selecting and
 * leaving go straight to the caller's handlers.
 */
import { useMemo } from "react";
import { accessModeState } from "#ui/base/a11y/access_mode_state.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { type KeyPress, withAlt, withCommand, withShift } from "../key_combinations/key_combination.ts";
import { type KeyboardShortcut, useKeyboardShortcuts } from "../key_combinations/use_keyboard_shortcuts.ts";
import { applyListMove, type ListKeyHandler, type ListMove, type ListMoveOptions } from "./list_moves.ts";

const STEP_KEYS = { vertical: ["ArrowUp", "ArrowDown"], horizontal: ["previous", "next"] } as const;

export interface ListNavigationOptions extends ListMoveOptions {
  direction?: keyof typeof STEP_KEYS;
  allowInEditableTargets?: boolean;
  /** Whether Home and End, and the arrows with Alt or Command, jump to the ends. */
  homeEnd?: boolean;
  /** Space or Enter. */
  onSelect?: ListKeyHandler;
  /** Escape or Tab. */
  onExit?: ListKeyHandler;
}

type ListAction = ListMove | "select" | "exit";

/** Turns the keys in the element that takes `ref` into moves through a list. */
export function useListNavigation(
  count: number,
  getIndex: number | (() => number),
  { direction = "vertical", homeEnd = true, ...options }: ListNavigationOptions = {},
) {
  const perform = useStableCallback((action: ListAction, event: KeyboardEvent) => {
    // A getter is asked at every key press, so `useActiveIndex` can answer from its ref before a
    // render has caught up. A plain number is as old as the render that passed it.
    const index = typeof getIndex === "function" ? getIndex() : getIndex;
    // This stands before the composition check, so `onSelect` also hears an Enter that belongs to
    // an input method and has to look at `event.isComposing` itself where that matters.
    if (action === "select") return options.onSelect?.(event, index);
    if (event.isComposing) return;
    if (action === "exit") return options.onExit?.(event, index);
    // Only moves get this far. Select and exit have returned by now with their default action
    // untouched by this function.
    event.preventDefault();
    applyListMove(action, event, { index, count }, options);
    accessModeState.setMode("keyboard");
  });

  const shortcuts = useMemo(() => {
    const [previous, next] = STEP_KEYS[direction];
    const bind = (action: ListAction, ...keys: KeyPress[]) =>
      keys.map((key): KeyboardShortcut => [key, (event) => perform(action, event)]);
    const jumps = [
      ...bind("first", "Home", withAlt(previous), withCommand(previous)),
      ...bind("last", "End", withAlt(next), withCommand(next)),
    ];
    return [
      ...bind("previous", previous),
      ...bind("next", next),
      ...bind("select", " ", "Enter"),
      ...bind("exit", "Escape", "Tab", withShift("Tab")),
      ...(homeEnd ? jumps : []),
    ];
  }, [direction, homeEnd, perform]);

  return useKeyboardShortcuts(shortcuts, options);
}
