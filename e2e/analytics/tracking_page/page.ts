// Sets up analytics as the tab bar does, with the test in the host's place.
import { Subject } from "rxjs";
import type { buildSettings } from "#base/build_settings.ts";
import { toError } from "#base/guards.ts";
import { installAnalyticsClient } from "#pages/platform/analytics/install_analytics_client.ts";
import { installOfflineStatusStore } from "#pages/platform/http/install_offline_status_store.ts";
import { createPageHttpService } from "#pages/platform/http/page_http_service.ts";
import { RealBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { type AnalyticsContextEvent, DeviceType } from "#schemas/host_services/diagnostics/analytics.ts";
import { defineEvent } from "#services/analytics/events/definition.ts";
import { ConsoleErrorClient } from "#services/errors/console_error_client.ts";

/**
 * Wires the analytics client to a context the test can change, and returns the controls for it.
 * The error handling is set up before the client, so that errors during installation are recorded
 * too.
 */
function startTracking(baseJson: unknown, marketingSettings?: typeof buildSettings.marketing) {
  const base = RealBaseBootstrap.deserialize(baseJson);
  // A Subject does not replay: a change sent before the client subscribes is lost to it.
  const context = new Subject<AnalyticsContextEvent>();
  const errors: string[] = [];
  const errorService = new ConsoleErrorClient("tracking", console);
  // Keeps the message alone, as plain strings can be handed to the test. The void stops the
  // handler from returning the array's new length.
  errorService.addBeforeReportHandler((_, error) => void errors.push(toError(error).message));
  const offlineStatusStore = installOfflineStatusStore();
  // Rejections that nobody handles go to the same error service, so an empty list of errors covers
  // them as well.
  addEventListener("unhandledrejection", ({ reason }) => errorService.errorException(reason));

  const client = installAnalyticsClient({
    base,
    errorService,
    hostAnalytics: {
      // Hands out the same Subject at each call, so a client that connects again hears the later
      // changes.
      connectAnalyticsContext: () => context,
      getDeviceContext: async () => ({
        app: { build: "1", name: "Pelko", version: "1.0.0" },
        device: { type: DeviceType.MAC },
        network: {},
        os: { name: "macOS", version: "15.0" },
        screen: {},
      }),
    },
    httpService: createPageHttpService(base.httpService),
    marketingSettings,
    offlineStatusStore,
  });

  return {
    changeContext: (change: AnalyticsContextEvent) => context.next(change),
    // Ends the context stream for good; changeContext has no effect after it.
    disconnect: () => context.complete(),
    errors: () => errors,
    isOffline: () => offlineStatusStore.status === OfflineStatus.OFFLINE,
    /** Resolves once every plugin has the event. */
    track: (name: string, properties: object = {}) =>
      client.trackImmediate(defineEvent<object>(name), properties),
  };
}

export type StartTracking = typeof startTracking;
// The test looks the function up on window by this name, as it cannot import from the page. The
// type above is what it imports.
Object.assign(window, { startTracking });
