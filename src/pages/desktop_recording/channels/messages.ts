// What the studio's windows say to each other directly, without the host.
import * as Proto from "#base/proto/proto.ts";

export enum OverlayNotificationKind {
  CONFIRM_CANCEL = 1,
  /** What was recorded can still be saved, as with the next two. */
  RECORDING_FAILED,
  MICROPHONE_LOST,
  SCREEN_LOST,
  NOTHING_RECORDED,
  TIME_LIMIT_REACHED,
  MISSION_CONTROL_FAILED,
}
const OverlayNotificationKindUtil = Proto.createEnumUtil(OverlayNotificationKind);

/** Which of a notification's buttons was pressed. */
export enum OverlayNotificationAction {
  /** Turns down what the notification proposes: goes on recording, or lets the recording go unsaved. */
  DECLINE = 1,
  ACCEPT,
}
const OverlayNotificationActionUtil = Proto.createEnumUtil(OverlayNotificationAction);

export interface NotificationPlacement {
  /** Leaves the rest of the display usable, for when the user has something to put right before answering. */
  readonly inCorner?: boolean;
}

export const OverlayChannelMessage = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "COUNTDOWN_START"), displayId: Proto.requiredInt32(1) },
  { type: Proto.constantString(2, "COUNTDOWN_COMPLETE") },
  {
    type: Proto.constantString(3, "SHOW_NOTIFICATION"),
    kind: Proto.requiredStringEnum(1, OverlayNotificationKindUtil),
    inCorner: Proto.optionalBoolean(2),
  },
  {
    type: Proto.constantString(4, "NOTIFICATION_ACTION"),
    kind: Proto.requiredStringEnum(1, OverlayNotificationKindUtil),
    action: Proto.requiredStringEnum(2, OverlayNotificationActionUtil),
  },
]);
export type OverlayChannelMessage = Proto.Infer<typeof OverlayChannelMessage>;

export const TalkingHeadChannelMessage = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "CAMERA_CHANGE"),
    cameraId: Proto.requiredString(1),
    displayId: Proto.requiredInt32(2),
  },
  { type: Proto.constantString(2, "CAMERA_OFF") },
]);
export type TalkingHeadChannelMessage = Proto.Infer<typeof TalkingHeadChannelMessage>;

/** A page has begun to listen. If it replaces one that was lost, it knows nothing of what that one was told. */
export const PageStartedMessage = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "OVERLAY") },
  { type: Proto.constantString(2, "TALKING_HEAD") },
]);
export type PageStartedMessage = Proto.Infer<typeof PageStartedMessage>;
