import { action, actionBound, observableRef, reaction } from "mobx";
import { NEVER } from "rxjs";
import { makeObservable } from "#base/observable/make_observable.ts";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { ScreenMediaEvent } from "#schemas/host_services/recording/recording_controls.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { MissionControlOverlayChannel } from "../channels/mission_control_overlay_channel.ts";
import type { MissionControlRecordingControls } from "../services/recording_controls.ts";
import { type MediaDevice, NO_CAMERA_DEVICE, NO_MICROPHONE_DEVICE } from "./devices/media_device.ts";
import type { MediaDeviceChoiceStore } from "./devices/media_device_choice_store.ts";
import type { MediaDeviceStore } from "./devices/media_device_store.ts";
import type { Screen, ScreenStore } from "./screen_store.ts";

/** What the next recording will be made of. */
export class MissionControlSelectionStore {
  camera = NO_CAMERA_DEVICE;
  microphone = NO_MICROPHONE_DEVICE;

  /** The screen is absent only while the machine has none. */
  constructor(public screen: Screen | undefined) {
    makeObservable<MissionControlSelectionStore>(this, {
      camera: observableRef,
      microphone: observableRef,
      screen: observableRef,
    });
  }
}

const NONE = { camera: NO_CAMERA_DEVICE, microphone: NO_MICROPHONE_DEVICE };
type DeviceKind = keyof typeof NONE;

interface SelectionDeps {
  channel: Pick<MissionControlOverlayChannel, "sendCameraChange" | "sendCameraOff">;
  choices: Pick<MediaDeviceChoiceStore, "get" | "set">;
  devices: Pick<MediaDeviceStore, "cameras" | "isListed" | "microphones">;
  errorService: Pick<ErrorService, "errorException">;
  recordingControls: Pick<MissionControlRecordingControls, "connectScreen">;
  screenStore: ScreenStore;
  selection: MissionControlSelectionStore;
}

/** Chooses the camera, the microphone and the screen, and keeps the choice valid as they come and go. */
export class SelectionPresenter {
  constructor(private readonly deps: SelectionDeps) {
    makeObservable<SelectionPresenter, "onScreenEvent">(this, {
      selectCamera: actionBound,
      selectMicrophone: actionBound,
      selectScreen: actionBound,
      onScreenEvent: action,
    });
  }

  /** Follows the devices and the screens for as long as the page lives. */
  setup(): void {
    this.followDevices("camera");
    this.followDevices("microphone");
    this.followScreens();
  }

  /** Until the devices are listed none is chosen, but most often one is about to be. */
  isExpected(kind: DeviceKind): boolean {
    const { choices, devices } = this.deps;
    return !devices.isListed && choices.get(`${kind}_id`) !== NONE[kind].deviceId;
  }

  selectCamera(device: MediaDevice): void {
    this.selectDevice("camera", device);
  }

  selectMicrophone(device: MediaDevice): void {
    this.selectDevice("microphone", device);
  }

  selectScreen(screen: Screen | undefined): void {
    this.deps.selection.screen = screen;
    this.showCameraOnScreen();
  }

  private selectDevice(kind: DeviceKind, { deviceId }: MediaDevice): void {
    const { choices, devices } = this.deps;
    const device = devices[`${kind}s`].find((listed) => listed.deviceId === deviceId) ?? NONE[kind];
    this.switchTo(kind, device);
    choices.set(`${kind}_id`, device.deviceId);
  }

  private switchTo(kind: DeviceKind, device: MediaDevice): void {
    const { channel, selection } = this.deps;
    selection[kind] = device;
    if (device === NO_CAMERA_DEVICE) channel.sendCameraOff();
    else if (kind === "camera") this.showCameraOnScreen();
  }

  private showCameraOnScreen(): void {
    const { camera, screen } = this.deps.selection;
    if (camera !== NO_CAMERA_DEVICE && screen)
      this.deps.channel.sendCameraChange(camera.deviceId, screen.displayId);
  }

  /**
   * Makes the first choice when the devices have been listed, and later switches off a device that is unplugged.
   * That one stays the remembered choice, for the next studio to look for. One that is plugged in is never
   * switched on unasked.
   */
  private followDevices(kind: DeviceKind): void {
    const { choices, devices, selection } = this.deps;
    const none = NONE[kind];
    let isFirstList = true;

    reaction(
      () => devices[`${kind}s`],
      (listed) => {
        if (isFirstList) {
          isFirstList = false;
          // Read only now, since the user can turn a device down before any is listed.
          const preferredId = choices.get(`${kind}_id`) ?? "default";
          if (preferredId === none.deviceId) return;
          const first = listed.find(({ deviceId }) => deviceId === preferredId) ?? listed[0];
          if (first) this.selectDevice(kind, first);
        } else if (selection[kind] !== none && !listed.includes(selection[kind])) {
          this.switchTo(kind, none);
        }
      },
    );
  }

  private followScreens(): void {
    const { errorService, recordingControls } = this.deps;
    const report = (error: unknown) =>
      errorService.errorException(error, "Failed to connect to screen stream");
    try {
      // The page has nothing to say on this channel, but keeps it open by not ending its side.
      recordingControls
        .connectScreen({}, NEVER)
        .subscribe({ next: (event) => this.onScreenEvent(event), error: report });
    } catch (error) {
      report(error);
    }
  }

  private onScreenEvent(event: ScreenMediaEvent): void {
    const { screenStore, selection } = this.deps;
    switch (event.type) {
      case "SCREEN_MEDIA_ADDED": {
        const { id, displayId, name } = event.screenSource;
        screenStore.add({ id, displayId: Number(displayId), name });
        break;
      }
      case "SCREEN_MEDIA_REMOVED":
        screenStore.remove(event.displayId);
        break;
      default:
        throw new UnhandledCaseError(event);
    }
    const { screens } = screenStore;
    if (!selection.screen || !screens.includes(selection.screen)) this.selectScreen(screens[0]);
  }
}
