/*
 * Measures the app's memory once after a start delay and then at a fixed period, and sends a
 * warning with figures when the main process falls into a configured size range. The settings are
 * fetched once at installation, and the later checks share them. A check goes from the process
 * metrics to a matching bucket, then to the tags, and last to a random draw that decides whether
 * the warning goes out. The helpers from the units file turn KiB and bytes into the GiB that
 * buckets and tags are expressed in.
 */
import { readdir, stat } from "node:fs/promises";
import { freemem, totalmem } from "node:os";
import { join } from "node:path";
import type { App, ProcessMetric } from "electron";
import { startInterval, startTimeout } from "#base/async/timers.ts";
import type { Logger } from "#base/logger.ts";
import { checkExists } from "#base/preconditions.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { AppMemorySettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { bytesToGib, kibToGib, totalWorkingSetKib } from "./units.ts";

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

interface Deps {
  app: Pick<App, "getAppMetrics" | "getPath">;
  appMemorySettings: AppMemorySettings;
  crossTabHostTabStore: { readonly tabHostCount: number; readonly tabCount: number };
  errorService: ErrorService;
  logger: Logger;
}

/**
 * Nothing is returned to the caller, so the profiler cannot be stopped from outside and lives on
 * through its timers.
 */
export function installMemoryProfiler({
  dynamicConfig,
  ...deps
}: Omit<Deps, "appMemorySettings"> & { dynamicConfig: Pick<DynamicConfig, "getAppMemorySettings"> }): void {
  const appMemorySettings = dynamicConfig.getAppMemorySettings();
  deps.logger.info("[MemoryProfiler]: Installation.", appMemorySettings);
  new MemoryProfiler({ ...deps, appMemorySettings }).startProfiling();
}

/** Looks at the main process now and then, and sends a warning with figures when it has grown very large. */
class MemoryProfiler {
  constructor(private readonly deps: Deps) {}

  startProfiling(): void {
    const { appMemorySettings, errorService } = this.deps;
    this.log("Profiling started.");
    startTimeout(() => {
      // The periodic checks start without waiting for this one. A failure here is reported but
      // does not prevent them, unlike a failure in a periodic check.
      this.maybeReportMemoryData().catch((error: unknown) => errorService.errorException(error));
      this.startPeriodicChecks();
    }, appMemorySettings.startDelayMinutes * MINUTE_MS);
  }

  /** They end with the first one that fails. */
  private startPeriodicChecks(): void {
    const { appMemorySettings, errorService } = this.deps;
    const intervalMs = appMemorySettings.periodicCheckIntervalHours * HOUR_MS;
    // An absent period reads as 0, which would check without a pause.
    if (intervalMs <= 0) return;
    // The catch handler runs in a later microtask, when stop has already been assigned, so a
    // failing tick can end its own interval.
    const stop = startInterval(() => {
      this.maybeReportMemoryData().catch((error: unknown) => {
        stop();
        errorService.errorException(error);
      });
    }, intervalMs);
  }

  private async maybeReportMemoryData(): Promise<void> {
    const { app, appMemorySettings, errorService } = this.deps;
    this.log("Checking app memory usage...");
    const metrics = app.getAppMetrics();
    // Electron gives the main process the type "Browser". Without that entry there is no size to
    // judge, so the check fails instead of reporting nothing.
    const main = checkExists(
      metrics.find(({ type }) => type === "Browser"),
      "Expected a main process metrics to be defined, but it is not.",
    );
    const size = kibToGib(main.memory.workingSetSize);
    // The lower bound belongs to the range and the upper one does not, so neighbouring buckets can
    // share a limit: with 2 to 4 and 4 to 8, a size of 4 GiB falls into the second. Min and max
    // let a bucket be written with its limits swapped. Where buckets overlap, the first in the
    // list wins.
    const bucket = appMemorySettings.buckets.find(
      ({ from, to }) => size >= Math.min(from, to) && size < Math.max(from, to),
    );
    if (!bucket) return this.log("No significant app memory usage.");

    // The folder walks in here can be long, so they are done after a bucket has matched.
    const tags = await this.getMemoryInfo(main, metrics);
    this.log("Significant app memory usage detected.", tags);
    // Math.random() stays below 1, so a rate of 1 reports every time, a rate of 0 never does, and
    // 0.25 lets about one in four through. The figures are in the local log either way.
    if (Math.random() >= bucket.sampleRate) return this.log("Data not reported due to sampling.");
    errorService.warning("App memory updated", { tags });
    this.log("Data reported.");
  }

  private async getMemoryInfo(
    main: ProcessMetric,
    metrics: readonly ProcessMetric[],
  ): Promise<Map<string, string>> {
    const { app, crossTabHostTabStore } = this.deps;
    const node = process.memoryUsage();
    const sessionData = app.getPath("sessionData");
    // A folder that could not be listed shows as "-1.0", which keeps it apart from an empty one at
    // "0.0".
    const gib = (bytes: number | undefined) => (bytes === undefined ? -1 : bytesToGib(bytes)).toFixed(1);
    // The IndexedDB folder lies inside the session data, so its size is part of the total too. The
    // two walks run one after the other, and files may change in between.
    const tags = {
      electronMainProcessMemoryGb: kibToGib(main.memory.workingSetSize).toFixed(1),
      electronMainProcessPeakMemoryGb: kibToGib(main.memory.peakWorkingSetSize).toFixed(1),
      electronTotalAppMemoryGb: kibToGib(totalWorkingSetKib(metrics)).toFixed(1),
      electronTotalProcesses: String(metrics.length),
      filesIndexedDbGb: gib(await getDirSizeBytes(join(sessionData, "IndexedDB"))),
      filesTotalSessionDataGb: gib(await getDirSizeBytes(sessionData)),
      nodeArrayBuffersUsageGb: gib(node.arrayBuffers),
      nodeExternalUsageGb: gib(node.external),
      nodeHeapTotalGb: gib(node.heapTotal),
      nodeHeapUsageGb: gib(node.heapUsed),
      nodeRssUsageGb: gib(node.rss),
      tabHostCount: String(crossTabHostTabStore.tabHostCount),
      tabsCount: String(crossTabHostTabStore.tabCount),
      totalDeviceFreeMemoryGb: gib(freemem()),
      totalDeviceMemoryGb: gib(totalmem()),
      uptimeHours: (process.uptime() / 3600).toFixed(0),
    };
    return new Map(Object.entries(tags));
  }

  private log(text: string, ...details: unknown[]): void {
    this.deps.logger.info(`[MemoryProfiler]: ${text}`, ...details);
  }
}

/** Nothing for a folder that cannot be listed. The browser deletes files as we walk, and those count as empty. */
async function getDirSizeBytes(folder: string): Promise<number | undefined> {
  // Undefined is kept apart from 0 here, because the caller shows an unreadable folder differently
  // from an empty one.
  const names = await readdir(folder).catch(() => undefined);
  if (!names) return undefined;
  let total = 0;
  for (const name of names) {
    const path = join(folder, name);
    const status = await stat(path).catch(() => undefined);
    // A file adds its own size and a folder the sum of its content. Files of 100 and 50 bytes
    // beside a folder holding 30 give 180.
    total += (status?.isDirectory() ? await getDirSizeBytes(path) : status?.size) ?? 0;
  }
  return total;
}
