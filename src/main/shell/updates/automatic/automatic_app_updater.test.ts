/*
 * Runs the automatic updater against a fake feed on fake time, to pin down when a downloaded file
 * becomes installable and when it stops being so. Each updater test starts the polling loop
 * through one helper, then advances the clock past downloads and polls, and looks at the update
 * information, the client and the reported errors. The last test covers the launch redirect's
 * lifetime alone.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { systemClock } from "#base/time/clock.ts";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import { QuitGate } from "#main/shell/events/quit_gate.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { AutomaticAppUpdater } from "./automatic_app_updater.ts";
import { chooseGeneration } from "./generations.ts";
import { LaunchRedirectStore } from "./launch_redirect.ts";
import type { FeedEntry } from "./update_client.ts";

const HOUR = 3_600_000;

// Vitest runs the returned function after each test, which gives the real timers back.
beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

/** Version 1.2.0 on Windows, where a download takes a second and only `signedVersions` pass. */
function startUpdater(flagNumber: number, signedVersions = ["1.3.0"]) {
  // Tests change `version` while the updater runs, to publish a newer file.
  const feed = { version: "1.3.0", downloads: 0 };
  const client = {
    installOnQuit: false,
    quitAndInstall: vi.fn(),
    check: async (): Promise<FeedEntry> => ({
      version: feed.version,
      cancel() {},
      download(onProgress) {
        feed.downloads++;
        onProgress({ speedBytesPerSecond: 5, totalBytes: 10, transferredBytes: 5 });
        // The version doubles as the file's path, which is how `verifyAppUpdate` finds it in
        // `signedVersions`. It is read when the download starts, so a later change of the feed
        // does not alter a file under way.
        return new Promise((resolve) => setTimeout(resolve, 1000, feed.version));
      },
    }),
  };
  const errorService = new RecordingErrorService();
  const quitGate = new QuitGate({ errorService });
  const updater = new AutomaticAppUpdater({
    appVersion: "1.2.0",
    client,
    errorService,
    generation: chooseGeneration({ get: (flag) => flag === `ENABLE_APP_UPDATER_${flagNumber}` }),
    logger: new RecordingLogger(),
    fetchUrgency: async () => "OPTIONAL",
    hasMainWindow: () => true,
    isStudioOpen: () => false,
    quitGate,
    confirmInstall: undefined,
    verifyAppUpdate: async (path) => signedVersions.includes(path),
  });
  // Not awaited, because the loop ends only after an installation.
  void updater.pollForAppUpdatesAndNotify();
  return { client, errorService, feed, quitGate, updater };
}

it.each([
  // flag, downloads within an hour, reports, whether a verified file installs at quit
  [1, 1, 0, false],
  [2, 1, 0, false],
  [3, 1, 1, true],
  [4, 2, 2, true],
  [5, 2, 2, true],
  [6, 2, 2, true],
])(
  "under flag %i a rejected file is never installable, and a verified one is",
  async (flag, downloads, reports, onQuit) => {
    const rejecting = startUpdater(flag, []);
    const accepting = startUpdater(flag);
    // Just enough for a second hourly round: the first download ends at 1 s, the next check comes
    // an hour later, and its download ends at one hour and 2 s. Flags 1 to 3 poll every minute but
    // count a rejected version as settled, hence their single download.
    await vi.advanceTimersByTimeAsync(HOUR + 2000);

    expect([rejecting.feed.downloads, rejecting.errorService.reports.length]).toEqual([downloads, reports]);
    expect(rejecting.client.installOnQuit).toBe(false);
    expect(() => rejecting.updater.installAndRelaunch()).toThrow("No verified update");
    expect([accepting.feed.downloads, accepting.client.installOnQuit]).toEqual([1, onQuit]);
  },
);

it("withdraws a verified update as soon as a newer file starts to replace it", async () => {
  const { client, feed, updater } = startUpdater(5);
  await vi.advanceTimersByTimeAsync(1000);
  expect(updater.getUpdateInfo()).toEqual({ updateInfo: "OPTIONAL" });

  feed.version = "1.4.0";
  // The first step stops while 1.4.0 is downloading, the second after it was rejected, as only
  // 1.3.0 is signed. The verified 1.3.0 must not come back in either case.
  for (const ms of [HOUR, 1000]) {
    await vi.advanceTimersByTimeAsync(ms);
    expect([updater.getUpdateInfo().updateInfo, client.installOnQuit]).toEqual(["NOT_FOUND", false]);
    expect(() => updater.installAndRelaunch()).toThrow();
  }
});

it("restarts only when the recording studio lets it, and not into a file that came meanwhile", async () => {
  const { client, errorService, feed, quitGate, updater } = startUpdater(5);
  await vi.advanceTimersByTimeAsync(1000);
  const beforeQuit = vi.fn();
  const restartWhen = async (closing: Promise<boolean>) => {
    quitGate.studio = { isStudioOpen: true, closeForQuit: () => closing };
    updater.installAndRelaunch(beforeQuit);
    await vi.advanceTimersByTimeAsync(0);
  };

  await restartWhen(Promise.resolve(false));
  expect(updater.getUpdateInfo()).toEqual({ updateInfo: "OPTIONAL" });
  feed.version = "1.4.0";
  // The studio's answer and the next poll fall on the same instant. The poll's timer was set
  // first, so the download of 1.4.0 has begun when the answer arrives, and the second readiness
  // check refuses the restart.
  await restartWhen(new Promise((resolve) => setTimeout(resolve, HOUR, true)));
  await vi.advanceTimersByTimeAsync(HOUR);
  expect(errorService.messages).toContain("No verified update is ready to be installed.");
  expect([beforeQuit.mock.calls, client.quitAndInstall.mock.calls]).toEqual([[], []]);
});

describe("under the pages' full control", () => {
  it("shows progress, runs one download at a time, and ends with the installation", async () => {
    const { client, feed, updater } = startUpdater(6);
    // The poll's check is still pending at this call, so no download is under way yet. It begins
    // while this call awaits its own check, which is why the updater tests for one again
    // afterwards.
    await expect(updater.startDownloadUpdate()).rejects.toThrow("An update is currently being downloaded.");
    expect(updater.getUpdateInfo()).toMatchObject({ updateInfo: "DOWNLOADING", transferredBytes: 5 });

    await vi.advanceTimersByTimeAsync(1000);
    expect(await updater.checkForUpdate()).toEqual({ isAvailable: false });
    await expect(updater.startDownloadUpdate()).rejects.toThrow("Update not found.");

    updater.installAndRelaunch();
    expect(client.quitAndInstall).toHaveBeenCalledOnce();
    await expect(updater.checkForUpdate()).rejects.toThrow("Expected no API call after process terminated.");
    // The loop's last delay runs out here and finds the updater terminated, so neither a poll nor
    // a download watchdog remains.
    await vi.advanceTimersByTimeAsync(HOUR);
    expect([feed.downloads, vi.getTimerCount()]).toEqual([1, 0]);
  });

  // The lifetime is 300,000 ms and its end is excluded. The second `take` finds nothing in either
  // row, because the first clears the address.
  it.each([
    [299_999, "/design/D1/edit"],
    [300_000, undefined],
  ])("%i ms after the installation the launch redirect is %s, once", (ms, url) => {
    const redirects = new LaunchRedirectStore({
      clock: systemClock,
      errorService: new RecordingErrorService(),
      logger: new RecordingLogger(),
      store: new InMemoryStore(),
    });
    redirects.save("/design/D1/edit");
    vi.advanceTimersByTime(ms);
    expect([redirects.take(), redirects.take()]).toEqual([url, undefined]);
  });
});
