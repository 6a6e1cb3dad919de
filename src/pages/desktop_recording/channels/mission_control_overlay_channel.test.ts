/*
 * Checks what mission control repeats to a page that starts after the messages were sent. Each
 * test opens a `TestStudio`, lets a new page announce itself, and collects what that page is then
 * told.
 */
import { expect, it } from "vitest";
import { NO_CAMERA_DEVICE } from "../mission_control/devices/media_device.ts";
import { elapse, TestStudio } from "../mission_control/testing/test_studio.ts";
import { OverlayNotificationAction, OverlayNotificationKind } from "./messages.ts";
import { openPageStartedChannel } from "./studio_channels.ts";
import { TalkingHeadChannel } from "./talking_head_channel.ts";

it("repeats to a new overlay only what is still unanswered", async () => {
  const studio = new TestStudio();
  await studio.open();
  async function toldToNewOverlay(): Promise<string[]> {
    // Lets messages already under way arrive before the handlers are replaced, so only repeats are
    // noted.
    await elapse();
    const told: string[] = [];
    studio.overlay.onCountdownStart = (displayId) => told.push(`countdown on ${displayId}`);
    studio.overlay.onShowNotification = (kind) => told.push(OverlayNotificationKind[kind]);
    // Only the announcement is new: the studio's existing overlay, with its handlers just
    // replaced, plays the successor.
    openPageStartedChannel()({ type: "OVERLAY" });
    await elapse();
    return told;
  }

  studio.control.presenter.startRecording();
  expect(await toldToNewOverlay()).toEqual(["countdown on 1"]);
  studio.overlay.sendCountdownComplete();
  await elapse(60_000);
  // The countdown has been answered by now, so it is not repeated beside the notification.
  expect(await toldToNewOverlay()).toEqual(["TIME_LIMIT_REACHED"]);
  studio.overlay.sendNotificationAction({
    action: OverlayNotificationAction.DECLINE,
    kind: OverlayNotificationKind.TIME_LIMIT_REACHED,
  });
  expect(await toldToNewOverlay()).toEqual([]);
});

it("gives a new talking head the camera, unless that has been turned off", async () => {
  async function camerasOfNewTalkingHead(): Promise<string[]> {
    const cameras: string[] = [];
    // The constructor announces the page before the handler is set; that is in time as long as the
    // reply arrives later.
    new TalkingHeadChannel().onCameraChange = ({ cameraId }) => cameras.push(cameraId);
    await elapse();
    return cameras;
  }
  const studio = new TestStudio();
  await studio.open();

  expect(await camerasOfNewTalkingHead()).toEqual(["front"]);
  studio.control.selectionPresenter.selectCamera(NO_CAMERA_DEVICE);
  expect(await camerasOfNewTalkingHead()).toEqual([]);
});
