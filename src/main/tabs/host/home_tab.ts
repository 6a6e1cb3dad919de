import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabViewHost } from "../tab_view/tab_view_host.ts";
import type { TabFocus } from "./tab_focus.ts";
import type { TabHostDeps } from "./tab_host_types.ts";
import type { TabMembership } from "./tab_membership.ts";
import type { TabStore } from "./tab_store.ts";

interface Deps extends Pick<TabHostDeps, "createTabViewWithServices" | "generateTabId" | "remoteRoutes"> {
  focus: TabFocus;
  membership: TabMembership;
  refreshTabsUi(): void;
  store: TabStore;
  tabViewHost: TabViewHost;
}

/** The main window's first tab. A failed load shows the offline page, so its promises may be ignored. */
export class HomeTab {
  constructor(private readonly deps: Deps) {
    makeObservable<this, "turnIntoEditorTab">(this, { replaceDestroyed: action, turnIntoEditorTab: action });
  }

  createHomeTabView(url = this.deps.remoteRoutes.baseUrl): string {
    const tab = this.open(url);
    // A page that closes its global navigation has become an editor.
    const unsubscribe = tab.on("content-global-navigation-state-changed", (isOpen) => {
      if (isOpen) return;
      unsubscribe();
      this.turnIntoEditorTab(tab);
    });
    return tab.id;
  }

  createDemoHomeTabView(): string {
    return this.open(this.deps.remoteRoutes.demoHomeUrl).id;
  }

  /** The main window cannot do without a home tab, even when its page closes itself. */
  replaceDestroyed(tab: TabView): void {
    const { focus, membership, refreshTabsUi, store } = this.deps;
    const wasFocused = store.focusedTab === tab;
    membership.release([tab]);
    this.createHomeTabView();
    if (wasFocused) focus.focusHomeTabView();
    else refreshTabsUi();
  }

  /** Waits for the first render, of a replacement if need be. False if the window closes first. */
  async whenRendered(): Promise<boolean> {
    const tab = this.deps.store.homeTab;
    if (!tab) return false;
    return (await tab.whenInitialContentRenderCompleted()) || this.whenRendered();
  }

  navigateHomeTabTo(url: string): Promise<void> {
    return this.getTabToRedirect().loadUrl(url);
  }

  /** Leaves a home tab that is already there alone. */
  maybeNavigateHomeTabTo(url: string): void {
    const tab = this.getTabToRedirect();
    if (URL.parse(tab.getUrl())?.href !== new URL(url).href) void tab.loadUrl(url);
  }

  reloadHomeTabViewContent(): void {
    void checkExists(this.deps.store.homeTab, "Expected home tab to exist, but it is not.").reload();
  }

  private getTabToRedirect(): TabView {
    return checkExists(this.deps.store.homeTab, "Expected home tab to exists to redirect it to");
  }

  private open(url: string): TabView {
    const { createTabViewWithServices, generateTabId, membership, tabViewHost } = this.deps;
    const tab = createTabViewWithServices({ isHome: true, tabViewHost, tabViewId: generateTabId() });
    membership.insertTabs({ tabs: [tab], insertPosition: 0 });
    void tab.loadUrl(url);
    return tab;
  }

  private turnIntoEditorTab(tab: TabView): void {
    tab.isHome = false;
    this.deps.store.moveToEnd(tab.id);
    this.createHomeTabView(tab.lastHomeUrl);
    this.deps.refreshTabsUi();
  }
}
