import type { BaseWindow } from "electron";
import type { Disposer } from "#base/disposables.ts";

/**
 * The shell puts a window into full screen for a page that asks, and takes it out when the page says so.
 * A page that is closed or moved away says nothing, and the window would stay as it is.
 */
export class WindowFullScreen {
  private wasFullScreen = false;
  private isClosing = false;

  constructor(private readonly baseWindow: BaseWindow) {
    // On Windows this comes just before the page's own event, which must still find what was before.
    baseWindow.on("enter-full-screen", () => setImmediate(() => this.refresh()));
    // On Windows the window still calls itself full screen during this event.
    baseWindow.on("leave-full-screen", () => {
      this.wasFullScreen = false;
    });
    baseWindow.once("close", () => {
      this.isClosing = true;
    });
  }

  /** For a page that has just entered full screen. Gives what puts the window back, unless the user had it so. */
  lendToPage(): Disposer {
    const { wasFullScreen } = this;
    return () => {
      if (!wasFullScreen && this.isOpen) this.baseWindow.setFullScreen(false);
    };
  }

  private get isOpen(): boolean {
    return !this.isClosing && !this.baseWindow.isDestroyed();
  }

  private refresh(): void {
    this.wasFullScreen = this.isOpen && this.baseWindow.isFullScreen();
  }
}
