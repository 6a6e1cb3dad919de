/*
 * Builds the recording feature over fakes for one test. The mutable system object is the shared
 * state: the fakes read it when they are called, so a test can change it after setup, and they
 * note opened windows, tabs and settings in it. saveRecording needs an open mission control
 * window; it posts to the captured protocol handler and returns the hand-over as a separate step.
 */
import { EventEmitter } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Point, Streams } from "electron";
import { onTestFinished } from "vitest";
import { checkExists, checkState } from "#base/preconditions.ts";
import { createFoundationFixture } from "#main/foundation/testing/foundation_fixture.ts";
import { TrayConfig } from "#main/shell/tray/tray_config.ts";
import type { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { RecordingUploadResponse } from "#schemas/host_services/recording/recording_controls.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import type { PlatformSource } from "../capture_sources.ts";
import { installRecording } from "../install_recording.ts";
import { createStudioWindowFactories } from "../windows/window_factories.ts";
import { FakeWindow } from "./fake_window.ts";

export const OWNER = { userId: "UAAAAAAAAA1", brandId: "BAAAAAAAAA1" };

/** They stand side by side, each 1000 by 800 with a bar of 30 at the top. */
export function displayNumber(id: number, label = `Display ${id}`) {
  // Ids count from 1: display 1 starts at x 0 and display 3 at x 2000.
  const bounds = { x: (id - 1) * 1000, y: 0, width: 1000, height: 800 };
  return { id, label, bounds, workArea: { ...bounds, y: 30, height: 770 } };
}

/** Lets messages cross the bridges, and closing windows close. */
export const settle = () => new Promise((resolve) => setImmediate(resolve));

/** The real controller, window objects and servers of a signed-in user's Mac, over fake windows. */
export async function createRecordingFixture({ translationLocale = "en" } = {}) {
  const foundation = await createFoundationFixture({ flags: ["ENABLE_RECORDING"] });
  foundation.browsingSession.signIn(OWNER);
  const userData = mkdtempSync(join(tmpdir(), "pelko-recording-"));

  /** What a test may change, and look at. */
  const system = {
    cursor: { x: 0, y: 0 },
    displays: [displayNumber(1), displayNumber(2)],
    hasOtherAccountsTabs: false,
    isFullScreen: false,
    isInDock: true,
    mediaAccess: { camera: true, microphone: true, screen: true },
    openedSettings: [] as string[],
    openedTabs: [] as URL[],
    // A test can replace this to hold back the main window, or to change something while the
    // controller waits for it.
    whenMainWindowReady: async (): Promise<unknown> => undefined,
    windows: [] as FakeWindow[],
    // Built from the current displays on each call, so a display added to the list gets a source
    // too.
    listScreens: async (): Promise<PlatformSource[]> =>
      system.displays.map(({ id }) => ({
        id: `screen:${id}`,
        name: `Screen ${id}`,
        display_id: String(id),
        thumbnail: { toDataURL: () => "data:," },
      })),
    // By default the page reports that it has rendered as soon as it is loaded.
    onLoad: (window: FakeWindow): Promise<void> => window.render(),
  };
  // Takes the last display that starts at or left of the point, so x 1500 gives display 2. The
  // list has to run from left to right, and an x below 0 matches none.
  const displayAt = ({ x }: Point) => checkExists(system.displays.findLast(({ bounds }) => bounds.x <= x));
  const screen = Object.assign(new EventEmitter(), {
    getAllDisplays: () => system.displays,
    getCursorScreenPoint: () => system.cursor,
    getDisplayNearestPoint: displayAt,
    getPrimaryDisplay: () => displayAt({ x: 0, y: 0 }),
  });

  const mainWindow = Object.assign(new EventEmitter(), {
    isFullScreen: () => system.isFullScreen,
    setFullScreen(isFullScreen: boolean) {
      // The change comes later, with an event, so code that reads isFullScreen straight after the
      // call still gets the old value.
      setImmediate(() => {
        system.isFullScreen = isFullScreen;
        mainWindow.emit(isFullScreen ? "enter-full-screen" : "leave-full-screen");
      });
    },
  });
  let handleRequest: ((request: Request) => Response | Promise<Response>) | undefined;
  const shared = {
    ...foundation,
    analyticsService: new RecordingAnalyticsClient(),
    appMenuConfig: new TrayConfig(),
    bootstrap: checkExists(foundation.appBootstrap.recording),
    desktopCapturer: { getSources: () => system.listScreens() },
    screen,
    trayConfig: new TrayConfig(),
  };
  const controller = installRecording({
    ...shared,
    ...createStudioWindowFactories({
      ...shared,
      createPageWindow(options) {
        // onLoad is looked up when the window loads, so replacing it also affects windows made
        // earlier.
        const window = new FakeWindow(options, (loading) => system.onLoad(loading));
        system.windows.push(window);
        return { window, messageBus: window.messageBus };
      },
      openSystemSettings: async (url) => void system.openedSettings.push(url),
    }),
    app: {
      dock: {
        // Guards the order: full screen has to be left before the dock icon is hidden.
        hide() {
          checkState(!system.isFullScreen, "Without a dock icon, a window is stuck in its full screen.");
          system.isInDock = false;
        },
        show: async () => void Object.assign(system, { isInDock: true }),
      },
      getPath: () => userData,
    },
    appSecurityController: { setDisplayMediaRequestHandler() {} },
    getAllBaseWindows: () => [mainWindow],
    protocol: {
      // Kept so that saveRecording can call it with a request like the page's.
      handle(_scheme, handler) {
        handleRequest = handler;
      },
    },
    systemPreferences: {
      askForMediaAccess: async (device) => system.mediaAccess[device],
      getMediaAccessStatus: (device) => (system.mediaAccess[device] ? "granted" : "denied"),
    },
    tabHostManager: {
      // A getter, so a change to hasOtherAccountsTabs during the wait for the window is seen.
      get isOwnerSignedIn() {
        return !system.hasOtherAccountsTabs;
      },
      async createMainTabHostOrRestore() {
        await system.whenMainWindowReady();
        return {
          // push returns the new length, so the first tab gets the id "1" and the second "2".
          createTabView: ({ url }) => String(system.openedTabs.push(new URL(url))),
          focusTabView() {},
        };
      },
    },
    translationLocale,
  });
  // Registered with the running test, so the fixture has to be created inside one.
  onTestFinished(() => rmSync(userData, { recursive: true, force: true, maxRetries: 3 }));

  const openWindows = () => system.windows.filter((window) => !window.isDestroyed());
  // Destroyed windows are left out, so after a reopening the new window is found.
  const windowOf = (mode: DesktopRecordingBootstrap["mode"]) =>
    checkExists(openWindows().find(({ bootstrap }) => bootstrap?.mode === mode));
  return {
    ...shared,
    controller,
    system,
    /** The modes of the windows that are left. One that has not been loaded has none. */
    openModes: () => openWindows().map(({ bootstrap }) => bootstrap?.mode),
    windowOf,
    /** Saves a recording as mission control does, and gives the function that hands it over. */
    async saveRecording(): Promise<() => Promise<void>> {
      const { bootstrap: page, controls } = windowOf("MISSION_CONTROL");
      // Also narrows the type, so that the fields below can be read.
      checkState(page?.mode === "MISSION_CONTROL");
      const { recordingApiAuthToken, saveRecordingUrl } = page.bootstrap;
      const headers = { Authorization: `Bearer ${recordingApiAuthToken}`, "Content-Type": "video/webm" };
      const response = await checkExists(handleRequest)(
        new Request(saveRecordingUrl, { method: "POST", headers, body: "frames" }),
      );
      const { recordingId } = RecordingUploadResponse.deserialize(await response.json());
      // The upload has been answered by now, and the test can change the system before it hands
      // the recording over.
      return () =>
        controls.createAndUploadRecording({ recordingId, videoDimensions: { height: 1, width: 1 } });
    },
    async requestDisplayMedia(): Promise<Streams | undefined> {
      // Stays undefined if the controller finishes without calling back.
      let answer: Streams | undefined;
      await controller.handleDisplayMediaRequest((streams) => {
        answer = streams;
      });
      return answer;
    },
  };
}

export type RecordingFixture = Awaited<ReturnType<typeof createRecordingFixture>>;
