import type { App } from "electron";
import { type Dialog, yesOrNo } from "#main/foundation/dialog.ts";
import { MoveToApplicationsMessages as Messages } from "#main/i18n/messages/startup.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";

type BlockingDialog = Pick<Dialog, "showMessageBoxSync">;

/**
 * On macOS the application runs only from the Applications folder. True means that this process is ending:
 * it has quit, or it has been moved and the shell launches it from its new place.
 */
export function maybeMoveToApplicationsFolder({
  app,
  dialog,
  errorService,
}: {
  app: Pick<App, "isInApplicationsFolder" | "moveToApplicationsFolder" | "quit">;
  dialog: BlockingDialog;
  errorService: Pick<ErrorService, "errorException">;
}): boolean {
  if (app.isInApplicationsFolder()) return false;

  const move = () =>
    app.moveToApplicationsFolder({
      conflictHandler: (conflict) =>
        conflict === "exists" ? confirmReplace(dialog) : refuseToReplaceRunning(dialog),
    });
  const isMoved = confirmMove(dialog) && reportFailure(errorService, move);
  // It throws when the user refuses the system's password prompt, or when the old copy cannot be removed.
  if (isMoved === undefined) explainFailure(dialog);
  if (!isMoved) app.quit();
  return true;
}

function confirmMove(dialog: BlockingDialog): boolean {
  return dialog.showMessageBoxSync({
    message: Messages.moveApplicationConfirmationDialogMainMessage(),
    detail: Messages.moveApplicationConfirmationDialogDetailMessage(),
    ...yesOrNo(Messages.moveButtonLabel(), Messages.cancelButtonLabel()),
  });
}

function confirmReplace(dialog: BlockingDialog): boolean {
  return dialog.showMessageBoxSync({
    type: "warning",
    message: Messages.moveOperationConflictDialogMainMessage(),
    detail: Messages.moveExistsConflictDialogDetailMessage(),
    ...yesOrNo(Messages.replaceButtonLabel(), Messages.stopButtonLabel()),
  });
}

function refuseToReplaceRunning(dialog: BlockingDialog): boolean {
  return dialog.showMessageBoxSync({
    type: "warning",
    message: Messages.moveOperationConflictDialogMainMessage(),
    detail: Messages.existsAndRunningConflictDialogDetailMessage(),
    buttons: [{ label: Messages.okButtonLabel(), value: false }],
  });
}

function explainFailure(dialog: BlockingDialog): void {
  dialog.showMessageBoxSync({
    type: "warning",
    message: Messages.moveFailedDialogMainMessage(),
    detail: Messages.moveFailedDialogDetailMessage(),
    buttons: [{ label: Messages.okButtonLabel(), value: undefined }],
  });
}
