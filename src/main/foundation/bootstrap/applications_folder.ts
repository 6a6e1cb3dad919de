import type { App } from "electron";
import { type Dialog, yesOrNo } from "#main/foundation/dialog.ts";
import { MoveToApplicationsMessages as Messages } from "#main/i18n/messages/startup.ts";

type BlockingDialog = Pick<Dialog, "showMessageBoxSync">;

/**
 * On macOS the application runs only from the Applications folder. True means that this process is ending:
 * it has quit, or it has been moved and the shell launches it from its new place.
 */
export function maybeMoveToApplicationsFolder({
  app,
  dialog,
}: {
  app: Pick<App, "isInApplicationsFolder" | "moveToApplicationsFolder" | "quit">;
  dialog: BlockingDialog;
}): boolean {
  if (app.isInApplicationsFolder()) return false;

  const isMoved =
    confirmMove(dialog) &&
    app.moveToApplicationsFolder({
      conflictHandler: (conflict) =>
        conflict === "exists" ? confirmReplace(dialog) : refuseToReplaceRunning(dialog),
    });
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
