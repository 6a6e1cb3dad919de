/*
 * Makes one HTTP client for the server and builds the event, desktop, environment, privacy and
 * shortlink services on it. Analytics follows in a fixed order: the consent store needs the
 * privacy service, analytics needs the consent store and the event service, and the crash reporter
 * needs analytics. The event service, the privacy service and the consent store are not returned,
 * since they serve only as parts here.
 */
import { net, screen } from "electron";
import { createTrackingConsentStatusStore } from "#main/analytics/cookie_consent.ts";
import { createAnalyticsService } from "#main/analytics/create_analytics_service.ts";
import { installMicrosoftUETService } from "#main/analytics/microsoft_uet_client.ts";
import { createDesktopService } from "#main/foundation/dynamic_config/desktop_service.ts";
import { createEnvService } from "#main/foundation/network/env_service.ts";
import { createServerHttpService } from "#main/foundation/network/server_http_service.ts";
import { createShortlinkService } from "#main/foundation/network/shortlink_service.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { createAnalyticsEventService } from "#services/analytics/analytics_event_service.ts";
import { createPrivacyPreferenceService } from "#services/analytics/consent/privacy_preference_service.ts";
import { DemoAnalyticsClient } from "#services/analytics/noop_analytics_client.ts";
import { startHttpRequestSpan } from "#services/telemetry/interactions/http_request_span.ts";
import { createTelemetrySdk } from "#services/telemetry/interactions/telemetry_sdk.ts";
import type { WithSession } from "./session.ts";

export type WithWebServices = ReturnType<typeof connectWebServices>;

/** The clients of the service's web API, and analytics, which reports through them. */
export function connectWebServices(context: WithSession) {
  const { appBootstrap, remoteRoutes } = context;

  // It measures nothing until its `config.configure` enables it.
  const telemetrySdk = createTelemetrySdk();
  const httpService = createServerHttpService({
    baseUrl: remoteRoutes.baseUrl,
    clientAppName: appBootstrap.clientAppName,
    // Binds the SDK made above, so the HTTP client can start a span without knowing about the SDK.
    startHttpRequestSpan: (options) => startHttpRequestSpan(telemetrySdk, options),
  });
  const analyticsEventService = createAnalyticsEventService(httpService);
  const desktopService = createDesktopService(httpService);
  const envService = createEnvService(httpService);
  const privacyPreferenceService = createPrivacyPreferenceService(httpService);
  const shortlinkService = createShortlinkService(httpService);

  // Analytics and the UET client are both given this one store, so they go by the same consent
  // status.
  const trackingConsentStatusStore = createTrackingConsentStatusStore({
    ...context,
    privacyPreferenceService,
  });
  // Either way the rest of the app holds an `AnalyticsClient` and need not ask about demo mode. In
  // that mode `createAnalyticsService` is never called.
  const analyticsService: AnalyticsClient = appBootstrap.enableDemoMode
    ? new DemoAnalyticsClient()
    : createAnalyticsService({
        ...context,
        analyticsEventService,
        screen,
        trackingConsentStatusStore,
      });
  // The reporter comes with the context from an earlier stage, but can start only now that there
  // is an analytics service to give it.
  context.crashReporter.start({ ...context, analyticsService });
  // Undefined unless the bootstrap enables it, so users of the field must allow for that. The
  // fetch wrapper passes on its first argument alone, so request options given as a second one are
  // dropped.
  const microsoftUETService = appBootstrap.enableWindowsUETSDK
    ? installMicrosoftUETService({ ...context, fetch: (url) => net.fetch(url), trackingConsentStatusStore })
    : undefined;

  return {
    ...context,
    analyticsService,
    desktopService,
    envService,
    microsoftUETService,
    shortlinkService,
  };
}
