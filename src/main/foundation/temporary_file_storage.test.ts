/*
 * Runs the storage against a real temporary folder, with the clock and file times under the tests'
 * control. Files of earlier runs are planted before the storage starts, and their names encode
 * their ages, from which the injected `stat` works out their times. The tests then look at what
 * start-up removes, which tokens it knows afterwards, and how it copes when the folder or an old
 * file cannot be used.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { uuidV4 } from "#base/ids.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { type RetentionPolicy, TemporaryFileStorage } from "./temporary_file_storage.ts";

const DAY_MS = 86_400_000;
/**
 * Late enough that every age used here gives a creation time above 0, which would count as
 * missing.
 */
const NOW = 100 * DAY_MS;
const KEEP_ONE: RetentionPolicy = { type: "persistent", maxFiles: 1, maxAgeDays: 14 };
/** Another program holds the file of this age. */
const LOCKED_AGE = 99;

/** The files of earlier runs are named after their age in days. Those of odd age have no creation time. */
function createStorage(retentionPolicy: RetentionPolicy, ages: number[]) {
  const outputDir = mkdtempSync(join(tmpdir(), "files-"));
  onTestFinished(() => rmSync(outputDir, { recursive: true, force: true }));
  for (const age of ages) writeFileSync(join(outputDir, String(age)), "");

  const errorService = new RecordingErrorService();
  async function stat(path: string) {
    const age = Number(basename(path));
    if (age === LOCKED_AGE) throw new Error("EBUSY");
    const createdAt = NOW - age * DAY_MS;
    const { mode } = statSync(path);
    // Files of even age were modified just now, so taking the modification time where a creation
    // time exists would make them all look new. The mode is the real one, so that `markFetched`
    // shows in it.
    return age % 2
      ? { birthtimeMs: 0, mode, mtimeMs: createdAt }
      : { birthtimeMs: createdAt, mode, mtimeMs: NOW };
  }
  const clock = { now: () => NOW };
  const storage = new TemporaryFileStorage({
    clock,
    errorService,
    generateId: uuidV4,
    outputDir,
    retentionPolicy,
    stat,
  });
  return { errorService, outputDir, storage };
}

it("starts empty and keeps each file under a token, whatever its name", async () => {
  const { outputDir, storage } = createStorage({ type: "temporary" }, [1]);
  // Not awaited on purpose: `putFile` has to wait for the clearing itself, or its new files could
  // be swept away with the old one.
  void storage.init();
  const tokens = await Promise.all(["one", "two"].map((data) => storage.putFile("../design.png", data)));

  expect(readdirSync(outputDir).sort()).toEqual(tokens.toSorted());
  expect(tokens.map((token) => readFileSync(storage.getFileMeta(token)?.path ?? "", "utf8"))).toEqual([
    "one",
    "two",
  ]);
  // Only issued tokens are looked up, so neither a path nor the name of a removed file finds
  // anything.
  for (const token of ["../settings.json", "1"]) expect(storage.getFileMeta(token)).toBeUndefined();
});

// The cutoff is day 100 - 14 = 86. In the first row 30 is too old and 4 is the fourth newest of
// those fetched. In the second, 14 lies exactly on the cutoff and stays, while 16 goes although
// nobody fetched it. In the third, 4 is surplus, and the waiting files do not count towards the
// three.
it.each([
  { fetched: [30, 1, 4, 2, 3], waiting: [], kept: ["1", "2", "3"] },
  { fetched: [14, 15], waiting: [16], kept: ["14"] },
  { fetched: [1, 2, 3, 4], waiting: [5, 6, 7, 8], kept: ["1", "2", "3", "5", "6", "7", "8"] },
])(
  "of what is at most two weeks old, keeps three that were fetched, and all that were not ($kept)",
  async ({ fetched, waiting, kept }) => {
    const ages = [...fetched, ...waiting];
    const { outputDir, storage } = createStorage({ type: "persistent", maxFiles: 3, maxAgeDays: 14 }, ages);
    for (const age of fetched) await storage.markFetched(String(age));
    // Pruning looks at plain files only, so a folder is neither removed nor given a token.
    mkdirSync(join(outputDir, "folder"));
    await storage.init();

    expect(await storage.getFiles()).toEqual(kept.map((fileName) => ({ fileName, fileToken: fileName })));
    expect(readdirSync(outputDir)).toContain("folder");
    const known = [...ages.map(String), "folder", ".."].filter((token) => storage.getFileMeta(token));
    expect(known.sort()).toEqual(kept);
  },
);

it("fails while its folder cannot be made, and works once it can", async () => {
  const { errorService, outputDir, storage } = createStorage(KEEP_ONE, []);
  rmSync(outputDir, { recursive: true });
  // A file in the folder's place makes both the clearing and the adopting fail. They end in one
  // report, and then `mkdir` rejects the call.
  writeFileSync(outputDir, "not a folder");

  void storage.init();
  await expect(storage.putFile("a.png", "")).rejects.toThrow();
  expect(errorService.reports).toHaveLength(1);

  rmSync(outputDir);
  // Start-up is not repeated here. The folder is made because `putFile` sees to it on each call.
  const token = await storage.putFile("a.png", "");
  expect(readdirSync(outputDir)).toEqual([token]);
});

it("keeps and takes files although it could not clear out the old ones", async () => {
  const { errorService, storage } = createStorage(KEEP_ONE, [1, LOCKED_AGE]);
  void storage.init();

  // Reading the locked file's times fails, which ends the pruning before anything is removed. The
  // old files are adopted all the same, so "1" keeps its token.
  const token = await storage.putFile("new.webm", "");
  expect([token, "1"].map((each) => storage.getFileMeta(each)?.fileName)).toEqual(["new.webm", "1"]);
  expect(errorService.reports).toHaveLength(1);
});
