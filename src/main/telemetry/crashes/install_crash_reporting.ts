import { mkdirSync } from "node:fs";
import { join } from "node:path";
import type { App } from "electron";
import type { Logger } from "#base/logger.ts";
import { memoize } from "#base/memoize.ts";
import type { Platform } from "#main/foundation/platform.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { CrashDumps } from "./crash_dumps.ts";
import { CrashInfoStore } from "./crash_info.ts";
import { NativeCrashReporter } from "./native_crash_reporter.ts";

interface Deps {
  app: Pick<App, "getPath" | "setPath" | "once">;
  appBootstrap: { appVersion: string };
  errorService: Pick<ErrorService, "addBeforeSendHandler" | "errorException">;
  logger: Logger;
  persistedStoreController: PersistedStoreController;
  platform: Pick<Platform, "name">;
}

/**
 * Call it in the turn that installs the error service. After that turn the service's SDK starts writing dumps,
 * and uploads those that the last run left.
 */
export function installCrashReporting(deps: Deps) {
  const { app, errorService, logger, persistedStoreController, platform } = deps;
  const crashReporter = new NativeCrashReporter();
  const crashInfoStore = new CrashInfoStore(
    persistedStoreController.createStore({ name: "crash-info", clearInvalidConfig: true }),
    errorService,
  );
  const lastRun = crashInfoStore.get();
  crashInfoStore.set({ potentialDumpWithoutCrashingMinidumps: [] });

  const versionFolder = reportFailure(errorService, () => keepDumpsByVersion(deps));
  const dumps = new CrashDumps({ logger, platformName: platform.name, versionFolder });
  dumps.watch((fileName) => {
    const recorded = crashInfoStore.get().potentialDumpWithoutCrashingMinidumps;
    crashInfoStore.set({ potentialDumpWithoutCrashingMinidumps: [...recorded, fileName] });
  });
  app.once("quit", () => dumps.stopWatching());
  const leftOver = dumps.list();

  errorService.addBeforeSendHandler((event, { attachments }) => {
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
  });

  // The SDK deletes what it has uploaded, so a later look alone would miss the crash of the last run.
  const didCrashOnCurrentVersion = memoize(() => leftOver.size > 0 || dumps.list().size > 0);
  return { crashInfoStore, crashReporter, didCrashOnCurrentVersion };
}

function keepDumpsByVersion({ app, appBootstrap }: Deps): string {
  const versionFolder = join(app.getPath("crashDumps"), appBootstrap.appVersion);
  mkdirSync(versionFolder, { recursive: true });
  app.setPath("crashDumps", versionFolder);
  return versionFolder;
}
