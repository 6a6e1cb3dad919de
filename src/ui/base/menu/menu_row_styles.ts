/*
 * Builds the shared look of menu rows and their placeholders from the menu's variant, direction
 * and indent. `menuInsets` is exported apart so that a divider's label can take the same insets as
 * a plain row.
 */
import * as stylex from "@stylexjs/stylex";
import type { StyleList } from "../styles/style_list.ts";
import { radius, space, unit } from "../tokens/shape.stylex.ts";
import { isRounded, type MenuSettings } from "./menu_context.ts";

const styles = stylex.create({
  row: {
    "--iconInset": space.u0_25,
    display: "flex",
    alignItems: "center",
    columnGap: space.u1,
    width: "100%",
  },
  // An icon brings room of its own.
  withStart: { paddingInlineStart: space.u1 },
  withEnd: { paddingInlineEnd: space.u1 },
  indented: { paddingInlineStart: space.u6 },
  horizontal: { paddingBlock: 0, whiteSpace: "nowrap" },
});

const REGULAR_HEIGHT = `calc(${unit.u} * 5)`;
const COMPACT_HEIGHT = `calc(${unit.u} * 4)`;

const shapes = stylex.create({
  regular: { minHeight: REGULAR_HEIGHT, paddingBlock: space.u1 },
  compact: { minHeight: COMPACT_HEIGHT, paddingBlock: space.u0_5 },
  regularRounded: { minHeight: REGULAR_HEIGHT, paddingBlock: space.u1, borderRadius: radius.elementStandard },
  compactRounded: {
    minHeight: COMPACT_HEIGHT,
    paddingBlock: space.u0_5,
    borderRadius: radius.elementStandard,
  },
});

/** Where the text of a row, or of a divider's label, begins and ends. */
export const menuInsets = stylex.create({
  regular: { paddingInline: space.u2 },
  compact: { paddingInline: space.u2 },
  regularRounded: { paddingInline: space.u1_5 },
  compactRounded: { paddingInline: space.u1_25 },
});

/**
 * Later entries override earlier ones, so the order counts. A `regularRounded` row with a start
 * decoration goes from `u1_5` of start padding to `u1`, and `indent` then makes it `u6`, while the
 * end keeps `u1_5`. `horizontal` comes last to clear the block padding that `shapes` set. In
 * variants that are not rounded, decorations leave the insets as they are.
 */
export function menuRowStyles(
  { variant, indent, direction }: Pick<MenuSettings, "variant"> & Partial<MenuSettings>,
  decorations: { hasStart?: boolean; hasEnd?: boolean } = {},
): StyleList {
  return [
    styles.row,
    shapes[variant],
    menuInsets[variant],
    isRounded(variant) && [decorations.hasStart && styles.withStart, decorations.hasEnd && styles.withEnd],
    indent && styles.indented,
    direction === "horizontal" && styles.horizontal,
  ];
}
