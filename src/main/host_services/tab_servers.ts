/*
 * Assembles the table of servers behind one tab's page. The shared servers are taken over as they
 * are, except for the payment server, which is narrowed to the tab, and the others are created
 * anew on each call. Those that act on the tab get the dependencies together with its `TabView`.
 * Some entries are undefined, depending on the bootstrap settings, the routes and the app store
 * controller, and the page then lacks that service.
 */
import { shell } from "electron";
import type { Logger } from "#base/logger.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type AppStoreServerDeps, AppStoreServiceServer } from "./app/app_store_server.ts";
import { EchoServiceServer } from "./app/echo_server.ts";
import {
  ContentNotificationServiceServer,
  DemoServiceServer,
  PerformanceServiceServer,
} from "./app/tab_page_servers.ts";
import { AppViewAppHostServiceServer } from "./app_host/app_view_app_host_server.ts";
import type { BrowserFlowDeps } from "./browser_flows/browser_flows.ts";
import { ExternalAppConfigServiceServer } from "./browser_flows/external_app_config_server.ts";
import { ExternalBrowserAuthServiceServer } from "./browser_flows/external_browser_auth_server.ts";
import { HostOauthServiceServer } from "./browser_flows/host_oauth_server.ts";
import { SsoServiceServer } from "./browser_flows/sso_server.ts";
import type { DownloadFlowsDeps } from "./downloads/download_flows.ts";
import { DownloadServiceServer } from "./downloads/download_server.ts";
import { createFileDropServer } from "./files/file_drop_server.ts";
import {
  type BaseNavigationDeps,
  BaseNavigationServiceServer,
} from "./navigation/base_navigation_servers.ts";
import { AuthSuccessServiceServer } from "./session/auth_success_server.ts";
import { createSessionServer, type SessionServerDeps } from "./session/session_server.ts";
import type { SharedServiceServers } from "./shared_service_servers.ts";
import { TabViewTabManagementServiceServer } from "./tab_management/tab_view_tab_management_server.ts";

/**
 * The omitted fields are those that `createTabServers` fills in itself, such as the tab view, the
 * file downloader and the log function, so callers need not supply them.
 */
export type TabServersDeps = Omit<BaseNavigationDeps, "createTabView"> &
  Omit<BrowserFlowDeps & SessionServerDeps, "tabView"> &
  Omit<DownloadFlowsDeps, "fileDownloader" | "logInfo"> &
  Pick<AppStoreServerDeps, "microsoftUETService"> & {
    appBootstrap: AppBootstrap;
    /**
     * When undefined, the tab gets no `appStore` server.
     */
    appStoreReviewController: AppStoreServerDeps["appStoreReviewController"] | undefined;
    errorService: ErrorService;
    flags: Pick<Flags, "get">;
    logger: Logger;
    quitAndRelaunch(): void;
    remoteRoutes: RemoteRoutes;
    sharedServiceServers: SharedServiceServers;
  };

/** Everything that the page of a tab is offered. */
export function createTabServers(deps: TabServersDeps, tabView: TabView): HostServiceServers {
  const { appBootstrap, appStoreReviewController, flags, logger, remoteRoutes, sharedServiceServers } = deps;
  // Returns a log function that puts the component in front, so a text "done" from the download
  // server is logged as "[DownloadServiceServer]: done".
  const logAs = (component: string) => (text: string) => logger.info(`[${component}]: ${text}`);
  // `tabView` comes after the spread, so it is this tab's view that the servers receive.
  const ofTab = { ...deps, tabView };

  // The spread has to stay first: the `externalPayment` entry further down replaces the shared one
  // with the version for this tab, and the reverse order would undo that.
  return {
    ...sharedServiceServers,
    appHost: new AppViewAppHostServiceServer({
      ...deps,
      appView: tabView,
      logInfo: logAs("AppViewAppHostServiceServer"),
    }),
    appStore: appStoreReviewController && new AppStoreServiceServer({ ...ofTab, appStoreReviewController }),
    auth: new AuthSuccessServiceServer(ofTab),
    baseNavigation: new BaseNavigationServiceServer({
      ...ofTab,
      // A new tab is requested through the tab view and not from a tab host directly, so the page
      // needs no knowledge of which window it is in.
      createTabView: (request) => tabView.requestCreateTabView(request),
    }),
    contentNotification: new ContentNotificationServiceServer(ofTab),
    demo: appBootstrap.enableDemoMode ? new DemoServiceServer(ofTab) : undefined,
    download: new DownloadServiceServer({
      ...deps,
      enableBatchDownload: flags.get("ENABLE_BATCH_DOWNLOAD"),
      fileDownloader: tabView,
      fileManagerName: appBootstrap.fileManagerName,
      logInfo: logAs("DownloadServiceServer"),
      // The path is passed to Electron's shell, which shows the file in the system's file manager.
      showItemInFolder: (path) => shell.showItemInFolder(path),
    }),
    echo: remoteRoutes.kivoServicesPageUrl ? new EchoServiceServer() : undefined,
    externalAppConfig: new ExternalAppConfigServiceServer(ofTab),
    externalBrowserAuth: appBootstrap.enableDeepLinking
      ? new ExternalBrowserAuthServiceServer(ofTab)
      : undefined,
    externalPayment: sharedServiceServers.externalPayment.forTab(tabView),
    fileDrop: createFileDropServer(ofTab),
    hostOauth: new HostOauthServiceServer(ofTab),
    performance: new PerformanceServiceServer(ofTab),
    session: createSessionServer(ofTab),
    sso: new SsoServiceServer(ofTab),
    tabManagement: new TabViewTabManagementServiceServer(deps),
  };
}
