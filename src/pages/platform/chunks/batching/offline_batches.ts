/*
 * Looks up the batch of a requested file and starts one script for it, which later requests for
 * the same batch join while it is under way. Its outcome, failure included, reaches each waiting
 * callback under that file's own address. Files outside the batches go to the previous loader.
 */
import type { LoadCallback, ScriptLoader } from "../bundler_runtime.ts";
import { BATCH_PATH, getOfflineBatchOrigin, joinBatch, toFileName } from "./batch_urls.ts";
import { appendScript, eventFor } from "./load_elements.ts";

/** A loader that asks for a file only as part of the batch in which it was stored for offline use. */
export function withOfflineBatches(
  loadAlone: ScriptLoader,
  batches: string[][],
  publicPath: string,
): ScriptLoader {
  const origin = getOfflineBatchOrigin(publicPath, location);
  const batchOfFile = new Map(batches.flatMap((files) => files.map((file) => [file, joinBatch(files)])));
  const groups = new Map<string, LoadCallback[]>();

  return (url, done, key, chunkId) => {
    const batch = batchOfFile.get(toFileName(url, publicPath || `${location.origin}/`));
    if (batch === undefined) {
      loadAlone(url, done, key, chunkId);
      return;
    }
    const group = groups.get(batch) ?? [];
    group.push(({ type }) => done(eventFor(type, url)));
    if (groups.has(batch)) return;
    groups.set(batch, group);
    appendScript(origin + BATCH_PATH + batch, (event) => {
      // The group goes before its callbacks run, so a callback that asks again starts a new load
      // and does not join a finished one.
      groups.delete(batch);
      for (const notify of group) notify(event);
    });
  };
}
