import { uuidV4 } from "#base/ids.ts";
import { getInactiveTabDiscardingTimeout } from "#main/foundation/flags/tab_discarding_timeout.ts";
import { createChromeServers } from "#main/host_services/chrome_servers.ts";
import { createTabServers } from "#main/host_services/tab_servers.ts";
import { installBasicAuthLogin } from "#main/shell/basic_auth/install_basic_auth_login.ts";
import { installDeeplinkUrlRequestHandler } from "#main/shell/events/url_request_handler.ts";
import { createTabHost } from "#main/tabs/factory/create_tab_host.ts";
import type { TabHost } from "#main/tabs/host/tab_host.ts";
import { createTabViewWithServices } from "#main/tabs/tab_view/create_tab_view.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type { TabViewArgs } from "#main/tabs/tab_view/tab_view_host.ts";
import { createAppWindow } from "#main/tabs/window/create_app_window.ts";
import type { WithServers } from "./shared_servers.ts";

/** Tells the manager how windows and tabs are made, and opens the main window. */
export function openMainWindow(context: WithServers): void {
  const { appBootstrap, crossTabHostTabManager, errorService, flags, logger } = context;

  const tabParts = {
    ...context,
    createServers: (tabView: TabView) => createTabServers(context, tabView),
  };
  const windowParts = {
    ...context,
    createAppWindow: (tabHostId: string) => createAppWindow({ ...context, tabHostId }),
    createServers: (tabHost: TabHost) => createChromeServers(context, tabHost),
    createTabViewWithServices: (args: TabViewArgs) => createTabViewWithServices(tabParts, args),
    generateTabId: uuidV4,
  };
  crossTabHostTabManager.setCreateTabHost((args) =>
    createTabHost(
      { ...windowParts, inactiveTabDiscardingTimeoutMs: getInactiveTabDiscardingTimeout(flags, logger) },
      args,
    ),
  );

  if (appBootstrap.enableBasicAuthLogin) answerPasswordChallenges(context);
  restoreThenOpenLinks(context).catch((error) => errorService.errorException(error));
}

function answerPasswordChallenges(context: WithServers): void {
  installBasicAuthLogin({
    ...context,
    baseUrl: new URL(context.remoteRoutes.baseUrl),
    getAppWindow: () => context.crossTabHostTabStore.mainTabHostWindow,
    initialPassword: process.env.BASIC_AUTH_PASSWORD,
    initialUsername: process.env.BASIC_AUTH_USERNAME,
  });
}

/** Links are held back until the saved tabs are there, so that a link to one of them opens no second. */
async function restoreThenOpenLinks(context: WithServers): Promise<void> {
  const { crossTabHostTabManager: tabHostManager, errorService } = context;
  // A window whose tabs could not be brought back can still open links.
  const mainTabHost = await tabHostManager.createMainTabHostOrRestore().catch((error) => {
    errorService.errorException(error);
    return tabHostManager.getMainTabHost();
  });
  // The user has closed the window already. Where that ends the process, no link may open another.
  if (!mainTabHost && context.appBootstrap.enableAppQuitWhenNoOpenWindow) return;
  installDeeplinkUrlRequestHandler({ ...context, tabHostManager });
  const route = mainTabHost && context.appUpdateController?.getLaunchRedirect?.();
  if (route) await tabHostManager.openDeeplink({ route });
}
