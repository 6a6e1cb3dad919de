/*
 * Checks how message boxes turn a pressed button, Escape or an unusable answer into a value or an
 * error, with a script in place of the user.
 */
import { expect, it } from "vitest";
import { ESCAPE, scriptedDialog } from "#main/foundation/testing/scripted_dialog.ts";

const question = {
  message: "Leave tab?",
  buttons: [
    { label: "Continue", value: true },
    { label: "Cancel", value: false },
  ],
};

it("answers with the chosen button's value, and for Escape with the cancel button's", async () => {
  const { dialog, shown } = scriptedDialog("Cancel", ESCAPE, ESCAPE, "Continue");

  expect(await dialog.showMessageBox(question)).toBe(false);
  expect(await dialog.showMessageBox(question)).toBe(true);
  // Without cancelButtonIndex, Escape means button 0, "Continue", and so true. Index 1 makes it
  // "Cancel", and so false.
  expect(await dialog.showMessageBox({ ...question, cancelButtonIndex: 1 })).toBe(false);
  expect(dialog.showMessageBoxSync(question)).toBe(true);
  // The synchronous box comes last and passes no cancelId.
  expect(shown.map(({ cancelId }) => cancelId)).toEqual([0, 0, 1, undefined]);
  expect(shown[0]?.title).toBe("Pelko");
});

it("refuses a box without buttons, and an answer that is none of them", () => {
  // No button is labelled "Help", so the scripted answer becomes index -1.
  const { dialog } = scriptedDialog("Help");
  expect(() => dialog.showMessageBoxSync({ ...question, buttons: [] })).toThrow("at least 1 primary button");
  expect(() => dialog.showMessageBoxSync(question)).toThrow("Expected a button to exists at index -1");
});
