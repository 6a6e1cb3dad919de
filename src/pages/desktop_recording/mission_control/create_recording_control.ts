/*
 * Builds the bar's object graph from the bootstrap values and the page's services, and returns the
 * parts that the page and its views work with. The presenters share one selection store: the
 * selection presenter writes to it, while the recording presenter and the analytics client read
 * from it. Following the devices and screens does not begin with construction but waits for a call
 * to the returned setup.
 */
import { systemClock } from "#base/time/clock.ts";
import type { MissionControlBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { MissionControlOverlayChannel } from "../channels/mission_control_overlay_channel.ts";
import type { GetDisplayMedia } from "../recorder/capture_stream.ts";
import { Recorder } from "../recorder/recorder.ts";
import type { SaveRecording } from "../recorder/save_recording.ts";
import type { MissionControlRecordingControls } from "../services/recording_controls.ts";
import type { MediaDeviceChoiceStore } from "./devices/media_device_choice_store.ts";
import { MediaDeviceStore } from "./devices/media_device_store.ts";
import { MissionControlAnalyticsClient } from "./mission_control_analytics_client.ts";
import { RecordingControlPresenter } from "./recording_control_presenter.ts";
import { ScreenStore } from "./screen_store.ts";
import { MissionControlSelectionStore, SelectionPresenter } from "./selection_presenter.ts";
import { WindowSizePresenter } from "./window_size_presenter.ts";

export interface MissionControlServices {
  analyticsClient: AnalyticsClient;
  channel: MissionControlOverlayChannel;
  choices: MediaDeviceChoiceStore;
  errorService: ErrorService;
  getDisplayMedia: GetDisplayMedia;
  recordingControls: MissionControlRecordingControls;
  recordingSessionId: string;
  saveRecording: SaveRecording;
}

export type RecordingControl = ReturnType<typeof createRecordingControl>;

/** The stores and presenters behind the bar. */
export function createRecordingControl(
  {
    initialScreenSources,
    maxRecordingTimeInSeconds,
  }: Pick<MissionControlBootstrap, "initialScreenSources" | "maxRecordingTimeInSeconds">,
  services: MissionControlServices,
) {
  const devices = new MediaDeviceStore();
  const screenStore = new ScreenStore(initialScreenSources);
  // The first screen is the initial choice. With an empty list it is undefined, and startRecording
  // then returns without doing anything until a screen has been added.
  const selection = new MissionControlSelectionStore(screenStore.screens[0]);

  // Takes the selection store itself rather than its current camera, so that each event reports
  // the camera chosen at the time of tracking.
  const analytics = new MissionControlAnalyticsClient({ ...services, selection });
  const recorder = new Recorder({ ...services, analytics, clock: systemClock, maxRecordingTimeInSeconds });
  const presenter = new RecordingControlPresenter({
    ...services,
    analytics,
    devices,
    recorder,
    selection,
  });
  const windowSize = new WindowSizePresenter(services);
  const selectionPresenter = new SelectionPresenter({
    ...services,
    devices,
    screenStore,
    selection,
  });

  function setup(): void {
    // The reactions come first. A reaction does not run for the value it starts with, so one
    // created after the first listing would miss it and choose no device.
    selectionPresenter.setup();
    void devices.setup();
  }

  return {
    devices,
    presenter,
    recorder,
    screenStore,
    selection,
    selectionPresenter,
    setup,
    windowSize,
  };
}
