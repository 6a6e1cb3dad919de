// The host serves each window only a few of the service's methods. These are the ones each page cannot do without.
import { requireMethods } from "#pages/platform/host/capabilities.ts";
import { RecordingControlsService } from "#schemas/host_services/recording/recording_controls.ts";
import type { Client } from "#services/host_rpc/client.ts";

export type RecordingControlsClient = Client<typeof RecordingControlsService>;

/**
 * Takes the names first and the client later, so nothing is checked until a page calls the
 * returned function. `Name` is inferred as a union of the literals, here "hideOverlay" |
 * "showOverlay" for the overlay, and a name that the service lacks does not compile.
 */
function requiring<Name extends keyof RecordingControlsClient>(...names: Name[]) {
  return (client: RecordingControlsClient) => requireMethods(client, RecordingControlsService.key, names);
}

export const requireDisplayMediaPickerRecordingControls = requiring(
  "abortDisplayMediaPicker",
  "selectDisplayMediaSource",
);
/**
 * Derived from the check, as are the types below, so the list of names is the one place to edit.
 */
export type DisplayMediaPickerRecordingControls = ReturnType<
  typeof requireDisplayMediaPickerRecordingControls
>;

/**
 * `Recorder` picks `closeRecordingStudio` and `createAndUploadRecording` from the type derived
 * from this list, so both names must stay in it.
 */
export const requireMissionControlRecordingControls = requiring(
  "closeRecordingStudio",
  "connectScreen",
  "createAndUploadRecording",
  "expandMissionControlForOverlays",
  "resizeMissionControl",
  "restoreMissionControlSize",
);
export type MissionControlRecordingControls = ReturnType<typeof requireMissionControlRecordingControls>;

export const requireOverlayRecordingControls = requiring("hideOverlay", "showOverlay");
export type OverlayRecordingControls = ReturnType<typeof requireOverlayRecordingControls>;

export const requirePermissionsPromptRecordingControls = requiring("showOsPrivacySettings");
export type PermissionsPromptRecordingControls = ReturnType<typeof requirePermissionsPromptRecordingControls>;

export const requireTalkingHeadRecordingControls = requiring("hideTalkingHead", "showTalkingHead");
export type TalkingHeadRecordingControls = ReturnType<typeof requireTalkingHeadRecordingControls>;
