import { basename } from "node:path";
import { FailedSaveMessages as Messages } from "#main/i18n/messages/files.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Dialog, DialogOptions } from "./dialog.ts";

/** Tells the user that a file is not at the place that they chose for it. */
export type TellOfFailedSave = (path: string) => void;

export function createFailedSaveNotice(deps: {
  dialog: Pick<Dialog, "showMessageBoxSync">;
  errorService: Pick<ErrorService, "errorException">;
  getWindow(): { openModalDialog<T>(options: DialogOptions<T>): Promise<T> } | undefined;
}): TellOfFailedSave {
  return (path) => {
    const options = {
      type: "error",
      message: Messages.failedSaveMessage(basename(path)),
      detail: Messages.failedSaveDetail(),
      buttons: [{ label: Messages.okButtonLabel(), value: undefined }],
    } as const;
    const window = deps.getWindow();
    // With its last window closed, the process may be about to quit, and must wait for the user to read this.
    if (!window) deps.dialog.showMessageBoxSync(options);
    else window.openModalDialog(options).catch((error) => deps.errorService.errorException(error));
  };
}
