/*
 * Describes how stopping a recording can end, as a value instead of an exception, and turns a
 * failed stop into an error report. A stop yields either the recorded blob with its duration and
 * dimensions, or a failure whose `kind` decides how it is reported.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { Result } from "#base/result.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

export interface StoppedRecording {
  readonly blob: Blob;
  /** Whole seconds, without the pauses. */
  readonly duration: number;
  readonly height: number;
  readonly width: number;
}

/**
 * Only "error" carries an exception. The other two kinds carry the state that ruled out a stop.
 */
export type StopRecordingFailure =
  | { readonly kind: "InvalidRecordingState" | "InvalidMediaRecorderState"; readonly state: string }
  | { readonly kind: "error"; readonly error: Error };

export type StopResult = Result<StoppedRecording, StopRecordingFailure>;

/** `occasion` completes "Error stopping recording when". */
export function reportStopFailure(
  errorService: Pick<ErrorService, "error" | "errorException">,
  failure: StopRecordingFailure,
  occasion: string,
  extra: Record<string, unknown> = {},
): void {
  const prefix = `Error stopping recording when ${occasion}`;
  switch (failure.kind) {
    case "error":
      errorService.errorException(failure.error, {
        errorMessagePrefix: prefix,
        extra: new Map(Object.entries(extra)),
      });
      break;
    case "InvalidRecordingState":
    case "InvalidMediaRecorderState": {
      const { kind, state } = failure;
      const subject = kind === "InvalidRecordingState" ? "recording" : "MediaRecorder";
      // A second stop might read "Error stopping recording when Timer elapsed with unexpected
      // recording state: finished". `state` is spread last, so it replaces an extra of that name.
      errorService.error(`${prefix} with unexpected ${subject} state: ${state}`, {
        extra: new Map(Object.entries({ ...extra, state })),
      });
      break;
    }
    default:
      throw new UnhandledCaseError(failure);
  }
}
