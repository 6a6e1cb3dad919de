/*
 * Checks how the theme and the interface scale start from stored settings, and how scale steps
 * stop and are reported. `setUp` fills an in-memory store before anything is built, because both
 * subjects read their settings while they are being created.
 */
import { afterEach, describe, expect, it, vi } from "vitest";
import { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createInterfaceScaleManager } from "./interface_scale_manager.ts";
import { installTheme, type PlatformTheme } from "./theme_controller.ts";

function setUp(settings: Parameters<PersistedSettingsStore["set"]>[0]) {
  const persistedSettingsStore = new PersistedSettingsStore(new InMemoryStore());
  persistedSettingsStore.set(settings);
  // A plain object, so setting `themeSource` does not move `shouldUseDarkColors`: it stays false
  // in the dark row too.
  const nativeTheme: PlatformTheme = {
    on() {},
    inForcedColorsMode: false,
    shouldUseDarkColors: false,
    themeSource: "system",
  };
  return {
    analyticsService: new RecordingAnalyticsClient(),
    errorService: new RecordingErrorService(),
    nativeTheme,
    persistedSettingsStore,
    systemPreferences: { getColor: () => "" },
  };
}

afterEach(() => vi.useRealTimers());

describe("the theme", () => {
  // High contrast makes the tab bar light only together with the light theme, so the third row
  // alone expects dark buttons.
  it.each([
    [{}, "system", "#ffffff"],
    [{ type: "LIGHT" }, "light", "#ffffff"],
    [{ type: "LIGHT", isHighColorContrast: true }, "light", "#0d1216"],
    [{ type: "DARK", isHighColorContrast: true }, "dark", "#ffffff"],
  ])("stored as %j is %s, with window buttons in %s", (theme, source, symbolColor) => {
    const deps = setUp({ theme });
    const controller = installTheme(deps);
    expect([deps.nativeTheme.themeSource, controller.titleBarOverlay.symbolColor]).toEqual([
      source,
      symbolColor,
    ]);
    // Start-up writes the type and the contrast back one after the other; neither write may lose
    // the other's value.
    expect(deps.persistedSettingsStore.get().theme).toEqual(theme);
  });
});

describe("the interface scale", () => {
  // 1.3 lies between the steps 1.25 and 1.5 and is not rounded to either.
  it.each([
    [0.67, 0.67],
    [0, 1],
    [1.3, 1],
    ["large", 1],
  ])("stored as %s starts at %s", (zoomFactor, expected) => {
    expect(createInterfaceScaleManager(setUp({ interfaceScale: { zoomFactor } })).zoomFactor).toBe(expected);
  });

  it("stops at its ends, and reports a run of steps as one change", () => {
    vi.useFakeTimers();
    const deps = setUp({});
    const manager = createInterfaceScaleManager(deps);
    for (const step of [
      () => manager.zoomUp(),
      () => manager.zoomDown(),
      () => manager.resetZoomToDefault(),
    ]) {
      // More than the 16 steps from one end to the other, so the surplus calls must do nothing.
      for (let count = 0; count < 20; count++) step();
      // Lets the report delay run out, so that the next run counts as a new change.
      vi.advanceTimersByTime(1000);
    }
    expect(deps.analyticsService.propertiesOf("interface_scale_changed")).toEqual([
      { scale_from: 1, scale_to: 5 },
      { scale_from: 5, scale_to: 0.25 },
      { scale_from: 0.25, scale_to: 1 },
    ]);
  });
});
