import { EventEmitter } from "node:events";
import { describe, expect, it, vi } from "vitest";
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
  installBackgroundService({ ...foundation, createBackgroundService: () => service });
  const tabBar = new OfflineStatusServiceServer(foundation);
  return {
    ...foundation,
    page,
    service,
    /** Answers how often the page was loaded for it. */
    loseAndRegainNetwork(): number {
      page.loadURL.mockClear();
      for (const status of [OfflineStatus.OFFLINE, OfflineStatus.ONLINE])
        tabBar.notifyOfflineStatusChanged({ status });
      return page.loadURL.mock.calls.length;
    },
  };
}

describe("the background page", () => {
  it("is loaded when the network is back, unless it is there or on its way", async () => {
    const { errorService, loseAndRegainNetwork, page, service } = await setUp();
    expect(loseAndRegainNetwork()).toBe(1);
    page.isLoadingMainFrame.mockReturnValueOnce(true);
    expect(loseAndRegainNetwork()).toBe(0);

    service.notifyRenderComplete();
    page.emit("did-start-navigation", { isMainFrame: true, isSameDocument: true });
    expect(loseAndRegainNetwork()).toBe(0);
    page.emit("did-start-navigation", { isMainFrame: true, isSameDocument: false });
    expect(loseAndRegainNetwork()).toBe(1);

    service.notifyRenderComplete();
    page.emit("render-process-gone", {}, { exitCode: 5, reason: "oom" });
    expect(loseAndRegainNetwork()).toBe(1);
    expect(errorService.messages).toEqual(["BackgroundService render process gone: oom."]);
  });

  it("takes a load that a newer one cuts short for no failure", async () => {
    const { page, service } = await setUp();
    page.loadURL.mockRejectedValue(new Error("ERR_ABORTED (-3) loading 'https://www.pelko.example/'"));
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
    page.isDestroyed.mockReturnValue(isClosed);
    expect(await Promise.allSettled([loaded])).toMatchObject([{ status }]);
  });
});
