/*
 * Stacks children in one column with an optional responsive gap and cross-axis alignment, once
 * with flexbox and once with grid. Both forms take their element from `tagName`, turn the
 * remaining layout properties into attributes, and list the responsive styles after the fixed
 * ones, so that a given `align` replaces the flex form's "stretch". They differ in the ref: the
 * flex form hands out a layout handle, the grid form the element itself.
 */
import * as stylex from "@stylexjs/stylex";
import { createLayoutHandle, type LayoutHandle } from "../hooks/handles.ts";
import { useHandleRef } from "../hooks/use_handle_ref.ts";
import { kitTestId } from "../provider/test_ids.ts";
import type { ResponsiveValue } from "../responsive/responsive_value.ts";
import { htmlElementOf } from "../styles/html_elements.ts";
import { responsiveStyle } from "../styles/responsive_style.ts";
import { type SpacingToken, spacingToPixels } from "../styles/spacing.ts";
import { getCommonAttributes } from "./box/common_props.ts";
import { type LayoutProps, toFlexAlignment } from "./layout_props.ts";

/**
 * The zero minimum lets the column become narrower than its content. With a bare `1fr`, a long
 * word or a wide child could push the grid beyond its parent.
 */
const styles = stylex.create({
  flex: { display: "flex", flexDirection: "column", alignItems: "stretch", width: "100%" },
  grid: { display: "grid", gridTemplateColumns: "minmax(0, 1fr)", width: "100%" },
});

export interface RowsProps<Target = LayoutHandle> extends LayoutProps<Target> {
  spacing?: ResponsiveValue<SpacingToken>;
  align?: ResponsiveValue<"start" | "center" | "end" | "stretch">;
}

/** A vertical stack. */
export function Rows({ children, spacing, align, tagName, ref, ...common }: RowsProps) {
  const Element = htmlElementOf(tagName);
  return (
    <Element
      {...getCommonAttributes(common)}
      ref={useHandleRef(ref, createLayoutHandle)}
      style={[
        styles.flex,
        responsiveStyle("rowGap", spacing, spacingToPixels),
        responsiveStyle("alignItems", align, toFlexAlignment),
      ]}
    >
      {children}
    </Element>
  );
}

/** A vertical stack as a grid of one column, whose rows never shrink. */
export function WebRows({ children, spacing, align, tagName, ref, ...common }: RowsProps<HTMLElement>) {
  const Element = htmlElementOf(tagName);
  // Alignment across a grid column is `justifyItems`, which accepts the values of `align` as they
  // are, so no converter is passed here.
  return (
    <Element
      {...getCommonAttributes(common, kitTestId("rows"))}
      ref={ref}
      style={[
        styles.grid,
        responsiveStyle("rowGap", spacing, spacingToPixels),
        responsiveStyle("justifyItems", align),
      ]}
    >
      {children}
    </Element>
  );
}
