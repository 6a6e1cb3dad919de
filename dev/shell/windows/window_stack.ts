import type { EventEmitter } from "node:events";
import { announceAllWindowsClosed } from "../app/life_cycle.ts";
import { reportChange } from "../control/channel.ts";
import { fire } from "../emitter.ts";

export type EditCommand =
  "undo" | "redo" | "cut" | "copy" | "paste" | "pasteAndMatchStyle" | "delete" | "selectAll";
export type FocusedContents = EventEmitter &
  Pick<Electron.WebContents, EditCommand | "id" | "reload" | "toggleDevTools">;

/** What the rest of the shell needs of a window. */
export interface StackedWindow
  extends EventEmitter,
    Pick<
      Electron.BaseWindow,
      | "id"
      | "close"
      | "destroy"
      | "focus"
      | "getBounds"
      | "hide"
      | "isDestroyed"
      | "isFocusable"
      | "isFocused"
      | "isFullScreen"
      | "isMaximized"
      | "isVisible"
      | "maximize"
      | "minimize"
      | "setFullScreen"
      | "unmaximize"
    > {
  /** The page that gets the keys while this window has the focus. */
  focusedContents(): FocusedContents | undefined;
  /** Whether another page hides all of this one. */
  isCovered(contents: EventEmitter): boolean;
  /** Like `close`, and answers whether the window has closed. */
  requestClose(): Promise<boolean>;
}

/** The application's windows on the desktop, and which of them has the focus. */
class WindowStack {
  /** Back to front. */
  all: StackedWindow[] = [];
  focused: StackedWindow | undefined;
  private onEmptied: (() => void) | undefined;

  raise(window: StackedWindow): void {
    this.all = [...this.all.filter((other) => other !== window), window];
    reportChange();
  }

  remove(window: StackedWindow): void {
    this.all = this.all.filter((other) => other !== window);
    if (this.all.length === 0) this.onEmptied?.();
    this.passFocusOn(window);
    reportChange();
    setImmediate(() => {
      if (this.all.length === 0) announceAllWindowsClosed();
    });
  }

  /** Without a window, the focus goes to another application. */
  focus(window: StackedWindow | undefined): void {
    if (window) this.raise(window);
    const previous = this.focused;
    if (window === previous) return;
    this.focused = window;
    reportChange();
    // The system tells of it a moment later.
    setImmediate(() => {
      if (previous && !previous.isDestroyed()) fire(previous, "blur");
      if (window && !window.isDestroyed()) fire(window, "focus");
    });
  }

  passFocusOn(from: StackedWindow): void {
    if (this.focused !== from) return;
    this.focus(this.all.findLast((window) => window !== from && window.isVisible() && window.isFocusable()));
  }

  hideAll(): void {
    for (const window of this.all) window.hide();
  }

  destroyAll(): void {
    for (const window of this.all.toReversed()) if (!window.isDestroyed()) window.destroy();
  }

  /** False when a window refuses. One that opens meanwhile is not asked, and the answer waits for its end. */
  async closeAll(): Promise<boolean> {
    if (this.all.length === 0) return true;
    const { promise, resolve } = Promise.withResolvers<boolean>();
    this.onEmptied = () => resolve(true);
    for (const window of this.all.toReversed()) {
      if (!window.isDestroyed()) void window.requestClose().then((hasClosed) => hasClosed || resolve(false));
    }
    return promise;
  }
}

export const windowStack = new WindowStack();
