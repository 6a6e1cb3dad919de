import { when } from "mobx";
import { withTimeout } from "#base/async/timers.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { Recorder } from "../recorder/recorder.ts";
import { reportStopFailure } from "../recorder/stop_result.ts";
import type { MissionControlRecordingControls } from "../services/recording_controls.ts";
import { type MediaDevice, NO_MICROPHONE_DEVICE } from "./devices/media_device.ts";
import type { MediaDeviceStore } from "./devices/media_device_store.ts";
import type { MissionControlAnalyticsClient } from "./mission_control_analytics_client.ts";
import type { MissionControlSelectionStore } from "./selection_presenter.ts";

/** A first look at the devices can take the system seconds. One that hangs must not keep the user from recording. */
const DEVICES_LIMIT_MS = 5000;

interface RecordingControlDeps {
  analytics: Pick<MissionControlAnalyticsClient, "track" | "whenSent">;
  devices: Pick<MediaDeviceStore, "isListed">;
  errorService: Pick<ErrorService, "error" | "errorException">;
  recorder: Recorder;
  recordingControls: Pick<MissionControlRecordingControls, "closeRecordingStudio">;
  selection: MissionControlSelectionStore;
}

/** What the bar's buttons do. */
export class RecordingControlPresenter {
  constructor(private readonly deps: RecordingControlDeps) {}

  startRecording(): void {
    const { analytics, recorder, selection } = this.deps;
    if (!selection.screen) return;
    recorder.startRecording({ microphone: this.awaitMicrophone(), screen: selection.screen });
    analytics.track({ action: "start_recording" });
  }

  pauseRecording(): void {
    this.deps.analytics.track({ action: "pause" });
    this.deps.recorder.pauseRecording();
  }

  resumeRecording(): void {
    this.deps.analytics.track({ action: "resume" });
    this.deps.recorder.resumeRecording();
  }

  async backToEditing(): Promise<void> {
    this.deps.analytics.track({ action: "back_to_editing" });
    await this.closeStudio();
  }

  /** For the system's close command. Answers whether the window may go; a running recording is asked about first. */
  requestClose(): boolean {
    if (!this.deps.recorder.holdsRecording) return true;
    void this.closeIfDiscarded();
    return false;
  }

  /** For a quit. Answers whether nothing recorded is left here, once it is saved or the user has decided about it. */
  async requestQuit(): Promise<boolean> {
    const { analytics, recorder } = this.deps;
    if (recorder.active) await this.discardRecording();
    else await recorder.settleFinished();
    if (recorder.holdsRecording) return false;
    // Meanwhile a countdown may end, which changes nothing.
    await analytics.whenSent();
    return true;
  }

  /** Answers whether the user has let the recording go. */
  async discardRecording(): Promise<boolean> {
    const discarded = await this.deps.recorder.discardRecording();
    if (discarded) this.deps.analytics.track({ action: "discard", duration: discarded.duration });
    return discarded !== undefined;
  }

  async finishRecording(): Promise<void> {
    const { analytics, errorService, recorder } = this.deps;
    analytics.track({ action: "finish_recording", duration: recorder.active?.timer.secondsElapsed ?? 0 });
    const result = await recorder.stopRecording();
    if (result.ok) await recorder.saveAndUploadRecording(result.value);
    else reportStopFailure(errorService, result.error, "clicking Finish");
  }

  /** Until the devices are listed none is chosen, and the recording would be silent. */
  private async awaitMicrophone(): Promise<MediaDevice | undefined> {
    const { devices, selection } = this.deps;
    await withTimeout(
      when(() => devices.isListed),
      DEVICES_LIMIT_MS,
      () => {},
    );
    return selection.microphone === NO_MICROPHONE_DEVICE ? undefined : selection.microphone;
  }

  private async closeIfDiscarded(): Promise<void> {
    if (await this.discardRecording()) await this.closeStudio();
  }

  private async closeStudio(): Promise<void> {
    await this.deps.analytics.whenSent();
    await this.deps.recordingControls.closeRecordingStudio();
  }
}
