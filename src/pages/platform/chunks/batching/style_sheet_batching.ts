/*
 * Inserts the first 15 style sheets as they come and queues the later ones, creating the queue
 * with the 16th. A batch goes through the `insert` of the request that created the queue. Sorting
 * is switched off whatever the page's settings say.
 */
import type { StyleSheetLoader } from "../bundler_runtime.ts";
import { BatchQueue } from "./batch_queue.ts";
import type { BatchSettings } from "./batch_settings.ts";
import { toFileName } from "./batch_urls.ts";
import { createStyleSheetLink } from "./load_elements.ts";

const STYLE_SHEETS_LOADED_ALONE = 15;

interface Deps {
  publicPath: string;
  batchUrlPrefix: string;
  settings: BatchSettings;
}

/** Merges requests for style sheets into batches, in their order, on which the cascade depends. */
export function createStyleSheetBatching({ publicPath, batchUrlPrefix, settings }: Deps): StyleSheetLoader {
  let queue: BatchQueue | undefined;
  let requestCount = 0;

  return (link, insert) => {
    if (++requestCount <= STYLE_SHEETS_LOADED_ALONE) {
      insert(link);
      return;
    }
    queue ??= new BatchQueue({
      settings: { ...settings, sortsScripts: false },
      loadBatch: (batch, done) => insert(createStyleSheetLink(batchUrlPrefix + batch, done)),
    });
    queue.add({
      file: toFileName(link.getAttribute("href") ?? "", publicPath),
      sourceMapSize: 0,
      originalLoad: () => insert(link),
      // After a successful batch the original link never enters the document, so its listeners get
      // a made-up load event. After a failure the link is inserted and loads by itself.
      callback: (type) => (type === "load" ? link.dispatchEvent(new Event("load")) : insert(link)),
    });
  };
}
