/*
 * Turns the layout and paint properties of a box into one ordered list of styles. Fixed choices
 * are looked up by property value in the StyleX tables, while values that may vary by breakpoint
 * go through `responsiveStyle`. The keys of the tables double as the property types, so a new key
 * in a table widens what callers may pass. Order carries meaning, since StyleX lets a later entry
 * win over an earlier one that sets the same property: the reset in `base` comes first, and
 * narrower properties follow broader ones.
 */
import * as stylex from "@stylexjs/stylex";
import type { CSSProperties } from "react";
import {
  type CompleteResponsiveValue,
  type ResponsiveValue,
  withDefault,
} from "#ui/base/responsive/responsive_value.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import { type RadiusToken, radiusValues } from "#ui/base/styles/radius.ts";
import { responsiveStyle } from "#ui/base/styles/responsive_style.ts";
import { type SpacingToken, spacingToPixels } from "#ui/base/styles/spacing.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { unit } from "#ui/base/tokens/shape.stylex.ts";
import {
  backgrounds,
  borders,
  bottomBorders,
  endBorders,
  shadows,
  startBorders,
  textColors,
  topBorders,
} from "./box_paint.ts";

/**
 * `base` clears the browser's own margin, padding and list markers, so that any tag can serve as a
 * box. It also sets a solid border of zero width, so a border shows as soon as a later style gives
 * it a width. `start` and `end` use logical insets and so swap sides in right-to-left text.
 */
const styles = stylex.create({
  base: {
    margin: 0,
    padding: 0,
    borderStyle: "solid",
    borderWidth: 0,
    backgroundColor: "transparent",
    listStyleType: "none",
  },
  flex: { display: "flex" },
  column: { flexDirection: "column" },
  inset: { inset: 0 },
  top: { top: 0 },
  bottom: { bottom: 0 },
  start: { insetInlineStart: 0 },
  end: { insetInlineEnd: 0 },
  fullWidth: { width: "100%" },
  fullHeight: { height: "100%" },
});

/**
 * Used when `display` is anything but the plain string "flex". Its keys must match those of
 * `flexAlignItems`, because `getBoxStyles` indexes either table with the same property.
 */
const alignItems = stylex.create({
  stretch: { alignItems: "stretch" },
  center: { alignItems: "center" },
  start: { alignItems: "start" },
  end: { alignItems: "end" },
});

/**
 * The `flex-start` and `flex-end` keywords follow the direction of the flex container, including a
 * reversed one, whereas `start` and `end` follow the writing direction.
 */
const flexAlignItems = stylex.create({
  stretch: { alignItems: "stretch" },
  center: { alignItems: "center" },
  start: { alignItems: "flex-start" },
  end: { alignItems: "flex-end" },
});

const justifyContent = stylex.create({
  normal: { justifyContent: "normal" },
  center: { justifyContent: "center" },
  start: { justifyContent: "start" },
  end: { justifyContent: "end" },
  spaceBetween: { justifyContent: "space-between" },
});

const flexJustifyContent = stylex.create({
  normal: { justifyContent: "normal" },
  center: { justifyContent: "center" },
  start: { justifyContent: "flex-start" },
  end: { justifyContent: "flex-end" },
  spaceBetween: { justifyContent: "space-between" },
});

const alignSelf = stylex.create({
  stretch: { alignSelf: "stretch" },
  center: { alignSelf: "center" },
  start: { alignSelf: "flex-start" },
  end: { alignSelf: "flex-end" },
});

/**
 * Sets the same CSS property as `alignSelf` but with the keywords that suit a grid item. It comes
 * later in the list, so with `alignSelf` "center" and `gridAlignSelf` "end" the box ends up at
 * `end`.
 */
const gridAlignSelf = stylex.create({
  stretch: { alignSelf: "stretch" },
  center: { alignSelf: "center" },
  start: { alignSelf: "start" },
  end: { alignSelf: "end" },
});

/**
 * All three start from the size of the content: `initial` may shrink but not grow, `auto` may do
 * both, and `none` does neither.
 */
const flexes = stylex.create({
  initial: { flex: "0 1 auto" },
  auto: { flex: "1 1 auto" },
  none: { flex: "0 0 auto" },
});

const flexWraps = stylex.create({
  noWrap: { flexWrap: "nowrap" },
  wrap: { flexWrap: "wrap" },
});

/**
 * `static` is left empty because it is the CSS initial value. It adds no declaration, so it does
 * not undo a position that another style has set.
 */
const positions = stylex.create({
  static: {},
  relative: { position: "relative" },
  absolute: { position: "absolute" },
  sticky: { position: "sticky" },
});

/**
 * A flex item does not normally shrink below the minimum width of its content. The "0" entry lifts
 * that limit, which text needs before it can be truncated inside a row.
 */
const minWidths = stylex.create({
  "0": { minWidth: 0 },
  minTouchableArea: { minWidth: unit.minTouchableArea },
});

const minHeights = stylex.create({
  "0": { minHeight: 0 },
  minTouchableArea: { minHeight: unit.minTouchableArea },
});

export type BoxBackground = keyof typeof backgrounds;
export type BoxColor = keyof typeof textColors;
export type BoxBorder = keyof typeof borders;
export type BoxShadow = keyof typeof shadows;
type Spacing = ResponsiveValue<SpacingToken>;
/**
 * "0" is a string and therefore truthy, so it passes the `props.minWidth &&` check in
 * `getBoxStyles`. The number 0 would be skipped there.
 */
type MinSize = "0" | "minTouchableArea";

export interface BoxStyleProps {
  display?: CompleteResponsiveValue<NonNullable<CSSProperties["display"]>>;
  flexDirection?: CompleteResponsiveValue<NonNullable<CSSProperties["flexDirection"]>>;
  flexWrap?: keyof typeof flexWraps;
  flex?: keyof typeof flexes;
  alignItems?: keyof typeof alignItems;
  justifyContent?: keyof typeof justifyContent;
  alignSelf?: keyof typeof alignSelf;
  gridAlignSelf?: keyof typeof gridAlignSelf;
  /**
   * `rowGap` and `columnGap` are each resolved with `gap` as their fallback, and come after it in
   * the list.
   */
  gap?: Spacing;
  rowGap?: Spacing;
  columnGap?: Spacing;
  /**
   * Padding narrows in three steps: `padding` for all sides, `paddingX` and `paddingY` for an
   * axis, and the last four for a single side. Each step is given the broader one as its fallback.
   */
  padding?: Spacing;
  paddingX?: Spacing;
  paddingY?: Spacing;
  paddingTop?: Spacing;
  paddingBottom?: Spacing;
  paddingStart?: Spacing;
  paddingEnd?: Spacing;
  background?: BoxBackground;
  /** By default the colour that goes with the background. */
  color?: BoxColor;
  border?: BoxBorder;
  borderTop?: BoxBorder;
  borderBottom?: BoxBorder;
  borderStart?: BoxBorder;
  borderEnd?: BoxBorder;
  borderRadius?: ResponsiveValue<RadiusToken>;
  shadow?: BoxShadow;
  position?: keyof typeof positions;
  inset?: "0";
  top?: "0";
  bottom?: "0";
  start?: "0";
  end?: "0";
  width?: "full";
  height?: "full";
  minWidth?: MinSize;
  minHeight?: MinSize;
}

/** The styles that a box's properties name, for boxes and for components that take the same properties. */
export function getBoxStyles(props: BoxStyleProps): StyleList {
  // Only the plain string "flex" counts. With it, `alignItems` "start" becomes `flex-start`; with
  // "grid", "inline-flex" or a value that varies by breakpoint, it becomes `start`.
  const isFlex = props.display === "flex";
  // The axis values are worked out first because the single sides fall back on them rather than on
  // `padding` directly. Without this step, `paddingStart` would pass over a `paddingX` that the
  // caller has set.
  const paddingX = withDefault(props.paddingX, props.padding);
  const paddingY = withDefault(props.paddingY, props.padding);
  // Entries for absent properties are `undefined` or `false`, so whatever consumes the list has to
  // accept those. The borders of single sides follow `border`, so that one side can differ from
  // the rest.
  return [
    styles.base,
    focusRing.keyboardModeOnly,
    props.inset === "0" && styles.inset,
    props.top === "0" && styles.top,
    props.bottom === "0" && styles.bottom,
    props.start === "0" && styles.start,
    props.end === "0" && styles.end,
    props.width === "full" && styles.fullWidth,
    props.height === "full" && styles.fullHeight,
    props.alignItems && (isFlex ? flexAlignItems : alignItems)[props.alignItems],
    props.justifyContent && (isFlex ? flexJustifyContent : justifyContent)[props.justifyContent],
    props.alignSelf && alignSelf[props.alignSelf],
    props.gridAlignSelf && gridAlignSelf[props.gridAlignSelf],
    props.flex && flexes[props.flex],
    props.flexWrap && flexWraps[props.flexWrap],
    props.minWidth && minWidths[props.minWidth],
    props.minHeight && minHeights[props.minHeight],
    props.position && positions[props.position],
    props.background && backgrounds[props.background],
    props.color && textColors[props.color],
    props.border && borders[props.border],
    props.borderTop && topBorders[props.borderTop],
    props.borderBottom && bottomBorders[props.borderBottom],
    props.borderStart && startBorders[props.borderStart],
    props.borderEnd && endBorders[props.borderEnd],
    props.shadow && shadows[props.shadow],
    // Most boxes are flex columns, which are spared an inline style.
    isFlex ? styles.flex : responsiveStyle("display", props.display),
    props.flexDirection === "column" ? styles.column : responsiveStyle("flexDirection", props.flexDirection),
    responsiveStyle("borderRadius", props.borderRadius, (token) => radiusValues[token]),
    responsiveStyle("gap", props.gap, spacingToPixels),
    responsiveStyle("rowGap", props.rowGap, spacingToPixels, props.gap),
    responsiveStyle("columnGap", props.columnGap, spacingToPixels, props.gap),
    responsiveStyle("padding", props.padding, spacingToPixels),
    responsiveStyle("paddingInline", props.paddingX, spacingToPixels, props.padding),
    responsiveStyle("paddingBlock", props.paddingY, spacingToPixels, props.padding),
    responsiveStyle("paddingBlockStart", props.paddingTop, spacingToPixels, paddingY),
    responsiveStyle("paddingBlockEnd", props.paddingBottom, spacingToPixels, paddingY),
    responsiveStyle("paddingInlineStart", props.paddingStart, spacingToPixels, paddingX),
    responsiveStyle("paddingInlineEnd", props.paddingEnd, spacingToPixels, paddingX),
  ];
}
