import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import type { TabEntry } from "../tab_entries.ts";
import type { TabStripStore } from "../tab_strip_store.ts";

// Tabs are only dragged in a left-to-right strip, so all of this counts from the left.
type Strip = Pick<TabStripStore, "layout" | "stripEntries" | "stripTabs">;

export interface DraggedTabs {
  /** The one under the pointer. */
  readonly tabId: string;
  readonly movedTabIds: readonly string[];
}

export interface Arrangement {
  /** The order that a drop would leave. */
  readonly entries: readonly TabEntry[];
  /** The tabs that follow the pointer, side by side. A group moves whole. */
  readonly block: ReadonlySet<string>;
  readonly tabIdAfterBlock: string | undefined;
  /** How far each tab's place in that order is from where it stands now. */
  readonly shifts: ReadonlyMap<string, number>;
  /** How far the pointer holds the block from that place. */
  readonly slack: number;
}

/** Gathers the moved tabs around the dragged one, and slides them `dx` pixels along the others. */
export function arrangeDrag(strip: Strip, { tabId, movedTabIds }: DraggedTabs, dx: number): Arrangement {
  const { layout, stripEntries, stripTabs } = strip;
  const widthOf = (entries: readonly TabEntry[]) =>
    tabsOf(entries).reduce((sum, tab) => sum + layout.widthOf(tab), 0);
  const isMoved = (entry: TabEntry) => entry.tabs.some((tab) => movedTabIds.includes(tab.id));
  const block = stripEntries.filter(isMoved);
  const others = stripEntries.filter((entry) => !isMoved(entry));

  const draggedAt = stripEntries.findIndex((entry) => entry.tabs.some((tab) => tab.id === tabId));
  const before = stripEntries.slice(0, draggedAt).filter((entry) => !isMoved(entry));
  const blockStart = Math.min(Math.max(widthOf(before) + dx, 0), widthOf(others));

  // The block passes a neighbour as soon as it covers half of it.
  let position = 0;
  let passedWidth = 0;
  for (const entry of others) {
    const width = widthOf([entry]);
    const pastMiddle = blockStart - (passedWidth + width / 2);
    if (pastMiddle < 0 || (pastMiddle === 0 && dx < 0)) break;
    position++;
    passedWidth += width;
  }

  const entries = others.toSpliced(position, 0, ...block);
  const shifts = new Map<string, number>();
  let offset = layout.offsetOf(0);
  for (const tab of tabsOf(entries)) {
    shifts.set(tab.id, offset - layout.offsetOf(stripTabs.indexOf(tab)));
    offset += layout.widthOf(tab);
  }
  return {
    entries,
    block: new Set(tabsOf(block).map((tab) => tab.id)),
    tabIdAfterBlock: others[position]?.tabs[0]?.id,
    shifts,
    slack: blockStart - passedWidth,
  };
}

export interface DropPoint {
  /** How many of the strip's entries come before it. */
  readonly entryIndex: number;
  /** How many of its tabs do. */
  readonly tabIndex: number;
}

/** The gap between two entries that is nearest to the window coordinate `x`. Nothing lands inside a group. */
export function findDropPoint({ layout, stripEntries }: Strip, x: number): DropPoint {
  const edgeAt = (tabIndex: number) => layout.leftEdgeOf(layout.offsetOf(tabIndex), 0);
  let entryIndex = 0;
  let tabIndex = 0;
  for (const { tabs } of stripEntries) {
    if (x < (edgeAt(tabIndex) + edgeAt(tabIndex + tabs.length)) / 2) break;
    entryIndex++;
    tabIndex += tabs.length;
  }
  return { entryIndex, tabIndex };
}

function tabsOf(entries: readonly TabEntry[]): TabInfo[] {
  return entries.flatMap((entry) => entry.tabs);
}
