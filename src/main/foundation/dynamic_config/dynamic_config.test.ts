/*
 * Runs the controller, the web service and `DynamicConfig` together over a mocked HTTP client.
 * What the mock answers passes through the service into the fixture's store, and the assertions
 * read it back through the getters. Two tests write to the store directly, to set the age of the
 * copy or a bad pattern. Time is fake throughout, because both the age check and the delays depend
 * on it.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import type { JsonRecord } from "#base/json/type_checker.ts";
import { NetworkRequestError } from "#services/http/engine.ts";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { createDesktopService } from "./desktop_service.ts";
import { startDynamicConfigController } from "./dynamic_config_controller.ts";

// Fake timers replace `Date` too, so advancing them also ages the kept copy.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * A response has to carry this section. The last test leaves it out to make decoding fail.
 */
const appUpdate = { hardMinimumVersion: "1.0.0", softMinimumVersion: "1.0.0", macAppStoreFrontUrl: "" };

async function install() {
  const foundation = await createFoundationFixture();
  const get = vi.fn<() => Promise<JsonRecord>>();
  const desktopService = createDesktopService({ get, post: get, delete: get });
  // Each call makes a new controller with its own count of attempts over the same store, much like
  // a restart of the application.
  const launch = (enableDemoMode = false) =>
    startDynamicConfigController({ ...foundation, desktopService, enableDemoMode });
  return { ...foundation, get, launch };
}

it("lays what the server sends over the defaults, and clears what it stops sending", async () => {
  const { dynamicConfig, get, launch } = await install();
  const updated = vi.fn();
  dynamicConfig.on("updated", updated);
  get.mockResolvedValueOnce({
    A: {
      appUpdate,
      tab: { faviconRegex: "icon" },
      recording: { maxRecordingTimeInSeconds: 600 },
      route: { contentIdMatchers: ["^/doc/(.*)"] },
    },
  });
  // Demo mode has no initial delay, so the request starts during this call. Advancing by 0 ms only
  // lets the promises settle.
  launch(true);
  await vi.advanceTimersByTimeAsync(0);

  expect(updated).toHaveBeenCalledOnce();
  expect(dynamicConfig.getFaviconRegex()).toBe("icon");
  expect(dynamicConfig.getRecordingSettings()).toMatchObject({
    maxRecordingTimeInSeconds: 600,
    doctypeId: "TRecProd001",
  });
  expect(dynamicConfig.getRouteSettings()).toMatchObject({
    contentIdMatchers: ["^/doc/(.*)"],
    shortlinkUrlMatchers: [expect.stringContaining("link")],
  });

  // The controller looks for the pattern under `tab`, so this one at the top level has no effect
  // and the earlier `icon` is cleared.
  get.mockResolvedValueOnce({ A: { appUpdate, faviconRegex: "ignored" } });
  // The copy is now exactly one hour old, which already counts as expired. The second launch is
  // not in demo mode, hence the further 30 seconds.
  await vi.advanceTimersByTimeAsync(3_600_000);
  launch();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(dynamicConfig.getFaviconRegex()).toBe("images/favicons/.*[.]svg");
  expect(dynamicConfig.getRecordingSettings().maxRecordingTimeInSeconds).toBe(1500);
});

// The rows sit on both sides of the one-hour limit; -1 is a copy stamped in the future, which is
// refreshed whatever its real age.
it.each([
  { ageMs: 3_599_999, refreshes: 0 },
  { ageMs: 3_600_000, refreshes: 1 },
  { ageMs: -1, refreshes: 1 },
])("refreshes a copy that is $ageMs ms old $refreshes times", async ({ ageMs, refreshes }) => {
  const { dynamicConfig, get, launch } = await install();
  get.mockResolvedValue({ A: { appUpdate } });
  dynamicConfig.store.set({ lastUpdatedTimestamp: Date.now() - ageMs });
  launch();
  await vi.runAllTimersAsync();
  expect(get).toHaveBeenCalledTimes(refreshes);
});

it("answers the default for a favicon pattern that does not compile, and says so once", async () => {
  const { dynamicConfig } = await install();
  const invalid = vi.fn();
  dynamicConfig.on("invalid-setting", invalid);
  // The group is never closed, so `new RegExp` throws a `SyntaxError`.
  dynamicConfig.store.set({ faviconRegex: "icons/(" });

  for (let tab = 0; tab < 2; tab++) expect(dynamicConfig.getFaviconRegex()).toBe("images/favicons/.*[.]svg");
  expect(invalid).toHaveBeenCalledExactlyOnceWith(expect.any(SyntaxError));
});

it("retries once after a minute, and reports every failure but being offline", async () => {
  const { errorService, get, launch, logger } = await install();
  // The first attempt fails as if offline. The second gets an answer without `appUpdate`, which is
  // a failure of another kind and so gets reported.
  get.mockRejectedValueOnce(new NetworkRequestError("net::ERR_FAILED")).mockResolvedValue({ A: {} });
  launch();

  // The retry is due at 30,000 + 60,000 = 90,000 ms, one millisecond after this point.
  await vi.advanceTimersByTimeAsync(89_999);
  expect(get).toHaveBeenCalledOnce();
  await vi.runAllTimersAsync();

  expect(get).toHaveBeenCalledTimes(2);
  expect(errorService.messages).toEqual([expect.stringContaining("appUpdate")]);
  expect(logger.lines.at(-1)).toBe(
    "[DynamicConfigController]: Config refresh failed; giving up after 2 attempts.",
  );
});
