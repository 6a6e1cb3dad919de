/*
 * Runs the helper against real files in a temporary folder, with only the dialog and the storage
 * lookup faked. The dialog mock stands for the user's choice: a path saves, and undefined cancels.
 * Its recorded options show which name and filters were proposed.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, it, onTestFinished, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import {
  LocalFileSaveCode,
  LocalFileSavingHelper,
  type SaveDialogOwner,
} from "./local_file_saving_helper.ts";

function setUp() {
  const folder = mkdtempSync(join(tmpdir(), "pelko-saving-"));
  // Runs whether the test passes or fails, so no folder stays behind.
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // The proposed name tries to climb out of its folder, and differs from the name on disk, so the
  // test can tell which one reaches the dialog.
  const stored = { path: join(folder, "stored"), fileName: "../poster.png" };
  writeFileSync(stored.path, "exported");
  const helper = new LocalFileSavingHelper({
    customProtocolName: "pelko",
    fileStorage: { getFileMeta: (token) => (token === "token" ? stored : undefined) },
    logger: new RecordingLogger(),
    tellOfFailedSave() {},
  });
  // Cancels unless a test sets a path.
  const dialog = vi.fn<SaveDialogOwner["requestOpenFileSaveDialog"]>(async () => undefined);
  return { chosen: join(folder, "chosen"), dialog, helper, owner: { requestOpenFileSaveDialog: dialog } };
}

it("saves a stored file only through an address that it gave out", async () => {
  const { chosen, dialog, helper, owner } = setUp();
  const save = (url: string) => helper.maybeSaveFileByUrl(new URL(url), owner);
  const url = "pelko://local-export-result/token";
  // The storage knows this token, but its address has not been given out yet.
  expect(save(url).code).toBe(LocalFileSaveCode.INVALID_TOKEN);
  expect([helper.generateLocalFileUrl("token"), helper.generateLocalFileUrl("other")]).toEqual([
    url,
    undefined,
  ]);
  // The token has been given out by now, so only the host and the protocol can be at fault here.
  expect(save("pelko://design/token").code).toBe(LocalFileSaveCode.INVALID_URL);
  expect(save("https://local-export-result/token").code).toBe(LocalFileSaveCode.INVALID_URL);

  dialog.mockResolvedValue(chosen);
  const result = save(url);
  expect("whenDone" in result && (await result.whenDone)).toBe(chosen);
  expect(readFileSync(chosen, "utf8")).toBe("exported");
  // Called once in all, so none of the refused addresses opened a dialog. The slash in
  // "../poster.png" became an underscore.
  expect(dialog).toHaveBeenCalledExactlyOnceWith({
    defaultPath: ".._poster.png",
    filters: [
      { name: "PNG Files (*.png)", extensions: ["png"] },
      { name: "All Files (*.*)", extensions: ["*"] },
    ],
  });
});

// An extension is added only where the name has none and the type has a known one: "design" gains
// png, while "design.tar.gz" keeps gz although its type says PNG. With neither, as for README,
// there are no filters.
it.each([
  ["design", "image/png", "design.png", ["png"]],
  ["design.tar.gz", "image/png", "design.tar.gz", ["gz"]],
  ["README", "unknown/type", "README", undefined],
  ["/etc/design", "image/png", "_etc_design.png", ["png"]],
  ["C:..\\..\\design.png", "image/png", "C_.._.._design.png", ["png"]],
  ['Why "*"? <a|b>', "image/png", "Why ____ _a_b_.png", ["png"]],
  ["..", "unknown/type", "_", undefined],
])("proposes bytes named %s (%s) as %s", async (name, mimeType, defaultPath, extensions) => {
  const { dialog, helper, owner } = setUp();
  // The dialog is cancelled, so nothing is written and the promise resolves to undefined.
  expect(
    await helper.maybeSaveFileByBuffer(new Uint8Array(), owner, name, mimeType).whenDone,
  ).toBeUndefined();
  const options = dialog.mock.lastCall?.[0];
  expect([options?.defaultPath, options?.filters?.[0]?.extensions]).toEqual([defaultPath, extensions]);
});

it("writes bytes to the chosen path, and fails when it cannot", async () => {
  const { chosen, dialog, helper, owner } = setUp();
  const save = () =>
    helper.maybeSaveFileByBuffer(Buffer.from("bytes"), owner, "a.txt", "text/plain").whenDone;
  // The second path treats the file that the first save creates as a folder, so writing there must
  // fail. The order of the two saves matters.
  dialog.mockResolvedValueOnce(chosen).mockResolvedValueOnce(join(chosen, "inside a file"));

  await save();
  expect(readFileSync(chosen, "utf8")).toBe("bytes");
  await expect(save()).rejects.toThrow();
});
