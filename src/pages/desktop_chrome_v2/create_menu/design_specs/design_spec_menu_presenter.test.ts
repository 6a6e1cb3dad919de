/*
 * Tests the menu's presenter together with its real store, with the network replaced by calls that
 * wait until a test answers them. Answers can thus arrive late, in the wrong order or as errors.
 * Time is faked, so the pause before a search is measured to the millisecond. Requests are
 * numbered in the order they were sent, and number 0 is the load of the initial list that opening
 * the menu starts.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import {
  DesignSpecSearchComponent,
  SearchDesignSpecsResponse,
} from "#schemas/api/design_spec/design_spec_search.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import { designSpecNamed } from "../testing/design_spec_named.ts";
import { HeldCalls } from "../testing/held_calls.ts";
import { DesignSpecMenuPresenter } from "./design_spec_menu_presenter.ts";
import { LoadStatus } from "./design_spec_menu_store.ts";

/**
 * The rows for an empty query once Card and Poster have loaded; the first two come from the store,
 * not from the response.
 */
const INITIAL_ROWS = ["Custom size", "Suggested", "Card", "Poster"];
const found = (...names: string[]) =>
  SearchDesignSpecsResponse.create({ results: names.map(designSpecNamed) });

// Has to be in place before a menu is opened, so that its timers run on the fake clock.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function openMenu() {
  const searches = new HeldCalls<{ query: string }, SearchDesignSpecsResponse>();
  const record = async () => ({ sessionToken: "" });
  const deps = {
    analyticsClient: new RecordingAnalyticsClient(),
    designSpecClient: {
      searchDesignSpecs: searches.call,
      recordSearchQuery: record,
      recordSearchUsage: record,
    },
    errorService: new RecordingErrorService(),
    offlineStatusStore: new OfflineStatusStore(),
    searchComponent: DesignSpecSearchComponent.EDITOR_CREATE_NEW_DESIGN,
  };
  const presenter = new DesignSpecMenuPresenter(deps);
  const { store } = presenter;
  // Not awaited, because the request stays open until a test settles it.
  void presenter.initialize();
  return {
    ...deps,
    presenter,
    store,
    searches,
    labels: () => store.rows.map(({ label }) => label),
    queries: () => searches.requests.map(({ query }) => query),
    // Does what the search field would: sets the text in the store, reports the change, then lets
    // time pass. The default of 500 ms is just long enough for a waiting search to be sent.
    async type(text: string, pauseMs = 500) {
      Object.assign(store, { query: text, rawText: text, hasQuery: text !== "" });
      store.onQueryChanged();
      await vi.advanceTimersByTimeAsync(pauseMs);
    },
  };
}

async function openLoadedMenu() {
  const menu = openMenu();
  await menu.searches.settle(0, found("Card", "Poster"));
  return menu;
}

it("loads the list once, even an empty one, and again only after a failure", async () => {
  const { presenter, store, searches, errorService, labels } = openMenu();
  // Comes while the first load is still open and must not send a second request.
  void presenter.initialize();
  await searches.settle(0, new Error("down"));
  expect(store.initialStatus).toBe(LoadStatus.FAILED);
  expect(errorService.reports).toHaveLength(1);

  void presenter.initialize();
  await searches.settle(1, found());
  // The empty list counts as loaded, so this sends nothing and the total stays at 2.
  await presenter.initialize();
  expect(searches.requests).toHaveLength(2);
  expect(labels()).toEqual([]);
});

it("searches for the first key at once and for the rest at the next pause, and drops the older answer", async () => {
  const { type, searches, queries, labels, store } = await openLoadedMenu();
  await type("p", 100);
  await type("po", 100);
  await type("pos", 499);
  // "p" went out at once, "po" was replaced by "pos" after 100 ms, and "pos" is 1 ms short of its
  // pause.
  expect(queries()).toEqual(["", "p"]);
  await vi.advanceTimersByTimeAsync(1);

  // The newer request is answered first, so the answer to "p" arrives late and must not replace
  // its result.
  await searches.settle(2, found("Poster"));
  await searches.settle(1, found("Poster", "Presentation"));
  expect(labels()).toEqual(["Poster"]);
  expect(store.loading).toBe(false);

  // Emptying the field brings back the initial list without another request.
  await type("");
  expect(labels()).toEqual(INITIAL_ROWS);
  expect(queries()).toEqual(["", "p", "pos"]);
});

it("keeps the results of a search when the initial list comes later, and when the next search fails", async () => {
  const { type, searches, labels, errorService } = openMenu();
  // Typed before the initial list has arrived, so this search is request 1 while request 0 is
  // still open.
  await type("post");
  await searches.settle(1, found("Poster"));
  await searches.settle(0, found("Card", "Poster"));
  await type("poste");
  await searches.settle(2, new Error("down"));
  expect(labels()).toEqual(["Poster"]);
  expect(errorService.reports).toHaveLength(1);
});

it.each([
  { closed: false, expected: ["", "ab"] },
  { closed: true, expected: [""] },
])("holds a search back while offline (menu closed meanwhile: $closed)", async ({ closed, expected }) => {
  const { type, queries, presenter, offlineStatusStore } = await openLoadedMenu();
  offlineStatusStore.setOfflineStatus(OfflineStatus.OFFLINE);
  // As the first key this would go out at once when online. It is held back and then replaced by
  // "ab", the only search sent on reconnecting.
  await type("a");
  await type("ab");
  if (closed) presenter.cancelPendingSearch();
  offlineStatusStore.setOfflineStatus(OfflineStatus.ONLINE);
  // Lets every timer run out, so that a search sent late would show up in the closed case as well.
  await vi.runAllTimersAsync();
  expect(queries()).toEqual(expected);
});

it.each([
  [1, ["Custom size", "Card", "Poster", "Custom size"]],
  [-1, ["Custom size", "Poster", "Card", "Custom size"]],
] as const)("a step of %i starts at the top, skips the caption and goes round", async (step, expected) => {
  const { store, queries } = await openLoadedMenu();
  for (const label of expected) {
    store.select(step);
    // Each step also writes the selected row's label into the search field. Both directions begin
    // at "Custom size"; going up then continues from the bottom with "Poster".
    expect([store.query, store.selectedRow?.label]).toEqual([label, label]);
  }
  // Filling in the label must not set off a search for it.
  expect(queries()).toEqual([""]);
});

it("reports a choice without the secrets of a pasted link, and without the query of an earlier opening", async () => {
  const { type, presenter, analyticsClient } = await openLoadedMenu();
  // The path segment after the design's id is to be masked in the report and everything from the
  // question mark on left out.
  await type("https://www.pelko.example/design/DSpringDeck/secret/edit?token=1");
  presenter.reportDesignSpecChosen(designSpecNamed("Card"), 0);
  // Stands for opening the menu again: it sends no request but clears the query.
  await presenter.initialize();
  presenter.reportDesignSpecChosen(designSpecNamed("Card"), 2);

  const [first, second] = analyticsClient.propertiesOf("homepage_in_design_spec_clicked");
  expect(first).toEqual({
    category: "Card-category",
    doctype: "Card-type",
    search_query: "https://www.pelko.example/design/DSpringDeck/*****/edit",
    location: "create-new-design-button-flyout",
    tab_name: "create_new",
    analytics_correlation_id: expect.any(String),
    entry_order: 0,
  });
  // Spreading the first event brings in its actual correlation id, so this also checks that the id
  // is the same for both choices.
  expect(second).toEqual({ ...first, search_query: "", entry_order: 2 });
});
