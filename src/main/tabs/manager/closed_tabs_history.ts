/*
 * Keeps what was closed in the shared store, oldest first, and brings the newest entry back on
 * request. Reopening first prunes the end of the history of tabs that are open again, then takes
 * the last record out and hands it to the restorer: into its old window if the store still finds
 * that by id, otherwise into a new one. Every change replaces the array in the store.
 */
import { action } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { RestorableTabInfo, TabHostRecord } from "../app_state/app_state.ts";
import { toWindowStateRecord } from "../app_state/window_state_record.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabsClosedEvent } from "../host/tab_host_types.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";
import type { WindowRestorer } from "./window_restorer.ts";

/** Each save writes all of them. */
const MAX_RECORDS = 100;

/** Remembers closed tabs and windows, and reopens them, newest first. */
export class ClosedTabsHistory {
  constructor(private readonly deps: { restorer: WindowRestorer; store: TabHostsStore; tracer: Tracer }) {
    makeObservable(this, {
      record: action,
      removeCurrentOpenContentsFromClosedTabsHistory: action,
      reopenLastClosedTabs: action,
    });
  }

  record(tabHost: TabHost, { restorableTabs: tabs, focusedTabIndex, positionIndex }: TabsClosedEvent): void {
    const { store } = this.deps;
    const windowState = toWindowStateRecord(tabHost.window.getState());
    const record = { id: tabHost.id, tabs, focusedTabIndex, positionIndex, windowState };
    store.closedTabHostHistory = [...store.closedTabHostHistory, record].slice(-MAX_RECORDS);
  }

  /** Sees to it that the newest record holds only tabs that are not open again. */
  removeCurrentOpenContentsFromClosedTabsHistory(): void {
    const { store } = this.deps;
    // The loop walks a copy, so the history may shrink meanwhile. Each pass either returns or
    // drops the last record, so the record in hand is the last one left.
    for (const record of store.closedTabHostHistory.toReversed()) {
      const tabs = this.getRestorableTabsNotCurrentlyOpened(record);
      // If A is open, a newest record of A and B is narrowed to B and the search ends, while one
      // of A alone is dropped and the next is tried.
      if (tabs.length > 0 && tabs.length === record.tabs.length) return;

      const older = store.closedTabHostHistory.slice(0, -1);
      store.closedTabHostHistory = tabs.length > 0 ? [...older, narrowTo(record, tabs)] : older;
      if (tabs.length > 0) return;
    }
  }

  reopenLastClosedTabs(): void {
    const { restorer, store, tracer } = this.deps;
    tracer.runRootSync("reopen_last_closed_tabs", (span) => {
      const record = this.getRestorableTabHostRecord();
      if (!record) return;
      const tabHost = store.find(record.id);
      if (tabHost) {
        tabHost.window.restoreFocus();
        restorer.reopenIn(tabHost, record);
      } else {
        restorer.reopenInNewWindow(record, span);
      }
    });
  }

  /** Takes the record out of the history. */
  private getRestorableTabHostRecord(): TabHostRecord | undefined {
    const { store } = this.deps;
    this.removeCurrentOpenContentsFromClosedTabsHistory();
    const record = store.closedTabHostHistory.at(-1);
    store.closedTabHostHistory = store.closedTabHostHistory.slice(0, -1);
    return record;
  }

  private getRestorableTabsNotCurrentlyOpened({ tabs }: TabHostRecord): RestorableTabInfo[] {
    const { store } = this.deps;
    const contents = new Set(store.currentOpenContents);
    // Content decides where there is any, even if the URL differs; only a tab without it is
    // compared by URL.
    return tabs.filter(({ contentId, url }) =>
      contentId ? !contents.has(contentId) : !store.currentOpenUrls.includes(url),
    );
  }
}

function narrowTo(record: TabHostRecord, tabs: readonly RestorableTabInfo[]): TabHostRecord {
  const focusedContentId = record.tabs[record.focusedTabIndex]?.contentId;
  const index = tabs.findIndex(({ contentId }) => contentId === focusedContentId);
  // If A, B, C with C focused loses B, the focus moves from index 2 to 1. If C itself is gone, -1
  // becomes 0, the first tab.
  return { ...record, tabs, focusedTabIndex: Math.max(index, 0) };
}
