/*
 * Assembles a window's tab handling from collaborators that share one `TabStore`, and forwards to
 * them what tabs and other hosts ask for. Changes go out as events: `changed` whenever the tab bar
 * is refreshed or a tab navigates, `tabs-closed` with what can be reopened, and `destroy` at the
 * end. Tabs move between windows alive by `remove` on one host and `add` on the other, while
 * closing destroys them. Subclasses supply the form in which tabs are sent to the tab bar and how
 * groups work.
 */
import type { WebContentsView } from "electron";
import { action } from "mobx";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { GroupedTabList, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabViewCreationRequest, TabViewHost } from "../tab_view/tab_view_host.ts";
import type { AppWindow } from "../window/app_window.ts";
import type { Placement } from "../window/view_stack.ts";
import { DiscardingPolicy } from "./discarding_policy.ts";
import { HomeTab } from "./home_tab.ts";
import { type RestorableTabs, toRestorableTabs } from "./restorable_tabs.ts";
import { type CloseTabRequest, TabClosing } from "./tab_closing.ts";
import { TabDeeplinks } from "./tab_deeplinks.ts";
import { TabFocus } from "./tab_focus.ts";
import { TabHostAnalytics } from "./tab_host_analytics.ts";
import type { AddTabsToGroupRequest, TabHostDeps, TabHostType, TabsClosedEvent } from "./tab_host_types.ts";
import { TabMembership } from "./tab_membership.ts";
import { TabOpening } from "./tab_opening.ts";
import { TabQuestions } from "./tab_questions.ts";
import { TabStore } from "./tab_store.ts";

/**
 * One window with its tabs. Each kind of operation has a collaborator (`tabHost.closing.closeEditorTabs()`);
 * the methods here are those that tabs need of their host, and those that span several collaborators.
 */
export abstract class TabHost
  extends EventEmitterBase<{
    /** Something that is saved of its tabs may be different now. */
    changed: [];
    "tabs-closed": [event: TabsClosedEvent];
    destroy: [];
  }>
  implements TabViewHost
{
  readonly id: string;
  readonly type: TabHostType;
  readonly window: AppWindow;
  /**
   * The same instance is handed to each collaborator, so a change made by one is seen at once by
   * the others.
   */
  readonly store = new TabStore();

  readonly closing: TabClosing;
  readonly deeplinks: TabDeeplinks;
  readonly discarding: DiscardingPolicy;
  readonly focus: TabFocus;
  readonly home: HomeTab;
  readonly opening: TabOpening;
  readonly questions: TabQuestions;
  private readonly analytics: TabHostAnalytics;
  private readonly membership: TabMembership;

  constructor(protected readonly deps: TabHostDeps) {
    super();
    this.id = deps.id;
    this.type = deps.type;
    this.window = deps.appWindow;

    // The order of construction matters from here: the focus needs the analytics, the membership
    // needs the focus, and the remaining parts need all of these. The callbacks are arrow
    // functions so that they look up members on this host when called, not while it is still being
    // built.
    const common = {
      ...deps,
      refreshTabsUi: () => this.refreshTabsUi(),
      store: this.store,
      tabViewHost: this,
    };
    this.analytics = new TabHostAnalytics(common);
    this.discarding = new DiscardingPolicy(common);
    this.focus = new TabFocus({ ...common, analytics: this.analytics });
    this.membership = new TabMembership({
      ...common,
      focus: this.focus,
      onTabNavigating: () => this.emit("changed"),
      // Runs after construction, when `home`, which it may use, has been assigned.
      onTabDestroyed: (tab) => this.dropDestroyedTab(tab),
    });

    const { analytics, discarding, focus, membership } = this;
    const parts = { ...common, analytics, discarding, focus, membership };
    this.home = new HomeTab(parts);
    this.opening = new TabOpening(parts);
    this.questions = new TabQuestions(parts);
    this.closing = new TabClosing({
      ...parts,
      // Closing the last tab thus takes the same path as closing the window, with its report and
      // teardown.
      closeWindow: () => this.closeWindow(),
      onTabsClosed: (event) => this.emit("tabs-closed", event),
    });
    // Built last, since links are shown through the home tab and the opening part.
    this.deeplinks = new TabDeeplinks({ ...parts, home: this.home, opening: this.opening });

    makeObservable(this, { add: action, destroy: action });
  }

  /** What the tab bar shows. A window offers one of the two forms, by whether it has groups. */
  abstract getTabInfos(): TabList;
  abstract getTabInfos2(): GroupedTabList;
  abstract addTabsToGroup(request: AddTabsToGroupRequest): void;
  abstract removeTabsFromGroup(request: { singleTabIds: readonly string[] }): void;
  protected abstract sendTabsToTabBar(): Promise<void>;

  get analyticsContext() {
    return {
      windowId: this.id,
      windowTabCount: this.store.allSingleTabs.length,
      isPrimaryWindow: this.type === "main",
    };
  }

  /** Adopts tabs that another window has given up. From now on they are discarded by the rule of this one. */
  add({ tabViews, insertPosition }: { tabViews: readonly TabView[]; insertPosition?: number }): void {
    const discardingConfig = this.discarding.getConfig();
    // Ends the selection of the tabs already here; the arriving ones are not in the store yet.
    this.focus.selectTabViews({ tabViewIds: [] });
    for (const tab of tabViews) {
      tab.switchHost(this);
      tab.setInactiveTabDiscardingConfig(discardingConfig);
    }
    this.membership.insertTabs({ tabs: tabViews, insertPosition });
  }

  /** Gives tabs up, alive, for another window to adopt. */
  remove(request: { tabViewIds: readonly string[] }): TabView[] {
    return this.membership.remove(request);
  }

  /** The system may take its time over the window. Its tabs go at once, so that nothing finds them there. */
  closeWindow(): void {
    // Comes before the window's own closing, so that a link arriving meanwhile does not find a tab
    // in a window about to vanish.
    this.destroy();
    this.window.close();
    // A window that lingers gets its tab bar refreshed to show that the tabs are gone. A destroyed
    // one has nothing left to refresh.
    if (!this.window.isDestroyed()) this.refreshTabsUi();
  }

  closeWindowIfEmpty(): void {
    // Counts entries of the tab bar, so a group counts as one.
    if (this.store.tabs.length === 0) this.closeWindow();
  }

  createTabView(request: TabViewCreationRequest): string {
    return this.opening.createTabView(request);
  }

  focusTabView(request: { tabViewId: string }): void {
    this.focus.focusTabView(request);
  }

  closeTabView(request: CloseTabRequest): Promise<void> {
    return this.closing.closeTabView(request);
  }

  reloadTabViewContents({ tabViewIds }: { tabViewIds: readonly string[] }): void {
    const tabs = this.store.getAll(tabViewIds, "reload");
    // Reported before the reloads start. They are not awaited, so this method does not wait for
    // pages to load.
    this.analytics.trackReloaded(tabs);
    for (const tab of tabs) void tab.reload();
  }

  getRestorableTabInfos(): RestorableTabs {
    return toRestorableTabs(this.store.allSingleTabs, this.store.focusedTabViewId);
  }

  isTabViewFocused(tab: Pick<TabView, "id">): boolean {
    return tab.id === this.store.focusedTab?.id;
  }

  canDiscardInactiveTab(tab: Pick<TabView, "id">): boolean {
    return this.discarding.canDiscardInactiveTab(tab.id);
  }

  displayOnWindow({
    tabViewId,
    webContentsView,
    placement,
  }: {
    tabViewId: string;
    webContentsView: WebContentsView;
    placement: Placement;
  }): void {
    // A page may be ready only after the user has moved on. Showing it then would cover the tab
    // that now has the focus.
    if (tabViewId !== this.store.focusedTabViewId) return;
    // The page may have been hidden when its tab last lost the focus.
    webContentsView.setVisible(true);
    this.window.addWebContentsViewAndSetTop({ webContentsView, placement });
  }

  removeFromWindow({ webContentsView }: { webContentsView: WebContentsView }): void {
    this.window.removeWebContentsView(webContentsView);
  }

  restoreWindowFocus({ tabViewId }: { tabViewId: string }): void {
    // A request from a background tab must not pull this window to the front.
    if (tabViewId === this.store.focusedTabViewId) this.window.restoreFocus();
  }

  refreshTabsUi(): void {
    this.emit("changed");
    // Callers do not wait for the tab bar, so a failure to reach it is reported here instead of
    // being left as an unhandled rejection.
    this.sendTabsToTabBar().catch((error) => this.deps.errorService.errorException(error));
  }

  /** Runs when the window closes. Its tabs are reported first, so that it can be reopened. */
  destroy(): void {
    // If the report fails, the error is recorded and the teardown below still runs. Otherwise the
    // tabs would outlive their window.
    try {
      const { tabs: restorableTabs, focusedTabIndex } = this.getRestorableTabInfos();
      if (restorableTabs.length > 0)
        this.emit("tabs-closed", { restorableTabs, focusedTabIndex, positionIndex: 0 });
    } catch (error) {
      this.deps.errorService.errorException(error);
    }
    // Listeners are told while the tabs are still in the store.
    this.emit("destroy");

    // Held in a local, because the release takes the tabs out of the store and the loop still has
    // to destroy them.
    const tabs = this.store.allSingleTabs;
    this.membership.release(tabs);
    for (const tab of tabs) tab.destroy();
  }

  /**
   * Handles a tab whose page has gone by itself. A home tab is replaced, so its window stays open;
   * another tab is removed, and the window closes if that was its last.
   */
  private dropDestroyedTab(tab: TabView): void {
    if (tab.isHome) {
      this.home.replaceDestroyed(tab);
      return;
    }
    // Removed without being destroyed, as that has already happened.
    this.remove({ tabViewIds: [tab.id] });
    this.closeWindowIfEmpty();
  }
}
