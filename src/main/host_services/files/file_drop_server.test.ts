/*
 * Follows dropped files from the drop to the poll that fetches them. The bare server, with a tab
 * that shows the service's page throughout, covers polling and resetting. The rendered tab covers
 * the wiring: files are held until a service page renders, and lost on navigation or a change of
 * user. Time is faked, so idle polls end without real waiting.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { createRenderedTab, HOME_URL } from "#main/tabs/tab_view/testing/tab_harness.ts";
import { createFileDropServer, FileDropServiceServer } from "./file_drop_server.ts";

const BASE = "https://www.pelko.example";
const NONE = { eventType: "NONE" };
const [A, B] = [
  { url: "pelko-file://a", mimeType: "image/png" },
  { url: "pelko-file://b", mimeType: "image/png" },
];

/**
 * The tab already renders the service's page, so emitOpenFile delivers before it returns.
 */
const createServer = () =>
  new FileDropServiceServer({
    remoteRoutes: { isServiceUrl: (address) => address === BASE },
    tabView: { isContentRendered: true, shownOrigin: BASE },
  });

// Vitest runs the returned function after each test.
beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

// The empty list is ignored, so the second list is still there for the poll. The timer count shows
// that an answered poll leaves no timeout behind.
it("gives the newest list to the next poll, or at once to a waiting one", async () => {
  const server = createServer();
  server.emitOpenFile([A]);
  server.emitOpenFile([A, B]);
  server.emitOpenFile([]);
  expect(await server.pollFileDropEvent()).toEqual({ eventType: "SUBMITTED_V2", files: [A, B] });

  const waiting = server.pollFileDropEvent();
  server.emitOpenFile([B]);
  expect(await waiting).toEqual({ eventType: "SUBMITTED_V2", files: [B] });
  expect(vi.getTimerCount()).toBe(0);
});

// Three quarters of the page's 20,000 ms are 15,000 ms.
it("answers an idle poll before the page's own time runs out", async () => {
  const server = createServer();
  server.setPollingTimeout({ timeout: 20_000 });
  const start = Date.now();
  const poll = server.pollFileDropEvent();
  await vi.advanceTimersToNextTimerAsync();
  expect([await poll, Date.now() - start]).toEqual([NONE, 15_000]);
});

it("holds a user's files while the tab is offline or elsewhere, until it renders a page of the service", async () => {
  const { browsingSession, page, tab, ...f } = await createRenderedTab({ isHome: true });
  const server = createFileDropServer({ ...f, tabView: tab });
  // Running the timers lets a poll without files end with NONE, where it would otherwise wait
  // forever on the faked clock.
  async function renderAndPoll() {
    page().finishLoad();
    tab.notifyRenderComplete();
    const poll = server.pollFileDropEvent();
    await vi.runAllTimersAsync();
    return poll;
  }
  const files = [{ ...A, filename: "a.png", path: "/a.png" }];
  page().holdsLoads = true;
  void tab.loadUrl(HOME_URL);
  page().failLoad(-105);
  await renderAndPoll();

  // These files are still held and not yet in a delivery, so the resets on the navigations that
  // follow do not touch them.
  tab.dropFile(files);
  expect(await renderAndPoll()).toEqual(NONE);
  void tab.loadUrl("https://elsewhere.example/");
  expect(await renderAndPoll()).toEqual(NONE);
  void tab.loadUrl(HOME_URL);
  expect(await renderAndPoll()).toEqual({ eventType: "SUBMITTED_V2", files });

  tab.dropFile(files);
  page().navigateInPage(`${HOME_URL}?step=2`);
  expect(await renderAndPoll()).toEqual({ eventType: "SUBMITTED_V2", files });
  // Here the service's page is already rendered, so the files go straight into the delivery, and
  // the reload's navigation discards them. The in-page navigation above did not.
  tab.dropFile(files);
  void tab.reload();
  expect(await renderAndPoll()).toEqual(NONE);

  browsingSession.signIn({ userId: "A", brandId: "one" });
  void tab.loadUrl("https://elsewhere.example/");
  await renderAndPoll();
  // Dropped elsewhere, so the files are only held. A navigation would let them through to the next
  // service page, and it is the change of user that must withdraw them.
  tab.dropFile(files);
  browsingSession.signIn({ userId: "B", brandId: "one" });
  void tab.loadUrl(HOME_URL);
  expect(await renderAndPoll()).toEqual(NONE);
});

it("does not give the next page what was dropped for the one before", async () => {
  const server = createServer();
  server.emitOpenFile([A]);
  server.resetEmitter();
  const waiting = server.pollFileDropEvent();
  // The first reset dropped the files, and this one ends the poll that began after it.
  server.resetEmitter();
  expect(await waiting).toEqual(NONE);
});
