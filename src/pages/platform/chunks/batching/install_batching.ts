// A chunk of its own, which only pages that ask for batching ever load.
import type { Integration } from "@sentry/core";
import { globalScope } from "#base/global_scope.ts";
import { isObject } from "#base/guards.ts";
import type { BundlerRuntime } from "../bundler_runtime.ts";
import { BatchLoadMetrics } from "./batch_load_metrics.ts";
import { createBatchLoadingIntegration } from "./batch_loading_integration.ts";
import { type BatchSettings, batchKeyVersion, readBatchSettings } from "./batch_settings.ts";
import { BATCH_PATH, getBatchOrigin } from "./batch_urls.ts";
import { ChunkBatchCache, findUsableStorage } from "./chunk_batch_cache.ts";
import { CHUNK_TABLE_ID, type ChunkTable } from "./chunk_table.ts";
import { withOfflineBatches } from "./offline_batches.ts";
import { ScriptBatching } from "./script_batching.ts";
import { createStyleSheetBatching } from "./style_sheet_batching.ts";

/**
 * The global is typed down to `start` and `stop`, though the object put there is the same recorder
 * that the script loader writes to.
 */
declare global {
  var __batch_chunks_metrics__: Pick<BatchLoadMetrics, "start" | "stop"> | undefined;
}

/** Answers with the integration that the error client needs for stack frames inside batches. */
export function installChunkBatching(runtime: BundlerRuntime): Integration {
  const { flags } = globalScope;
  const settings = readBatchSettings(isObject(flags) ? flags : {});
  // Without the element the table is empty: source map sizes come out as 0, and only catalogs
  // still have a line count.
  const chunkTable: ChunkTable = JSON.parse(document.getElementById(CHUNK_TABLE_ID)?.textContent ?? "{}");
  const metrics = new BatchLoadMetrics();
  // Stays undefined when the settings turn the index off or no storage can be written to. The
  // queues then get no `chooseBatches`.
  const cache = settings.usesIndex ? createCache(settings, metrics) : undefined;
  const shared = {
    settings,
    publicPath: runtime.p,
    batchUrlPrefix: getBatchOrigin(runtime.p, location) + BATCH_PATH,
  };

  // The argument is evaluated before the assignment, so `loadAlone` holds the previous loader.
  // Reading `runtime.l` later instead would make the fallback call itself.
  runtime.l = new ScriptBatching({
    ...shared,
    loadAlone: runtime.l,
    chunkTable,
    cache,
    metrics,
  }).loadChunkScript;
  runtime.loadCss = createStyleSheetBatching(shared);
  globalThis.__batch_chunks_metrics__ = metrics;
  return createBatchLoadingIntegration(chunkTable);
}

/**
 * Wraps the loader now in place, so where both are used it runs after `installChunkBatching`:
 * files of offline batches then bypass the queues, and the others fall through to them.
 */
export function installOfflineBatches(runtime: BundlerRuntime, batches: string[][]): void {
  runtime.l = withOfflineBatches(runtime.l, batches, runtime.p);
}

function createCache(settings: BatchSettings, metrics: BatchLoadMetrics): ChunkBatchCache | undefined {
  const storage = findUsableStorage();
  if (!storage) return undefined;
  metrics.recordCacheAvailable();
  // With the app name `editor` and no variant, the filter drops the missing part, and the cache's
  // keys start with `bcs:editor:`.
  return new ChunkBatchCache({
    storage,
    appKey: [readMeta("app-name"), readMeta("build-variant")].filter(Boolean).join("-"),
    buildVersion: readMeta("build-version") ?? "unversioned",
    keyVersion: batchKeyVersion(settings),
    onIndexHit: (batch) => metrics.recordIndexHit(batch),
  });
}

function readMeta(name: string): string | undefined {
  return document.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)?.content;
}
