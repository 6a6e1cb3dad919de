import { withTimeout } from "#base/async/timers.ts";
import type { DialogOptions } from "#main/foundation/dialog.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { LeaveTabDialogMessages } from "#main/i18n/messages/tabs.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { OwningTab } from "../tab_view_host.ts";
import type { TabPage } from "./tab_page.ts";

/** A page that stays silent this long has hung, and must not keep its tab open. */
const PROBE_TIMEOUT_MS = 5000;

/** Keeps a page with unsaved changes from being left unasked. */
export class UnloadConfirmation {
  private probe: { answer(objects: boolean): void; result: Promise<boolean> } | undefined;
  private pendingPageUnloadPromptResult: Promise<boolean> | undefined;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      remoteRoutes: Pick<RemoteRoutes, "baseUrl">;
      tab: OwningTab;
    },
  ) {}

  attach(page: TabPage): void {
    page.contents.on(
      "will-prevent-unload",
      page.whileOpen((event) => {
        if (this.probe) this.probe.answer(true);
        // The shell wants its answer before this listener returns. Preventing overrides the page's objection.
        else if (this.deps.tab.host.window.openModalDialogSync(getPageUnloadConfirmationDialogOptions()))
          event.preventDefault();
      }),
    );
    page.contents.on("will-navigate", (event) => {
      if (!this.isProbeUrl(event.url)) return;
      event.preventDefault();
      this.probe?.answer(false);
    });
    page.onClose(() => this.probe?.answer(false));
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

    const { promise, resolve } = Promise.withResolvers<boolean>();
    const result = withTimeout(promise, PROBE_TIMEOUT_MS, () => false).finally(() => {
      this.probe = undefined;
    });
    this.probe = { answer: resolve, result };
    page.contents
      .executeJavaScript(`void location.assign(${JSON.stringify(this.noopNavigationUrl)})`)
      .catch((error) => {
        this.deps.errorService.errorException(error);
        resolve(false);
      });
    return result;
  }

  /** True to leave. Requests made while the dialog is open share it. */
  confirm(): Promise<boolean> {
    this.pendingPageUnloadPromptResult ??= this.deps.tab.host.window
      .openModalDialog(getPageUnloadConfirmationDialogOptions())
      .finally(() => {
        this.pendingPageUnloadPromptResult = undefined;
      });
    return this.pendingPageUnloadPromptResult;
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
