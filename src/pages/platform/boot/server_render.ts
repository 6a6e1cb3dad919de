// A chunk of its own: the application never renders ahead of time.
import type { ComponentType, ReactNode } from "react";
import * as server from "react-dom/server";
import { checkExists, checkState } from "#base/preconditions.ts";
import { getSsrBreakpoint } from "#ui/server/ssr_breakpoint.ts";
import { reportToHost, type ServerPage } from "./host_callbacks.ts";

/** Hands the host the whole markup as one text. */
export async function renderToText(root: ReactNode, usedSsrChunks: string[]): Promise<void> {
  const stream = await server.renderToReadableStream(root, {
    onError: reportToHost,
    progressiveChunkSize: Number.POSITIVE_INFINITY,
  });
  await stream.allReady;
  const html = await new Response(stream).text();
  const callback = globalThis.__app_callback__;
  checkState(typeof callback === "function", "window['__app_callback__'] is not a function");
  callback(null, html, usedSsrChunks);
}

/** Hands the host what it needs to stream the page itself. */
export function render(app: ComponentType): void {
  const callback = checkExists(globalThis.__app_server_page_callback__);
  const page: ServerPage = {
    app,
    // Only React's build for Node has it, so it cannot be imported by name.
    renderToPipeableStream: Reflect.get(server, "renderToPipeableStream"),
    ssrBreakpoint: getSsrBreakpoint(),
    headers: globalThis.__route_response_headers__,
  };
  try {
    callback(undefined, page);
  } catch (error) {
    callback(error, page);
  }
}
