/*
 * Keeps a tab's discard count and the correlation id of its latest discard, and sends the events
 * for discards, restores and lost processes. A discard stores the id, and the restore that follows
 * reports it and clears it. The context getter hands this state out in the form that the
 * constructor takes, so that counting can go on in a later instance.
 */
import type { Clock } from "#base/time/clock.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { MobileWebviewCrashedEvent } from "#services/analytics/events/lifecycle_events.ts";
import {
  type TabAnalyticsInfo,
  TabDiscardedEvent,
  TabRestoredEvent,
} from "#services/analytics/events/tab_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { CurrentDocument } from "./page/current_document.ts";
import { findMemoryUsage, type ProcessMemory } from "./page/memory_usage.ts";
import type { TabPage } from "./page/tab_page.ts";
import type { OwningTab, TabAnalyticsContext, TabCounts } from "./tab_view_host.ts";

export interface DiscardReason {
  /** The tab was out of focus for too long, memory ran short, or its process was lost. */
  type: "proactive" | "urgent" | "process-crashed";
  /**
   * Ties a discard, and the restore after it, to one spell of memory pressure.
   */
  memoryPressureCorrelationId?: string;
}

export interface TabAnalyticsDeps {
  analyticsService: Pick<AnalyticsClient, "track" | "trackWithBuildContext">;
  clock: Clock;
  crossTabHostTabStore: TabCounts;
  errorService: Pick<ErrorService, "errorException">;
  getAppMetrics(): readonly ProcessMemory[];
}

/** Counts and reports the times that a tab loses its page and gets a new one. */
export class TabAnalytics {
  private discardCount: number;
  /**
   * Held from a discard until the next restore. A discard without an id overwrites an older one
   * with undefined.
   */
  private memoryPressureCorrelationId: string | undefined;

  constructor(
    private readonly deps: TabAnalyticsDeps & {
      document: Pick<CurrentDocument, "buildIdentity" | "correlationId">;
      tab: OwningTab;
    },
    initial: TabAnalyticsContext | undefined,
  ) {
    this.discardCount = initial?.discardCount ?? 0;
    this.memoryPressureCorrelationId = initial?.memoryPressureCorrelationId;
  }

  get context(): TabAnalyticsContext {
    return {
      discardCount: this.discardCount,
      memoryPressureCorrelationId: this.memoryPressureCorrelationId,
      pageBuildIdentity: this.deps.document.buildIdentity,
    };
  }

  get tabInfo(): TabAnalyticsInfo {
    const { crossTabHostTabStore, document, tab } = this.deps;
    const { totalTabCount, totalTabHostCount } = crossTabHostTabStore.analyticsContext;
    // The host's fields come first, so the ones below win where names coincide.
    return {
      ...tab.host.analyticsContext,
      appTabCount: totalTabCount,
      documentId: tab.documentId,
      navigationCorrelationId: document.correlationId,
      tabId: tab.id,
      windowCount: totalTabHostCount,
    };
  }

  /** Called while the page is still there to be measured. */
  recordDiscard(page: TabPage, { type, memoryPressureCorrelationId }: DiscardReason): void {
    // Raised before the event is built, so the event counts this discard too: with an initial 4,
    // the first one reports 5.
    this.discardCount++;
    this.memoryPressureCorrelationId = memoryPressureCorrelationId;
    // The caller closes the page right after this, so a failure to measure or track is reported
    // here and must not stop the discard.
    try {
      this.deps.analyticsService.track(TabDiscardedEvent, {
        discardCount: this.discardCount,
        memoryInfo: findMemoryUsage(page.contents, this.deps.getAppMetrics()),
        memoryPressureCorrelationId,
        tabInfo: this.tabInfo,
        type,
      });
    } catch (error) {
      this.deps.errorService.errorException(error);
    }
  }

  recordRestore(): void {
    const { memoryPressureCorrelationId, tabInfo } = this;
    this.deps.analyticsService.track(TabRestoredEvent, { memoryPressureCorrelationId, tabInfo });
    // Cleared after tracking, so that a later restore does not name the same spell again.
    this.memoryPressureCorrelationId = undefined;
  }

  /**
   * Runs before PageLifecycle clears the document, as its listener is registered first. Only the
   * reason "crashed" sets processCrash; another, such as "killed", gives false and is still passed
   * on in errorDetails.
   */
  recordProcessLoss(page: TabPage, reason: string): void {
    const { analyticsService, clock, document, tab } = this.deps;
    analyticsService.trackWithBuildContext(
      MobileWebviewCrashedEvent,
      {
        errorDetails: reason,
        isVisible: tab.isVisible(),
        location: tab.isHome ? "web_home" : "web_editor",
        navigationCorrelationId: document.correlationId,
        processCrash: reason === "crashed",
        timestamp: clock.now(),
        webviewCreatedAt: page.createdAt,
      },
      document.buildIdentity,
    );
  }
}
