/*
 * Emits will-download on the session by hand and checks which of the tab's download promises
 * settles, and how. The last argument of each emit stands for the page that the item belongs to,
 * and null for one that is gone. The cases cover a live page, a closed tab and a discarded one.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createRenderedTab } from "../testing/tab_harness.ts";

const FILE_URL = "https://files.pelko.example/a%20poster.png";

/**
 * The first address in the chain is the requested one, and requests are matched by it.
 */
const itemOf = (...urlChain: string[]) => ({ getURLChain: () => urlChain });

beforeEach(() => {
  // The function returned below is run by vitest after each test, which restores the real timers.
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

it("answers downloads of one address in turn, whatever it redirects to and however it is spelt", async () => {
  const { errorService, page, session, tab } = await createRenderedTab();
  // The raw space becomes %20 when the address is parsed, so both requests wait under the same
  // address.
  const downloads = [tab.downloadUrl(FILE_URL), tab.downloadUrl("https://files.pelko.example/a poster.png")];
  const items = [itemOf(FILE_URL, "https://cdn.example/1"), itemOf(FILE_URL)];

  // Were this item not ignored, it would use up the first request and shift the results.
  session.emit("will-download", {}, itemOf(FILE_URL), { anotherPage: true });
  for (const item of items) session.emit("will-download", {}, item, page());
  expect(await Promise.all(downloads)).toEqual(items);
  expect(errorService.reports).toEqual([]);

  // Both requests are used up by now, so a further item from the live page is reported.
  session.emit("will-download", {}, itemOf(FILE_URL), page());
  expect(errorService.reports).toMatchObject([{ level: "warning", params: { sampleRate: 0.1 } }]);
});

describe("a download that has not begun when its page goes", () => {
  it("is cancelled if the tab was closed, while other pages' downloads go on", async () => {
    const { session, tab } = await createRenderedTab();
    const download = tab.downloadUrl(FILE_URL);
    // The promise fails at once, but the request stays on record so that its late item can be
    // recognised and cancelled.
    tab.destroy();
    await expect(download).rejects.toThrow("closed");

    const event = { preventDefault: vi.fn() };
    session.emit("will-download", event, itemOf(FILE_URL), { anotherPage: true });
    session.emit("will-download", event, itemOf("https://files.pelko.example/other"), null);
    expect(event.preventDefault).not.toHaveBeenCalled();
    session.emit("will-download", event, itemOf(FILE_URL), null);
    expect(event.preventDefault).toHaveBeenCalledOnce();
  });

  it("goes on if the tab was discarded, and fails if it never begins", async () => {
    const { session, tab } = await createRenderedTab();
    const [first, second] = [tab.downloadUrl(FILE_URL), tab.downloadUrl(FILE_URL)];
    await tab.discardUnlessObjected({ type: "urgent" }, () => true);

    const item = itemOf(FILE_URL);
    session.emit("will-download", {}, item, null);
    expect(await first).toBe(item);
    // This is the full limit for late items. It ends the second request and removes the listener.
    vi.advanceTimersByTime(600_000);
    await expect(second).rejects.toThrow("closed");
    expect(session.listenerCount("will-download")).toBe(0);
  });
});
