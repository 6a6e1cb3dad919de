/*
 * Takes tabs from the harness through the loss and return of their page, on a fake clock. The
 * first group lets the inactivity threshold pass and checks what holds a discard back, the second
 * works on tabs that start without a page or lose it on request, and the last crashes the page.
 * Most discards show in isDiscarded and the page count, while the analytics events tell how often
 * and why they happened.
 */
import { EventEmitter } from "node:events";
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { createRenderedTab, createTab, DESIGN_URL, OTHER_DESIGN_URL } from "./testing/tab_harness.ts";

const MINUTE = 60_000;
const CONFIG = { thresholdMs: 30 * MINUTE };
/**
 * The last address has to come with the flag, since restoring a discarded tab without one fails
 * its precondition check.
 */
const DISCARDED = { initialIsDiscarded: true, initialLastNonFallbackUrl: DESIGN_URL };

// The fake clock also drives Date.now(), so the focus times given to the tabs and the advanced
// timers agree.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

describe("a tab out of focus", () => {
  it("is discarded when the threshold has passed since it lost the focus", async () => {
    // The tab lost focus 5 minutes ago, so 25 of the 30 minutes remain. The steps below stop one
    // millisecond short of that and then land on it.
    const { pages, tab } = await createRenderedTab({ initialLastUnfocusedAt: Date.now() - 5 * MINUTE });
    tab.setInactiveTabDiscardingConfig(CONFIG);

    await vi.advanceTimersByTimeAsync(25 * MINUTE - 1);
    expect(tab.isDiscarded).toBe(false);
    await vi.advanceTimersByTimeAsync(1);
    expect([tab.isDiscarded, tab.isContentRendered, tab.getUrl(), pages.size]).toEqual([
      true,
      false,
      DESIGN_URL,
      0,
    ]);
  });

  it("is spared while its page is too busy to say whether it has unsaved changes", async () => {
    const { page, tab } = await createRenderedTab({ initialLastUnfocusedAt: Date.now() });
    // A hung page leaves the unload check without an answer, which counts as an objection. The
    // timer then tries again later, so the discard still comes once the page responds.
    page().isHung = true;
    tab.setInactiveTabDiscardingConfig(CONFIG);
    await vi.advanceTimersByTimeAsync(40 * MINUTE);
    expect(tab.isDiscarded).toBe(false);

    page().isHung = false;
    await vi.advanceTimersByTimeAsync(2 * MINUTE);
    expect(tab.isDiscarded).toBe(true);
  });

  it("is spared while focused or while the setting is off, and then counts from its last loss of focus", async () => {
    const { host, tab } = await createRenderedTab();
    tab.setInactiveTabDiscardingConfig(CONFIG);
    host.isFocused = true;
    await vi.advanceTimersByTimeAsync(40 * MINUTE);

    host.isFocused = false;
    tab.emitUnfocused();
    await vi.advanceTimersByTimeAsync(29 * MINUTE);
    // The tab has been unfocused for 29 minutes here and for 69 after the next wait. Turning the
    // setting off stops the discard but keeps the time of the lost focus, so turning it on again
    // makes the tab due at once.
    tab.setInactiveTabDiscardingConfig(undefined);
    await vi.advanceTimersByTimeAsync(40 * MINUTE);
    expect(tab.isDiscarded).toBe(false);

    tab.setInactiveTabDiscardingConfig(CONFIG);
    await vi.advanceTimersByTimeAsync(0);
    expect(tab.isDiscarded).toBe(true);
  });

  it("is spared while its page has a popup open", async () => {
    const { page, tab } = await createRenderedTab();
    const popup = new EventEmitter();
    // A bare emitter will do as the popup, since its "closed" event is what ends the hold on the
    // tab.
    page().emit("did-create-window", popup);
    tab.setInactiveTabDiscardingConfig(CONFIG);
    await vi.advanceTimersByTimeAsync(40 * MINUTE);
    expect(tab.isDiscarded).toBe(false);

    popup.emit("closed");
    // The popup blocks discardUnlessObjected but not the timer's own isDue check, so the timer has
    // kept retrying and needs no new loss of focus.
    await vi.advanceTimersByTimeAsync(MINUTE);
    expect(tab.isDiscarded).toBe(true);
  });
});

describe("a discarded tab", () => {
  it("has no page, but is known by its design", async () => {
    const { pages, tab } = await createTab(DISCARDED);
    expect([pages.size, tab.documentId, tab.title]).toEqual([0, "DSpringDeck", "New"]);
    expect(tab.contentId).toBeDefined();
    expect([tab.getMemoryUsage([]), await tab.getJsMemoryUsage()]).toEqual([undefined, undefined]);
  });

  it("goes straight to another address without loading its last one", async () => {
    const { errorService, page, tab } = await createTab(DISCARDED);
    await tab.loadUrl(OTHER_DESIGN_URL);
    // One history entry shows that the new page began blank. Had the tab been restored in the
    // usual way, its last address would have started loading first.
    expect(page().navigationHistory.getAllEntries()).toEqual([{ url: OTHER_DESIGN_URL }]);
    expect(errorService.reports).toEqual([]);
  });

  it("counts its discards across runs, and names the memory pressure at one restore only", async () => {
    const { analyticsService, tab } = await createRenderedTab({
      initialAnalyticsContext: { discardCount: 4 },
    });
    for (const reason of [
      { type: "urgent", memoryPressureCorrelationId: "spell" },
      { type: "proactive" },
    ] as const) {
      await tab.discardUnlessObjected(reason, () => true);
      // The second call finds no page and returns false without counting, so each round adds one:
      // 4 becomes 5, then 6.
      await tab.discardUnlessObjected(reason, () => true);
      tab.focus();
      // Lets the load started by the focus settle, because canDiscard is false while an address is
      // still waiting to load.
      await vi.advanceTimersByTimeAsync(0);
    }

    expect(analyticsService.propertiesOf("tab_discarded")).toMatchObject([
      {
        type: "urgent",
        discard_count: 5,
        tab_info: { app_tab_count: 3, document_id: "DSpringDeck", window_id: "window" },
      },
      { type: "proactive", discard_count: 6 },
    ]);
    const restores = analyticsService.propertiesOf("tab_restored");
    // The first restore reports the id and clears it. The proactive discard brings none, so the
    // second restore has nothing to name.
    expect(restores.map((event) => event.memory_pressure_correlation_id)).toEqual(["spell", undefined]);
  });

  it("does not hear its old page once it has a new one", async () => {
    const { page, tab } = await createRenderedTab({ initialTitle: "Spring launch" });
    // Kept in a variable because page() gives the current page, which will be another one after
    // the restore.
    const oldPage = page();
    await tab.discardUnlessObjected({ type: "urgent" }, () => true);
    tab.focus();

    // Both events reach listeners that were registered through whileOpen, which ignores them once
    // their page has closed.
    oldPage.emit("page-title-updated", {}, "Goodbye");
    oldPage.emit("render-process-gone", {}, { reason: "killed" });
    await vi.advanceTimersByTimeAsync(0);
    expect([tab.title, tab.isDiscarded]).toEqual(["Spring launch", false]);
  });
});

describe("a tab whose process is lost", () => {
  it.each([
    { isHome: false, isFocused: false, isDiscarded: true, location: "web_editor" },
    { isHome: false, isFocused: true, isDiscarded: false, location: "web_editor" },
    { isHome: true, isFocused: false, isDiscarded: false, location: "web_home" },
  ])("%j", async ({ isDiscarded, isFocused, isHome, location }) => {
    const { analyticsService, host, page, tab } = await createRenderedTab({ isHome });
    host.isFocused = isFocused;
    page().crash();
    await vi.advanceTimersByTimeAsync(0);

    // Content stops counting as rendered in all three cases, but just the unfocused tab that is
    // not home gives up its page.
    expect([tab.isDiscarded, tab.isContentRendered]).toEqual([isDiscarded, false]);
    expect(analyticsService.propertiesOf("mobile_webview_crashed")).toMatchObject([
      { is_visible: isFocused, location, process_crash: true },
    ]);
  });

  it("during a load in the background is discarded once the load has settled", async () => {
    const { errorService, page, tab } = await createTab();
    // The held load keeps urlToLoad set when the process goes. The handler stores that address as
    // the last one before it waits for the load to settle, so the tab can be discarded and still
    // knows where to return.
    page().holdsLoads = true;
    void tab.loadUrl(DESIGN_URL);
    page().crash();
    await vi.advanceTimersByTimeAsync(0);

    expect([tab.isDiscarded, tab.getUrl(), errorService.reports]).toEqual([true, DESIGN_URL, []]);
  });

  it("a second time no longer counts as rendered, so closing it waits for no answer", async () => {
    const { host, page, tab } = await createRenderedTab();
    // Focus keeps the crashed page in place, so the reload and the second crash happen on the same
    // page.
    host.isFocused = true;
    page().crash();
    await tab.reload();
    tab.notifyRenderComplete();
    // The handler must stay registered after the first crash. It clears the document before its
    // first await, so no timer has to advance before the check.
    page().crash();

    expect(tab.isContentRendered).toBe(false);
  });
});
