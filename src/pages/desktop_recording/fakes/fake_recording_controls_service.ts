/*
 * Implements the recording controls without a host: a typical call waits for the injected latency,
 * then shows an alert with the method's name and its request as JSON. Methods without an answer
 * are fields made by one factory, while those that must return something are written out. The
 * display sources come back empty and without an alert. The screen connection is synchronous,
 * skips the latency and leaves its one-listener rule to SilentScreenStream.
 */
import type { Observable } from "rxjs";
import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import type { Empty } from "#schemas/host_services/declaration.ts";
import type {
  DisplayMediaSources,
  ExpandMissionControlResponse,
} from "#schemas/host_services/recording/recording_controls.ts";
import type { RecordingControlsClient } from "../services/recording_controls.ts";
import { SilentScreenStream } from "./silent_screen_stream.ts";

/** Says in an alert what the host would have been asked. */
export class FakeRecordingControlsService implements Required<RecordingControlsClient> {
  /**
   * The separator makes this read "abortDisplayMediaPicker:{}", where the other methods have a
   * space before the JSON.
   */
  readonly abortDisplayMediaPicker = this.announcing("abortDisplayMediaPicker", ":");
  readonly closeRecordingStudio = this.announcing("closeRecordingStudio");
  readonly createAndUploadRecording = this.announcing("createAndUploadRecording");
  readonly hideOverlay = this.announcing("hideOverlay");
  readonly hideTalkingHead = this.announcing("hideTalkingHead");
  readonly resizeMissionControl = this.announcing("resizeMissionControl");
  readonly restoreMissionControlSize = this.announcing("restoreMissionControlSize");
  readonly selectDisplayMediaSource = this.announcing("selectDisplayMediaSource");
  readonly setAdminPermission = this.announcing("setAdminPermission");
  readonly showOsPrivacySettings = this.announcing("showOsPrivacySettings");
  readonly showOverlay = this.announcing("showOverlay");
  readonly showTalkingHead = this.announcing("showTalkingHead");
  private readonly screens = new SilentScreenStream();

  constructor(private readonly latency: Latency) {}

  async expandMissionControlForOverlays(): Promise<ExpandMissionControlResponse> {
    // Makes an announcer for this one call and waits for it, so the empty answer comes after the
    // alert is dismissed.
    await this.announcing("expandMissionControlForOverlays")();
    return {};
  }

  async getDisplayMediaSources(): Promise<DisplayMediaSources> {
    await this.latency();
    return { screenSources: [], windowSources: [] };
  }

  connectScreen(request: Empty, fromPage: Observable<Empty>): Observable<never> {
    // Connecting comes before the alert, so a second listener fails the check in connect and
    // nothing is announced for it.
    const events = this.screens.connect(fromPage);
    announce("connectScreen", { request });
    return events;
  }

  private announcing(method: keyof RecordingControlsClient, separator?: string) {
    // The latency is read when the method is called, not when the field is initialised, so the
    // fields don't depend on the constructor having assigned it yet.
    return async (request: object = {}) => {
      await this.latency();
      announce(method, request, separator);
    };
  }
}

/**
 * The default separator also applies when announcing passes on an undefined one.
 */
function announce(method: string, request: object, separator = " "): void {
  alert(`RecordingControlsService::${method}${separator}${JSON.stringify(request)}`);
}
