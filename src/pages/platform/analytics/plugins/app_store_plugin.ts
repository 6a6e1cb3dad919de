/*
 * Turns tracked events into calls on the host's app store service. One event can lead to a review
 * prompt, a reported action, both or neither, since the two checks are independent. The calls are
 * not awaited, and their failures go to the error service, so tracking is not held up.
 */
import { AppStoreAction, type AppStoreService } from "#schemas/host_services/app/app_store.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Client } from "#services/host_rpc/client.ts";

/** The user has just achieved something, which makes it a good moment to ask for a review. */
const REVIEW_TRIGGERS = ["share_design_content", "publish_completed", "document_collaborate_completed"];

export type AppStoreClient = Client<typeof AppStoreService>;

/** Tells the host of the events that matter to the store which it came from. */
export class AppStorePlugin implements AnalyticsPlugin {
  constructor(
    private readonly deps: { appStore: AppStoreClient; errorService: Pick<ErrorService, "errorException"> },
  ) {}

  track(event: ClientTrackEvent): void {
    const { appStore, errorService } = this.deps;
    const report = (error: unknown) => errorService.errorException(error);
    if (REVIEW_TRIGGERS.includes(event.event)) {
      appStore.maybePromptReview({ source: event.eventContext.page?.url }).catch(report);
    }
    const action = actionOf(event);
    // A host without a track method is passed over, as the optional call skips the catch too.
    if (action) appStore.track?.({ action }).catch(report);
  }
}

function actionOf({ event, properties }: ClientTrackEvent): AppStoreAction | undefined {
  if (event === "design_opened") return AppStoreAction.DESIGN_OPENED;
  if (event === "signup_completed") return AppStoreAction.SIGNUP;
  if (event !== "subscription_upgrade_confirmed") return undefined;

  const { plan_descriptor: plan, status, subscription_status: subscriptionStatus } = properties;
  if (plan === "PAID_PLAN" && status === "trial") return AppStoreAction.PRO_TRIAL;
  // A paid upgrade counts on any plan unless it is pending. A trial on a plan other than
  // "PAID_PLAN" ends here as undefined.
  return status === "paid" && subscriptionStatus !== "pending" ? AppStoreAction.SUBSCRIPTION : undefined;
}
