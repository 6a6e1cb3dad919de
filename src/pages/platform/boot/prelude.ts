// The build puts this module before each page's entry, so that it has run when any other module loads.
import { configureObservables } from "#base/observable/make_observable.ts";
import { readUiBootstrap } from "#services/bootstrap/read_ui_bootstrap.ts";
import { setExposeStringIds } from "#services/i18n/strings.ts";
import type { BundlerRuntime } from "../chunks/bundler_runtime.ts";
import { installChunkRuntime } from "../chunks/chunk_runtime.ts";

declare const __webpack_require__: BundlerRuntime;

export const chunkRuntimeReady = installChunkRuntime(__webpack_require__);
export const uiBootstrap = readUiBootstrap();

configureObservables();
setExposeStringIds(uiBootstrap.exposeStringIds);

// Asked for only at the first layout, the font would have all text laid out twice, and seen in a fallback first.
document.fonts.load('1em "Inter Variable"').catch(console.warn);
