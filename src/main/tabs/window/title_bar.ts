/*
 * Chooses the title bar options for a platform and works out how wide the system's window controls
 * are. macOS has a fixed width, while Windows is marked "dynamic" and leads `WindowControls` to
 * measure. The measurement comes from the persisted settings if the system release still matches,
 * and otherwise from a hidden probe window. The resulting width is kept as a promise for the life
 * of the instance.
 */
import type { Logger } from "#base/logger.ts";
import { checkState } from "#base/preconditions.ts";
import * as Proto from "#base/proto/proto.ts";
import type { Platform } from "#main/foundation/platform.ts";
import { PersistedSettingsProp } from "#main/foundation/stores/persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { ThemeController } from "../appearance/theme_controller.ts";
import type { PageWindowOptions, ViewWindowOptions } from "./create_windows.ts";

/**
 * The width is also used in `computeWidth`, which must subtract the free area from the width it
 * was measured in.
 */
const PROBE_SIZE = { width: 1000, height: 800 };
/**
 * Both the upper limit of a computed width and the answer when measuring fails.
 */
const MAX_CONTROLS_WIDTH = 155;

/** The tab bar takes the title bar's place, and the system draws only its window controls over it. */
export interface CustomTitleBarOptions {
  /**
   * Equal to the overlay's height in `windowOptions` on both platforms, so the two have to change
   * together.
   */
  tabBarHeight: number;
  /** "dynamic" where it depends on the system's release and has to be measured. */
  windowControlsWidth: number | "dynamic";
  windowOptions: Pick<ViewWindowOptions, "titleBarOverlay" | "titleBarStyle" | "trafficLightPosition">;
}

export function getCustomTitleBarOptions(
  platformName: Platform["name"],
  theme: Pick<ThemeController, "titleBarOverlay">,
): CustomTitleBarOptions {
  switch (platformName) {
    case "darwin":
      return {
        tabBarHeight: 40,
        windowControlsWidth: 70,
        windowOptions: {
          titleBarOverlay: { height: 40 },
          titleBarStyle: "hidden",
          trafficLightPosition: { x: 12, y: 12 },
        },
      };
    // The height follows the spread, so the theme supplies the overlay's colours but cannot change
    // its height.
    case "win32":
      return {
        tabBarHeight: 44,
        windowControlsWidth: "dynamic",
        windowOptions: { titleBarOverlay: { ...theme.titleBarOverlay, height: 44 }, titleBarStyle: "hidden" },
      };
    default:
      throw new Error(`Unsupported platform: ${platformName}`);
  }
}

/**
 * Both fields are required, so a stored width comes with the release on which it was measured.
 */
const TitleBarAreaWidth = Proto.createMessage(() => ({
  lastUpdatedOnOsRelease: Proto.requiredString(1),
  value: Proto.requiredInt32(2),
}));
const AppWindowSettings = Proto.createMessage(() => ({
  titleBarAreaWidth: Proto.optionalObject("titleBarAreaWidth", 1, TitleBarAreaWidth),
}));

/**
 * Only what the measurement uses of a window, so that a plain object can take its place in tests.
 */
interface ProbeWindow {
  destroy(): void;
  webContents: { executeJavaScript(code: string): Promise<unknown>; loadURL(url: string): Promise<void> };
}

/** Knows how much of a tab bar the system's window controls cover. One answer serves every window. */
export class WindowControls {
  private readonly store: PersistedSettingsProp<Proto.Infer<typeof AppWindowSettings>>;
  /**
   * A promise rather than a number, so that calls made during a measurement join it and open no
   * second probe.
   */
  private width: Promise<number> | undefined;

  constructor(
    private readonly deps: {
      createPageWindow(options: PageWindowOptions): { window: ProbeWindow };
      errorService: Pick<ErrorService, "errorException">;
      logger: Pick<Logger, "info">;
      persistedSettingsStore: PersistedSettingsStore;
      platform: Pick<Platform, "release">;
    },
  ) {
    this.store = new PersistedSettingsProp({
      ...AppWindowSettings,
      persistedSettingsStore: deps.persistedSettingsStore,
      propKey: "appWindow",
      defaultValue: AppWindowSettings.create(),
    });
  }

  /**
   * Only the first call's arguments count. If it came with 1000 pixels and got 138, a later call
   * with 1920 gets 138 too. A fallback after a failure is kept in the same way.
   */
  getWindowControlsWidth(titleBar: CustomTitleBarOptions, windowWidth: number): Promise<number> {
    this.width ??= this.computeWidth(titleBar, windowWidth);
    return this.width;
  }

  private async computeWidth(titleBar: CustomTitleBarOptions, windowWidth: number): Promise<number> {
    // A fixed width needs neither the settings nor a probe.
    if (titleBar.windowControlsWidth !== "dynamic") return titleBar.windowControlsWidth;
    try {
      // With 862 free, a window of 800 counts as 1000 and gives 138; one of 1920 gives 1058, which
      // is cut to 155.
      const freeWidth = await this.getTitleBarAreaWidth(titleBar);
      // The free area was measured in the probe, so it can be wider than a narrower window.
      return Math.min(Math.ceil(Math.max(windowWidth, PROBE_SIZE.width) - freeWidth), MAX_CONTROLS_WIDTH);
    } catch (error) {
      // Reported here and not thrown on, so that a window still gets a usable width.
      this.deps.errorService.errorException(error);
      return MAX_CONTROLS_WIDTH;
    }
  }

  /** The width that the controls leave free in a hidden probe window, measured once per system release. */
  private async getTitleBarAreaWidth({ windowOptions }: CustomTitleBarOptions): Promise<number> {
    const { createPageWindow, logger, platform } = this.deps;
    const log = (text: string) => logger.info(`[getTitleBarAreaWidth]: ${text}`);

    const cached = this.store.get().titleBarAreaWidth;
    // With nothing stored, the comparison is with `undefined` and fails, so the width is measured.
    if (cached?.lastUpdatedOnOsRelease === platform.release) {
      log(`used cached value ${cached.value}.`);
      return cached.value;
    }

    log("getting value...");
    // The probe gets the real title bar options, since the free area depends on the overlay that
    // they switch on.
    const { window } = createPageWindow({
      ...windowOptions,
      showOnCreation: false,
      windowSize: PROBE_SIZE,
    });
    try {
      // The script below needs a document to run in, and a blank one loads without the network.
      await window.webContents.loadURL("about:blank");
      const answer = await window.webContents.executeJavaScript(
        "navigator.windowControlsOverlay.getTitlebarAreaRect().width",
      );
      // Fractions are cut off, so 862.7 becomes 862 and the controls are given slightly more room,
      // not less. An answer that is no number becomes NaN.
      const value = Number.parseInt(String(answer), 10);
      checkState(!Number.isNaN(value), "Expected the title bar's width, but got {}.", answer);
      // Stored only after the check, so a failed measurement leaves nothing behind and the next
      // start measures again.
      this.store.set({ titleBarAreaWidth: { lastUpdatedOnOsRelease: platform.release, value } });
      log(`use updated value ${value}.`);
      return value;
    } finally {
      // Runs after a failure too, so no hidden window is left open.
      window.destroy();
      log("window destroyed.");
    }
  }
}
