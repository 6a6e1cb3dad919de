import { BurstLimit } from "#base/time/burst_limit.ts";
import type { Clock } from "#base/time/clock.ts";
import { type DialogOptions, yesOrNo } from "#main/foundation/dialog.ts";
import { LeaveTabDialogMessages } from "#main/i18n/messages/tabs.ts";
import type { OwningTab } from "../tab_view_host.ts";
import type { TabPage } from "./tab_page.ts";
import type { UnloadProbe } from "./unload_probe.ts";

/** The question blocks every window, and an outside frame can bring it back at once after either answer. */
const QUESTION_LIMIT = { attempts: 3, pauseMs: 2000 };

/** Keeps a page with unsaved changes from being left unasked. */
export class UnloadConfirmation {
  private isOverruled = false;
  private pendingPageUnloadPromptResult: Promise<boolean> | undefined;
  private readonly questionLimit: BurstLimit;

  constructor(
    private readonly deps: { clock: Clock; tab: OwningTab; unloadProbe: Pick<UnloadProbe, "takeObjection"> },
  ) {
    this.questionLimit = new BurstLimit(deps.clock, QUESTION_LIMIT);
  }

  attach(page: TabPage): void {
    const { contents } = page;
    contents.on(
      "will-prevent-unload",
      // The shell wants its answer before this listener returns. Preventing overrides the page's objection.
      page.whileOpen((event) => {
        if (this.isOverruled || (!this.deps.unloadProbe.takeObjection() && this.confirmSync()))
          event.preventDefault();
      }),
    );
    const stopOverruling = () => {
      this.isOverruled = false;
    };
    contents.on("did-navigate", page.whileOpen(stopOverruling));
    contents.on("did-stop-loading", page.whileOpen(stopOverruling));
    contents.on("render-process-gone", page.whileOpen(stopOverruling));
    page.onClose(stopOverruling);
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
}

function getPageUnloadConfirmationDialogOptions(): DialogOptions<boolean> {
  return {
    message: LeaveTabDialogMessages.mainDialogMessage(),
    detail: LeaveTabDialogMessages.detailDialogMessage(),
    ...yesOrNo(LeaveTabDialogMessages.continueButtonLabel(), LeaveTabDialogMessages.cancelButtonLabel()),
  };
}
