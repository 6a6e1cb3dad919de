import { SOURCE_LOCALE } from "#services/i18n/locales.ts";
import type {} from "#services/i18n/registry.ts";
import type { BundlerRuntime, ChunkHandler, ChunkId } from "./bundler_runtime.ts";

/** Makes a chunk wait for its catalogs, where the message registry announces any that have not run yet. */
export function createLocaleChunkHandler(runtime: Pick<BundlerRuntime, "p" | "l">): ChunkHandler {
  const loads = new Map<ChunkId, Promise<void> | "loaded">();

  function loadCatalog(file: string, chunkId: ChunkId): Promise<void> {
    return new Promise((resolve, reject) => {
      runtime.l(
        runtime.p + file,
        ({ type }) => (type === "load" ? resolve() : reject(new Error(`Fail to load message files@${file}`))),
        // The bundler takes a script with the same key for the one asked for, so each file needs its own.
        `ensure-locale-${chunkId}-${file}`,
        chunkId,
      );
    });
  }

  async function loadCatalogs(files: string[], chunkId: ChunkId): Promise<void> {
    try {
      await Promise.all(files.map((file) => loadCatalog(file, chunkId)));
      loads.set(chunkId, "loaded");
    } catch (error) {
      loads.delete(chunkId);
      throw error;
    }
  }

  return function ensureLocaleChunk(chunkId, pending) {
    if (!loads.has(chunkId)) {
      const files = findMissingCatalogs(chunkId);
      if (files) loads.set(chunkId, loadCatalogs(files, chunkId));
    }
    const load = loads.get(chunkId);
    if (load instanceof Promise) pending.push(load);
  };
}

function findMissingCatalogs(chunkId: ChunkId): string[] | undefined {
  const { locale = SOURCE_LOCALE, loaded, assets } = globalThis.cmsg ?? {};
  return loaded?.[`${chunkId}_${locale}`] ? undefined : assets?.[locale]?.[chunkId]?.js;
}
