/*
 * Assembles the application menu from its submenus, the collaborators they need and Electron's own
 * menu functions. The submenus are created once and then asked for new templates at each rebuild,
 * when they also receive the current config. The caller gets that config to fill in, together with
 * the menu to start. Bootstrap settings and the platform decide which submenus exist and what they
 * are allowed to offer.
 */
import { writeFile } from "node:fs/promises";
import { type App, clipboard, Menu, screen, session, shell, webContents } from "electron";
import { notNull } from "#base/guards.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { FileLogger } from "#main/foundation/logger.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { RemoteRoutesController } from "#main/foundation/routes/remote_routes_controller.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import type { AppSettingsStore } from "#main/foundation/stores/app_settings.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Dialog } from "../../foundation/dialog.ts";
import type { TellOfFailedSave } from "../../foundation/failed_saves.ts";
import { collectAndShowDebugInfo } from "../diagnostics/debug_info.ts";
import { getDiagnostics } from "../diagnostics/network_diagnostics.ts";
import { NetworkDiagnosticsFlow } from "../diagnostics/network_diagnostics_flow.ts";
import type { NetworkEmulationController } from "../diagnostics/network_emulation_controller.ts";
import { PosixNetworkProbeRunner } from "../diagnostics/probes/posix_network_probe_runner.ts";
import { Win32NetworkProbeRunner } from "../diagnostics/probes/win32_network_probe_runner.ts";
import { safeOpenExternal } from "../security/safe_open_external.ts";
import { AppMenu, type SubMenu } from "./app_menu.ts";
import { AppMenuConfig } from "./app_menu_config.ts";
import { AppSubMenu } from "./submenus/app_submenu.ts";
import { DevelopSubMenu } from "./submenus/develop_submenu.ts";
import { EditSubMenu } from "./submenus/edit_submenu.ts";
import { FileSubMenu } from "./submenus/file_submenu.ts";
import { HelpSubMenu } from "./submenus/help_submenu.ts";
import { TabSubMenu } from "./submenus/tab_submenu.ts";
import { ViewSubMenu } from "./submenus/view_submenu.ts";
import { WindowSubMenu } from "./submenus/window_submenu.ts";
import { confirmAndResetAppData } from "./troubleshooting/reset_app_data.ts";
import { TroubleshootingMenu } from "./troubleshooting/troubleshooting_menu.ts";

/**
 * The fields that may be `undefined` are not optional, so a caller has to say outright that it has
 * no such collaborator. Submenus receive these by spreading, under the same names, so renaming a
 * field here affects them too.
 */
interface Collaborators {
  analyticsService: AnalyticsClient;
  app: App;
  appActionManager: AppActionManager;
  appBootstrap: AppBootstrap;
  appPersistedSettingsStore: AppSettingsStore;
  dialog: Dialog;
  errorService: ErrorService;
  flags: Flags;
  isRtl: boolean;
  logger: FileLogger;
  networkEmulationController: NetworkEmulationController | undefined;
  persistedSettingsStore: PersistedSettingsStore;
  persistedStoreController: PersistedStoreController;
  platform: Platform;
  relaunchApp: (() => void) | undefined;
  remoteRoutes: RemoteRoutes;
  remoteRoutesController: RemoteRoutesController | undefined;
  sessionController: SessionController;
  tellOfFailedSave: TellOfFailedSave;
}

/**
 * The menu starts with every command disabled. Whoever can carry one out fills in its part of `config`.
 * The menu bar appears with `appMenu.init()`.
 */
export function installAppMenu(deps: Collaborators): { config: AppMenuConfig; appMenu: AppMenu } {
  // The menu and the caller must share this one instance. Handlers written to another would never
  // reach the templates.
  const config = new AppMenuConfig();
  const appMenu = new AppMenu({
    buildMenuFromTemplate: (template) => Menu.buildFromTemplate(template),
    config,
    enableAppScopedAppMenu: deps.appBootstrap.enableAppScopedMenuBar,
    setApplicationMenu: (menu) => Menu.setApplicationMenu(menu),
    subMenus: createSubMenus(deps),
  });
  // Stops the rebuilding when the application quits. If the menu bar was never started, this does
  // nothing.
  deps.app.once("quit", () => appMenu.destroy());
  return { config, appMenu };
}

/**
 * Has to run once Electron is ready, because the default session does not exist before. The
 * feature flag for downloads is read here as well, and its value at this moment is what the File
 * submenu is given.
 */
function createSubMenus(collaborators: Collaborators): SubMenu[] {
  const { appBootstrap, flags, platform } = collaborators;
  const {
    enableAppScopedMenuBar: hasMenuBar,
    enableDemoMode,
    enableSpellCheckLanguageSelector,
  } = appBootstrap;
  // Adds the derived values to the collaborators once. Properties that follow a spread win over
  // those in it, so the entries below can add or override options for a single submenu.
  const deps = { ...collaborators, enableDemoMode, isWindows: platform.name === "win32" };
  // The order here is the order of the menus. Without a menu bar the application submenu is
  // missing, and the File and Help submenus are told to offer quitting and the about item.
  // Submenus that do not apply leave `undefined`, which the filter at the end removes.
  return [
    hasMenuBar ? new AppSubMenu({ ...deps, menuTitle: appBootstrap.endUserAppName }) : undefined,
    new FileSubMenu({
      ...deps,
      enableDownloadsMenuItem: flags.get("ENABLE_RECENT_DOWNLOADS_MANAGER"),
      enableQuitMenu: !hasMenuBar,
    }),
    new EditSubMenu({ ...deps, enableSpellCheckLanguageSelector, session: session.defaultSession }),
    new ViewSubMenu({ ...deps, enableToggleFullScreen: hasMenuBar }),
    new TabSubMenu(deps),
    appBootstrap.isDevelopmentMode
      ? new DevelopSubMenu({ ...deps, getFocusedPage: () => webContents.getFocusedWebContents() })
      : undefined,
    new WindowSubMenu(deps),
    new HelpSubMenu({
      ...deps,
      enableAboutMenu: !hasMenuBar,
      openUrlExternally: safeOpenExternal,
      troubleshootingMenu: createTroubleshootingMenu(deps),
    }),
  ].filter(notNull);
}

/**
 * Every platform but Windows gets the POSIX probes. One runner is created here and used again for
 * each diagnosis.
 */
function createTroubleshootingMenu(deps: Collaborators & { isWindows: boolean }): TroubleshootingMenu {
  const provider = deps.isWindows ? new Win32NetworkProbeRunner() : new PosixNetworkProbeRunner();
  return new TroubleshootingMenu({
    ...deps,
    // Evaluated anew at each call, so the paths are those of that moment. What is passed as the
    // downloads directory is the system's temporary one.
    collectAndShowDebugInfo: () =>
      collectAndShowDebugInfo({
        ...deps,
        downloadsDirPath: deps.app.getPath("temp"),
        // Passed as a function, so that displays attached or removed since the menu was built are
        // taken into account.
        getDisplayInfo: () => screen.getAllDisplays(),
        showItemInFolder: (path) => shell.showItemInFolder(path),
      }),
    // Binds the collaborators, so that the menu has to supply nothing but the window.
    confirmAndResetAppData: (window) => confirmAndResetAppData(deps, window),
    copyToClipboard: (text) => clipboard.writeText(text),
    networkDiagnosticsFlow: new NetworkDiagnosticsFlow({
      ...deps,
      // Ties the diagnosis to the runner chosen above, so the flow itself need not know the
      // platform.
      getDiagnostics: () => getDiagnostics({ ...deps, provider }),
      writeFile,
    }),
  });
}
