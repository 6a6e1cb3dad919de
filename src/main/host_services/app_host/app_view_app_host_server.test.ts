/*
 * Tests how a tab consults its page before closing or navigating to the same content. `setUp`
 * opens one event stream per listener on a rendered tab, and each listener plays a page that
 * answers, stays silent or breaks off. The outcome is read from the host's close calls and the
 * recorded errors.
 */
import { Subject } from "rxjs";
import { afterEach, expect, it, vi } from "vitest";
import { createRenderedTab, OTHER_DESIGN_URL } from "#main/tabs/tab_view/testing/tab_harness.ts";
import type { AppHostEvent, AppHostEventReply } from "#schemas/host_services/app/app_host.ts";
import { BridgeGoneError } from "#services/host_rpc/errors.ts";

/** Does something on a stream when an event arrives there. */
type Listener = (replies: Subject<AppHostEventReply>, event: AppHostEvent) => void;

const answer =
  (defaultPrevented: boolean): Listener =>
  (replies, { id }) => {
    // The reply with a foreign id says the opposite and comes first, so a tab that did not match
    // replies by id would get the wrong result.
    replies.next({ serverMessageId: "another event", defaultPrevented: !defaultPrevented });
    replies.next({ serverMessageId: id, defaultPrevented });
  };

async function setUp(listeners: Listener[]) {
  const harness = await createRenderedTab();
  for (const listener of listeners) {
    const replies = new Subject<AppHostEventReply>();
    harness
      .appHostOf(harness.tab)
      .connectEvents({}, replies)
      .subscribe((event) => listener(replies, event));
  }
  return harness;
}

afterEach(() => vi.useRealTimers());

// One stream that takes the action over is enough to keep the tab open. A page that fails or stays
// silent cannot block closing. A bridge that is gone goes unreported, unlike a stream that ends or
// breaks.
it.each<{ page: string; listeners: Listener[]; closes: boolean; reports?: string[] }>([
  { page: "has no stream", listeners: [], closes: true },
  { page: "lets it", listeners: [answer(false), answer(false)], closes: true },
  { page: "takes it over on one stream of two", listeners: [answer(false), answer(true)], closes: false },
  { page: "never answers", listeners: [() => {}], closes: true },
  { page: "goes away", listeners: [(replies) => replies.error(new BridgeGoneError())], closes: true },
  {
    page: "ends its stream",
    listeners: [(replies) => replies.complete()],
    closes: true,
    reports: ["Stream closed."],
  },
  {
    page: "breaks its stream",
    listeners: [(replies) => replies.error(new Error("Broken."))],
    closes: true,
    reports: ["Broken.", "Stream erred."],
  },
])("closes a tab whose page $page: $closes", async ({ closes, listeners, reports = [] }) => {
  const { errorService, host, tab } = await setUp(listeners);
  vi.useFakeTimers();
  // Both run side by side, since closing may wait on time that passes only when the timers
  // advance. Five seconds are enough for the page that never answers.
  await Promise.all([tab.maybeConfirmThenClose(), vi.advanceTimersByTimeAsync(5000)]);
  expect(host.closeTabView.mock.calls).toEqual(
    closes ? [[{ tabViewId: "tab", checkBeforeUnload: true }]] : [],
  );
  expect(errorService.messages).toEqual(reports);
});

it("asks the page before navigating to the same content, unless the tab is discarded", async () => {
  const listener = vi.fn(answer(true));
  const { tab } = await setUp([listener]);
  expect(await tab.emitWillNavigateSameContentGuestEvent(OTHER_DESIGN_URL)).toEqual({
    defaultPrevented: true,
  });

  // The objection check returns true and the discard is urgent; after it the tab has no page left
  // to ask.
  await tab.discardUnlessObjected({ type: "urgent" }, () => true);
  expect(await tab.emitWillNavigateSameContentGuestEvent(OTHER_DESIGN_URL)).toEqual({
    defaultPrevented: false,
  });
  // The single entry proves that the second navigation never reached the listener, which would
  // have prevented it.
  expect(listener.mock.calls.map(([, event]) => event)).toMatchObject([
    { event: "WILL_NAVIGATE_SAME_CONTENT", url: OTHER_DESIGN_URL },
  ]);
});
