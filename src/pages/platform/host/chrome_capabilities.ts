// What the tab bar's page uses of its host, and what it cannot do without.
import { AppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import { AppUpdateService } from "#schemas/host_services/app/app_update.ts";
import { OfflineStatusService } from "#schemas/host_services/app/offline_status.ts";
import type { CapabilitiesOf } from "#schemas/host_services/capabilities/capabilities_service.ts";
import type { Capabilities } from "#schemas/host_services/declaration.ts";
import { MenuBarService } from "#schemas/host_services/desktop/menu_bar.ts";
import { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import { BaseNavigationService } from "#schemas/host_services/navigation/base_navigation.ts";
import { ExternalNavigationService } from "#schemas/host_services/navigation/external_navigation.ts";
import { HostPermissionsService } from "#schemas/host_services/other_hosts/host_permissions.ts";
import { TabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { createClient } from "#services/host_rpc/client.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import {
  checkMembers,
  MissingCapabilityError,
  MissingCapabilityMethodError,
  requireMethods,
} from "./capabilities.ts";
import type { BaseNavigationBindings } from "./navigation/base_navigation.ts";

/**
 * `as const` keeps the element types apart, from which `requireChromeCapabilities` derives the
 * type of the offer it takes. A service added here is asked for, but stays optional until its key
 * joins the list there.
 */
export const CHROME_HOST_SERVICES = [
  AnalyticsService,
  AppChromeService,
  AppUpdateService,
  BaseNavigationService,
  ExternalNavigationService,
  HostPermissionsService,
  MenuBarService,
  OfflineStatusService,
  TabManagementService,
] as const;

/**
 * The return type is left to inference on purpose of the narrowing: after `checkMembers` the five
 * keys are known to be present, and a written-out `CapabilitiesOf` type would lose that for
 * callers.
 */
export function requireChromeCapabilities(
  capabilities: CapabilitiesOf<(typeof CHROME_HOST_SERVICES)[number]>,
) {
  // Services asked for but not listed here, such as the menu bar and offline status, may be absent
  // without an error.
  const keys = ["analyticsV2", "appChrome", "baseNavigation", "externalNavigation", "tabManagement"] as const;
  checkMembers(capabilities, keys, (key) => new MissingCapabilityError(key));
  return capabilities;
}

/**
 * Builds the client first and checks it afterwards, since a method that the host doesn't offer is
 * missing from the client itself.
 */
export function requireTabManagement(
  hostRpc: HostRpcService,
  capabilities: Capabilities<typeof TabManagementService>,
) {
  // Checked from the top, so an offer without `getTabs` and `selectTabs` fails with `getTabs`.
  const methodNames = [
    "closeTab",
    "createTab",
    "getTabs",
    "focusTab",
    "selectTabs",
    "openContextMenu",
  ] as const;
  return requireMethods(
    createClient(TabManagementService, hostRpc, capabilities),
    TabManagementService.key,
    methodNames,
  );
}

/**
 * The bindings are keyed by destination, while the error should name the host's method, so a
 * missing `home` is reported as `navigateToHome`.
 */
const METHODS_BY_DESTINATION = {
  designViewer: "navigateToDesignViewer",
  editor: "navigateToEditor",
  home: "navigateToHome",
};

/**
 * Works on the result of `bindBaseNavigation`, where a destination is undefined if its call isn't
 * offered. Destinations beyond these three stay optional for the caller.
 */
export function requireBaseNavigation(bindings: BaseNavigationBindings) {
  checkMembers(
    bindings,
    ["designViewer", "editor", "home"],
    (destination) =>
      new MissingCapabilityMethodError(BaseNavigationService.key, METHODS_BY_DESTINATION[destination]),
  );
  return bindings;
}
