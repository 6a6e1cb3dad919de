import { notNull } from "#base/guards.ts";
import { CRITICAL, type MemoryPressure } from "#main/telemetry/memory/pressure_level.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { TabHostRecord } from "../app_state/app_state.ts";
import { toWindowState } from "../app_state/window_state_record.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabHostRegistry } from "./tab_host_registry.ts";

/** Puts the tabs of a saved or closed window back on screen. */
export class WindowRestorer {
  constructor(
    private readonly deps: {
      memoryPressure: Pick<MemoryPressure, "getMemoryPressure">;
      registry: TabHostRegistry;
    },
  ) {}

  /** Where the record's focused tab does not come back, the focus stays where it is. */
  restoreInto(tabHost: TabHost, record: TabHostRecord): void {
    this.show(tabHost, this.restoreTabs(tabHost, record)[record.focusedTabIndex]);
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
    tabHost.closeWindowIfEmpty();
  }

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
    const tabs = record.tabs.map((tab, index) =>
      index === record.focusedTabIndex ? tab : { ...tab, isDiscarded: true },
    );
    return { ...record, tabs };
  }
}
