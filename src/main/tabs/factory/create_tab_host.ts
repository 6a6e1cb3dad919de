/*
 * Wires up one window. The app window comes first, then the tab host built on it, then the
 * services and listeners that need both, and last the tab bar's page and the first tabs. A main
 * window opens with a home tab, and with a preload shown for it if there is one; other windows
 * open with the tabs they are handed. Failures to load the tab bar or to show the preload are
 * reported and do not keep the host from being returned.
 */
import type { App } from "electron";
import { Disposables } from "#base/disposables.ts";
import type { Logger } from "#base/logger.ts";
import { checkExists } from "#base/preconditions.ts";
import { systemClock } from "#base/time/clock.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { onUserLeft } from "#main/foundation/session/user_context.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import { createTabHostSettingsProp } from "#main/foundation/stores/tab_host_settings.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import { type ActionHandlerDeps, ActionHandlers } from "../actions/action_handlers.ts";
import type { AppActionEmitter } from "../actions/app_action_manager.ts";
import type { ThemeController } from "../appearance/theme_controller.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabHostDeps } from "../host/tab_host_types.ts";
import { TabHostV1 } from "../host/tab_host_v1.ts";
import { TabHostV2 } from "../host/tab_host_v2.ts";
import type { TabHostArgs } from "../manager/tab_host_registry.ts";
import { getHomePreload, showHomePreload } from "../tab_view/home_preload.ts";
import type { AppWindow } from "../window/app_window.ts";
import type { CreateWebContentsView } from "../window/create_windows.ts";

export interface TabHostFactoryDeps
  extends ActionHandlerDeps,
    Pick<
      TabHostDeps,
      | "createTabViewWithServices"
      | "crossTabHostTabStore"
      | "generateTabId"
      | "inactiveTabDiscardingTimeoutMs"
      | "openExternal"
      | "remoteRoutes"
    > {
  app: Pick<App, "getAppMetrics">;
  appBootstrap: AppBootstrap;
  createAppWindow(tabHostId: string): { actionSource: AppActionEmitter; appWindow: AppWindow };
  /** What the window's tab bar page is offered. */
  createServers(tabHost: TabHost): HostServiceServers;
  createWebContentsView: CreateWebContentsView;
  enableTabGrouping: boolean;
  logger: Pick<Logger, "info">;
  persistedSettingsStore: PersistedSettingsStore;
  sessionController: SessionController;
  theme: ThemeController;
  translationLocale: string;
}

/** Builds and shows a window with its tabs, its tab bar's services and its action handlers. They end together. */
export function createTabHost(
  deps: TabHostFactoryDeps,
  { id, type, initialTabs = [], initialWindowState }: TabHostArgs,
): TabHost {
  const { errorService, theme } = deps;
  const { actionSource, appWindow } = deps.createAppWindow(id);
  const settings = createTabHostSettingsProp(deps.persistedSettingsStore);
  // Both versions take the same dependencies. The window's own values follow the spread, so they
  // win over a field of the same name in `deps`.
  const tabHost = new (deps.enableTabGrouping ? TabHostV2 : TabHostV1)({
    ...deps,
    appWindow,
    clock: systemClock,
    getAppMetrics: () => deps.app.getAppMetrics(),
    id,
    logInfo: (text) => deps.logger.info(`[TabHost]: ${text}`),
    tabHostPersistedSettingsStore: settings,
    type,
  });
  // Needs the finished tab host, and comes before the tab bar's page is loaded, so that the page
  // finds its services registered.
  registerHostServices(appWindow.windowChromeRpcServiceRegistry, deps.createServers(tabHost));

  // Used for the first load and again whenever a user leaves. Nobody awaits it, so it has to catch
  // its own failure.
  const loadChrome = () => {
    appWindow.loadWindowChrome().catch((error) => errorService.errorException(error));
  };
  const subscriptions = new Disposables();
  // The setting says "disable" and the method takes "enable", hence the negation: a stored true
  // turns discarding off for the tabs that are open.
  settings.setOnChangeListener(({ disableProactiveTabDiscarding }) =>
    tabHost.discarding.setEnableInactiveTabDiscarding(!disableProactiveTabDiscarding),
  );
  // Whatever can still call the tab host from outside is gathered here, the settings listener
  // included, so that one `dispose` cuts it all off.
  subscriptions.add(
    () => settings.removeOnChangeListener(),
    ...new ActionHandlers({ ...deps, tabHost }).install(actionSource),
    theme.on("updated", () => tabHost.refreshTabsUi()),
    // What was typed into the tab bar's menus stays in its page, and is not for the next user.
    onUserLeft(deps.sessionController, loadChrome),
  );
  appWindow.once("destroy", () => {
    // Before `destroy`, so that no theme change, setting or action reaches a tab host that is
    // already gone.
    subscriptions.dispose();
    tabHost.destroy();
  });

  appWindow.setStateAndShow(initialWindowState);
  loadChrome();
  // `initialTabs` counts only for the other types; a main window does not look at it.
  if (type === "main") {
    openHome(deps, tabHost);
  } else {
    // The tabs have to be in the host before one of them can be given the focus.
    tabHost.add({ tabViews: initialTabs });
    tabHost.focus.focusNthTabView(1);
  }
  return tabHost;
}

function openHome(deps: TabHostFactoryDeps, { focus, home, store }: TabHost): void {
  const { appBootstrap, errorService, sessionController } = deps;
  const { enableDemoMode } = appBootstrap;
  // Either call puts the home tab into the store before it returns; the focus call and the
  // `checkExists` below rely on that.
  if (enableDemoMode) home.createDemoHomeTabView();
  else home.createHomeTabView();
  focus.focusHomeTabView({ requestFullWindow: enableDemoMode });

  // The session's locale comes first, and the app's translation locale stands in when the session
  // has none.
  const homePreload = getHomePreload({
    enableDemoMode,
    hasAuthCredentials: sessionController.hasAuthCredentials(),
    locale: sessionController.getLocale() ?? deps.translationLocale,
  });
  if (!homePreload) return;
  // Not awaited, so the window does not wait for the preload.
  showHomePreload({
    backgroundColor: deps.theme.tabViewBackgroundColor,
    createWebContentsView: deps.createWebContentsView,
    homePreload,
    homeTabView: checkExists(store.homeTab),
  }).catch((error) => errorService.errorException(error));
}
