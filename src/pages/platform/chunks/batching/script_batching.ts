/*
 * Decides for each requested script whether it loads alone, waits for a batch already in the
 * document or joins one of three queues. The queues hand finished batches to `loadBatch`, which
 * uses the host's loader or a script element. Outcomes come back through `settle`, which reports
 * success under the file's own address and otherwise falls back to the previous loader. Prefetched
 * addresses and pending server batches are collected once, at construction, so the instance has to
 * be created after those elements are in the head.
 */
import type { LoadCallback, LoadEvent, ScriptLoader } from "../bundler_runtime.ts";
import type { BatchLoadMetrics } from "./batch_load_metrics.ts";
import { BatchQueue } from "./batch_queue.ts";
import type { BatchSettings } from "./batch_settings.ts";
import { filesOfBatchUrl, toFileName } from "./batch_urls.ts";
import type { ChunkBatchCache } from "./chunk_batch_cache.ts";
import { type ChunkTable, getSourceMapSize, isCatalog } from "./chunk_table.ts";
import { appendScript, eventFor, watchLoad } from "./load_elements.ts";

declare global {
  /** A host's own way to load a batch. */
  var loadScript: ((url: string, done: LoadCallback) => void) | undefined;
  var batchFailedAssetCount: number | undefined;
}

/** The first paint should not wait for a batch to be put together. */
const SCRIPTS_LOADED_ALONE = 10;

interface Deps {
  loadAlone: ScriptLoader;
  publicPath: string;
  /** Precedes a batch in its address. */
  batchUrlPrefix: string;
  settings: BatchSettings;
  chunkTable: ChunkTable;
  cache?: ChunkBatchCache;
  metrics: BatchLoadMetrics;
}

/** Merges requests for scripts into batches. Whatever a batch fails to bring is loaded alone. */
export class ScriptBatching {
  private readonly queues: Record<"default" | "strings" | "vendor", BatchQueue>;
  private readonly prefetchedHrefs = Array.from(
    document.head.querySelectorAll<HTMLLinkElement>('link[rel="prefetch"]'),
    (link) => link.href,
  );
  private readonly serverGuidedBatches = watchServerGuidedBatches();
  private requestCount = 0;

  constructor(private readonly deps: Deps) {
    this.queues = { default: this.createQueue(), strings: this.createQueue(), vendor: this.createQueue() };
  }

  readonly loadChunkScript: ScriptLoader = (url, done, key, chunkId) => {
    const file = toFileName(url, this.deps.publicPath);
    const originalLoad = () => this.deps.loadAlone(url, done, key, chunkId);
    // After a failed batch `done` is not called here. It is handed on with the single load, whose
    // outcome is then final.
    const settle = (type: string) => (type === "load" ? done(eventFor(type, url)) : originalLoad());
    const serverGuided = this.serverGuidedBatches.get(file);

    // The order matters: `requestCount` rises only for files that are neither prefetched nor in a
    // pending server batch. The first 10 of the others load alone, and the 11th is the first to be
    // queued.
    if (this.takePrefetched(url)) {
      originalLoad();
    } else if (serverGuided) {
      // This promise is never rejected. Errors and timeouts arrive as event types, so `settle`
      // sees them all.
      void serverGuided.then(({ type }) => settle(type));
    } else if (++this.requestCount <= SCRIPTS_LOADED_ALONE) {
      originalLoad();
    } else {
      this.chooseQueue(file).add({
        file,
        sourceMapSize: getSourceMapSize(this.deps.chunkTable, file),
        originalLoad,
        callback(type) {
          if (type !== "load") globalThis.batchFailedAssetCount = (globalThis.batchFailedAssetCount ?? 0) + 1;
          settle(type);
        },
      });
    }
  };

  private takePrefetched(url: string): boolean {
    // `link.href` is absolute while `url` may be just a path, hence the comparison of endings:
    // `/p/a.js` matches an href that ends in it. A match is used up, so a second request for the
    // same file takes another route.
    const index = this.prefetchedHrefs.findIndex((href) => href.endsWith(url));
    if (index >= 0) this.prefetchedHrefs.splice(index, 1);
    return index >= 0;
  }

  private chooseQueue(file: string): BatchQueue {
    const { hasVendorQueue, hasStringsQueue } = this.deps.settings;
    if (hasVendorQueue && file.endsWith(".vendor.js")) return this.queues.vendor;
    return hasStringsQueue && isCatalog(file) ? this.queues.strings : this.queues.default;
  }

  private createQueue(): BatchQueue {
    const { settings, cache } = this.deps;
    return new BatchQueue({
      settings,
      chooseBatches: cache && ((batch) => cache.getBestBatches(batch)),
      loadBatch: (batch, done) => this.loadBatch(batch, done),
    });
  }

  private loadBatch(batch: string, done: LoadCallback): void {
    const { batchUrlPrefix, settings, cache, metrics } = this.deps;
    const url = batchUrlPrefix + batch;
    const finish = (event: LoadEvent) => {
      // Eviction comes before `done`, so that requests made in reaction to the failure no longer
      // find this batch in the index.
      if (event.type !== "load") cache?.evict(batch);
      done(event);
    };
    metrics.recordRequest(url, batch);
    if (globalThis.loadScript) globalThis.loadScript(url, finish);
    else appendScript(url, finish, { async: settings.loadsAsync });
  }
}

/** For each file of a batch that the server has put into the document, how that batch will end. */
function watchServerGuidedBatches(): Map<string, Promise<LoadEvent>> {
  const pending = new Map<string, Promise<LoadEvent>>();
  for (const script of document.head.querySelectorAll<HTMLScriptElement>(
    'script[data-server-guided="pending"]',
  )) {
    const files = filesOfBatchUrl(script.src);
    if (!files) continue;
    const { promise, resolve } = Promise.withResolvers<LoadEvent>();
    // The files share one promise, so a single end of the script answers every request that waits
    // for any of them.
    for (const file of files) pending.set(file, promise);
    watchLoad(script, (event) => {
      // Once the batch has ended, new requests for its files take the ordinary routes. Those
      // already waiting hold the promise and are still answered.
      for (const file of files) pending.delete(file);
      resolve(event);
    });
  }
  return pending;
}
