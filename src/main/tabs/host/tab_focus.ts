/*
 * Moves the focus between the tabs of one window and keeps the selection consistent with it. The
 * public ways in mostly lead to `focusAlone`, which clears the selection, then to `focusTabView`,
 * which hides the old tab, and to `switchTabViewFocus`, which updates the store and puts the new
 * tab on screen. The focused id and the `isSelected` flags are the shared state.
 */
import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabHostAnalytics } from "./tab_host_analytics.ts";
import type { TabStore } from "./tab_store.ts";

/** Which tab of a window is shown, and which are selected. A selection ends when the focus leaves it. */
export class TabFocus {
  constructor(
    private readonly deps: { analytics: TabHostAnalytics; refreshTabsUi(): void; store: TabStore },
  ) {
    makeObservable(this, {
      focusTabView: action,
      switchTabViewFocus: action,
      selectTabViews: action,
      focusAlone: action,
    });
  }

  focusTabView({ tabViewId, requestFullWindow }: { tabViewId: string; requestFullWindow?: boolean }): void {
    const { analytics, refreshTabsUi, store } = this.deps;
    const previous = store.focusedTab;
    // A tab that already has the focus is neither redisplayed nor reported as a switch.
    if (previous?.id === tabViewId) {
      previous.focus();
      return;
    }

    // Looked up before anything changes, so an unknown id throws with the previous tab still
    // visible.
    const next = checkExists(store.find(tabViewId), "Cannot focus app tab view, because it does not exists");
    // Hidden but still in the window, it comes back without a flash.
    previous?.setVisible(false);
    this.switchTabViewFocus({ newFocusedTabView: next, requestFullWindow });
    if (previous) analytics.trackFocusSwitched(previous, next);
    refreshTabsUi();
  }

  /** `oldFocusedTabView` is taken out of the window. */
  switchTabViewFocus({
    oldFocusedTabView,
    newFocusedTabView,
    requestFullWindow,
  }: {
    oldFocusedTabView?: TabView;
    newFocusedTabView: TabView;
    requestFullWindow?: boolean;
  }): void {
    const { store } = this.deps;
    // Must precede the new id, since `focusedTab` would then be the new tab.
    store.focusedTab?.emitUnfocused();
    // Set before the display request, because `TabHost.displayOnWindow` ignores tabs that are not
    // the focused one.
    store.focusedTabViewId = newFocusedTabView.id;
    // Moving within a selection keeps it; moving to a tab outside it clears it.
    if (!newFocusedTabView.isSelected) this.selectTabViews({ tabViewIds: [] });
    oldFocusedTabView?.requestToRemoveFromScreen();
    newFocusedTabView.requestToDisplayOnScreen({ requestFullWindow });
  }

  selectTabViews({ tabViewIds }: { tabViewIds: readonly string[] }): void {
    const { refreshTabsUi, store } = this.deps;
    if (tabViewIds.length === 0 && store.selectedTabs.length === 0) return;
    const ids = new Set(tabViewIds);
    // Replaces the selection instead of adding to it. Given home and A, only A ends up selected.
    for (const tab of store.allSingleTabs) tab.isSelected = !tab.isHome && ids.has(tab.id);
    refreshTabsUi();
  }

  focusHomeTabView({ requestFullWindow }: { requestFullWindow?: boolean } = {}): void {
    const homeTab = checkExists(this.deps.store.homeTab, "Expected the existence of home tab to focus on");
    this.focusAlone(homeTab, requestFullWindow);
  }

  focusNextTabView(): void {
    this.focusNeighbor(1);
  }

  focusPreviousTabView(): void {
    this.focusNeighbor(-1);
  }

  /** Counts from 1. */
  focusNthTabView(n: number): void {
    // A number in range but beyond the visible tabs yields undefined, which `focusAlone` ignores.
    checkState(n >= 1 && n <= 8);
    this.focusAlone(this.deps.store.visibleTabs[n - 1]);
  }

  focusLastTabView(): void {
    this.focusAlone(this.deps.store.visibleTabs.at(-1));
  }

  /** Ends the selection, even if the tab is part of it. */
  focusAlone(tab: { id: string } | undefined, requestFullWindow?: boolean): void {
    if (!tab) return;
    // Needed separately, because `focusTabView` leaves the selection alone when the tab is already
    // focused or selected.
    this.selectTabViews({ tabViewIds: [] });
    this.focusTabView({ tabViewId: tab.id, requestFullWindow });
  }

  private focusNeighbor(step: 1 | -1): void {
    const { focusedTabViewId, visibleTabs } = this.deps.store;
    const index = visibleTabs.findIndex(({ id }) => id === focusedTabViewId);
    checkState(index >= 0, "Could not find the focused tab index at {}", index);
    // Wraps at both ends. With 5 tabs, index 4 plus 1 gives 5 % 5 = 0, the first; index 0 minus 1
    // gives -1, which `at` reads as the last.
    this.focusAlone(visibleTabs.at((index + step) % visibleTabs.length));
  }
}
