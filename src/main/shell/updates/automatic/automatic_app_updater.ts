import { when } from "mobx";
import { gt } from "semver";
import { delay, startTimeout } from "#base/async/timers.ts";
import type { Logger } from "#base/logger.ts";
import { checkState } from "#base/preconditions.ts";
import type { QuitGate } from "#main/shell/events/quit_gate.ts";
import type { UpdateInfo } from "#schemas/host_services/app/app_update.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Generation } from "./generations.ts";
import type { FeedEntry, UpdateClient } from "./update_client.ts";
import type { Urgency } from "./urgency.ts";

const NOT_FOUND: UpdateInfo = { updateInfo: "NOT_FOUND" };
const VERIFICATION_FAILED = "Update verification failed";
/** The library's own time-out does not work over the shell's network stack. */
const NO_PROGRESS_LIMIT_MS = 30 * 60_000;

interface Deps {
  appVersion: string;
  client: UpdateClient;
  errorService: ErrorService;
  generation: Generation;
  logger: Logger;
  fetchUrgency(): Promise<Urgency>;
  hasMainWindow(): boolean;
  /** Observable. No dialog presses for a restart while the user may be recording. */
  isStudioOpen(): boolean;
  quitGate: Pick<QuitGate, "pass">;
  /** Asks the user whether to install now. Without it, a ready update waits for a page to install it. */
  confirmInstall: ((options: { isForceUpdate: boolean }) => Promise<boolean>) | undefined;
  /** Whether a downloaded file may be installed. Absent where the platform's installer checks that itself. */
  verifyAppUpdate: ((path: string) => Promise<boolean>) | undefined;
}

/** Watches the feed, downloads and verifies what is newer, and installs nothing that has not been verified. */
export class AutomaticAppUpdater {
  private info = NOT_FOUND;
  /** The newest version that need not be downloaded again. */
  private settledVersion: string;
  private isUpdateProcessTerminated = false;

  constructor(private readonly deps: Deps) {
    this.settledVersion = deps.appVersion;
  }

  async pollForAppUpdatesAndNotify(): Promise<void> {
    const { generation, hasMainWindow } = this.deps;
    while (!this.isUpdateProcessTerminated) {
      if (!generation.needsMainWindow || hasMainWindow()) await this.checkAndDownloadUpdates();
      await delay(generation.pollIntervalMs);
    }
  }

  getUpdateInfo(): UpdateInfo {
    if (this.info.updateInfo === "REQUIRED" && this.deps.isStudioOpen()) return NOT_FOUND;
    // Only pages that can start a download know what to do with its progress.
    return this.isDownloading && this.deps.generation.control !== "full" ? NOT_FOUND : this.info;
  }

  async checkForUpdate(): Promise<{ isAvailable: boolean }> {
    this.checkNotTerminated();
    return { isAvailable: (await this.findUpdate()) !== undefined };
  }

  /** Resolves once the download has begun. */
  async startDownloadUpdate(): Promise<void> {
    this.checkNotTerminated();
    const update = this.isDownloading ? undefined : await this.findUpdate();
    checkState(!this.isDownloading, "An update is currently being downloaded.");
    checkState(update !== undefined, "Update not found.");
    this.download(update).catch((error: unknown) => this.deps.errorService.errorException(error));
  }

  /** `beforeQuit` runs only when there is something to install, and no recording that the user would rather keep. */
  installAndRelaunch(beforeQuit?: () => void): void {
    this.checkReady();
    this.deps.quitGate.pass(() => {
      // Meanwhile a newer update, not yet verified, may have begun to take its place.
      this.checkReady();
      this.deps.logger.info("Installing update...");
      beforeQuit?.();
      this.deps.client.quitAndInstall();
      this.isUpdateProcessTerminated = true;
      this.info = NOT_FOUND;
    });
  }

  /** Verification counts as part of the download. */
  private get isDownloading(): boolean {
    return this.info.updateInfo === "DOWNLOADING";
  }

  private checkReady(): void {
    checkState(
      this.info !== NOT_FOUND && !this.isDownloading,
      "No verified update is ready to be installed.",
    );
  }

  private checkNotTerminated(): void {
    checkState(!this.isUpdateProcessTerminated, "Expected no API call after process terminated.");
  }

  private async checkAndDownloadUpdates(): Promise<void> {
    try {
      const update = await this.findUpdate();
      if (update && !this.isDownloading && !this.isUpdateProcessTerminated) await this.download(update);
    } catch (error) {
      this.deps.logger.error("An error occurred while checking for and downloading an app update:", error);
    }
  }

  private async findUpdate(): Promise<FeedEntry | undefined> {
    const entry = await this.deps.client.check();
    return entry && gt(entry.version, this.settledVersion) ? entry : undefined;
  }

  private async download(entry: FeedEntry): Promise<void> {
    const { version } = entry;
    const { appVersion, client, generation, logger } = this.deps;
    logger.info(`Begin downloading update for version '${version}.'`);
    // The new file takes the place of any earlier one, so nothing is installable until it has been verified too.
    client.installOnQuit = false;
    this.settledVersion = appVersion;
    this.info = { updateInfo: "DOWNLOADING", speedBytesPerSecond: 0, totalBytes: 0, transferredBytes: 0 };
    try {
      const path = await this.fetchFile(entry);
      logger.info(`Version '${version}' update has been downloaded`);
      const isVerified = await this.verify(path);
      if (isVerified || !generation.retriesRejectedVersion) this.settledVersion = version;
      if (isVerified) await this.offer();
    } finally {
      if (this.isDownloading) this.info = NOT_FOUND;
    }
  }

  /** A download that stalls is given up, or there would be no further check for the rest of the run. */
  private fetchFile({ cancel, download }: FeedEntry): Promise<string> {
    let stopWatchdog = startTimeout(cancel, NO_PROGRESS_LIMIT_MS);
    return download((progress) => {
      stopWatchdog();
      stopWatchdog = startTimeout(cancel, NO_PROGRESS_LIMIT_MS);
      this.info = { updateInfo: "DOWNLOADING", ...progress };
    }).finally(() => stopWatchdog());
  }

  private async verify(path: string): Promise<boolean> {
    const { errorService, generation, logger, verifyAppUpdate } = this.deps;
    logger.info(`Attempting verification for update at: ${path}...`);
    if (!verifyAppUpdate)
      logger.info("No verification strategy is provided, assume that the app is verified.");
    if (!verifyAppUpdate || (await verifyAppUpdate(path))) {
      logger.info("Update verification successful");
      return true;
    }

    if (generation.rejection === "logged") logger.info(VERIFICATION_FAILED);
    if (generation.rejection === "reported") {
      const error = new Error(VERIFICATION_FAILED);
      logger.info("The update will not be installed on quit.");
      logger.error("An error occurred while verifying app update:", error);
      errorService.errorException(error);
    }
    return false;
  }

  private async offer(): Promise<void> {
    const { client, confirmInstall, errorService, fetchUrgency, generation, logger, verifyAppUpdate } =
      this.deps;
    client.installOnQuit = !verifyAppUpdate || generation.installsVerifiedFileOnQuit;
    const urgency = await fetchUrgency();
    this.info = { updateInfo: urgency };
    logger.info("Update ready to be installed.");
    if (!confirmInstall) return;
    try {
      await when(() => !this.deps.isStudioOpen());
      if (await confirmInstall({ isForceUpdate: urgency === "REQUIRED" })) this.installAndRelaunch();
    } catch (error) {
      logger.error("An error occurred while trying to install an app update:", error);
      errorService.errorException(error);
    }
  }
}
