/*
 * Computes the styles for a row of columns and for each column in it. Both sides must agree on the
 * gutter: the container's negative start margin cancels the start padding of the first column.
 * Each responsive value is mapped together with its breakpoint, so a single property can yield one
 * result in the row and another in the stack.
 */
import * as stylex from "@stylexjs/stylex";
import { type MapValue, type ResponsiveValue, withDefault } from "../responsive/responsive_value.ts";
import { responsiveStyle } from "../styles/responsive_style.ts";
import { type SpacingToken, spacingToPixels } from "../styles/spacing.ts";
import type { StyleList } from "../styles/style_list.ts";
import {
  type CollapseProps,
  type ContentAlignment,
  type IsCollapsed,
  type ItemAlignment,
  type LayoutModel,
  toFlexAlignment,
  whereCollapsed,
} from "./layout_props.ts";

/**
 * `minWidth: 0` lets a column become narrower than its content, so long text cannot push its
 * neighbours out of the row.
 */
const styles = stylex.create({
  columns: { display: "flex", alignItems: "stretch", justifyContent: "flex-start" },
  inflexible: { flexGrow: 0, flexShrink: 0 },
  column: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
});

/** What a column needs to know of the columns around it. */
export interface ColumnsSettings {
  isCollapsed: IsCollapsed;
  spacing?: ResponsiveValue<SpacingToken>;
  align?: ResponsiveValue<ContentAlignment>;
}

export interface ColumnsLayoutProps extends CollapseProps, Omit<ColumnsSettings, "isCollapsed"> {
  alignY?: ResponsiveValue<ItemAlignment>;
  height?: ResponsiveValue<"full" | "unset">;
  reversed?: boolean;
}

/** "containedContent" is as wide as its content, but gives way when room is short. */
export type ColumnWidth = "fluid" | "content" | "containedContent" | `${number}/${number}`;

/** Columns that can collapse are reversed by style, so that their stack keeps the order of the source. */
export function reversesByStyle({ reversed, collapsed, collapseBelow }: ColumnsLayoutProps): boolean {
  // `collapseBelow` alone is enough, even at widths where the columns stand side by side. The row
  // then uses `row-reverse`, and the stack uses plain `column`.
  return Boolean(reversed && (collapsed || collapseBelow));
}

/** The gutters are each column's padding at its start, of which a negative margin takes back the first. */
export function computeColumnsLayout(
  props: ColumnsLayoutProps,
  isCollapsed: IsCollapsed,
  layoutModel: LayoutModel,
): StyleList {
  const { height } = props;
  // In a flex parent, "full" height means growing and shrinking with the room there is, so both
  // factors become 1. Any other value keeps them at 0.
  const flexFactor = (value: string) => (value === "full" ? "1" : "0");
  return [
    styles.columns,
    responsiveStyle("justifyContent", props.align, toFlexAlignment),
    responsiveStyle("alignItems", props.alignY, toFlexAlignment),
    layoutModel === "flexbox"
      ? [
          styles.inflexible,
          responsiveStyle("flexGrow", height, flexFactor),
          responsiveStyle("flexShrink", height, flexFactor, "unset"),
        ]
      : responsiveStyle("height", height, (value) => (value === "full" ? "100%" : "unset")),
    responsiveStyle(
      "flexDirection",
      whereCollapsed(isCollapsed, "column", reversesByStyle(props) ? "row-reverse" : "row"),
    ),
    responsiveStyle("marginInlineStart", props.spacing, (token, at) =>
      isCollapsed(at) || token === "0" ? "0" : `-${spacingToPixels(token)}`,
    ),
  ];
}

/**
 * "1/4" becomes "25%". A fluid column starts from nothing and grows, so fluid columns share
 * equally what the others leave over.
 */
function flexBasisOf(width: ColumnWidth): string {
  if (width === "fluid") return "0%";
  if (width === "content" || width === "containedContent") return "auto";
  const [numerator, denominator] = width.split("/");
  return `${(Number(numerator) / Number(denominator)) * 100}%`;
}

export function computeColumnLayout(
  width: ResponsiveValue<ColumnWidth> | undefined,
  display: "flex" | "block",
  { isCollapsed, spacing, align }: ColumnsSettings,
): StyleList {
  // Wraps a mapping so that it holds only in the row. With `width` "1/4", the flex basis is "25%"
  // at breakpoints in the row and "auto" at collapsed ones.
  function inRow<T>(mapValue: (value: T) => string, stacked: string): MapValue<T> {
    return (value, at) => (isCollapsed(at) ? stacked : mapValue(value));
  }
  // When collapsed, the gutter moves from the start of the column to its top. The column also
  // becomes a full-width flex row, so that `align` can still place its content horizontally, which
  // the container's `justifyContent` no longer does once its main axis is vertical.
  return [
    styles.column,
    responsiveStyle("paddingInlineStart", spacing, inRow(spacingToPixels, "0")),
    responsiveStyle("paddingBlockStart", spacing, (token, at) =>
      isCollapsed(at) ? spacingToPixels(token) : "0",
    ),
    responsiveStyle("justifyContent", withDefault(align, "start"), (value, at) =>
      isCollapsed(at) ? toFlexAlignment(value) : "normal",
    ),
    responsiveStyle(
      "flexGrow",
      width,
      inRow((value) => (value === "fluid" ? "1" : "0"), "0"),
    ),
    responsiveStyle(
      "flexShrink",
      width,
      inRow((value) => (value === "fluid" || value === "containedContent" ? "1" : "0"), "0"),
    ),
    responsiveStyle("flexBasis", width, inRow(flexBasisOf, "auto")),
    responsiveStyle("display", whereCollapsed(isCollapsed, "flex", display)),
    responsiveStyle("flexDirection", whereCollapsed(isCollapsed, "row", "column")),
    responsiveStyle("width", whereCollapsed(isCollapsed, "100%", "auto")),
  ];
}
