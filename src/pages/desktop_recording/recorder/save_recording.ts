import type { MissionControlBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { RecordingUploadResponse } from "#schemas/host_services/recording/recording_controls.ts";

/** Puts a recording where the host can find it by its id. */
export type SaveRecording = (recording: { blob: Blob }) => Promise<RecordingUploadResponse>;

/** Saves by posting to the main process's local endpoint: a recording is too large for the bridge. */
export function createSaveRecording({
  recordingApiAuthToken,
  saveRecordingUrl,
}: Pick<MissionControlBootstrap, "recordingApiAuthToken" | "saveRecordingUrl">): SaveRecording {
  return async ({ blob }) => {
    const response = await fetch(saveRecordingUrl, {
      method: "POST",
      headers: {
        Authorization: `Bearer ${recordingApiAuthToken}`,
        "Content-Type": blob.type.replace(/;.*/, ""),
      },
      body: blob,
    });
    if (!response.ok)
      throw new Error(`Failed to save recording. Status: ${response.status} - ${response.statusText}`);
    return RecordingUploadResponse.deserialize(await response.json());
  };
}
