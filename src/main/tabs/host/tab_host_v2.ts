/*
 * Describes a window's tabs as a nested list, in which a group carries its own tabs, and sends it
 * to the tab bar as a version 2 message. Grouping a tab replaces the store's array with a new one,
 * moves the focus to that tab and then asks for a refresh of the tab bar. The argument checks come
 * before the first change, so a refused request leaves the store as it was.
 */
import { runInAction } from "mobx";
import { checkArgument } from "#base/preconditions.ts";
import type { GroupedTabList, TabInfo2, TabListItem } from "#schemas/host_services/tabs/tab_info.ts";
import { TabHost } from "./tab_host.ts";
import type { AddTabsToGroupRequest } from "./tab_host_types.ts";
import type { SingleTabEntry, TabEntry, TabGroupEntry } from "./tab_store.ts";

const NEW_GROUP = { type: "group", color: "#000000", name: "", isCollapsed: false } as const;

/** A window whose tabs can be put into named, colored groups. */
export class TabHostV2 extends TabHost {
  getTabInfos(): never {
    throw new Error("Not implemented");
  }

  getTabInfos2(): GroupedTabList {
    return {
      tabs: this.store.tabs.map((entry) => this.toListItem(entry)),
      enableTabCreation: this.deps.crossTabHostTabStore.enableTabCreationFromTabBar,
    };
  }

  /** Serves one ungrouped tab of this window at a time. */
  addTabsToGroup(request: AddTabsToGroupRequest): void {
    const { focusedTab, tabs } = this.store;
    const { length } = request.originTabHost === "self" ? request.singleTabIds : request.singleTabs;
    checkArgument(length > 0, "Expected at least one single-tab to be added to group, but given 0.");
    const group = tabs.find(
      (entry): entry is TabGroupEntry => entry.type === "group" && entry.id === request.groupTabId,
    );
    // An id that is given must name a group of this window. Without this check an unknown id would
    // fall through and create a new group.
    checkArgument(request.groupTabId === undefined || group !== undefined);
    checkArgument(request.originTabHost === "self", "Adding detached tabs to group is not implemented.");
    checkArgument(length === 1, "Adding multiple tabs to group is not implemented.");
    // Searches the top-level entries, so a tab already inside a group is not found and the next
    // check throws.
    const added = tabs.find(({ id }) => id === request.singleTabIds[0]);
    checkArgument(added?.type === "single", "Ungrouped single-tab not found, grouped is not implemented.");

    const others = tabs.filter((entry) => entry !== added);
    runInAction(() => {
      // The tab leaves its old place first, and the index is taken in what remains: with [home, A,
      // G, B] and A going into G, `others` is [home, G, B] and G is replaced at 1, not 2. A new
      // group goes to the end.
      this.store.tabs = group
        ? others.with(others.indexOf(group), { ...group, isCollapsed: false, tabs: [...group.tabs, added] })
        : [...others, { ...NEW_GROUP, id: this.deps.generateTabId(), tabs: [added] }];
      // Part of the same action, so that observers see the new grouping and the new focus
      // together.
      this.focus.switchTabViewFocus({ oldFocusedTabView: focusedTab, newFocusedTabView: added.view });
    });
    this.refreshTabsUi();
  }

  removeTabsFromGroup(): never {
    throw new Error("Not implemented yet.");
  }

  protected sendTabsToTabBar(): Promise<void> {
    return this.window.refreshTabBarUi({ version: 2, req: this.getTabInfos2() });
  }

  private toListItem(entry: TabEntry): TabListItem {
    if (entry.type === "single") return this.toSingleItem(entry);
    const { id, isCollapsed, color, name, tabs } = entry;
    return {
      type: "GROUP",
      id,
      isCollapsed,
      color,
      label: name,
      tabs: tabs.map((tab) => this.toSingleItem(tab)),
    };
  }

  private toSingleItem({ view }: SingleTabEntry): TabInfo2 {
    return { type: "SINGLE", ...this.store.toTabInfo(view) };
  }
}
