import { action, observableRef, when } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { err, ok, type Result } from "#base/result.ts";
import type { Clock } from "#base/time/clock.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import {
  type NotificationPlacement,
  OverlayNotificationAction,
  OverlayNotificationKind,
} from "../channels/messages.ts";
import type { MissionControlOverlayChannel } from "../channels/mission_control_overlay_channel.ts";
import { stopLiveTracks } from "../media/device_streams.ts";
import type { MissionControlAnalyticsClient } from "../mission_control/mission_control_analytics_client.ts";
import type { MissionControlRecordingControls } from "../services/recording_controls.ts";
import { type CaptureSources, type GetDisplayMedia, openCaptureStream } from "./capture_stream.ts";
import {
  AudioTrackEndedError,
  asError,
  NoRecordingDataError,
  RecordingPauseError,
  RecordingResumeError,
  RecordingStartError,
  RecordingStopError,
  VideoTrackEndedError,
} from "./errors.ts";
import { MediaRecording } from "./media_recording.ts";
import { RecordingTimer } from "./recording_timer.ts";
import type { SaveRecording } from "./save_recording.ts";
import { reportStopFailure, type StoppedRecording, type StopResult } from "./stop_result.ts";

interface Countdown {
  readonly type: "countdown";
  /** Opened while the numbers run, so that recording can begin the moment they end. */
  readonly pendingStream: Promise<Result<MediaStream, Error>>;
}

export interface ActiveRecording {
  readonly type: "recording" | "paused";
  readonly recording: MediaRecording;
  readonly timer: RecordingTimer;
}

export type RecorderState =
  { readonly type: "pre-recording" } | Countdown | ActiveRecording | { readonly type: "finished" };

interface RecorderDeps {
  analytics: Pick<MissionControlAnalyticsClient, "track" | "whenSent">;
  channel: Pick<
    MissionControlOverlayChannel,
    "ask" | "onCountdownComplete" | "repeatNotification" | "sendCountdownStart"
  >;
  clock: Clock;
  errorService: Pick<ErrorService, "error" | "errorException">;
  getDisplayMedia: GetDisplayMedia;
  maxRecordingTimeInSeconds: number;
  recordingControls: Pick<
    MissionControlRecordingControls,
    "closeRecordingStudio" | "createAndUploadRecording"
  >;
  saveRecording: SaveRecording;
}

/**
 * Takes a recording from its countdown to the host. Nothing recorded is let go unless the user says so, and the
 * screen and the microphone are captured only during the countdown and the recording itself.
 */
export class Recorder {
  state: RecorderState = { type: "pre-recording" };

  /** A second attempt at handing one over needs no second copy, which would push an older recording off the disk. */
  private readonly savedIds = new WeakMap<Blob, string>();
  private readonly onError = (error: Error) => void this.handleRecordingError({ error });

  constructor(private readonly deps: RecorderDeps) {
    makeObservable<Recorder, "enter">(this, { state: observableRef, enter: action });
  }

  /** The recording that is under way, paused or not. */
  get active(): ActiveRecording | undefined {
    return "recording" in this.state ? this.state : undefined;
  }

  /** Whether the page holds something recorded: still running, being saved, or on offer. */
  get holdsRecording(): boolean {
    return this.active !== undefined || this.state.type === "finished";
  }

  startRecording(sources: CaptureSources): void {
    if (this.state.type !== "pre-recording") return;
    const { channel, getDisplayMedia } = this.deps;
    const pendingStream = openCaptureStream(sources, { getDisplayMedia, onTrackEnded: this.onError });
    const countdown: Countdown = { type: "countdown", pendingStream };
    channel.onCountdownComplete = () => {
      channel.onCountdownComplete = undefined;
      void this.completeCountdown(countdown);
    };
    this.enter(countdown);
    try {
      channel.sendCountdownStart(sources.screen.displayId);
    } catch (error) {
      this.onError(asError(error, RecordingStartError));
    }
  }

  pauseRecording(): void {
    const { state } = this;
    if (state.type !== "recording") return;
    try {
      state.recording.pause();
      state.timer.pause();
      this.enter({ ...state, type: "paused" });
    } catch (error) {
      this.onError(new RecordingPauseError(error));
    }
  }

  resumeRecording(): void {
    const { state } = this;
    if (state.type !== "paused") return;
    try {
      state.recording.resume();
      this.enter({ ...state, type: "recording" });
      // Last, since the timer may find the time used up and stop the recording.
      state.timer.resume();
    } catch (error) {
      this.onError(new RecordingResumeError(error));
    }
  }

  /** Pauses and asks. Resolves to what was thrown away, or to nothing if the user would rather go on. */
  async discardRecording(): Promise<{ duration: number } | undefined> {
    if (!this.active) return undefined;
    this.pauseRecording();
    const answer = await Promise.race([
      this.deps.channel.ask(OverlayNotificationKind.CONFIRM_CANCEL),
      // A failure ends the recording, and its offer to save takes the place of the question.
      when(() => !this.active).then(() => OverlayNotificationAction.DECLINE),
    ]);
    if (answer === OverlayNotificationAction.DECLINE) return undefined;

    const timer = this.active?.timer;
    this.startOver();
    return timer && { duration: timer.secondsElapsed };
  }

  async stopRecording(): Promise<StopResult> {
    const result = await this.stop();
    if (!result.ok && result.error.kind === "error") this.onError(result.error.error);
    return result;
  }

  /** Closes the studio once the host has the recording. Until then, the user may try as often as it takes. */
  async saveAndUploadRecording(stopped: StoppedRecording): Promise<void> {
    const { analytics, errorService, recordingControls, saveRecording } = this.deps;
    const { blob, duration, height, width } = stopped;
    let recordingId = this.savedIds.get(blob) ?? "";
    try {
      recordingId ||= (await saveRecording({ blob })).recordingId;
      this.savedIds.set(blob, recordingId);
      await recordingControls.createAndUploadRecording({ recordingId, videoDimensions: { height, width } });
    } catch (error) {
      const extra = { duration, height, width, recordingId, "blob.size": blob.size, "blob.type": blob.type };
      errorService.errorException(error, { extra: new Map(Object.entries(extra)) });
      // Anew, which ends the wait of `settleFinished`.
      this.enter({ type: "finished" });
      // The user may have to sign in again first, or to make room on the disk.
      return this.offerToSave(OverlayNotificationKind.RECORDING_FAILED, stopped, { inCorner: true });
    }

    analytics.track({ action: "end_recording", duration });
    await analytics.whenSent();
    try {
      await recordingControls.closeRecordingStudio();
    } catch (error) {
      errorService.errorException(
        error,
        "Error closing the recording studio after saving and uploading recording",
      );
    }
  }

  /** Waits until a finished recording has been saved or let go, or its save has failed. One on offer is brought forward. */
  async settleFinished(): Promise<void> {
    const { state } = this;
    if (state.type !== "finished") return;
    this.deps.channel.repeatNotification();
    await when(() => this.state !== state);
  }

  resetAfterFinish(): void {
    if (this.state.type === "finished") this.startOver();
  }

  /** Where every failure ends up: stops, and lets the user save what there is. */
  async handleRecordingError({ error }: { error: Error }): Promise<void> {
    const { channel, errorService } = this.deps;
    errorService.errorException(error);
    // A failure often comes with a second one, whose notification would replace the offer to save.
    if (this.state.type === "finished") return;

    if (this.state.type === "countdown") {
      channel.onCountdownComplete = undefined;
      (await this.state.pendingStream).map(stopLiveTracks);
    }
    const result = await this.stop();
    if (result.ok) return this.offerToSave(notificationKindOf(error), result.value);

    if (result.error.kind === "error") errorService.errorException(result.error.error);
    await channel.ask(OverlayNotificationKind.NOTHING_RECORDED);
    this.startOver();
  }

  private async completeCountdown(countdown: Countdown): Promise<void> {
    const stream = await countdown.pendingStream;
    if (this.state !== countdown) return;
    if (!stream.ok) return this.onError(stream.error);

    let recording: MediaRecording;
    try {
      recording = await MediaRecording.start(stream.value, this.onError);
    } catch (error) {
      return this.onError(asError(error, RecordingStartError));
    }
    if (this.state !== countdown) return recording.release();

    const { clock, maxRecordingTimeInSeconds } = this.deps;
    const timer: RecordingTimer = new RecordingTimer({
      clock,
      maxRecordingTimeInSeconds,
      onTimerElapsed: () => void this.stopAtTimeLimit(timer),
    });
    timer.start();
    this.enter({ type: "recording", recording, timer });
  }

  private async stop(): Promise<StopResult> {
    if (!this.active) return err({ kind: "InvalidRecordingState", state: this.state.type });
    const { recording, timer } = this.active;
    const { dimensions, state } = recording;
    timer.stop();
    // Before the wait for the data, so that a second stop cannot come away with the same recording.
    this.enter({ type: "finished" });

    let blob: Blob | undefined;
    try {
      blob = await recording.finish();
    } catch (error) {
      this.startOver();
      return err({ kind: "error", error: new RecordingStopError(error) });
    }
    if (blob) return ok({ blob, duration: timer.secondsElapsed, ...dimensions });

    this.startOver();
    return state === "inactive"
      ? err({ kind: "InvalidMediaRecorderState", state })
      : err({ kind: "error", error: new NoRecordingDataError() });
  }

  private async stopAtTimeLimit(timer: RecordingTimer): Promise<void> {
    const { analytics, channel, errorService } = this.deps;
    const result = await this.stopRecording();
    if (!result.ok) {
      return reportStopFailure(errorService, result.error, "Timer elapsed", {
        "timerStore.secondsElapsed": timer.secondsElapsed,
        "timerStore.secondsRemaining": timer.secondsRemaining,
      });
    }

    const { duration } = result.value;
    analytics.track({ action: "timer_elapsed", duration });
    if (
      (await channel.ask(OverlayNotificationKind.TIME_LIMIT_REACHED)) === OverlayNotificationAction.ACCEPT
    ) {
      analytics.track({ action: "finish_recording", duration });
      await this.saveAndUploadRecording(result.value);
    } else {
      analytics.track({ action: "discard", duration });
      this.resetAfterFinish();
    }
  }

  private async offerToSave(
    kind: OverlayNotificationKind,
    stopped: StoppedRecording,
    placement?: NotificationPlacement,
  ): Promise<void> {
    const answer = await this.deps.channel.ask(kind, placement);
    if (answer === OverlayNotificationAction.ACCEPT) await this.saveAndUploadRecording(stopped);
    else this.resetAfterFinish();
  }

  /** Lets go of whatever is still being recorded. */
  private startOver(): void {
    const { active } = this;
    this.enter({ type: "pre-recording" });
    active?.timer.stop();
    active?.recording.release();
  }

  private enter(state: RecorderState): void {
    this.state = state;
  }
}

function notificationKindOf(error: Error): OverlayNotificationKind {
  if (error instanceof AudioTrackEndedError) return OverlayNotificationKind.MICROPHONE_LOST;
  if (error instanceof VideoTrackEndedError) return OverlayNotificationKind.SCREEN_LOST;
  return OverlayNotificationKind.RECORDING_FAILED;
}
