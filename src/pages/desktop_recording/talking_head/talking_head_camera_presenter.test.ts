/*
 * Checks the presenter against fake media and a fake window, with orders written as short strings.
 * `obey` carries out an order and `shown` describes the outcome in the same notation, so that the
 * two compare directly.
 */
import { afterEach, expect, it, vi } from "vitest";
import { installFakeMedia } from "../media/testing/fake_media.ts";
import { TalkingHeadCameraPresenter } from "./talking_head_camera_presenter.ts";
import { TalkingHeadCameraStore } from "./talking_head_camera_store.ts";

afterEach(() => void vi.unstubAllGlobals());

function setUp() {
  const media = installFakeMedia();
  const store = new TalkingHeadCameraStore();
  const window: { displayId?: number } = {};
  const presenter = new TalkingHeadCameraPresenter({
    recordingControls: {
      hideTalkingHead: async () => void delete window.displayId,
      showTalkingHead: async (request) => void Object.assign(window, request),
    },
    store,
  });
  /** "off", or a camera and a display as in "front 2". */
  function obey(order: string): Promise<void> {
    // "front 2" becomes camera "front" on display 2. "off" has no second word, which selects
    // `cameraOff`.
    const [cameraId = "", display] = order.split(" ");
    return display ? presenter.changeCamera({ cameraId, displayId: Number(display) }) : presenter.cameraOff();
  }
  // With no camera but a window still open this gives the bare display number, which matches no
  // order and fails the test.
  const shown = () =>
    store.state.type === "streaming"
      ? `${store.state.cameraId} ${window.displayId}`
      : (window.displayId ?? "off");
  return { media, obey, shown };
}

it.each([
  ["off", ["front 1", "off"]],
  ["off", ["front 1", "rear 2"]],
  ["off", ["front 1", "front 2"]],
  ["front 1", ["rear 1", "off"]],
  ["front 1", ["rear 1", "front 2"]],
  ["front 1", ["off", "rear 1"]],
])("from %s, the last of the overlapping orders %j counts", async (before, orders) => {
  const { media, obey, shown } = setUp();
  await obey(before);
  // `map` issues all the orders before any is awaited, which makes them overlap.
  await Promise.all(orders.map(obey));
  expect(shown()).toBe(orders.at(-1));
  // An overtaken camera that was left running would show up here as an extra track.
  expect(media.liveTracks).toHaveLength(shown() === "off" ? 0 : 1);
});

it("keeps the camera that it has when the next one cannot be opened", async () => {
  const { media, obey, shown } = setUp();
  await obey("front 1");
  media.refuses = () => true;
  await expect(obey("rear 2")).rejects.toThrow();
  expect([shown(), media.liveTracks.length]).toEqual(["front 1", 1]);
});
