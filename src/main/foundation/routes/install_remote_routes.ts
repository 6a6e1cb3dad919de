/*
 * Sets up the routes to the web application in one of two ways. With a fixed server it returns
 * plain RemoteRoutes and no controller. With region-based routes it returns switchable routes
 * together with the controller that is given them, the stored routes settings and a way to probe
 * both regions. The caller gets the same routes object that the controller holds.
 */
import type { Logger } from "#base/logger.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { AppBootstrap } from "../bootstrap/app_bootstrap.ts";
import type { Server } from "../bootstrap/build_target.ts";
import type { DynamicConfig } from "../dynamic_config/dynamic_config.ts";
import { createServerHttpService } from "../network/server_http_service.ts";
import type { PersistedSettingsStore } from "../stores/persisted_settings_store.ts";
import { createRoutesSettingsProp, Region, serverForRegion } from "./region.ts";
import { probeRegion } from "./region_probe.ts";
import { RegionSwitchableRemoteRoutes, RemoteRoutes } from "./remote_routes.ts";
import { RemoteRoutesController } from "./remote_routes_controller.ts";
import { getServerBaseUrl } from "./server_addresses.ts";

/** There is a controller only where the user's region chooses the server. */
export function installRemoteRoutes(deps: {
  appBootstrap: AppBootstrap;
  dynamicConfig: Pick<DynamicConfig, "getDeeplinks" | "getRouteSettings">;
  errorService: Pick<ErrorService, "errorException">;
  logger: Pick<Logger, "info">;
  persistedSettingsStore: PersistedSettingsStore;
  server: Server;
}): { remoteRoutes: RemoteRoutes; remoteRoutesController?: RemoteRoutesController } {
  const { appBootstrap, dynamicConfig, errorService, logger, server } = deps;
  // The configuration is read once, here, and both kinds of routes are built from the same values.
  const options = {
    deeplinkSettings: dynamicConfig.getDeeplinks(),
    errorService,
    kivoServicesPagePort: appBootstrap.kivoServicesPagePort,
    routeSettings: dynamicConfig.getRouteSettings(),
  };
  // A fixed server needs neither probing nor stored settings, so none of the region parts are
  // created.
  if (!appBootstrap.enableRegionBasedRemoteRoutes)
    return { remoteRoutes: new RemoteRoutes({ ...options, server }) };

  const logInfo = (message: string) => logger.info(`[Routes]: ${message}`);
  // Makes a client for the region's counterpart of the configured server.
  const clientOf = (region: Region) =>
    createServerHttpService({
      baseUrl: getServerBaseUrl(serverForRegion(region, server)),
      clientAppName: appBootstrap.clientAppName,
    });
  // Gets no server, unlike the plain routes above; the configured one goes to the controller as
  // `staticServer`.
  const remoteRoutes = new RegionSwitchableRemoteRoutes(options);
  const remoteRoutesController = new RemoteRoutesController({
    errorService,
    logInfo,
    // The clients are made when a probe runs, not during installation. Each probe gets a new pair,
    // one for each region.
    probeRegion: () =>
      probeRegion({
        cnHttpService: clientOf(Region.CHINA),
        globalHttpService: clientOf(Region.GLOBAL),
        logInfo,
      }),
    remoteRoutes,
    routesSettings: createRoutesSettingsProp(deps.persistedSettingsStore),
    staticServer: server,
  });
  return { remoteRoutes, remoteRoutesController };
}
