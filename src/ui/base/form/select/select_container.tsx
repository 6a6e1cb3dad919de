import type { ReactNode } from "react";
import { Popover, type PopoverProps } from "#ui/base/overlay/popover/popover.tsx";
import { PopoverSheet } from "#ui/base/overlay/sheet/responsive_popover.tsx";
import { isSmallScreen } from "#ui/base/responsive/device_capabilities/screen_size.ts";

/** More options than this are too many for a popover on a small screen. */
export const MAX_POPOVER_OPTIONS = 6;

/** A `Popover` takes these as they are. */
export interface SelectContainerProps
  extends Pick<PopoverProps, "open" | "lockFocus" | "header" | "headerDivider" | "onScroll" | "children"> {
  trigger: ReactNode;
  onRequestClose: () => void;
}

export type SelectContainerRenderer = (container: SelectContainerProps) => ReactNode;

const renderPopover: SelectContainerRenderer = (container) => (
  <Popover {...container} placement="bottom-start" offset="0.5u" minWidth="trigger" />
);

// The page stays live, because focus may have to remain on the trigger.
const renderSheet: SelectContainerRenderer = (container) => (
  <PopoverSheet {...container} inertBelow={false} />
);

export function chooseSelectContainer(count: number, search = false): SelectContainerRenderer {
  return isSmallScreen() && (search || count > MAX_POPOVER_OPTIONS) ? renderSheet : renderPopover;
}
