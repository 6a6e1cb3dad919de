import type { WebContents, WebContentsView } from "electron";
import { Disposables, type Disposer } from "#base/disposables.ts";
import { overruleObjections } from "#main/tabs/window/overrule_objections.ts";

/** A tab's view and its page, from when they are made until the tab is discarded or closed. */
export class TabPage {
  /** The view stops giving it out once it is destroyed. */
  readonly contents: WebContents;
  private readonly subscriptions = new Disposables();

  constructor(
    readonly view: WebContentsView,
    readonly createdAt: number,
  ) {
    this.contents = view.webContents;
  }

  get isGone(): boolean {
    return this.subscriptions.isDisposed || this.contents.isDestroyed();
  }

  /** A page goes on emitting events while it closes. By then the tab may have its next one. */
  whileOpen<Args extends unknown[]>(listener: (...args: Args) => void): (...args: Args) => void {
    return (...args) => {
      if (!this.subscriptions.isDisposed) listener(...args);
    };
  }

  onClose(disposer: Disposer): void {
    this.subscriptions.add(disposer);
  }

  /** The page's before-unload handlers run, so that it can save its state, but it cannot keep itself open. */
  close(): void {
    this.subscriptions.dispose();
    if (this.contents.isDestroyed()) return;
    overruleObjections(this.contents);
    this.contents.close({ waitForBeforeUnload: !this.contents.isCrashed() });
  }
}
