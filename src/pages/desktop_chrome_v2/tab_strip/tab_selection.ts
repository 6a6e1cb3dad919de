/*
 * Works out which tabs a click with modifier keys should select and focus, and asks the host for
 * it. `actionOf` reads the keys, and `apply` combines the action with the tabs now in the store.
 * The store is only read, so each click builds on the selection that the host last sent.
 */
import type { TabManagementClient } from "../services/chrome_services.ts";
import type { TabStripStore } from "./tab_strip_store.ts";

export type TabSelectionAction = "single-select" | "new-range-select" | "expand-range-select";
export type ClickModifiers = Pick<MouseEvent, "ctrlKey" | "metaKey" | "shiftKey">;

/** Selects several tabs by clicks with modifier keys. What is selected is the host's state, and comes back from it. */
export class TabSelection {
  /** Where a range starts, as an index among all tabs. */
  private anchor: number | undefined;

  constructor(
    private readonly deps: {
      isMacOs: boolean;
      store: Pick<TabStripStore, "focusedTab" | "tabs">;
      tabManagementClient: Pick<TabManagementClient, "focusTab" | "selectTabs">;
    },
  ) {}

  /** Nothing for a plain click. */
  actionOf({ ctrlKey, metaKey, shiftKey }: ClickModifiers): TabSelectionAction | undefined {
    // On a Mac, Ctrl alone counts as a plain click.
    const hasMeta = this.deps.isMacOs ? metaKey : ctrlKey;
    if (shiftKey) return hasMeta ? "expand-range-select" : "new-range-select";
    return hasMeta ? "single-select" : undefined;
  }

  clear(): void {
    this.anchor = undefined;
    this.select([]);
  }

  forgetAnchorUnlessSelecting(): void {
    if (this.selectedIds.length === 0) this.anchor = undefined;
  }

  apply(action: TabSelectionAction, tabId: string): void {
    const { focusedTab, tabs } = this.deps.store;
    const selected = this.selectedIds;
    const index = tabs.findIndex((tab) => tab.id === tabId);
    // With nothing selected, a click on the focused tab has nothing to add.
    if (!focusedTab || index < 0 || (selected.length === 0 && focusedTab.id === tabId)) return;

    if (action !== "single-select") {
      // An existing anchor stays, so that successive ranges start from the same tab. Index 1 keeps
      // a focused home tab out of the range.
      this.anchor ??= focusedTab.isHome ? 1 : tabs.indexOf(focusedTab);
      // The click may lie before the anchor: from 3 to 1 the slice is 1 up to but not including 4.
      const range = tabs
        .slice(Math.min(this.anchor, index), Math.max(this.anchor, index) + 1)
        .map((tab) => tab.id);
      this.select(action === "expand-range-select" ? [...selected, ...range] : range, tabId);
    } else if (selected.includes(tabId)) {
      const remaining = selected.filter((id) => id !== tabId);
      if (remaining.length === 0 || this.anchor === index) this.anchor = undefined;
      // Focus moves only when the focused tab itself is deselected. With none remaining,
      // `remaining[0]` is undefined and the focus stays.
      this.select(remaining, focusedTab.id === tabId ? remaining[0] : undefined);
    } else {
      this.anchor = index;
      // The first tab added takes the focused one along: with A focused, a click on C selects
      // both.
      const startsWithFocused = selected.length === 0 && !focusedTab.isHome;
      this.select([...(startsWithFocused ? [focusedTab.id] : selected), tabId], tabId);
    }
  }

  private get selectedIds(): string[] {
    return this.deps.store.tabs.filter((tab) => tab.isSelected).map((tab) => tab.id);
  }

  private select(tabIds: readonly string[], tabIdToFocus?: string): void {
    const { tabManagementClient } = this.deps;
    void tabManagementClient.selectTabs({ tabIds });
    if (tabIdToFocus !== undefined) void tabManagementClient.focusTab({ tabId: tabIdToFocus });
  }
}
