/*
 * Runs the link field's presenter and store together, checking which links are opened and reported
 * and which are refused.
 */
import { expect, it } from "vitest";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { LinkEntryPresenter } from "./link_entry_presenter.ts";
import { LinkEntryStore } from "./link_entry_store.ts";

function enter(text: string) {
  const opened: string[] = [];
  const analyticsClient = new RecordingAnalyticsClient();
  const store = new LinkEntryStore("www.pelko.example", ["^https://go\\.short\\.example/"]);
  const presenter = new LinkEntryPresenter(store, {
    analyticsClient,
    externalNavigator: {
      // The body runs up to its end without an `await`, so the address is recorded before `submit`
      // returns.
      async navigateToExternalUri({ url }) {
        opened.push(url.href);
        return { navigationWasBlocked: false };
      },
    },
  });
  presenter.setUrl(text);
  return { presenter, store, opened, analyticsClient };
}

it.each([
  ["pelko.example/design/DSpringDeck/edit", { document_id: "DSpringDeck", link_type: "editor" }],
  ["https://eu.pelko.example/design/DSpring-_01", { document_id: "DSpring-_01", link_type: "editor" }],
  ["go.short.example/launch", { link_type: "shortlink" }],
])("opens and reports %s", (text, properties) => {
  const { presenter, store, opened, analyticsClient } = enter(text);
  expect(store.errorMessage).toBeUndefined();
  presenter.submit();
  // The scheme is taken off and put back, so one expectation fits texts with and without it.
  expect(opened).toEqual([`https://${text.replace("https://", "")}`]);
  expect(analyticsClient.events).toEqual([{ name: "create_tab_menu_link_entered", properties }]);
  expect([store.url, store.errorMessage]).toEqual(["", undefined]);
});

// Each text fails in its own way. For instance, `elko.example` is the tail of the server's domain
// but not a whole label, `DShort` has five characters after the D where ten are needed, and `/x`
// keeps the design path from coming first.
it.each([
  "https://other.example/design/DSpringDeck",
  "https://elko.example/design/DSpringDeck",
  "https://www.pelko.example.other.example/design/DSpringDeck",
  "https://www.pelko.example/design/DShort",
  "https://www.pelko.example/x/design/DSpringDeck",
  "not a link",
])("refuses %s", (text) => {
  const { store } = enter(text);
  expect([store.normalizedUrl, store.errorMessage]).toEqual([undefined, "Please enter a valid design link"]);
});
