import {
  type TabAnalyticsInfo,
  TabClosedEvent,
  TabDiscardedEvent,
  TabFocusSwitchedEvent,
  TabOpenedEvent,
  TabReloadedEvent,
} from "#services/analytics/events/tab_events.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabHostDeps } from "./tab_host_types.ts";
import type { TabStore } from "./tab_store.ts";

/** Reports what happens to the tabs of one window. */
export class TabHostAnalytics {
  constructor(
    private readonly deps: Pick<
      TabHostDeps,
      "analyticsService" | "crossTabHostTabStore" | "getAppMetrics" | "id" | "type"
    > & { store: TabStore },
  ) {}

  /** The counts are those of now, but what the tab shows is known only once it has loaded. */
  trackOpened(tab: TabView, whenLoaded: Promise<void>): void {
    const counts = this.getCounts();
    const track = () =>
      this.deps.analyticsService.track(TabOpenedEvent, { tabInfo: { ...this.identify(tab), ...counts } });
    whenLoaded.then(track, track);
  }

  trackFocusSwitched(previous: TabView, next: TabView): void {
    // The two names are swapped, and what reads these events relies on it.
    this.deps.analyticsService.track(TabFocusSwitchedEvent, {
      tabInfoFrom: this.describe(next),
      tabInfoTo: this.describe(previous),
    });
  }

  /** Measures the tab while it still has its page. Call the result once it has closed. */
  prepareClosed(tab: TabView): (how: { withWindow: boolean }) => void {
    const memoryInfo = tab.getMemoryUsage(this.deps.getAppMetrics());
    const identity = this.identify(tab);
    return ({ withWindow }) => {
      const tabInfo = { ...identity, ...this.getCounts(), ...(withWindow && { windowTabCount: 0 }) };
      this.deps.analyticsService.track(TabClosedEvent, { tabInfo, memoryInfo });
    };
  }

  /** Call before the reload, which changes what is reported. */
  trackReloaded(tabs: readonly TabView[]): void {
    const metrics = this.deps.getAppMetrics();
    for (const tab of tabs) {
      this.deps.analyticsService.track(TabReloadedEvent, {
        tabInfo: this.describe(tab),
        memoryInfo: tab.getMemoryUsage(metrics),
      });
    }
  }

  trackDiscardedAtRestore(tab: TabView): void {
    this.deps.analyticsService.track(TabDiscardedEvent, {
      tabInfo: this.identify(tab),
      type: "proactive",
      discardCount: tab.analyticsContext.discardCount,
    });
  }

  private describe(tab: TabView): TabAnalyticsInfo {
    return { ...this.identify(tab), ...this.getCounts() };
  }

  private identify(tab: TabView): TabAnalyticsInfo {
    return {
      tabId: tab.id,
      windowId: this.deps.id,
      documentId: tab.documentId,
      isPrimaryWindow: this.deps.type === "main",
      navigationCorrelationId: tab.navigationCorrelationId,
    };
  }

  private getCounts(): TabAnalyticsInfo {
    const { crossTabHostTabStore, store } = this.deps;
    return {
      appTabCount: crossTabHostTabStore.tabCount,
      windowTabCount: store.allSingleTabs.length,
      windowCount: crossTabHostTabStore.tabHostCount,
    };
  }
}
