/*
 * Runs `ManualAppUpdater` on fake timers against a mocked configuration, so that hours of polling
 * pass at once. One test follows a required update from the poll that finds it to the repeated
 * dialogs, and the other checks which failed fetches are retried and reported.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import { HttpTimeoutError } from "#services/http/http_errors.ts";
import { ManualAppUpdater } from "./manual_app_updater.ts";

const MINUTE = 60_000;
const STORE_URL = "https://store.example/pelko";

// Vitest runs the returned function after each test, which gives the real timers back.
beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

/** Version 2.0.0 from the Mac App Store. */
function startUpdater() {
  const window = { openModalDialog: vi.fn(), openModalDialogSync: vi.fn() };
  const deps = {
    desktopService: { getDesktopConfigurations: vi.fn() },
    errorService: new RecordingErrorService(),
    getMainAppWindow: vi.fn<() => typeof window | undefined>(),
    isStudioOpen: vi.fn(() => false),
    openExternal: vi.fn(async () => {}),
  };
  // The promise never resolves, so it is dropped rather than awaited.
  void new ManualAppUpdater({
    ...deps,
    currentAppVersion: "2.0.0",
    distributionChannel: "mac-app-store",
    logInfo() {},
    updatePromptRepeatIntervalMs: 10 * MINUTE,
  }).pollForAppUpdatesAndNotify();
  return { ...deps, fetchConfig: deps.desktopService.getDesktopConfigurations, window };
}

it("below the minimum, waits for a window and the studio's end, and then keeps sending the user to the store", async () => {
  const { fetchConfig, getMainAppWindow, isStudioOpen, openExternal, window } = startUpdater();
  // The first poll, at minute 1, finds a minimum equal to the running 2.0.0, which asks for
  // nothing. The second, at minute 241, finds 2.0.1 and starts the prompting.
  for (const hardMinimumVersion of ["2.0.0", "2.0.1"]) {
    fetchConfig.mockResolvedValueOnce({
      config: { appUpdate: { hardMinimumVersion, macAppStoreFrontUrl: STORE_URL } },
    });
  }
  await vi.advanceTimersByTimeAsync(240 * MINUTE);
  expect(getMainAppWindow).not.toHaveBeenCalled();

  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  getMainAppWindow.mockReturnValue(window);
  isStudioOpen.mockReturnValue(true);
  await vi.advanceTimersByTimeAsync(30 * MINUTE);
  expect(window.openModalDialogSync).not.toHaveBeenCalled();

  isStudioOpen.mockReturnValue(false);
  // The clock goes from minute 275 to 286. The updater looks for a window every minute, so the
  // first dialog comes at 276 and the repeat ten minutes later, at 286.
  await vi.advanceTimersByTimeAsync(11 * MINUTE);
  expect(window.openModalDialogSync).toHaveBeenCalledTimes(2);
  expect(openExternal.mock.calls).toEqual([[STORE_URL], [STORE_URL]]);
  // Still two, because prompting replaces polling.
  expect(fetchConfig).toHaveBeenCalledTimes(2);
});

// The numbers are the expected fetches and reports. A time-out is fetched once and retried three
// times, yet reported only once.
it.each([
  ["being offline", NetworkRequestError, 1, 0],
  ["a time-out", HttpTimeoutError, 4, 1],
  ["another failure", Error, 1, 1],
])("%s never forces an update", async (_, Failure, fetches, reports) => {
  const { errorService, fetchConfig, getMainAppWindow } = startUpdater();
  // This passes `instanceof` without running the constructor, so no arguments have to be made up
  // for it.
  fetchConfig.mockRejectedValue(Object.create(Failure.prototype));
  await vi.advanceTimersByTimeAsync(2 * MINUTE);
  expect([fetchConfig.mock.calls.length, errorService.reports.length]).toEqual([fetches, reports]);
  expect(getMainAppWindow).not.toHaveBeenCalled();
});
