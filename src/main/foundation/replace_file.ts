import { rmSync, type Stats } from "node:fs";
import { chmod, open, realpath, rename, rm, stat } from "node:fs/promises";
import { dirname, join } from "node:path";
import { hasErrorCode } from "#base/guards.ts";
import { uuidV4 } from "#base/ids.ts";

/** Creates a file at the path, or overwrites the one that is there. */
export type WriteFile = (path: string) => Promise<void>;

/**
 * How the system refuses a second file or the rename: a sandbox grants only the chosen path, the folder is read-only
 * or redirected, or Windows holds the old file open.
 */
const REFUSALS = ["EACCES", "EBUSY", "EPERM", "EXDEV"];

/** Writes a file so that a failure, such as a full disk, leaves what was at the path as it was. */
export async function replaceFile(path: string, write: WriteFile): Promise<void> {
  try {
    await writeBesideAndRename(path, write);
  } catch (error) {
    if (!hasErrorCode(error, ...REFUSALS)) throw error;
    await write(path);
  }
}

async function writeBesideAndRename(path: string, write: WriteFile): Promise<void> {
  const old = await findFile(path);
  // Only a file can be replaced: anything else answers for itself.
  if (old && !old.stats.isFile()) return write(path);
  const target = old?.path ?? path;
  // Not named after the target, whose name may already be as long as a name can be.
  const draft = join(dirname(target), `.${uuidV4()}.tmp`);
  const discardAtExit = () => rmSync(draft, { force: true });
  process.once("exit", discardAtExit);
  try {
    await write(draft);
    await flush(draft);
    if (old && old.stats.mode !== (await stat(draft)).mode) await chmod(draft, old.stats.mode);
    await rename(draft, target);
  } catch (error) {
    // A draft that cannot be removed must not hide why the save failed.
    await Promise.allSettled([rm(draft, { force: true })]);
    throw error;
  } finally {
    process.off("exit", discardAtExit);
  }
}

/** What is at the path, behind any link. */
async function findFile(path: string): Promise<{ path: string; stats: Stats } | undefined> {
  try {
    return { path: await realpath(path), stats: await stat(path) };
  } catch (error) {
    if (hasErrorCode(error, "ENOENT")) return undefined;
    throw error;
  }
}

/** A network drive may tell only now that it is full, and a drive that is pulled out loses what was not flushed. */
async function flush(path: string): Promise<void> {
  const file = await open(path, "r+");
  await file.sync().finally(() => file.close());
}
