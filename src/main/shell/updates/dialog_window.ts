import type { DialogOptions } from "../../foundation/dialog.ts";

/** The main window, as far as the updaters use it. */
export interface DialogWindow {
  openModalDialog<T>(options: DialogOptions<T>): Promise<T>;
  openModalDialogSync<T>(options: DialogOptions<T>): T;
}
