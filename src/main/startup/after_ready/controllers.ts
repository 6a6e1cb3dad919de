/*
 * Builds the controllers that exist once per process and answers the incoming context with them
 * added, so that the next stage of startup can spread it on in the same way. Most take the whole
 * context and a few values from the bootstrap or the flags. Quitting and relaunching are put
 * together here too, from one shared relauncher and the quit gate.
 */
import { protocol } from "electron";
import { startDynamicConfigController } from "#main/foundation/dynamic_config/dynamic_config_controller.ts";
import { createFlagsController } from "#main/foundation/flags/flags_controller.ts";
import { installLocalRoutes } from "#main/foundation/local_routes/local_routes.ts";
import { ShortlinkController } from "#main/foundation/network/shortlink_controller.ts";
import { installFileTransfer } from "#main/foundation/transfers/file_transfer.ts";
import { installStringTransfer } from "#main/foundation/transfers/string_transfer.ts";
import { createDownloadedFilesStore } from "#main/host_services/downloads/downloaded_files_store.ts";
import { DownloadsFolder } from "#main/host_services/downloads/downloads_folder.ts";
import { createAppStoreReviewController } from "#main/shell/store_review/app_store_review_controller.ts";
import { Relauncher } from "#main/shell/updates/relauncher.ts";
import { createInterfaceScaleManager } from "#main/tabs/appearance/interface_scale_manager.ts";
import { WindowControls } from "#main/tabs/window/title_bar.ts";
import { createMemoryPressure } from "#main/telemetry/memory/memory_pressure.ts";
import type { WithWebServices } from "./web_services.ts";

/**
 * Derived from the returned object, so a controller added there appears in this type without
 * further work.
 */
export type WithControllers = ReturnType<typeof createControllers>;

/** The process-wide controllers that tabs and windows are built on. */
export function createControllers(context: WithWebServices) {
  const { app, appBootstrap, flags, quitGate, sessionController } = context;
  const { appStoreReview, appVersion } = appBootstrap;

  startDynamicConfigController({ ...context, enableDemoMode: appBootstrap.enableDemoMode });
  const localRoutes = installLocalRoutes({
    ...context,
    enableTabDiscardingIcon: flags.get("ENABLE_TAB_DISCARDING_ICON"),
  });
  const flagsController = createFlagsController({ ...context, sessionEventSource: sessionController });

  const fileTransferController = installFileTransfer({
    ...context,
    bootstrap: appBootstrap.fileTransfer,
    protocol,
  });
  const stringTransferController = installStringTransfer({
    ...context,
    bootstrap: appBootstrap.stringTransfer,
    protocol,
  });
  // Without review settings in the bootstrap this is their falsy value, not a controller, so users
  // have to test for it.
  const appStoreReviewController =
    appStoreReview && createAppStoreReviewController({ ...context, appStoreReview, appVersion });
  const downloadController = createDownloadedFilesStore(context);
  // Passed as a function, so the path is looked up when the folder asks for it and not fixed at
  // startup.
  const downloadsFolder = new DownloadsFolder({ getDownloadsPath: () => app.getPath("downloads") });
  const interfaceScaleManager = createInterfaceScaleManager(context);
  const windowControls = new WindowControls(context);

  const quitApp = () => app.quit();
  // `isDue` and `isLeftToInstaller` live on the instance, so whoever has to agree on them must use
  // this one from the context and not make another.
  const relauncher = new Relauncher(context);
  // Undefined where relaunching is disabled, in which case `quitAndRelaunch` merely quits.
  const relaunchApp = appBootstrap.enableAppRelaunch ? () => relauncher.relaunch() : undefined;
  /** A relaunch cannot be taken back, so it waits until the quit is certain. */
  const quitAndRelaunch = () =>
    quitGate.pass(() => {
      // Electron's `relaunch` only arranges for a new instance once this one exits and does not
      // quit by itself, so the quit has to follow.
      relaunchApp?.();
      app.quit();
    });
  const shortlinkController = new ShortlinkController(context);
  const memoryPressure = createMemoryPressure({ ...context, bootstrap: appBootstrap });

  // The context comes first, so a controller made here wins over an entry of the same name.
  return {
    ...context,
    appStoreReviewController,
    downloadController,
    downloadsFolder,
    fileTransferController,
    flagsController,
    interfaceScaleManager,
    localRoutes,
    memoryPressure,
    quitAndRelaunch,
    quitApp,
    relaunchApp,
    relauncher,
    shortlinkController,
    stringTransferController,
    windowControls,
  };
}
