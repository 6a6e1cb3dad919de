/*
 * Lays children out in a CSS grid that fills its parent's width. The fixed grid style comes first,
 * and the responsive properties after it refine gaps, tracks and alignment, with `spacing` as the
 * fallback for both axes.
 */
import * as stylex from "@stylexjs/stylex";
import type { ResponsiveValue } from "../responsive/responsive_value.ts";
import { htmlElementOf } from "../styles/html_elements.ts";
import { responsiveStyle } from "../styles/responsive_style.ts";
import { type SpacingToken, spacingToPixels } from "../styles/spacing.ts";
import { getCommonAttributes } from "./box/common_props.ts";
import type { ItemAlignment, LayoutProps } from "./layout_props.ts";

const styles = stylex.create({
  grid: { display: "grid", alignItems: "stretch", width: "100%" },
});

/**
 * With "equal", rows share the free height evenly, so in a grid of automatic height each is as
 * tall as the tallest.
 */
const ROW_HEIGHTS = { auto: "auto", equal: "1fr" };

export interface GridProps extends LayoutProps {
  spacing?: ResponsiveValue<SpacingToken>;
  spacingX?: ResponsiveValue<SpacingToken>;
  spacingY?: ResponsiveValue<SpacingToken>;
  /**
   * 3 gives `repeat(3, minmax(0, 1fr))`. The minimum of 0 keeps the columns equal even when the
   * content of one is wider than its share.
   */
  columns?: ResponsiveValue<number>;
  autoRows?: ResponsiveValue<keyof typeof ROW_HEIGHTS>;
  alignX?: ResponsiveValue<ItemAlignment>;
  alignY?: ResponsiveValue<ItemAlignment>;
}

/** Columns of equal width, filled row by row. */
export function Grid(props: GridProps) {
  const Element = htmlElementOf(props.tagName);
  return (
    <Element
      {...getCommonAttributes(props)}
      ref={props.ref}
      style={[
        styles.grid,
        responsiveStyle("gap", props.spacing, spacingToPixels),
        responsiveStyle("columnGap", props.spacingX, spacingToPixels, props.spacing),
        responsiveStyle("rowGap", props.spacingY, spacingToPixels, props.spacing),
        responsiveStyle("gridTemplateColumns", props.columns, (count) => `repeat(${count}, minmax(0, 1fr))`),
        responsiveStyle("gridAutoRows", props.autoRows, (rows) => ROW_HEIGHTS[rows]),
        responsiveStyle("justifyItems", props.alignX),
        responsiveStyle("alignItems", props.alignY),
      ]}
    >
      {props.children}
    </Element>
  );
}
