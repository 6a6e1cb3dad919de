/*
 * Runs the studio's windows against the fixture's fake system and checks where they stand, when
 * they show and how they end. Most tests open the studio, fetch a window by its mode, call the
 * controls that its page would call and read back the window's bounds. The expected positions fit
 * displays with a work area of 1000 by 800, the second starting at x 1000. The picker's tests
 * request display media instead, and some of them fake the timers.
 */
import { Subject } from "rxjs";
import { afterEach, describe, expect, it, vi } from "vitest";
import { DisplayMediaPickerAbortCode } from "#schemas/host_services/recording/recording_controls.ts";
import type { FakeWindow } from "../testing/fake_window.ts";
import { createRecordingFixture, displayNumber, settle } from "../testing/recording_fixture.ts";

// Some of the picker's tests fake the timers, and a failed one would otherwise leave them so for
// the next.
afterEach(() => void vi.useRealTimers());

/** With the pointer on the second display. */
async function openStudio() {
  const f = await createRecordingFixture();
  // Must be set before the studio opens, since mission control reads the cursor once, while it
  // loads.
  f.system.cursor = { x: 1500, y: 10 };
  await f.controller.openRecordingStudio();
  return f;
}

describe("mission control", () => {
  it("stands under the pointer's display's middle, and grows downward once for its menus", async () => {
    const window = (await openStudio()).windowOf("MISSION_CONTROL");
    const { controls } = window;
    // x is 1000 + trunc((1000 - 355) / 2) = 1322. y is 800 - 58 - 240 - 16 = 486, which leaves the
    // headroom and the margin free under the bar.
    expect(window.getBounds()).toEqual({ x: 1322, y: 486, width: 355, height: 58 });

    // Heights are rounded up, so 59.2 becomes 60. That leaves 800 - 486 - 60 = 254 below the bar,
    // enough for the 240 of headroom, so it grows downward to 300. A second expansion must first
    // take the old headroom off, or it would reach 540.
    await controls.resizeMissionControl({ height: 59.2 });
    await controls.expandMissionControlForOverlays();
    await controls.expandMissionControlForOverlays();
    expect(window.getBounds()).toEqual({ x: 1322, y: 486, width: 355, height: 300 });
    await controls.restoreMissionControlSize();
    // The bar's 60 is no more than the headroom, so a second restore takes nothing off.
    await controls.restoreMissionControlSize();
    expect(window.getBounds().height).toBe(60);
  });

  it("grows upward near the bottom edge, and leaves the bar where it was", async () => {
    const window = (await openStudio()).windowOf("MISSION_CONTROL");
    const { controls } = window;
    // Dragged there while it had grown downward.
    await controls.expandMissionControlForOverlays();
    window.setBounds({ y: 700 });

    // Both ways of shrinking have to keep the bottom edge in place. The second round also starts
    // with the window marked as grown upward though it is small again, and the bar must still be
    // found at 700.
    for (const shrink of [
      () => controls.restoreMissionControlSize(),
      () => controls.resizeMissionControl({ height: 58 }),
    ]) {
      await controls.expandMissionControlForOverlays();
      // Only 800 - 700 - 58 = 42 is left below, less than the headroom and less than the 700
      // above. The window's top therefore moves to 700 - 240 = 460, and its height becomes 58 +
      // 240 = 298.
      expect(await controls.expandMissionControlForOverlays()).toEqual({ isAbove: true });
      expect(window.getBounds()).toMatchObject({ y: 460, height: 298 });
      await shrink();
      expect(window.getBounds()).toMatchObject({ y: 700, height: 58 });
    }
  });

  it("tells each connected stream of displays that come and go", async () => {
    const f = await openStudio();
    // `toHost` is the page's half of the stream, and completing it is how a page leaves.
    // `mock.calls` is read here once, and later events are added to that same array.
    const connect = () => {
      const [events, toHost] = [vi.fn(), new Subject<object>()];
      f.windowOf("MISSION_CONTROL").controls.connectScreen({}, toHost).subscribe(events);
      return { events: events.mock.calls, toHost };
    };
    const [staying, leaving] = [connect(), connect()];
    await settle();

    const unlabelled = displayNumber(3, "");
    f.system.displays.push(unlabelled);
    f.screen.emit("display-added", {}, unlabelled);
    // Announced but never put among the system's displays, so no source can be found for it and
    // neither stream hears of it.
    f.screen.emit("display-added", {}, displayNumber(9));
    await settle();
    leaving.toHost.complete();
    await settle();
    f.screen.emit("display-removed", {}, displayNumber(2));
    await settle();

    const added = {
      type: "SCREEN_MEDIA_ADDED",
      screenSource: { id: "screen:3", name: "Screen 3", displayId: "3", thumbnail: "data:," },
    };
    expect(staying.events.flat()).toEqual([added, { type: "SCREEN_MEDIA_REMOVED", displayId: 2 }]);
    // It left before the removal, so it has just the first event.
    expect(leaving.events.flat()).toEqual([added]);

    // Losing the page's end without a goodbye counts as a normal disconnection: it is logged, and
    // no error is reported.
    f.windowOf("MISSION_CONTROL").messageBus.destroyPeer();
    await settle();
    expect(f.logger.lines.at(-1)).toContain("Disconnected (reason: bridge gone).");
    expect(f.errorService.reports).toEqual([]);
  });
});

// Display 9 does not exist, so `displayOrPrimary` falls back to the primary one. A notification
// names no display and follows mission control, which opened on the second, under the pointer. The
// bounds compared are the whole display's, not its work area.
it.each([
  ["the display to be recorded", { type: "COUNTDOWN", displayId: 2 }, 2],
  ["the primary display when that one is gone", { type: "COUNTDOWN", displayId: 9 }, 1],
  ["mission control's display for a notification", { type: "NOTIFICATION" }, 2],
] as const)("the overlay covers %s", async (_name, kind, display) => {
  const overlay = (await openStudio()).windowOf("OVERLAY");
  expect(overlay.isVisible()).toBe(false);
  await overlay.controls.showOverlay(kind);
  expect([overlay.isVisible(), overlay.getBounds()]).toEqual([true, displayNumber(display).bounds]);
});

it("the talking head keeps the place that it was dragged to, until the display changes", async () => {
  const f = await openStudio();
  const window = f.windowOf("TALKING_HEAD");
  // Gives false instead of a position when the window is hidden, so one comparison checks both.
  async function showOn(displayId: number) {
    await window.controls.showTalkingHead({ displayId });
    const { x, y } = window.getBounds();
    return window.isVisible() && [x, y];
  }

  // The default place is the bottom left corner, 16 from the edges: y is 800 - 190 - 16 = 594.
  expect(await showOn(1)).toEqual([16, 594]);
  window.setBounds({ x: 300, y: 200 });
  // Still visible on the same display, so `show` returns early. After the hiding below, the same
  // place comes from the position that `hide` stored.
  expect(await showOn(1)).toEqual([300, 200]);
  await window.controls.hideTalkingHead();
  expect(await showOn(1)).toEqual([300, 200]);
  expect(await showOn(2)).toEqual([1016, 594]);

  await window.controls.hideTalkingHead();
  f.system.displays.pop();
  // The stored position is for display 2, but the fallback is display 1. Both ids must match for
  // it to be used, so the bubble takes the default corner.
  expect(await showOn(2)).toEqual([16, 594]);

  // Still visible where the unplugged display was.
  window.setBounds({ x: 1016 });
  // Display 1 is now the nearest to x 1016, yet its bounds end at 1000. Without the overlap check
  // the bubble would count as already shown and stay out of sight.
  expect(await showOn(1)).toEqual([16, 594]);
});

describe("the picker", () => {
  const abort = (code: DisplayMediaPickerAbortCode) => (window: FakeWindow) =>
    window.controls.abortDisplayMediaPicker({ reason: { code, message: "" } });

  // The last column is what the request gives, or the message of its error, since the `catch`
  // below turns a rejection into a value.
  it.each<[string, (window: FakeWindow) => unknown, unknown]>([
    [
      "a choice",
      ({ controls }) => controls.selectDisplayMediaSource({ id: "screen:2" }),
      { video: { id: "screen:2", name: "Display 2" } },
    ],
    ["cancelling", abort(DisplayMediaPickerAbortCode.CANCELLED), undefined],
    ["its close button", (window) => window.close(), undefined],
    ["an abort", abort(DisplayMediaPickerAbortCode.UNKNOWN), "Display Media Picking failed (code: UNKNOWN)."],
    [
      "an unknown source",
      ({ controls }) => controls.selectDisplayMediaSource({ id: "screen:9" }),
      "Expected a selected source to exist, but it is not.",
    ],
  ])("waits for the user, and ends with %s", async (_name, act, outcome) => {
    const f = await createRecordingFixture();
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    const answer = f.requestDisplayMedia().catch((error) => error.message);
    await settle();
    // Far beyond the picker's 2 seconds for rendering. That limit must not apply to a user who is
    // still choosing.
    await vi.advanceTimersByTimeAsync(10_000);

    await act(f.windowOf("DISPLAY_MEDIA_PICKER"));
    expect(await answer).toEqual(outcome);
    // Holds for every outcome, because `getSelection` destroys the window in its `finally`.
    expect(f.openModes()).toEqual([]);
  });

  it("offers every screen when their pictures would make its address too long", async () => {
    const f = await createRecordingFixture();
    f.system.displays = [1, 2, 3, 4, 5, 6].map((id) => displayNumber(id));
    const screens = await f.system.listScreens();
    // Each "+" takes three characters once encoded, so a picture counts as 600,030 and not
    // 400,022. Of the 1,572,864 allowed, two leave 372,804, too little for a third. Counted
    // unencoded, three would have fitted.
    const thumbnail = { toDataURL: () => `data:image/png;base64,${"Pel+".repeat(100_000)}` };
    f.system.listScreens = async () => screens.map((screen) => ({ ...screen, thumbnail }));
    const answer = f.requestDisplayMedia();
    await settle();

    const { bootstrap, controls } = f.windowOf("DISPLAY_MEDIA_PICKER");
    const pictures = [...Array(2).fill(thumbnail.toDataURL()), "", "", "", ""];
    expect(bootstrap?.bootstrap).toMatchObject({
      screenSources: pictures.map((each) => ({ thumbnail: each })),
    });
    // A screen that lost its picture can still be chosen, since `selectSource` searches the
    // untrimmed list.
    await controls.selectDisplayMediaSource({ id: "screen:6" });
    expect(await answer).toEqual({ video: { id: "screen:6", name: "Display 6" } });
  });

  it("gives up on a page that does not render", async () => {
    const f = await createRecordingFixture();
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    // The page loads but never reports a render, so nothing but the timeout can end the request.
    f.system.onLoad = async () => {};
    const answer = f.requestDisplayMedia().catch((error) => error.message);
    await settle();
    await vi.advanceTimersByTimeAsync(2000);
    expect(await answer).toBe("Picker content did not load after 2 seconds.");
    expect(f.openModes()).toEqual([]);
  });
});
