/*
 * Takes a finished React tree to where the render mode wants it: into the `root` element for the
 * client modes, or to the host for the server modes. The server chunk is imported in the server
 * branches alone, so a client start does not load it. The returned promise means less for
 * SERVER_FULL_AS_STREAM than for the others, because there the import has merely begun when it
 * resolves.
 */
import { enableStaticRendering } from "mobx-react-lite";
import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot, hydrateRoot, type RootOptions } from "react-dom/client";
import { checkExists, UnhandledCaseError } from "#base/preconditions.ts";
import { RenderMode } from "#schemas/bootstrap/base_bootstrap.ts";
import { reportToHost } from "./host_callbacks.ts";
import { whenIdle } from "./idle.ts";

interface Rendering {
  root: ReactNode;
  errorHandlers: RootOptions;
  usedSsrChunks: string[];
}

export function isServerMode(mode: RenderMode): boolean {
  return mode === RenderMode.SERVER_FULL || mode === RenderMode.SERVER_FULL_AS_STREAM;
}

/** In the client modes the page is in the document before this call returns. */
export async function renderInMode(
  mode: RenderMode,
  { root, errorHandlers, usedSsrChunks }: Rendering,
): Promise<void> {
  // Has to come before the render. With it on, `observer` components set up no subscriptions,
  // which a server render would never dispose of, as it does not unmount.
  if (isServerMode(mode)) enableStaticRendering(true);
  switch (mode) {
    case RenderMode.CLIENT_FULL:
      // A plain `render` just schedules the work and returns; `flushSync` makes React commit it
      // first.
      flushSync(() => createRoot(getRootElement(), errorHandlers).render(root));
      break;
    case RenderMode.CLIENT_HYDRATE:
      flushSync(() => hydrateRoot(getRootElement(), root, errorHandlers));
      // Null in first place means no error, as in `renderToText`. The second lookup copes with a
      // callback that has gone by the time the page is idle.
      if (typeof globalThis.__app_callback__ === "function")
        whenIdle(() => globalThis.__app_callback__?.(null));
      break;
    case RenderMode.SERVER_FULL:
      await (await import("./server_render.ts")).renderToText(root, usedSsrChunks);
      break;
    case RenderMode.SERVER_FULL_AS_STREAM:
      // From here on the host sets the pace, so the page's start does not wait.
      import("./server_render.ts").then(({ render }) => render(() => root)).catch(reportToHost);
      break;
    default:
      throw new UnhandledCaseError(mode);
  }
}

function getRootElement(): HTMLElement {
  return checkExists(document.getElementById("root"));
}
