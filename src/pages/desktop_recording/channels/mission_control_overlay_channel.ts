import { UnhandledCaseError } from "#base/preconditions.ts";
import type {
  OverlayChannelMessage,
  OverlayNotificationAction,
  OverlayNotificationKind,
} from "./messages.ts";
import { openOverlayChannel, openTalkingHeadChannel } from "./studio_channels.ts";

/** Mission control's end of its channels to the overlay and to the talking head. */
export class MissionControlOverlayChannel {
  onCountdownComplete?: () => void;
  onNotificationAction?: (answer: {
    action: OverlayNotificationAction;
    kind: OverlayNotificationKind;
  }) => void;

  private readonly sendToOverlay = openOverlayChannel((message) => this.receive(message));
  private readonly sendToTalkingHead = openTalkingHeadChannel();

  showNotification(kind: OverlayNotificationKind): void {
    this.sendToOverlay({ type: "SHOW_NOTIFICATION", kind });
  }

  /** Shows a notification and waits for its answer. None comes once another notification has taken its place. */
  ask(kind: OverlayNotificationKind): Promise<OverlayNotificationAction> {
    return new Promise((resolve) => {
      this.onNotificationAction = (answer) => {
        if (answer.kind !== kind) return;
        this.onNotificationAction = undefined;
        resolve(answer.action);
      };
      this.showNotification(kind);
    });
  }

  sendCountdownStart(displayId: number): void {
    this.sendToOverlay({ type: "COUNTDOWN_START", displayId });
  }

  sendCameraChange(cameraId: string, displayId: number): void {
    this.sendToTalkingHead({ type: "CAMERA_CHANGE", cameraId, displayId });
  }

  sendCameraOff(): void {
    this.sendToTalkingHead({ type: "CAMERA_OFF" });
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
