/*
 * Produces the services that the page's features run on, either by connecting to the host or by
 * loading fakes, as the bootstrap's mode decides. The real path goes in strict order: offline
 * status, the RPC connection, the host's capabilities, and then one client for each service
 * offered. Nothing is returned until the connection and the capability query have both succeeded.
 */
import { Subject } from "rxjs";
import { installAnalyticsClient } from "#pages/platform/analytics/install_analytics_client.ts";
import { AppHost } from "#pages/platform/host/app_host.ts";
import { getHostCapabilities } from "#pages/platform/host/capabilities.ts";
import {
  CHROME_HOST_SERVICES,
  requireBaseNavigation,
  requireChromeCapabilities,
  requireTabManagement,
} from "#pages/platform/host/chrome_capabilities.ts";
import { HostPermissions } from "#pages/platform/host/host_permissions.ts";
import { installHostRpcClient } from "#pages/platform/host/install.ts";
import { bindBaseNavigation } from "#pages/platform/host/navigation/base_navigation.ts";
import { HostExternalNavigator } from "#pages/platform/host/navigation/host_external_navigator.ts";
import { HostNavigation } from "#pages/platform/host/navigation/host_navigation.ts";
import { createFetchEngine } from "#pages/platform/http/fetch_engine.ts";
import { installOfflineStatusStore } from "#pages/platform/http/install_offline_status_store.ts";
import { createPageHttpService } from "#pages/platform/http/page_http_service.ts";
import type { BaseBootstrap, RealBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { AppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import { AppUpdateService } from "#schemas/host_services/app/app_update.ts";
import { OfflineStatusService } from "#schemas/host_services/app/offline_status.ts";
import { MenuBarService } from "#schemas/host_services/desktop/menu_bar.ts";
import { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import { ExternalNavigationService } from "#schemas/host_services/navigation/external_navigation.ts";
import { HostPermissionsService } from "#schemas/host_services/other_hosts/host_permissions.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { createClient } from "#services/host_rpc/client.ts";
import type { ChromeServices } from "./chrome_services.ts";
import { createDesignSpecClient } from "./design_spec_client.ts";
import { createUsagesClient } from "./usages_client.ts";

export async function createChromeServices({
  baseBootstrap,
  errorService,
}: {
  baseBootstrap: BaseBootstrap;
  errorService: ErrorService;
}): Promise<ChromeServices> {
  // The comparison also narrows the type, and connectToHost needs the fields that only the real
  // bootstrap is known to have.
  if (baseBootstrap.mode === "REAL") return connectToHost(baseBootstrap, errorService);
  // Imported on demand, so a page connected to a real host does not load the fakes.
  const { createFakeChromeServices } = await import("../fakes/fake_chrome_services.ts");
  return createFakeChromeServices({ baseBootstrap, errorService });
}

/**
 * Rejects if the connection or the capability query fails, and the caller then gets no services at
 * all rather than a partial set.
 */
async function connectToHost(base: RealBaseBootstrap, errorService: ErrorService): Promise<ChromeServices> {
  const offlineStatusStore = installOfflineStatusStore(base.onlineCheckUrl, base.initialOfflineStatus);
  // Done before the first await, so the error service already has the offline status when
  // connecting to the host goes wrong.
  errorService.withOfflineStatus(offlineStatusStore);
  // Everything below needs the host from this step. The registry that comes with it is returned
  // too, because the page's own handlers are registered there later, for calls in the other
  // direction.
  const { hostRpcService: host, rpcServiceRegistry } = await installHostRpcClient({
    errorService,
    streamLibrary: Subject,
    window,
  });
  const { services } = await getHostCapabilities({ hostRpcService: host, services: CHROME_HOST_SERVICES });
  // From here on, offered holds the descriptor of each service. Those used below without a check
  // are the ones the page depends on, and those guarded with && may be missing.
  const offered = requireChromeCapabilities(services);
  const navigation = requireBaseNavigation(bindBaseNavigation(host, offered.baseNavigation));
  // One HTTP service is shared by analytics, the design spec client and the usages client.
  const httpService = createPageHttpService(base.httpService, createFetchEngine());

  // In the guarded fields a missing descriptor short-circuits, so the field stays undefined and no
  // client is made for a service the host lacks. For example, without offered.menuBar there is no
  // menuBarClient, and the menu setup is skipped.
  return {
    analyticsClient: installAnalyticsClient({
      base,
      errorService,
      hostAnalytics: createClient(AnalyticsService, host, offered.analyticsV2),
      hostPermissions:
        offered.hostPermissions &&
        new HostPermissions(createClient(HostPermissionsService, host, offered.hostPermissions)),
      httpService,
      offlineStatusStore,
    }),
    appChromeClient: createClient(AppChromeService, host, offered.appChrome),
    appHost: new AppHost(createClient(AppHostService, host, offered.appHost)),
    appUpdateClient: offered.appUpdate && createClient(AppUpdateService, host, offered.appUpdate),
    designSpecClient: createDesignSpecClient(httpService),
    errorService,
    externalNavigator: new HostExternalNavigator(
      createClient(ExternalNavigationService, host, offered.externalNavigation),
    ),
    hostNavigation: new HostNavigation({ editor: navigation.editor }),
    menuBarClient: offered.menuBar && createClient(MenuBarService, host, offered.menuBar),
    offlineStatusClient:
      offered.offlineStatus && createClient(OfflineStatusService, host, offered.offlineStatus),
    offlineStatusStore,
    rpcServiceRegistry,
    tabManagementClient: requireTabManagement(host, offered.tabManagement),
    usagesClient: createUsagesClient(httpService),
  };
}
