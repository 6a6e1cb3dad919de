/*
 * Renders the title bar's button for the application menu. It holds no state: the caller says
 * whether the menu is open, and a click reports the point from which the menu can hang.
 */
import * as stylex from "@stylexjs/stylex";
import type { MenuBarButtonPoint } from "#schemas/host_services/desktop/menu_bar.ts";
import { BasicButton } from "#ui/base/button/button.tsx";
import { MoreIcon } from "#ui/base/icons/icons.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import { titleBar } from "../skeleton/title_bar.stylex.ts";
import { MenuBarMessages } from "./messages.ts";

/**
 * The pill opts out of window dragging, since inside a draggable title bar a press on it would
 * move the window and never arrive as a click.
 */
const styles = stylex.create({
  box: { display: "flex", flexShrink: 0, alignItems: "center", paddingInlineStart: space.u1_5 },
  pill: {
    "--iconInset": "2px",
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
    width: 34,
    height: 20,
    borderRadius: radius.elementRound,
    backgroundColor: { default: "transparent", ":hover": titleBar.hover, ":active": titleBar.pressed },
    color: titleBar.content,
    outlineColor: titleBar.focusRing,
    cursor: "default",
    WebkitAppRegion: "no-drag",
  },
  pressed: { backgroundColor: titleBar.pressed },
});

export function MenuBarButton({
  isMenuOpen,
  onClick,
}: {
  isMenuOpen: boolean;
  onClick(bottomLeft: MenuBarButtonPoint): void;
}) {
  return (
    <div {...stylex.props(styles.box)}>
      <BasicButton
        rawChildren
        ariaLabel={MenuBarMessages.appMenu()}
        ariaHasPopup="menu"
        expandable
        pressed={isMenuOpen}
        styles={[styles.pill, isMenuOpen && styles.pressed]}
        onClick={({ currentTarget }) => {
          const { left, bottom } = currentTarget.getBoundingClientRect();
          // Measured from the button and not the pointer, so a keyboard press gives the same
          // point. A left of 8.4 and a bottom of 30.6 become x 8 and y 31.
          onClick({ x: Math.round(left), y: Math.round(bottom) });
        }}
      >
        <MoreIcon />
      </BasicButton>
    </div>
  );
}
