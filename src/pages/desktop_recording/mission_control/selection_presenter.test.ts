/*
 * Checks how the choice of devices and screens follows what the machine offers, by driving a whole
 * studio through its fake media, storage and screen events. Most tests set up the devices, open
 * the studio, change something and let time elapse, then compare the camera messages, the storage
 * or the live tracks. Conditions for the first listing, such as its delay or a refused access,
 * have to be set before the studio is opened.
 */
import { describe, expect, it } from "vitest";
import { NO_CAMERA_DEVICE, NO_MICROPHONE_DEVICE } from "./devices/media_device.ts";
import { elapse, TestStudio } from "./testing/test_studio.ts";

const CAMERA_KEY = "dr.mc.camera_id";

describe("devices", () => {
  it.each([
    { remembered: undefined, cameras: ["front", "back"], chosen: "front" },
    { remembered: undefined, cameras: ["front", "default"], chosen: "default" },
    { remembered: "back", cameras: ["front", "back"], chosen: "back" },
    { remembered: "gone", cameras: ["front", "back"], chosen: "front" },
    { remembered: "no-camera", cameras: ["front"], chosen: undefined },
    { remembered: undefined, cameras: [], chosen: undefined },
  ])("of $cameras, with $remembered remembered, chooses $chosen", async ({ remembered, cameras, chosen }) => {
    const studio = new TestStudio();
    if (remembered) studio.storage.set(CAMERA_KEY, remembered);
    await studio.open({ cameras, microphones: [] });
    // The new camera is put first in the list, yet must not be chosen. This holds even where the
    // first list was empty, because that list has already used up the one automatic choice.
    studio.media.setDevices({ cameras: ["plugged-in-later", ...cameras] });
    await elapse();

    expect(studio.cameraMessages).toEqual(chosen ? [`${chosen} on 1`] : []);
    // An automatic choice is saved too, so "front" replaces "gone". Where nothing is chosen,
    // storage keeps what it had.
    expect(studio.storage.get(CAMERA_KEY)).toBe(chosen ?? remembered);
  });

  it("switches unplugged devices off until the next studio, and records without sound", async () => {
    const studio = new TestStudio();
    await studio.open();
    studio.media.setDevices({});
    await elapse();
    // The same devices return, but only the first list switches anything on. Their ids stay in
    // storage because unplugging does not overwrite the remembered choice.
    studio.media.setDevices({ cameras: ["front"], microphones: ["built-in"] });
    await studio.record();

    expect(studio.cameraMessages).toEqual(["front on 1", "off"]);
    expect(Object.fromEntries(studio.storage)).toEqual({
      [CAMERA_KEY]: "front",
      "dr.mc.microphone_id": "built-in",
    });
    // The one live track is the screen's video, since an unset microphone is passed to the
    // recorder as undefined.
    expect(studio.media.liveTracks.map(({ kind }) => kind)).toEqual(["video"]);
  });

  it("stay off if the user turns them down before they are listed", async () => {
    const studio = new TestStudio();
    studio.media.listingMs = 1000;
    await studio.open();
    // Nothing is listed yet, so this only saves the refusal. The first list, 1000 ms later, reads
    // it from storage and leaves the microphone off.
    studio.control.selectionPresenter.selectMicrophone(NO_MICROPHONE_DEVICE);
    await elapse(1000);
    expect(studio.control.selection.microphone).toBe(NO_MICROPHONE_DEVICE);
  });

  // The wait for the devices is limited to 5000 ms. A listing that takes 4500 ms is in time for
  // the microphone to be chosen, while one of 60,000 ms is given up on and the recording has no
  // sound.
  it.each([
    { listingMs: 4500, recorded: ["video", "audio"] },
    { listingMs: 60_000, recorded: ["video"] },
  ])(
    "counts down at once even if listing the devices takes $listingMs ms, and records $recorded",
    async ({ listingMs, recorded }) => {
      const studio = new TestStudio();
      studio.media.listingMs = listingMs;
      await studio.open();
      studio.control.presenter.startRecording();
      expect(studio.state).toBe("countdown");
      studio.overlay.sendCountdownComplete();
      await elapse(5000);
      expect(studio.state).toBe("recording");
      expect(studio.media.liveTracks.map(({ kind }) => kind)).toEqual(recorded);
    },
  );

  it.each([true, false])("asks for access without keeping a device open (refused: %s)", async (isRefused) => {
    const studio = new TestStudio();
    studio.media.isAccessGranted = false;
    studio.media.refuses = () => isRefused;
    await studio.open();

    expect(studio.control.devices.isListed).toBe(true);
    expect(studio.control.selection.camera === NO_CAMERA_DEVICE).toBe(isRefused);
    // Granted access opens a camera and a microphone track, and both are stopped straight away. A
    // refusal opens none.
    expect(studio.media.tracks.map(({ readyState }) => readyState)).toEqual(
      isRefused ? [] : ["ended", "ended"],
    );
  });
});

it("moves the choice and the camera along as displays come and go, and cannot record without one", async () => {
  const studio = new TestStudio();
  const { screenStore, selection } = studio.control;
  const remove = (displayId: number) => studio.screenEvents.next({ type: "SCREEN_MEDIA_REMOVED", displayId });
  const add = (displayId: string) =>
    studio.screenEvents.next({
      type: "SCREEN_MEDIA_ADDED",
      screenSource: { id: "new", name: "Projector", thumbnail: "", displayId },
    });
  await studio.open();

  // Display 2 is already listed, so the projector is ignored, and display 9 is unknown, so its
  // removal changes nothing.
  add("2");
  remove(9);
  expect(screenStore.screens.map(({ name }) => name)).toEqual(["Display 1", "Display 2"]);

  // Removing the chosen display 1 moves the choice to display 2. Removing that one too leaves no
  // screen, so the attempt to record ends before any countdown.
  remove(1);
  remove(2);
  await studio.record();
  expect(selection.screen).toBeUndefined();
  expect(studio.state).toBe("pre-recording");

  add("3");
  await elapse();
  expect(selection.screen).toEqual({ id: "new", displayId: 3, name: "Projector" });
  // There is one message for each display chosen in turn, and none for the time without a screen.
  expect(studio.cameraMessages).toEqual(["front on 1", "front on 2", "front on 3"]);
});
