/*
 * Passes two kinds of page request on to the main process: asking for a store review, and counting
 * a goal. Both methods start the work and return at once, so a page gets no result from either. A
 * review prompt travels back through the tab that the server belongs to.
 */
import type { MicrosoftUETClient } from "#main/analytics/microsoft_uet_client.ts";
import type { AppStoreReviewController } from "#main/shell/store_review/app_store_review_controller.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import {
  AppStoreAction,
  type AppStoreService,
  type MaybePromptReviewRequest,
  type TrackRequest,
} from "#schemas/host_services/app/app_store.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/**
 * The `Record` type makes a new action without a goal a compile error. Both kinds of subscription
 * count as the same goal.
 */
const GOALS: Record<AppStoreAction, string> = {
  [AppStoreAction.DESIGN_OPENED]: "Design Open",
  [AppStoreAction.ENTERPRISE_SUBSCRIPTION]: "Subscription",
  [AppStoreAction.PRO_TRIAL]: "Pro Trial",
  [AppStoreAction.SIGNUP]: "Sign-up",
  [AppStoreAction.SUBSCRIPTION]: "Subscription",
};

export interface AppStoreServerDeps {
  appStoreReviewController: Pick<AppStoreReviewController, "maybePromptReview">;
  errorService: Pick<ErrorService, "errorException">;
  /**
   * When undefined, `track` does nothing.
   */
  microsoftUETService: Pick<MicrosoftUETClient, "trackGoal"> | undefined;
  tabView: Pick<TabView, "requestShowAppStoreReviewPrompt">;
}

/** The page waits for neither: what comes of them is not its concern. */
export class AppStoreServiceServer implements Server<typeof AppStoreService> {
  constructor(private readonly deps: AppStoreServerDeps) {}

  maybePromptReview({ source }: MaybePromptReviewRequest): void {
    const { appStoreReviewController, errorService, tabView } = this.deps;
    // A rejection, including one from the tab's prompt, ends in the error service, because the
    // page has already been answered.
    appStoreReviewController
      .maybePromptReview({
        source,
        showAppStoreReviewPrompt: (prompt) => tabView.requestShowAppStoreReviewPrompt(prompt),
      })
      .catch((error) => errorService.errorException(error));
  }

  track({ action }: TrackRequest): void {
    void this.deps.microsoftUETService?.trackGoal({ ea: GOALS[action] });
  }
}
