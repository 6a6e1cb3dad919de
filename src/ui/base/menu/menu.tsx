/*
 * Lays out a menu and shares its settings with the rows through a context. The role decides the
 * direction and the outer element, and the variant decides the spacing. Indentation works the
 * other way round: a row can call `raiseIndent`, and the whole menu then renders again with
 * `indent` set.
 */
import * as stylex from "@stylexjs/stylex";
import { use, useMemo, useState } from "react";
import { WebBox, type WebBoxProps } from "../layout/box/box.tsx";
import type { CommonProps } from "../layout/box/common_props.ts";
import { kitTestId } from "../provider/test_ids.ts";
import type { StyleProps } from "../styles/style_list.ts";
import { space } from "../tokens/shape.stylex.ts";
import { isRounded, MenuContext, type MenuSettings } from "./menu_context.ts";

const paddings = stylex.create({
  regular: {},
  compact: {},
  regularRounded: { padding: space.u1 },
  compactRounded: { padding: space.u0_5 },
});

export interface MenuProps
  extends Omit<CommonProps, "role">,
    StyleProps,
    Pick<WebBoxProps, "tagName" | "children" | "ref">,
    Partial<Pick<MenuSettings, "role" | "direction" | "variant" | "spacing">> {
  /** Leaves room around rounded rows. */
  padded?: boolean;
}

/** The list of a menu's rows. It moves no focus: its rows are ordinary buttons and links. */
export function Menu({ role, variant = "regular", spacing, padded, className, ...props }: MenuProps) {
  // A listbox has no direction in its settings, but is still drawn as a column.
  const direction = role === "listbox" ? undefined : (props.direction ?? "vertical");
  const [indent, setIndent] = useState(false);
  // Takes over the indent of a surrounding menu. Setting state during render makes React start
  // this component over before it renders the children, and the `!indent` check stops that from
  // repeating. The indent is never lowered again.
  if (use(MenuContext)?.indent && !indent) setIndent(true);
  const settings = useMemo<MenuSettings>(
    () => ({ role, direction, variant, spacing, indent, raiseIndent: () => setIndent(true) }),
    [role, direction, variant, spacing, indent],
  );

  const isHorizontal = direction === "horizontal";
  const isNavigation = role === "navigation";
  // Used only when no `spacing` is given and the menu is vertical; a horizontal one falls back to
  // "1u".
  const verticalGap = isRounded(variant) ? "0.5u" : "0";
  const list = (
    <WebBox
      tagName="ul"
      testId={kitTestId("menu")}
      {...props}
      role={isNavigation ? "list" : role}
      className={isNavigation ? undefined : className}
      display="flex"
      flexDirection={isHorizontal ? "row" : "column"}
      gap={spacing ?? (isHorizontal ? "1u" : verticalGap)}
      styles={[padded && paddings[variant], props.styles]}
    >
      <MenuContext value={settings}>{props.children}</MenuContext>
    </WebBox>
  );
  // The navigation role is carried by the `nav` element, so the list within stays a list. The
  // class name moves to the outer element with it.
  return isNavigation ? <nav className={className}>{list}</nav> : list;
}
