/*
 * Wraps a style sheet handler so that its rejected promises carry an error with the failure's type
 * and the sheet's full address.
 */
import { isObject } from "#base/guards.ts";
import type { BundlerRuntime, ChunkHandler, ChunkId } from "./bundler_runtime.ts";

class StyleSheetLoadError extends Error {
  override readonly name = "ChunkLoadError";
  readonly code = "CSS_CHUNK_LOAD_FAILED";

  constructor(
    chunkId: ChunkId,
    readonly type: string,
    readonly request: string,
  ) {
    super(`Loading CSS chunk ${chunkId} failed.\n(${type}: ${request})`);
  }
}

/** The bundler's own error for a style sheet names no address, and is not worded as our filters expect. */
export function withStyleSheetErrors(loadStyleSheet: ChunkHandler, runtime: BundlerRuntime): ChunkHandler {
  return (chunkId, pending) => {
    function fail(error: unknown): never {
      // The name is looked up at the time of failure, so a `k` replaced after wrapping, as for
      // right-to-left pages, is respected.
      const { href } = new URL(runtime.p + runtime.k?.(chunkId), document.baseURI);
      throw new StyleSheetLoadError(chunkId, isObject(error) ? String(error.type) : "error", href);
    }
    // A separate list keeps promises that other handlers put into `pending` from being wrapped
    // too.
    const loads: Promise<unknown>[] = [];
    loadStyleSheet(chunkId, loads);
    pending.push(...loads.map((load) => load.catch(fail)));
  };
}
