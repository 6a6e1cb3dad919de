import type { WebContentsView } from "electron";
import type { Disposer } from "#base/disposables.ts";
import type { FrameRule } from "#main/bridge/message_buses.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TabPage } from "./page/tab_page.ts";
import type { OwningTab } from "./tab_view_host.ts";
import type { TabViewOverlay } from "./tab_view_overlay.ts";

/** Puts a tab's page, and the overlay on it, into the window and takes them out again. */
export class TabPresentation {
  private page: TabPage | undefined;
  private overlay: TabViewOverlay | undefined;
  /** What ends the page's full screen in the window, for as long as the page has it. */
  private returnWindow: Disposer | undefined;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      isTrustedFrame: FrameRule;
      tab: OwningTab;
    },
  ) {}

  attach(page: TabPage): void {
    const { tab } = this.deps;
    this.page = page;
    page.contents.on(
      "enter-html-full-screen",
      page.whileOpen(() => {
        this.setHtmlFullScreen(tab.host.window.fullScreen.lendToPage());
        // The user may have gone to another tab while the page prepared it.
        if (!tab.host.isTabViewFocused(tab)) this.endFullScreen();
      }),
    );
    page.contents.on(
      "leave-html-full-screen",
      page.whileOpen(() => this.setHtmlFullScreen(undefined)),
    );
    page.contents.on(
      "did-navigate",
      page.whileOpen(() => {
        // An overlay waits for a render, which an outside page will not report.
        if (!this.deps.isTrustedFrame(page.contents.mainFrame)) this.removeCurrentOverlay();
        // Before its first document, and after a crash, a page cannot take the keyboard.
        if (tab.host.isTabViewFocused(tab)) tab.host.window.returnKeyboard();
      }),
    );
    page.contents.on(
      "render-process-gone",
      page.whileOpen(() => tab.host.window.returnKeyboard()),
    );
    page.onClose(() => {
      this.removeFromScreen();
      this.page = undefined;
      this.abandonFullScreen();
      this.removeCurrentOverlay();
    });
  }

  display(requestFullWindow = false): void {
    for (const view of this.views) this.displayView(view, requestFullWindow);
  }

  removeFromScreen(): void {
    for (const webContentsView of this.views) this.deps.tab.host.removeFromWindow({ webContentsView });
  }

  /** For a move to another window. A tab that was in the background still has its hidden view in this one. */
  leaveWindow(): void {
    this.removeCurrentOverlay();
    this.removeFromScreen();
    this.endFullScreen();
  }

  /** A hidden page cannot keep the window in full screen, where on Windows the user would find no way out. */
  setVisible(isVisible: boolean): void {
    for (const view of this.views) view.setVisible(isVisible);
    if (!isVisible) this.endFullScreen();
  }

  focus(): void {
    const contents = (this.overlay ?? this.page)?.contents;
    if (contents && !contents.isDestroyed()) this.deps.tab.host.window.focusTabPage(contents);
  }

  /** The window has left full screen, which the page does not notice by itself. */
  leaveHtmlFullScreen(): void {
    if (!this.returnWindow) return;
    this.page?.contents.mainFrame
      .executeJavaScript("document.fullscreenElement && document.exitFullscreen()", true)
      .catch((error) => this.deps.errorService.errorException(error));
  }

  setOverlay(overlay: TabViewOverlay): void {
    this.removeCurrentOverlay();
    this.deps.tab.host.window.registerKeyInputEventListener(overlay.contents);
    this.displayView(overlay.webContentsView, false);
    this.overlay = overlay;
  }

  removeOverlay(overlay: TabViewOverlay): void {
    if (overlay === this.overlay) this.removeCurrentOverlay();
  }

  removeCurrentOverlay(): void {
    const { overlay } = this;
    const { tab } = this.deps;
    if (!overlay) return;
    this.overlay = undefined;
    tab.host.removeFromWindow({ webContentsView: overlay.webContentsView });
    // A tab in the background must not take the keyboard from the one that the user sees.
    if (tab.host.isTabViewFocused(tab)) this.focus();
    overlay.onRemoved();
  }

  /** Bottom first. */
  private get views(): WebContentsView[] {
    if (!this.page) return [];
    return this.overlay ? [this.page.view, this.overlay.webContentsView] : [this.page.view];
  }

  private displayView(webContentsView: WebContentsView, requestFullWindow: boolean): void {
    const { tab } = this.deps;
    const ownPlacement = webContentsView === this.page?.view ? "below-tab-bar" : "over-tab";
    const isFullWindow = requestFullWindow || this.returnWindow !== undefined;
    const placement = isFullWindow ? "full-window" : ownPlacement;
    tab.host.displayOnWindow({ tabViewId: tab.id, webContentsView, placement });
  }

  private setHtmlFullScreen(returnWindow: Disposer | undefined): void {
    this.returnWindow = returnWindow;
    this.display();
  }

  private endFullScreen(): void {
    this.leaveHtmlFullScreen();
    this.abandonFullScreen();
  }

  private abandonFullScreen(): void {
    const { returnWindow } = this;
    this.returnWindow = undefined;
    returnWindow?.();
  }
}
