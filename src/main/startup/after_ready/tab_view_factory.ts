import { createTabServers, type TabServersDeps } from "#main/host_services/tab_servers.ts";
import { createTabViewWithServices, type TabViewFactoryDeps } from "../../tabs/tab_view/create_tab_view.ts";
import type { CreateTabView, TabView } from "../../tabs/tab_view/tab_view.ts";
import { createWebContentsView } from "../../tabs/window/create_windows.ts";

/** Binds what all tabs share, so that a tab host gives only what is particular to one. */
export function createTabViewFactory(
  shared: Omit<TabViewFactoryDeps, "createServers" | "createWebContentsView"> & TabServersDeps,
): CreateTabView {
  const createServers = (tabView: TabView) => createTabServers(shared, tabView);
  const deps = { ...shared, createServers, createWebContentsView };
  return (args) => createTabViewWithServices(deps, args);
}
