/*
 * Starts one of two updaters, picked by the bootstrap's `type`. The manual one is only set polling
 * and gives the caller nothing back. The automatic one is shaped by a generation, chosen from the
 * flags, which settles whether there is a release channel, how strict the signature check may be,
 * and who controls the installation. `createController` then turns that control into what pages
 * may call, so an undefined answer can mean a manual updater, no feed, an old macOS or a dialog
 * that does the asking. Both polls run unawaited, and their failures go to the error service.
 */
import type { App } from "electron";
import { lte } from "semver";
import type { Logger } from "#base/logger.ts";
import { systemClock } from "#base/time/clock.ts";
import type { AppBootstrap, AppUpdaterBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { DesktopService } from "#main/foundation/dynamic_config/desktop_service.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { QuitGate } from "#main/shell/events/quit_gate.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { AppUpdateController } from "./app_update_controller.ts";
import { AutomaticAppUpdater } from "./automatic/automatic_app_updater.ts";
import { showConfirmInstallUpdateDialog } from "./automatic/confirm_install_dialog.ts";
import { ElectronUpdateClient } from "./automatic/electron_update_client.ts";
import { chooseGeneration, type Generation } from "./automatic/generations.ts";
import { LaunchRedirectStore } from "./automatic/launch_redirect.ts";
import { fetchUrgency } from "./automatic/urgency.ts";
import { ManualAppUpdater } from "./manual_app_updater.ts";
import type { Relauncher } from "./relauncher.ts";
import { verifyWindowsUpdateSignature } from "./signature/verify_windows_update_signature.ts";

/** The kernel of the last macOS that newer versions of the application do not run on. */
const LAST_UNSUPPORTED_MAC_RELEASE = "21.6.0";

/**
 * `app`, `desktopService`, `openExternal` and `relauncher` are not read by name here. They reach
 * the updaters, the client and the urgency check through `...deps`, so a field that looks idle may
 * still be needed there.
 */
interface Deps {
  app: Pick<App, "once">;
  appBootstrap: Pick<
    AppBootstrap,
    "appVersion" | "companyName" | "enableWindowsAppUpdateVerification" | "updateFeedUrl"
  >;
  appUpdater: AppUpdaterBootstrap;
  desktopService: Pick<DesktopService, "getDesktopConfigurations">;
  errorService: ErrorService;
  flags: Pick<Flags, "get">;
  getAppWindow(): AppWindow | undefined;
  isStudioOpen(): boolean;
  logger: Logger;
  openExternal(url: string): Promise<void>;
  persistedStoreController: PersistedStoreController;
  platform: Pick<Platform, "name" | "release">;
  quitGate: Pick<QuitGate, "pass">;
  relauncher: Relauncher;
  remoteRoutes: Pick<RemoteRoutes, "getDeeplinkRoute">;
}

/** Starts the updater that suits this installation, and answers its controller if pages may have one. */
export function installAppUpdater(deps: Deps): AppUpdateController | undefined {
  const { appBootstrap, appUpdater, errorService, getAppWindow, logger } = deps;
  if (appUpdater.type === "AUTOMATIC") return installAutomaticUpdater(deps);

  logger.info(`Install Manual App Updater for ${appUpdater.distributionChannel}`);
  // The poll's promise never resolves, so awaiting it would hold up the caller for good.
  // `appUpdater` is spread after `deps`, so its fields win where names coincide.
  new ManualAppUpdater({
    ...deps,
    ...appUpdater,
    currentAppVersion: appBootstrap.appVersion,
    getMainAppWindow: getAppWindow,
    logInfo: (text) => logger.info(`[ManualAppUpdater]: ${text}`),
  })
    .pollForAppUpdatesAndNotify()
    .catch((error: unknown) => errorService.errorException(error));
  return undefined;
}

function installAutomaticUpdater(deps: Deps): AppUpdateController | undefined {
  const { appBootstrap, errorService, flags, getAppWindow, isStudioOpen, logger, quitGate } = deps;
  const { appVersion, updateFeedUrl: feedUrl } = appBootstrap;
  // An empty URL counts as none: nothing is built and nothing polls.
  if (!feedUrl) return undefined;

  const generation = chooseGeneration(flags);
  logger.info(`Install Automatic App Updater ${generation.name}`);
  let releaseChannel: string | undefined;
  // Other generations skip the macOS check as well, and their client gets an undefined channel.
  if (generation.hasReleaseChannel) {
    // The flag lets an old macOS update after all. It is read only once the system has proved to
    // be too old.
    if (isUnsupportedMacOs(deps) && !flags.get("ENABLE_APP_UPDATER_ON_UNSUPPORTED_MAC")) {
      logger.info("Unsupported macOS version detected, auto update disabled.");
      return undefined;
    }
    releaseChannel = flags.get("ENABLE_APP_UPDATER_USE_BETA_CHANNEL") ? "beta" : "latest";
    logger.info(`Auto updater release channel: ${releaseChannel}.`);
  }

  const updater = new AutomaticAppUpdater({
    appVersion,
    client: new ElectronUpdateClient({ ...deps, feedUrl, releaseChannel }),
    errorService,
    generation,
    logger,
    // The inner name is the imported function, not this property, so the call does not recurse.
    fetchUrgency: () => fetchUrgency({ ...deps, appVersion }, generation),
    // The window is looked up at each call, because it may come or go after the updater has been
    // built.
    hasMainWindow: () => getAppWindow() !== undefined,
    isStudioOpen,
    quitGate,
    confirmInstall:
      generation.control === "dialog"
        ? (options) => showConfirmInstallUpdateDialog(getAppWindow(), options)
        : undefined,
    verifyAppUpdate: createVerifier(deps, generation),
  });
  updater.pollForAppUpdatesAndNotify().catch((error: unknown) => errorService.errorException(error));
  return createController(deps, generation, updater);
}

function isUnsupportedMacOs({ errorService, platform }: Deps): boolean {
  try {
    // The name has to be tested first, since other systems number their releases differently:
    // Windows 10.0.19045 is also below 21.6.0 and would pass for an old Mac. On macOS, 21.6.0
    // itself is still unsupported and 22.0.0 is not.
    return platform.name === "darwin" && lte(platform.release, LAST_UNSUPPORTED_MAC_RELEASE);
  } catch (error) {
    // semver throws on a release that it cannot parse. Such a system counts as supported, so the
    // updater is still installed.
    errorService.errorException(error);
    return false;
  }
}

function createVerifier({ appBootstrap, errorService, flags, logger }: Deps, generation: Generation) {
  if (!appBootstrap.enableWindowsAppUpdateVerification) return undefined;
  // Strictness needs both the generation and the flag; otherwise only the certificate's common
  // name is compared. The flag is read once, when the verifier is made, so a later change does not
  // reach it.
  const strict = generation.hasStrictVerifier && flags.get("ENABLE_WINDOWS_VERIFICATION_FIX");
  return (downloadedUpdateFilePath: string) =>
    verifyWindowsUpdateSignature({
      downloadedUpdateFilePath,
      publisherName: appBootstrap.companyName,
      strict,
      errorService,
      logger,
    });
}

function createController(
  { errorService, logger, persistedStoreController, remoteRoutes }: Deps,
  { control }: Generation,
  updater: AutomaticAppUpdater,
): AppUpdateController | undefined {
  // With a dialog the updater has been given `confirmInstall` instead, and pages get no say.
  if (control === "dialog") return undefined;
  const getUpdateInfo = () => updater.getUpdateInfo();
  // Pages can ask for the state and install here, but cannot start a check or a download
  // themselves. Any control other than these two gets the full controller below.
  if (control === "pages") return { getUpdateInfo, installAndRelaunch: () => updater.installAndRelaunch() };

  const store = persistedStoreController.createStore({ name: "app-updater-state", clearInvalidConfig: true });
  const redirects = new LaunchRedirectStore({ clock: systemClock, errorService, logger, store });
  return {
    getUpdateInfo,
    checkForUpdate: () => updater.checkForUpdate(),
    startDownloadUpdate: () => updater.startDownloadUpdate(),
    // The redirect is handed over as a callback, so nothing is stored until the updater runs it.
    // An empty redirect counts as none.
    installAndRelaunch: ({ launchRedirect }) =>
      updater.installAndRelaunch(launchRedirect ? () => redirects.save(launchRedirect) : undefined),
    getLaunchRedirect() {
      // The store holds a URL, while pages receive the route that `getDeeplinkRoute` makes of it,
      // or undefined if there was nothing to take.
      const url = redirects.take();
      return url === undefined ? undefined : remoteRoutes.getDeeplinkRoute(url);
    },
  };
}
