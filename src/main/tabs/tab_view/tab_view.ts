import type { DownloadItem, Event, SaveDialogOptions } from "electron";
import { observableRef } from "mobx";
import { Disposables } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { Logger } from "#base/logger.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import type { ReplaceableWebContentsMessageBus } from "#main/bridge/message_buses.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { FileTransferToken } from "#main/host_services/files/file_transfer.ts";
import type { StringTransferController } from "#main/host_services/files/string_transfer.ts";
import type { ShowAppReviewPromptRequest } from "#schemas/host_services/app/app_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { InterfaceScaleManager } from "../appearance/interface_scale_manager.ts";
import type { ThemeController } from "../appearance/theme_controller.ts";
import type { CreateWebContentsView, PageOptions } from "../window/create_windows.ts";
import { DiscardTimer, type InactiveTabDiscardingConfig } from "./discard_timer.ts";
import { type EmitAppHostGuestEvent, GuestEvents } from "./guest_events.ts";
import { CurrentDocument } from "./page/current_document.ts";
import { TabDownloads } from "./page/downloads.ts";
import {
  findMemoryUsage,
  type JsHeapUsage,
  type ProcessMemory,
  readJsHeapUsage,
  type TabMemoryUsage,
} from "./page/memory_usage.ts";
import { TabNavigation, type TabNavigationDeps } from "./page/navigation.ts";
import { TabLabel } from "./page/tab_label.ts";
import { TabPage } from "./page/tab_page.ts";
import { TabThumbnail } from "./page/thumbnail.ts";
import { UnloadConfirmation } from "./page/unload_confirmation.ts";
import { PageLifecycle } from "./page_lifecycle.ts";
import { TabPresentation } from "./presentation.ts";
import { type DiscardReason, TabAnalytics, type TabAnalyticsDeps } from "./tab_analytics.ts";
import type { TabAnalyticsContext, TabViewCreationRequest, TabViewHost } from "./tab_view_host.ts";
import type { TabViewOverlay } from "./tab_view_overlay.ts";

export interface TabViewArgs extends Omit<TabViewCreationRequest, "insertPosition" | "url"> {
  /** The address of a tab that starts discarded. */
  initialLastNonFallbackUrl?: string;
  isHome: boolean;
  tabViewHost: TabViewHost;
  tabViewId: string;
}

export type CreateTabView = (args: TabViewArgs) => TabView;

export interface TabViewDeps extends TabAnalyticsDeps, TabNavigationDeps, PageOptions {
  createWebContentsView: CreateWebContentsView;
  dynamicConfig: Pick<DynamicConfig, "getFaviconRegex">;
  errorService: ErrorService;
  generateUuid(): string;
  interfaceScaleManager: Pick<InterfaceScaleManager, "registerWebContents">;
  logger: Pick<Logger, "info">;
  remoteRoutes: RemoteRoutes;
  replaceableWebContentsMessageBus: Pick<ReplaceableWebContentsMessageBus, "setWebContents">;
  stringTransferController: Pick<StringTransferController, "registerListener" | "unregisterListener">;
  tabViewMemoryReporter?: { registerTabView(tabView: TabView): void };
  theme: ThemeController;
  tracer: Tracer;
}

export interface TabViewEvents {
  /** Emitted for the page by its content notification service. */
  "content-global-navigation-state-changed": [isOpen: boolean];
  /** The tab was closed, or its page has closed itself. */
  destroy: [];
  /** In the main frame, also within the document. */
  "did-start-navigate": [];
  "host-window-restore-focus": [];
  /** The page is about to navigate of its own accord. */
  "will-navigate": [event: Event<{ url: string }>];
}

type DropFileHandler = (files: readonly FileTransferToken[]) => void;

/**
 * One tab, as tab hosts and host services see it. The work is done by the parts that it holds. Whatever needs
 * a page restores a discarded tab first.
 */
export class TabView extends EventEmitterBase<TabViewEvents> {
  readonly id: string;
  /** Cleared when the home tab turns into an editor tab. */
  isHome: boolean;
  isSelected = false;
  /** Answers, for the query parameter "width", with a picture of the page as a data URL. */
  readonly thumbnailUrl: string;

  private currentHost: TabViewHost;
  private dropFileHandler: DropFileHandler | undefined;
  private windowSubscriptions = new Disposables();
  private readonly subscriptions = new Disposables();

  private readonly analytics: TabAnalytics;
  private readonly discardTimer: DiscardTimer;
  private readonly document: CurrentDocument;
  private readonly downloads: TabDownloads;
  private readonly guestEvents: GuestEvents;
  private readonly label: TabLabel;
  private readonly lifecycle: PageLifecycle;
  private readonly navigation: TabNavigation;
  private readonly presentation: TabPresentation;
  private readonly unload: UnloadConfirmation;

  constructor(
    private readonly deps: TabViewDeps,
    args: TabViewArgs,
  ) {
    super();
    this.id = args.tabViewId;
    this.isHome = args.isHome;
    this.currentHost = args.tabViewHost;
    makeObservable(this, { isHome: observableRef, isSelected: observableRef });

    this.document = new CurrentDocument(deps);
    const shared = { ...deps, document: this.document, tab: this };
    const refreshTabsUi = () => this.inBackground(this.host.refreshTabsUi());
    this.analytics = new TabAnalytics(shared, args.initialAnalyticsContext);
    this.downloads = new TabDownloads(shared);
    this.guestEvents = new GuestEvents(shared);
    this.presentation = new TabPresentation(shared);
    this.unload = new UnloadConfirmation(shared);
    this.navigation = new TabNavigation(shared, {
      documentId: args.documentId,
      url: args.initialLastNonFallbackUrl,
    });
    this.label = new TabLabel(
      { dynamicConfig: deps.dynamicConfig, onChange: refreshTabsUi, theme: deps.theme },
      { faviconUrl: args.initialFaviconUrl, title: args.initialTitle },
    );
    this.discardTimer = new DiscardTimer(
      {
        clock: deps.clock,
        errorService: deps.errorService,
        onDue: () => this.discardIfInactive(),
        tabId: this.id,
      },
      args.initialLastUnfocusedAt,
    );
    this.lifecycle = new PageLifecycle({
      ...shared,
      analytics: this.analytics,
      createPage: () => this.createPage(),
      navigation: this.navigation,
      onDiscarded: refreshTabsUi,
    });

    const thumbnail = new TabThumbnail(shared);
    this.thumbnailUrl = deps.stringTransferController.registerListener((query) =>
      thumbnail.render(this.renderedPage, query.get("width")),
    );
  }

  /** Called once the tab's services are ready for its page. */
  init({ initialIsDiscarded = false }: Pick<TabViewArgs, "initialIsDiscarded">): this {
    const { logger, stringTransferController, tabViewMemoryReporter, theme } = this.deps;
    logger.info("[TabView]: implementation v2 initialized.");
    tabViewMemoryReporter?.registerTabView(this);
    this.registerHostWindowEventListener();
    this.subscriptions.add(
      () => this.windowSubscriptions.dispose(),
      () => stringTransferController.unregisterListener(this.thumbnailUrl),
      theme.on("updated", () => this.page?.view.setBackgroundColor(theme.tabViewBackgroundColor)),
    );
    if (!initialIsDiscarded) this.lifecycle.open();
    return this;
  }

  destroy(): void {
    if (this.subscriptions.isDisposed) return;
    this.subscriptions.dispose();
    this.emit("destroy");
    this.discardTimer.setConfig(undefined);
    this.lifecycle.destroy();
  }

  // What the tab shows

  get title(): string {
    return this.label.title;
  }
  get faviconUrl(): string | undefined {
    return this.label.faviconUrl;
  }
  get contentId(): string | undefined {
    return this.navigation.contentId;
  }
  get documentId(): string | undefined {
    return this.navigation.documentId;
  }
  get navigationCorrelationId(): string {
    return this.document.correlationId;
  }
  get analyticsContext(): TabAnalyticsContext {
    return this.analytics.context;
  }
  get isContentRendered(): boolean {
    return this.document.isRendered;
  }

  notifyRenderComplete(): void {
    // A page that is closing can still be heard.
    if (this.page) this.document.notifyRenderComplete();
  }

  whenInitialContentRenderCompleted(): Promise<void> {
    return this.document.whenFirstRendered();
  }

  // Navigation

  get isLoading(): boolean {
    return this.navigation.urlToLoad !== undefined;
  }

  get lastHomeUrl(): string | undefined {
    return this.page && this.navigation.findLastHomeUrl(this.page);
  }

  getUrl(): string {
    return this.navigation.getUrl(this.page);
  }

  /** The result may be ignored: a failed load shows the offline page. */
  loadUrl(url: string): Promise<void> {
    this.deps.errorService.addBreadCrumb({ level: "info", message: "TabView loadUrl." });
    const page = this.page ?? this.lifecycle.restoreBlank();
    this.presentation.removeCurrentOverlay();
    const loaded = this.navigation.load(page, url);
    loaded.catch(() => {});
    return loaded;
  }

  reload(): Promise<void> {
    this.deps.errorService.addBreadCrumb({ level: "info", message: "TabView reload." });
    return this.loadUrl(this.navigation.lastNonFallbackUrl ?? this.getUrl());
  }

  async emitWillNavigateSameContentGuestEvent(url: string): Promise<{ defaultPrevented: boolean }> {
    return {
      defaultPrevented: !this.isDiscarded && (await this.guestEvents.isNavigationHandledByGuest(url)),
    };
  }

  // The window

  get host(): TabViewHost {
    return this.currentHost;
  }

  switchHost(host: TabViewHost): void {
    this.presentation.removeCurrentOverlay();
    // A tab that was in the background still has its hidden view in the old window.
    this.presentation.removeFromScreen();
    this.currentHost = host;
    this.registerHostWindowEventListener();
    if (this.page) host.window.registerKeyInputEventListener(this.page.contents);
  }

  isVisible(): boolean {
    return this.host.isTabViewFocused(this) && this.host.window.isVisible();
  }

  setVisible(isVisible: boolean): void {
    this.presentation.setVisible(isVisible);
  }

  focus(): void {
    this.lifecycle.restoreIfDiscarded();
    this.presentation.focus();
  }

  requestToDisplayOnScreen({ requestFullWindow }: { requestFullWindow?: boolean } = {}): void {
    this.lifecycle.restoreIfDiscarded();
    this.presentation.display(requestFullWindow);
  }

  requestToRemoveFromScreen(): void {
    this.presentation.removeFromScreen();
  }

  setOverlay(overlay: TabViewOverlay): void {
    this.presentation.setOverlay(overlay);
  }

  removeOverlay(overlay: TabViewOverlay): void {
    this.presentation.removeOverlay(overlay);
  }

  requestRestoreFocus(): void {
    this.host.restoreWindowFocus({ tabViewId: this.id });
  }

  requestCreateTabView(request: TabViewCreationRequest): string {
    return this.host.createTabView(request);
  }

  requestOpenFileSaveDialog(options: SaveDialogOptions): Promise<string | undefined> {
    return this.host.window.openFileSaveDialog(options);
  }

  requestShowAppStoreReviewPrompt(request: ShowAppReviewPromptRequest): Promise<void> {
    return this.host.window.showAppStoreReviewPrompt(request);
  }

  toggleDevTools(): void {
    this.lifecycle.restoreIfDiscarded().contents.toggleDevTools();
  }

  // Closing

  setEmitAppHostGuestEventHandler(emit: EmitAppHostGuestEvent): void {
    this.guestEvents.setEmitter(emit);
  }

  /** Closes the tab, unless its page takes that over. */
  async maybeConfirmThenClose(): Promise<void> {
    if (!this.isContentRendered || !(await this.guestEvents.isExitHandledByGuest())) this.requestClose();
  }

  requestClose(): void {
    this.inBackground(this.host.closeTabView({ tabViewId: this.id, checkBeforeUnload: true }));
  }

  async checkPageWillPreventUnload(): Promise<boolean> {
    const page = this.renderedPage;
    return page ? this.unload.checkPageWillPreventUnload(page) : false;
  }

  promptPageUnloadConfirmationDialog(): Promise<boolean> {
    return this.unload.confirm();
  }

  // Memory

  get isDiscarded(): boolean {
    return this.page === undefined;
  }
  /** It has a page, is not loading, and has an address to come back to. */
  get canBeDiscarded(): boolean {
    return this.lifecycle.canDiscard;
  }
  get lastUnfocusedAt(): number | undefined {
    return this.discardTimer.lastUnfocusedAt;
  }

  discard(reason: DiscardReason): void {
    this.lifecycle.discard(reason);
  }

  emitUnfocused(): void {
    this.discardTimer.notifyUnfocused();
  }

  setInactiveTabDiscardingConfig(config: InactiveTabDiscardingConfig | undefined): void {
    this.discardTimer.setConfig(config);
  }

  getMemoryUsage(metrics: readonly ProcessMemory[]): TabMemoryUsage | undefined {
    return this.page && !this.page.isGone ? findMemoryUsage(this.page.contents, metrics) : undefined;
  }

  async getJsMemoryUsage(): Promise<JsHeapUsage | undefined> {
    try {
      return this.page && (await readJsHeapUsage(this.page.contents));
    } catch (error) {
      this.deps.errorService.errorException(error);
      return undefined;
    }
  }

  // Files

  downloadUrl(url: string): Promise<DownloadItem> {
    return this.downloads.download(this.lifecycle.restoreIfDiscarded(), url);
  }

  setDropFileHandler(handler: DropFileHandler): void {
    this.dropFileHandler = handler;
  }

  dropFile(files: readonly FileTransferToken[]): void {
    checkExists(this.dropFileHandler, "Expected `dropFileHandler` to be defined, but it is not")(files);
  }

  private get page(): TabPage | undefined {
    return this.lifecycle.page;
  }

  private get renderedPage(): TabPage | undefined {
    return this.isContentRendered ? this.page : undefined;
  }

  private createPage(): TabPage {
    const { clock, createWebContentsView, preloadFileName, rendererWebPreferences, theme } = this.deps;
    const backgroundColor = theme.tabViewBackgroundColor;
    const page = new TabPage(
      createWebContentsView({ backgroundColor, preloadFileName, rendererWebPreferences }),
      clock.now(),
    );
    this.deps.interfaceScaleManager.registerWebContents(page.contents);
    this.deps.replaceableWebContentsMessageBus.setWebContents(page.contents);
    this.host.window.registerKeyInputEventListener(page.contents);

    const { document, downloads, label, navigation, presentation, unload } = this;
    for (const part of [document, downloads, label, navigation, presentation, unload]) part.attach(page);
    this.listenToPage(page);
    page.onClose(() => this.discardTimer.cancel());
    return page;
  }

  /** The unload probe's navigation goes nowhere, so nobody hears of it. */
  private listenToPage(page: TabPage): void {
    page.contents.once(
      "destroyed",
      page.whileOpen(() => this.destroy()),
    );
    page.contents.on(
      "did-start-navigation",
      page.whileOpen(({ isMainFrame, isSameDocument, url }) => {
        if (!isMainFrame || this.unload.isProbeUrl(url)) return;
        if (!isSameDocument) this.document.startNavigation();
        this.emit("did-start-navigate");
      }),
    );
    page.contents.on(
      "will-navigate",
      page.whileOpen((event) => {
        if (!this.unload.isProbeUrl(event.url)) this.emit("will-navigate", event);
      }),
    );
  }

  private registerHostWindowEventListener(): void {
    const { window } = this.host;
    this.windowSubscriptions.dispose();
    this.windowSubscriptions = new Disposables();
    this.windowSubscriptions.add(
      window.on("restore-focus", () => this.emit("host-window-restore-focus")),
      window.on("leave-full-screen", () => this.presentation.leaveHtmlFullScreen()),
    );
  }

  private discardIfInactive(): void {
    if (this.canBeDiscarded && this.host.canDiscardInactiveTab(this)) this.discard({ type: "proactive" });
  }

  private inBackground(work: Promise<void> | void): void {
    Promise.resolve(work).catch((error) => this.deps.errorService.errorException(error));
  }
}
