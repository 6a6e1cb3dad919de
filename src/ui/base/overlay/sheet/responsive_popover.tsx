import { useIsSmallScreen } from "#ui/base/responsive/device_capabilities/screen_size.ts";
import { Popover, type PopoverCloseRequest, type PopoverProps } from "../popover/popover.tsx";
import { SheetContainer, type SheetContainerProps } from "./sheet_container.tsx";
import type { SheetCloseReason } from "./use_sheet_controls.ts";

export interface ResponsivePopoverProps
  extends PopoverProps,
    Pick<SheetContainerProps, "height" | "inertBelow"> {
  onRequestClose?: (request?: PopoverCloseRequest | SheetCloseReason) => void;
}

/** A sheet that stands in for a popover: it takes the same properties, and asks to close for the same key. */
export function PopoverSheet({
  onRequestClose,
  onCloseComplete,
  backdrop,
  ...props
}: ResponsivePopoverProps) {
  return (
    <SheetContainer
      {...props}
      onClose={onRequestClose}
      onClosed={onCloseComplete}
      onEscape={onRequestClose && (() => onRequestClose({ popover: { action: "escape" } }))}
    />
  );
}

/** A sheet on a small screen, and a popover on any other. */
export function ResponsivePopover(props: ResponsivePopoverProps) {
  return useIsSmallScreen() ? <PopoverSheet {...props} /> : <Popover {...props} />;
}
