/*
 * Builds the list of notifications, each with its texts and with the answer that each button
 * sends. A button carries only ACCEPT or DECLINE, so what an answer leads to depends on the kind
 * that is sent with it. The texts are made on each call of `listNotifications`, as the title for
 * the time limit needs the limit.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";
import type { ButtonVariant } from "#ui/base/button/button_layout.ts";
import { OverlayNotificationKind as Kind, OverlayNotificationAction } from "../channels/messages.ts";

/**
 * `{0, number}` takes the first argument of `timeLimitTitle`, which is the limit in minutes.
 */
const Messages = defineMessages({
  cancelTitle: "Cancel your recording?",
  cancelText:
    "Are you sure you want to cancel your recording? You won’t be able to access canceled recordings.",
  cancelRecording: "Cancel recording",
  continueRecording: "Continue recording",
  errorTitle: "We’ve encountered an error while recording",
  errorText: "An error has occurred while recording. You can save your recording now or discard it.",
  microphoneLostText: "We couldn’t detect your microphone. You can save your recording now or discard it.",
  saveAndUpload: "Save and upload",
  discardRecording: "Discard recording",
  nothingRecordedTitle: "Something went wrong while recording",
  nothingRecordedText: "Something went wrong while recording and your recording isn’t available.",
  timeLimitTitle: "You’ve reached the {0, number}-minute limit",
  timeLimitText: "You can save and review your recording, or discard it and start a new one.",
  saveAndReview: "Save and review",
  startNewRecording: "Start new recording",
  startFailedTitle: "We couldn’t start your recording",
  startFailedText: "We couldn’t start your recording. Try again to continue.",
  tryAgain: "Try again",
});

export interface OverlayNotification {
  readonly kind: Kind;
  readonly title: string;
  readonly description: string;
  /** The first is the primary one. */
  readonly buttons: readonly { label: string; action: OverlayNotificationAction; variant?: ButtonVariant }[];
}

/**
 * ACCEPT agrees to what the notification proposes, which is not the same as keeping the recording:
 * for CONFIRM_CANCEL it cancels the recording, while for RECORDING_FAILED it saves it.
 */
const accept = (label: string) => ({ label, action: OverlayNotificationAction.ACCEPT });
/**
 * The only answer on offer for NOTHING_RECORDED, just as `accept` is for MISSION_CONTROL_FAILED.
 */
const decline = (label: string) => ({ label, action: OverlayNotificationAction.DECLINE });

/** All that the overlay can tell or ask the user. */
export function listNotifications(maxRecordingTimeInSeconds: number): OverlayNotification[] {
  // Shared by three kinds. MICROPHONE_LOST sets its `description` after the spread, so that its
  // own text wins; the other way round, the general text would replace it.
  const saveOrDiscard = {
    title: Messages.errorTitle(),
    description: Messages.errorText(),
    buttons: [accept(Messages.saveAndUpload()), decline(Messages.discardRecording())],
  };
  // The limit is rounded up to whole minutes: 60 seconds are announced as 1 minute, and 90 seconds
  // as 2.
  return [
    {
      kind: Kind.CONFIRM_CANCEL,
      title: Messages.cancelTitle(),
      description: Messages.cancelText(),
      buttons: [
        { ...accept(Messages.cancelRecording()), variant: "critical" },
        decline(Messages.continueRecording()),
      ],
    },
    { kind: Kind.RECORDING_FAILED, ...saveOrDiscard },
    { kind: Kind.MICROPHONE_LOST, ...saveOrDiscard, description: Messages.microphoneLostText() },
    { kind: Kind.SCREEN_LOST, ...saveOrDiscard },
    {
      kind: Kind.NOTHING_RECORDED,
      title: Messages.nothingRecordedTitle(),
      description: Messages.nothingRecordedText(),
      buttons: [decline(Messages.discardRecording())],
    },
    {
      kind: Kind.TIME_LIMIT_REACHED,
      title: Messages.timeLimitTitle(Math.ceil(maxRecordingTimeInSeconds / 60)),
      description: Messages.timeLimitText(),
      buttons: [accept(Messages.saveAndReview()), decline(Messages.startNewRecording())],
    },
    {
      kind: Kind.MISSION_CONTROL_FAILED,
      title: Messages.startFailedTitle(),
      description: Messages.startFailedText(),
      buttons: [accept(Messages.tryAgain())],
    },
  ];
}
