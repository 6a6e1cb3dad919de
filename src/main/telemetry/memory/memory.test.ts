/*
 * Drives the memory telemetry with fake timers and readings that the tests set by hand. Every test
 * but the last starts from setUp, which ties one metrics list, and in it one tab, to recording
 * services. A test changes a reading first and then advances the clock, since a check sees only
 * what holds when its timer fires. What the recorders took in is compared at the end.
 */
import type { ProcessMetric } from "electron";
import { beforeEach, expect, it, vi } from "vitest";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createMemoryPressure, PollingMemoryPressure } from "./memory_pressure.ts";
import { installMemoryProfiler } from "./memory_profiler.ts";
import { installResourceUsageController } from "./resource_usage_controller.ts";
import { TabViewMemoryReporter } from "./tab_view_memory_reporter.ts";

const MIB = 1024 ** 2;

function metric(type: ProcessMetric["type"], mib: number): ProcessMetric {
  // Electron gives these sizes in KiB, so 200 MiB becomes 204800.
  const memory = { workingSetSize: mib * 1024, peakWorkingSetSize: mib * 1024 };
  return { type, memory, pid: 1, creationTime: 0, cpu: { percentCPUUsage: 0, idleWakeupsPerSecond: 0 } };
}

class Tab extends EventEmitterBase<{ destroy: [] }> {
  readonly id = "tab";
  /**
   * In MiB. With undefined, getMemoryUsage has no reading to give, as for a discarded tab.
   */
  mib: number | undefined = 100;
  getMemoryUsage = () =>
    this.mib === undefined ? undefined : { instantUsage: this.mib, peakUsage: this.mib };
  getJsMemoryUsage = async () => undefined;
}

function setUp() {
  // The total expected further down is 350: 200 for the browser, 50 for the GPU and 100 from the
  // tab itself. The 999 must not be counted.
  const metrics = [metric("Browser", 200), metric("GPU", 50), metric("Tab", 999)];
  const deps = {
    analyticsService: new RecordingAnalyticsClient(),
    app: { getAppMetrics: () => metrics, getPath: () => "/no/such/folder" },
    crossTabHostTabStore: { analyticsContext: { isActive: true }, tabHostCount: 1, tabCount: 3 },
    errorService: new RecordingErrorService(),
    logger: new RecordingLogger(),
  };
  const tabViewMemoryReporter = new TabViewMemoryReporter({
    ...deps,
    periodicCheckTimeout: 1000,
    thresholdMemoryChangePercent: 10,
  });
  const tab = new Tab();
  tabViewMemoryReporter.registerTabView(tab);
  // The metrics array is the one that getAppMetrics returns, so a test can replace or remove
  // entries while the timers run.
  return { ...deps, metrics, tab, tabViewMemoryReporter };
}

beforeEach(() => {
  vi.useFakeTimers();
  // Vitest runs a function returned from beforeEach after the test, so the real timers come back
  // even if the test fails.
  return () => void vi.useRealTimers();
});

it("discards under the id of the change that it reported, and only while memory is short", () => {
  const deps = setUp();
  // A total of 1536 MiB sets the threshold to 400, so 399 is critical from the start and 400 is
  // normal again.
  let freeMib = 399;
  const memoryPressure = new PollingMemoryPressure({
    getFreeBytes: () => freeMib * MIB,
    totalBytes: 1536 * MIB,
  });
  const discardOldestInactiveTab = vi.fn();
  installResourceUsageController({ ...deps, memoryPressure, tabHostManager: { discardOldestInactiveTab } });

  // Polling begins at critical and sees no change here, so the first expected event cannot come
  // from the listener. It has to come from the level read at installation.
  vi.advanceTimersByTime(10_000);
  freeMib = 400;
  vi.advanceTimersByTime(60_000);

  const events = deps.analyticsService.propertiesOf("os_memory_pressure_changed");
  expect(events).toMatchObject([
    { to_type: "critical", total_app_memory_usage: 350 },
    { from_type: "critical", to_type: "normal" },
  ]);
  const id = events[0]?.memory_pressure_correlation_id;
  // Both discards fall into the ten short seconds and carry the id of the first event. The minute
  // at 400 MiB adds none.
  expect(discardOldestInactiveTab.mock.calls).toEqual([[id], [id]]);
});

it("reports a tab's jumps between checks, across a discard, and not its slow drift", async () => {
  const { analyticsService, metrics, tab, tabViewMemoryReporter } = setUp();
  tabViewMemoryReporter.startPeriodicMemoryCheck();
  // Each reading is compared with the last known one. The steps to 109 and 118 are about 9 and 8
  // percent, below the threshold of 10, though together they make 18. After the gap, 59 is half of
  // 118 and is reported.
  for (const mib of [100, 109, 118, undefined, 59]) {
    tab.mib = mib;
    // The async variant also lets promises settle, which a check needs because getJsMemoryUsage is
    // asynchronous.
    await vi.advanceTimersByTimeAsync(1000);
  }
  tab.emit("destroy");
  // From 50 to 55 is exactly 10 percent, so a change that just meets the threshold counts. The
  // destroyed tab is gone from open_tabs by then.
  metrics[1] = metric("GPU", 55);
  await vi.advanceTimersByTimeAsync(1000);

  expect(analyticsService.events).toMatchObject([
    {
      name: "tab_memory_changed",
      properties: { instant_usage: 59, open_tabs: ["tab"], used_js_heap_size: 0 },
    },
    { name: "gpu_process_memory_changed", properties: { gpu_process_instant_usage: 55, open_tabs: [] } },
  ]);
});

// The band from 8 to 5 includes 5 but not 8. The last row lies inside it, but a sample rate of 0
// lets nothing through.
it.each([
  [5, 1, 1],
  [8, 1, 0],
  [6, 0, 0],
])("a main process of %i GiB, in a band sampled at %i, gives %i warnings", async (gib, sampleRate, count) => {
  const deps = setUp();
  deps.metrics[0] = metric("Browser", gib * 1024);
  const appMemorySettings = {
    buckets: [{ from: 8, to: 5, sampleRate }],
    startDelayMinutes: 5,
    periodicCheckIntervalHours: 1,
  };
  installMemoryProfiler({ ...deps, dynamicConfig: { getAppMemorySettings: () => appMemorySettings } });
  await vi.advanceTimersByTimeAsync(5 * 60_000);

  // Each check ends with one of these lines.
  await vi.waitFor(() => expect(deps.logger.lines.at(-1)).toMatch(/No significant|Data (not )?reported/), {
    timeout: 4000,
  });
  // For a count of 0 the expected list is empty, so no other message may turn up either.
  expect(deps.errorService.messages).toEqual(Array(count).fill("App memory updated"));
});

it("the profiler checks after its delay and then periodically, until a periodic check fails", async () => {
  const deps = setUp();
  const appMemorySettings = { buckets: [], startDelayMinutes: 5, periodicCheckIntervalHours: 1 };
  const checksAfter = async (minutes: number) => {
    await vi.advanceTimersByTimeAsync(minutes * 60_000);
    return deps.logger.lines.filter((line) => line.includes("Checking")).length;
  };
  installMemoryProfiler({ ...deps, dynamicConfig: { getAppMemorySettings: () => appMemorySettings } });

  // The awaits run from left to right, so the counts are taken at 4, 5 and 65 minutes: before the
  // delay ends, at its end and after one interval.
  expect([await checksAfter(4), await checksAfter(1), await checksAfter(60)]).toEqual([0, 1, 2]);
  // Emptied in place, the list has no browser process left, and the next check fails.
  deps.metrics.length = 0;
  // Of the three hours, only the check at 125 minutes adds a line. Its failure ends the series,
  // hence the single report.
  expect(await checksAfter(180)).toBe(3);
  expect(deps.errorService.reports).toHaveLength(1);
});

it("reports a memory-pressure module that does not load, and goes on as if all were normal", () => {
  const errorService = new RecordingErrorService();
  const memoryPressure = createMemoryPressure({
    app: { getAppPath: () => import.meta.dirname, getPath: () => "", isPackaged: false },
    bootstrap: { nativeModules: [{ name: "memory_pressure", path: "./absent.node" }] },
    errorService,
    platform: { name: "darwin", arch: "arm64", release: "24.0.0", totalMemoryBytes: 0 },
  });

  // The failed load is reported and the fixed level takes over, so the caller gets a usable object
  // and no exception.
  expect(memoryPressure.getMemoryPressure()).toBe("normal");
  expect(errorService.messages).toEqual([expect.stringContaining("absent.node")]);
});
