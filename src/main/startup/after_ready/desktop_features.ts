/*
 * Adds the menu, recording, updater and memory reporter to the context of the tabs. The order
 * matters: recording needs the menu's configuration and the tray's, and the updater asks recording
 * whether the studio is open. The tray itself waits for `showMenuBarAndTray`, which takes the
 * context returned here.
 */
import { createLocalExportFileStorage } from "#main/foundation/temporary_file_storage.ts";
import { createLocalFileSavingHelper } from "#main/host_services/files/local_file_saving_helper.ts";
import { installAppMenu } from "#main/shell/menus/install_app_menu.ts";
import { installTray } from "#main/shell/tray/install_tray.ts";
import { TrayConfig } from "#main/shell/tray/tray_config.ts";
import { installAppUpdater } from "#main/shell/updates/install_app_updater.ts";
import { TabViewMemoryReporter } from "#main/telemetry/memory/tab_view_memory_reporter.ts";
import { isRtl } from "#services/i18n/locales.ts";
import { setUpRecording } from "./recording.ts";
import type { WithTabs } from "./tabs.ts";

export type WithFeatures = ReturnType<typeof installDesktopFeatures>;

/** What the desktop adds around the tabs. */
export function installDesktopFeatures(context: WithTabs) {
  const { sessionController, translationLocale } = context;

  // The session's locale decides the direction. If it is missing or empty, the locale of the
  // loaded translations does.
  const { appMenu, config: appMenuConfig } = installAppMenu({
    ...context,
    isRtl: isRtl(sessionController.getLocale() || translationLocale),
  });
  // Recording and, later, the tray get this same object, so a second one would cut the link
  // between them.
  const trayConfig = new TrayConfig();
  const localExportTemporaryFileStorage = createLocalExportFileStorage(context);
  const localFileSavingHelper = createLocalFileSavingHelper({
    ...context,
    localExportTemporaryFileStorage,
  });
  const recordingController = setUpRecording({ ...context, appMenuConfig, trayConfig });
  const { appUpdater } = context.appBootstrap;
  // Without an updater in the bootstrap nothing is installed and the controller is undefined.
  const appUpdateController =
    appUpdater &&
    installAppUpdater({
      ...context,
      appUpdater,
      // A function, because the main window may not exist yet and the updater has to see the
      // current one.
      getAppWindow: () => context.crossTabHostTabStore.mainTabHostWindow,
      // Where there is no recording controller, the studio counts as closed, so updates are not
      // held back.
      isStudioOpen: () => recordingController?.isStudioOpen ?? false,
    });
  const tabViewMemoryReporter = createTabMemoryReporter(context);

  return {
    ...context,
    appMenu,
    appMenuConfig,
    appUpdateController,
    localExportTemporaryFileStorage,
    localFileSavingHelper,
    recordingController,
    tabViewMemoryReporter,
    trayConfig,
  };
}

/** They take a while to build, so they come after the first window. */
export function showMenuBarAndTray(context: WithFeatures): void {
  const { appBootstrap, appMenu, crossTabHostTabManager: tabHostManager, trayConfig: config } = context;
  appMenu.init();
  installTray({ ...context, config, enableDemoMode: appBootstrap.enableDemoMode, tabHostManager });
}

/** There is none until the server has sent its settings. */
function createTabMemoryReporter(context: WithTabs): TabViewMemoryReporter | undefined {
  const settings = context.dynamicConfig.getTabMemoryReporterSettings();
  const reporter = settings && new TabViewMemoryReporter({ ...context, ...settings });
  // The flag governs only the periodic check. The reporter is returned either way, and
  // `startBackgroundWork` installs the resource usage controller whenever there is one.
  if (context.flags.get("ENABLE_TAB_MEMORY_CHANGED_ANALYTICS_EVENT")) reporter?.startPeriodicMemoryCheck();
  return reporter;
}
