/*
 * Builds one set of host services from the feature context and returns it inside that context,
 * beside a navigation server that stays out of the set. The recording and local export entries can
 * be undefined, which is how a service is left out. The servers themselves are made at once.
 * Payment windows, render windows and tab views are left to callbacks.
 */
import { screen } from "electron";
import { checkExists } from "#base/preconditions.ts";
import { createAnalyticsServiceServer } from "#main/analytics/analytics_service_server.ts";
import { createAppSettingsServer } from "#main/host_services/app/app_settings_server.ts";
import { HostFlagsServiceServer } from "#main/host_services/app/host_flags_server.ts";
import { LocalExportServiceServer } from "#main/host_services/export/local_export_server.ts";
import { RenderWindow } from "#main/host_services/export/render_window.ts";
import { GlobalBaseNavigationServiceServer } from "#main/host_services/navigation/base_navigation_servers.ts";
import { ExternalNavigationServiceServer } from "#main/host_services/navigation/external_navigation_server.ts";
import { ExternalPaymentServiceServer } from "#main/host_services/payment/external_payment_server.ts";
import { ExternalPaymentWindow } from "#main/host_services/payment/external_payment_window.ts";
import type { SharedServiceServers } from "#main/host_services/shared_service_servers.ts";
import { ThemeServiceServer } from "#main/host_services/window/theme_server.ts";
import { WindowManagementServiceServer } from "#main/host_services/window/window_management_server.ts";
import { RecordingServiceServer } from "#main/recording/servers/recording_service_server.ts";
import type { WithFeatures } from "./desktop_features.ts";

export type WithServers = ReturnType<typeof createSharedServers>;

/** The host services that are made once and offered to every tab. */
export function createSharedServers(context: WithFeatures) {
  // The declared type holds this object to the agreed names, so a mistyped key does not compile.
  const sharedServiceServers: SharedServiceServers = {
    analyticsV2: createAnalyticsServiceServer({ ...context, screen }),
    appSettings: createAppSettingsServer(context),
    appUpdate: context.appUpdateController,
    externalNavigation: new ExternalNavigationServiceServer(context),
    externalPayment: createExternalPaymentServer(context),
    hostFlags: new HostFlagsServiceServer(),
    localExport: createLocalExportServer(context),
    recording:
      context.recordingController && new RecordingServiceServer({ controller: context.recordingController }),
    theme: new ThemeServiceServer({ themeController: context.theme }),
    windowManagement: new WindowManagementServiceServer(context),
  };

  // No page is offered this one: other servers navigate through it.
  const globalBaseNavigationServer = new GlobalBaseNavigationServiceServer({
    ...context,
    // The main tab host is looked up on each call. It cannot be read while this server is built,
    // because `openMainWindow`, which opens the main window, takes the result of this function as
    // its input.
    createTabView: (request) => context.crossTabHostTabStore.mainTabHost.createTabView(request),
  });

  return { ...context, globalBaseNavigationServer, sharedServiceServers };
}

function createExternalPaymentServer(context: WithFeatures): ExternalPaymentServiceServer {
  return new ExternalPaymentServiceServer({
    createWindow(options) {
      // The parent is looked up when a payment window is wanted, so it is the main window of that
      // moment and not one remembered from startup.
      const parentWindow = checkExists(context.crossTabHostTabStore.mainTabHostWindow);
      return new ExternalPaymentWindow({ ...context, parentWindow }, options);
    },
    sessionController: context.sessionController,
  });
}

function createLocalExportServer(context: WithFeatures): LocalExportServiceServer | undefined {
  const { appBootstrap, flags, hostRpcBootstrap, isTrustedFrame, logger } = context;
  // The flag decides, except on the integration-test channel, where export is there whatever the
  // flag says. With the flag off, "integration-test" still gets a server and any other channel
  // gets undefined.
  if (appBootstrap.distributionChannel !== "integration-test" && !flags.get("ENABLE_LOCAL_EXPORT"))
    return undefined;
  return new LocalExportServiceServer({
    ...context,
    // Each call makes a new window. It is given these few parts and not the whole context, and
    // `preloadFileName` from the host rpc settings wins over a field of that name in the
    // bootstrap, since it is spread later.
    createRenderWindow: () =>
      new RenderWindow({ ...appBootstrap, ...hostRpcBootstrap, isTrustedFrame, logger }),
  });
}
