/*
 * Gives menus their two pressable rows, a button and a link. Both pass their props through
 * `getRowProps`, which adapts them for the pressable element, and then draw the same content and
 * end from the same props. `MenuItemList` reads some of these props as well, such as `listItemId`,
 * and sets them on the list item around the row.
 */
import type { Ref } from "react";
import type { ElementHandle } from "#ui/base/hooks/handles.ts";
import { PressableAnchor, PressableButton } from "#ui/base/interaction/pressable/pressable_elements.tsx";
import type { PressProps } from "#ui/base/interaction/pressable/pressable_props.ts";
import { NewTabHint, relFor } from "#ui/base/link/new_tab_hint.tsx";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import { itemRowStyles, RowContent, type RowContentProps, RowEnd, type RowEndProps } from "./row_content.tsx";

export interface ActionItemProps extends Omit<PressProps, "ref">, RowContentProps, RowEndProps {
  itemRef?: Ref<ElementHandle>;
  /** The id of the list item around the row. */
  listItemId?: string;
}

/**
 * Spread after the row's own props, so it also overrides a `tabIndex` of 0 from the surrounding
 * list.
 */
const NOT_WHILE_DISABLED = { tabIndex: -1, onMouseEnter: undefined, onMouseLeave: undefined };

/**
 * `checked` marks the row as active only in the two checkable roles. In other roles it still draws
 * the check mark, through `RowEnd`.
 */
function getRowProps(props: ActionItemProps) {
  const isCheckable = props.role === "menuitemcheckbox" || props.role === "menuitemradio";
  return {
    ...props,
    ...(props.disabled && NOT_WHILE_DISABLED),
    ref: props.itemRef,
    // It is the list item around the row that is the option.
    ariaSelected: undefined,
    tone: "tertiary" as const,
    active: isCheckable ? props.checked : undefined,
    styles: [itemRowStyles, focusRing.inside, props.styles],
  };
}

/**
 * A given `ariaExpanded` of false still makes the button expandable, just not pressed. Only
 * undefined, with no `ariaHasPopup` either, makes it a plain button.
 */
export function ClickableItem({ ariaExpanded, ...props }: ActionItemProps & { ariaExpanded?: boolean }) {
  return (
    <PressableButton
      {...getRowProps(props)}
      expandable={ariaExpanded !== undefined || props.ariaHasPopup !== undefined}
      pressed={ariaExpanded}
    >
      <RowContent {...props} />
      <RowEnd {...props} />
    </PressableButton>
  );
}

export function LinkItem({ href, target, ...props }: ActionItemProps & { href: string; target?: string }) {
  return (
    <PressableAnchor {...getRowProps(props)} href={href} target={target} rel={relFor(target, undefined)}>
      <RowContent {...props} />
      <RowEnd {...props} />
      <NewTabHint target={target} />
    </PressableAnchor>
  );
}
