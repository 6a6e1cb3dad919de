import { action } from "mobx";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkArgument } from "#base/preconditions.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabFocus } from "./tab_focus.ts";
import type { TabStore } from "./tab_store.ts";

/** The one way by which tabs enter and leave a window. While they are in it, it watches for their end. */
export class TabMembership {
  private readonly subscriptions = new Map<TabView, Disposer[]>();

  constructor(
    private readonly deps: {
      focus: TabFocus;
      /** The tab's page has ended itself, and the tab is still listed. */
      onTabDestroyed(tab: TabView): void;
      onTabNavigating(): void;
      refreshTabsUi(): void;
      store: TabStore;
    },
  ) {
    makeObservable(this, { remove: action });
  }

  has(tab: TabView): boolean {
    return this.subscriptions.has(tab);
  }

  insertTabs({ tabs, insertPosition }: { tabs: readonly TabView[]; insertPosition?: number }): void {
    for (const tab of tabs)
      this.subscriptions.set(tab, [
        tab.on("destroy", () => this.deps.onTabDestroyed(tab)),
        tab.on("did-start-navigate", () => this.deps.onTabNavigating()),
      ]);
    this.deps.store.insert(tabs, insertPosition);
  }

  /** Takes editor tabs out, alive, and passes the focus on if one of them had it. */
  remove({ tabViewIds }: { tabViewIds: readonly string[] }): TabView[] {
    const { focus, refreshTabsUi, store } = this.deps;
    const removed = store.getAll(tabViewIds, "remove");
    checkArgument(!removed.some((tab) => tab.isHome), "Could not remove home tab");

    const { allSingleTabs, focusedTab } = store;
    if (focusedTab && removed.includes(focusedTab)) {
      const lastRemovedIndex = allSingleTabs.findLastIndex((tab) => removed.includes(tab));
      const successor =
        allSingleTabs[lastRemovedIndex + 1] ?? allSingleTabs.findLast((tab) => !removed.includes(tab));
      if (successor)
        focus.switchTabViewFocus({ oldFocusedTabView: focusedTab, newFocusedTabView: successor });
    }
    this.release(removed);
    refreshTabsUi();
    return removed;
  }

  /** Only unlists the tabs. Focus and tab bar are left to the caller. */
  release(tabs: readonly TabView[]): void {
    for (const tab of tabs) {
      for (const unsubscribe of this.subscriptions.get(tab) ?? []) unsubscribe();
      this.subscriptions.delete(tab);
    }
    this.deps.store.keepOnly((tab) => this.has(tab));
  }
}
