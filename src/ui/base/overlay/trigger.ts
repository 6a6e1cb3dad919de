import type { AriaRole, ReactNode } from "react";
import type { AriaProps } from "../a11y/aria_attributes.ts";

const POPUP_ROLES = ["dialog", "menu", "listbox", "tree", "grid"] as const;

/** For a `Button` or a pressable, which turn them into attributes and its pressed look. */
export type TriggerProps = Pick<
  AriaProps,
  "expandable" | "pressed" | "active" | "ariaControls" | "ariaHasPopup"
>;

/** What opens a popover or a sheet. */
export type SurfaceTrigger = ReactNode | ((trigger: TriggerProps) => ReactNode);

function getTriggerProps(open: boolean, surfaceId: string, role: AriaRole | undefined): TriggerProps {
  return {
    expandable: true,
    pressed: open,
    active: open,
    ariaControls: open ? surfaceId : undefined,
    ariaHasPopup: POPUP_ROLES.find((popupRole) => popupRole === role),
  };
}

export function renderTrigger(
  trigger: SurfaceTrigger,
  open: boolean,
  surfaceId: string,
  role: AriaRole | undefined,
): ReactNode {
  return typeof trigger === "function" ? trigger(getTriggerProps(open, surfaceId, role)) : trigger;
}
