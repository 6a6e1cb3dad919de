/*
 * Asks the user in a modal dialog of the given window whether to install a ready update, and
 * resolves to the chosen button's value.
 */
import { UpdateDialogMessages } from "#main/i18n/messages/updates.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";

/** Answers whether to install now. Escape skips an update that may be skipped. */
export async function showConfirmInstallUpdateDialog(
  window: Pick<AppWindow, "openModalDialog"> | undefined,
  { isForceUpdate }: { isForceUpdate: boolean },
): Promise<boolean> {
  // With no window to ask in, the update is not installed now.
  if (!window) return false;
  const updateNow = { label: UpdateDialogMessages.updatePelkoLabel(), value: true };
  const buttons = isForceUpdate
    ? [updateNow]
    : [updateNow, { label: UpdateDialogMessages.skipForNowLabel(), value: false }];
  // An optional update has two buttons, so index 1 skips; a forced one has index 0, which
  // installs.
  return window.openModalDialog({
    message: UpdateDialogMessages.dialogCaption(),
    detail: isForceUpdate
      ? UpdateDialogMessages.forceUpdateDescription()
      : UpdateDialogMessages.optionalUpdateDescription(),
    buttons,
    cancelButtonIndex: buttons.length - 1,
  });
}
