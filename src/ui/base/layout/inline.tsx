/*
 * Lays items out in a wrapping row that can collapse into a stack. The children are flattened
 * first, so that items inside fragments get their own wrapper and spacing as well. One function
 * computes the styles of the list and of its items together, because alignment passes from the one
 * to the other when the layout collapses.
 */
import * as stylex from "@stylexjs/stylex";
import { cloneElement, isValidElement } from "react";
import { kitTestId } from "../provider/test_ids.ts";
import { type ResponsiveValue, withDefault } from "../responsive/responsive_value.ts";
import { htmlElementOf } from "../styles/html_elements.ts";
import { responsiveStyle } from "../styles/responsive_style.ts";
import { type SpacingToken, spacingToPixels } from "../styles/spacing.ts";
import { mergeStyleProps, type StyleList, type StyleProps } from "../styles/style_list.ts";
import { getCommonAttributes } from "./box/common_props.ts";
import { flattenChildren } from "./flatten_children.ts";
import {
  type CollapseProps,
  type ContentAlignment,
  collapseTest,
  type ItemAlignment,
  type LayoutProps,
  toFlexAlignment,
  whereCollapsed,
} from "./layout_props.ts";

/**
 * `maxWidth` keeps an item from growing wider than the list, and `minWidth: 0` lets it shrink
 * below the width of its content.
 */
const styles = stylex.create({
  wrapper: { display: "flex", flexDirection: "column", minWidth: 0 },
  list: { display: "flex", flexWrap: "wrap", justifyContent: "flex-start" },
  item: { minWidth: 0, maxWidth: "100%" },
});

export interface InlineProps extends LayoutProps, CollapseProps {
  spacing?: ResponsiveValue<SpacingToken>;
  spacingX?: ResponsiveValue<SpacingToken>;
  spacingY?: ResponsiveValue<SpacingToken>;
  align?: ResponsiveValue<ContentAlignment>;
  alignY?: ResponsiveValue<ItemAlignment>;
  /**
   * Applies only where the items form a row; stacked items are `flex` regardless.
   */
  itemDisplay?: "flex" | "block";
}

function computeInlineLayout(props: InlineProps): { list: StyleList; item: StyleList } {
  const { spacing, align, alignY, itemDisplay = "flex" } = props;
  // The same test drives the list and the items, so both switch at the same breakpoint. For
  // `align` "center", the row centres its items as a group, whereas in the stack each item
  // stretches to the full width and centres its own content.
  const isCollapsed = collapseTest(props);
  return {
    list: [
      styles.list,
      responsiveStyle("flexDirection", whereCollapsed(isCollapsed, "column", "row")),
      responsiveStyle("justifyContent", align, toFlexAlignment),
      responsiveStyle("columnGap", withDefault(props.spacingX, spacing), spacingToPixels),
      responsiveStyle("rowGap", withDefault(props.spacingY, spacing), spacingToPixels),
      responsiveStyle("alignItems", withDefault(alignY, "start"), (value, at) =>
        toFlexAlignment(isCollapsed(at) ? "stretch" : value),
      ),
    ],
    // A stacked item spans the list, and aligns its content in the list's stead.
    item: [
      styles.item,
      responsiveStyle("display", whereCollapsed(isCollapsed, "flex", itemDisplay)),
      responsiveStyle("justifyContent", align, (value, at) =>
        toFlexAlignment(isCollapsed(at) ? value : "start"),
      ),
    ],
  };
}

/** A row of items that wraps. As a "ul" or "ol" it makes each child a list item. */
export function Inline(props: InlineProps) {
  const { tagName = "div" } = props;
  const layout = computeInlineLayout(props);
  const isList = tagName === "ul" || tagName === "ol";
  // A "span" gets span wrappers inside and out, because a `div` is not valid where only phrasing
  // content may stand.
  const Wrapper = htmlElementOf(tagName === "span" ? "span" : "div");
  const List = htmlElementOf(tagName);
  const Item = isList ? htmlElementOf("li") : Wrapper;

  // The common attributes and the `ref` go to the inner list, not to the outer wrapper. A child of
  // a list that is already an `li` receives the item styles itself, since wrapping it would nest
  // one `li` directly in another. Elements keep the keys that `flattenChildren` gave them, while
  // text has none and uses its position.
  return (
    <Wrapper style={styles.wrapper} data-testid={kitTestId("inline")}>
      <List {...getCommonAttributes(props, kitTestId("inline-list"))} ref={props.ref} style={layout.list}>
        {flattenChildren(props.children).map((child, position) =>
          isList && isValidElement<StyleProps>(child) && child.type === "li" ? (
            cloneElement(child, mergeStyleProps(child.props, layout.item))
          ) : (
            <Item
              key={isValidElement(child) ? child.key : position}
              style={layout.item}
              data-testid={kitTestId("inline-item")}
            >
              {child}
            </Item>
          ),
        )}
      </List>
    </Wrapper>
  );
}

export function InlineBlock(props: Omit<InlineProps, "itemDisplay">) {
  return <Inline {...props} itemDisplay="block" />;
}
