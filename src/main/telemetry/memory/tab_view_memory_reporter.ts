/*
 * Keeps a map of the registered tabs with their last measured memory, and compares it with fresh
 * figures at a fixed period. A change of at least the configured percentage is sent to analytics,
 * for tabs first and then for the GPU process. One snapshot of the process metrics serves a whole
 * check, so its figures belong to the same moment. The map also lets other code ask for the
 * present memory of the tabs, which leaves the stored figures untouched.
 */
import type { App, ProcessMetric } from "electron";
import { startInterval } from "#base/async/timers.ts";
import type { TabMemoryReporterSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import {
  GpuProcessMemoryChangedEvent,
  TabMemoryChangedEvent,
} from "#services/analytics/events/memory_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { kibToMib, totalWorkingSetKib } from "./units.ts";

/** All figures are in MiB, and absent for a tab without a page. */
interface MeasuredTab {
  readonly id: string;
  getMemoryUsage(metrics: readonly ProcessMetric[]): { instantUsage: number; peakUsage: number } | undefined;
  getJsMemoryUsage(): Promise<{ totalJsHeapSize: number; usedJsHeapSize: number } | undefined>;
  on(event: "destroy", listener: () => void): unknown;
}

/** Knows the memory of every tab, and reports when a tab's or the GPU process's jumps between two checks. */
export class TabViewMemoryReporter {
  /** The live tabs, each with what it used at the last check that could measure it. */
  private readonly tabs = new Map<MeasuredTab, number | undefined>();
  private previousGpuUsage: number | undefined;

  constructor(
    private readonly deps: TabMemoryReporterSettings & {
      analyticsService: AnalyticsClient;
      app: Pick<App, "getAppMetrics">;
      errorService: ErrorService;
    },
  ) {}

  /**
   * A new tab has no figure yet, so its first measured check sets the baseline and reports
   * nothing. The destroy listener keeps the map from holding on to closed tabs.
   */
  registerTabView(tab: MeasuredTab): void {
    this.tabs.set(tab, undefined);
    tab.on("destroy", () => this.tabs.delete(tab));
  }

  /**
   * Tabs that have no figures are left out of the result and do not appear as zero.
   */
  getAllTabViewsMemoryConsumption(metrics: readonly ProcessMetric[]) {
    return [...this.tabs.keys()].flatMap((tab) => {
      const memoryInfo = tab.getMemoryUsage(metrics);
      return memoryInfo ? [{ tabId: tab.id, memoryInfo }] : [];
    });
  }

  startPeriodicMemoryCheck(): void {
    const { errorService, periodicCheckTimeout } = this.deps;
    // An absent period reads as 0, which would measure without a pause.
    if (periodicCheckTimeout <= 0) return;
    // The period is handed on unconverted, so it is in milliseconds.
    startInterval(
      () => this.check().catch((error: unknown) => errorService.errorException(error)),
      periodicCheckTimeout,
    );
  }

  private async check(): Promise<void> {
    const metrics = this.deps.app.getAppMetrics();
    // The tabs are measured side by side. The GPU process follows when they are done, and is left
    // out of a check in which a tab's measurement rejects.
    await Promise.all([...this.tabs.keys()].map((tab) => this.trackMemory(tab, metrics)));
    this.trackGpuProcessMemory(metrics);
  }

  private async trackMemory(tab: MeasuredTab, metrics: readonly ProcessMetric[]): Promise<void> {
    const instantUsage = tab.getMemoryUsage(metrics)?.instantUsage;
    if (instantUsage === undefined) return;
    const previous = this.tabs.get(tab);
    // The new figure is stored before the await below. Storing it afterwards could put a tab back
    // into the map that was destroyed in the meantime. It is stored whether or not a report
    // follows, so the comparison is between neighbouring checks.
    this.tabs.set(tab, instantUsage);
    if (!this.needReportMemoryChange(previous, instantUsage)) return;

    // The heap is asked for after the threshold is passed, so tabs with steady memory are spared
    // the query. Zeros stand for a heap without an answer.
    const heap = (await tab.getJsMemoryUsage()) ?? { totalJsHeapSize: 0, usedJsHeapSize: 0 };
    this.deps.analyticsService.track(TabMemoryChangedEvent, {
      tabId: tab.id,
      instantUsage,
      ...this.describeApp(metrics),
      ...heap,
    });
  }

  private trackGpuProcessMemory(metrics: readonly ProcessMetric[]): void {
    const description = this.describeApp(metrics);
    const usage = description.gpuProcessInstantUsage;
    // While there is no GPU figure the previous one is kept, and the next figure is compared with
    // that.
    if (usage === undefined) return;
    if (this.needReportMemoryChange(this.previousGpuUsage, usage))
      this.deps.analyticsService.track(GpuProcessMemoryChangedEvent, description);
    this.previousGpuUsage = usage;
  }

  private describeApp(metrics: readonly ProcessMetric[]) {
    const gpuKib = metrics.find(({ type }) => type === "GPU")?.memory.workingSetSize;
    return {
      openTabs: [...this.tabs.keys()].map(({ id }) => id),
      gpuProcessInstantUsage: gpuKib ? kibToMib(gpuKib) : undefined,
      totalAppMemoryAllocated: kibToMib(totalWorkingSetKib(metrics)),
    };
  }

  /**
   * Growth and shrinkage count alike: from 200 to 260 MiB and from 200 to 140 are both 30 percent.
   * From a previous 0, any growth divides to Infinity and passes a finite threshold, while 0 after
   * 0 gives NaN and does not.
   */
  private needReportMemoryChange(previous: number | undefined, current: number): boolean {
    return (
      previous !== undefined &&
      (Math.abs(current - previous) / previous) * 100 >= this.deps.thresholdMemoryChangePercent
    );
  }
}
