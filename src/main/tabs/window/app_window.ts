import type {
  BaseWindow,
  Display,
  Menu,
  NativeImage,
  SaveDialogOptions,
  Screen,
  WebContents,
  WebContentsView,
} from "electron";
import { Disposables } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { HostRpc } from "#main/bridge/host_rpc.ts";
import type { Dialog, DialogOptions } from "#main/foundation/dialog.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { ShowAppReviewPromptRequest } from "#schemas/host_services/app/app_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { ThemeController } from "../appearance/theme_controller.ts";
import { ChromePage, type ChromePageDeps } from "./chrome_page.ts";
import { ChromeRelay, type TabBarRefresh } from "./chrome_relay.ts";
import { NormalBounds } from "./normal_bounds.ts";
import { type Placement, ViewStack, type WindowChromeDisplayMode } from "./view_stack.ts";
import { fitOntoDisplay } from "./window_bounds.ts";
import { WindowFullScreen } from "./window_full_screen.ts";
import { WindowMode, type WindowState } from "./window_state.ts";

export interface AppWindowDeps extends ChromePageDeps {
  appActionManager: { registerWebContents(window: BaseWindow, contents: WebContents): void };
  baseWindow: BaseWindow;
  dialog: Dialog;
  dynamicConfig: Pick<DynamicConfig, "getThemeSettings" | "on">;
  enableDownloadsManager: boolean;
  errorService: ErrorService;
  platform: Pick<Platform, "name">;
  screen: Pick<Screen, "getDisplayMatching" | "getDisplayNearestPoint">;
  theme: ThemeController;
  tracer: Tracer;
  windowChromeRpc: HostRpc;
  windowChromeView: WebContentsView;
}

export interface AppWindowEvents {
  blur: [];
  "bounds-changed": [];
  /** The window is closing. Its views are still in it. */
  destroy: [];
  focus: [];
  "leave-full-screen": [];
  /** The application has brought the window forward. */
  "restore-focus": [];
  /** Windows is shutting down or logging the user off. The process ends without a quit, and no window closes. */
  "session-end": [];
}

/** A window with a tab bar: the platform's window, the chrome page that draws the bar, and the tabs' views. */
export class AppWindow extends EventEmitterBase<AppWindowEvents> {
  readonly id: number;
  readonly fullScreen: Pick<WindowFullScreen, "lendToPage">;
  readonly windowChromeRpcServiceRegistry: RpcServiceRegistry;
  /** Absent where the tab bar has no list of downloads. */
  readonly showDownloads: (() => Promise<void>) | undefined;

  private readonly baseWindow: BaseWindow;
  private readonly chromePage: ChromePage;
  private readonly normalBounds: NormalBounds;
  private readonly relay: ChromeRelay;
  private readonly views: ViewStack;
  private readonly subscriptions = new Disposables();

  constructor(private readonly deps: AppWindowDeps) {
    super();
    this.baseWindow = deps.baseWindow;
    this.id = deps.baseWindow.id;
    this.fullScreen = new WindowFullScreen(deps.baseWindow);
    this.normalBounds = new NormalBounds(deps);
    this.windowChromeRpcServiceRegistry = deps.windowChromeRpc.rpcServiceRegistry;
    this.relay = new ChromeRelay({ ...deps, rpcClient: deps.windowChromeRpc.rpcClient });
    this.views = new ViewStack({ ...deps, tabBarHeight: deps.customTitleBarOptions.tabBarHeight });
    this.chromePage = new ChromePage({
      ...deps,
      contents: deps.windowChromeView.webContents,
      relay: this.relay,
      views: this.views,
    });
    this.showDownloads = deps.enableDownloadsManager ? () => this.relay.showDownloads() : undefined;
    this.listen();
  }

  addWebContentsViewAndSetTop(args: { webContentsView: WebContentsView; placement: Placement }): void {
    this.views.addOnTop(args.webContentsView, args.placement);
  }

  sizeLikeTab(view: WebContentsView): void {
    this.views.sizeLikeTab(view);
  }

  focusTabPage(contents: WebContents): void {
    this.views.focusTabPage(contents);
  }

  /** A click on the tab bar takes the keyboard, and with it the editing commands of the menus. */
  returnKeyboard(): void {
    this.views.handOverKeyboard();
  }

  removeWebContentsView(view: WebContentsView): void {
    this.views.remove(view);
  }

  captureWebContentsViewPage(args: {
    webContentsView: WebContentsView;
    parentSpan?: Span;
  }): Promise<NativeImage> {
    return this.views.capture(args.webContentsView, args.parentSpan);
  }

  setWindowChromeDisplayMode(mode: WindowChromeDisplayMode): void {
    this.views.setChromeDisplayMode(mode);
  }

  loadWindowChrome(): Promise<void> {
    return this.chromePage.load();
  }

  get isContentRendered(): boolean {
    return this.relay.isContentRendered;
  }

  notifyRenderComplete(): void {
    // While the window is resized, the tab may not reach its edges, and what shows there is to match the tab.
    if (!this.isDestroyed()) this.baseWindow.contentView.setBackgroundColor("#00000000");
    this.inBackground(this.relay.notifyRenderComplete());
  }

  refreshTabBarUi(refresh: TabBarRefresh): Promise<void> {
    return this.relay.refreshTabBarUi(refresh);
  }

  openCreateTabMenu(): Promise<void> {
    return this.relay.openCreateTabMenu();
  }

  showAppStoreReviewPrompt(request: ShowAppReviewPromptRequest): Promise<void> {
    return this.relay.showAppStoreReviewPrompt(request);
  }

  /** The tab bar's menu button looks pressed for as long as the menu is open. */
  popupAppMenu({ menu, x, y }: { menu: Pick<Menu, "popup">; x: number; y: number }): Promise<void> {
    this.returnKeyboard();
    menu.popup({
      window: this.baseWindow,
      x: Math.round(x),
      y: Math.round(y),
      callback: () => this.inBackground(this.relay.setMenuIsOpen(false)),
    });
    return this.relay.setMenuIsOpen(true);
  }

  getState(): WindowState {
    return {
      bounds: this.normalBounds.get(),
      menuBarVisible: false,
      mode: this.isMaximized() ? WindowMode.MAXIMIZE : WindowMode.NORMAL,
    };
  }

  setStateAndShow({ bounds, mode }: WindowState): void {
    const isMaximized = mode === WindowMode.MAXIMIZE;
    // They choose a maximised window's display, and are what it returns to. The very first window has no place yet.
    if (!isMaximized || bounds.x !== undefined)
      this.baseWindow.setBounds(fitOntoDisplay(bounds, this.baseWindow.getBounds(), this.deps.screen));
    if (isMaximized) this.maximize();
    this.show();
  }

  getDisplayMatchingCurrentBounds(): Display {
    return this.deps.screen.getDisplayMatching(this.baseWindow.getBounds());
  }

  /** Windows lets an application in the background come forward only as an always-on-top window. */
  restoreFocus({ forceWithSetWindowOnTop = false } = {}): void {
    const isForced = forceWithSetWindowOnTop && !this.isFocused();
    if (isForced) this.baseWindow.setAlwaysOnTop(true);
    this.focus();
    if (isForced) this.baseWindow.setAlwaysOnTop(false);
    this.emit("restore-focus");
  }

  focus(): void {
    if (this.baseWindow.isMinimized()) this.baseWindow.restore();
    this.baseWindow.focus();
  }

  show(): void {
    this.baseWindow.show();
  }
  hide(): void {
    this.baseWindow.hide();
  }
  close(): void {
    this.baseWindow.close();
  }
  maximize(): void {
    this.normalBounds.note();
    this.baseWindow.maximize();
  }
  unmaximize(): void {
    this.baseWindow.unmaximize();
  }
  minimize(): void {
    this.baseWindow.minimize();
  }
  isMaximized(): boolean {
    return this.baseWindow.isMaximized();
  }
  isVisible(): boolean {
    return this.baseWindow.isVisible();
  }
  isDestroyed(): boolean {
    return this.baseWindow.isDestroyed();
  }
  isFocused(): boolean {
    return this.baseWindow.isFocused();
  }

  openModalDialog<T>(options: DialogOptions<T>): Promise<T> {
    return this.deps.dialog.showModalMessageBox(this.baseWindow, options);
  }

  openModalDialogSync<T>(options: DialogOptions<T>): T {
    return this.deps.dialog.showModalMessageBoxSync(this.baseWindow, options);
  }

  openFileSaveDialog(options: SaveDialogOptions): Promise<string | undefined> {
    return this.deps.dialog.showSaveDialog(this.baseWindow, options);
  }

  /** Makes the shortcuts typed into the page act on this window. */
  registerKeyInputEventListener(contents: WebContents): void {
    this.deps.appActionManager.registerWebContents(this.baseWindow, contents);
  }

  toggleWindowChromeDevTools(): void {
    this.chromePage.toggleDevTools();
  }

  private listen(): void {
    const { baseWindow, relay } = this;
    baseWindow.on("focus", () => {
      this.views.notifyWindowFocused();
      this.emit("focus");
      this.inBackground(relay.setIsActive(true));
    });
    baseWindow.on("blur", () => {
      this.emit("blur");
      this.inBackground(relay.setIsActive(false));
    });
    baseWindow.on("enter-full-screen", () => this.inBackground(relay.setShowWindowControls(false)));
    baseWindow.on("leave-full-screen", () => {
      this.emit("leave-full-screen");
      this.inBackground(relay.setShowWindowControls(true));
    });
    baseWindow.on("resize", () => this.views.layOut());
    // On Windows a maximised window's content grows once more, when the system has found no hidden taskbar.
    baseWindow.contentView.on("bounds-changed", () => this.views.layOut());
    baseWindow.on("resize", () => this.emit("bounds-changed"));
    baseWindow.on("move", () => this.emit("bounds-changed"));
    this.on("bounds-changed", () => void this.normalBounds.noteOnceAtRest());
    // On Windows a minimised window has no content area, so a tab that was shown meanwhile got no size.
    baseWindow.on("restore", () => this.views.layOut());
    baseWindow.on("session-end", () => this.emit("session-end"));
    baseWindow.once("close", () => this.destroy());
    this.subscriptions.add(
      this.deps.theme.on("updated", (isHighColorContrast) => this.applyTheme(isHighColorContrast)),
      this.deps.dynamicConfig.on("updated", () => this.inBackground(relay.refreshTitleBarGradient())),
    );
  }

  private applyTheme(isHighColorContrast: boolean | undefined): void {
    const { theme } = this.deps;
    this.baseWindow.setBackgroundColor(theme.tabBarBackgroundColor);
    // macOS has no such method.
    this.baseWindow.setTitleBarOverlay?.(theme.titleBarOverlay);
    if (isHighColorContrast !== undefined)
      this.inBackground(this.relay.setHighColorContrast(isHighColorContrast));
  }

  private destroy(): void {
    this.emit("destroy");
    this.subscriptions.dispose();
    this.chromePage.close();
    if (this.isDestroyed()) return;
    this.views.removeAll();
    this.baseWindow.destroy();
  }

  private inBackground(work: Promise<void>): void {
    work.catch((error) => this.deps.errorService.errorException(error));
  }
}
