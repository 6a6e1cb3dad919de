import type { EventEmitter } from "node:events";
import { fire } from "../emitter.ts";
import type { StackedWindow } from "../windows/window_stack.ts";

/**
 * An element of a page in full screen. The window follows, unless it was in full screen already. As in Electron,
 * the next document or a crash ends it, but closing the page tells nobody and leaves the window as it is.
 */
export class HtmlFullScreen {
  private isOn = false;
  private keepsWindow = false;

  constructor(private readonly deps: { contents: EventEmitter; findWindow(): StackedWindow | undefined }) {}

  set(isOn: boolean): void {
    if (isOn === this.isOn) return;
    const window = this.deps.findWindow();
    if (isOn) this.keepsWindow = window?.isFullScreen() ?? false;
    if (!this.keepsWindow) window?.setFullScreen(isOn);
    this.isOn = isOn;
    fire(this.deps.contents, isOn ? "enter-html-full-screen" : "leave-html-full-screen");
  }
}
