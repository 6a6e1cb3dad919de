/*
 * Runs a ChromePage on a fake page and a fake clock, to see when it loads its file again and which
 * failed loads reach the caller. Crashes and failed loads are raised by hand on the page that
 * `setUp` returns. The clock stands still unless a test moves it, and `load()` waits on a zero
 * delay before it calls `loadFile`, so each test has to advance the timers even by 0 to get that
 * far.
 */
import { EventEmitter } from "node:events";
import { afterEach, expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { FakePage } from "../tab_view/testing/fake_page.ts";
import { ChromePage } from "./chrome_page.ts";
import { getCustomTitleBarOptions } from "./title_bar.ts";

afterEach(() => vi.useRealTimers());

function setUp() {
  vi.useFakeTimers();
  const page = new FakePage(1, new EventEmitter());
  const errorService = new RecordingErrorService();
  const chromePage = new ChromePage({
    baseWindow: {
      getBounds: () => ({ x: 0, y: 0, width: 800, height: 600 }),
      isDestroyed: () => false,
      isFocused: () => true,
      isFullScreen: () => false,
    },
    contents: page.view.webContents,
    customTitleBarOptions: getCustomTitleBarOptions("darwin", {
      titleBarOverlay: { color: "", symbolColor: "" },
    }),
    errorService,
    localRoutes: {
      getDesktopChromeFile: () => ({
        path: "bar.html",
        options: { query: { locale: "en", baseBootstrap: "", pageBootstrap: "" } },
      }),
    },
    relay: { notifyPageLeft() {} },
    tabHostId: "window",
    theme: { highColorContrast: false },
    translationLocale: "en",
    views: { addChrome() {}, notifyChromeBlurred() {}, removeChrome() {}, setChromeDisplayMode() {} },
    windowControls: { getWindowControlsWidth: async () => 70 },
  });
  return { chromePage, errorService, page };
}

it("returns after every crash, ever more slowly until it holds, but not to a window that has closed", async () => {
  const { chromePage, errorService, page } = setUp();
  const loadFile = vi.spyOn(page, "loadFile");
  /** Answers the seconds until it was loaded again, if it was. */
  async function crash(): Promise<number | undefined> {
    const start = Date.now();
    let wait: number | undefined;
    // Replaced for each crash, so that it measures from this crash's `start`. If nothing calls it,
    // `wait` stays undefined.
    loadFile.mockImplementation(async () => {
      wait = (Date.now() - start) / 1000;
    });
    page.emit("render-process-gone", {}, { reason: "oom" });
    await vi.runAllTimersAsync();
    return wait;
  }

  for (const wait of [0.5, 1, 2, 4, 8]) expect(await crash()).toBeCloseTo(wait);
  // A quiet minute makes the next wait short again: 0.5 seconds, though the last one was 8.
  await vi.advanceTimersByTimeAsync(61_000);
  expect(await crash()).toBeCloseTo(0.5);
  // Five crashes from the loop and one after the pause. A reload that failed would add a message
  // of its own.
  expect(errorService.messages).toEqual(Array(6).fill("The tab bar's page has crashed: oom."));

  chromePage.close();
  expect(await crash()).toBeUndefined();
});

it("fails with a load that fails, but not with one that the next load or the window's end cuts short", async () => {
  const { chromePage, page } = setUp();
  page.holdsLoads = true;
  // Both calls raise `loadCount` before either reaches `loadFile`. The first then finds 1 < 2 and
  // swallows its failure, while the second finds 2 < 2 and throws.
  const loads = Promise.allSettled([chromePage.load(), chromePage.load()]);
  await vi.advanceTimersByTimeAsync(0);
  page.failLoad(-6);
  expect(await loads).toMatchObject([{ status: "fulfilled" }, { status: "rejected" }]);

  const last = chromePage.load();
  // Brings the load as far as `loadFile`. It is the newest one, so only `isClosed` can keep its
  // failure from the caller.
  await vi.advanceTimersByTimeAsync(0);
  chromePage.close();
  await expect(last).resolves.toBeUndefined();
});
