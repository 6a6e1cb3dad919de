import { withTimeout } from "#base/async/timers.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TabPage } from "./tab_page.ts";

/** A page that stays silent this long has hung, or is very busy. */
const PROBE_TIMEOUT_MS = 5000;

interface Probe {
  answer(objects: boolean): void;
  readonly result: Promise<boolean | undefined>;
  readonly wasLoading: boolean;
}

/**
 * Finds out whether a page would object to being left. The shell cannot just ask, so the page is sent to an address
 * that is never loaded: either its before-unload handlers object, or the navigation starts and is cancelled.
 */
export class UnloadProbe {
  private probe: Probe | undefined;
  /** A page that was only slow answers after its time is up, which must not pass for a wish to leave. */
  private unansweredProbes = 0;
  private hasCutLoadingShort = false;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
    },
  ) {}

  attach(page: TabPage): void {
    const { contents } = page;
    contents.on("will-navigate", (event) => {
      if (!this.isProbeUrl(event.url)) return;
      event.preventDefault();
      if (!page.isGone) this.takeAnswer(false);
    });
    const forgetDocument = () => {
      this.unansweredProbes = 0;
      this.hasCutLoadingShort = false;
      this.probe?.answer(false);
    };
    contents.on("did-navigate", page.whileOpen(forgetDocument));
    contents.on("render-process-gone", page.whileOpen(forgetDocument));
    page.onClose(forgetDocument);
  }

  isProbeUrl(url: string): boolean {
    return url === this.noopNavigationUrl;
  }

  /** Gives nothing for a page that stays silent. */
  checkPageWillPreventUnload(page: TabPage): Promise<boolean | undefined> {
    if (this.probe) return this.probe.result;

    const wasLoading = page.contents.isLoadingMainFrame();
    const { promise, resolve } = Promise.withResolvers<boolean>();
    const result = withTimeout(promise, PROBE_TIMEOUT_MS, () => undefined).finally(() => {
      this.probe = undefined;
    });
    this.probe = { answer: resolve, result, wasLoading };
    this.unansweredProbes++;
    this.sendProbe(page).catch((error) => {
      this.deps.errorService.errorException(error);
      this.takeAnswer(false);
    });
    return result;
  }

  /** Whether an objection that the page has just raised answers a probe. */
  takeObjection(): boolean {
    const isAnswer = this.unansweredProbes > 0;
    if (isAnswer) this.takeAnswer(true);
    return isAnswer;
  }

  /** Whether a probe has stopped the page before it had loaded. Says so once. */
  takeInterruptedLoading(): boolean {
    const { hasCutLoadingShort } = this;
    this.hasCutLoadingShort = false;
    return hasCutLoadingShort;
  }

  /** Through the frame, because the page's own `executeJavaScript` waits until the last image has loaded. */
  private async sendProbe({ contents }: TabPage): Promise<void> {
    await contents.mainFrame.executeJavaScript(
      `void location.assign(${JSON.stringify(this.noopNavigationUrl)})`,
    );
  }

  private takeAnswer(objects: boolean): void {
    this.unansweredProbes = Math.max(this.unansweredProbes - 1, 0);
    if (!objects && this.probe?.wasLoading) this.hasCutLoadingShort = true;
    this.probe?.answer(objects);
  }

  private get noopNavigationUrl(): string {
    return `${this.deps.remoteRoutes.baseUrl}/__noop_navigation_url__`;
  }
}
