/*
 * Turns a host's request for a review into a dialog, and the user's answer into an analytics
 * event. Accepting also opens the store's address outside the page.
 */
import type { ShowAppReviewPromptRequest } from "#schemas/host_services/app/app_store.ts";
import { defineEvent } from "#services/analytics/events/definition.ts";
import type { ChromeServices } from "../services/chrome_services.ts";
import type { ShowModal } from "../skeleton/show_modal.tsx";
import { RateAppDialog } from "./rate_app_dialog.tsx";

type Answer = "rate_the_app" | "close";

const AppStoreReviewPromptClickedEvent = defineEvent<{ action: Answer; analyticsCorrelationId?: string }>(
  "app_store_review_prompt_clicked",
);

/** Makes the function that asks the user for a review in the store. */
export function createRateAppPrompt({
  analyticsClient,
  externalNavigator,
  showModal,
}: Pick<ChromeServices, "analyticsClient" | "externalNavigator"> & { showModal: ShowModal }) {
  // The correlation id is passed through unchanged into either event, which ties the answer to the
  // request that caused it.
  return ({ analyticsCorrelationId, storeUrl }: ShowAppReviewPromptRequest): void => {
    const track = (action: Answer) =>
      analyticsClient.track(AppStoreReviewPromptClickedEvent, { action, analyticsCorrelationId });
    // Being async, this turns a malformed storeUrl into a rejected promise instead of an
    // exception, so rate still reaches its track call.
    const openStore = async () =>
      externalNavigator.navigateToExternalUri({ url: new URL(storeUrl, location.href) });

    function rate(): void {
      void openStore();
      track("rate_the_app");
    }
    void showModal((modal) => <RateAppDialog {...modal} onRate={rate} onDecline={() => track("close")} />);
  };
}
