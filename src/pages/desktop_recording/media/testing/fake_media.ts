/*
 * Replaces the browser's capture and recording with objects that a test can steer and inspect.
 * installFakeMedia stubs the globals and returns the FakeMediaDevices behind them, on which a test
 * sets devices, permission, delays and refusals. Tracks that getUserMedia creates and recorders
 * that the code constructs are collected there, so a test can reach them to lose a device or fail
 * a recording.
 */
import { vi } from "vitest";
import { delay } from "#base/async/timers.ts";

export class FakeTrack extends EventTarget {
  readyState: MediaStreamTrackState = "live";

  constructor(
    readonly kind: "audio" | "video",
    readonly constraints: unknown,
  ) {
    super();
  }

  getSettings(): MediaTrackSettings {
    return { height: 900, width: 1440 };
  }

  /**
   * Dispatches no event, as on the platform, where "ended" is not fired for a track that the page
   * stops itself. Only lose announces the end.
   */
  stop(): void {
    this.readyState = "ended";
  }

  /** As when its device is unplugged. */
  lose(): void {
    this.stop();
    this.dispatchEvent(new Event("ended"));
  }
}

class FakeStream {
  /**
   * The given array is kept, not copied, so addTrack changes it too. getUserMedia copies its
   * tracks into the devices' own list, which therefore doesn't grow with the stream.
   */
  constructor(private readonly tracks: FakeTrack[] = []) {}

  addTrack(track: FakeTrack): void {
    this.tracks.push(track);
  }

  getTracks(): FakeTrack[] {
    // A copy, so that a caller can go through it while tracks are added.
    return [...this.tracks];
  }

  getAudioTracks(): FakeTrack[] {
    return this.tracks.filter(({ kind }) => kind === "audio");
  }

  getVideoTracks(): FakeTrack[] {
    return this.tracks.filter(({ kind }) => kind === "video");
  }
}

/** Like the platform's, it changes its state at once and sends its events later. */
class FakeRecorder extends EventTarget {
  state: RecordingState = "inactive";
  /** What it delivers when it stops. */
  data = "frames";

  start(): void {
    this.state = "recording";
    this.emit("start");
  }

  pause(): void {
    this.state = "paused";
  }

  resume(): void {
    this.state = "recording";
  }

  stop(): void {
    this.state = "inactive";
    // The data goes out before "stop", and timers of equal delay fire in the order they were set,
    // so a listener for "stop" already has the blob.
    this.emit("dataavailable", { data: new Blob([this.data], { type: "video/webm;codecs=vp9" }) });
    this.emit("stop");
  }

  /** Gives up by itself: the error comes before the last data. */
  fail(): void {
    this.emit("error", { error: new DOMException("Encoder failed") });
    // Listeners get "error", "dataavailable" and "stop", in that order, though the state is
    // "inactive" as soon as this returns.
    this.stop();
  }

  private emit(type: string, fields: object = {}): void {
    // The event is made when the timer fires, but its fields were made at the call, so changing
    // the data after stop has no effect on the blob.
    setTimeout(() => this.dispatchEvent(Object.assign(new Event(type), fields)));
  }
}

class FakeMediaDevices extends EventTarget {
  /** Every track that was ever handed out. */
  readonly tracks: FakeTrack[] = [];
  readonly recorders: FakeRecorder[] = [];
  isAccessGranted = true;
  /** How long it takes to list the devices. */
  listingMs = 0;
  /** Picks the requests that fail. */
  refuses: (constraints: MediaStreamConstraints) => boolean = () => false;
  private devices: { kind: MediaDeviceKind; deviceId: string; label: string }[] = [];

  get liveTracks(): FakeTrack[] {
    return this.tracks.filter(({ readyState }) => readyState === "live");
  }

  setDevices({ cameras = [], microphones = [] }: { cameras?: string[]; microphones?: string[] }): void {
    const describe = (kind: MediaDeviceKind) => (deviceId: string) => ({ kind, deviceId, label: deviceId });
    // Replaces the whole list: a kind that is left out has no devices from then on. The event
    // follows the change, so a listener that lists again gets the new devices.
    this.devices = [...cameras.map(describe("videoinput")), ...microphones.map(describe("audioinput"))];
    this.dispatchEvent(new Event("devicechange"));
  }

  async enumerateDevices() {
    // The devices are read after the wait, so a change made meanwhile shows up in the answer.
    if (this.listingMs > 0) await delay(this.listingMs);
    return this.devices;
  }

  async getUserMedia(constraints: MediaStreamConstraints): Promise<FakeStream> {
    // A refused request creates no tracks, so none are recorded for it.
    if (this.refuses(constraints)) throw new Error("Could not start source");
    // Asking for both kinds gives the video track first. A kind that is missing or false gives
    // none.
    const tracks = (["video", "audio"] as const)
      .filter((kind) => constraints[kind])
      .map((kind) => new FakeTrack(kind, constraints[kind]));
    this.tracks.push(...tracks);
    return new FakeStream(tracks);
  }
}

/** Gives the running test the platform's capture and recording. */
export function installFakeMedia(): FakeMediaDevices {
  const media = new FakeMediaDevices();
  // The permission is looked up at each query, so a test may change isAccessGranted after
  // installing.
  const permissions = { query: async () => ({ state: media.isAccessGranted ? "granted" : "prompt" }) };
  // This replaces the whole navigator: code under test finds nothing on it but these two
  // properties.
  vi.stubGlobal("navigator", { mediaDevices: media, permissions });
  vi.stubGlobal("MediaStream", FakeStream);
  vi.stubGlobal(
    "MediaRecorder",
    class extends FakeRecorder {
      /**
       * Takes no notice of the stream and options it is given; it only registers itself, in order
       * of construction.
       */
      constructor() {
        super();
        media.recorders.push(this);
      }
    },
  );
  return media;
}
