/*
 * Decodes the bootstrap of each page file with the formats in `#schemas` and compares it under
 * readable field names, which ties the short keys of the JSON form to their meaning. Decoding
 * happens once, while the module loads, into a lookup by page and file name that both tests read.
 * A bootstrap that its format rejects therefore fails the whole file and not a single case.
 */
import { expect, test } from "vitest";
import { BaseBootstrap, RenderMode, Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { DesktopChromeV2Bootstrap } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { AutoplayVideos, Direction, UiBootstrap } from "#schemas/bootstrap/ui_bootstrap.ts";
import { PAGES } from "./page_files.ts";

/**
 * Keyed by the page's name in PAGES. A page without an entry here gets an undefined `page`
 * section.
 */
const FORMATS: Record<string, { deserialize(json: unknown): object }> = {
  desktop_chrome_v2: DesktopChromeV2Bootstrap,
  desktop_offline_fallback: DesktopOfflineFallbackBootstrap,
  desktop_recording: DesktopRecordingBootstrap,
};

const bootstraps = Object.fromEntries(
  PAGES.flatMap(({ name, files }) =>
    files.map((file) => {
      // The round trip drops keys whose value is undefined, such as `a` in an integration file's
      // base, so the formats see them as absent. That case expects a `syntheticDelayMs` of 0.
      const { base, page, ui } = JSON.parse(JSON.stringify(file.bootstrap));
      return [
        `${name}/${file.name}`,
        {
          base: BaseBootstrap.deserialize(base),
          page: FORMATS[name]?.deserialize(page),
          ui: UiBootstrap.deserialize(ui),
        },
      ];
    }),
  ),
);

// Each variant gives two files, one for each direction: 2 variants of the chrome page, 2 of the
// offline page and 12 of the recording page make 16, hence 32. The 12 are three single ones and
// three kinds with three variants each.
test("of the 32 page files, only those of the login window are real", () => {
  const names = Object.keys(bootstraps);
  expect(names).toHaveLength(32);
  // REAL_BASE is given to one variant only. The order is that of PAGES, with left-to-right first.
  expect(names.filter((name) => bootstraps[name]?.base.mode === "REAL")).toEqual([
    "desktop_offline_fallback/index.dynamic_locale.html",
    "desktop_offline_fallback/index.dynamic_locale.rtl.html",
  ]);
});

// Each key is a test's title and also its lookup key, so it must repeat the order in which
// inBothDirections joins the parts: kind, "integration", "rtl", locale.
test.each(
  Object.entries({
    "desktop_chrome_v2/index.html": {
      base: {
        enableOverrides: true,
        commit: "HEAD",
        errorService: { impl: "CONSOLE" },
        renderMode: RenderMode.CLIENT_FULL,
        runtime: Runtime.BROWSER,
        serviceWorker2: { action: "RETAIN" },
        worker: { workerCount: 2 },
        telemetryService: { app: "appNotSet", enablePlugins: true, enablePerformanceMonitoringPlugins: true },
        syntheticDelayMs: 200,
        hostname: "127.0.0.1",
      },
      page: { initialIsActive: true, titleBarHeight: 40, serverBaseUrl: "https://www.pelko.example" },
      ui: {
        enableOverrides: true,
        enableAnimations: true,
        direction: Direction.LTR,
        autoplayVideos: AutoplayVideos.ADAPTIVE,
      },
    },
    "desktop_offline_fallback/index.dynamic_locale.rtl.html": {
      base: {
        enableOverrides: false,
        runtime: Runtime.ELECTRON,
        onlineCheckUrl: "/_online",
        analyticsService: {
          impl: "CONSOLE",
          userProperties: { experience: "WEB" },
          eventProperties: { locale: "en-US" },
        },
      },
      page: { onlineCheckUrl: "https://www.pelko.example/_online" },
      ui: { direction: Direction.RTL },
    },
    "desktop_recording/index.dynamic_locale.html": {
      page: {
        mode: "HARNESS",
        session: { userId: "UAAAAAAAAA1" },
        bootstrap: { maxRecordingTimeInSeconds: 1500 },
      },
    },
    "desktop_recording/index.display_media_picker.html": {
      page: {
        mode: "DISPLAY_MEDIA_PICKER",
        bootstrap: {
          screenSources: [
            { id: "screen:0:0" },
            { thumbnail: expect.stringMatching(/^data:image\/png;base64,iVBOR/) },
          ],
          windowSources: [{ id: "window:0:0" }, { appIcon: expect.stringMatching(/^data:image\/png/) }],
        },
      },
    },
    "desktop_recording/index.mission_control.integration.rtl.en-psaccent.html": {
      base: { syntheticDelayMs: 0, telemetryService: { exposeToWindow: true } },
      page: {
        mode: "MISSION_CONTROL",
        bootstrap: {
          initialScreenSources: [{ displayId: 0 }, { displayId: 1 }],
          maxRecordingTimeInSeconds: 1500,
        },
      },
      ui: { enableAnimations: false, direction: Direction.RTL },
    },
    "desktop_recording/index.overlay.html": { page: { mode: "OVERLAY" } },
    "desktop_recording/index.talking_head.integration.html": { page: { mode: "TALKING_HEAD" } },
  }),
)("%s", (file, expected) => {
  // Fields that a case leaves out are not compared, but arrays must match in length: two entries
  // in `screenSources` mean exactly two screens. A misspelt file name finds undefined and fails.
  expect(bootstraps[file]).toMatchObject(expected);
});
