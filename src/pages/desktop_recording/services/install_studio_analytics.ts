/*
 * Builds the analytics client for a page from what its host provides. A fake host gets the console
 * client, and nothing else is set up. For a real host, the bootstrap supplies the settings for the
 * HTTP service, the offline status and the tracking consent, and the host's RPC connection carries
 * a further analytics client if the host granted one.
 */
import { createAnalyticsClient } from "#pages/platform/analytics/create_analytics_client.ts";
import { createTrackingConsentStatusStore } from "#pages/platform/analytics/page_consent.ts";
import { createFetchEngine } from "#pages/platform/http/fetch_engine.ts";
import { installOfflineStatusStore } from "#pages/platform/http/install_offline_status_store.ts";
import { createPageHttpService } from "#pages/platform/http/page_http_service.ts";
import { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { ConsoleAnalyticsClient } from "#services/analytics/console_analytics_client.ts";
import { createClient } from "#services/host_rpc/client.ts";
import type { PageContext } from "../page_context.ts";
import type { RecordingHost } from "./recording_host.ts";

/** For the pages that track what the user does. */
export function installStudioAnalytics({ errorService }: PageContext, host: RecordingHost): AnalyticsClient {
  // Returning early also narrows `host` to the real variant, the only one that has `base` and
  // `analyticsCapabilities`.
  if (host.mode === "FAKE") return new ConsoleAnalyticsClient();

  const { analyticsCapabilities, base, hostRpcService } = host;
  return createAnalyticsClient({
    bootstrap: base.analyticsService,
    commit: base.commit,
    errorService,
    hostAnalytics:
      analyticsCapabilities && createClient(AnalyticsService, hostRpcService, analyticsCapabilities),
    httpService: createPageHttpService(base.httpService, createFetchEngine()),
    offlineStatusStore: installOfflineStatusStore(base.onlineCheckUrl, base.initialOfflineStatus),
    trackingConsentStatusStore: createTrackingConsentStatusStore(base.analyticsService),
  });
}
