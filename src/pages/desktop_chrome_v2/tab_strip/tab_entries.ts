import type {
  CreateTabMenuInfo,
  GroupedTabList,
  TabInfo,
  TabList,
} from "#schemas/host_services/tabs/tab_info.ts";

/** What the host counts as one position in a window: a single tab, or a whole group. */
export interface TabEntry {
  readonly id: string;
  readonly tabs: readonly TabInfo[];
}

/** A window's tabs, whichever kind of list the host sent them in. */
export interface TabSnapshot {
  readonly entries: readonly TabEntry[];
  readonly enableTabCreation?: boolean;
  readonly createTabMenu?: CreateTabMenuInfo;
}

export function fromTabList({ tabs, ...rest }: TabList): TabSnapshot {
  return { ...rest, entries: tabs.map(singleEntry) };
}

export function fromGroupedTabList({ tabs, enableTabCreation }: GroupedTabList): TabSnapshot {
  const entries = tabs.map((item) =>
    item.type === "GROUP" ? { id: `group:${item.id}`, tabs: item.tabs } : singleEntry(item),
  );
  return { entries, enableTabCreation };
}

function singleEntry(tab: TabInfo): TabEntry {
  return { id: tab.id, tabs: [tab] };
}
