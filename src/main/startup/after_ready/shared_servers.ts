import type { SharedServiceServers } from "#main/host_services/shared_service_servers.ts";
import { ThemeServiceServer } from "#main/host_services/window/theme_server.ts";
import type { WithFeatures } from "./desktop_features.ts";

export type WithServers = ReturnType<typeof createSharedServers>;

/** The host services that are made once and offered to every tab. */
export function createSharedServers(context: WithFeatures) {
  const sharedServiceServers: SharedServiceServers = {
    theme: new ThemeServiceServer({ themeController: context.theme }),
  };

  return { ...context, sharedServiceServers };
}
