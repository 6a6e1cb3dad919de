/*
 * Leads the user to the system's privacy settings and tracks which permission was asked for. The
 * public callbacks differ only in the medium and the name of the action, and all of them go
 * through `request`.
 */
import { PrivacySettingsMedia } from "#schemas/host_services/recording/recording_controls.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { RecordingPermissionsDialogInteractedEvent } from "#services/analytics/events/recording_events.ts";
import type { PermissionsPromptRecordingControls } from "../services/recording_controls.ts";

/** The application cannot grant anything itself: each request opens the system's settings at the right place. */
export class PermissionsPromptPresenter {
  constructor(
    private readonly deps: {
      analyticsClient: Pick<AnalyticsClient, "track">;
      recordingControls: PermissionsPromptRecordingControls;
      recordingSessionId: string;
    },
  ) {}

  /**
   * Arrow functions in fields, so that they keep their `this` when they are passed on as click
   * handlers.
   */
  readonly requestCamera = () => this.request(PrivacySettingsMedia.CAMERA, "request_camera");
  readonly requestMicrophone = () => this.request(PrivacySettingsMedia.MICROPHONE, "request_microphone");
  readonly requestScreen = () => this.request(PrivacySettingsMedia.SCREEN, "request_screen");

  private request(media: PrivacySettingsMedia, action: string): void {
    const { analyticsClient, recordingControls, recordingSessionId } = this.deps;
    // The page's handler of unhandled rejections reports a failure.
    void recordingControls.showOsPrivacySettings({ media });
    // Does not wait for the settings to open, so the press is tracked even if that promise is
    // rejected later.
    analyticsClient.track(RecordingPermissionsDialogInteractedEvent, { action, recordingSessionId });
  }
}
