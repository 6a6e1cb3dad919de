/*
 * Checks that the countdown and the notifications do not hide the overlay window from under each
 * other. The real presenters and the real `OverlayWindow` run on controls and a channel that write
 * their calls into one list, so that the order of the calls can be compared. Timers are faked, so
 * a countdown moves only when a test advances the clock.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { OverlayNotificationAction, OverlayNotificationKind } from "../channels/messages.ts";
import { CountdownPresenter, CountdownStore } from "./countdown_presenter.ts";
import { NotificationLayerPresenter, NotificationLayerStore } from "./notification_layer_presenter.ts";
import { OverlayWindow } from "./overlay_window.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function setUp() {
  const calls: string[] = [];
  // Both presenters must get this same window, as it remembers which of them still needs it.
  const overlayWindow = new OverlayWindow({
    showOverlay: async ({ type }) => void calls.push(`show ${type}`),
    hideOverlay: async () => void calls.push("hide"),
  });
  const channel = { sendCountdownComplete: () => calls.push("complete"), sendNotificationAction() {} };
  return {
    calls,
    countdown: new CountdownPresenter({ channel, overlayWindow, store: new CountdownStore() }),
    notifications: new NotificationLayerPresenter({
      channel,
      overlayWindow,
      store: new NotificationLayerStore(),
    }),
  };
}

it("shows for the 3.75 seconds of a countdown", async () => {
  const { calls, countdown } = setUp();
  // Not awaited, since the clock stands still until the test moves it.
  void countdown.run(2);
  await vi.advanceTimersByTimeAsync(3749);
  expect(calls).toEqual(["show COUNTDOWN"]);
  // The 3750th millisecond brings both calls, the completion before the hiding.
  await vi.advanceTimersByTimeAsync(1);
  expect(calls).toEqual(["show COUNTDOWN", "complete", "hide"]);
});

it("goes without completing a countdown that has been disposed of", async () => {
  const { calls, countdown } = setUp();
  void countdown.run(2);
  await vi.advanceTimersByTimeAsync(1000);
  countdown.dispose();
  await vi.runAllTimersAsync();
  expect(calls).toEqual(["show COUNTDOWN", "hide"]);
});

it("never goes while a notification waits for its answer", async () => {
  const { calls, countdown, notifications } = setUp();
  void countdown.run(2);
  await notifications.show(OverlayNotificationKind.NOTHING_RECORDED);
  // The countdown runs out here, but the unanswered notification still holds the window.
  await vi.runAllTimersAsync();

  notifications.answer(OverlayNotificationAction.DECLINE);
  // Not awaited yet: the store is empty at the first `afterClose`, and only the count of waiting
  // windows speaks for this notification.
  const next = notifications.show(OverlayNotificationKind.RECORDING_FAILED);
  await notifications.afterClose();
  await next;
  await notifications.afterClose();
  expect(calls).not.toContain("hide");

  notifications.answer(OverlayNotificationAction.ACCEPT);
  await notifications.afterClose();
  expect(calls.at(-1)).toBe("hide");
});
