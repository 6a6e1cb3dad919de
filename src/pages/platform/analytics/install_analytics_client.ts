/*
 * Sets up analytics for a page from its base bootstrap and the host's services. One consent store
 * and one Sensors Data loader are made here, outside the build function, so they outlast the
 * clients that are built and disposed as the context changes. Changes that arrive from the host go
 * to updateContext, which calls build again with the new bootstrap. Braze is started on the side,
 * and the client does not wait for it.
 */
import { NEVER } from "rxjs";
import { buildSettings } from "#base/build_settings.ts";
import { memoize } from "#base/memoize.ts";
import { checkState } from "#base/preconditions.ts";
import type { RealBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { NoopAnalyticsClient } from "#services/analytics/noop_analytics_client.ts";
import type { HostPermissions } from "../host/host_permissions.ts";
import type { PageAnalyticsServices } from "./analytics_client_options.ts";
import { ContextAwareAnalyticsClient } from "./context_aware_analytics_client.ts";
import { createAnalyticsClient } from "./create_analytics_client.ts";
import { createTrackingConsentStatusStore } from "./page_consent.ts";

export interface InstallAnalyticsOptions extends PageAnalyticsServices {
  base: Pick<RealBaseBootstrap, "analyticsService" | "brazeService" | "commit" | "sensorsdataService">;
  hostPermissions?: HostPermissions;
}

/**
 * The analytics of a page that lives as long as its window. It shares the host's session, and follows the host's
 * user, experiments and consent if its bridge can open channels.
 */
export function installAnalyticsClient({
  base,
  hostPermissions,
  ...services
}: InstallAnalyticsOptions): AnalyticsClient {
  const { analyticsService: bootstrap, brazeService, commit, sensorsdataService } = base;
  // Returning this early means that no consent store is made, no SDK is loaded and no host channel
  // is opened.
  if (bootstrap.impl === "NOOP") return new NoopAnalyticsClient();
  checkState(bootstrap.impl === "PRODUCT_ANALYTICS");

  const { errorService, hostAnalytics, marketingSettings = buildSettings.marketing } = services;
  const report = (error: unknown) => errorService.errorException(error);
  const trackingConsentStatusStore = createTrackingConsentStatusStore({ ...bootstrap, hostPermissions });
  const shared = { ...services, marketingSettings, trackingConsentStatusStore };

  // A failure to load or start is reported and leaves the rest of the analytics running.
  if (brazeService) {
    import("./braze/create_braze_messaging.ts")
      .then(({ createBrazeMessaging }) => createBrazeMessaging(brazeService, shared)?.start())
      .catch(report);
  }

  // Without a service configuration this stays empty. Otherwise the import waits for the first
  // call, and memoizing lets rebuilt clients share its result.
  const getSensorsDataLoader =
    sensorsdataService &&
    memoize(async () => {
      const { SensorsDataLoader } = await import("./plugins/sensors_data/sensors_data_loader.ts");
      return SensorsDataLoader.create(
        sensorsdataService,
        marketingSettings.sensorsDataSdk,
        trackingConsentStatusStore,
      );
    });

  const client = new ContextAwareAnalyticsClient(bootstrap, {
    // This parameter shadows the outer bootstrap on purpose: a rebuild must use the changed one,
    // not the one that the page started with.
    build: (bootstrap) =>
      createAnalyticsClient({
        ...shared,
        bootstrap,
        commit,
        getSensorsDataLoader,
        useCookieSessionId: false,
      }),
    trackingConsentStatusStore,
  });
  // NEVER is the page's side of the channel, which sends nothing and does not close. If the host's
  // side ends or fails, that is reported, and the client goes on with the last context it had.
  hostAnalytics?.connectAnalyticsContext?.({}, NEVER).subscribe({
    next: (change) => client.updateContext(change),
    complete: () => report(new Error("AnalyticsContext unexpectedly disconnected.")),
    error: report,
  });
  return client;
}
