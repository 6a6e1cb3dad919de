/*
 * Draws the break between groups of menu rows: a line with a label under it. It reads direction
 * and variant from the menu around it, and leaves the label out of a horizontal menu.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { Divider, type DividerProps } from "../layout/divider.tsx";
import { space } from "../tokens/shape.stylex.ts";
import { Text } from "../typography/text.tsx";
import { isRounded, useMenuSettings } from "./menu_context.ts";
import { menuInsets } from "./menu_row_styles.ts";

const styles = stylex.create({
  label: { paddingBlock: space.u0_5 },
});

export interface MenuDividerProps extends Pick<DividerProps, "borderWidth" | "inset" | "spacing"> {
  id?: string;
  /** Leaves only the label, for where there is nothing above it or a line already. */
  hideLine?: boolean;
  /** Names the rows that follow. A horizontal menu has no room for it. */
  children?: ReactNode;
}

export function MenuDivider({ id, hideLine, children, ...line }: MenuDividerProps) {
  const { direction, variant } = useMenuSettings("MenuDivider");
  // The line runs across the menu's direction, so a horizontal menu gets a vertical one. A menu
  // that sets no direction counts as vertical.
  const isHorizontal = direction === "horizontal";
  // Defaults only, which the caller's props override: a vertical `compactRounded` menu gives inset
  // 1u and spacing 0.5u, a vertical `regular` one none and 1u.
  const {
    inset = isHorizontal || isRounded(variant) ? "1u" : "none",
    spacing = variant === "compactRounded" ? "0.5u" : "1u",
  } = line;
  return (
    <li role="none" id={id}>
      {!hideLine && (
        <Divider
          role="none"
          direction={isHorizontal ? "vertical" : "horizontal"}
          borderWidth={line.borderWidth}
          inset={inset}
          spacing={spacing}
        />
      )}
      {!isHorizontal && (
        <Text
          tagName="div"
          size="small"
          weight="bold"
          tone="subtle"
          styles={[styles.label, menuInsets[variant]]}
        >
          {children}
        </Text>
      )}
    </li>
  );
}
