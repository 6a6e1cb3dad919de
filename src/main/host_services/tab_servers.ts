import type { Logger } from "#base/logger.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { AppViewAppHostServiceServer } from "./app_host/app_view_app_host_server.ts";
import { createFileDropServer } from "./files/file_drop_server.ts";
import {
  type BaseNavigationDeps,
  BaseNavigationServiceServer,
} from "./navigation/base_navigation_servers.ts";
import type { SharedServiceServers } from "./shared_service_servers.ts";
import { TabViewTabManagementServiceServer } from "./tab_management/tab_view_tab_management_server.ts";

export interface TabServersDeps extends Omit<BaseNavigationDeps, "createTabView"> {
  errorService: ErrorService;
  logger: Logger;
  quitApp(): void;
  relaunchApp?(): void;
  remoteRoutes: RemoteRoutes;
  sharedServiceServers: SharedServiceServers;
}

/** Everything that the page of a tab is offered. */
export function createTabServers(deps: TabServersDeps, tabView: TabView): HostServiceServers {
  const { errorService, logger, quitApp, relaunchApp, sharedServiceServers } = deps;
  const logAs = (component: string) => (text: string) => logger.info(`[${component}]: ${text}`);

  return {
    ...sharedServiceServers,
    appHost: new AppViewAppHostServiceServer({
      appView: tabView,
      errorService,
      logInfo: logAs("AppViewAppHostServiceServer"),
      quitApp,
      relaunchApp,
    }),
    fileDrop: createFileDropServer({ ...deps, tabView }),
    baseNavigation: new BaseNavigationServiceServer({
      ...deps,
      createTabView: (request) => tabView.requestCreateTabView(request),
      tabView,
    }),
    tabManagement: new TabViewTabManagementServiceServer(deps),
  };
}
