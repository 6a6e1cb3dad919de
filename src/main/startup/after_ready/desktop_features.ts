import { createLocalExportFileStorage } from "#main/foundation/temporary_file_storage.ts";
import { createLocalFileSavingHelper } from "#main/host_services/files/local_file_saving_helper.ts";
import { installAppMenu } from "#main/shell/menus/install_app_menu.ts";
import { installTray } from "#main/shell/tray/install_tray.ts";
import { findWindowOf } from "#main/tabs/window/find_window.ts";
import { isRtl } from "#services/i18n/locales.ts";
import type { WithTabs } from "./tabs.ts";

export type WithFeatures = ReturnType<typeof installDesktopFeatures>;

/** What the desktop adds around the tabs. */
export function installDesktopFeatures(context: WithTabs) {
  const {
    appBootstrap,
    crossTabHostTabManager: tabHostManager,
    sessionController,
    translationLocale,
  } = context;

  const { appMenu, config: appMenuConfig } = installAppMenu({
    ...context,
    isRtl: isRtl(sessionController.getLocale() || translationLocale),
  });
  const { config: trayConfig } = installTray({
    ...context,
    enableDemoMode: appBootstrap.enableDemoMode,
    tabHostManager,
  });
  const localExportTemporaryFileStorage = createLocalExportFileStorage(context);
  const localFileSavingHelper = createLocalFileSavingHelper({
    ...context,
    findWindowOf,
    localExportTemporaryFileStorage,
  });

  return {
    ...context,
    appMenu,
    appMenuConfig,
    localExportTemporaryFileStorage,
    localFileSavingHelper,
    trayConfig,
  };
}
