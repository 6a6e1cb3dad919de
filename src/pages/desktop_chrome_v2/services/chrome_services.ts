/*
 * Declares the set of clients and stores that is built once at startup and handed to the features.
 * Real and fake services both have to satisfy it, so features need not know which they run on.
 * Several members are narrowed to the methods in use, which keeps a substitute small.
 */
import type { AppHost } from "#pages/platform/host/app_host.ts";
import type { requireTabManagement } from "#pages/platform/host/chrome_capabilities.ts";
import type { HostExternalNavigator } from "#pages/platform/host/navigation/host_external_navigator.ts";
import type { HostNavigation } from "#pages/platform/host/navigation/host_navigation.ts";
import type { AppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import type { AppUpdateService } from "#schemas/host_services/app/app_update.ts";
import type { OfflineStatusService } from "#schemas/host_services/app/offline_status.ts";
import type { MenuBarService } from "#schemas/host_services/desktop/menu_bar.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { RpcServiceRegistry } from "#services/host_rpc/peer/registry.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import type { DesignSpecClient } from "./design_spec_client.ts";
import type { UsagesClient } from "./usages_client.ts";

/**
 * Taken from the function's return type, so the two cannot drift apart. The import is type-only
 * and adds nothing at run time.
 */
export type TabManagementClient = ReturnType<typeof requireTabManagement>;

/** Everything outside the page that its features use. An optional client is absent unless the host offers it. */
export interface ChromeServices {
  readonly analyticsClient: AnalyticsClient;
  readonly appChromeClient: Client<typeof AppChromeService>;
  readonly appHost: Pick<AppHost, "broadcastRenderComplete">;
  /**
   * Check an optional client before setting up its feature; when it is undefined, that feature is
   * left out.
   */
  readonly appUpdateClient?: Client<typeof AppUpdateService>;
  readonly designSpecClient: DesignSpecClient;
  readonly errorService: ErrorService;
  readonly externalNavigator: Pick<HostExternalNavigator, "navigateToExternalUri">;
  readonly hostNavigation: Pick<HostNavigation, "createDesignAction" | "navigateToCreateDesign">;
  readonly menuBarClient?: Client<typeof MenuBarService>;
  readonly offlineStatusClient?: Client<typeof OfflineStatusService>;
  /**
   * Present even when offlineStatusClient is not: the store is where the page reads the status,
   * and the client is how it passes the status on to the host.
   */
  readonly offlineStatusStore: OfflineStatusSource;
  readonly rpcServiceRegistry: RpcServiceRegistry;
  readonly tabManagementClient: TabManagementClient;
  readonly usagesClient: UsagesClient;
}
