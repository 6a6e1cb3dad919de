/*
 * Draws grey rows in the shape of real menu rows while a list loads. It uses the same list and row
 * styles as the real items, so that the layout hardly shifts when they arrive, and is hidden from
 * screen readers.
 */
import * as stylex from "@stylexjs/stylex";
import { checkArgument } from "#base/preconditions.ts";
import { SkeletonBlock } from "#ui/base/feedback/skeleton/skeleton_block.tsx";
import { BodyTextSkeleton } from "#ui/base/feedback/skeleton/text_skeleton.tsx";
import { unit } from "#ui/base/tokens/shape.stylex.ts";
import { MenuItemList } from "./menu_item_list.tsx";
import { itemRowStyles } from "./row_content.tsx";

const styles = stylex.create({
  unpadded: { paddingBlock: 0 },
  icon: { flexShrink: 0, width: `calc(${unit.u} * 3)` },
  long: { width: "70%" },
  short: { width: "45%" },
  medium: { width: "60%" },
});

/**
 * Used in turn, so that labels differ in length: the fourth row, with index 3, is long again.
 */
const LABEL_WIDTHS = [styles.long, styles.short, styles.medium];

/** Stands for a list that is still loading. */
export function ListPlaceholder({
  rows = 3,
  padding = "both",
}: {
  rows?: number;
  padding?: "both" | "none";
}) {
  // Must also be a whole number, as `Array(rows)` throws on a fraction.
  checkArgument(rows > 0);
  return (
    <MenuItemList layout="flow" ariaHidden styles={padding === "none" && styles.unpadded}>
      {[...Array(rows).keys()].map((row) => (
        <div key={row} {...stylex.props(itemRowStyles)}>
          <div {...stylex.props(styles.icon)}>
            <SkeletonBlock shape="square" index={row} />
          </div>
          <div {...stylex.props(LABEL_WIDTHS[row % LABEL_WIDTHS.length])}>
            <BodyTextSkeleton index={row} />
          </div>
        </div>
      ))}
    </MenuItemList>
  );
}
