/*
 * Starts the application in conditions that could keep it from coming up, and checks that its tabs
 * appear all the same. The conditions are each distribution channel, a service that is down, the
 * files staged for an installer, and settings full of extreme values, each as macOS and as
 * Windows. One further test starts nothing and looks only at where the source maps go.
 */
import { existsSync, globSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { signedInCookies } from "#dev/service/cookies.ts";
import { homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "#e2e/workspace.ts";
import { APP_ID } from "#main/foundation/bootstrap/app_identity.ts";
import { DISTRIBUTION_CHANNELS } from "#main/foundation/bootstrap/build_target.ts";
import { FLAG_DEFINITIONS } from "#main/foundation/flags/flag_definitions.ts";
import { keepSourceMaps, stageApplication } from "../../scripts/package/stage.ts";

/** No pattern, address, version, colour or locale. */
const NONSENSE = "(%_";

for (const platform of ["darwin", "win32"] as const) {
  for (const channel of DISTRIBUTION_CHANNELS) {
    test(`the channel ${channel} starts as ${platform}`, async ({ launch }) => {
      const app = await launch({ channel, platform });
      // The tab bar is looked at only after the home tab reports that it has loaded.
      await app.waitForLog("Application home tab loaded.");
      await expectTabs(app, "[Home]");
    });
  }

  test(`it starts as ${platform} while the service is down`, async ({ launch, service }) => {
    // Set before the launch, so that the very first request already meets the outage.
    service.setOutage(true);
    const app = await launch({ platform });
    await expectTabs(app, "[Home]");
    // The tab bar alone would not show what the user gets, so the fallback page must also have a
    // visible heading.
    await expect((await app.page("desktop_offline_fallback")).getByRole("heading")).toBeVisible();
  });

  test(`what is staged for the ${platform} installer starts`, async ({ launch }) => {
    // The output path belongs to one test, so the stagings for the two platforms do not mix.
    const folder = test.info().outputPath("staged");
    await stageApplication(folder, { server: "prod-cn", channel: "web", platform });
    // The pattern reaches every depth, so a single map anywhere in the staged folder fails the
    // test and is named in the message.
    expect(globSync("**/*.map", { cwd: folder })).toEqual([]);
    // Read back from the staged folder, so that the launch runs with the fields that staging wrote
    // and not with those of the repository.
    const packageFields = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));

    const app = await launch({ program: "installed", platform, dist: join(folder, "dist"), packageFields });
    // The server and channel here repeat those given to `stageApplication`, and must change along
    // with them. The line shows that the staged values reached the running application.
    await app.waitForLog("Package info server 'prod-cn' and distribution channel 'web' loaded.");
    await expectTabs(app, "[Home]");
    // The id is a Windows notion, so nothing is expected as macOS.
    expect((await app.state()).appUserModelId).toBe(platform === "win32" ? APP_ID : undefined);
  });
}

test("the source maps, which no installer holds, are kept for the release", async () => {
  const folder = test.info().outputPath("source_maps");
  await keepSourceMaps(folder);
  // The map must be there and the bundle beside it must not, so the folder holds more than a plain
  // copy of the build would allow.
  expect(["main/index.cjs.map", "main/index.cjs"].map((name) => existsSync(join(folder, name)))).toEqual([
    true,
    false,
  ]);
});

// 2 ** 31 - 1, or 2147483647, is the longest delay in milliseconds that a Node timer takes. Read
// as minutes it comes to 60,000 times that, so any unit conversion overflows unless it is capped.
// The other value, -1, tries what lies below zero.
for (const [platform, number] of [
  ["darwin", 2 ** 31 - 1],
  ["win32", -1],
] as const) {
  test(`it starts as ${platform} with ${number} or nonsense in every setting that it keeps`, async ({
    launch,
    service,
  }) => {
    // Nonsense from the service, to go with the nonsense in the stored settings below.
    service.state.config.appUpdate = {
      hardMinimumVersion: NONSENSE,
      softMinimumVersion: "",
      macAppStoreFrontUrl: NONSENSE,
    };
    // Turns on every flag that is defined, so a new one joins this test without a change here.
    const flags = Object.fromEntries(Object.keys(FLAG_DEFINITIONS).map((name) => [name, true]));
    // Only two of the cookies get a nonsense value. The others keep what `signedInCookies` gave
    // them, apart from the nonsense locale that it was asked for.
    const app = await launch({
      platform,
      channel: platform === "darwin" ? "web" : "microsoft-store",
      flags,
      cookies: signedInCookies({ locale: NONSENSE }).map((cookie) =>
        ["PDI", "PTC"].includes(cookie.name) ? { ...cookie, value: NONSENSE } : cookie,
      ),
      files: { "settings.json": settingsFullOf(number) },
    });

    await homePage(app);
    // A start alone would not be enough: a design must still open and give its tab a title.
    await openDesign(app, "DSpringDeck");
    await expectTabs(app, "Home, [Spring launch]");
    // Ten minutes on the application's clock, so that timers set from these settings can come due
    // within the test.
    await app.advanceClock(600_000);
    // Node prints this warning when a delay exceeds 2147483647 ms, and then waits 1 ms instead,
    // which would turn a rare periodic check into a constant one.
    expect(app.output).not.toContain("TimeoutOverflowWarning");
  });
}

/** Each value is of the right type, and so gets past the formats. */
function settingsFullOf(number: number) {
  // Gives every name the same value: with -1, `numbers("from", "to")` is { from: -1, to: -1 }.
  const numbers = (...names: string[]) => Object.fromEntries(names.map((name) => [name, number]));
  const texts = (...names: string[]) => Object.fromEntries(names.map((name) => [name, NONSENSE]));
  return {
    app: texts("installationId"),
    appWindow: { titleBarAreaWidth: { A: "10.0.22631", B: number } },
    encryptionKeySettings: { "A?": "A", A: "" },
    i18n: texts("profileLocale"),
    interfaceScale: numbers("zoomFactor"),
    dynamicConfig: {
      ...texts("faviconRegex"),
      appMemory: {
        buckets: [numbers("from", "to", "sampleRate")],
        ...numbers("startDelayMinutes", "periodicCheckIntervalHours"),
      },
      appStoreReview: {
        ...numbers("maximumPromptPerYear"),
        ...texts("macAppStoreUrl", "windowsMicrosoftStoreUrl"),
      },
      deeplink: {
        patterns: [texts("destination", "path"), { destination: "EDITOR", path: "/design/**" }],
        localizedPathSegments: [{ map: texts(NONSENSE) }],
      },
      error: {
        errorMessageFilters: [texts("pattern", "fromVersion", "toVersion")],
        ...numbers("sampleRate"),
      },
      recording: numbers(
        "maxRecordingTimeInSeconds",
        "recordingFileRetentionDays",
        "recordingFileRetentionCount",
      ),
      route: {
        contentIdMatchers: [NONSENSE],
        designEditPathMatchers: [NONSENSE],
        shortlinkUrlMatchers: [NONSENSE],
      },
      tabMemoryReporterSettings: numbers("periodicCheckTimeout", "thresholdMemoryChangePercent"),
      telemetry: { isEnabled: true, ...texts("endpoint"), ...numbers("traceSamplingRate") },
      theme: { titleBarGradient: [{ ...texts("color"), ...numbers("positionPercent") }] },
    },
  };
}
