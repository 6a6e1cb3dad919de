/*
 * Turns mission control's messages into callbacks, and the overlay's answers into messages. Once
 * constructed it announces itself, and mission control replies by repeating a countdown or
 * notification that is still unanswered.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import type {
  NotificationPlacement,
  OverlayChannelMessage,
  OverlayNotificationAction,
  OverlayNotificationKind,
} from "./messages.ts";
import { openOverlayChannel, openPageStartedChannel } from "./studio_channels.ts";

/** The overlay's end of its channel to mission control. */
export class OverlayMissionControlChannel {
  onCountdownStart?: (displayId: number) => void;
  onShowNotification?: (kind: OverlayNotificationKind, placement: NotificationPlacement) => void;

  /**
   * Field initialisers run before the constructor's body, so this end is already listening when
   * the announcement goes out. In the other order the repeated messages could be lost.
   */
  private readonly send = openOverlayChannel((message) => this.receive(message));

  constructor() {
    openPageStartedChannel()({ type: "OVERLAY" });
  }

  sendCountdownComplete(): void {
    this.send({ type: "COUNTDOWN_COMPLETE" });
  }

  sendNotificationAction(answer: { action: OverlayNotificationAction; kind: OverlayNotificationKind }): void {
    this.send({ type: "NOTIFICATION_ACTION", ...answer });
  }

  private receive(message: OverlayChannelMessage): void {
    switch (message.type) {
      case "COUNTDOWN_START":
        this.onCountdownStart?.(message.displayId);
        break;
      case "SHOW_NOTIFICATION":
        this.onShowNotification?.(message.kind, { inCorner: message.inCorner });
        break;
      case "COUNTDOWN_COMPLETE":
      // These travel the other way. A `BroadcastChannel` does not deliver to the object that
      // posted, so one arriving here was sent by another overlay end.
      case "NOTIFICATION_ACTION":
        throw new Error(`Unexpected ${message.type} message`);
      default:
        throw new UnhandledCaseError(message);
    }
  }
}
