import {
  TabClosedEvent,
  TabDiscardedEvent,
  TabFocusSwitchedEvent,
  TabOpenedEvent,
  TabReloadedEvent,
} from "#services/analytics/events/tab_events.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { TabHostDeps } from "./tab_host_types.ts";

/** Reports what happens to the tabs of one window. */
export class TabHostAnalytics {
  constructor(private readonly deps: Pick<TabHostDeps, "analyticsService" | "getAppMetrics">) {}

  /** The counts are those of now, but what the tab shows is known only once it has loaded. */
  trackOpened(tab: TabView, whenLoaded: Promise<void>): void {
    const { analyticsInfo } = tab;
    const track = () => {
      const { documentId, navigationCorrelationId } = tab;
      this.deps.analyticsService.track(TabOpenedEvent, {
        tabInfo: { ...analyticsInfo, documentId, navigationCorrelationId },
      });
    };
    whenLoaded.then(track, track);
  }

  trackFocusSwitched(previous: TabView, next: TabView): void {
    // The two names are swapped, and what reads these events relies on it.
    this.deps.analyticsService.track(TabFocusSwitchedEvent, {
      tabInfoFrom: next.analyticsInfo,
      tabInfoTo: previous.analyticsInfo,
    });
  }

  /** Measures the tab while it still has its page. Call the result once it has closed. */
  prepareClosed(tab: TabView): () => void {
    const memoryInfo = tab.getMemoryUsage(this.deps.getAppMetrics());
    return () => this.deps.analyticsService.track(TabClosedEvent, { tabInfo: tab.analyticsInfo, memoryInfo });
  }

  /** Call before the reload, which changes what is reported. */
  trackReloaded(tabs: readonly TabView[]): void {
    const metrics = this.deps.getAppMetrics();
    for (const tab of tabs) {
      this.deps.analyticsService.track(TabReloadedEvent, {
        tabInfo: tab.analyticsInfo,
        memoryInfo: tab.getMemoryUsage(metrics),
      });
    }
  }

  /** Without the counts, as the other saved tabs have yet to follow. */
  trackDiscardedAtRestore(tab: TabView): void {
    const { appTabCount, windowCount, windowTabCount, ...tabInfo } = tab.analyticsInfo;
    this.deps.analyticsService.track(TabDiscardedEvent, {
      tabInfo,
      type: "proactive",
      discardCount: tab.analyticsContext.discardCount,
    });
  }
}
