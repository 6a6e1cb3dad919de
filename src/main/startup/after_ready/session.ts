/*
 * Runs the asynchronous stage that follows launch. Routes are settled first, then the session, and
 * after them the tracer, the theme and the user tracking. The trackers take the session
 * controller, so they cannot move above it. What is made here is added to the incoming context,
 * and the widened object goes on to the next stage.
 */
import { join } from "node:path";
import { nativeTheme, net, session, systemPreferences } from "electron";
import { installSessionController } from "#main/foundation/session/session_controller.ts";
import {
  trackErrorServiceUserContext,
  trackTracerUserContext,
} from "#main/foundation/session/user_context.ts";
import { installTheme } from "#main/tabs/appearance/theme_controller.ts";
import { createPageFactories } from "#main/tabs/window/create_windows.ts";
import { createMainTracerProvider } from "#main/telemetry/tracing/main_tracer_provider.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import type { Launched } from "./launch.ts";

/**
 * `Awaited` unwraps the promise, so later stages receive the finished context. A field added to
 * the returned object shows up in their types by itself.
 */
export type WithSession = Awaited<ReturnType<typeof startSession>>;

/** Settles which server this run talks to and who is signed in there, and starts what follows the user. */
export async function startSession(context: Launched) {
  const { app, dialog, flags, logger, remoteRoutesController } = context;
  // Awaited before the rest, so that the session, the tracer's `flavor` and the page factories are
  // not set up while the region is still loading.
  await remoteRoutesController?.loadRegionAndInitializeRoutes(dialog);

  const enableTabMultiSelect = flags.get("ENABLE_TAB_MULTI_SELECT");
  // Grouping needs both flags. With multi-select off it is off too, and its own flag is not even
  // read.
  const enableTabGrouping = enableTabMultiSelect && flags.get("ENABLE_TAB_GROUPING");
  logger.info("[main]: ", { enableTabMultiSelect, enableTabGrouping });

  const hostRpcBootstrap = { preloadFileName: join(app.getAppPath(), "dist/preload/index.cjs") };
  logger.info("Install host rpc with configuration: ", hostRpcBootstrap);

  const sessionController = await loadSession(context);
  const offlineStatusStore = new OfflineStatusStore();
  const tracerProvider = createMainTracerProvider({
    ...context,
    bootstrap: context.appBootstrap.telemetry,
    flavor: context.remoteRoutes.server,
    // `net.fetch` goes through Chromium's network stack, so the system's proxy settings apply to
    // it.
    fetch: (url, init) => net.fetch(url, init),
  });
  const theme = installTheme({ ...context, nativeTheme, systemPreferences });

  context.trackLocaleChange(sessionController);
  trackErrorServiceUserContext({ ...context, sessionController });
  trackTracerUserContext({ sessionController, tracerProvider });

  return {
    ...context,
    ...createPageFactories({ ...context, ...context.appBootstrap, ...hostRpcBootstrap }),
    enableTabGrouping,
    enableTabMultiSelect,
    hostRpcBootstrap,
    offlineStatusStore,
    sessionController,
    theme,
    tracerProvider,
  };
}

async function loadSession(context: Launched) {
  const { appBootstrap, appPersistedSettingsStore, errorService } = context;
  const { defaultSession } = session;

  // On a shop's machine, no visitor inherits the sign-in of the one before.
  if (appBootstrap.enableDemoMode) {
    // This has to finish before the session controller is installed below, which works on the same
    // default session. A failure to clear is reported and does not stop the launch.
    await defaultSession
      .clearStorageData({ storages: ["cookies"] })
      .catch((error) => errorService.errorException(error));
  }

  const sessionController = await installSessionController({ ...context, defaultSession });
  // The next launch tags its error reports with it, long before cookies can be read.
  reportFailure(errorService, () =>
    appPersistedSettingsStore.set({ installationId: sessionController.getDeviceId() }),
  );
  return sessionController;
}
