import type { ReactNode } from "react";
import { Popover, type PopoverProps } from "../surface/popover/popover.tsx";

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

export function chooseSelectContainer(_count: number, _search = false): SelectContainerRenderer {
  return renderPopover;
}
