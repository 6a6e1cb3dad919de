import { notNull } from "#base/guards.ts";
import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { SessionController, SessionEvents } from "#main/foundation/session/session_controller.ts";
import type { FileTransferToken } from "#main/foundation/transfers/file_transfer.ts";
import type { MemoryPressure } from "#main/telemetry/memory/pressure_level.ts";
import type { NavigateSameContentRequest, OpenDeeplinkRequest } from "../host/tab_deeplinks.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabQuery } from "../host/tab_host_types.ts";
import { AccountSwitcher, type UserSwitch } from "./account_switcher.ts";
import { ClosedTabsHistory } from "./closed_tabs_history.ts";
import { type LaunchDeps, launchMainWindow } from "./launch_main_window.ts";
import { SavedArrangements, type SavedArrangementsDeps } from "./saved_arrangements.ts";
import { type CreateTabHost, TabHostRegistry, type TabHostRegistryDeps } from "./tab_host_registry.ts";
import { TabMover } from "./tab_mover.ts";
import { discardOldestInactiveTab } from "./urgent_discarding.ts";
import { WaitingRequests } from "./waiting_requests.ts";
import { WindowRestorer } from "./window_restorer.ts";

export type TabHostManagerDeps = LaunchDeps &
  SavedArrangementsDeps &
  TabHostRegistryDeps & {
    memoryPressure: Pick<MemoryPressure, "getMemoryPressure">;
    remoteRoutes: Pick<RemoteRoutes, "baseUrl" | "getContentId" | "settingsUrl">;
    sessionController: SessionController;
  };

/** Owns every window that has a tab bar. The rest of the application reaches tabs through it. */
export class TabHostManager {
  readonly mover: TabMover;
  private readonly arrangements: SavedArrangements;
  private readonly history: ClosedTabsHistory;
  private readonly registry: TabHostRegistry;
  private readonly switcher: AccountSwitcher;
  /** Links and documents wait until someone is signed in and has their own tabs on screen. */
  private readonly waiting: WaitingRequests;

  constructor(private readonly deps: TabHostManagerDeps) {
    const registry = new TabHostRegistry(deps);
    const restorer = new WindowRestorer({ ...deps, registry });
    const arrangements = new SavedArrangements({ ...deps, onSettled: () => waiting.serveAll(), restorer });
    const waiting: WaitingRequests = new WaitingRequests({
      ...deps,
      canServe: () => arrangements.isSettled,
    });
    const history = new ClosedTabsHistory({ ...deps, restorer });
    registry.on("tabs-closed", (tabHost, event) => history.record(tabHost, event));
    registry.on("changed", () => arrangements.noteChange());
    registry.on("main-window-closing", () => {
      waiting.dropAll();
      arrangements.handleMainWindowClosing();
    });
    registry.on("session-end", () => arrangements.saveAppState());

    this.arrangements = arrangements;
    this.history = history;
    this.registry = registry;
    this.waiting = waiting;
    this.mover = new TabMover({ ...deps, registry });
    this.switcher = new AccountSwitcher({ ...deps, arrangements, tabs: this });
  }

  // Windows

  setCreateTabHost(factory: CreateTabHost): void {
    this.registry.setCreateTabHost(factory);
  }

  getMainTabHost(): TabHost | undefined {
    return this.deps.store.maybeMainTabHost;
  }

  /**
   * Brings the main window forward, or opens it and resolves once the saved tabs are back. Gives nothing if the
   * user closes it before then.
   */
  createMainTabHostOrRestore(): Promise<TabHost | undefined> {
    return this.deps.tracer.runRootAsync("create_main_tab_host_or_restore", async (span) => {
      const tabHost = this.getMainTabHost();
      tabHost?.window.restoreFocus();
      const { arrangements, deps, registry } = this;
      const refreshChromeConfigs = () => this.refreshChromeConfigs();
      return tabHost ?? launchMainWindow({ ...deps, arrangements, refreshChromeConfigs, registry }, span);
    });
  }

  refreshChromeConfigs(): void {
    const { sessionController, store } = this.deps;
    store.enableTabCreationFromTabBar = sessionController.hasAuthCredentials();
    for (const tabHost of store.tabHosts) tabHost.refreshTabsUi();
  }

  // Tabs, in whichever window

  getTabViewId(query: TabQuery): string | undefined {
    return this.deps.store.tabHosts.map(({ opening }) => opening.getTabViewId(query)).find(notNull);
  }

  focusTabView(request: { tabViewId: string }): void {
    const tabHost = this.deps.store.findHostOf(request.tabViewId);
    tabHost?.focusTabView(request);
    tabHost?.restoreWindowFocus(request);
  }

  async navigateTabViewToSameContent(request: NavigateSameContentRequest): Promise<void> {
    await this.deps.store.findHostOf(request.tabViewId)?.deeplinks.navigateTabViewToSameContent(request);
  }

  reloadTabViews({ exclude }: { exclude: readonly string[] }): void {
    const tabs = this.deps.store.tabHosts.flatMap(({ store }) => store.allSingleTabs);
    for (const tab of tabs) if (!exclude.includes(tab.id)) void tab.reload();
  }

  discardOldestInactiveTab(memoryPressureCorrelationId: string): void {
    discardOldestInactiveTab(this.deps, memoryPressureCorrelationId).catch((error) =>
      this.deps.errorService.errorException(error),
    );
  }

  // The home tab

  focusHomeTabView(): void {
    const { errorService, sessionController, store } = this.deps;
    this.createMainTabHostOrRestore().catch((error) => errorService.errorException(error));
    store.mainTabHost.focus.focusHomeTabView();
    // The saved tabs are about to come in front of it.
    if (!this.arrangements.isSettled && sessionController.hasAuthCredentials())
      this.waiting.hold(() => this.focusHomeTabView());
  }

  navigateHomeTabTo(url: string): Promise<void> {
    return this.deps.store.mainTabHost.home.navigateHomeTabTo(url);
  }

  maybeNavigateHomeTabTo(url: string): void {
    this.deps.store.mainTabHost.home.maybeNavigateHomeTabTo(url);
  }

  // Requests from outside

  async openDeeplink(request: OpenDeeplinkRequest): Promise<void> {
    const { route } = request;
    // A link that has to wait for a sign-in shows the window in which to sign in.
    const canOpen = this.getMainTabHost() && this.arrangements.isOwnerSignedIn;
    const launched = canOpen ? undefined : this.createMainTabHostOrRestore();
    const open = () => this.findWindowFor(route).deeplinks.openDeeplink(request);
    await Promise.all([launched, this.waiting.serveOrHold(open)]);
  }

  async openFile(files: readonly FileTransferToken[]): Promise<void> {
    this.focusHomeTabView();
    await this.waiting.serveOrHold(async () => {
      const { home, store } = this.deps.store.mainTabHost;
      // A navigation that has yet to begin would throw the files away.
      if (await home.whenRendered()) await store.homeTab?.whenCommitted();
      store.homeTab?.dropFile(files);
    });
  }

  /** Like every load of a tab, its promise may be ignored. */
  openSettings(): Promise<void> {
    this.focusHomeTabView();
    return this.navigateHomeTabTo(this.deps.remoteRoutes.settingsUrl);
  }

  // Closed and saved tabs

  reopenLastClosedTabs(): void {
    this.history.reopenLastClosedTabs();
  }

  removeCurrentOpenContentsFromClosedTabsHistory(): void {
    this.history.removeCurrentOpenContentsFromClosedTabsHistory();
  }

  saveAppState(): void {
    this.arrangements.saveAppState();
  }

  // Users and teams

  /** Whether the tabs on screen are the signed-in user's. For a moment after another has signed in they are not. */
  get isOwnerSignedIn(): boolean {
    return this.arrangements.isOwnerSignedIn;
  }

  switchBrand(request: { brandId: string; switchBrandUrl: string }): Promise<void> {
    return this.switcher.switchBrand(request);
  }

  completeSwitchBrand(request: { brandId: string }): Promise<void> {
    return this.switcher.completeSwitchBrand(request);
  }

  completeSwitchUser(request: UserSwitch): Promise<void> {
    return this.switcher.completeSwitchUser(request);
  }

  signOut(url: string): void {
    this.switcher.signOut(url);
  }

  completeSignOut(loginUrl: string): void {
    this.switcher.completeSignOut(loginUrl);
  }

  handleActiveUserChanged(...change: SessionEvents["active-user-cookie-changed"]): void {
    this.refreshChromeConfigs();
    this.switcher.handleActiveUserChanged(...change);
  }

  /** A design opens where it is already, or else where the user is. */
  private findWindowFor({ tab, url }: DeeplinkRoute): TabHost {
    const { store } = this.deps;
    if (tab === "HOME") return store.mainTabHost;
    const current = store.tabHosts.find(({ opening }) => opening.getTabViewId({ url }));
    return current ?? store.focusedTabHost ?? store.mainTabHost;
  }
}
