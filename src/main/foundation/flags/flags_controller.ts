import { startInterval, startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { Logger } from "#base/logger.ts";
import { checkState } from "#base/preconditions.ts";
import { ClientPlatform } from "#schemas/api/env/client_flags.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import { HttpTimeoutError, HttpUnauthorizedError } from "#services/http/http_errors.ts";
import type { EnvService } from "../network/env_service.ts";
import type { SessionController } from "../session/session_controller.ts";
import type { Flags } from "./flags.ts";

const REFRESH_INTERVAL_MS = 4 * 3_600_000;
const OFFLINE_RETRY_DELAY_MS = 60_000;

interface Collaborators {
  envService: Pick<EnvService, "getClientFlagsV3" | "getAnalyticsConfig">;
  errorService: Pick<ErrorService, "errorException">;
  flags: Pick<Flags, "store" | "emit">;
}

/** Keeps the stored flags and experiments up to date. */
export class FlagsController {
  private stopTimer: Disposer | undefined;
  /** An answer that was asked for before a reset belongs to another user. */
  private resetCount = 0;
  private cancelRetry: Disposer | undefined;

  constructor(private readonly deps: Collaborators & { logInfo: (message: string) => void }) {}

  /** Reports its failures and so never rejects. */
  async refreshAndStartPeriodicRefresh(): Promise<void> {
    if (this.stopTimer) return;
    this.stopTimer = startInterval(() => this.refreshOrReport(), REFRESH_INTERVAL_MS);
    await this.refreshOrReport();
  }

  stopPeriodicRefresh(): void {
    this.stopTimer?.();
    this.stopTimer = undefined;
    this.cancelRetry?.();
  }

  /** Forgets what is stored first, so that one user's flags never serve another. */
  async forceRefresh(): Promise<void> {
    this.deps.logInfo("Flag data reset triggered.");
    this.resetCount++;
    this.deps.flags.store.reset();
    await this.refreshFlags();
  }

  /** Being offline or signed out is no failure: what is stored stays. A time-out gets one more attempt. */
  async refreshFlags(attempt = 0): Promise<void> {
    this.deps.logInfo("Flag refresh triggered.");
    try {
      await this.fetchAndStore();
    } catch (error) {
      if (error instanceof HttpUnauthorizedError) return;
      if (error instanceof NetworkRequestError) {
        // Nothing may be stored: a new user would lack every feature behind a flag for hours.
        this.cancelRetry?.();
        this.cancelRetry = startTimeout(() => this.refreshOrReport(), OFFLINE_RETRY_DELAY_MS);
        return;
      }
      if (!(error instanceof HttpTimeoutError) || attempt > 0) throw error;
      await this.refreshFlags(attempt + 1);
    }
  }

  private refreshOrReport(): Promise<void> {
    return this.refreshFlags().catch((error) => this.deps.errorService.errorException(error));
  }

  private async fetchAndStore(): Promise<void> {
    const { envService, flags } = this.deps;
    const { resetCount } = this;
    const { desktopFlags } = await envService.getClientFlagsV3({ projection: ClientPlatform.DESKTOP });
    checkState(desktopFlags !== undefined, "Expected the response to hold the desktop flags.");
    if (resetCount !== this.resetCount) return;
    flags.store.set({ clientFlags: desktopFlags });

    const { experiments } = await envService.getAnalyticsConfig({});
    if (resetCount !== this.resetCount) return;
    flags.store.set({ experiments });
    flags.emit("experiments-changed", experiments);
  }
}

/** Refreshes now, every few hours and for every new user, until the application quits. */
export function createFlagsController({
  app,
  logger,
  sessionEventSource,
  ...collaborators
}: Collaborators & {
  app: { once(event: "quit", listener: () => void): unknown };
  logger: Pick<Logger, "info">;
  sessionEventSource: Pick<SessionController, "on">;
}): FlagsController {
  const controller = new FlagsController({
    ...collaborators,
    logInfo: (message) => logger.info(`[Flags]: ${message}`),
  });
  void controller.refreshAndStartPeriodicRefresh();
  const unsubscribe = sessionEventSource.on("active-user-cookie-changed", () => {
    controller.forceRefresh().catch((error) => collaborators.errorService.errorException(error));
  });
  app.once("quit", () => {
    controller.stopPeriodicRefresh();
    unsubscribe();
  });
  return controller;
}
