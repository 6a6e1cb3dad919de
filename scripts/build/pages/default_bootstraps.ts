// The bootstraps that page files carry, in their JSON form: the build runs without a compiler and cannot load
// the formats. page_files.test.ts reads each with its format, and so shows what the keys mean.
import { buildSettings } from "#base/build_settings.ts";
import { appIcon, screenThumbnail, windowThumbnail } from "./sample_pictures.ts";

const WEB_ORIGIN = `https://www.${buildSettings.servers.prod.domain}`;
const ONLINE_CHECK_URL = `${WEB_ORIGIN}/_online`;
const MAX_RECORDING_SECONDS = 1500;

/** Lets a page take flag values from its address. */
export const FLAGS = { fe634b10: true };

const COMMON_BASE = {
  F: { "A?": "B" }, // errorService: CONSOLE
  G: "CLIENT_FULL", // renderMode
  O: { "A?": "D" }, // serviceWorker2: RETAIN
};

/** Runs a page against fake services, outside the application. */
export function fakeBase(isIntegration: boolean): object {
  return {
    ...COMMON_BASE,
    "A?": "C", // mode: FAKE
    N: true, // enableOverrides
    E: "HEAD", // commit
    I: "A", // runtime: BROWSER
    D: { A: "worker/worker/worker", B: 2 }, // worker
    M: ONLINE_CHECK_URL,
    // telemetryService: CONSOLE, with plugins and performance monitoring, and for tests exposed to the window
    T: { "A?": "B", a: "appNotSet", E: true, I: true, P: isIntegration || undefined },
    a: isIntegration ? undefined : 200, // syntheticDelayMs
    b: "127.0.0.1", // hostname
  };
}

export const REAL_BASE = {
  ...COMMON_BASE,
  "A?": "B", // mode: REAL
  E: "", // commit
  I: "C", // runtime: ELECTRON
  M: "/_online", // onlineCheckUrl
  a: {}, // httpService
  b: { "A?": "B", C: { a: "WEB" }, D: { a: "WEB", c: "en-US" } }, // analyticsService: CONSOLE
  d: { A: "" }, // websocketService
};

export function uiSection({
  direction,
  isIntegration,
}: {
  direction: string;
  isIntegration: boolean;
}): object {
  return {
    N: true, // enableOverrides
    A: isIntegration ? undefined : true, // enableAnimations
    B: direction === "rtl" ? "B" : "A",
    K: "A", // autoplayVideos: ADAPTIVE
  };
}

export const CHROME_PAGE = {
  A: "Hello World!", // myString
  M: true, // initialIsActive
  G: WEB_ORIGIN, // serverBaseUrl
  K: 40, // titleBarHeight
};

export const OFFLINE_PAGE = { A: ONLINE_CHECK_URL };

function recordingPage(mode: string, bootstrap: object): object {
  return {
    "A?": mode,
    J: "fake-recording-session-id",
    K: { A: "UAAAAAAAAA1", B: "BAAAAAAAAA1", C: "en" }, // session: user, brand and locale
    Bj: bootstrap,
  };
}

export const RECORDING_PAGES = {
  harness: recordingPage("A", { A: MAX_RECORDING_SECONDS }),
  display_media_picker: recordingPage("B", {
    A: [
      { A: "screen:0:0", B: "Built-in Retina Display", C: await screenThumbnail(232, 150, "#3d5bd9") },
      { A: "screen:1:0", B: "LG Ultrawide", C: await screenThumbnail(257, 107, "#0d9488") },
    ],
    B: [
      {
        A: "window:0:0",
        B: "Chrome - Pelko homepage",
        C: await windowThumbnail("#3d5bd9"),
        D: await appIcon("#3d5bd9"),
      },
      {
        A: "window:1:0",
        B: "Chrome - Pelko editor",
        C: await windowThumbnail("#f97362"),
        D: await appIcon("#f97362"),
      },
    ],
  }),
  mission_control: recordingPage("C", {
    A: [
      { A: "screen:0:0", C: "Built-in Retina Display" },
      { A: "screen:1:0", B: 1, C: "External Display" },
    ],
    B: "mock-capture-bearer-value", // recordingApiAuthToken
    C: "pelko-recording://app/recording", // saveRecordingUrl
    E: MAX_RECORDING_SECONDS,
  }),
  overlay: recordingPage("D", { A: MAX_RECORDING_SECONDS }),
  talking_head: recordingPage("E", {}),
};
