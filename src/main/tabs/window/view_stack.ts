import type { BaseWindow, NativeImage, View, WebContentsView } from "electron";
import { checkState, UnhandledCaseError } from "#base/preconditions.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";

export enum WindowChromeDisplayMode {
  /** Over the tabs' views, for as long as the tab bar shows a menu or a popover. */
  OVERLAY = 1,
  NORMAL,
}

type Placement = "full-window" | "below-tab-bar" | "off-screen";

/** The order and the layout of a window's views. The chrome view fills the window, and tabs lie on it. */
export class ViewStack {
  constructor(
    private readonly deps: {
      baseWindow: Pick<BaseWindow, "contentView" | "getContentBounds" | "isDestroyed">;
      tabBarHeight: number;
      tracer: Tracer;
      windowChromeView: WebContentsView;
    },
  ) {}

  /** A view that is in the window already moves to the top. */
  addOnTop(view: WebContentsView, isFullScreen: boolean): void {
    this.deps.tracer.runRootSync("app_window_impl.add_browser_view_and_set_top", (span) => {
      this.add(view, span);
      this.place(view, isFullScreen ? "full-window" : "below-tab-bar", span);
      view.webContents.focus();
    });
  }

  addChrome(): void {
    this.addOnTop(this.deps.windowChromeView, true);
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
    const { windowChromeView } = this.deps;
    switch (mode) {
      case WindowChromeDisplayMode.OVERLAY:
        this.root.addChildView(windowChromeView);
        break;
      case WindowChromeDisplayMode.NORMAL:
        this.root.addChildView(windowChromeView, 0);
        break;
      default:
        throw new UnhandledCaseError(mode);
    }
    const top = this.root.children.at(-1);
    checkState(isWebContentsView(top), "Expected View to be WebContentsView, but it is not.");
    top.webContents.focus();
  }

  /** Follows a change of the window's size. */
  layOut(): void {
    const window = this.deps.baseWindow.getContentBounds();
    for (const view of this.root.children) {
      if (isOffScreen(view)) continue;
      view.setBounds(this.boundsOf(view.getBounds().y === 0 ? "full-window" : "below-tab-bar", window));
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

  private get root(): View {
    return this.deps.baseWindow.contentView;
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

  private boundsOf(placement: Placement, { width, height }: { width: number; height: number }) {
    const y = placement === "full-window" ? 0 : this.deps.tabBarHeight;
    return { x: placement === "off-screen" ? -width : 0, y, width, height: Math.max(height - y, 0) };
  }
}

function isWebContentsView(view: View | undefined): view is WebContentsView {
  return view !== undefined && "webContents" in view;
}

function isOffScreen(view: View): boolean {
  return view.getBounds().x < 0;
}
