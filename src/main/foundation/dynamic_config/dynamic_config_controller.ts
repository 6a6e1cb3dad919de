/*
 * Decides at launch whether the kept configuration is too old, and if so fetches a new one into
 * the store that `DynamicConfig` reads. `startDynamicConfigController` builds the controller and
 * calls `load` once, which stops there or leads to `refresh`, at once or after a delay. A failed
 * `refresh` goes through `scheduleRetry` back to `refresh` until the attempts are used up. The
 * caller gets no promise: the outcome shows only in the store, the log and the error service.
 */
import { startTimeout } from "#base/async/timers.ts";
import type { Logger } from "#base/logger.ts";
import { type Clock, systemClock } from "#base/time/clock.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import type { DesktopService } from "./desktop_service.ts";
import type { DynamicConfig } from "./dynamic_config.ts";

/**
 * One hour. A copy of exactly this age has expired.
 */
const MAX_AGE_MS = 3_600_000;
/** Keeps the request out of the way of the first window's own. */
const INITIAL_DELAY_MS = 30_000;
const RETRY_DELAY_MS = 60_000;
/**
 * Counts the first try as well, so 2 means a single retry.
 */
const MAX_ATTEMPTS = 2;

interface Collaborators {
  desktopService: Pick<DesktopService, "getDesktopConfigurations">;
  dynamicConfig: Pick<DynamicConfig, "store">;
  errorService: Pick<ErrorService, "errorException">;
}

/** Refreshes the kept configuration when it has grown old: at most once in a run, with one retry. */
export class DynamicConfigController {
  /**
   * Never reset, which is what bounds the retries of this controller.
   */
  private attempts = 0;

  constructor(
    private readonly deps: Collaborators & {
      clock: Clock;
      initialDelayMs: number;
      logInfo: (message: string) => void;
    },
  ) {}

  load(): void {
    const { clock, dynamicConfig, initialDelayMs, logInfo } = this.deps;
    // Without a timestamp the age comes out as `Infinity`, so a configuration that was never
    // fetched counts as expired.
    const ageMs = clock.now() - (dynamicConfig.store.get().lastUpdatedTimestamp ?? -Infinity);
    // A copy from the future was made while the clock was wrong, and may be of any age.
    if (ageMs >= 0 && ageMs < MAX_AGE_MS) {
      logInfo("Config has not expired.");
    } else if (initialDelayMs <= 0) {
      logInfo("Config has expired; refreshing immediately.");
      // `refresh` handles a failed request itself, so its promise can be dropped.
      void this.refresh();
    } else {
      logInfo(`Config has expired; refresh triggered in ${initialDelayMs}ms for future data read.`);
      startTimeout(() => this.refresh(), initialDelayMs);
    }
  }

  private async refresh(): Promise<void> {
    const { clock, desktopService, dynamicConfig, errorService } = this.deps;
    // Counted before the request, so that `scheduleRetry` sees the attempt that just failed: 1
    // leads to a retry, 2 to giving up.
    this.attempts++;
    try {
      // A failed request leaves the old sections and the old timestamp in place, so the next
      // launch finds the copy expired and tries again.
      const { config } = await desktopService.getDesktopConfigurations({});
      // Every section is named, so that one which the server no longer sends is cleared.
      dynamicConfig.store.set({
        appMemory: config.appMemory,
        appStoreReview: config.appStoreReview,
        deeplink: config.deeplink,
        error: config.error,
        faviconRegex: config.tab?.faviconRegex,
        lastUpdatedTimestamp: clock.now(),
        localExport: config.localExport,
        recording: config.recording,
        route: config.route,
        tabMemoryReporterSettings: config.tabMemory,
        telemetry: config.telemetry,
        theme: config.theme,
      });
    } catch (error) {
      // Being offline is not reported, but it uses up an attempt like any other failure.
      if (!(error instanceof NetworkRequestError)) errorService.errorException(error);
      this.scheduleRetry();
    }
  }

  private scheduleRetry(): void {
    if (this.attempts >= MAX_ATTEMPTS) {
      this.deps.logInfo(`Config refresh failed; giving up after ${this.attempts} attempts.`);
    } else {
      this.deps.logInfo(`Config refresh failed; retrying in ${RETRY_DELAY_MS}ms.`);
      startTimeout(() => this.refresh(), RETRY_DELAY_MS);
    }
  }
}

export function startDynamicConfigController({
  enableDemoMode,
  logger,
  ...collaborators
}: Collaborators & { enableDemoMode: boolean; logger: Pick<Logger, "info"> }): void {
  // The clock, the delay and the log function stand after the spread, so they win over properties
  // of the same name in a wider object, such as the fixture that the tests pass.
  new DynamicConfigController({
    ...collaborators,
    clock: systemClock,
    initialDelayMs: enableDemoMode ? 0 : INITIAL_DELAY_MS,
    logInfo: (message) => logger.info(`[DynamicConfigController]: ${message}`),
  }).load();
}
