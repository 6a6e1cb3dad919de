// A host that renders a page ahead of time, or tests it, hears of the outcome through globals that it defines.
import type { ComponentType } from "react";
import type { renderToPipeableStream } from "react-dom/server";

export interface ServerPage {
  app: ComponentType;
  renderToPipeableStream: typeof renderToPipeableStream | undefined;
  ssrBreakpoint: number;
  headers: unknown;
}

declare global {
  var __app_callback__: ((error: unknown, html?: string, usedSsrChunks?: string[]) => void) | undefined;
  var __app_server_page_callback__: ((error: unknown, page?: ServerPage) => void) | undefined;
  var __route_response_headers__: unknown;
}

/** Throws the error where there is no host to tell. */
export function reportToHost(error: unknown): void {
  const callback = [globalThis.__app_server_page_callback__, globalThis.__app_callback__].find(
    (candidate) => typeof candidate === "function",
  );
  if (!callback) throw error;
  callback(error);
}
