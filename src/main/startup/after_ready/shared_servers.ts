import { screen } from "electron";
import { createAnalyticsServiceServer } from "#main/analytics/analytics_service_server.ts";
import { platform } from "#main/foundation/platform.ts";
import { GlobalBaseNavigationServiceServer } from "#main/host_services/navigation/base_navigation_servers.ts";
import type { SharedServiceServers } from "#main/host_services/shared_service_servers.ts";
import { ThemeServiceServer } from "#main/host_services/window/theme_server.ts";
import { RecordingServiceServer } from "#main/recording/servers/recording_service_server.ts";
import type { WithFeatures } from "./desktop_features.ts";

export type WithServers = ReturnType<typeof createSharedServers>;

/** The host services that are made once and offered to every tab. */
export function createSharedServers(context: WithFeatures) {
  const sharedServiceServers: SharedServiceServers = {
    analyticsV2: createAnalyticsServiceServer({ ...context, platform, screen }),
    appUpdate: context.appUpdateController,
    recording:
      context.recordingController && new RecordingServiceServer({ controller: context.recordingController }),
    theme: new ThemeServiceServer({ themeController: context.theme }),
  };

  // No page is offered this one: other servers navigate through it.
  const globalBaseNavigationServer = new GlobalBaseNavigationServiceServer({
    ...context,
    createTabView: (request) => context.crossTabHostTabStore.mainTabHost.createTabView(request),
  });

  return { ...context, globalBaseNavigationServer, sharedServiceServers };
}
