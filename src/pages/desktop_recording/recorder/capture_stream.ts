import { err, ok, type Result } from "#base/result.ts";
import { openMicrophoneStream, stopLiveTracks } from "../media/device_streams.ts";
import { asError, MediaStreamCreationError, trackEndedError } from "./errors.ts";

export const MAX_CAPTURE_SIZE = { width: 5120, height: 3200 };

/** Captures the screen with that source id, without its sound. */
export type GetDisplayMedia = (sourceId: string) => Promise<MediaStream>;

/** The desktop shell's own way to name a screen, which asks the user nothing. */
interface DesktopCaptureConstraints extends MediaTrackConstraints {
  mandatory: {
    chromeMediaSource: "desktop";
    chromeMediaSourceId: string;
    maxWidth: number;
    maxHeight: number;
  };
}

export const getDesktopMedia: GetDisplayMedia = (sourceId) => {
  const video: DesktopCaptureConstraints = {
    mandatory: {
      chromeMediaSource: "desktop",
      chromeMediaSourceId: sourceId,
      maxWidth: MAX_CAPTURE_SIZE.width,
      maxHeight: MAX_CAPTURE_SIZE.height,
    },
  };
  return navigator.mediaDevices.getUserMedia({ audio: false, video });
};

export interface CaptureSources {
  readonly screen: { readonly id: string; readonly displayId: number };
  /** Yields nothing for a silent recording. */
  readonly microphone: Promise<{ readonly deviceId: string } | undefined>;
}

/** Joins the screen and the microphone. The camera is no part of it: it is recorded as a window on the screen. */
export async function openCaptureStream(
  { screen, microphone }: CaptureSources,
  {
    getDisplayMedia,
    onTrackEnded,
  }: { getDisplayMedia: GetDisplayMedia; onTrackEnded: (error: Error) => void },
): Promise<Result<MediaStream, Error>> {
  const stream = new MediaStream();
  try {
    for (const track of (await getDisplayMedia(screen.id)).getTracks()) stream.addTrack(track);
    const device = await microphone;
    if (device) {
      for (const track of (await openMicrophoneStream(device.deviceId)).getAudioTracks())
        stream.addTrack(track);
    }
  } catch (error) {
    stopLiveTracks(stream);
    return err(asError(error, MediaStreamCreationError));
  }
  for (const track of stream.getTracks())
    track.addEventListener("ended", () => onTrackEnded(trackEndedError(track)));
  return ok(stream);
}
