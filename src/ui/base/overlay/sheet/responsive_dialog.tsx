/*
 * Picks a sheet or a dialog by screen size, from one set of properties.
 */
import { useIsSmallScreen } from "#ui/base/responsive/device_capabilities/screen_size.ts";
import type { ModalDialogProps } from "../dialog/modal_dialog.tsx";
import { SurfaceDialog } from "../dialog/surface_dialog.tsx";
import { SheetContainer, type SheetContainerProps } from "./sheet_container.tsx";

/**
 * Limited to names that both components know, so either can take the whole set.
 */
export type ResponsiveDialogProps = Pick<
  ModalDialogProps,
  keyof ModalDialogProps & keyof SheetContainerProps
>;

/** A sheet on a small screen, and a dialog on any other. */
export function ResponsiveDialog(props: ResponsiveDialogProps) {
  const isSmallScreen = useIsSmallScreen();
  if (!isSmallScreen) return <SurfaceDialog {...props} />;
  const { role = "dialog", onClose } = props;
  // Drops the sheet's close reason, which the dialog's handler does not expect.
  const close = onClose && (() => onClose());
  return <SheetContainer {...props} role={role} onClose={close} onEscape={close} />;
}
