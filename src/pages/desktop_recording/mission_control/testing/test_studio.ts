/*
 * Drives the recording control from first setup to a saved recording with fakes on all sides. The
 * constructor puts the fake clock and the stubbed globals in place before it builds the channels
 * and the control, because both work on top of them. A test then awaits open, record or answer,
 * each of which sends something in and ends with elapse, so that timers and promises have settled
 * before the test goes on. The results are read from state, notifications, cameraMessages and
 * trackedActions, or from the mocks on host and fetch.
 */
import { Subject } from "rxjs";
import { onTestFinished, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import type { ScreenMediaEvent } from "#schemas/host_services/recording/recording_controls.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import type { OverlayNotificationAction, OverlayNotificationKind } from "../../channels/messages.ts";
import { MissionControlOverlayChannel } from "../../channels/mission_control_overlay_channel.ts";
import { OverlayMissionControlChannel } from "../../channels/overlay_mission_control_channel.ts";
import { TalkingHeadChannel } from "../../channels/talking_head_channel.ts";
import { installFakeMedia } from "../../media/testing/fake_media.ts";
import { getDesktopMedia } from "../../recorder/capture_stream.ts";
import { createSaveRecording } from "../../recorder/save_recording.ts";
import { createRecordingControl } from "../create_recording_control.ts";
import { MediaDeviceChoiceStore } from "../devices/media_device_choice_store.ts";

/** Lets that much time pass, and then all that is under way come to rest. */
export async function elapse(ms = 0): Promise<void> {
  // The extra 10 ms let zero-delay timers fire, which is how the fake channels deliver, along with
  // replies they set off. They also carry the clock past a timer of just that length: elapse(250)
  // advances 260 ms.
  await vi.advanceTimersByTimeAsync(ms + 10);
}

/** Mission control without its views, between a fake platform, a fake host and the other windows' channel ends. */
export class TestStudio {
  readonly media = installFakeMedia();
  readonly analyticsClient = new RecordingAnalyticsClient();
  readonly errorService = new RecordingErrorService();
  readonly storage = new Map<string, string>();
  readonly screenEvents = new Subject<ScreenMediaEvent>();
  /**
   * Makes a new Response for each call, since a body can be read only once.
   */
  readonly fetch = vi.fn<typeof fetch>(async () => Response.json({ A: "saved-1" }));
  readonly host = {
    closeRecordingStudio: vi.fn(async () => {}),
    // Hands out the shared subject, so a test can push events into it. A Subject does not replay:
    // what is sent before anyone subscribes is lost.
    connectScreen: () => this.screenEvents,
    createAndUploadRecording: vi.fn(async () => {}),
    expandMissionControlForOverlays: vi.fn(async () => ({})),
    resizeMissionControl: vi.fn(async () => {}),
    restoreMissionControlSize: vi.fn(async () => {}),
  };
  /** What the overlay was asked to show. */
  readonly notifications: OverlayNotificationKind[] = [];
  /** What the talking head was told: "off", or like "front on 2". */
  readonly cameraMessages: string[] = [];
  readonly overlay: OverlayMissionControlChannel;
  readonly control: ReturnType<typeof createRecordingControl>;

  constructor() {
    vi.useFakeTimers();
    // onTestFinished needs a running test, so a studio has to be built inside one and not at
    // module level.
    onTestFinished(() => void vi.useRealTimers());
    vi.stubGlobal("fetch", this.fetch);
    // Has to come before the channels below are built, so that they find the local class under the
    // global name.
    installBroadcastChannels();

    this.overlay = new OverlayMissionControlChannel();
    this.overlay.onShowNotification = (kind) => this.notifications.push(kind);
    const talkingHead = new TalkingHeadChannel();
    talkingHead.onCameraChange = ({ cameraId, displayId }) =>
      this.cameraMessages.push(`${cameraId} on ${displayId}`);
    talkingHead.onCameraOff = () => this.cameraMessages.push("off");

    const { analyticsClient, errorService, storage } = this;
    const initialScreenSources = [1, 2].map((n) => ({
      id: `screen:${n}`,
      displayId: n,
      name: `Display ${n}`,
    }));
    this.control = createRecordingControl(
      { initialScreenSources, maxRecordingTimeInSeconds: 60 },
      {
        analyticsClient,
        channel: new MissionControlOverlayChannel(),
        choices: new MediaDeviceChoiceStore({
          localStorage: {
            // A Map gives undefined for a missing key, where Web Storage gives null.
            getItem: (key) => storage.get(key) ?? null,
            setItem: (key, value) => storage.set(key, value),
            removeItem: (key) => storage.delete(key),
          },
        }),
        errorService,
        getDisplayMedia: getDesktopMedia,
        recordingControls: this.host,
        recordingSessionId: "session-1",
        saveRecording: createSaveRecording(
          {
            recordingApiAuthToken: "token",
            saveRecordingUrl: "local://save",
          },
          errorService,
        ),
      },
    );
  }

  get state(): string {
    return this.control.recorder.state.type;
  }

  /** Like "pause" or "discard 12". */
  get trackedActions(): string[] {
    // Without a duration the text is "pause " before trim takes off the space. A duration of 0 is
    // kept, as ?? replaces just null and undefined.
    return this.analyticsClient.events.map(({ properties }) =>
      `${properties.action} ${properties.duration ?? ""}`.trim(),
    );
  }

  async open(devices = { cameras: ["front"], microphones: ["built-in"] }): Promise<void> {
    // The devices are in place before setup runs, so it can find them at once.
    this.media.setDevices(devices);
    this.control.setup();
    await elapse();
  }

  /** Presses "Record" and lets the countdown end. */
  async record(): Promise<void> {
    this.control.presenter.startRecording();
    await elapse();
    // No countdown runs here, so the studio reports its end in the overlay's place, once the start
    // has settled.
    this.overlay.sendCountdownComplete();
    await elapse();
  }

  /** Answers the latest notification. */
  async answer(action: OverlayNotificationAction): Promise<void> {
    // A notification may still be on its way through the channel. Waiting first makes the last
    // entry the one that the test means to answer.
    await elapse();
    this.overlay.sendNotificationAction({ action, kind: checkExists(this.notifications.at(-1)) });
    await elapse();
  }
}

/** Node's own channels deliver outside the fake clock, and across test files. */
function installBroadcastChannels(): void {
  // Belongs to one call, so channels left over from an earlier studio are not reached by a later
  // one.
  const channels: LocalChannel[] = [];
  class LocalChannel extends EventTarget {
    constructor(readonly name: string) {
      super();
      channels.push(this);
    }

    postMessage(data: unknown): void {
      // A sender does not hear itself, as with a real channel. The timer holds each delivery until
      // the fake clock moves, and the data arrives as the same object, not as a structured clone.
      // Receivers have to use addEventListener, since a plain EventTarget does not call onmessage.
      for (const other of channels) {
        if (other !== this && other.name === this.name)
          setTimeout(() => other.dispatchEvent(new MessageEvent("message", { data })));
      }
    }
  }
  vi.stubGlobal("BroadcastChannel", LocalChannel);
}
