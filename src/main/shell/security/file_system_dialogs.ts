/*
 * Turns requests for file access into dialogs and their buttons into answers. The window is looked
 * up at the time of each question, so the prompts can be created before a window exists. Both
 * questions fall back to a refusal when there is none.
 */
import { constants, promises as fs } from "node:fs";
import { basename } from "node:path";
import { FileSystemAccessMessages as Messages } from "#main/i18n/messages/files.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import { type DialogOptions, yesOrNo } from "../../foundation/dialog.ts";
import type { FileAccessRequest, FileSystemAccess, RestrictedPathAnswer } from "./file_system_permissions.ts";

/**
 * Holds the message functions uncalled, since each needs the name of the file or folder.
 */
const ACCESS_QUESTIONS = {
  read: { file: Messages.viewFileMessage, folder: Messages.viewFolderMessage },
  write: { file: Messages.editFileMessage, folder: Messages.editFolderMessage },
};

/** Asks in the window that is at hand. Without one, the answer is no. */
export function createFileSystemPrompts(
  getWindow: () => Pick<AppWindow, "openModalDialog"> | undefined,
): FileSystemAccess {
  return {
    async confirm(request) {
      // Only folders are tested, and only for reading, even if the request is to write. A missing
      // folder fails the test as well.
      if (request.isDirectory && !(await isReadablePath(request.path))) return false;
      // The fallback covers a missing window, not the dialog's own result.
      return getWindow()?.openModalDialog(getFileSystemAccessDialogOptions(request)) ?? false;
    },
    async restricted(path) {
      return getWindow()?.openModalDialog(getRestrictedFolderDialogOptions(path)) ?? "deny";
    },
  };
}

function getFileSystemAccessDialogOptions({
  path,
  isDirectory,
  access,
}: FileAccessRequest): DialogOptions<boolean> {
  return {
    type: "question",
    message: ACCESS_QUESTIONS[access][isDirectory ? "folder" : "file"](displayNameOf(path)),
    detail: Messages.accessDetail(path),
    ...yesOrNo(Messages.allowButtonLabel(), Messages.cancelButtonLabel()),
  };
}

function getRestrictedFolderDialogOptions(path: string): DialogOptions<RestrictedPathAnswer> {
  return {
    type: "warning",
    message: Messages.restrictedFolderMessage(displayNameOf(path)),
    detail: Messages.restrictedFolderDetail(),
    buttons: [
      { label: Messages.chooseAnotherFolderButtonLabel(), value: "tryAgain" },
      { label: Messages.cancelButtonLabel(), value: "deny" },
    ],
    cancelButtonIndex: 1,
  };
}

/** The root of a drive has no name of its own. */
function displayNameOf(path: string): string {
  // For "/photos/a.png" this gives "a.png". For "/" the base name is empty and the path is used.
  return basename(path) || path;
}

function isReadablePath(path: string): Promise<boolean> {
  return fs.access(path, constants.R_OK).then(
    () => true,
    () => false,
  );
}
