/*
 * Drives the recording controller through a fixture that plays the system, the pages and the
 * signed-in user. A test usually opens a studio, breaks or changes one thing, lets pending work
 * finish with settle, and then compares the windows still open with the expected modes. Time
 * limits and delayed replacements are run with fake timers. The last group goes on to the
 * hand-over, where a saved recording becomes a design in a tab of its owner.
 */
import { afterEach, describe, expect, it, vi } from "vitest";
import { PrivacySettingsMedia } from "#schemas/host_services/recording/recording_controls.ts";
import { createRecordingFixture, OWNER, type RecordingFixture, settle } from "./testing/recording_fixture.ts";

/**
 * Listed alphabetically, which is also the order in which createStudio makes the windows, so it
 * can be compared with sorted and unsorted lists.
 */
const STUDIO = ["MISSION_CONTROL", "OVERLAY", "TALKING_HEAD"];

const NOT_RENDERED = "The recording studio's pages did not render.";

/**
 * The page left out loads without an error but never reports that it has rendered, so only a time
 * limit can end the wait for it.
 */
function renderAllBut(mode: string): RecordingFixture["system"]["onLoad"] {
  return async (window) => (window.bootstrap?.mode === mode ? undefined : window.render());
}

// Run after each test, so one that fails halfway does not leave fake timers to the next.
afterEach(() => void vi.useRealTimers());

describe("the offer", () => {
  it.each<[string, (f: RecordingFixture) => unknown]>([
    ["admin permission not allowed", (f) => f.controller.setAdminPermission(false)],
    ["session logged out", (f) => f.browsingSession.signOut()],
    [
      "feature flag disabled",
      (f) => {
        // The controller reads the flag only when it is asked, so changing the store is not
        // enough: the event makes it look again.
        f.flags.store.set({ clientFlags: {} });
        f.flags.emit("experiments-changed", new Map());
      },
    ],
  ])("ends with %s, which leaves an open studio alone", async (reason, withdraw) => {
    const f = await createRecordingFixture();
    // Counts the places that offer a recording: the application menu and the tray, so two at first
    // and none once the offer is withdrawn.
    const entries = () =>
      [f.appMenuConfig, f.trayConfig].filter((config) => config.newRecordingActionHandler);
    // Without this the empty list further down would also pass for an offer that was never made.
    expect(entries()).toHaveLength(2);
    await f.controller.openRecordingStudio();

    withdraw(f);
    await settle();
    expect(entries()).toEqual([]);
    expect(f.logger.lines.at(-1)).toContain(`isSupported: false (${reason}).`);
    // Support is checked before the state, so the request is refused although a studio is open and
    // could have been focused.
    await expect(f.controller.openRecordingStudio()).rejects.toThrow("Recording studio is not supported.");
    expect(f.openModes()).toEqual(STUDIO);
  });
});

describe("opening", () => {
  it("makes one studio of overlapping requests, and only focuses it after that", async () => {
    const f = await createRecordingFixture();
    // Starts in full screen, to show that opening leaves it and that the dock icon is there again
    // at the end.
    f.system.isFullScreen = true;
    // The second call comes while the first is still checking permissions, when the state is still
    // "closed". It must join the pending opening instead of making three more windows.
    await Promise.all([f.controller.openRecordingStudio(), f.controller.openRecordingStudio()]);
    expect(f.system).toMatchObject({ isFullScreen: false, isInDock: true });

    await f.controller.openRecordingStudio();
    expect(f.openModes()).toEqual(STUDIO);
    // Three requests, but one focus: the two overlapping ones shared the opening, and only the
    // last found an open studio.
    expect(f.windowOf("MISSION_CONTROL").focusCount).toBe(1);
    // toMatchObject also compares the length of arrays, so this shows that the three requests were
    // tracked as one opening.
    expect(f.analyticsService.propertiesOf("recording_studio_interacted")).toMatchObject([
      {
        action: "open_recording_studio",
        recording_session_id: f.windowOf("OVERLAY").bootstrap?.recordingSessionId,
      },
    ]);
  });

  it("loads mission control only when the other two pages listen", async () => {
    const f = await createRecordingFixture();
    // Pages now load without rendering, so the test itself decides when each one starts to listen.
    f.system.onLoad = async () => {};
    const opening = f.controller.openRecordingStudio();
    await settle();
    await f.windowOf("OVERLAY").render();
    await settle();
    // One of the two is not enough: loadStudio still waits for the talking head.
    expect(f.openModes()).not.toContain("MISSION_CONTROL");

    await f.windowOf("TALKING_HEAD").render();
    await settle();
    await f.windowOf("MISSION_CONTROL").render();
    await opening;
    expect(f.windowOf("MISSION_CONTROL").bootstrap?.bootstrap).toMatchObject({
      initialScreenSources: [
        { id: "screen:1", displayId: 1, name: "Display 1" },
        { id: "screen:2", displayId: 2, name: "Display 2" },
      ],
    });
  });

  // Each case gives the members of the fixture's system to replace and the exact message that the
  // caller should get.
  it.each<[string, Partial<RecordingFixture["system"]>, string]>([
    [
      "the screens cannot be listed",
      { listScreens: () => Promise.reject(new Error("No sources")) },
      "No sources",
    ],
    [
      "a page fails to load",
      {
        // Only mission control fails, with a message that spells out its whole bootstrap. The
        // expected text shows that just the error's code gets through.
        async onLoad(window) {
          if (window.bootstrap?.mode !== "MISSION_CONTROL") return window.render();
          throw Object.assign(new Error(`Loading ${JSON.stringify(window.bootstrap)}`), {
            code: "ERR_FAILED",
          });
        },
      },
      "Failed to load the mission-control page (ERR_FAILED).",
    ],
    ["a page never renders", { onLoad: async () => {} }, NOT_RENDERED],
    ["the control bar never renders", { onLoad: renderAllBut("MISSION_CONTROL") }, NOT_RENDERED],
    [
      "the prompt never renders",
      { mediaAccess: { camera: false, microphone: true, screen: true }, onLoad: async () => {} },
      NOT_RENDERED,
    ],
  ])("leaves nothing behind when %s, and works the next time", async (_name, fault, message) => {
    const f = await createRecordingFixture();
    // A shallow copy taken before the fault goes in, so that the second attempt can have the
    // original members back.
    const sound = { ...f.system };
    // Only these two are faked, and only after the fixture is made, so promises still run by
    // themselves.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    Object.assign(f.system, fault);
    // Caught at once, because the rejection may come while the timers are being advanced, before
    // anything else awaits it.
    const failure = f.controller.openRecordingStudio().catch((error) => error);
    await settle();
    // Long enough to run out the wait for a page that never renders. The cases that fail at once
    // do not need it.
    await vi.advanceTimersByTimeAsync(30_000);
    // Nothing more than this, since the page's address holds the upload token.
    expect(await failure).toEqual(new Error(message));
    await settle();
    expect([f.openModes(), f.system.isInDock]).toEqual([[], true]);

    Object.assign(f.system, sound);
    // Works only if the failure also cleared the pending opening. Otherwise this call would join
    // the old one and get its error again.
    await f.controller.openRecordingStudio();
    expect(f.openModes()).toEqual(STUDIO);
  });

  it("shows one prompt instead while a permission is missing, and answers when that has closed", async () => {
    const f = await createRecordingFixture();
    f.system.mediaAccess.microphone = false;
    const answered = vi.fn();
    void f.controller.openRecordingStudio().then(answered);
    await settle();
    // Comes while the prompt is showing, so it focuses that prompt and waits for the same opening.
    void f.controller.openRecordingStudio().then(answered);
    const prompt = f.windowOf("PERMISSIONS_PROMPT");
    expect(prompt.bootstrap?.bootstrap).toEqual({
      isCameraAllowed: true,
      isMicrophoneAllowed: false,
      isScreenRecordingAllowed: true,
      titleBarHeight: 40,
    });

    await prompt.controls.showOsPrivacySettings({ media: PrivacySettingsMedia.MICROPHONE });
    // Without a medium the general privacy settings are opened, hence the base address as the
    // second entry.
    await prompt.controls.showOsPrivacySettings({});
    const { base, microphone } = f.bootstrap.privacySettingUrls;
    expect(f.system.openedSettings).toEqual([microphone, base]);
    expect(answered).not.toHaveBeenCalled();

    prompt.close();
    await settle();
    // Both requests are answered by the one closing, though no studio was opened. The events below
    // likewise show a single prompt.
    expect(answered).toHaveBeenCalledTimes(2);
    expect(f.openModes()).toEqual([]);
    expect(f.analyticsService.propertiesOf("recording_permissions_dialog_interacted")).toMatchObject([
      { action: "open" },
      { action: "close" },
    ]);
  });
});

describe("closing", () => {
  // Three ways to lose mission control, which has no replacement, so each has to end the whole
  // studio.
  it.each<[string, (f: RecordingFixture) => unknown]>([
    ["by its page", (f) => f.windowOf("MISSION_CONTROL").controls.closeRecordingStudio()],
    ["by the system", (f) => f.windowOf("MISSION_CONTROL").destroy()],
    ["by a crash", (f) => f.windowOf("MISSION_CONTROL").webContents.emit("render-process-gone")],
  ])("%s takes every window and listener", async (_name, close) => {
    const f = await createRecordingFixture();
    await f.controller.openRecordingStudio();
    await close(f);
    await vi.waitFor(() => expect(f.openModes()).toEqual([]));
    expect(f.screen.eventNames()).toEqual([]);
    // Closing throws only in the state "closed", so this shows that the controller itself has
    // noticed, not just that the windows are gone.
    expect(() => f.controller.closeRecordingStudio()).toThrow("Recording Studio is already closed.");
  });

  it("during the opening does not touch the studio that is opened next", async () => {
    const f = await createRecordingFixture();
    const { onLoad } = f.system;
    // Keeps the first opening waiting for its pages, so that the closing below falls in the middle
    // of it.
    f.system.onLoad = async () => {};
    const abandoned = f.controller.openRecordingStudio();
    await settle();

    f.controller.closeRecordingStudio();
    f.system.onLoad = onLoad;
    // The abandoned opening has to end without an error: a rejection would run the controller's
    // reset and take the new studio's windows along.
    await Promise.all([f.controller.openRecordingStudio(), abandoned]);
    await settle();
    expect(f.openModes()).toEqual(STUDIO);
  });
});

describe.each(["OVERLAY", "TALKING_HEAD"] as const)("losing the %s window", (mode) => {
  async function openStudio() {
    const f = await createRecordingFixture();
    // Faked before the studio opens, so timers that its windows start while loading are under
    // control as well.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    await f.controller.openRecordingStudio();
    return f;
  }

  // A lost window is replaced after a delay. settle lets the loss be handled, and the second that
  // follows covers the delay.
  async function waitForSuccessor(): Promise<void> {
    await settle();
    await vi.advanceTimersByTimeAsync(1000);
  }

  it("leaves mission control alone, and replaces it however often it is lost", async () => {
    const f = await openStudio();
    const missionControl = f.windowOf("MISSION_CONTROL");
    const crash = () => f.windowOf(mode).webContents.emit("render-process-gone");
    const close = () => f.windowOf(mode).close();
    // Alternates the two kinds of loss five times, to show that neither the kind nor the number of
    // earlier losses stops the replacement.
    for (const lose of [close, crash, close, crash, close]) {
      lose();
      await settle();
      // Before the timers run there is a gap: the other two windows stay and the successor is not
      // there yet.
      expect(f.openModes()).toEqual(STUDIO.filter((each) => each !== mode));
      await vi.runAllTimersAsync();
      // Sorted, because a successor is made after the windows that stayed and so comes later in
      // the list.
      expect([f.openModes().sort(), f.system.isInDock]).toEqual([STUDIO, true]);
    }
    // Of close, crash, close, crash, close only the two crashes are reported.
    expect(f.errorService.messages).toEqual(Array(2).fill(expect.stringContaining("page has crashed")));
    await missionControl.controls.closeRecordingStudio();
    await settle();
    expect(f.openModes()).toEqual([]);
  });

  it("replaces a successor that never renders", async () => {
    const f = await openStudio();
    const { onLoad } = f.system;
    f.system.onLoad = renderAllBut(mode);
    f.windowOf(mode).close();
    await waitForSuccessor();
    const stuck = f.windowOf(mode);

    // Put back before the time limit runs out, so the stuck successor stays stuck but the one
    // after it can render.
    f.system.onLoad = onLoad;
    await vi.advanceTimersByTimeAsync(30_000);
    await waitForSuccessor();
    expect(f.windowOf(mode)).not.toBe(stuck);
    expect(f.errorService.messages).toEqual([NOT_RENDERED]);
  });

  it("makes no successor when mission control goes next, as on quitting", async () => {
    const f = await openStudio();
    f.windowOf(mode).destroy();
    // Destroyed in the same turn, before the replacement's delay has passed, as when the
    // application quits window by window.
    f.windowOf("MISSION_CONTROL").destroy();
    await waitForSuccessor();
    // The list keeps destroyed windows too, so exactly three entries mean that no fourth was ever
    // made.
    expect(f.system.windows.map((window) => window.isDestroyed())).toEqual([true, true, true]);
  });

  it("makes no successor for a studio that closes while a window is still leaving full screen", async () => {
    const f = await openStudio();
    f.system.isFullScreen = true;
    f.windowOf(mode).close();
    await settle();
    // The synchronous form on purpose: no promise continuation runs between the timers and the
    // closing on the next line.
    vi.advanceTimersByTime(1000);
    f.controller.closeRecordingStudio();
    await waitForSuccessor();
    expect(f.openModes()).toEqual([]);
  });

  // Replacement is for windows that have once rendered. A loss before that closes the studio, and
  // the opening ends without an error.
  it("before it has rendered gives up the opening", async () => {
    const f = await createRecordingFixture();
    f.system.onLoad = async () => {};
    const opening = f.controller.openRecordingStudio();
    await settle();
    f.windowOf(mode).destroy();
    await opening;
    expect(f.openModes()).toEqual([]);
  });
});

describe("the hand-over", () => {
  const OTHER = { userId: "UAAAAAAAAA2", brandId: "BAAAAAAAAA2" };
  const NOT_THE_OWNER = "The user who made the recording is not signed in.";

  // Stops just before the hand-over, so a test can change the user first and call handOver as
  // often as it likes. The spread copy shares the fixture's objects, so changes to f.system still
  // take effect.
  async function record(options?: { translationLocale: string }) {
    const f = await createRecordingFixture(options);
    await f.controller.openRecordingStudio();
    return { ...f, handOver: await f.saveRecording() };
  }

  it("makes no design of a recording that it does not hold", async () => {
    const f = await createRecordingFixture();
    await f.controller.openRecordingStudio();
    const request = { recordingId: "unknown", videoDimensions: { height: 1, width: 1 } };
    await expect(f.windowOf("MISSION_CONTROL").controls.createAndUploadRecording(request)).rejects.toThrow(
      "Recording file not found.",
    );
  });

  // In the last case the owner is still signed in when the hand-over starts, so the user has to be
  // checked after the wait for the main window too.
  it.each<[string, (f: RecordingFixture) => unknown]>([
    ["nobody is signed in", (f) => f.browsingSession.signOut()],
    ["another user is", (f) => f.browsingSession.signIn(OTHER)],
    [
      "another user signs in as the main window opens",
      (f) => Object.assign(f.system, { whenMainWindowReady: async () => f.browsingSession.signIn(OTHER) }),
    ],
  ])("fails while %s, and works once the owner is back in any team", async (_name, leave) => {
    const f = await record();
    const { whenMainWindowReady } = f.system;
    await leave(f);
    await expect(f.handOver()).rejects.toThrow(NOT_THE_OWNER);
    // A failed hand-over opens no tab and leaves the studio up, so the same recording can be tried
    // again.
    expect([f.system.openedTabs, f.openModes()]).toEqual([[], STUDIO]);

    Object.assign(f.system, { whenMainWindowReady });
    // The same user with another brand: the owner is known by the user id alone.
    f.browsingSession.signIn({ ...OWNER, brandId: OTHER.brandId });
    await f.handOver();
    expect(f.system.openedTabs).toHaveLength(1);
  });

  it("opens no tab among those of the account that has just left", async () => {
    const f = await record();
    f.system.hasOtherAccountsTabs = true;
    await expect(f.handOver()).rejects.toThrow("another account's tabs");
    expect(f.system.openedTabs).toEqual([]);
  });

  it("is for the next user once that one records in a studio that was left open", async () => {
    const f = await record();
    f.browsingSession.signIn(OTHER);
    // The countdown marks the start of a new recording, and with it the studio passes to whoever
    // is signed in now.
    await f.windowOf("OVERLAY").controls.showOverlay({ type: "COUNTDOWN", displayId: 1 });
    const handOver = await f.saveRecording();

    // Back to the first user, who may not take over the recording that the second one made.
    f.browsingSession.signIn(OWNER);
    await expect(handOver()).rejects.toThrow(NOT_THE_OWNER);
    f.browsingSession.signIn(OTHER);
    await handOver();
  });

  it("does not wait for ever for a main window", async () => {
    const f = await record();
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    // A promise that never settles, so only the hand-over's own time limit can end it.
    f.system.whenMainWindowReady = () => new Promise(() => {});
    const failure = f.handOver().catch((error) => error.message);
    await settle();
    await vi.advanceTimersByTimeAsync(30_000);
    expect(await failure).toContain("not ready");
  });

  it("titles the design under a locale that is no language tag", async () => {
    // Intl throws a RangeError for this locale, yet the title still has to carry a date with a
    // four-digit year.
    const f = await record({ translationLocale: "en-Hip" });
    await f.handOver();
    expect(f.system.openedTabs[0]?.searchParams.get("title")).toMatch(/^Screen Recording - .*\d{4}/);
  });
});
