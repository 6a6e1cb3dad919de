/*
 * Polls the desktop configuration until its hard minimum version is above the running one, then
 * gives up polling and shows a dialog again and again. The settings that ended the polling serve
 * every later prompt, so a newer configuration has no effect until the next start. A failed fetch
 * counts as no update and leaves the polling alive. Neither loop has a normal end.
 */
import { lt } from "semver";
import { retryWithBackoff } from "#base/async/retry.ts";
import { delay } from "#base/async/timers.ts";
import type { AppUpdaterBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { DesktopService } from "#main/foundation/dynamic_config/desktop_service.ts";
import { ManualUpdateDialogMessages as Messages } from "#main/i18n/messages/updates.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import type { AppUpdateSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import { HttpTimeoutError } from "#services/http/http_errors.ts";

const FIRST_POLL_DELAY_MS = 60_000;
const POLL_INTERVAL_MS = 4 * 3_600_000;
const WINDOW_WAIT_MS = 60_000;
/**
 * These come on top of the first attempt, so one poll makes up to four requests.
 */
const TIMEOUT_RETRIES = 3;

type DialogWindow = Pick<AppWindow, "openModalDialogSync">;

/**
 * The distribution channel and the prompt interval come from the manual variant of the bootstrap.
 */
interface Deps extends Omit<Extract<AppUpdaterBootstrap, { type: "MANUAL" }>, "type"> {
  currentAppVersion: string;
  desktopService: Pick<DesktopService, "getDesktopConfigurations">;
  errorService: ErrorService;
  getMainAppWindow(): DialogWindow | undefined;
  /** The dialog would come up over the recording, and hold up the whole process. */
  isStudioOpen(): boolean;
  logInfo(text: string): void;
  openExternal(url: string): Promise<void>;
}

/** Where a store or an IT department installs updates, all that we can do is tell the user that one is due. */
export class ManualAppUpdater {
  constructor(private readonly deps: Deps) {}

  /**
   * Never resolves, so callers must not wait for it. It can still reject, for instance when
   * opening the dialog throws, and then the prompting is over.
   */
  async pollForAppUpdatesAndNotify(): Promise<never> {
    const { currentAppVersion, logInfo } = this.deps;
    logInfo("polling for update started.");
    await delay(FIRST_POLL_DELAY_MS);
    for (;;) {
      const settings = await this.findRequiredUpdate();
      if (settings) {
        logInfo("Found required update, prompt user, and stop polling.");
        return this.keepPrompting(settings);
      }
      logInfo(`Required update not found for ${currentAppVersion}`);
      await delay(POLL_INTERVAL_MS);
    }
  }

  private async findRequiredUpdate(): Promise<AppUpdateSettings | undefined> {
    const { currentAppVersion, errorService } = this.deps;
    try {
      const { appUpdate } = await this.getConfig();
      // Only a strictly lower version is out of date: 2.0.0 passes a minimum of 2.0.0 and fails
      // one of 2.0.1. semver throws on a malformed version, which the catch reports and treats as
      // no update.
      return lt(currentAppVersion, appUpdate.hardMinimumVersion) ? appUpdate : undefined;
    } catch (error) {
      // Being offline is nobody's fault.
      if (!(error instanceof NetworkRequestError)) errorService.errorException(error);
      return undefined;
    }
  }

  /** A time-out has been a long wait already, so the next attempt follows at once. */
  private async getConfig() {
    // Errors other than a time-out are thrown at once. After the last retry the time-out goes to
    // `findRequiredUpdate` too, which therefore reports it once per poll.
    const { config } = await retryWithBackoff(
      () => this.deps.desktopService.getDesktopConfigurations({}),
      (error) => error instanceof HttpTimeoutError,
      TIMEOUT_RETRIES,
      () => 0,
    );
    return config;
  }

  private async keepPrompting(settings: AppUpdateSettings): Promise<never> {
    for (;;) {
      // An open studio is treated like a missing window, so the next look comes after a minute and
      // not after the full repeat interval.
      const window = this.deps.isStudioOpen() ? undefined : this.deps.getMainAppWindow();
      if (window) this.showForceUpdateDialog(window, settings);
      await delay(window ? this.deps.updatePromptRepeatIntervalMs : WINDOW_WAIT_MS);
    }
  }

  private showForceUpdateDialog(window: DialogWindow, { macAppStoreFrontUrl }: AppUpdateSettings): void {
    const { distributionChannel, errorService, openExternal } = this.deps;
    const isFromStore = distributionChannel === "mac-app-store";
    // The call blocks until the dialog is closed, so the store opens only afterwards, and the
    // repeat interval starts from there. The answer is ignored: there is a single button.
    window.openModalDialogSync({
      type: "info",
      message: Messages.dialogCaption(),
      detail: isFromStore
        ? Messages.macAppStoreDialogDescription()
        : Messages.windowsEnterpriseDialogDescription(),
      buttons: [{ label: isFromStore ? Messages.updateNowLabel() : Messages.okLabel(), value: true }],
    });
    // Not awaited, so a store page that fails to open is reported while the prompts go on.
    if (isFromStore)
      openExternal(macAppStoreFrontUrl).catch((error: unknown) => errorService.errorException(error));
  }
}
