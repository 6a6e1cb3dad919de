/*
 * Assembles a tab from shared dependencies and a few made on the spot. One message bus goes both
 * to the RPC registry and to the tab, which is what connects the host services to the tab's page.
 * The order matters: the servers need the finished tab object, and init comes last, once services
 * and the navigation listener are in place.
 */
import type { App } from "electron";
import { uuidV4 } from "#base/ids.ts";
import { systemClock } from "#base/time/clock.ts";
import { createHostRpc } from "#main/bridge/host_rpc.ts";
import { ReplaceableWebContentsMessageBus } from "#main/bridge/message_buses.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import { TabView, type TabViewDeps } from "./tab_view.ts";
import type { TabViewArgs } from "./tab_view_host.ts";

/**
 * These are left out of what callers supply, since the factory fills them in itself.
 */
type MadeHere = "clock" | "generateUuid" | "getAppMetrics" | "replaceableWebContentsMessageBus" | "tracer";

export interface TabViewFactoryDeps extends Omit<TabViewDeps, MadeHere> {
  app: Pick<App, "getAppMetrics">;
  createServers(tabView: TabView): HostServiceServers;
  crossTabHostTabManager: { focusHomeTabView(): void };
  tracerProvider: Pick<TracerProvider, "getTracer">;
}

/** Builds a tab and its host services. The services last as long as the tab, however often its page is replaced. */
export function createTabViewWithServices(deps: TabViewFactoryDeps, args: TabViewArgs): TabView {
  const { crossTabHostTabManager, errorService, logger, remoteRoutes } = deps;
  logger.info("[createTabHostWithServices]: create variant with discarding capability");

  const messageBus = new ReplaceableWebContentsMessageBus(deps.isTrustedFrame);
  const { rpcServiceRegistry } = createHostRpc({ errorService, messageBus });
  const tabView = new TabView(
    {
      ...deps,
      clock: systemClock,
      generateUuid: uuidV4,
      // Wrapped in a function so that the method is still called on the app object.
      getAppMetrics: () => deps.app.getAppMetrics(),
      replaceableWebContentsMessageBus: messageBus,
      tracer: deps.tracerProvider.getTracer("desktop_app.tab_view"),
    },
    args,
  );
  registerHostServices(rpcServiceRegistry, deps.createServers(tabView));

  // There is one home page, and it is in the home tab.
  tabView.on("will-navigate", (event) => {
    // The home tab itself may navigate to a home address. In another tab the navigation is
    // stopped, the home tab gets the focus and this tab is asked to close.
    if (tabView.isHome || !remoteRoutes.guessIsHomeUrl(event.url)) return;
    event.preventDefault();
    crossTabHostTabManager.focusHomeTabView();
    tabView.requestClose();
  });
  return tabView.init(args);
}
