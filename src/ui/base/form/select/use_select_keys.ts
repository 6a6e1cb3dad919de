import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { useActiveIndex } from "#ui/base/interaction/list_navigation/use_active_index.ts";

interface SelectKeysInput {
  count: number;
  isOpen: boolean;
  disabled: boolean | undefined;
  /** Where the list opens, unless an arrow key opens it. */
  selectedIndex: number;
  listTakesFocus: boolean;
  closeOnSelect: boolean | undefined;
  setOpen(open: boolean): void;
  /** Answers whether the option could be chosen. */
  choose(index: number): boolean;
}

/** The active option of a select, and what the keys do while it is open and while it is closed. */
export function useSelectKeys({ count, isOpen, setOpen, ...select }: SelectKeysInput) {
  const openingIndex = useRef<number>(undefined);

  function openAt(index: number | undefined): void {
    if (isOpen || select.disabled) return;
    openingIndex.current = index;
    setOpen(true);
  }

  function onSelect(event: KeyboardEvent, index: number): void {
    const isEnter = event.key === "Enter";
    if (!isEnter && event.target instanceof HTMLInputElement && event.target.value !== "") return;
    event.preventDefault();
    if (!isOpen) openAt(undefined);
    else if (index === -1 || (select.choose(index) && (select.closeOnSelect ?? isEnter))) setOpen(false);
  }

  function onExit(event: KeyboardEvent): void {
    if (!isOpen) return;
    // Escape must not close a dialog around the select as well, and Tab has nowhere to go from within the list.
    if (event.key === "Escape") event.stopPropagation();
    if (event.key === "Escape" || select.listTakesFocus) event.preventDefault();
    setOpen(false);
  }

  const active = useActiveIndex(count, {
    allowInEditableTargets: true,
    onNext: () => openAt(0),
    onPrevious: () => openAt(count - 1),
    onSelect,
    onExit,
  });

  const onOpened = useEffectEvent(() => {
    active.moveTo(Math.min(openingIndex.current ?? select.selectedIndex, count - 1));
    openingIndex.current = undefined;
  });
  useLayoutEffect(() => {
    if (isOpen) onOpened();
  }, [isOpen]);

  return active;
}
