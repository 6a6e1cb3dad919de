/*
 * Assembles an application window from its parts: a chrome view with a message bus, a base window
 * to hold views, and the `AppWindow` that runs them. The bus is bound to the chrome view's page
 * and becomes the RPC channel to it. The window and that page are both registered with the action
 * manager before `AppWindow` is constructed.
 */
import { screen } from "electron";
import { createHostRpc } from "#main/bridge/host_rpc.ts";
import { ElectronMessageBus, type FrameRule } from "#main/bridge/message_buses.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import type { AppActionManager } from "../actions/app_action_manager.ts";
import { AppWindow, type AppWindowDeps } from "./app_window.ts";
import { type CreateWebContentsView, createViewWindow } from "./create_windows.ts";
import { getCustomTitleBarOptions } from "./title_bar.ts";

/** The middle of the tab bar's gradient. A tab covers the rest of it. */
const UNDRAWN_TAB_BAR_COLOR = "#214b65";

/**
 * The picked members reach `AppWindow` unchanged through the spread below. Those declared here
 * serve to build its other dependencies.
 */
export interface AppWindowFactoryDeps
  extends Pick<
    AppWindowDeps,
    | "dialog"
    | "dynamicConfig"
    | "errorService"
    | "localRoutes"
    | "platform"
    | "tabHostId"
    | "theme"
    | "translationLocale"
    | "windowControls"
  > {
  appActionManager: AppActionManager;
  createWebContentsView: CreateWebContentsView;
  flags: Pick<Flags, "get">;
  isTrustedFrame: FrameRule;
  tracerProvider: Pick<TracerProvider, "getTracer">;
}

/** Builds a hidden window. `actionSource` tells of the shortcuts and menu items that are meant for it. */
export function createAppWindow(deps: AppWindowFactoryDeps) {
  const { appActionManager, errorService, theme } = deps;
  // Throws on a platform without a custom title bar, and so comes before any view or window is
  // created.
  const customTitleBarOptions = getCustomTitleBarOptions(deps.platform.name, theme);

  // Transparent, so that the window's own background shows wherever the chrome page has drawn
  // nothing.
  const windowChromeView = deps.createWebContentsView({ backgroundColor: "transparent" });
  const messageBus = new ElectronMessageBus(windowChromeView.webContents, deps.isTrustedFrame);

  const { window: baseWindow } = createViewWindow({
    ...customTitleBarOptions.windowOptions,
    backgroundColor: theme.tabBarBackgroundColor,
    showOnCreation: false,
    windowSize: { width: 1000, height: 800 },
  });
  // Painted on the content view, which lies beneath all views added to it.
  if (!theme.mayTabBarBeLight) baseWindow.contentView.setBackgroundColor(UNDRAWN_TAB_BAR_COLOR);
  const actionSource = appActionManager.registerWindow(baseWindow);
  appActionManager.registerWebContents(baseWindow, windowChromeView.webContents);

  const appWindow = new AppWindow({
    ...deps,
    baseWindow,
    customTitleBarOptions,
    enableDownloadsManager: deps.flags.get("ENABLE_RECENT_DOWNLOADS_MANAGER"),
    screen,
    tracer: deps.tracerProvider.getTracer("desktop_app.app_window_2"),
    windowChromeRpc: createHostRpc({ errorService, messageBus }),
    windowChromeView,
  });
  return { actionSource, appWindow };
}
