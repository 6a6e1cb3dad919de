/*
 * Carries the typed text into the store and, on submit, opens the link, reports it and empties the
 * field.
 */
import { actionBound } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { defineEvent } from "#services/analytics/events/definition.ts";
import type { ChromeServices } from "../../services/chrome_services.ts";
import type { LinkEntryStore, LinkInfo } from "./link_entry_store.ts";

const LinkEnteredEvent = defineEvent<LinkInfo>("create_tab_menu_link_entered");

export class LinkEntryPresenter {
  constructor(
    readonly store: LinkEntryStore,
    private readonly deps: {
      analyticsClient: Pick<AnalyticsClient, "track">;
      externalNavigator: ChromeServices["externalNavigator"];
    },
  ) {
    // Bound, because the form hands `setUrl` to its input as a bare function.
    makeObservable(this, { setUrl: actionBound, submit: actionBound });
  }

  setUrl(text: string): void {
    this.store.url = text;
  }

  /** Has the host open the link, which must be valid. */
  submit(): void {
    // Taken before the field is emptied, since `normalizedUrl` is derived from its text.
    const url = new URL(checkExists(this.store.normalizedUrl));
    // Not awaited: the event is sent and the field cleared without regard to the host's answer.
    void this.deps.externalNavigator.navigateToExternalUri({ url });
    this.deps.analyticsClient.track(LinkEnteredEvent, this.store.linkInfo(url));
    this.store.url = "";
  }
}
