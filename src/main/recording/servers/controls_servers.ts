/*
 * Passes calls made by the recording pages on to the window objects and the controller. Each class
 * implements the same ControlsServer type but covers just the calls of one kind of page, and gets
 * what it drives through its constructor. The classes keep no state between calls; that lives in
 * the objects behind them. Showing a window or opening the settings returns the promise of that
 * work, so the caller learns of its end or failure.
 */
import type { RecordingBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  DisplayMediaPickerAbortCode,
  type OverlayKind,
  PrivacySettingsMedia,
  type RecordingControlsService,
} from "#schemas/host_services/recording/recording_controls.ts";
import type { DisplayMediaPicker } from "../windows/display_media_picker.ts";
import type { OverlayImpl } from "../windows/overlay.ts";
import type { TalkingHeadImpl } from "../windows/talking_head.ts";

export type ControlsServer = Server<typeof RecordingControlsService>;

export interface OverlayOwner {
  getNotificationOverlayDisplay(): { id: number };
  notifyCountdown(): void;
}

/**
 * Gives the key under which each medium's address stands in privacySettingUrls; the literal types
 * let the compiler check the lookup.
 */
const PRIVACY_PAGES = {
  [PrivacySettingsMedia.CAMERA]: "camera",
  [PrivacySettingsMedia.MICROPHONE]: "microphone",
  [PrivacySettingsMedia.SCREEN]: "screen",
} as const;

/** The service's hidden page knows whether the team's administrators allow recording. */
export class BackgroundRecordingControlsServiceServer implements ControlsServer {
  constructor(private readonly controller: { setAdminPermission(isAllowed: boolean): void }) {}

  setAdminPermission({ isAdminPermissionAllowed }: { isAdminPermissionAllowed: boolean }): void {
    this.controller.setAdminPermission(isAdminPermissionAllowed);
  }
}

export class DisplayMediaPickerRecordingControlsServiceServer implements ControlsServer {
  constructor(private readonly picker: DisplayMediaPicker) {}

  abortDisplayMediaPicker({ reason: { code } }: { reason: { code: DisplayMediaPickerAbortCode } }): void {
    // A cancel is a choice and carries no error, while the other codes reach the picker as an
    // Error that names the code.
    if (code === DisplayMediaPickerAbortCode.CANCELLED) this.picker.cancel();
    else
      this.picker.abort(
        new Error(`Display Media Picking failed (code: ${DisplayMediaPickerAbortCode[code]}).`),
      );
  }

  selectDisplayMediaSource({ id }: { id: string }): void {
    this.picker.selectSource(id);
  }
}

export class OverlayRecordingControlsServiceServer implements ControlsServer {
  constructor(private readonly deps: { controller: OverlayOwner; overlay: OverlayImpl }) {}

  hideOverlay(): void {
    this.deps.overlay.hide();
  }

  showOverlay(kind: OverlayKind): Promise<void> {
    const { controller, overlay } = this.deps;
    // A notification goes on the display that the controller picks; other kinds are passed on with
    // their own fields.
    if (kind.type === "NOTIFICATION")
      return overlay.show({
        displayId: controller.getNotificationOverlayDisplay().id,
        inCorner: kind.inCorner,
      });
    // The controller hears of the countdown before the overlay is asked to show, not once it is
    // visible.
    controller.notifyCountdown();
    return overlay.show(kind);
  }
}

export class PermissionsPromptRecordingControlsServiceServer implements ControlsServer {
  constructor(
    private readonly deps: Pick<RecordingBootstrap, "privacySettingUrls"> & {
      openSystemSettings(url: string): Promise<void>;
    },
  ) {}

  showOsPrivacySettings({ media }: { media?: PrivacySettingsMedia }): Promise<void> {
    const { openSystemSettings, privacySettingUrls } = this.deps;
    // Without a medium, the address under base is opened.
    return openSystemSettings(privacySettingUrls[media ? PRIVACY_PAGES[media] : "base"]);
  }
}

export class TalkingHeadRecordingControlsServiceServer implements ControlsServer {
  constructor(private readonly talkingHead: TalkingHeadImpl) {}

  hideTalkingHead(): void {
    this.talkingHead.hide();
  }

  showTalkingHead(request: { displayId: number }): Promise<void> {
    return this.talkingHead.show(request);
  }
}
