import { action, compareStructural, computed, computedStruct, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { CreateTabMenuInfo, TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import { type StripBounds, StripLayout } from "./strip_layout.ts";
import type { TabEntry, TabSnapshot } from "./tab_entries.ts";

type TabStripFields = Pick<
  TabStripStore,
  "entries" | "isCreateTabMenuOpen" | "isHoverStyleEnabled" | "stripBounds"
>;

/** The page's copy of the window's tabs, and their geometry. The host owns the tabs themselves. */
export class TabStripStore {
  entries: readonly TabEntry[] = [];
  enableTabCreation = false;
  createTabMenu: CreateTabMenuInfo | undefined;
  isCreateTabMenuOpen = false;
  /** Off from the start of a drag until the mouse moves, since `:hover` sticks to the tab that was left behind. */
  isHoverStyleEnabled = true;
  stripBounds: StripBounds = { left: 0, width: 0 };

  constructor(private readonly deps: { isRtl: boolean; offlineStatusStore: OfflineStatusSource }) {
    makeObservable(this, {
      entries: observableRef,
      enableTabCreation: observableRef,
      createTabMenu: observableRef,
      isCreateTabMenuOpen: observableRef,
      isHoverStyleEnabled: observableRef,
      stripBounds: observableRef,
      tabs: computed,
      homeTab: computed,
      focusedTab: computed,
      stripEntries: computed,
      stripTabs: computed,
      layout: computed,
      createTabMenuUser: computedStruct,
      setTabs: action,
      update: action,
    });
  }

  get isRtl(): boolean {
    return this.deps.isRtl;
  }

  /** Every tab, with the members of each group in the group's place. */
  get tabs(): readonly TabInfo[] {
    return this.entries.flatMap((entry) => entry.tabs);
  }

  get homeTab(): TabInfo | undefined {
    return this.tabs.find((tab) => tab.isHome);
  }

  get focusedTab(): TabInfo | undefined {
    return this.tabs.find((tab) => tab.isFocused);
  }

  /** The entries that can be moved: all but the home tab. */
  get stripEntries(): readonly TabEntry[] {
    return this.entries.filter((entry) => entry.id !== this.homeTab?.id);
  }

  get stripTabs(): readonly TabInfo[] {
    return this.stripEntries.flatMap((entry) => entry.tabs);
  }

  get showNewTabButton(): boolean {
    return this.enableTabCreation && this.entries.length > 0;
  }

  get isOnline(): boolean {
    return this.deps.offlineStatusStore.status === OfflineStatus.ONLINE;
  }

  get canShowCreateTabMenu(): boolean {
    return this.showNewTabButton && this.isOnline;
  }

  get createTabMenuUser(): { brandId: string; userId: string } | undefined {
    const { brandId, userId } = this.createTabMenu ?? {};
    return brandId && userId ? { brandId, userId } : undefined;
  }

  get layout(): StripLayout {
    return new StripLayout({
      bounds: this.stripBounds,
      isRtl: this.isRtl,
      hasHomeTab: this.homeTab !== undefined,
      hasNewTabButton: this.showNewTabButton,
      tabCount: this.stripTabs.length,
      focusedIndex: this.stripTabs.findIndex((tab) => tab.isFocused),
    });
  }

  /** The host sends every tab each time. Those that are as they were keep their identity, and are not drawn anew. */
  setTabs({ entries, enableTabCreation = false, createTabMenu }: TabSnapshot): void {
    const known = new Map(this.tabs.map((tab) => [tab.id, tab]));
    const reuse = (tab: TabInfo) => {
      const previous = known.get(tab.id);
      return previous && compareStructural(previous, tab) ? previous : tab;
    };
    this.entries = entries.map(({ id, tabs }) => ({ id, tabs: tabs.map(reuse) }));
    this.enableTabCreation = enableTabCreation;
    this.createTabMenu = createTabMenu;
  }

  update(changes: Partial<TabStripFields>): void {
    Object.assign(this, changes);
  }
}
