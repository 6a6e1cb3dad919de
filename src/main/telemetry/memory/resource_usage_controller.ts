/*
 * Listens to the system's memory pressure, records its changes in analytics, and runs a timer that
 * discards inactive tabs while the level is critical. A change first gets a correlation id, then
 * is tracked with the memory of the app's processes, and then starts or stops the timer. The
 * disposer of that timer is the one piece of changing state, and its presence means that
 * discarding is under way. The level at installation is handled like a change, so an app that
 * starts under critical pressure reacts too.
 */
import { freemem, uptime } from "node:os";
import type { App, ProcessMetric } from "electron";
import { startInterval } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { uuidV4 } from "#base/ids.ts";
import type { Logger } from "#base/logger.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { OsMemoryPressureChangedEvent } from "#services/analytics/events/memory_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { CRITICAL, type MemoryPressure, type MemoryPressureChange } from "./pressure_level.ts";
import type { TabViewMemoryReporter } from "./tab_view_memory_reporter.ts";
import { bytesToMib, kibToMib } from "./units.ts";

const URGENT_DISCARD_INTERVAL_MS = 5000;
/**
 * Types without an entry here, such as utility processes, are reported as "other".
 */
const PROCESS_TYPES: Partial<Record<ProcessMetric["type"], string>> = { Browser: "main", GPU: "gpu" };

interface Deps {
  analyticsService: AnalyticsClient;
  app: Pick<App, "getAppMetrics">;
  crossTabHostTabStore: { readonly analyticsContext: { readonly isActive: boolean } };
  errorService: ErrorService;
  logger: Logger;
  memoryPressure: MemoryPressure;
  tabHostManager: { discardOldestInactiveTab(memoryPressureCorrelationId: string): void };
  tabViewMemoryReporter: Pick<TabViewMemoryReporter, "getAllTabViewsMemoryConsumption">;
}

export function installResourceUsageController(deps: Deps): void {
  new ResourceUsageController(deps).install();
}

/** Reports each change of memory pressure, and while it is critical gives up one idle tab after another. */
class ResourceUsageController {
  /**
   * Set exactly while the interval runs. Both the start and the stop method test it, which makes
   * repeated calls harmless.
   */
  private stopDiscarding: Disposer | undefined;

  constructor(private readonly deps: Deps) {}

  install(): void {
    this.deps.memoryPressure.setListener((change) => this.onMemoryPressureChanged(change));
    // The listener hears of changes, so a level that is already critical has to be asked for once.
    // That first event has no previous level.
    reportFailure(this.deps.errorService, () => {
      if (this.isCritical) this.onMemoryPressureChanged({ current: CRITICAL });
    });
    this.log("Installed");
  }

  private get isCritical(): boolean {
    return this.deps.memoryPressure.getMemoryPressure() === CRITICAL;
  }

  private onMemoryPressureChanged(change: MemoryPressureChange): void {
    // It links the change's event to those of the tabs that are discarded because of it.
    const correlationId = uuidV4();
    reportFailure(this.deps.errorService, () => this.trackIfActive(change, correlationId));
    // This depends on the new level alone and not on whether the event was tracked, so tabs are
    // discarded even when the app is inactive.
    if (change.current === CRITICAL) this.startUrgentTabDiscarding(correlationId);
    else this.stopUrgentTabDiscarding();
  }

  private trackIfActive(
    { current, previous }: MemoryPressureChange,
    memoryPressureCorrelationId: string,
  ): void {
    const { analyticsService, app, crossTabHostTabStore, tabViewMemoryReporter } = this.deps;
    if (!crossTabHostTabStore.analyticsContext.isActive) return;
    const metrics = app.getAppMetrics();
    // Entries of type "Tab" are dropped from the raw metrics because the reporter supplies the
    // tabs itself, with their ids. Keeping both would count a tab's memory twice in the total
    // below.
    const processes = [
      ...metrics.filter(({ type }) => type !== "Tab").map(describeProcess),
      ...tabViewMemoryReporter
        .getAllTabViewsMemoryConsumption(metrics)
        .map((tab) => ({ type: "tab", ...tab })),
    ];
    // Memory figures are in MiB and both uptimes in seconds. The total adds up the listed
    // processes: 300 for main, 200 for the GPU and 500 for one tab give 1000. The app is known to
    // be active here because of the early return above.
    analyticsService.track(OsMemoryPressureChangedEvent, {
      fromType: previous,
      toType: current,
      osUptime: uptime(),
      appUptime: process.uptime(),
      freeDeviceMemory: bytesToMib(freemem()),
      totalAppMemoryUsage: processes.reduce((sum, { memoryInfo }) => sum + memoryInfo.instantUsage, 0),
      appIsActive: true,
      memoryPressureCorrelationId,
      processes,
    });
  }

  private startUrgentTabDiscarding(correlationId: string): void {
    // A second critical change in a row leaves the running interval as it is, together with the
    // correlation id it was started with.
    if (this.stopDiscarding) return;
    const { errorService, tabHostManager } = this.deps;
    const discardOne = () => {
      // The level is asked again each time: on Windows a change is noticed only some seconds later.
      if (this.isCritical) tabHostManager.discardOldestInactiveTab(correlationId);
    };
    // One tick gives up one tab at most, so the system has 5 seconds to show an effect before the
    // next tab goes.
    this.stopDiscarding = startInterval(
      () => reportFailure(errorService, discardOne),
      URGENT_DISCARD_INTERVAL_MS,
    );
    this.log("urgent tab discarding has started");
  }

  private stopUrgentTabDiscarding(): void {
    if (!this.stopDiscarding) return;
    this.stopDiscarding();
    // Without this reset the next critical change would take the discarding for still running and
    // not start it.
    this.stopDiscarding = undefined;
    this.log("urgent tab discarding has stopped");
  }

  private log(text: string): void {
    this.deps.logger.info(`[ResourceUsageController]: ${text}`);
  }
}

function describeProcess({ type, memory }: ProcessMetric) {
  return {
    type: PROCESS_TYPES[type] ?? "other",
    memoryInfo: {
      instantUsage: kibToMib(memory.workingSetSize),
      peakUsage: kibToMib(memory.peakWorkingSetSize),
    },
  };
}
