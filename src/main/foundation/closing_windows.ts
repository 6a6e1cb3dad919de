import type { Disposer } from "#base/disposables.ts";

export interface ClosingWindow {
  on(event: "close" | "closed", listener: () => void): unknown;
  off(event: "close" | "closed", listener: () => void): unknown;
  setMaxListeners(count: number): unknown;
}

/**
 * Calls back before the dialogs of a closing window have answered. macOS ends those, and a save dialog takes that for
 * a yes to the path that it proposes. A window that is destroyed at once only says that it is closed.
 */
export function onClosing(window: ClosingWindow, listener: () => void): Disposer {
  // Every open dialog and every download listens.
  window.setMaxListeners(0);
  window.on("close", listener);
  window.on("closed", listener);
  return () => {
    window.off("close", listener);
    window.off("closed", listener);
  };
}
