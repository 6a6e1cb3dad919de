/*
 * Closes tabs either at once or after the pages have been asked through `withConsentToLeave`, in
 * which case the closing itself is a callback that runs once leaving is agreed. Each removal here
 * follows one order: the tabs leave the membership, their restorable form is taken, they are
 * destroyed, and `onTabsClosed` reports them. Where no tab would remain to take the focus,
 * `closeWindow` is called instead and does the reporting itself. The methods share no state but
 * the store, which they read again after a question because it may have changed meanwhile.
 */
import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import { withConsentToLeave } from "./consent_to_leave.ts";
import { toRestorableTabs } from "./restorable_tabs.ts";
import type { TabFocus } from "./tab_focus.ts";
import type { TabHostAnalytics } from "./tab_host_analytics.ts";
import type { TabHostDeps, TabsClosedEvent } from "./tab_host_types.ts";
import type { TabMembership } from "./tab_membership.ts";
import type { TabStore } from "./tab_store.ts";

export interface CloseTabRequest {
  tabViewId: string;
  /** Asks the user first if the page has unsaved changes. */
  checkBeforeUnload?: boolean;
}

interface Deps extends Pick<TabHostDeps, "crossTabHostTabStore"> {
  analytics: TabHostAnalytics;
  closeWindow(): void;
  focus: TabFocus;
  membership: TabMembership;
  onTabsClosed(event: TabsClosedEvent): void;
  refreshTabsUi(): void;
  store: TabStore;
}

/** Closes the tabs of a window and reports them for reopening. With its last tab the window closes. */
export class TabClosing {
  constructor(private readonly deps: Deps) {
    // As actions, the several store changes of one closing reach MobX reactions together, not as
    // half-closed states.
    makeObservable<this, "closeNow" | "closeTogether">(this, { closeNow: action, closeTogether: action });
  }

  /** The focused tab's page may handle the exit itself. */
  async requestCloseTabView(request: CloseTabRequest): Promise<void> {
    // Just the focused tab goes through its own `maybeConfirmThenClose`, which does not receive
    // `checkBeforeUnload`. The flag counts for the other tabs.
    const { focusedTab } = this.deps.store;
    await (focusedTab?.id === request.tabViewId
      ? focusedTab.maybeConfirmThenClose()
      : this.closeTabView(request));
  }

  async closeTabView({ tabViewId, checkBeforeUnload = false }: CloseTabRequest): Promise<void> {
    const { store } = this.deps;
    const tab = store.find(tabViewId);
    // An id that is no longer in the store is ignored, so a repeated request does nothing.
    if (!tab) return;
    const close = () => this.closeNow(tab);
    if (checkBeforeUnload) await this.closeWithConsent([tab], close);
    else close();
  }

  closeSelectedTabs(): Promise<void> {
    // Without this check an empty selection would fall through to closing the focused tab.
    checkState(this.deps.store.selectedTabs.length > 0, "Expected at least 1 selected tab to close.");
    return this.closeFocusedAndSelectedTabs();
  }

  /**
   * In a window with home, A, B and C where A and C are selected, home and B would remain, so A
   * and C are each asked and closed on their own. If the tabs to close are all there are, they are
   * asked together, since the window goes with them. A focused home tab closes only when it is the
   * last one.
   */
  async closeFocusedAndSelectedTabs(): Promise<void> {
    const { closeWindow, store } = this.deps;
    // Must come first: without tabs there is no focused one, and `getFocusedAndSelectedTabs` would
    // throw.
    if (store.allSingleTabs.length === 0) return closeWindow();
    const tabs = this.getFocusedAndSelectedTabs();
    // The single closings are not awaited, so the returned promise can resolve while pages are
    // still being asked.
    if (this.areAllTabs(tabs)) await this.closeAllOrNone(tabs);
    else for (const tab of tabs) if (!tab.isHome) void tab.maybeConfirmThenClose();
  }

  /**
   * Without a home tab these are all the tabs, so the window closes. With one, the home tab
   * remains and takes the focus if needed.
   */
  closeAllEditorTabs(): Promise<void> {
    return this.closeAllOrNone(this.deps.store.editorTabs);
  }

  hasEditorTabsToClose({ exclude }: { exclude: readonly string[] }): boolean {
    return this.deps.store.editorTabs.some(({ id }) => !exclude.includes(id));
  }

  /** Asks no page about unsaved changes. */
  closeEditorTabs({ exclude = [] }: { exclude?: readonly string[] } = {}): void {
    const { closeWindow, store } = this.deps;
    // The focused id is read before `closeTogether` moves the focus, so that the report can still
    // tell which closed tab had it.
    const { editorTabs, focusedTabViewId, homeTab } = store;
    // The home tab stays anyway.
    const idsToKeep = exclude.filter((id) => id !== homeTab?.id);
    const kept = store.getAll(idsToKeep, "keep");

    // With home, A, B and C and `exclude` set to B, B is the successor and A and C close. With
    // nothing to keep, the home tab succeeds, and without a home tab the window closes.
    const successor = kept[0] ?? homeTab;
    if (!successor) {
      closeWindow();
      return;
    }
    const closed = editorTabs.filter((tab) => !kept.includes(tab));
    this.closeTogether(closed, successor, focusedTabViewId);
  }

  hasEditorTabsAfterTab({ tabViewId }: { tabViewId: string }): boolean {
    return this.deps.store.editorTabs.at(-1)?.id !== tabViewId;
  }

  /** Asks no page about unsaved changes. */
  closeEditorTabsAfterTab({ tabViewId }: { tabViewId: string }): void {
    const { store } = this.deps;
    if (tabViewId === store.homeTab?.id) {
      this.closeEditorTabs();
      return;
    }
    const lastKept = checkExists(
      store.find(tabViewId),
      "Expected the given `tabViewId` to correspond to an editor tab: {}",
      tabViewId,
    );
    // For home, A, B, C and D with B given, the index is 2 and the slice from 3 yields C and D.
    // For the last tab the slice is empty, and no event is emitted.
    this.closeTogether(store.allSingleTabs.slice(store.allSingleTabs.indexOf(lastKept) + 1), lastKept);
  }

  private getFocusedAndSelectedTabs(): readonly TabView[] {
    const { store } = this.deps;
    const focusedTab = checkExists(
      store.focusedTab,
      "Expected at least 1 tab to have focus when there are more than 1 tabs opened.",
    );
    // Without a selection the focused tab stands alone. Otherwise the checks below ensure that the
    // focused tab is part of the selection returned.
    if (store.selectedTabs.length === 0) return [focusedTab];
    checkState(
      !store.homeTab?.isSelected,
      "Expected home tab to not be selected when multiple tabs are selected.",
    );
    checkState(focusedTab.isSelected, "Expected focused tab to be selected when multiple tabs are selected.");
    return store.selectedTabs;
  }

  /**
   * Tabs in the argument that have already left the window do not matter; a single window tab
   * missing from it gives false.
   */
  private areAllTabs(tabs: readonly TabView[]): boolean {
    return this.deps.store.allSingleTabs.every((tab) => tabs.includes(tab));
  }

  /** A tab that opens while the user is being asked stays, and keeps the window open. */
  private closeAllOrNone(tabs: readonly TabView[]): Promise<void> {
    const { closeWindow, store } = this.deps;
    return this.closeWithConsent(tabs, () => {
      // Evaluated after the user has answered. If C opened while A and B were being asked about, C
      // is now among the others, is excluded below, and can take the focus.
      if (this.areAllTabs(tabs)) {
        closeWindow();
        return;
      }
      const others = store.allSingleTabs.filter((tab) => !tabs.includes(tab));
      this.closeEditorTabs({ exclude: others.map(({ id }) => id) });
    });
  }

  /** Meanwhile a tab may close by another path, or leave for another window. */
  private closeWithConsent(tabs: readonly TabView[], close: () => void): Promise<void> {
    const { crossTabHostTabStore, membership, store } = this.deps;
    // The main window takes all others along.
    const getTabsThatWouldGo = () =>
      store.homeTab && this.areAllTabs(tabs)
        ? crossTabHostTabStore.tabHosts.flatMap((tabHost) => tabHost.store.allSingleTabs)
        : tabs.filter((tab) => membership.has(tab));

    // The function is passed instead of a list, so that each call reads the current stores and
    // drops tabs that have left this window.
    return withConsentToLeave(getTabsThatWouldGo, close);
  }

  private closeNow(tab: TabView): void {
    const { analytics, closeWindow, membership, store } = this.deps;
    // Prepared while the tab is still in the store, and sent only once it is gone.
    const trackClosed = analytics.prepareClosed(tab);
    // The window's own teardown reports this last tab as closed, so emitting the event here as
    // well would report it twice.
    if (store.allSingleTabs.length === 1) {
      closeWindow();
    } else {
      // Read before the removal, after which the tab could no longer be found in the store.
      const positionIndex = store.tabs.findIndex(({ id }) => id === tab.id);
      membership.remove({ tabViewIds: [tab.id] });
      this.destroyAndEmitTabsClosedEvent({ tabs: [tab], positionIndex });
    }
    trackClosed();
  }

  private closeTogether(tabs: readonly TabView[], successor: TabView, prevFocusedTabViewId?: string): void {
    const { focus, membership, refreshTabsUi, store } = this.deps;
    // The focus moves while the closing tabs are still in the store, so that `focusTabView` can
    // find the previous tab, hide it and tell it that it lost the focus. A focused tab that stays
    // open keeps the focus.
    if (store.focusedTab && tabs.includes(store.focusedTab)) focus.focusTabView({ tabViewId: successor.id });
    membership.release(tabs);
    refreshTabsUi();
    this.destroyAndEmitTabsClosedEvent({ tabs, prevFocusedTabViewId });
  }

  private destroyAndEmitTabsClosedEvent({
    tabs,
    prevFocusedTabViewId,
    positionIndex,
  }: {
    tabs: readonly TabView[];
    prevFocusedTabViewId?: string;
    positionIndex?: number;
  }): void {
    // Taken before the loop destroys the tabs it describes.
    const { tabs: restorableTabs, focusedTabIndex } = toRestorableTabs(tabs, prevFocusedTabViewId);
    for (const tab of tabs) tab.destroy();
    if (restorableTabs.length === 0) return;
    // A negative index, meaning that no restorable tab had the focus, becomes 0, so the first one
    // is reported.
    this.deps.onTabsClosed({ restorableTabs, focusedTabIndex: Math.max(focusedTabIndex, 0), positionIndex });
  }
}
