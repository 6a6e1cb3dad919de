/*
 * Builds a real `Dialog` over scripted message boxes. Each box is recorded in `shown` and uses up
 * the next answer, whether it was opened synchronously or not, so answers must be given in the
 * order of the boxes.
 */
import type { BaseWindow, MessageBoxOptions } from "electron";
import { checkExists } from "#base/preconditions.ts";
import { Dialog } from "#main/foundation/dialog.ts";

export const ESCAPE = Symbol("Escape");

/** A dialog whose message boxes are answered in turn, by a button's label or by Escape. Saving is cancelled. */
export function scriptedDialog(...answers: (string | typeof ESCAPE)[]) {
  const shown: MessageBoxOptions[] = [];

  function answer(...args: [MessageBoxOptions] | [BaseWindow, MessageBoxOptions]): number {
    const box = args.length === 1 ? args[0] : args[1];
    shown.push(box);
    // A box beyond the last answer throws with its message, so an unplanned question fails the
    // test.
    const choice = checkExists(answers.shift(), "Unexpected message box: {}", box.message);
    // Electron reports a button by its index: with the buttons "Save" and "Discard", the answer
    // "Discard" gives 1. Escape gives `cancelId`, or 0 if the box sets none.
    return choice === ESCAPE ? (box.cancelId ?? 0) : checkExists(box.buttons).indexOf(choice);
  }

  const dialog = new Dialog({
    defaultDialogTitle: "Pelko",
    dialog: {
      showMessageBoxSync: answer,
      showMessageBox: async (...args: Parameters<typeof answer>) => ({
        response: answer(...args),
        checkboxChecked: false,
      }),
      showSaveDialog: async () => ({ canceled: true, filePath: "" }),
    },
  });
  return { dialog, shown };
}
