import { action, computed, observableRef } from "mobx";
import { notNull } from "#base/guards.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkArgument, checkExists } from "#base/preconditions.ts";
import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { TabView } from "../tab_view/tab_view.ts";

export interface SingleTabEntry {
  readonly type: "single";
  readonly id: string;
  readonly view: TabView;
}

export interface TabGroupEntry {
  readonly type: "group";
  readonly id: string;
  readonly color: string;
  readonly name: string;
  readonly isCollapsed: boolean;
  readonly tabs: readonly SingleTabEntry[];
}

/** What takes one position in the tab bar. */
export type TabEntry = SingleTabEntry | TabGroupEntry;

const HOME_TAB_MOVED = "Expected moving tab not to be the home tab";

/** The tabs of one window, in tab bar order. The home tab, where there is one, always comes first. */
export class TabStore {
  tabs: readonly TabEntry[] = [];
  focusedTabViewId: string | undefined;

  constructor() {
    makeObservable(this, {
      tabs: observableRef,
      focusedTabViewId: observableRef,
      allSingleTabs2: computed,
      allSingleTabs: computed,
      focusedTab: computed,
      selectedTabs: computed,
      currentOpenContents: computed,
      insert: action,
      keepOnly: action,
      moveToEnd: action,
      moveTabView: action,
      rearrangeTabPositions: action,
    });
  }

  /** The entry of every tab, those in groups included. */
  get allSingleTabs2(): readonly SingleTabEntry[] {
    return this.tabs.flatMap((entry) => (entry.type === "single" ? entry : entry.tabs));
  }

  get allSingleTabs(): readonly TabView[] {
    return this.allSingleTabs2.map(({ view }) => view);
  }

  /** The tabs that the keyboard reaches: all but those of collapsed groups. */
  get visibleTabs(): readonly SingleTabEntry[] {
    return this.tabs.flatMap((entry) => {
      if (entry.type === "single") return entry;
      return entry.isCollapsed ? [] : entry.tabs;
    });
  }

  get focusedTab(): TabView | undefined {
    return this.find(this.focusedTabViewId);
  }

  get selectedTabs(): readonly TabView[] {
    return this.allSingleTabs.filter((tab) => tab.isSelected);
  }

  get homeTab(): TabView | undefined {
    return this.allSingleTabs.find((tab) => tab.isHome);
  }

  get editorTabs(): readonly TabView[] {
    return this.allSingleTabs.filter((tab) => !tab.isHome);
  }

  get currentOpenContents(): readonly string[] {
    return this.editorTabs.map((tab) => tab.contentId).filter(notNull);
  }

  /** Not cached: a page's address cannot be observed. */
  get currentOpenUrls(): readonly string[] {
    return this.allSingleTabs.map((tab) => tab.restorableUrl);
  }

  find(tabViewId: string | undefined): TabView | undefined {
    return this.allSingleTabs.find(({ id }) => id === tabViewId);
  }

  /** In tab bar order. Ids that name no tab are passed over. */
  findAll(tabViewIds: readonly string[]): TabView[] {
    const ids = new Set(tabViewIds);
    return this.allSingleTabs.filter(({ id }) => ids.has(id));
  }

  /** Like `findAll`, but every id must name a tab. */
  getAll(tabViewIds: readonly string[], purpose: "keep" | "move" | "reload" | "remove"): TabView[] {
    const tabs = this.findAll(tabViewIds);
    checkArgument(
      tabs.length === tabViewIds.length,
      "Expected to find {} tabs to {}, but found {}.",
      tabViewIds.length,
      purpose,
      tabs.length,
    );
    return tabs;
  }

  toTabInfo(tab: TabView): TabInfo {
    return {
      id: tab.id,
      label: tab.title,
      isFocused: tab.id === this.focusedTabViewId,
      isHome: tab.isHome,
      faviconUrl: tab.faviconUrl,
      thumbnailUrl: tab.thumbnailUrl,
      isDiscarded: tab.isDiscarded,
      isSelected: tab.isSelected,
    };
  }

  /** No position, or a negative one, means the end. Nothing goes before the home tab. */
  toInsertIndex(position = -1): number {
    return position < 0 ? this.tabs.length : Math.max(position, this.homeTab ? 1 : 0);
  }

  insert(views: readonly TabView[], position?: number): void {
    const entries = views.map((view): SingleTabEntry => ({ type: "single", id: view.id, view }));
    this.tabs = this.tabs.toSpliced(this.toInsertIndex(position), 0, ...entries);
  }

  /** Also dissolves every group. */
  keepOnly(isKept: (tab: TabView) => boolean): void {
    this.tabs = this.allSingleTabs2.filter(({ view }) => isKept(view));
  }

  moveToEnd(entryId: string): void {
    const moved = this.tabs.filter(({ id }) => id === entryId);
    this.tabs = [...this.tabs.filter(({ id }) => id !== entryId), ...moved];
  }

  moveTabView({ from, to }: { from: number; to: number }): void {
    const moved = this.entryAt(from);
    const homeId = this.homeTab?.id;
    checkArgument(moved.id !== homeId && this.entryAt(to).id !== homeId, HOME_TAB_MOVED);
    this.tabs = this.tabs.toSpliced(from, 1).toSpliced(to, 0, moved);
  }

  /** Takes, for each position of the new order, the old index of the entry that goes there. */
  rearrangeTabPositions({ indexPermutation }: { indexPermutation: readonly number[] }): void {
    const { length } = this.tabs;
    checkArgument(indexPermutation.length === length, "Permutation should be the same length as tabs");
    checkArgument(new Set(indexPermutation).size === length, "Permutation should contain unique indexes");
    const rearranged = indexPermutation.map((index) => this.entryAt(index));
    checkArgument(!this.homeTab || rearranged[0]?.id === this.homeTab.id, HOME_TAB_MOVED);
    this.tabs = rearranged;
  }

  private entryAt(index: number): TabEntry {
    return checkExists(this.tabs[index], "Expected a tab at index {}", index);
  }
}
