/*
 * Stands in for the host's screen capture and saving. The picture comes from the browser's own
 * screen sharing, and the finished blob is sent to the harness under a new id.
 */
import { uuidV4 } from "#base/ids.ts";
import { checkExists } from "#base/preconditions.ts";
import { stopLiveTracks } from "../media/device_streams.ts";
import { type GetDisplayMedia, MAX_CAPTURE_SIZE } from "../recorder/capture_stream.ts";
import type { SaveRecording } from "../recorder/save_recording.ts";
import type { FakeRecordingHost } from "../services/recording_host.ts";
import { saveToHarness } from "./harness_service.ts";

/** Records with what a plain browser has, and saves to the harness. */
export function createFakeCapture({ hostRpcService, latency }: FakeRecordingHost): {
  getDisplayMedia: GetDisplayMedia;
  saveRecording: SaveRecording;
} {
  return {
    getDisplayMedia: askForScreen,
    async saveRecording({ blob }) {
      await latency();
      // A page running alone in a browser has no server, so there capturing can work while saving
      // fails here.
      const harness = checkExists(hostRpcService, "Expected hostRpcService to be set to FakeHostRpcServer");
      const recordingId = uuidV4();
      await saveToHarness(harness, { kind: "SaveRecordingRequest", blob, recordingId });
      return { recordingId };
    },
  };
}

/**
 * `displaySurface` in the request is only a hint and the user may still pick a window or tab, so
 * the result is checked too. A browser that does not report the surface is refused as well.
 */
async function askForScreen(): Promise<MediaStream> {
  const stream = await navigator.mediaDevices.getDisplayMedia({
    audio: false,
    video: {
      displaySurface: "monitor",
      width: { max: MAX_CAPTURE_SIZE.width },
      height: { max: MAX_CAPTURE_SIZE.height },
    },
  });
  if (stream.getVideoTracks()[0]?.getSettings().displaySurface === "monitor") return stream;
  // Stopped before throwing, or the browser would go on capturing a stream that no caller holds.
  stopLiveTracks(stream);
  throw new Error("Desktop Recording only supports capturing screens, not windows or tabs.");
}
