/*
 * Plays a list of scripted answers to the prompts and checks which questions were shown.
 */
import { expect, it } from "vitest";
import { ESCAPE, scriptedDialog } from "#main/foundation/testing/scripted_dialog.ts";
import { createFileSystemPrompts } from "./file_system_dialogs.ts";

it("takes Escape for a no, and does not ask about a folder that cannot be read", async () => {
  // Three answers serve four calls, because the missing folder is refused before a dialog opens.
  const { dialog, shown } = scriptedDialog("Allow", ESCAPE, ESCAPE);
  const prompts = createFileSystemPrompts(() => ({
    openModalDialog: (options) => dialog.showMessageBox(options),
  }));

  expect(await prompts.confirm({ path: "/photos/a.png", isDirectory: false, access: "write" })).toBe(true);
  expect(await prompts.confirm({ path: "/no/such/folder", isDirectory: true, access: "read" })).toBe(false);
  // The root has no base name, so its question shows the path itself.
  expect(await prompts.confirm({ path: "/", isDirectory: true, access: "read" })).toBe(false);
  expect(await prompts.restricted("/System")).toBe("deny");
  expect(shown.map(({ message }) => message)).toEqual([
    "Let Pelko save changes to “a.png”?",
    "Let Pelko view files in “/”?",
    "Pelko can’t open “System”",
  ]);
});
