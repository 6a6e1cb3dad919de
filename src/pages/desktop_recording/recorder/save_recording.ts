import type { MissionControlBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { RecordingUploadResponse } from "#schemas/host_services/recording/recording_controls.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** Puts a recording where the host can find it by its id. */
export type SaveRecording = (recording: { blob: Blob }) => Promise<RecordingUploadResponse>;

type RequestBody = { body: Blob } | { body: ReadableStream; duplex: "half" };

/** Saves by posting to the main process's local endpoint: a recording is too large for the bridge. */
export function createSaveRecording(
  {
    recordingApiAuthToken,
    saveRecordingUrl,
  }: Pick<MissionControlBootstrap, "recordingApiAuthToken" | "saveRecordingUrl">,
  errorService: Pick<ErrorService, "errorException">,
): SaveRecording {
  async function post(type: string, body: RequestBody): Promise<RecordingUploadResponse> {
    const response = await fetch(saveRecordingUrl, {
      method: "POST",
      headers: { Authorization: `Bearer ${recordingApiAuthToken}`, "Content-Type": type.replace(/;.*/, "") },
      ...body,
    });
    if (!response.ok)
      throw new Error(`Failed to save recording. Status: ${response.status} - ${response.statusText}`);
    return RecordingUploadResponse.deserialize(await response.json());
  }

  return async ({ blob }) => {
    try {
      // The main process gets a stream piece by piece. A blob it reads whole and copies, which costs gigabytes.
      return await post(blob.type, { body: blob.stream(), duplex: "half" });
    } catch (error) {
      errorService.errorException(error, "Failed to stream the recording, sending it whole");
      return post(blob.type, { body: blob });
    }
  };
}
