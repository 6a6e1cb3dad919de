export function openCameraStream(deviceId: string): Promise<MediaStream> {
  return openDevice("video", deviceId);
}

export function openMicrophoneStream(deviceId: string): Promise<MediaStream> {
  return openDevice("audio", deviceId);
}

/** Where the very device cannot be had, another of its kind is better than none. */
function openDevice(kind: "audio" | "video", deviceId: string): Promise<MediaStream> {
  const { mediaDevices } = navigator;
  return mediaDevices
    .getUserMedia({ [kind]: { deviceId: { exact: deviceId } } })
    .catch(() => mediaDevices.getUserMedia({ [kind]: { deviceId } }));
}

/** Lets go of the stream's devices, which turns off their lights and the system's indicators. */
export function stopLiveTracks(stream: MediaStream): void {
  for (const track of stream.getTracks()) {
    if (track.readyState === "live") track.stop();
  }
}
