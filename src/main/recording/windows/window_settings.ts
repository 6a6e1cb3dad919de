import type { BrowserWindow } from "electron";
import type { PageWindowOptions } from "#main/tabs/window/create_windows.ts";

export type AdjustableWindow = Pick<
  BrowserWindow,
  | "center"
  | "setAlwaysOnTop"
  | "setContentProtection"
  | "setFocusable"
  | "setFullScreenable"
  | "setHasShadow"
  | "setMinimizable"
  | "setMinimumSize"
  | "setMovable"
  | "setResizable"
  | "setSkipTaskbar"
  | "setVisibleOnAllWorkspaces"
>;

interface WindowSettings {
  readonly options: PageWindowOptions;
  /** Sets what the options of a page window cannot say. */
  adjust?(window: AdjustableWindow): void;
}

export type StudioWindowKind =
  "DisplayMediaPicker" | "MissionControl" | "Overlay" | "PermissionsPrompt" | "TalkingHead";

export const PROMPT_TITLE_BAR_HEIGHT = 40;

/** Of the overlay when it does not cover its display: enough for a dialog with two buttons. */
export const OVERLAY_CORNER_SIZE = { width: 400, height: 340 };

const TALKING_HEAD_SIZE = { width: 260, height: 190 };
const PROMPT_SIZE = { width: 430, height: 458 };

/** Only the page is seen of these, and it keeps running while they are hidden. Colours have their alpha first. */
const FLOATING = {
  // Under any other colour, even a clear white, Chromium paints a dark page's canvas opaque.
  backgroundColor: "#00000000",
  backgroundThrottling: false,
  frame: false,
  roundedCorners: false,
  transparent: true,
};

function floatAboveAll(window: AdjustableWindow): void {
  window.setAlwaysOnTop(true, "screen-saver");
  window.setVisibleOnAllWorkspaces(true, { visibleOnFullScreen: true });
  window.setHasShadow(false);
  window.setResizable(false);
  window.setSkipTaskbar(true);
}

export const WINDOW_SETTINGS: Record<StudioWindowKind, WindowSettings> = {
  DisplayMediaPicker: { options: { windowSize: { width: 800, height: 600 } } },

  MissionControl: {
    options: { ...FLOATING, windowSize: { width: 355, height: 58 }, minWidth: 200, minHeight: 50 },
    adjust(window) {
      floatAboveAll(window);
      window.setContentProtection(true);
      window.setMovable(true);
    },
  },

  Overlay: {
    options: {
      ...FLOATING,
      windowSize: { width: 400, height: 400 },
      minWidth: OVERLAY_CORNER_SIZE.width,
      minHeight: OVERLAY_CORNER_SIZE.height,
    },
    adjust(window) {
      floatAboveAll(window);
      window.setContentProtection(true);
    },
  },

  PermissionsPrompt: {
    options: {
      windowSize: PROMPT_SIZE,
      minWidth: PROMPT_SIZE.width,
      minHeight: PROMPT_SIZE.height,
      frame: false,
      titleBarStyle: "hidden",
      titleBarOverlay: { color: "#00000000", symbolColor: "#ffffff", height: PROMPT_TITLE_BAR_HEIGHT },
      trafficLightPosition: { x: 12, y: 12 },
    },
    adjust(window) {
      window.setResizable(false);
      window.setFullScreenable(false);
      window.setMinimizable(false);
      window.center();
    },
  },

  // Unlike the other two that float, it is not kept out of captures: that is how the camera gets recorded.
  TalkingHead: {
    options: {
      ...FLOATING,
      windowSize: TALKING_HEAD_SIZE,
      minWidth: TALKING_HEAD_SIZE.width,
      minHeight: TALKING_HEAD_SIZE.height,
    },
    adjust(window) {
      floatAboveAll(window);
      window.setMovable(true);
      window.setFocusable(false);
      window.setMinimumSize(TALKING_HEAD_SIZE.width, TALKING_HEAD_SIZE.height);
    },
  },
};
