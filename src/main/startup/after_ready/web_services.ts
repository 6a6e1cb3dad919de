import { createDesktopService } from "#main/foundation/dynamic_config/desktop_service.ts";
import { createEnvService } from "#main/foundation/network/env_service.ts";
import { createServerHttpService } from "#main/foundation/network/server_http_service.ts";
import { createShortlinkService } from "#main/foundation/network/shortlink_service.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { DemoAnalyticsClient } from "#services/analytics/noop_analytics_client.ts";
import type { WithSession } from "./session.ts";

export type WithWebServices = ReturnType<typeof connectWebServices>;

/** The clients of the service's web API, and analytics, which reports through them. */
export function connectWebServices(context: WithSession) {
  const { appBootstrap, remoteRoutes } = context;

  const httpService = createServerHttpService({
    baseUrl: remoteRoutes.baseUrl,
    clientAppName: appBootstrap.clientAppName,
  });
  const desktopService = createDesktopService(httpService);
  const envService = createEnvService(httpService);
  const shortlinkService = createShortlinkService(httpService);

  const analyticsService: AnalyticsClient = new DemoAnalyticsClient();
  context.crashReporter.start({ ...context, analyticsService });

  return { ...context, analyticsService, desktopService, envService, shortlinkService };
}
