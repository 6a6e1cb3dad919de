/*
 * Gives a window a single page that fills it, and ties their lives together. The constructor puts
 * a WebContentsView into the content view, resizes it along with the window and turns events of
 * the page into events of the window. Closing asks the page first; the end of either one ends the
 * other. Loading the module also registers this class as the maker of popup windows.
 */
import { checkExists } from "#base/preconditions.ts";
import type { Target } from "../chromium/browser.ts";
import { setPopupFactory } from "../contents/popups.ts";
import type { WebContents } from "../contents/web_contents.ts";
import { fire } from "../emitter.ts";
import { BaseWindow } from "./base_window.ts";
import { layersOf, WebContentsView } from "./view.ts";

/** A window that is filled by one page of its own, and ends with it. */
export class BrowserWindow extends BaseWindow {
  readonly #contents: WebContents;

  static override getAllWindows(): BrowserWindow[] {
    return BaseWindow.getAllWindows().filter((window) => window instanceof BrowserWindow);
  }

  static override getFocusedWindow(): BrowserWindow | null {
    return BrowserWindow.getAllWindows().find((window) => window.isFocused()) ?? null;
  }

  /** Finds the window of a view's page too, whatever its class. */
  static fromWebContents(contents: WebContents): BaseWindow | null {
    const shows = (window: BaseWindow) =>
      layersOf(window.contentView).some((layer) => layer.contents === contents);
    return BaseWindow.getAllWindows().find(shows) ?? null;
  }

  constructor(options: Electron.BrowserWindowConstructorOptions = {}, target?: Target) {
    super(options);
    // Unlike that of any other window, its id outlasts it.
    Object.defineProperty(this, "id", { value: this.id });
    const view = new WebContentsView(options, target);
    // The content view lies at (0, 0) in the window, so its bounds serve unchanged for a child
    // that fills it.
    const fill = () => view.setBounds(this.contentView.getBounds());
    this.contentView.addChildView(view);
    this.contentView.on("bounds-changed", fill);
    // The base constructor set the content's size before there was a listener, so the first fill
    // is done by hand.
    fill();
    view.setBackgroundColor(this.getBackgroundColor());

    // Kept here because the view stops giving out its page once that is destroyed, while
    // webContents must still answer.
    this.#contents = checkExists(view.webContents);
    const { page } = this.#contents;
    page.on("title", (title) => {
      // A listener that prevents the event keeps the window's title as it was.
      if (!this.isDestroyed() && fire(this, "page-title-updated", title, true)) this.setTitle(title);
    });
    page.once("first-paint", () => {
      if (!this.isDestroyed()) fire(this, "ready-to-show");
    });
    page.once("closed", () => {
      // destroy closes the page too, so this check keeps the page's "closed" from destroying the
      // window a second time.
      if (!this.isDestroyed()) this.destroy();
    });
  }

  get webContents(): WebContents {
    return this.#contents;
  }

  loadURL(url: string): Promise<void> {
    return this.webContents.loadURL(url);
  }

  loadFile(path: string, options?: Electron.LoadFileOptions): Promise<void> {
    return this.webContents.loadFile(path, options);
  }

  reload(): void {
    this.webContents.reload();
  }

  override setBounds(change: Partial<Electron.Rectangle>): void {
    // Values left out are taken from the current bounds, since the base class needs all four.
    super.setBounds({ ...this.getBounds(), ...change });
  }

  protected override releaseContent(): Promise<boolean> {
    return this.webContents.page.requestClose();
  }

  override destroy(): void {
    this.webContents.page.close();
    super.destroy();
  }
}

setPopupFactory((options, target) => new BrowserWindow(options, target));
