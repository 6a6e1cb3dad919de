/*
 * Tests when the hidden background page is loaded again, and which failures count. The real
 * service and its installer run against a fake page, an event emitter with mocked load functions,
 * and fake time drives the retries. Network changes come in through the offline status server, as
 * they would from the tab bar.
 */
import { EventEmitter } from "node:events";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { OfflineStatusServiceServer } from "../app/offline_status_server.ts";
import { BackgroundService, installBackgroundService } from "./background_service.ts";

async function setUp() {
  const foundation = await createFoundationFixture();
  const page = Object.assign(new EventEmitter(), {
    isDestroyed: vi.fn(() => false),
    isLoadingMainFrame: vi.fn(() => false),
    loadURL: vi.fn(async () => {}),
  });
  const service = new BackgroundService({ ...foundation, logInfo() {}, page });
  // Installing already loads the page once, so each test starts with that load made.
  installBackgroundService({ ...foundation, createBackgroundService: () => service });
  const tabBar = new OfflineStatusServiceServer(foundation);
  return {
    ...foundation,
    page,
    service,
    /** Answers how often the page was loaded for it. */
    loseAndRegainNetwork(): number {
      // Clears the recorded calls but keeps the mocked behaviour.
      page.loadURL.mockClear();
      for (const status of [OfflineStatus.OFFLINE, OfflineStatus.ONLINE])
        tabBar.notifyOfflineStatusChanged({ status });
      // Can be read at once, because the reaction runs synchronously and `load` calls `loadURL`
      // before its first pause.
      return page.loadURL.mock.calls.length;
    },
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  // Vitest runs the returned function after each test.
  return () => void vi.useRealTimers();
});

describe("the background page", () => {
  it.each([
    ["ERR_CONNECTION_RESET (-101)", 0],
    ["ERR_CERT_INVALID (-207)", 1],
  ])("is tried again after %s, ever more slowly, until it loads", async (code, reports) => {
    const { browsingSession, errorService, page } = await setUp();
    const start = Date.now();
    const seconds: number[] = [];
    page.loadURL.mockImplementation(async () => {
      // `push` returns the new length, so loads one to eight fail and the ninth succeeds.
      if (seconds.push((Date.now() - start) / 1000) <= 8) throw new Error(code);
    });
    browsingSession.signIn({ userId: "A", brandId: "team" });
    await vi.runAllTimersAsync();
    // The waits double from half a second up to 32 seconds, and the next is held at 60: 63.5 + 60
    // = 123.5.
    expect(seconds).toEqual([0, 0.5, 1.5, 3.5, 7.5, 15.5, 31.5, 63.5, 123.5]);
    // A certificate error is reported for the first load only, as retries merely log. A network
    // error is not reported at all.
    expect(errorService.reports).toHaveLength(reports);
  });

  it("is loaded again after an error page and after a crash, but not while there is no network", async () => {
    const { offlineStatusStore, page } = await setUp();
    const countLoadsAfter = async (...event: [string, ...unknown[]]) => {
      page.loadURL.mockClear();
      page.emit(...event);
      await vi.runAllTimersAsync();
      return page.loadURL.mock.calls.length;
    };
    expect(await countLoadsAfter("did-navigate", {}, "", 200)).toBe(0);
    expect(await countLoadsAfter("did-navigate", {}, "", 503)).toBe(1);
    expect(await countLoadsAfter("render-process-gone", {}, { exitCode: 5, reason: "oom" })).toBe(1);
    new OfflineStatusServiceServer({ offlineStatusStore }).notifyOfflineStatusChanged({
      status: OfflineStatus.OFFLINE,
    });
    // The retry timer still fires, but finds the network offline and does not load.
    expect(await countLoadsAfter("did-navigate", {}, "", 503)).toBe(0);
  });

  it("is loaded when the network is back, unless it is there or on its way", async () => {
    const { errorService, loseAndRegainNetwork, page, service } = await setUp();
    expect(loseAndRegainNetwork()).toBe(1);
    // The one-time value is used when the network returns: going offline ends the reaction before
    // it asks whether the page is loading.
    page.isLoadingMainFrame.mockReturnValueOnce(true);
    expect(loseAndRegainNetwork()).toBe(0);

    service.notifyRenderComplete();
    // A navigation within the same document keeps the rendered content, so no load follows. The
    // next one replaces the document and clears it.
    page.emit("did-start-navigation", { isMainFrame: true, isSameDocument: true });
    expect(loseAndRegainNetwork()).toBe(0);
    page.emit("did-start-navigation", { isMainFrame: true, isSameDocument: false });
    expect(loseAndRegainNetwork()).toBe(1);

    service.notifyRenderComplete();
    // The crash clears the rendered state, so the returning network loads the page although it had
    // been rendered before.
    page.emit("render-process-gone", {}, { exitCode: 5, reason: "oom" });
    expect(loseAndRegainNetwork()).toBe(1);
    expect(errorService.messages).toEqual(["BackgroundService render process gone: oom."]);
  });

  it("takes a load that a newer one cuts short for no failure", async () => {
    const { page, service } = await setUp();
    page.loadURL.mockRejectedValue(new Error("ERR_ABORTED (-3) loading 'https://www.pelko.example/'"));
    // Both calls are counted before either rejection arrives. The first sees a newer load and
    // resolves; the second is the newest, so its error stands.
    expect(await Promise.allSettled([service.load(), service.load()])).toMatchObject([
      { status: "fulfilled" },
      { status: "rejected" },
    ]);
  });

  it.each([
    ["ERR_NAME_NOT_RESOLVED (-105)", false, "fulfilled"],
    ["ERR_FAILED (-2)", true, "fulfilled"],
    ["ERR_FAILED (-2)", false, "rejected"],
    ["ERR_CERT_INVALID (-207)", false, "rejected"],
  ])("takes %s (closed meanwhile: %s) as %s", async (code, isClosed, status) => {
    const { page, service } = await setUp();
    page.loadURL.mockRejectedValue(new Error(`${code} loading 'https://www.pelko.example/'`));
    const loaded = service.reload();
    // The page closes after the load has begun, so the check after the failure is the one tested
    // here, not the one at the start.
    page.isDestroyed.mockReturnValue(isClosed);
    expect(await Promise.allSettled([loaded])).toMatchObject([{ status }]);
  });
});
