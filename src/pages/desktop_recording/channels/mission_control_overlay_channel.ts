import { UnhandledCaseError } from "#base/preconditions.ts";
import type {
  NotificationPlacement,
  OverlayChannelMessage,
  OverlayNotificationAction,
  OverlayNotificationKind,
  PageStartedMessage,
  TalkingHeadChannelMessage,
} from "./messages.ts";
import { openOverlayChannel, openPageStartedChannel, openTalkingHeadChannel } from "./studio_channels.ts";

/** Mission control's end of its channels to the overlay and to the talking head. */
export class MissionControlOverlayChannel {
  onCountdownComplete?: () => void;
  onNotificationAction?: (answer: {
    action: OverlayNotificationAction;
    kind: OverlayNotificationKind;
  }) => void;

  private readonly sendToOverlay = openOverlayChannel((message) => this.receive(message));
  private readonly sendToTalkingHead = openTalkingHeadChannel();
  private lastCameraChange?: TalkingHeadChannelMessage;
  private lastCountdown?: OverlayChannelMessage;
  private lastNotification?: Extract<OverlayChannelMessage, { type: "SHOW_NOTIFICATION" }>;

  constructor() {
    openPageStartedChannel((page) => this.bringUpToDate(page));
  }

  showNotification(kind: OverlayNotificationKind, placement?: NotificationPlacement): void {
    this.lastNotification = { type: "SHOW_NOTIFICATION", kind, ...placement };
    this.sendToOverlay(this.lastNotification);
  }

  /** Shows a notification and waits for its answer. None comes once one of another kind has taken its place. */
  ask(kind: OverlayNotificationKind, placement?: NotificationPlacement): Promise<OverlayNotificationAction> {
    return new Promise((resolve) => {
      const earlier = this.onNotificationAction;
      this.onNotificationAction = (answer) => {
        if (answer.kind !== kind) return;
        this.onNotificationAction = undefined;
        resolve(answer.action);
        earlier?.(answer);
      };
      this.showNotification(kind, placement);
    });
  }

  /** Brings what still waits for an answer to the front again, over the whole display. */
  repeatNotification(): void {
    if (this.onNotificationAction && this.lastNotification) this.showNotification(this.lastNotification.kind);
  }

  sendCountdownStart(displayId: number): void {
    this.lastCountdown = { type: "COUNTDOWN_START", displayId };
    this.sendToOverlay(this.lastCountdown);
  }

  sendCameraChange(cameraId: string, displayId: number): void {
    this.lastCameraChange = { type: "CAMERA_CHANGE", cameraId, displayId };
    this.sendToTalkingHead(this.lastCameraChange);
  }

  sendCameraOff(): void {
    this.lastCameraChange = undefined;
    this.sendToTalkingHead({ type: "CAMERA_OFF" });
  }

  /** Repeats to a lost page's successor what still holds: the camera, or whatever waits for the overlay's answer. */
  private bringUpToDate({ type }: PageStartedMessage): void {
    if (type === "TALKING_HEAD") {
      if (this.lastCameraChange) this.sendToTalkingHead(this.lastCameraChange);
      return;
    }
    if (this.onCountdownComplete && this.lastCountdown) this.sendToOverlay(this.lastCountdown);
    if (this.onNotificationAction && this.lastNotification) this.sendToOverlay(this.lastNotification);
  }

  private receive(message: OverlayChannelMessage): void {
    switch (message.type) {
      case "COUNTDOWN_COMPLETE":
        this.onCountdownComplete?.();
        break;
      case "NOTIFICATION_ACTION":
        this.onNotificationAction?.(message);
        break;
      case "COUNTDOWN_START":
      case "SHOW_NOTIFICATION":
        throw new Error(`Unexpected ${message.type} message`);
      default:
        throw new UnhandledCaseError(message);
    }
  }
}
