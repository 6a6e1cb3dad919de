/*
 * Joins a button and the popover it opens, once controlled from outside and once with its own
 * state. In MoreButton the click and the popover's request to close both end in the caller's
 * togglePopover. StatefulMoreButton supplies that function, keeps the open flag and reports it
 * through DecorationMenuContext, so that on-hover decorations around it stay visible while the
 * menu is open.
 */
import { type ComponentType, type ReactNode, use, useState } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button, type ButtonProps } from "#ui/base/button/button.tsx";
import type { IconSize } from "#ui/base/icons/create_icon.tsx";
import { MoreIcon } from "#ui/base/icons/icons.ts";
import type { PopoverProps } from "#ui/base/overlay/popover/popover.tsx";
import { ResponsivePopover } from "#ui/base/overlay/sheet/responsive_popover.tsx";
import { DecorationMenuContext } from "./decoration.tsx";

const Messages = defineMessages({
  more: ["xj5Iqw", "More"],
});

export interface MoreButtonProps
  extends Pick<ButtonProps, "ariaLabel" | "disabled" | "icon" | "className" | "variant" | "onContextMenu">,
    Pick<PopoverProps, "open" | "onCloseComplete" | "lockFocus"> {
  togglePopover: () => void;
  /**
   * A function receives togglePopover, so that an entry in the menu can close it after acting.
   */
  popoverContent?: ReactNode | ((popover: { togglePopover: () => void }) => ReactNode);
  popoverComponent?: ComponentType<Omit<PopoverProps, "onRequestClose"> & { onRequestClose?: () => void }>;
  /** The size of the icon. */
  size?: IconSize;
}

/** Three dots that open further actions, in the look of a button on a thumbnail. */
export function MoreButton({
  open,
  togglePopover,
  popoverContent,
  popoverComponent: Surface = ResponsivePopover,
  lockFocus,
  onCloseComplete,
  size,
  ...button
}: MoreButtonProps) {
  // These are read but not taken out of the rest object, so they have to be spread after it for
  // the defaults to win over an explicit undefined.
  const { icon = MoreIcon, variant = "contrast", ariaLabel = Messages.more() } = button;
  // Keeps the event or other arguments from reaching togglePopover. As it flips the state, a
  // request to close that came while closed would open the popover, which is why the surface gets
  // it only while open.
  const toggle = () => togglePopover();
  return (
    <Surface
      open={open}
      width="32u"
      placement="bottom-start"
      lockFocus={lockFocus}
      onRequestClose={open ? toggle : undefined}
      onCloseComplete={onCloseComplete}
      trigger={(trigger) => (
        <Button
          {...trigger}
          {...button}
          {...{ icon, variant, ariaLabel }}
          size={size === "small" ? "tiny" : "small"}
          iconSize={size}
          onClick={toggle}
        />
      )}
    >
      {typeof popoverContent === "function" ? popoverContent({ togglePopover }) : popoverContent}
    </Surface>
  );
}

/** A `MoreButton` that holds its own state, and tells the decorations around it. */
export function StatefulMoreButton(props: Omit<MoreButtonProps, "open" | "togglePopover">) {
  const [open, setOpen] = useState(false);
  const menu = use(DecorationMenuContext);
  function togglePopover(): void {
    // Both setters get the same negated value from this render, so the decorations and the popover
    // agree. Without a provider around it, only the button's own state changes.
    menu?.setMenuOpen(!open);
    setOpen(!open);
  }
  return <MoreButton {...props} open={open} togglePopover={togglePopover} />;
}
