/*
 * Defines what the recording pages and their host say to each other. To pick a source, a page
 * fetches the lists of screens and windows, then sends back either the `id` of one entry or a
 * reason for giving up. While recording, it shows and hides overlays and the talking head, and a
 * channel tells it of displays that come and go. At the end it names the uploaded recording by id
 * together with the video's size.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalChannel, optionalMethod } from "../declaration.ts";

/**
 * Only the first member has a written number; the others follow as 2 and 3, so a member put in
 * between would shift those after it. Starting at 1 keeps each code truthy.
 */
export enum DisplayMediaPickerAbortCode {
  CANCELLED = 1,
  SOURCES_LOAD_FAILED,
  UNKNOWN,
}
/**
 * Links the numbers used in code with the strings that `requiredStringEnum` puts on the wire.
 */
export const DisplayMediaPickerAbortCodeUtil = Proto.createEnumUtil(DisplayMediaPickerAbortCode);

export enum PrivacySettingsMedia {
  CAMERA = 1,
  MICROPHONE,
  SCREEN,
}
export const PrivacySettingsMediaUtil = Proto.createEnumUtil(PrivacySettingsMedia);

/**
 * `message` is required for each code, so even a plain CANCELLED has to bring a text.
 */
export const DisplayMediaPickerAbortReason = Proto.createMessage(() => ({
  code: Proto.requiredStringEnum(1, DisplayMediaPickerAbortCodeUtil),
  message: Proto.requiredString(2),
}));
export type DisplayMediaPickerAbortReason = Proto.Infer<typeof DisplayMediaPickerAbortReason>;

export const AbortDisplayMediaPickerRequest = Proto.createMessage(() => ({
  reason: Proto.requiredObject(1, DisplayMediaPickerAbortReason),
}));
export type AbortDisplayMediaPickerRequest = Proto.Infer<typeof AbortDisplayMediaPickerRequest>;

/** `thumbnail` is a data URL. Only here is a display's id a text, as the system's capturer gives it. */
export const ScreenSource = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  thumbnail: Proto.requiredString(3),
  displayId: Proto.requiredString(4),
}));
export type ScreenSource = Proto.Infer<typeof ScreenSource>;

/**
 * Has the same tags and types as `ScreenSource`, but tag 4 is an icon here and a display's id
 * there. Reading one as the other would raise no error, so the kinds must stay in separate lists.
 */
export const WindowSource = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  name: Proto.requiredString(2),
  thumbnail: Proto.requiredString(3),
  appIcon: Proto.requiredString(4),
}));
export type WindowSource = Proto.Infer<typeof WindowSource>;

export const DisplayMediaSources = Proto.createMessage(() => ({
  screenSources: Proto.repeatedObject(1, ScreenSource),
  windowSources: Proto.repeatedObject(2, WindowSource),
}));
export type DisplayMediaSources = Proto.Infer<typeof DisplayMediaSources>;

/**
 * `id` comes from an entry of either list in `DisplayMediaSources`; the request does not say which
 * kind it was.
 */
export const SelectDisplayMediaSourceRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type SelectDisplayMediaSourceRequest = Proto.Infer<typeof SelectDisplayMediaSourceRequest>;

/**
 * Tag 27 holds an object in one variant and a number in the other, so `type` decides how to read
 * it. Display 7 arrives as `displayId: "7"` inside `screenSource` but leaves as the number 7;
 * convert one before comparing, since `"7" === 7` is false.
 */
export const ScreenMediaEvent = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SCREEN_MEDIA_ADDED"),
    screenSource: Proto.requiredObject(27, ScreenSource),
  },
  { type: Proto.constantString(2, "SCREEN_MEDIA_REMOVED"), displayId: Proto.requiredInt32(27) },
]);
export type ScreenMediaEvent = Proto.Infer<typeof ScreenMediaEvent>;

/**
 * A countdown has to name its display, while a notification cannot name one. Both use tag 1, for a
 * number and for a boolean.
 */
export const OverlayKind = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "COUNTDOWN"), displayId: Proto.requiredInt32(1) },
  { type: Proto.constantString(2, "NOTIFICATION"), inCorner: Proto.optionalBoolean(1) },
]);
export type OverlayKind = Proto.Infer<typeof OverlayKind>;

/**
 * Takes the numeric id, as `OverlayKind` does, so the text in a `ScreenSource` has to be converted
 * first.
 */
export const ShowTalkingHeadRequest = Proto.createMessage(() => ({ displayId: Proto.requiredInt32(1) }));
export type ShowTalkingHeadRequest = Proto.Infer<typeof ShowTalkingHeadRequest>;

/**
 * Height comes first: 1280 by 720 is written `{ "A": 720, "B": 1280 }`. `PaymentWindowDimensions`
 * numbers its sides the other way round.
 */
export const VideoDimensions = Proto.createMessage(() => ({
  height: Proto.requiredInt32(1),
  width: Proto.requiredInt32(2),
}));
export type VideoDimensions = Proto.Infer<typeof VideoDimensions>;

/** The answer of the local upload endpoint, whose id the page passes on to `createAndUploadRecording`. */
export const RecordingUploadResponse = Proto.createMessage(() => ({ recordingId: Proto.requiredString(1) }));
export type RecordingUploadResponse = Proto.Infer<typeof RecordingUploadResponse>;

export const CreateAndUploadRecordingRequest = Proto.createMessage(() => ({
  recordingId: Proto.requiredString(1),
  videoDimensions: Proto.requiredObject(2, VideoDimensions),
}));
export type CreateAndUploadRecordingRequest = Proto.Infer<typeof CreateAndUploadRecordingRequest>;

/**
 * `media` may be missing, so the host has to cope with a request that names no medium.
 */
export const ShowOsPrivacySettingsRequest = Proto.createMessage(() => ({
  media: Proto.optionalStringEnum(1, PrivacySettingsMediaUtil),
}));
export type ShowOsPrivacySettingsRequest = Proto.Infer<typeof ShowOsPrivacySettingsRequest>;

/**
 * Each side is optional by itself, so one can change without the other.
 * `restoreMissionControlSize` takes no size, so the page does not send the old one back.
 */
export const ResizeMissionControlRequest = Proto.createMessage(() => ({
  height: Proto.optionalInt32(1),
  width: Proto.optionalInt32(2),
}));
export type ResizeMissionControlRequest = Proto.Infer<typeof ResizeMissionControlRequest>;

/** On which side of the bar its window has grown. */
export const ExpandMissionControlResponse = Proto.createMessage(() => ({
  isAbove: Proto.optionalBoolean(1),
}));
export type ExpandMissionControlResponse = Proto.Infer<typeof ExpandMissionControlResponse>;

/**
 * Required, so taking the permission away is an explicit false and not an empty request.
 */
export const SetAdminPermissionRequest = Proto.createMessage(() => ({
  isAdminPermissionAllowed: Proto.requiredBoolean(1),
}));
export type SetAdminPermissionRequest = Proto.Infer<typeof SetAdminPermissionRequest>;

/** How the recording studio's pages drive the host. Each of its windows serves only the methods it needs. */
export const RecordingControlsService = declareHostService(
  "RecordingControlsService",
  { key: "recordingControls", tag: 81 },
  {
    abortDisplayMediaPicker: optionalMethod(2, AbortDisplayMediaPickerRequest, Empty),
    getDisplayMediaSources: optionalMethod(3, Empty, DisplayMediaSources),
    selectDisplayMediaSource: optionalMethod(4, SelectDisplayMediaSourceRequest, Empty),
    closeRecordingStudio: optionalMethod(5, Empty, Empty),
    hideOverlay: optionalMethod(6, Empty, Empty),
    hideTalkingHead: optionalMethod(7, Empty, Empty),
    showOverlay: optionalMethod(8, OverlayKind, Empty),
    showTalkingHead: optionalMethod(9, ShowTalkingHeadRequest, Empty),
    connectScreen: optionalChannel(10, { request: Empty, toClient: ScreenMediaEvent, toServer: Empty }),
    createAndUploadRecording: optionalMethod(11, CreateAndUploadRecordingRequest, Empty),
    showOsPrivacySettings: optionalMethod(12, ShowOsPrivacySettingsRequest, Empty),
    resizeMissionControl: optionalMethod(13, ResizeMissionControlRequest, Empty),
    restoreMissionControlSize: optionalMethod(14, Empty, Empty),
    expandMissionControlForOverlays: optionalMethod(15, Empty, ExpandMissionControlResponse),
    setAdminPermission: optionalMethod(16, SetAdminPermissionRequest, Empty),
  },
);
