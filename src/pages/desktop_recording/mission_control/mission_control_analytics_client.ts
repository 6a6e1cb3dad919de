import { checkState } from "#base/preconditions.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { RecordingStudioInteractedEvent } from "#services/analytics/events/recording_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

type StudioAction =
  | "start_recording"
  | "pause"
  | "resume"
  | "back_to_editing"
  | "discard"
  | "finish_recording"
  | "timer_elapsed"
  | "end_recording";

interface RecordingContext {
  isCameraMirrored: boolean;
  isCameraOff: boolean;
}

export class MissionControlAnalyticsClient {
  private getRecordingContext?: () => RecordingContext;

  constructor(
    private readonly deps: {
      analyticsClient: Pick<AnalyticsClient, "trackImmediate">;
      errorService: Pick<ErrorService, "errorException">;
      recordingSessionId: string;
    },
  ) {}

  setRecordingContext(getRecordingContext: () => RecordingContext): void {
    checkState(!this.getRecordingContext, "Recording context can only be set once");
    this.getRecordingContext = getRecordingContext;
  }

  /** Sends at once: the window closes right after several of these actions. */
  track(properties: { action: StudioAction; duration?: number }): void {
    this.deps.analyticsClient
      .trackImmediate(RecordingStudioInteractedEvent, {
        source: "screen_recorder",
        location: "mission_control",
        recordingSessionId: this.deps.recordingSessionId,
        ...properties,
        ...this.getRecordingContext?.(),
      })
      .catch((error) => this.deps.errorService.errorException(error));
  }
}
