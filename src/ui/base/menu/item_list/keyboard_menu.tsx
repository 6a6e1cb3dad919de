/*
 * Turns a list of rows into one Tab stop with arrow keys inside. The rows are flattened and
 * checked, and those that can take focus become `stops`. A move finds the focused row in the DOM,
 * lets `applyListMove` choose the next stop, focuses it and remembers its row index, which then
 * becomes the Tab stop. The same moves are offered to the owner through the handle.
 */
import {
  cloneElement,
  isValidElement,
  type ReactElement,
  type Ref,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from "react";
import { checkArgument } from "#base/preconditions.ts";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { containsFocus } from "#ui/base/interaction/focus/focusable_elements.ts";
import {
  type KeyboardShortcut,
  useKeyboardShortcuts,
} from "#ui/base/interaction/key_combinations/use_keyboard_shortcuts.ts";
import { applyListMove, type ListMove } from "#ui/base/interaction/list_navigation/list_moves.ts";
import { flattenChildren } from "#ui/base/layout/flatten_children.ts";
import { ClickableItem, LinkItem } from "./action_items.tsx";
import { FocusTrapItem } from "./focus_trap_item.tsx";
import { MenuItemList, type MenuItemListProps } from "./menu_item_list.tsx";
import { DividerItem } from "./static_items.tsx";

/**
 * Rows are recognised by the component itself, so an item wrapped in another component is refused.
 */
const ROW_TYPES = new Set<unknown>([ClickableItem, LinkItem, DividerItem, FocusTrapItem]);
const MOVES: Record<string, ListMove> = {
  ArrowUp: "previous",
  ArrowDown: "next",
  Home: "first",
  End: "last",
};

type RowProps = { disabled?: boolean; tabIndex?: number };

export interface KeyboardMenuHandle {
  focusFirst(): void;
  focusLast(): void;
}

/**
 * A `FocusTrapItem` has no `disabled` prop and so can be reached in any case.
 */
const isFocusable = (row: ReactElement<RowProps>) => row.type !== DividerItem && !row.props.disabled;

/** A list that is one stop for Tab, and within which the arrow keys move focus from row to row. */
export function KeyboardMenu({
  ref,
  children,
  ...props
}: MenuItemListProps & { ref?: Ref<KeyboardMenuHandle> }) {
  // As each entry is a valid element, `MenuItemList` makes exactly one list item for it. The index
  // of a row is thus also the index of its list item in the DOM.
  const rows = flattenChildren(children).map((row) => {
    checkArgument(
      isValidElement<RowProps>(row) && ROW_TYPES.has(row.type),
      "A KeyboardMenu takes only list items",
    );
    return row;
  });
  // Row indexes, not elements: an item, a divider and another item give [0, 2].
  const stops = rows.flatMap((row, index) => (isFocusable(row) ? index : []));
  const listElement = useRef<HTMLElement>(null);
  // An index into `rows`, not into `stops`.
  const [lastVisited, setLastVisited] = useState(0);
  // Tab would pass the whole menu by if its stop were a row that takes no focus.
  const tabStop = stops.includes(lastVisited) ? lastVisited : stops[0];

  const move = useStableCallback((to: ListMove, event?: KeyboardEvent): void => {
    event?.preventDefault();
    // From the list to the list item, and from there to the row's own element, which has to be its
    // first child.
    const elements = stops.map((stop) => listElement.current?.children[stop]?.firstElementChild);
    // -1 when the focus is in none of the rows, as when the owner calls `focusFirst` from outside.
    const index = elements.findIndex((element) => element && containsFocus(element));
    applyListMove(
      to,
      event,
      { index, count: stops.length },
      {
        mode: "cycle",
        onChange: (next) => {
          const element = elements[next];
          if (element instanceof HTMLElement) element.focus();
          // With stops [0, 2], a `next` of 1 stores row 2.
          setLastVisited(stops[next] ?? 0);
        },
      },
    );
  });

  const shortcuts = useMemo(
    () => Object.entries(MOVES).map(([key, to]): KeyboardShortcut => [key, (event) => move(to, event)]),
    [move],
  );
  // The keys also work from a text field within a row, and so no longer move its caret.
  const { ref: keysRef } = useKeyboardShortcuts(shortcuts, { allowInEditableTargets: true });
  useImperativeHandle(ref, () => ({ focusFirst: () => move("first"), focusLast: () => move("last") }), [
    move,
  ]);

  // One row gets 0 and the others -1. If no row can take focus, `tabStop` is undefined and all get
  // -1.
  return (
    <MenuItemList {...props} listRef={mergeRefs<HTMLElement>(keysRef, listElement, props.listRef)}>
      {rows.map((row, index) => cloneElement(row, { tabIndex: index === tabStop ? 0 : -1 }))}
    </MenuItemList>
  );
}
