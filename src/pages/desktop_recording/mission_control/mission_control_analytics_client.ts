import { withTimeout } from "#base/async/timers.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { RecordingStudioInteractedEvent } from "#services/analytics/events/recording_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { NO_CAMERA_DEVICE } from "./devices/media_device.ts";
import type { MissionControlSelectionStore } from "./selection_presenter.ts";

type StudioAction =
  | "start_recording"
  | "pause"
  | "resume"
  | "back_to_editing"
  | "discard"
  | "finish_recording"
  | "timer_elapsed"
  | "end_recording";

/** How long the window stays for its last events, which would be lost with it. */
const LONGEST_WAIT_MS = 1000;

export class MissionControlAnalyticsClient {
  private allSent: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly deps: {
      analyticsClient: Pick<AnalyticsClient, "trackImmediate">;
      errorService: Pick<ErrorService, "errorException">;
      recordingSessionId: string;
      selection: Pick<MissionControlSelectionStore, "camera">;
    },
  ) {}

  /** Sends at once: the window closes right after several of these actions. */
  track(properties: { action: StudioAction; duration?: number }): void {
    const { analyticsClient, errorService, recordingSessionId, selection } = this.deps;
    const sent = analyticsClient
      .trackImmediate(RecordingStudioInteractedEvent, {
        source: "screen_recorder",
        location: "mission_control",
        recordingSessionId,
        ...properties,
        isCameraMirrored: false,
        isCameraOff: selection.camera === NO_CAMERA_DEVICE,
      })
      .catch((error) => errorService.errorException(error));
    this.allSent = Promise.all([this.allSent, sent]);
  }

  /** Waits for what has been tracked to reach the service, though only briefly. */
  async whenSent(): Promise<void> {
    await withTimeout(this.allSent, LONGEST_WAIT_MS, () => {});
  }
}
