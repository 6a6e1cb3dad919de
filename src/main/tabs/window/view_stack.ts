import type { BaseWindow, NativeImage, Rectangle, Size, View, WebContents, WebContentsView } from "electron";
import { checkState } from "#base/preconditions.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";

export enum WindowChromeDisplayMode {
  /** Over the tabs' views and with the keyboard, for as long as the tab bar shows a menu or a dialog. */
  OVERLAY = 1,
  NORMAL,
  /** Over the tabs' views, for something that is only looked at. The keyboard stays with the tab. */
  PASSIVE_OVERLAY,
}

/** What lies "over-tab" leaves one row of the tab's page uncovered, since Windows draws no page that cannot be seen. */
export type Placement = "full-window" | "below-tab-bar" | "over-tab" | "off-screen";

/**
 * The order and the layout of a window's views, and which of them has the keyboard. The chrome view fills the
 * window, and tabs lie on it unless its page has asked to be raised.
 */
export class ViewStack {
  private mode = WindowChromeDisplayMode.NORMAL;
  /** The keyboard was to change hands while the window was in the background. */
  private isKeyboardOwed = false;

  constructor(
    private readonly deps: {
      baseWindow: Pick<BaseWindow, "contentView" | "getContentBounds" | "isDestroyed" | "isFocused">;
      errorService: Pick<ErrorService, "errorException">;
      tabBarHeight: number;
      tracer: Tracer;
      windowChromeView: WebContentsView;
    },
  ) {}

  /** Shows a view above those of the other tabs, whether or not it was in the window before. */
  addOnTop(view: WebContentsView, placement: Placement): void {
    this.deps.tracer.runRootSync("app_window_impl.add_browser_view_and_set_top", (span) => {
      this.add(view, span);
      this.place(view, placement, span);
      if (this.mode !== WindowChromeDisplayMode.NORMAL) this.stackChrome();
      this.focusTabPage(view.webContents);
    });
  }

  /** For a page that loads in the background, which lays itself out by the size that it finds. */
  sizeLikeTab(view: View): void {
    view.setBounds(this.boundsOf("below-tab-bar", this.deps.baseWindow.getContentBounds()));
  }

  /** Gives a tab's page the keyboard, unless a menu or a dialog has it, whose fields notice even a short loss. */
  focusTabPage(contents: WebContents): void {
    if (this.mode !== WindowChromeDisplayMode.OVERLAY) this.giveKeyboard(contents);
  }

  addChrome(): void {
    const { baseWindow, windowChromeView } = this.deps;
    windowChromeView.setBounds(this.boundsOf("full-window", baseWindow.getContentBounds()));
    this.setChromeDisplayMode(WindowChromeDisplayMode.NORMAL);
  }

  removeChrome(): void {
    this.remove(this.deps.windowChromeView);
  }

  remove(view: View): void {
    if (!this.deps.baseWindow.isDestroyed()) this.root.removeChildView(view);
  }

  removeAll(): void {
    for (const view of this.root.children) this.remove(view);
  }

  setChromeDisplayMode(mode: WindowChromeDisplayMode): void {
    this.mode = mode;
    this.stackChrome();
    this.handOverKeyboard();
  }

  /**
   * Gives the keyboard to the tab bar's menu or dialog, or else to the tab on show. Focusing a page brings its
   * window forward, so a window in the background waits for the user's return.
   */
  handOverKeyboard(): void {
    const { baseWindow, windowChromeView } = this.deps;
    if (baseWindow.isDestroyed()) return;
    this.isKeyboardOwed = !baseWindow.isFocused();
    if (this.isKeyboardOwed) return;

    const shownTab = this.root.children.findLast(
      (view) => view !== windowChromeView && view.getVisible() && !isOffScreen(view),
    );
    const owner =
      this.mode === WindowChromeDisplayMode.OVERLAY ? windowChromeView : (shownTab ?? windowChromeView);
    checkState(isWebContentsView(owner), "Expected View to be WebContentsView, but it is not.");
    this.giveKeyboard(owner.webContents);
  }

  notifyWindowFocused(): void {
    if (this.isKeyboardOwed) this.handOverKeyboard();
  }

  /** The home page's placeholder takes the keyboard when it has loaded, even from under a dialog. */
  notifyChromeBlurred(): void {
    if (this.mode === WindowChromeDisplayMode.OVERLAY) this.handOverKeyboard();
  }

  /** Follows a change of the window's size. One that is minimised has none on Windows, and its pages keep theirs. */
  layOut(): void {
    if (this.deps.baseWindow.isDestroyed()) return;
    const window = this.deps.baseWindow.getContentBounds();
    if (window.height === 0) return;
    for (const view of this.root.children) {
      if (isOffScreen(view)) continue;
      view.setBounds(fill(window, view.getBounds().y));
    }
  }

  /** Only a view in a window is drawn, so any other is laid beside the visible area for the moment. */
  capture(view: WebContentsView, parentSpan: Span | undefined): Promise<NativeImage> {
    const { tracer } = this.deps;
    return tracer.runAsync("app_window_impl.capture_browser_view_page", parentSpan, async (span) => {
      const capturePage = () =>
        tracer.runAsync("web_contents.capture_page", span, () => view.webContents.capturePage());
      if (this.root.children.includes(view)) return capturePage();

      this.add(view, span);
      this.place(view, "off-screen", span);
      try {
        return await capturePage();
      } finally {
        // Unless the user has switched to it meanwhile.
        if (isOffScreen(view)) this.remove(view);
      }
    });
  }

  /** Shortcuts come through the page that has the keyboard. Until one that has crashed is back, the tab bar has it. */
  private giveKeyboard(contents: WebContents): void {
    if (!contents.isCrashed()) {
      contents.focus();
      return;
    }
    const { errorService, windowChromeView } = this.deps;
    windowChromeView.webContents.focus();
    // The other keys would go to what was clicked there last, and Delete closes a tab.
    windowChromeView.webContents
      .executeJavaScript("document.activeElement?.blur()")
      .catch((error) => errorService.errorException(error));
  }

  private get root(): View {
    return this.deps.baseWindow.contentView;
  }

  private stackChrome(): void {
    const { windowChromeView } = this.deps;
    if (this.mode === WindowChromeDisplayMode.NORMAL) this.root.addChildView(windowChromeView, 0);
    else this.root.addChildView(windowChromeView);
  }

  private add(view: View, span: Span): void {
    this.deps.tracer.runSync("browser_window.add_browser_view", span, () => this.root.addChildView(view));
  }

  private place(view: View, placement: Placement, span: Span): void {
    const { baseWindow, tracer } = this.deps;
    const window = tracer.runSync("browser_window.get_content_bounds", span, () =>
      baseWindow.getContentBounds(),
    );
    tracer.runSync("browser_view.set_bounds", span, () => view.setBounds(this.boundsOf(placement, window)));
  }

  private boundsOf(placement: Placement, window: Size): Rectangle {
    if (placement === "full-window") return fill(window, 0);
    const { tabBarHeight } = this.deps;
    const bounds = fill(window, placement === "over-tab" ? tabBarHeight + 1 : tabBarHeight);
    return placement === "off-screen" ? { ...bounds, x: -window.width } : bounds;
  }
}

/** From `y` down to the window's edges. */
function fill({ width, height }: Size, y: number): Rectangle {
  return { x: 0, y, width, height: Math.max(height - y, 0) };
}

function isWebContentsView(view: View): view is WebContentsView {
  return "webContents" in view;
}

function isOffScreen(view: View): boolean {
  return view.getBounds().x < 0;
}
