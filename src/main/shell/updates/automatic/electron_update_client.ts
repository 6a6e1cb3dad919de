import type { App } from "electron";
import type { AppUpdater, ProgressInfo } from "electron-updater";
import { delay } from "#base/async/timers.ts";
import type { Logger } from "#base/logger.ts";
import { memoize } from "#base/memoize.ts";
import { checkExists } from "#base/preconditions.ts";
import { keepWorkingFolderOutOfProgramSearch } from "#main/shell/programs/windows_programs.ts";
import type { Relauncher } from "../relauncher.ts";
import type { DownloadProgress, FeedEntry, UpdateClient } from "./update_client.ts";

/** The first check comes with the launch, when loading the library would hold up the first window. */
const START_UP_GRACE_MS = 2000;

interface Options {
  app: Pick<App, "once">;
  feedUrl: string;
  logger: Logger;
  relauncher: Pick<Relauncher, "isDue" | "isLeftToInstaller">;
  /** With a channel, downgrades are refused and our own signature check replaces the library's. */
  releaseChannel?: string;
}

/** The update client over `electron-updater`, which is large and so is loaded by the first check. */
export class ElectronUpdateClient implements UpdateClient {
  installOnQuit = false;
  private updater: AppUpdater | undefined;
  private readonly load = memoize(() => this.configure());

  constructor(private readonly options: Options) {}

  async check(): Promise<FeedEntry | undefined> {
    const updater = await this.load();
    const result = await updater.checkForUpdates();
    // Not available: the feed has nothing newer, or its staged rollout has not reached this installation.
    if (!result?.isUpdateAvailable) return undefined;

    async function download(onProgress: (progress: DownloadProgress) => void): Promise<string> {
      const noteProgress = ({ bytesPerSecond, total, transferred }: ProgressInfo) =>
        onProgress({ speedBytesPerSecond: bytesPerSecond, totalBytes: total, transferredBytes: transferred });
      updater.on("download-progress", noteProgress);
      try {
        const [path] = await updater.downloadUpdate(result?.cancellationToken);
        return checkExists(path);
      } finally {
        updater.off("download-progress", noteProgress);
      }
    }
    return { version: result.updateInfo.version, download, cancel: () => result.cancellationToken?.cancel() };
  }

  quitAndInstall(): void {
    checkExists(this.updater).quitAndInstall(true, true);
  }

  private async configure(): Promise<AppUpdater> {
    const { app, feedUrl, logger, relauncher, releaseChannel } = this.options;
    await delay(START_UP_GRACE_MS);
    const { autoUpdater, NsisUpdater } = await import("electron-updater");
    this.updater = autoUpdater;
    autoUpdater.logger = logger;
    autoUpdater.autoDownload = false;
    // A web installer comes with a second file of the feed's choosing, whose signature nobody checks.
    autoUpdater.disableWebInstaller = true;
    autoUpdater.setFeedURL({ provider: "generic", url: feedUrl });
    if (releaseChannel) {
      autoUpdater.channel = releaseChannel;
      // Choosing a channel permits downgrades, so this comes after it.
      autoUpdater.allowDowngrade = false;
    }

    if (autoUpdater instanceof NsisUpdater) {
      // The library decides about installing at quit when a download ends, before we have checked the file.
      autoUpdater.autoInstallOnAppQuit = false;
      relauncher.isLeftToInstaller = () => this.installOnQuit;
      app.once("quit", (_event, exitCode) => {
        if (this.installOnQuit && exitCode === 0) autoUpdater.install(true, relauncher.isDue);
      });
      if (releaseChannel) {
        autoUpdater.verifyUpdateCodeSignature = async () => {
          logger.info("Skipped built-in verifier");
          return null;
        };
      } else {
        // The library's own check starts PowerShell.
        keepWorkingFolderOutOfProgramSearch();
      }
    }
    return autoUpdater;
  }
}
