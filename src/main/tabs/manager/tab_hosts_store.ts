/*
 * Holds the state that the classes around the windows share, and answers questions across all
 * windows at once. The registry adds and removes windows here and tracks the focused one, while
 * the saved arrangements put records into userAppStates and take them out again. Nearly everything
 * else is derived on demand from the list of windows, so there are no separate totals to keep in
 * step.
 */
import type { WebContents } from "electron";
import { computed, computedStruct, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import type { CreateTabMenuInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { TabHostRecord } from "../app_state/app_state.ts";
import type { Arrangements } from "../app_state/arrangements.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { AppWindow } from "../window/app_window.ts";

/** Every window that has a tab bar. Its lists are replaced, never changed, so windows may close during a loop. */
export class TabHostsStore {
  /** In order of creation. */
  tabHosts: readonly TabHost[] = [];
  /** Closed windows and batches of closed tabs, newest last. */
  closedTabHostHistory: readonly TabHostRecord[] = [];
  /**
   * Undefined while no window with a tab bar has focus. The registry clears it on a blur only if
   * it still names that window, so a late blur cannot undo the focus of the next one.
   */
  focusedTabHostId: string | undefined;

  /** The arrangements that are put away, by user and team. One leaves when it is restored. */
  userAppStates: Arrangements = new Map();

  /**
   * Not observable: whoever sets it must also refresh the windows' tab bars, as
   * refreshChromeConfigs does.
   */
  enableTabCreationFromTabBar = false;
  readonly createTabMenuFromTabBar?: CreateTabMenuInfo;
  /** The groups that a tab's context menu offers to join. None is offered so far. */
  readonly groupTabs: readonly { id: string; name: string; tabHostId: string }[] = [];
  lastMainTabHostCreated: number | undefined;

  constructor() {
    // References are tracked, not contents, so observers learn of a change only when a list is
    // assigned anew. The structural comparison keeps analyticsContext from notifying when a new
    // object holds equal values.
    makeObservable(this, {
      tabHosts: observableRef,
      closedTabHostHistory: observableRef,
      focusedTabHostId: observableRef,
      maybeMainTabHost: computed,
      focusedTabHost: computed,
      currentOpenContents: computed,
      tabCount: computed,
      tabHostCount: computed,
      tabsToReopenNext: computed,
      analyticsContext: computedStruct,
    });
  }

  /**
   * While the main window is closing it is still found here, because the registry announces the
   * closing before it drops the window. Saving what is on screen relies on that.
   */
  get maybeMainTabHost(): TabHost | undefined {
    return this.tabHosts.find(({ type }) => type === "main");
  }

  /**
   * For callers that cannot go on without a main window: it fails instead of giving undefined.
   */
  get mainTabHost(): TabHost {
    return checkExists(this.maybeMainTabHost);
  }

  get mainTabHostWindow(): AppWindow | undefined {
    return this.maybeMainTabHost?.window;
  }

  get focusedTabHost(): TabHost | undefined {
    return this.find(this.focusedTabHostId);
  }

  get editorTabs(): readonly TabView[] {
    return this.tabHosts.flatMap(({ store }) => store.editorTabs);
  }

  get currentOpenContents(): readonly string[] {
    return this.tabHosts.flatMap(({ store }) => store.currentOpenContents);
  }

  get currentOpenUrls(): readonly string[] {
    return this.tabHosts.flatMap(({ store }) => store.currentOpenUrls);
  }

  get tabCount(): number {
    return this.tabHosts.reduce((count, { store }) => count + store.allSingleTabs.length, 0);
  }

  get tabHostCount(): number {
    return this.tabHosts.length;
  }

  /**
   * The size of the newest record, which is next to return. If B was closed first and then C and D
   * together, this is 2. Without a main window it is 0, whatever the history holds.
   */
  get tabsToReopenNext(): number {
    return this.maybeMainTabHost ? (this.closedTabHostHistory.at(-1)?.tabs.length ?? 0) : 0;
  }

  get analyticsContext() {
    const focusedTab = this.focusedTabHost?.store.focusedTab;
    const hasFocus = this.focusedTabHost !== undefined;
    return {
      focusedTabNavigationCorrelationId: focusedTab?.navigationCorrelationId,
      focusedTabPageName: focusedTab?.analyticsContext.pageBuildIdentity?.stack,
      isActive: hasFocus,
      isInForeground: hasFocus,
      totalTabCount: this.tabCount,
      totalTabHostCount: this.tabHostCount,
    };
  }

  find(tabHostId: string | undefined): TabHost | undefined {
    return this.tabHosts.find(({ id }) => id === tabHostId);
  }

  /**
   * The home tab is found as well, so a caller that must leave it alone has to check for it.
   */
  findHostOf(tabViewId: string): TabHost | undefined {
    return this.tabHosts.find(({ store }) => store.find(tabViewId));
  }

  findHostOfPage(contents: WebContents): TabHost | undefined {
    return this.tabHosts.find(({ store }) => store.allSingleTabs.some((tab) => tab.isShowing(contents)));
  }
}
