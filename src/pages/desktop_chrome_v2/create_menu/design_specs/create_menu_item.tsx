/*
 * Supplies the building blocks of the create menus: a row, the list around it, a caption and a
 * loading state. A row is a link or a button depending on whether it gets a navigation action, but
 * a click runs through one handler in both cases. Its secondary text is shown or hidden through a
 * CSS variable that the row sets and the text inherits, so hover and focus need no React state.
 */
import * as stylex from "@stylexjs/stylex";
import type { MouseEvent, ReactNode, Ref } from "react";
import type { NavigationAction } from "#base/url/navigation_action.ts";
import { Menu, type MenuProps } from "#ui/base/menu/menu.tsx";
import { MenuItem } from "#ui/base/menu/menu_item.tsx";
import { MenuItemPlaceholder } from "#ui/base/menu/menu_item_placeholder.tsx";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text, type TextProps } from "#ui/base/typography/text.tsx";

/**
 * The row sets --secondaryOpacity to 0, or to 1 on hover and keyboard focus, and the secondary
 * style reads it. The revealed style holds it at 1 and therefore has to come after the row style
 * in the list.
 */
const styles = stylex.create({
  row: { columnGap: space.u1_5, "--secondaryOpacity": { default: 0, ":hover": 1, ":focus-visible": 1 } },
  revealed: { "--secondaryOpacity": 1 },
  highlighted: {
    backgroundColor: color.actionSelected,
    // Forced colours drop the fill.
    outlineStyle: { default: "none", ":focus-visible": "solid", "@media (forced-colors: active)": "solid" },
    outlineWidth: 2,
    outlineOffset: -2,
  },
  // On a narrow row the secondary text wraps out of sight, and leaves the label its room.
  texts: {
    display: "flex",
    flexWrap: "wrap",
    alignItems: "baseline",
    columnGap: space.u1,
    rowGap: space.u1,
    height: "1lh",
    overflow: "hidden",
  },
  secondary: {
    opacity: "var(--secondaryOpacity)",
    transitionProperty: "opacity",
    transitionDuration: duration.fast,
  },
  caption: { paddingInline: space.u1, paddingTop: space.u1_5, paddingBottom: space.u0_5 },
});

export interface CreateMenuItemProps {
  icon: ReactNode;
  label: string;
  /**
   * Has no effect unless secondaryMode is changed from its default of "never".
   */
  secondaryText?: string;
  /**
   * With "never" the text is not rendered at all; with "on-hover" it is there but transparent, so
   * it takes up its room from the start.
   */
  secondaryMode?: "never" | "on-hover" | "always";
  end?: ReactNode;
  /** The arrow keys have reached it, while the focus stays in the search field. */
  highlighted?: boolean;
  /** Followed after `onClick`. Without one the row is a button. */
  link?: NavigationAction;
  /**
   * Also runs when the search field's Enter clicks the row's element.
   */
  onClick(): void;
  /**
   * Gives the owner of the list the element to scroll to and to click.
   */
  elementRef?: Ref<HTMLElement>;
  styles?: StyleList;
}

/** A row of a `CreateMenuList`. */
export function CreateMenuItem({
  icon,
  label,
  secondaryText,
  secondaryMode = "never",
  end,
  highlighted,
  link,
  onClick,
  ...props
}: CreateMenuItemProps) {
  function activate(event: MouseEvent): void {
    // Stops the browser from following the href itself, which may be just "#"; navigate does the
    // going.
    event.preventDefault();
    onClick();
    // Comes last so that the caller's work, such as closing the menu, is started first. The result
    // is not awaited, and without a link nothing happens.
    void link?.navigate();
  }

  // A link without an address gets "#", so that it stays a link; no link at all leaves href
  // undefined. The bdi element keeps the direction of the secondary text from reordering the label
  // beside it.
  return (
    <MenuItem
      elementRef={props.elementRef}
      href={link && (link.url ?? "#")}
      draggable={false}
      start={icon}
      end={end}
      onClick={activate}
      // Only the host can follow the link: its address leads nowhere from a local page.
      onAuxClick={(event) => event.preventDefault()}
      styles={[
        styles.row,
        highlighted && styles.highlighted,
        (highlighted || secondaryMode === "always") && styles.revealed,
        props.styles,
      ]}
    >
      <span {...stylex.props(styles.texts)}>
        <Text tagName="span" lineClamp={1}>
          {label}
        </Text>
        {secondaryMode !== "never" && (
          <Text tagName="span" size="small" tone="subtlest" styles={styles.secondary}>
            <bdi>{secondaryText}</bdi>
          </Text>
        )}
      </span>
    </MenuItem>
  );
}

export function CreateMenuList(props: Pick<MenuProps, "ariaHidden" | "children" | "styles">) {
  return <Menu {...props} variant="regularRounded" spacing="0" />;
}

/**
 * The tag is left to the caller, because a caption inside a list has to be an li while one above a
 * list does not.
 */
export function CreateMenuCaption(props: Pick<TextProps, "tagName" | "children">) {
  return <Text {...props} size="small" weight="bold" tone="subtlest" styles={styles.caption} />;
}

export function CreateMenuPlaceholder({ rows }: { rows: number }) {
  // Hidden from assistive technology, as the rows stand for no content yet.
  return (
    <CreateMenuList ariaHidden>
      {[...Array(rows).keys()].map((row) => (
        <MenuItemPlaceholder key={row} index={row} withIcon />
      ))}
    </CreateMenuList>
  );
}
