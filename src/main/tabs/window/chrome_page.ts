import type { BaseWindow, RenderProcessGoneDetails, WebContents } from "electron";
import { RetryTimer } from "#base/async/retry_timer.ts";
import { delay } from "#base/async/timers.ts";
import type { LocalRoutes } from "#main/foundation/local_routes/local_routes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { ThemeController } from "../appearance/theme_controller.ts";
import type { ChromeRelay } from "./chrome_relay.ts";
import type { CustomTitleBarOptions, WindowControls } from "./title_bar.ts";
import { type ViewStack, WindowChromeDisplayMode } from "./view_stack.ts";

export interface ChromePageDeps {
  baseWindow: Pick<BaseWindow, "getBounds" | "isDestroyed" | "isFocused" | "isFullScreen">;
  customTitleBarOptions: CustomTitleBarOptions;
  errorService: Pick<ErrorService, "errorException">;
  localRoutes: Pick<LocalRoutes, "getDesktopChromeFile">;
  tabHostId: string;
  theme: Pick<ThemeController, "highColorContrast">;
  translationLocale: string;
  windowControls: Pick<WindowControls, "getWindowControlsWidth">;
}

/** The page that draws a window's tab bar. The window cannot be used without it, so it returns after a crash. */
export class ChromePage {
  private isClosed = false;
  private loadCount = 0;
  private readonly retry = new RetryTimer();

  constructor(
    private readonly deps: ChromePageDeps & {
      contents: WebContents;
      relay: Pick<ChromeRelay, "notifyPageLeft">;
      views: Pick<ViewStack, "addChrome" | "notifyChromeBlurred" | "removeChrome" | "setChromeDisplayMode">;
    },
  ) {
    deps.contents.on("did-start-navigation", ({ isMainFrame, isSameDocument }) => {
      if (isMainFrame && !isSameDocument) deps.relay.notifyPageLeft();
    });
    deps.contents.on("did-navigate", () => this.lower());
    // On the next turn, when it is settled where the focus has gone.
    deps.contents.on("blur", () => setImmediate(() => this.isClosed || deps.views.notifyChromeBlurred()));
    deps.contents.on("render-process-gone", (_event, details) => this.recover(details));
  }

  async load(): Promise<void> {
    const { baseWindow, contents, customTitleBarOptions, relay, views, windowControls } = this.deps;
    const loadNumber = ++this.loadCount;
    this.retry.cancel();
    views.addChrome();

    const [windowControlsWidth] = await Promise.all([
      windowControls.getWindowControlsWidth(customTitleBarOptions, baseWindow.getBounds().width),
      // A window that has just been shown is given the focus only on the next turn.
      delay(0),
    ]);
    if (baseWindow.isDestroyed() || contents.isDestroyed()) return;

    const { path, options } = this.locate(windowControlsWidth);
    // What changes from here on is missing from the address, and must wait for the new page.
    relay.notifyPageLeft();
    try {
      await contents.loadFile(path, options);
    } catch (error) {
      const wasReplaced = loadNumber < this.loadCount;
      if (!wasReplaced && !this.isClosed) throw error;
    }
  }

  toggleDevTools(): void {
    const { contents } = this.deps;
    if (contents.isDevToolsOpened()) contents.closeDevTools();
    else contents.openDevTools({ mode: "detach", activate: true });
  }

  /** The page of a view would outlive its window. */
  close(): void {
    const { contents, views } = this.deps;
    this.isClosed = true;
    this.retry.cancel();
    if (contents.isDestroyed()) return;
    views.removeChrome();
    contents.close();
  }

  private locate(windowControlsWidth: number) {
    const { baseWindow, customTitleBarOptions, localRoutes, tabHostId, theme } = this.deps;
    return localRoutes.getDesktopChromeFile({
      initialIsActive: baseWindow.isFocused(),
      initialIsHighColorContrast: theme.highColorContrast,
      initialShowWindowControls: !baseWindow.isFullScreen(),
      locale: this.deps.translationLocale,
      tabHostId,
      titleBarHeight: customTitleBarOptions.tabBarHeight,
      windowControlsWidth,
    });
  }

  /** The page that went may have been showing a menu, and its view would go on taking the tab's clicks and keys. */
  private lower(): void {
    if (!this.isClosed) this.deps.views.setChromeDisplayMode(WindowChromeDisplayMode.NORMAL);
  }

  private recover({ reason }: RenderProcessGoneDetails): void {
    const { errorService, relay } = this.deps;
    if (this.isClosed) return;
    relay.notifyPageLeft();
    this.lower();
    errorService.errorException(new Error(`The tab bar's page has crashed: ${reason}.`));
    this.retry.schedule(() => {
      this.load().catch((error) => errorService.errorException(error));
    });
  }
}
