/** Names the step that failed, for a cause that may be anything: an event, a text or a platform exception. */
class WrappedRecordingError extends Error {
  constructor(step: string, cause: unknown) {
    super(`${step}. ${Object.prototype.toString.call(cause)}`, { cause });
  }
}

export class MediaStreamCreationError extends WrappedRecordingError {
  constructor(cause: unknown) {
    super("Unknown error creating media stream", cause);
  }
}

export class RecordingStartError extends WrappedRecordingError {
  constructor(cause: unknown) {
    super("Unknown error starting recording", cause);
  }
}

export class RecordingPauseError extends WrappedRecordingError {
  constructor(cause: unknown) {
    super("Error pausing recording", cause);
  }
}

export class RecordingResumeError extends WrappedRecordingError {
  constructor(cause: unknown) {
    super("Error resuming recording", cause);
  }
}

export class RecordingStopError extends WrappedRecordingError {
  constructor(cause: unknown) {
    super("Error stopping recording", cause);
  }
}

export class MediaRecorderFailureError extends WrappedRecordingError {
  constructor(cause: unknown) {
    super("MediaRecorderError error", cause);
  }
}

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
