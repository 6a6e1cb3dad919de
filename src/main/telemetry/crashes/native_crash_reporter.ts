/*
 * Passes native crashes on to analytics. Until start brings the services, events collect in a
 * buffer; start then sends them through the same method that later events take directly.
 */
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { NativeAppCrashedEvent } from "#services/analytics/events/lifecycle_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";

interface NativeCrashEvent {
  navigationCorrelationId?: string;
  pageName?: string;
  inForeground?: boolean;
  /**
   * Milliseconds since the epoch at which the dump file was made; undefined if the dump was not
   * there when start-up listed the folders.
   */
  timestamp?: number;
}

interface Services {
  analyticsService: AnalyticsClient;
  errorService: ErrorService;
}

/** Counts crashes in analytics. The dumps of the last run are found before analytics exists, and wait here. */
export class NativeCrashReporter {
  private services: Services | undefined;
  private readonly bufferedNativeCrashEvents: NativeCrashEvent[] = [];

  start(services: Services): void {
    // The first services stay, so a later call changes nothing. They must be set before the loop,
    // or each event would go back into the buffer.
    this.services ??= services;
    for (const event of this.bufferedNativeCrashEvents.splice(0)) this.reportNativeCrashEvent(event);
  }

  reportNativeCrashEvent(event: NativeCrashEvent): void {
    if (!this.services) {
      this.bufferedNativeCrashEvents.push(event);
      return;
    }
    // Analytics knows the page name as location; the other fields keep their names.
    const { pageName, ...details } = event;
    const { analyticsService, errorService } = this.services;
    reportFailure(errorService, () =>
      analyticsService.track(NativeAppCrashedEvent, { ...details, location: pageName }),
    );
  }
}
