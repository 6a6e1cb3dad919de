/*
 * Lays out menu rows as a semantic list. Each child is put in a list item, whose role, id and
 * class depend on which component the child is; `getListItemAttributes` makes that choice from the
 * child's type and props. Keyboard movement is not handled here but in `KeyboardMenu`, which
 * builds on this list and depends on the row being the first element of its list item.
 */
import * as stylex from "@stylexjs/stylex";
import {
  type AriaRole,
  Children,
  isValidElement,
  type LiHTMLAttributes,
  type MouseEventHandler,
  type ReactNode,
  type Ref,
} from "react";
import { type CommonProps, getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";
import { StyledElement } from "#ui/base/styles/styled_element.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { type ActionItemProps, ClickableItem, LinkItem } from "./action_items.tsx";
import { DividerItem, MenuSection, MenuSeparator, MenuTitle } from "./static_items.tsx";

/**
 * `flow` undoes the two rules that make the list scroll: the height limit and the overflow.
 */
const styles = stylex.create({
  list: {
    maxHeight: "100%",
    margin: 0,
    paddingBlock: space.u1,
    paddingInline: 0,
    overflowY: "auto",
    listStyleType: "none",
  },
  flow: { maxHeight: "none", overflowY: "visible" },
});

export interface MenuItemListProps extends CommonProps, StyleProps {
  tagName?: "ul" | "ol" | "menu";
  /**
   * For the list element itself. The rows have their own.
   */
  tabIndex?: number;
  /** "flow" grows with its rows, where the list would otherwise scroll. */
  layout?: "flow";
  /** The role of the list item around each row. */
  itemRole?: AriaRole;
  /** For the list items around dividers, sections and titles. */
  rowClassName?: string;
  onMouseMove?: MouseEventHandler<HTMLElement>;
  listRef?: Ref<HTMLElement>;
  children?: ReactNode;
}

/**
 * Looks only at the element that was passed in. A component that renders a `ClickableItem` falls
 * under the default, and its `listItemId` and selection don't reach the list item.
 */
function getListItemAttributes(
  row: ReactNode,
  { itemRole, rowClassName }: MenuItemListProps,
): LiHTMLAttributes<HTMLElement> {
  // Text and numbers are rows too, though they have no type to look at.
  if (!isValidElement<ActionItemProps>(row)) return { role: itemRole };
  switch (row.type) {
    // The role "none" keeps a separator from being counted as an item of the list.
    case MenuSeparator:
      return { role: "none" };
    case MenuSection:
      return { role: "none", className: rowClassName };
    case DividerItem:
    case MenuTitle:
      return { role: itemRole, className: rowClassName };
    case ClickableItem:
    case LinkItem: {
      // The selection belongs on the element with the "option" role, which is the list item.
      // `checked` comes first, and since `??` passes over only null and undefined, a `checked` of
      // false wins over an `ariaSelected` of true.
      const { listItemId, checked, ariaSelected } = row.props;
      return {
        role: itemRole,
        id: listItemId,
        "aria-selected": itemRole === "option" ? (checked ?? ariaSelected) : undefined,
      };
    }
    default:
      return { role: itemRole };
  }
}

/** A list that wraps each of its rows in a list item. */
export function MenuItemList({ tagName = "ul", ...props }: MenuItemListProps) {
  // `Children.map` hands over null for undefined and booleans, so a child like `isOpen && row`
  // leaves no empty list item behind. A fragment counts as one child and gets a single list item
  // for all that is in it.
  return (
    <StyledElement
      {...getCommonAttributes(props)}
      tagName={tagName}
      ref={props.listRef}
      tabIndex={props.tabIndex}
      onMouseMove={props.onMouseMove}
      className={props.className}
      style={props.style}
      styles={[styles.list, focusRing.keyboardModeOnly, props.layout === "flow" && styles.flow, props.styles]}
    >
      {Children.map(
        props.children,
        (row) => row !== null && <li {...getListItemAttributes(row, props)}>{row}</li>,
      )}
    </StyledElement>
  );
}
