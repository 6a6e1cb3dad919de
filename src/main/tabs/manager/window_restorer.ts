/*
 * Rebuilds windows from saved records. Restoring a team drops tabs whose content is already open,
 * puts the first record into the existing main window and gives the others windows of their own.
 * Reopening a single record skips that filter. Both paths insert the tabs first, then focus one by
 * its place in the list of returned ids, so that list must stay in step with the record's tabs.
 */
import { notNull } from "#base/guards.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { CRITICAL, type MemoryPressure } from "#main/telemetry/memory/pressure_level.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { BrandAppState, TabHostRecord } from "../app_state/app_state.ts";
import { toWindowState } from "../app_state/window_state_record.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabHostRegistry } from "./tab_host_registry.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

/** Puts the tabs of a saved or closed window back on screen. */
export class WindowRestorer {
  constructor(
    private readonly deps: {
      memoryPressure: Pick<MemoryPressure, "getMemoryPressure">;
      registry: TabHostRegistry;
      remoteRoutes: Pick<RemoteRoutes, "getContentId">;
      store: TabHostsStore;
    },
  ) {}

  /** Brings a team's windows back. A tab that was opened meanwhile stays in front of them. */
  restore(
    { closedTabHostHistory, tabHosts: [main, ...others] }: BrandAppState,
    parentSpan: Span,
    isBehindHome: boolean,
  ): void {
    const { store } = this.deps;
    const { mainTabHost } = store;
    // Settled before anything is restored, because the restoring below changes which tabs have
    // focus. A window with no focused tab does not count here.
    const inFront =
      store.tabHosts.findLast((tabHost) => tabHost.store.focusedTab?.isHome === false) ??
      (isBehindHome ? mainTabHost : undefined);

    // The main window may have had another id when those tabs were closed in it.
    const closed = closedTabHostHistory.map((record) =>
      record.id === main?.id ? { ...record, id: mainTabHost.id } : record,
    );
    store.closedTabHostHistory = [...closed, ...store.closedTabHostHistory];

    if (main) {
      // The open contents are read anew for each record, just before its tabs are restored, not
      // once for the whole state.
      const record = this.withoutOpenContents(main);
      const ids = this.restoreTabs(mainTabHost, record);
      // If the focused tab was filtered out, its index is -1, the id is undefined and the main
      // window keeps the focus it has.
      this.show(mainTabHost, inFront ? undefined : ids[record.focusedTabIndex]);
    }
    for (const saved of others) {
      const record = this.withoutOpenContents(saved);
      // Skipping an emptied record here avoids creating a window that would have nothing to show.
      if (record.tabs.length > 0) this.reopenInNewWindow(record, parentSpan);
    }
    inFront?.window.focus();
  }

  /** Where the record's focused tab does not come back, the first that does gets the focus. */
  reopenIn(tabHost: TabHost, record: TabHostRecord): void {
    const ids = this.restoreTabs(tabHost, record);
    this.show(tabHost, ids[record.focusedTabIndex] ?? ids.find(notNull));
  }

  reopenInNewWindow(record: TabHostRecord, parentSpan: Span): void {
    const tabHost = this.deps.registry.createTabHost({
      id: record.id,
      type: "secondary",
      initialWindowState: toWindowState(record.windowState),
      parentSpan,
    });
    this.reopenIn(tabHost, record);
    // Tabs may fail to come back even from a record that lists some, and the new window should not
    // stay behind without any.
    tabHost.closeWindowIfEmpty();
  }

  private withoutOpenContents(record: TabHostRecord): TabHostRecord {
    const { remoteRoutes, store } = this.deps;
    const open = new Set(store.currentOpenContents);
    if (open.size === 0) return record;
    const tabs = record.tabs.filter(({ url }) => {
      const contentId = remoteRoutes.getContentId(url);
      return contentId === undefined || !open.has(contentId);
    });
    const focused = record.tabs[record.focusedTabIndex];
    // The index has to follow the filtering. With tabs A, B, C and C focused, dropping A moves the
    // focus from 2 to 1, while dropping C gives -1. The filter keeps the same objects, so indexOf
    // finds them.
    return { ...record, tabs, focusedTabIndex: focused ? tabs.indexOf(focused) : -1 };
  }

  /**
   * The result has a slot for each tab of the record, undefined where one did not come back.
   * Marking tabs as discarded changes neither their number nor their order, so callers can use the
   * record's own index on it.
   */
  private restoreTabs(tabHost: TabHost, record: TabHostRecord): (string | undefined)[] {
    const { focusedTabIndex, positionIndex, tabs } = this.maybeDiscardUnfocusedRestorableTabs(record);
    return tabHost.opening.restoreTabs({
      focusedTabIndex,
      restorableTabInfos: tabs,
      insertPosition: positionIndex,
    });
  }

  private show(tabHost: TabHost, tabViewId: string | undefined): void {
    if (tabViewId) tabHost.focusTabView({ tabViewId });
    // Only a change of focus tells the tab bar by itself.
    tabHost.refreshTabsUi();
  }

  private maybeDiscardUnfocusedRestorableTabs(record: TabHostRecord): TabHostRecord {
    if (this.deps.memoryPressure.getMemoryPressure() !== CRITICAL) return record;
    // Under critical pressure the focused tab alone is spared. With an index of -1 none matches,
    // and all are marked.
    const tabs = record.tabs.map((tab, index) =>
      index === record.focusedTabIndex ? tab : { ...tab, isDiscarded: true },
    );
    return { ...record, tabs };
  }
}
