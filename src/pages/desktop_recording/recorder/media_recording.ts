import { checkState } from "#base/preconditions.ts";
import type { VideoDimensions } from "#schemas/host_services/recording/recording_controls.ts";
import { stopLiveTracks } from "../media/device_streams.ts";
import { MediaRecorderFailureError, trackEndedError } from "./errors.ts";

const RECORDER_OPTIONS = { mimeType: "video/webm;codecs=vp9", videoBitsPerSecond: 5_730_000 };

/** One run of the platform's recorder. It owns the stream that it records. */
export class MediaRecording {
  private readonly chunks = new Set<Blob>();
  /** The last data arrives just before this, also when the recorder stops by itself. */
  private readonly stopped: Promise<unknown>;

  private constructor(
    private readonly recorder: MediaRecorder,
    private readonly stream: MediaStream,
  ) {
    this.stopped = nextEvent(recorder, "stop");
    recorder.addEventListener("dataavailable", ({ data }) => {
      if (data.size > 0) this.chunks.add(data);
    });
  }

  /** Resolves once the recorder runs. */
  static async start(stream: MediaStream, onError: (error: Error) => void): Promise<MediaRecording> {
    const ended = stream.getTracks().find((track) => track.readyState === "ended");
    if (ended) throw trackEndedError(ended);
    checkState(typeof MediaRecorder !== "undefined", "MediaRecorder not supported");

    const recorder = new MediaRecorder(stream, RECORDER_OPTIONS);
    recorder.addEventListener("error", ({ error }) => onError(new MediaRecorderFailureError(error)));
    const recording = new MediaRecording(recorder, stream);
    const started = nextEvent(recorder, "start");
    recorder.start();
    await started;
    return recording;
  }

  get state(): RecordingState {
    return this.recorder.state;
  }

  get hasSound(): boolean {
    return this.stream.getAudioTracks().length > 0;
  }

  get dimensions(): VideoDimensions {
    const { height = 1080, width = 1920 } = this.stream.getVideoTracks()[0]?.getSettings() ?? {};
    return { height, width };
  }

  pause(): void {
    if (this.state === "recording") this.recorder.pause();
  }

  resume(): void {
    if (this.state === "paused") this.recorder.resume();
  }

  /** Stops the recorder, and lets go of the screen and the microphone. */
  release(): void {
    try {
      if (this.state !== "inactive") this.recorder.stop();
    } finally {
      stopLiveTracks(this.stream);
    }
  }

  /** Releases, and resolves to all that was recorded, if anything was. */
  async finish(): Promise<Blob | undefined> {
    this.release();
    await this.stopped;
    const [first] = this.chunks;
    return first && new Blob([...this.chunks], { type: first.type });
  }
}

function nextEvent(recorder: MediaRecorder, type: "start" | "stop"): Promise<Event> {
  return new Promise((resolve) => recorder.addEventListener(type, resolve, { once: true }));
}
