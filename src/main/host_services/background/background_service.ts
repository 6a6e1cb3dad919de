/*
 * Keeps a hidden page loaded and recovers it when it fails. The service wraps one page, tracks
 * whether its content is rendered, and emits `lost` on a failed load, an error status or a crash.
 * The installer turns `lost` into delayed retries, and also loads at the start, when the network
 * returns and when the user's cookie changes. Retries and network changes leave a rendered page
 * alone; a changed cookie does not.
 */
import type { RenderProcessGoneDetails, WebContents } from "electron";
import { reaction } from "mobx";
import { RetryTimer } from "#base/async/retry_timer.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { messageOf } from "#base/guards.ts";
import type { Logger } from "#base/logger.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { isErrorStatus } from "#services/http/http_status.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";

/**
 * Matched as substrings of the error's message, so each entry must keep the exact form of code and
 * number.
 */
const NETWORK_ERRORS = [
  "ERR_INTERNET_DISCONNECTED (-106)",
  "ERR_NAME_NOT_RESOLVED (-105)",
  "ERR_NETWORK_CHANGED (-21)",
  "ERR_CONNECTION_RESET (-101)",
  "ERR_CONNECTION_CLOSED (-100)",
  "ERR_CONNECTION_TIMED_OUT (-118)",
];

export interface BackgroundPage extends Pick<WebContents, "isDestroyed" | "isLoadingMainFrame" | "loadURL"> {
  on(event: "did-navigate", listener: (event: unknown, url: string, status: number) => void): unknown;
  on(
    event: "did-start-navigation",
    listener: (details: { isMainFrame: boolean; isSameDocument: boolean }) => void,
  ): unknown;
  on(
    event: "render-process-gone",
    listener: (event: unknown, details: RenderProcessGoneDetails) => void,
  ): unknown;
}

interface BackgroundServiceEvents {
  /** The page did not load, is the server's error page, or has crashed. */
  lost: [];
}

/** The hidden page of the service that does what must go on without any tab, above all notifications. */
export class BackgroundService extends EventEmitterBase<BackgroundServiceEvents> {
  /**
   * True from `notifyRenderComplete` until the main frame starts on a new document or the process
   * is gone. A page that is loaded but has not yet said so counts as not rendered.
   */
  private isRendered = false;
  /**
   * The number of the newest load, by which an older one can tell that it was replaced.
   */
  private loadCount = 0;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "addBreadCrumb" | "errorException">;
      logInfo(text: string): void;
      page: BackgroundPage;
      remoteRoutes: { backgroundServiceUrl: string };
    },
  ) {
    super();
    deps.page.on("did-start-navigation", ({ isMainFrame, isSameDocument }) => {
      if (isMainFrame && !isSameDocument) this.isRendered = false;
    });
    deps.page.on("did-navigate", (_event, _url, status) => {
      // An error page from the server is still a loaded page, so `loadURL` does not reject for it
      // and the status has to be checked here.
      if (isErrorStatus(status)) this.emit("lost");
    });
    deps.page.on("render-process-gone", (_event, { exitCode, reason }) => {
      this.isRendered = false;
      deps.errorService.errorException(new Error(`BackgroundService render process gone: ${reason}.`), {
        tags: new Map([["exitCode", String(exitCode)]]),
      });
      this.emit("lost");
    });
  }

  get isContentRendered(): boolean {
    return this.isRendered;
  }

  isLoading(): boolean {
    const { page } = this.deps;
    // The destroyed check comes first because a destroyed page can no longer be asked.
    return !page.isDestroyed() && page.isLoadingMainFrame();
  }

  /** Having no network is no failure: the page is loaded again when it is back. */
  async load(): Promise<void> {
    const { errorService, page, remoteRoutes } = this.deps;
    // The window closes some time before the application has quit.
    if (page.isDestroyed()) return;
    errorService.addBreadCrumb({ level: "info", message: "BackgroundService load." });
    const loadNumber = ++this.loadCount;
    try {
      await page.loadURL(remoteRoutes.backgroundServiceUrl);
    } catch (error) {
      // With loads 2 and 3 running, a failure of 2 sees 2 < 3 and returns quietly: the newer load
      // decides the outcome.
      const wasReplaced = loadNumber < this.loadCount;
      if (wasReplaced || page.isDestroyed()) return;
      // Emitted before the error is sorted, so a network error also leads to a retry, although the
      // caller sees the call resolve.
      this.emit("lost");
      if (!NETWORK_ERRORS.some((code) => messageOf(error)?.includes(code))) throw error;
    }
  }

  reload(): Promise<void> {
    this.deps.errorService.addBreadCrumb({ level: "info", message: "BackgroundService reload." });
    this.deps.logInfo("Reload method triggered.");
    return this.load();
  }

  notifyRenderComplete(): void {
    this.isRendered = true;
  }
}

/** Loads the background page, and keeps it loaded for whoever is signed in until the application quits. */
export function installBackgroundService({
  createBackgroundService,
  errorService,
  logger,
  offlineStatusStore,
  sessionController,
}: {
  createBackgroundService(): BackgroundService;
  errorService: Pick<ErrorService, "errorException">;
  logger: Pick<Logger, "info">;
  offlineStatusStore: OfflineStatusSource;
  sessionController: Pick<SessionController, "on">;
}): void {
  logger.info("[BackgroundService]: Install background service.");
  const service = createBackgroundService();
  const retry = new RetryTimer();
  const load = () => {
    // An explicit load replaces a waiting retry, which would otherwise load the page a second
    // time.
    retry.cancel();
    service.load().catch((error) => errorService.errorException(error));
  };
  // Registered before the first load, so its failure is caught too. A retry that fails emits
  // `lost` again and so schedules the next one.
  service.on("lost", () =>
    retry.schedule(() => {
      // Checked when the timer fires, not when it is set, since the page or the network may have
      // changed meanwhile. While offline the chain stops here, and the reaction below takes over
      // once the status changes.
      if (offlineStatusStore.status === OfflineStatus.OFFLINE || service.isContentRendered) return;
      logger.info("[BackgroundService]: Reloading after a failure.");
      // Whatever keeps it from loading was reported the first time.
      service.load().catch((error) => logger.info("[BackgroundService]: Reloading failed.", error));
    }),
  );
  load();

  // A MobX reaction does not run for the initial value, so the first load has to be started
  // separately.
  reaction(
    () => offlineStatusStore.status,
    (status) => {
      if (status === OfflineStatus.OFFLINE || service.isContentRendered || service.isLoading()) return;
      load();
      logger.info("[BackgroundService]: Reloading after coming online.");
    },
  );
  sessionController.on("active-user-cookie-changed", () => {
    // Loads even when the content is rendered, because that content was loaded under the previous
    // cookie.
    load();
    logger.info("[BackgroundService]: Reloading after active user cookie changed.");
  });
}
