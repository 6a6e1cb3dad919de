import { uuidV4 } from "#base/ids.ts";
import { getInactiveTabDiscardingTimeout } from "#main/foundation/flags/tab_discarding_timeout.ts";
import { createChromeServers } from "#main/host_services/chrome_servers.ts";
import { createTabHost } from "#main/tabs/factory/create_tab_host.ts";
import type { TabHost } from "#main/tabs/host/tab_host.ts";
import { createTabViewFactory } from "#main/tabs/tab_view/tab_view_factory.ts";
import { createAppWindow } from "#main/tabs/window/create_app_window.ts";
import { createWebContentsView } from "#main/tabs/window/create_windows.ts";
import type { WithServers } from "./shared_servers.ts";

/** Tells the manager how windows and tabs are made, and opens the main window. */
export function openMainWindow(context: WithServers): void {
  const { crossTabHostTabManager, errorService, flags, logger } = context;

  const windowParts = {
    ...context,
    createAppWindow: (tabHostId: string) => createAppWindow({ ...context, tabHostId }),
    createServers: (tabHost: TabHost) => createChromeServers(context, tabHost),
    createTabViewImpl: createTabViewFactory(context),
    createWebContentsView,
    generateTabId: uuidV4,
  };
  crossTabHostTabManager.setCreateTabHost((args) =>
    createTabHost(
      { ...windowParts, inactiveTabDiscardingTimeoutMs: getInactiveTabDiscardingTimeout(flags, logger) },
      args,
    ),
  );

  crossTabHostTabManager.createMainTabHostOrRestore().catch((error) => errorService.errorException(error));
}
