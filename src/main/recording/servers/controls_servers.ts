import type { RecordingBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  DisplayMediaPickerAbortCode,
  PrivacySettingsMedia,
  type RecordingControlsService,
} from "#schemas/host_services/recording/recording_controls.ts";
import type { DisplayMediaPicker } from "../windows/display_media_picker.ts";
import type { OverlayImpl } from "../windows/overlay.ts";
import type { TalkingHeadImpl } from "../windows/talking_head.ts";

export type ControlsServer = Server<typeof RecordingControlsService>;

export interface OverlayOwner {
  getNotificationOverlayDisplay(): { id: number };
}

const PRIVACY_PAGES = {
  [PrivacySettingsMedia.CAMERA]: "camera",
  [PrivacySettingsMedia.MICROPHONE]: "microphone",
  [PrivacySettingsMedia.SCREEN]: "screen",
} as const;

/** The service's hidden page knows whether the team's administrators allow recording. */
export function createBackgroundControls(controller: {
  setAdminPermission(isAllowed: boolean): void;
}): ControlsServer {
  return {
    setAdminPermission: ({ isAdminPermissionAllowed }) =>
      controller.setAdminPermission(isAdminPermissionAllowed),
  };
}

export function createPickerControls(picker: DisplayMediaPicker): ControlsServer {
  return {
    abortDisplayMediaPicker({ reason: { code } }) {
      if (code === DisplayMediaPickerAbortCode.CANCELLED) picker.cancel();
      else
        picker.abort(new Error(`Display Media Picking failed (code: ${DisplayMediaPickerAbortCode[code]}).`));
    },
    selectDisplayMediaSource: ({ id }) => picker.selectSource(id),
  };
}

export function createOverlayControls(overlay: OverlayImpl, controller: OverlayOwner): ControlsServer {
  return {
    hideOverlay: () => overlay.hide(),
    showOverlay: (kind) =>
      overlay.show({
        displayId: kind.type === "COUNTDOWN" ? kind.displayId : controller.getNotificationOverlayDisplay().id,
      }),
  };
}

export function createPermissionsPromptControls(
  urls: RecordingBootstrap["privacySettingUrls"],
  open: (url: string) => Promise<void>,
): ControlsServer {
  return { showOsPrivacySettings: ({ media }) => open(urls[media ? PRIVACY_PAGES[media] : "base"]) };
}

export function createTalkingHeadControls(talkingHead: TalkingHeadImpl): ControlsServer {
  return {
    hideTalkingHead: () => talkingHead.hide(),
    showTalkingHead: (request) => talkingHead.show(request),
  };
}
