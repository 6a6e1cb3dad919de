import { powerMonitor } from "electron";
import { systemClock } from "#base/time/clock.ts";
import { finishSavingBeforeQuit } from "#main/shell/events/finish_saving.ts";
import { seeQuitThrough } from "#main/shell/events/see_quit_through.ts";
import { installMenuReactions } from "#main/shell/menus/menu_reactions.ts";
import { installTabReactions } from "#main/tabs/manager/tab_reactions.ts";
import { keepCrashContext } from "#main/telemetry/crashes/crash_info.ts";
import type { WithFeatures } from "./desktop_features.ts";

/** What the process does once it has started. These listeners last as long as it does. */
export function installReactions(context: WithFeatures): void {
  const {
    agentController,
    app,
    appEventSource,
    appSecurityController,
    crossTabHostTabManager,
    downloadsUnderWay,
    errorService,
    fileTransferController,
    localFileSavingHelper,
    platform,
    quitGate,
    recordingController,
  } = context;
  const report = (error: unknown) => errorService.errorException(error);

  // Without a listener the shell would quit with its last window, hidden ones included.
  app.on("window-all-closed", () => {});
  installTabReactions({
    ...context,
    clock: systemClock,
    // The studio may hold the only copy of a recording, and brings a main window back to hand it over.
    isBusyWithoutTabs: () =>
      recordingController?.isStudioOpen === true ||
      !downloadsUnderWay.isEmpty ||
      localFileSavingHelper.isSaving,
  });
  finishSavingBeforeQuit(app, () => localFileSavingHelper.isSaving);
  quitGate.studio = recordingController;
  // Only macOS says so, before it has every application quit. Windows ends the process, and on ARM a first listener
  // there, for whatever event, may crash it at each quit.
  if (platform.name === "darwin") powerMonitor.on("shutdown", () => quitGate.letSessionEnd());

  appEventSource.on("activate", () => crossTabHostTabManager.createMainTabHostOrRestore().catch(report));
  appEventSource.on("before-quit", () => {
    crossTabHostTabManager.saveAppState();
    void agentController.killRunningAgentOnQuit?.();
    seeQuitThrough().catch(report);
  });
  appEventSource.on("open-file", (path) => fileTransferController.addFile(path));
  fileTransferController.on("open-file", (files) => crossTabHostTabManager.openFile(files).catch(report));
  appSecurityController.on("new-window-to-internal-link", (url) =>
    openInternalLink(context, url).catch(report),
  );

  keepCrashContext(context);
  installMenuReactions(context);
}

async function openInternalLink(
  { crossTabHostTabManager, openExternal, remoteRoutes, shortlinkController }: WithFeatures,
  { href }: URL,
): Promise<void> {
  const target = await shortlinkController.maybeResolveShortlink(href);
  const route = remoteRoutes.getDeeplinkRoute(target);
  if (route) await crossTabHostTabManager.openDeeplink({ route });
  else if (remoteRoutes.isShortlinkUrl(href)) await openExternal(target);
}
