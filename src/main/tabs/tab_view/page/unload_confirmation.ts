import { withTimeout } from "#base/async/timers.ts";
import { BurstLimit } from "#base/time/burst_limit.ts";
import type { Clock } from "#base/time/clock.ts";
import type { DialogOptions } from "#main/foundation/dialog.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { LeaveTabDialogMessages } from "#main/i18n/messages/tabs.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { OwningTab } from "../tab_view_host.ts";
import type { TabPage } from "./tab_page.ts";

/** A page that stays silent this long has hung, and must not keep its tab open. */
const PROBE_TIMEOUT_MS = 5000;
/** The question blocks every window, and an outside frame can bring it back at once after either answer. */
const QUESTION_LIMIT = { attempts: 3, pauseMs: 2000 };

interface Probe {
  answer(objects: boolean): void;
  readonly result: Promise<boolean>;
  readonly wasLoading: boolean;
}

/** Keeps a page with unsaved changes from being left unasked. */
export class UnloadConfirmation {
  private probe: Probe | undefined;
  /** A page that was only slow answers after its time is up, which must not pass for a wish to leave. */
  private unansweredProbes = 0;
  private hasCutLoadingShort = false;
  private isOverruled = false;
  private pendingPageUnloadPromptResult: Promise<boolean> | undefined;
  private readonly questionLimit: BurstLimit;

  constructor(
    private readonly deps: {
      clock: Clock;
      errorService: Pick<ErrorService, "errorException">;
      remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
      tab: OwningTab;
    },
  ) {
    this.questionLimit = new BurstLimit(deps.clock, QUESTION_LIMIT);
  }

  attach(page: TabPage): void {
    const { contents } = page;
    contents.on(
      "will-prevent-unload",
      page.whileOpen((event) => {
        // The shell wants its answer before this listener returns. Preventing overrides the page's objection.
        if (this.isOverruled) event.preventDefault();
        else if (this.unansweredProbes > 0) this.takeAnswer(true);
        else if (this.confirmSync()) event.preventDefault();
      }),
    );
    contents.on("will-navigate", (event) => {
      if (!this.isProbeUrl(event.url)) return;
      event.preventDefault();
      if (!page.isGone) this.takeAnswer(false);
    });
    contents.on("did-stop-loading", () => {
      this.isOverruled = false;
    });
    const forgetDocument = () => {
      this.isOverruled = false;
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

  /**
   * Whether the page would object to being left. The shell cannot just ask, so the page is sent to an address
   * that is never loaded: either its before-unload handlers object, or the navigation starts and is cancelled.
   */
  checkPageWillPreventUnload(page: TabPage): Promise<boolean> {
    if (this.probe) return this.probe.result;

    const wasLoading = page.contents.isLoadingMainFrame();
    const { promise, resolve } = Promise.withResolvers<boolean>();
    const result = withTimeout(promise, PROBE_TIMEOUT_MS, () => false).finally(() => {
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

  /** Whether a probe has stopped the page before it had loaded. Says so once. */
  takeInterruptedLoading(): boolean {
    const { hasCutLoadingShort } = this;
    this.hasCutLoadingShort = false;
    return hasCutLoadingShort;
  }

  /** Until the navigation that follows has replaced the document, or has been given up. */
  overrule(): void {
    this.isOverruled = true;
  }

  /** True to leave. Requests made while the question waits or is open share it. */
  confirm(): Promise<boolean> {
    const { tab } = this.deps;
    this.pendingPageUnloadPromptResult ??= tab.host.questions
      .ask(tab.id, getPageUnloadConfirmationDialogOptions())
      .finally(() => {
        this.pendingPageUnloadPromptResult = undefined;
      });
    return this.pendingPageUnloadPromptResult;
  }

  /** True to leave. A page that asks too often stays, and its tab can still be closed. */
  private confirmSync(): boolean {
    const { tab } = this.deps;
    const ask = () => tab.host.questions.askSync(tab.id, getPageUnloadConfirmationDialogOptions());
    return this.questionLimit.attempt(ask) ?? false;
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

function getPageUnloadConfirmationDialogOptions(): DialogOptions<boolean> {
  return {
    message: LeaveTabDialogMessages.mainDialogMessage(),
    detail: LeaveTabDialogMessages.detailDialogMessage(),
    buttons: [
      { label: LeaveTabDialogMessages.continueButtonLabel(), value: true },
      { label: LeaveTabDialogMessages.cancelButtonLabel(), value: false },
    ],
    cancelButtonIndex: 1,
  };
}
