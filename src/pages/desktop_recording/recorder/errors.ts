/** Makes the base of a class that stands for one failed step. Its cause may be an event or a text as well. */
function withStep(step: string) {
  return class extends Error {
    constructor(cause: unknown) {
      super(`${step}. ${Object.prototype.toString.call(cause)}`, { cause });
    }
  };
}

export class MediaStreamCreationError extends withStep("Unknown error creating media stream") {}
export class RecordingStartError extends withStep("Unknown error starting recording") {}
export class RecordingPauseError extends withStep("Error pausing recording") {}
export class RecordingResumeError extends withStep("Error resuming recording") {}
export class RecordingStopError extends withStep("Error stopping recording") {}
export class MediaRecorderFailureError extends withStep("MediaRecorderError error") {}

export class NoRecordingDataError extends Error {
  constructor() {
    super("No data available for recording");
  }
}

export class AudioTrackEndedError extends Error {
  constructor() {
    super("Audio MediaStreamTrack ended");
  }
}

export class VideoTrackEndedError extends Error {
  constructor() {
    super("Video MediaStreamTrack ended");
  }
}

class TrackEndedError extends Error {
  constructor(kind: string) {
    super(`MediaStreamTrack kind:${kind} ended`);
  }
}

export function trackEndedError({ kind }: MediaStreamTrack): Error {
  if (kind === "video") return new VideoTrackEndedError();
  return kind === "audio" ? new AudioTrackEndedError() : new TrackEndedError(kind);
}

/** Leaves an error as it is, and wraps anything else that was thrown. */
export function asError(thrown: unknown, Wrapper: new (cause: unknown) => Error): Error {
  return thrown instanceof Error ? thrown : new Wrapper(thrown);
}
