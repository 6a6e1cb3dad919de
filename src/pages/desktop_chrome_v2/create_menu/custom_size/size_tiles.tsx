/*
 * Lays out sizes as tiles in a grid, built from the same list and item components as the menu
 * rows. A tile adds a border and an icon chosen from the proportions of its size. The placeholders
 * go through the same grid, so that loading and loaded tiles share columns, row height and gaps.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import type { DesignDimensions } from "#schemas/api/design_spec/design_spec.ts";
import { SkeletonBlock } from "#ui/base/feedback/skeleton/skeleton_block.tsx";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import {
  CreateMenuItem,
  type CreateMenuItemProps,
  CreateMenuList,
} from "../design_specs/create_menu_item.tsx";
import { ImageIcon, LandscapeIcon, PortraitIcon } from "../icons.ts";

const styles = stylex.create({
  grid: { display: "grid", gridAutoRows: 56, gap: space.u1, padding: space.u1 },
  // A function because the count is known only at run time: 2 gives "repeat(2, minmax(0, 1fr))".
  // The minimum of 0 lets a column become narrower than a long label.
  columns: (count: number) => ({ gridTemplateColumns: `repeat(${count}, minmax(0, 1fr))` }),
  tile: { paddingInlineStart: space.u2, boxShadow: `inset 0 0 0 1px ${color.borderUi}` },
});

export function SizeTileGrid({
  columns,
  ...props
}: {
  columns: number;
  ariaHidden?: boolean;
  children: ReactNode;
}) {
  return <CreateMenuList {...props} styles={[styles.grid, styles.columns(columns)]} />;
}

/** A recent size or a design type, with an icon of its shape. */
export function SizeTile({
  size,
  ...props
}: { size: DesignDimensions } & Pick<CreateMenuItemProps, "label" | "secondaryText" | "link" | "onClick">) {
  const Shape = orientationIcon(size);
  return <CreateMenuItem {...props} icon={<Shape />} secondaryMode="always" styles={styles.tile} />;
}

export function SizeTilePlaceholders({ columns, count }: { columns: number; count: number }) {
  return (
    <SizeTileGrid columns={columns} ariaHidden>
      {[...Array(count).keys()].map((tile) => (
        <li key={tile}>
          <SkeletonBlock shape="rectangle" index={tile} />
        </li>
      ))}
    </SizeTileGrid>
  );
}

/**
 * Only the proportions matter, so the unit is ignored: 1080 × 1920 is portrait, 1920 × 1080
 * landscape, and equal sides get the neutral image icon.
 */
function orientationIcon({ width, height }: DesignDimensions): Icon {
  if (width === height) return ImageIcon;
  return height > width ? PortraitIcon : LandscapeIcon;
}
