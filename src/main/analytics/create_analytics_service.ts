/*
 * Assembles an analytics client from a device context provider, an event context provider, the
 * consent store and one plugin that posts to the event service. `SessionIdProvider` keeps no state
 * of its own, so the instance made here agrees with any other one over the same session
 * controller.
 */
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { AnalyticsEventService } from "#services/analytics/analytics_event_service.ts";
import type { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import { AnalyticsEventServicePlugin } from "#services/analytics/plugins/analytics_event_service_plugin.ts";
import { ProductAnalyticsClient } from "#services/analytics/product_analytics_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import { DeviceContextProvider, type DeviceContextSources } from "./device_context_provider.ts";
import { EventContextProvider, type EventContextSources } from "./event_context_provider.ts";
import { type SessionCookie, SessionIdProvider } from "./session_id_provider.ts";

/**
 * The intersection merges the `sessionController` fields, so the one object passed in must offer
 * the device id and user agent, the current profile and the session cookie's methods.
 */
type Deps = DeviceContextSources &
  EventContextSources & {
    analyticsEventService: Pick<
      AnalyticsEventService,
      "recordAnalyticsEventV2" | "recordAnalyticsEventBatchV2" | "getTime"
    >;
    errorService: ErrorService;
    sessionController: SessionCookie;
    tracerProvider: Pick<TracerProvider, "getTracer">;
    trackingConsentStatusStore: TrackingConsentStatusStore;
  };

/** The main process's client. It has no buffer: each event is posted at once, by itself. */
export function createAnalyticsService(deps: Deps): AnalyticsClient {
  const { analyticsEventService, errorService, tracerProvider, trackingConsentStatusStore } = deps;
  const client = new ProductAnalyticsClient({
    window: { frameElement: null },
    deviceContextRetriever: new DeviceContextProvider(deps),
    eventContextRetriever: new EventContextProvider({
      ...deps,
      sessionIdProvider: new SessionIdProvider(deps),
    }),
    errorService,
    trackingConsentStatusStore,
  });
  const plugin = AnalyticsEventServicePlugin.create({
    analyticsEventService,
    errorService,
    // Runs the send within the same call instead of waiting for idle time, as Node has no
    // `requestIdleCallback`.
    idleCallback: (send) => send(),
    tracer: tracerProvider.getTracer("desktop_app.product_analytics_client"),
  });
  // The plugin is built synchronously above, so the promise handed over is already resolved.
  client.registerPlugin(Promise.resolve(plugin));
  return client;
}
