/*
 * Puts a notification on the overlay window and sends the user's answer back. A message from the
 * channel leads to `show`, which opens the window and then fills the store; `answer` reports the
 * choice and empties the store, and `afterClose` hides the window if no other notification has
 * come. `setup` must run before the channel's messages can reach `show`.
 */
import { action, observableRef, runInAction } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import type {
  NotificationPlacement,
  OverlayNotificationAction,
  OverlayNotificationKind,
} from "../channels/messages.ts";
import type { OverlayMissionControlChannel } from "../channels/overlay_mission_control_channel.ts";
import type { OverlayWindow } from "./overlay_window.ts";

export class NotificationLayerStore {
  /** The notification on screen. */
  kind: OverlayNotificationKind | undefined = undefined;
  /** Also still true of one that fades. */
  inCorner = false;

  constructor() {
    makeObservable<NotificationLayerStore>(this, { kind: observableRef, inCorner: observableRef });
  }
}

export class NotificationLayerPresenter {
  /**
   * Counts the calls of `show` whose window is not up yet. Their kind is not in the store, so the
   * store alone could not tell `afterClose` that one is on its way.
   */
  private waitingForWindow = 0;

  constructor(
    private readonly deps: {
      channel: Pick<OverlayMissionControlChannel, "onShowNotification" | "sendNotificationAction">;
      overlayWindow: OverlayWindow;
      store: NotificationLayerStore;
    },
  ) {
    makeObservable<NotificationLayerPresenter>(this, { answer: action });
  }

  setup(): void {
    this.deps.channel.onShowNotification = (kind, placement) => void this.show(kind, placement);
  }

  /** The window comes first, so that the dialog is seen to open. */
  async show(kind: OverlayNotificationKind, placement?: NotificationPlacement): Promise<void> {
    this.waitingForWindow++;
    try {
      await this.deps.overlayWindow.show({ type: "NOTIFICATION", ...placement });
    } finally {
      // Also after a failure, as a count stuck above zero would keep `afterClose` from hiding the
      // window.
      this.waitingForWindow--;
    }
    // Nothing is awaited between the lowered count and this, so `afterClose` cannot run while both
    // say that nothing is due.
    runInAction(() => {
      this.deps.store.kind = kind;
      this.deps.store.inCorner = placement?.inCorner ?? false;
    });
  }

  answer(action: OverlayNotificationAction): void {
    const { channel, store } = this.deps;
    // The kind is read before it is cleared, so a second answer to the same notification fails
    // this check.
    channel.sendNotificationAction({ action, kind: checkExists(store.kind, "Notification type is not set") });
    store.kind = undefined;
  }

  /** The next notification may have come while the last was fading, as when a save fails at once. */
  async afterClose(): Promise<void> {
    if (this.deps.store.kind === undefined && this.waitingForWindow === 0)
      await this.deps.overlayWindow.hide("NOTIFICATION");
  }
}
