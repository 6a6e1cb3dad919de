import { mkdirSync } from "node:fs";
import { join } from "node:path";
import type { App } from "electron";
import type { Logger } from "#base/logger.ts";
import { memoize } from "#base/memoize.ts";
import type { Platform } from "#main/foundation/platform.ts";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { BeforeSendHandler } from "#services/errors/error_service.ts";
import { CrashDumps } from "./crash_dumps.ts";
import { CrashInfo } from "./crash_info.ts";
import { NativeCrashReporter } from "./native_crash_reporter.ts";

interface Deps {
  app: Pick<App, "getPath" | "setPath" | "on">;
  appBootstrap: { appVersion: string };
  logger: Logger;
  persistedStoreController: PersistedStoreController;
  platform: Pick<Platform, "name">;
}

/** Comes before the error service, whose SDK starts writing dumps and uploads those that the last run left. */
export function installCrashReporting({
  app,
  appBootstrap,
  logger,
  persistedStoreController,
  platform,
}: Deps) {
  const crashReporter = new NativeCrashReporter();
  const crashInfoStore = new PersistedMessage(
    persistedStoreController.createStore({ name: "crash-info", clearInvalidConfig: true }),
    CrashInfo,
  );
  const lastRun = crashInfoStore.get();
  crashInfoStore.set({ potentialDumpWithoutCrashingMinidumps: [] });

  const versionFolder = join(app.getPath("crashDumps"), appBootstrap.appVersion);
  const dumps = new CrashDumps({ logger, platformName: platform.name, versionFolder });
  mkdirSync(versionFolder, { recursive: true });
  app.setPath("crashDumps", versionFolder);

  dumps.watch((fileName) => {
    const recorded = crashInfoStore.get().potentialDumpWithoutCrashingMinidumps;
    crashInfoStore.set({ potentialDumpWithoutCrashingMinidumps: [...recorded, fileName] });
  });
  app.on("before-quit", () => dumps.stopWatching());
  const leftOver = dumps.list();

  const nativeCrashHandler: BeforeSendHandler = (event, { attachments }) => {
    const dump = attachments?.find(({ attachmentType }) => attachmentType === "event.minidump");
    // The SDK gives an exit reason for the dumps of pages and helper processes, which the application survived.
    const isOfApplication = event.tags && !("exit.reason" in event.tags);
    if (dump && isOfApplication && !lastRun.potentialDumpWithoutCrashingMinidumps.includes(dump.filename)) {
      crashReporter.reportNativeCrashEvent({
        navigationCorrelationId: lastRun.analyticsContext?.focusedTabNavigationCorrelationId,
        pageName: lastRun.analyticsContext?.focusedTabPageName,
        inForeground: lastRun.analyticsContext?.isInForeground,
        timestamp: leftOver.get(dump.filename),
      });
    }
    return event;
  };

  // The SDK deletes what it has uploaded, so a later look alone would miss the crash of the last run.
  const didCrashOnCurrentVersion = memoize(() => leftOver.size > 0 || dumps.list().size > 0);
  return { crashInfoStore, crashReporter, didCrashOnCurrentVersion, nativeCrashHandler };
}
