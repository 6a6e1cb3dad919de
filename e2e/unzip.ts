import { buffer } from "node:stream/consumers";
import { openPromise } from "yauzl";

/** The files of an archive by their names, in its order. */
export async function unzip(path: string): Promise<Record<string, Buffer>> {
  const archive = await openPromise(path);
  const entries: Record<string, Buffer> = {};
  for await (const entry of archive.eachEntry())
    entries[entry.fileName] = await buffer(await archive.openReadStreamPromise(entry));
  return entries;
}
