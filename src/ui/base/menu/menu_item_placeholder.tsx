/*
 * Lays out skeleton blocks with the row styles that `MenuItem` uses, so that padding and minimum
 * height match the rows to come. It reads the menu's settings from context and must therefore sit
 * inside a menu.
 */
import * as stylex from "@stylexjs/stylex";
import { SkeletonBlock } from "../feedback/skeleton/skeleton_block.tsx";
import { BodyTextSkeleton } from "../feedback/skeleton/text_skeleton.tsx";
import { LegacyColumn, LegacyColumns } from "../layout/columns.tsx";
import type { ColumnWidth } from "../layout/columns_layout.ts";
import { unit } from "../tokens/shape.stylex.ts";
import { useMenuSettings } from "./menu_context.ts";
import { menuRowStyles } from "./menu_row_styles.ts";

const styles = stylex.create({
  icon: { flexShrink: 0, width: `calc(${unit.u} * 3)` },
  lines: { flexGrow: 1 },
});

export interface MenuItemPlaceholderProps {
  /** Its place among the placeholders, which staggers their pulse and their widths. */
  index?: number;
  /**
   * Also sets `hasStart`, so a rounded menu narrows the start padding as it does for a row with a
   * decoration there.
   */
  withIcon?: boolean;
  /**
   * Left out, it alternates: index 0 gives 2/3, index 1 gives 1/2, index 2 gives 2/3 again.
   */
  width?: ColumnWidth;
  /**
   * Adds a second, smaller line in the same column.
   */
  description?: boolean;
}

/** Stands for a `MenuItem` that is still loading. */
export function MenuItemPlaceholder({
  index = 0,
  withIcon = false,
  width = index % 2 === 0 ? "2/3" : "1/2",
  description,
}: MenuItemPlaceholderProps) {
  const menu = useMenuSettings("MenuItemPlaceholder");
  return (
    <li role="none" {...stylex.props(menuRowStyles(menu, { hasStart: withIcon }))}>
      {withIcon && (
        <div {...stylex.props(styles.icon)}>
          <SkeletonBlock shape="square" index={index} />
        </div>
      )}
      <div {...stylex.props(styles.lines)}>
        <LegacyColumns>
          <LegacyColumn width={width}>
            <BodyTextSkeleton index={index} />
            {description && <BodyTextSkeleton size="small" index={index} />}
          </LegacyColumn>
        </LegacyColumns>
      </div>
    </li>
  );
}
