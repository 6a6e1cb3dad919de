/*
 * Describes what each window of the recording studio starts from, as one union told apart by
 * `mode`. The six modes share an envelope with a recording session id, an optional user session
 * and a `bootstrap` payload, and commonFields builds that envelope around the payload's schema. A
 * reader checks `mode` first, because it decides the shape of `bootstrap`.
 */
import * as Proto from "#base/proto/proto.ts";

/**
 * All three fields are required, so a missing sign-in is expressed by leaving out the whole record
 * and not by blank values.
 */
export const RecordingBootstrapSession = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  brandId: Proto.requiredString(2),
  locale: Proto.requiredString(3),
}));
export type RecordingBootstrapSession = Proto.Infer<typeof RecordingBootstrapSession>;

export const HarnessBootstrap = Proto.createMessage(() => ({
  maxRecordingTimeInSeconds: Proto.requiredInt32(1),
}));
export type HarnessBootstrap = Proto.Infer<typeof HarnessBootstrap>;

export const PickerScreenSource = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  thumbnail: Proto.requiredString(3),
}));
export type PickerScreenSource = Proto.Infer<typeof PickerScreenSource>;

/**
 * Has the fields and numbers of PickerScreenSource plus a required appIcon. Nothing in a source
 * says which kind it is; that follows from the list of DisplayMediaPickerBootstrap in which it
 * stands.
 */
export const PickerWindowSource = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  thumbnail: Proto.requiredString(3),
  appIcon: Proto.requiredString(4),
}));
export type PickerWindowSource = Proto.Infer<typeof PickerWindowSource>;

export const DisplayMediaPickerBootstrap = Proto.createMessage(() => ({
  screenSources: Proto.repeatedObject(1, PickerScreenSource),
  windowSources: Proto.repeatedObject(2, PickerWindowSource),
}));
export type DisplayMediaPickerBootstrap = Proto.Infer<typeof DisplayMediaPickerBootstrap>;

export const InitialScreenSource = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  displayId: Proto.requiredInt32(2),
  name: Proto.requiredString(3),
}));
export type InitialScreenSource = Proto.Infer<typeof InitialScreenSource>;

/**
 * The time limit has number 5 here but 1 in HarnessBootstrap and OverlayBootstrap, as a number
 * belongs to its own message. The unit is seconds in all three, so 90 means a minute and a half.
 */
export const MissionControlBootstrap = Proto.createMessage(() => ({
  initialScreenSources: Proto.repeatedObject(1, InitialScreenSource),
  recordingApiAuthToken: Proto.requiredString(2),
  saveRecordingUrl: Proto.requiredString(3),
  maxRecordingTimeInSeconds: Proto.requiredInt32(5),
}));
export type MissionControlBootstrap = Proto.Infer<typeof MissionControlBootstrap>;

export const OverlayBootstrap = Proto.createMessage(() => ({
  maxRecordingTimeInSeconds: Proto.requiredInt32(1),
}));
export type OverlayBootstrap = Proto.Infer<typeof OverlayBootstrap>;

/**
 * Empty, yet needed: commonFields takes a payload schema and makes `bootstrap` required, so a
 * "TALKING_HEAD" record carries an empty object there.
 */
const TalkingHeadBootstrap = Proto.createMessage(() => ({}));

export const PermissionsPromptBootstrap = Proto.createMessage(() => ({
  isCameraAllowed: Proto.requiredBoolean(1),
  isMicrophoneAllowed: Proto.requiredBoolean(2),
  isScreenRecordingAllowed: Proto.requiredBoolean(3),
  titleBarHeight: Proto.requiredInt32(4),
}));
export type PermissionsPromptBootstrap = Proto.Infer<typeof PermissionsPromptBootstrap>;

/**
 * The type parameter ties the payload to its mode: called with HarnessBootstrap, it gives a
 * `bootstrap` field of exactly that type. The names and the numbers 10, 11 and 100 stay the same
 * for every mode, so the session can be read without looking at `mode`.
 */
function commonFields<T>(bootstrap: Proto.Codec<T>) {
  return {
    recordingSessionId: Proto.requiredString(10),
    /** Absent while nobody is signed in. */
    session: Proto.optionalObject(11, RecordingBootstrapSession),
    bootstrap: Proto.requiredObject(100, bootstrap),
  };
}

/** Which of the recording studio's windows the page is, and what that window starts from. */
export const DesktopRecordingBootstrap = Proto.createOneof("mode", () => [
  { mode: Proto.constantString(1, "HARNESS"), ...commonFields(HarnessBootstrap) },
  { mode: Proto.constantString(2, "DISPLAY_MEDIA_PICKER"), ...commonFields(DisplayMediaPickerBootstrap) },
  { mode: Proto.constantString(3, "MISSION_CONTROL"), ...commonFields(MissionControlBootstrap) },
  { mode: Proto.constantString(4, "OVERLAY"), ...commonFields(OverlayBootstrap) },
  { mode: Proto.constantString(5, "TALKING_HEAD"), ...commonFields(TalkingHeadBootstrap) },
  { mode: Proto.constantString(6, "PERMISSIONS_PROMPT"), ...commonFields(PermissionsPromptBootstrap) },
]);
export type DesktopRecordingBootstrap = Proto.Infer<typeof DesktopRecordingBootstrap>;
