/*
 * Assembles the servers for one tab host: analytics, app updates and external navigation are taken
 * from the shared set, and the others are built here around the tab host, its window or the passed
 * dependencies. Base navigation is built first, because tab management is handed the same instance
 * that the page gets.
 */
import { Menu, screen, systemPreferences } from "electron";
import type { Platform } from "#main/foundation/platform.ts";
import type { AppMenu } from "#main/shell/menus/app_menu.ts";
import type { TabHost } from "#main/tabs/host/tab_host.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import type { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import { WindowAppHostServiceServer } from "../bridge/window_app_host_servers.ts";
import { OfflineStatusServiceServer } from "./app/offline_status_server.ts";
import {
  type BaseNavigationDeps,
  GlobalBaseNavigationServiceServer,
} from "./navigation/base_navigation_servers.ts";
import type { SharedServiceServers } from "./shared_service_servers.ts";
import {
  type TabManagementDeps,
  TabManagementServiceServer,
} from "./tab_management/tab_management_server.ts";
import { createAppChromeServer } from "./window/app_chrome_server.ts";
import { MenuBarServiceServer } from "./window/menu_bar_server.ts";

/**
 * Leaves out what createChromeServers supplies itself, such as the tab host, Electron's screen and
 * the way to create a tab view, so a caller need not pass them.
 */
export type ChromeServersDeps = Omit<BaseNavigationDeps, "createTabView"> &
  Omit<TabManagementDeps, "baseNavigationServer" | "buildMenuFromTemplate" | "screen" | "tabHost"> & {
    appMenu: AppMenu;
    offlineStatusStore: OfflineStatusStore;
    platform: Pick<Platform, "name">;
    sharedServiceServers: SharedServiceServers;
  };

/** Everything that the tab bar page of a window is offered. */
export function createChromeServers(deps: ChromeServersDeps, tabHost: TabHost): HostServiceServers {
  const { analyticsV2, appUpdate, externalNavigation } = deps.sharedServiceServers;
  const baseNavigation = new GlobalBaseNavigationServiceServer({
    ...deps,
    // Stands after the spread so that it wins over a createTabView that deps may still carry at
    // run time, which the type alone does not strip.
    createTabView: (request) => tabHost.createTabView(request),
  });

  // Where the shared set has no analyticsV2, its entry is undefined and withCatchUp is not called.
  return {
    analyticsV2: analyticsV2?.withCatchUp(),
    appChrome: createAppChromeServer({ platform: deps.platform, systemPreferences, tabHost }),
    appHost: new WindowAppHostServiceServer({ appWindow: tabHost.window }),
    appUpdate,
    baseNavigation,
    externalNavigation,
    menuBar: new MenuBarServiceServer({ appMenu: deps.appMenu, appWindow: tabHost.window }),
    offlineStatus: new OfflineStatusServiceServer(deps),
    tabManagement: new TabManagementServiceServer({
      ...deps,
      baseNavigationServer: baseNavigation,
      buildMenuFromTemplate: (template) => Menu.buildFromTemplate(template),
      screen,
      tabHost,
    }),
  };
}
