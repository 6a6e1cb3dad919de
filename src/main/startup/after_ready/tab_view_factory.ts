import { createTabServers, type TabServersDeps } from "#main/host_services/tab_servers.ts";
import { createTabViewWithServices, type TabViewFactoryDeps } from "../../tabs/tab_view/create_tab_view.ts";
import type { CreateTabView, TabView } from "../../tabs/tab_view/tab_view.ts";

/** Binds what all tabs share, so that a tab host gives only what is particular to one. */
export function createTabViewFactory(
  shared: Omit<TabViewFactoryDeps, "createServers"> & TabServersDeps,
): CreateTabView {
  const createServers = (tabView: TabView) => createTabServers(shared, tabView);
  const deps = { ...shared, createServers };
  return (args) => createTabViewWithServices(deps, args);
}
