/*
 * Runs replaceFile on real files in a temporary folder, with writers that succeed, fail halfway or
 * are refused. Most checks compare the whole folder, names and contents, so a draft left behind
 * fails a test just as a damaged file does.
 */
import {
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from "node:fs";
import { writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { replaceFile } from "./replace_file.ts";

const failureWith = (code: string) => Object.assign(new Error(code), { code });

function setUp() {
  const folder = mkdtempSync(join(tmpdir(), "pelko-replace-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const path = join(folder, "poster.png");
  writeFileSync(path, "old", { mode: 0o600 });
  const readFolder = () =>
    Object.fromEntries(readdirSync(folder).map((name) => [name, readFileSync(join(folder, name), "utf8")]));
  return { folder, path, readFolder };
}

it.each(["poster.png", "new.png"])(
  "leaves the folder as it was when the disk fills up during %s",
  async (name) => {
    const { folder, readFolder } = setUp();
    // The writer leaves half a text before it fails. ENOSPC is not one of the refusals that lead
    // to writing in place, so the old file is never touched and the draft is removed.
    const saved = replaceFile(join(folder, name), async (path) => {
      await writeFile(path, "ne");
      throw failureWith("ENOSPC");
    });
    await expect(saved).rejects.toThrow("ENOSPC");
    expect(readFolder()).toEqual({ "poster.png": "old" });
  },
);

it("writes in place where only the chosen path is granted", async () => {
  const { path: granted, readFolder } = setUp();
  await replaceFile(granted, async (path) => {
    // Refuses the draft beside the file, so replaceFile calls the writer a second time, with the
    // chosen path itself.
    if (path !== granted) throw failureWith("EPERM");
    await writeFile(path, "new");
  });
  expect(readFolder()).toEqual({ "poster.png": "new" });
});

// On Windows only an administrator may make a link, and files have no such permissions.
it.skipIf(process.platform === "win32")("replaces the file behind a link, and keeps it private", async () => {
  const { folder, path, readFolder } = setUp();
  symlinkSync(path, join(folder, "link.png"));
  await replaceFile(join(folder, "link.png"), (draft) => writeFile(draft, "new"));
  // Had the rename hit the link, poster.png would still say "old".
  expect(readFolder()).toEqual({ "link.png": "new", "poster.png": "new" });
  expect(statSync(path).mode & 0o777).toBe(0o600);
});
