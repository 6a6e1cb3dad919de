import { EventEmitter } from "node:events";
import { afterEach, expect, it, vi } from "vitest";
import { systemClock } from "#base/time/clock.ts";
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
    clock: systemClock,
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

it("returns after a crash, unless it keeps crashing or its window has closed", async () => {
  const { chromePage, errorService, page } = setUp();
  const loadFile = vi.spyOn(page, "loadFile");
  async function isLoadedAfterCrash(): Promise<boolean> {
    loadFile.mockClear();
    page.emit("render-process-gone", {}, { reason: "oom" });
    await vi.advanceTimersByTimeAsync(1000);
    return loadFile.mock.calls.length > 0;
  }

  for (const isLoaded of [true, true, true, false]) expect(await isLoadedAfterCrash()).toBe(isLoaded);
  expect(errorService.messages).toEqual(["The tab bar's page keeps crashing: oom."]);

  await vi.advanceTimersByTimeAsync(60_000);
  expect(await isLoadedAfterCrash()).toBe(true);
  chromePage.close();
  expect(await isLoadedAfterCrash()).toBe(false);
});

it("may be loaded anew before it has loaded", async () => {
  const { chromePage, page } = setUp();
  page.holdsLoads = true;
  const loads = Promise.all([chromePage.load(), chromePage.load()]);
  await vi.advanceTimersByTimeAsync(0);
  page.finishLoad();
  await expect(loads).resolves.toBeDefined();
});
