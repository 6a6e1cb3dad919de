/*
 * Asks the host once a minute for its update state and passes the outcome on as calls: show the
 * button, or open the required dialog. Its one flag is cleared by a skip, after which an optional
 * update no longer brings the button back. It draws and installs nothing itself.
 */
import { startInterval } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { AppUpdateService, UpdateInfo } from "#schemas/host_services/app/app_update.ts";
import type { Client } from "#services/host_rpc/client.ts";

const POLL_INTERVAL_MS = 60_000;

/** Decides how hard to press for an update that the host has ready. */
export class UpdateStatusHandler {
  private optionalUpdateOffered = true;

  constructor(
    private readonly deps: {
      appUpdateClient: Pick<Client<typeof AppUpdateService>, "getUpdateInfo">;
      openRequiredDialog(): void;
      setUpdateButtonShown(isShown: boolean): void;
    },
  ) {}

  /** The first poll waits a full interval too. */
  startUpdatePolling(): Disposer {
    const poll = async () => this.handleUpdateInfo(await this.deps.appUpdateClient.getUpdateInfo());
    // Each call starts another timer, and the caller owns its disposer.
    return startInterval(() => void poll(), POLL_INTERVAL_MS);
  }

  /** Holds for the life of this window. */
  skipOptionalUpdate(): void {
    this.optionalUpdateOffered = false;
    this.deps.setUpdateButtonShown(false);
  }

  private handleUpdateInfo(info: UpdateInfo): void {
    switch (info.updateInfo) {
      case "OPTIONAL":
        // Repeated at each poll while the answer stays OPTIONAL, so the callback must bear that.
        if (this.optionalUpdateOffered) this.deps.setUpdateButtonShown(true);
        break;
      case "REQUIRED":
        this.deps.openRequiredDialog();
        break;
      case "NOT_FOUND":
      case "DOWNLOADING":
      case "SILENT":
        break;
      default:
        throw new UnhandledCaseError(info);
    }
  }
}
