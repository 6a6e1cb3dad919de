import type { DownloadItem, SaveDialogOptions, WebContents } from "electron";
import { observableRef } from "mobx";
import { Disposables } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import type { EmitAppHostGuestEvent } from "#main/bridge/guest_event_connections.ts";
import type { FileTransferToken } from "#main/foundation/transfers/file_transfer.ts";
import type { StringTransferController } from "#main/foundation/transfers/string_transfer.ts";
import type { ShowAppReviewPromptRequest } from "#schemas/host_services/app/app_store.ts";
import type { TabAnalyticsInfo } from "#services/analytics/events/tab_events.ts";
import type { InactiveTabDiscardingConfig } from "./discard_timer.ts";
import {
  findMemoryUsage,
  type JsHeapUsage,
  type ProcessMemory,
  readJsHeapUsage,
  type TabMemoryUsage,
} from "./page/memory_usage.ts";
import type { TabPage } from "./page/tab_page.ts";
import type { DiscardReason } from "./tab_analytics.ts";
import { TabParts, type TabPartsDeps } from "./tab_parts.ts";
import type {
  TabAnalyticsContext,
  TabViewArgs,
  TabViewCreationRequest,
  TabViewEvents,
  TabViewHost,
} from "./tab_view_host.ts";
import type { TabViewOverlay } from "./tab_view_overlay.ts";

export type CreateTabView = (args: TabViewArgs) => TabView;

export interface TabViewDeps extends TabPartsDeps {
  stringTransferController: Pick<StringTransferController, "registerListener" | "unregisterListener">;
  tabViewMemoryReporter: { registerTabView(tabView: TabView): void } | undefined;
}

type DropFileHandler = (files: readonly FileTransferToken[]) => void;

/**
 * One tab, as tab hosts and host services see it. The work is done by its `TabParts`. Whatever needs
 * a page restores a discarded tab first.
 */
export class TabView extends EventEmitterBase<TabViewEvents> {
  readonly id: string;
  /** Cleared when the home tab turns into an editor tab. */
  isHome: boolean;
  isSelected = false;
  isClosed = false;
  host: TabViewHost;
  /** Answers, for the query parameter "width", with a picture of the page as a data URL. */
  readonly thumbnailUrl: string;

  private dropFileHandler: DropFileHandler | undefined;
  private windowSubscriptions = new Disposables();
  private readonly parts: TabParts;

  constructor(
    private readonly deps: TabViewDeps,
    args: TabViewArgs,
  ) {
    super();
    this.id = args.tabViewId;
    this.isHome = args.isHome;
    this.host = args.tabViewHost;
    makeObservable(this, { isHome: observableRef, isSelected: observableRef });

    this.parts = new TabParts({ ...deps, tab: this }, args);
    this.thumbnailUrl = deps.stringTransferController.registerListener((query) =>
      this.parts.thumbnail.render(this.renderedPage, query.get("width")),
    );
  }

  /** Called once the tab's services are ready for its page. */
  init({ initialIsDiscarded = false }: Pick<TabViewArgs, "initialIsDiscarded">): this {
    this.deps.logger.info("[TabView]: implementation v2 initialized.");
    this.deps.tabViewMemoryReporter?.registerTabView(this);
    this.registerHostWindowEventListener();
    if (!initialIsDiscarded) this.parts.lifecycle.open();
    return this;
  }

  destroy(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    this.windowSubscriptions.dispose();
    this.deps.stringTransferController.unregisterListener(this.thumbnailUrl);
    this.emit("destroy");
    this.parts.destroy();
  }

  // What the tab shows

  get title(): string {
    return this.parts.label.title;
  }
  get faviconUrl(): string | undefined {
    return this.parts.label.faviconUrl;
  }
  get contentId(): string | undefined {
    return this.parts.navigation.contentId;
  }
  get documentId(): string | undefined {
    return this.parts.navigation.documentId;
  }
  get navigationCorrelationId(): string {
    return this.parts.document.correlationId;
  }
  get analyticsContext(): TabAnalyticsContext {
    return this.parts.analytics.context;
  }
  get analyticsInfo(): TabAnalyticsInfo {
    return this.parts.analytics.tabInfo;
  }
  get isContentRendered(): boolean {
    return this.parts.document.isRendered;
  }

  notifyRenderComplete(): void {
    // A page that is closing can still be heard.
    if (this.page) this.parts.document.notifyRenderComplete();
  }

  /** False if the tab closes first. */
  whenInitialContentRenderCompleted(): Promise<boolean> {
    return this.parts.document.whenFirstRendered();
  }

  // Navigation

  get isLoading(): boolean {
    return this.parts.navigation.urlToLoad !== undefined;
  }

  /** Resolves once the load under way, if any, has brought its document or failed. */
  whenCommitted(): Promise<void> {
    return this.parts.navigation.whenCommitted();
  }

  get lastHomeUrl(): string | undefined {
    return this.page && this.parts.navigation.findLastHomeUrl(this.page);
  }

  getUrl(): string {
    return this.parts.navigation.getUrl(this.page);
  }

  /** What is saved and reloaded. An outside page that signs the user in has no place there. */
  get restorableUrl(): string {
    return this.parts.navigation.lastNonFallbackUrl ?? this.getUrl();
  }

  /** Where it is going, or else the address that it shows or could not load. */
  get destination(): string {
    return this.parts.navigation.urlToLoad ?? this.restorableUrl;
  }

  isShowing(contents: WebContents): boolean {
    return this.page?.contents === contents;
  }

  /** Of what the page really shows, whereas `getUrl` answers for the address behind the offline page. */
  get shownOrigin(): string | undefined {
    return this.page && !this.page.isGone ? URL.parse(this.page.contents.getURL())?.origin : undefined;
  }

  /** The result may be ignored: a failed load shows the offline page. */
  loadUrl(url: string): Promise<void> {
    this.deps.errorService.addBreadCrumb({ level: "info", message: "TabView loadUrl." });
    const page = this.page ?? this.parts.lifecycle.restoreBlank();
    this.parts.presentation.removeCurrentOverlay();
    const loaded = this.parts.navigation.load(page, url);
    loaded.catch(() => {});
    return loaded;
  }

  reload(): Promise<void> {
    this.deps.errorService.addBreadCrumb({ level: "info", message: "TabView reload." });
    return this.loadUrl(this.restorableUrl);
  }

  async emitWillNavigateSameContentGuestEvent(url: string): Promise<{ defaultPrevented: boolean }> {
    return {
      defaultPrevented:
        this.isContentRendered && (await this.parts.guestEvents.isNavigationHandledByGuest(url)),
    };
  }

  // The window

  switchHost(host: TabViewHost): void {
    this.parts.presentation.leaveWindow();
    this.host = host;
    this.registerHostWindowEventListener();
    if (this.page) host.window.registerKeyInputEventListener(this.page.contents);
  }

  isVisible(): boolean {
    return this.host.isTabViewFocused(this) && this.host.window.isVisible();
  }

  setVisible(isVisible: boolean): void {
    this.parts.presentation.setVisible(isVisible);
  }

  focus(): void {
    this.bringPageBack();
    this.parts.presentation.focus();
  }

  requestToDisplayOnScreen({ requestFullWindow }: { requestFullWindow?: boolean } = {}): void {
    this.bringPageBack();
    this.parts.presentation.display(requestFullWindow);
  }

  requestToRemoveFromScreen(): void {
    this.parts.presentation.removeFromScreen();
  }

  setOverlay(overlay: TabViewOverlay): void {
    this.parts.presentation.setOverlay(overlay);
  }

  removeOverlay(overlay: TabViewOverlay): void {
    this.parts.presentation.removeOverlay(overlay);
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
    this.parts.lifecycle.restoreIfDiscarded().contents.toggleDevTools();
  }

  // Closing

  setEmitAppHostGuestEventHandler(emit: EmitAppHostGuestEvent): void {
    this.parts.guestEvents.setEmitter(emit);
  }

  /** Closes the tab, unless its page takes that over. */
  async maybeConfirmThenClose(): Promise<void> {
    if (!this.isContentRendered || !(await this.parts.guestEvents.isExitHandledByGuest()))
      this.requestClose();
  }

  requestClose(): void {
    this.host
      .closeTabView({ tabViewId: this.id, checkBeforeUnload: true })
      .catch((error) => this.deps.errorService.errorException(error));
  }

  /**
   * Where the tab then stays after all, call `resumeAfterUnloadProbe`. A page that stays silent must not keep the
   * user from closing its tab, but may have unsaved changes, so whoever acts unasked sets `ifSilent`.
   */
  async checkPageWillPreventUnload({ ifSilent = false } = {}): Promise<boolean> {
    const page = this.renderedPage;
    return page ? ((await this.parts.unloadProbe.checkPageWillPreventUnload(page)) ?? ifSilent) : false;
  }

  /** The probe stops a page that is still loading, so such a page is loaded again. */
  resumeAfterUnloadProbe(): void {
    if (this.parts.unloadProbe.takeInterruptedLoading()) void this.reload();
  }

  /** Closes the page's popups, and lets the load that the caller starts next leave it without a question. */
  giveUpPage(): void {
    this.parts.popups.closeAll();
    this.parts.unloadConfirmation.overrule();
  }

  promptPageUnloadConfirmationDialog(): Promise<boolean> {
    return this.parts.unloadConfirmation.confirm();
  }

  // Memory

  get isDiscarded(): boolean {
    return this.page === undefined;
  }
  /** It has a page, is not loading, and has an address to come back to. */
  get canBeDiscarded(): boolean {
    return this.parts.lifecycle.canDiscard;
  }
  get lastUnfocusedAt(): number | undefined {
    return this.parts.discardTimer.lastUnfocusedAt;
  }

  /** Answers whether it did. Asking the page takes time, after which `isStillDue` has the last word. */
  discardUnlessObjected(reason: DiscardReason, isStillDue: () => boolean): Promise<boolean> {
    return this.parts.lifecycle.discardUnlessObjected(reason, isStillDue);
  }

  emitUnfocused(): void {
    this.parts.discardTimer.notifyUnfocused();
  }

  setInactiveTabDiscardingConfig(config: InactiveTabDiscardingConfig | undefined): void {
    this.parts.discardTimer.setConfig(config);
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
    return this.parts.downloads.download(this.parts.lifecycle.restoreIfDiscarded(), url);
  }

  setDropFileHandler(handler: DropFileHandler): void {
    this.dropFileHandler = handler;
  }

  dropFile(files: readonly FileTransferToken[]): void {
    checkExists(this.dropFileHandler, "Expected `dropFileHandler` to be defined, but it is not")(files);
  }

  private get page(): TabPage | undefined {
    return this.parts.lifecycle.page;
  }

  private get renderedPage(): TabPage | undefined {
    return this.isContentRendered ? this.page : undefined;
  }

  /** For a user who comes to the tab. A page that has crashed in front stays white until then. */
  private bringPageBack(): void {
    const { contents } = this.parts.lifecycle.restoreIfDiscarded();
    if (contents.isCrashed() && !this.isLoading) void this.reload();
  }

  private registerHostWindowEventListener(): void {
    const { window } = this.host;
    this.windowSubscriptions.dispose();
    this.windowSubscriptions = new Disposables();
    this.windowSubscriptions.add(
      window.on("restore-focus", () => this.emit("host-window-restore-focus")),
      window.on("leave-full-screen", () => this.parts.presentation.leaveHtmlFullScreen()),
    );
  }
}
