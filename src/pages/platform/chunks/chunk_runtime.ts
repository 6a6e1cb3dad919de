import type { Integration } from "@sentry/core";
import { retryWithBackoff } from "#base/async/retry.ts";
import type { BundlerRuntime } from "./bundler_runtime.ts";
import { createLocaleChunkHandler } from "./locale_chunks.ts";
import { withStyleSheetErrors } from "./style_sheet_errors.ts";
import { getTextDirection, toRtlSheetName } from "./text_direction.ts";

declare global {
  var __pelko_public_path__: string | undefined;
  var __batch_chunks__: boolean | undefined;
  /** Lists of files that are stored together for offline use, and are therefore asked for together. */
  var __offline_batches__: string[][] | undefined;
}

const MAX_RETRIES = 5;
const RETRY_DELAY_MS = 1000;

export interface ChunkRuntime {
  /** What the page's error client needs in order to understand stack traces. */
  readonly errorIntegrations: readonly Integration[];
}

/** Adds retries, text direction, catalogs and, where the page asks for it, batching to the bundler's runtime. */
export async function installChunkRuntime(runtime: BundlerRuntime): Promise<ChunkRuntime> {
  runtime.p = globalThis.__pelko_public_path__ ?? "";
  runtime.f.locale = createLocaleChunkHandler(runtime);
  if (runtime.f.css) runtime.f.css = withStyleSheetErrors(runtime.f.css, runtime);

  const { e: ensureOnce, k: ltrSheetName } = runtime;
  if (getTextDirection() === "rtl" && ltrSheetName) {
    runtime.k = (chunkId) => toRtlSheetName(ltrSheetName(chunkId));
  }
  runtime.e = function ensureChunk(chunkId) {
    return retryWithBackoff(
      () => ensureOnce(chunkId),
      () => true,
      MAX_RETRIES,
      () => RETRY_DELAY_MS,
    );
  };

  const { __batch_chunks__: isBatching, __offline_batches__: offlineBatches } = globalThis;
  if (!isBatching && !offlineBatches) return { errorIntegrations: [] };
  const { installChunkBatching, installOfflineBatches } = await import("./batching/install_batching.ts");
  const errorIntegrations = isBatching ? [installChunkBatching(runtime)] : [];
  if (offlineBatches) installOfflineBatches(runtime, offlineBatches);
  return { errorIntegrations };
}
