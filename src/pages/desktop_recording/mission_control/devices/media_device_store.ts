import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { stopLiveTracks } from "../../media/device_streams.ts";
import type { MediaDevice } from "./media_device.ts";

/** The machine's cameras and microphones. Every refresh makes new lists, even where nothing has changed. */
export class MediaDeviceStore {
  cameras: readonly MediaDevice[] = [];
  microphones: readonly MediaDevice[] = [];
  /** Whether the lists are known, even if to be empty. */
  isListed = false;

  constructor() {
    makeObservable<MediaDeviceStore, "setDevices">(this, {
      cameras: observableRef,
      isListed: observableRef,
      microphones: observableRef,
      setDevices: action,
    });
  }

  /** Fills the lists, and keeps them current for as long as the page lives. Without access they stay empty. */
  async setup(): Promise<void> {
    const hasAccess = (await isAccessGranted()) || (await requestAccess());
    if (!hasAccess) {
      this.setDevices([]);
      return;
    }
    navigator.mediaDevices.addEventListener("devicechange", () => void this.refresh());
    await this.refresh();
  }

  private async refresh(): Promise<void> {
    // Devices that cannot be listed cannot be used either.
    this.setDevices(await navigator.mediaDevices.enumerateDevices().catch(() => []));
  }

  private setDevices(devices: readonly MediaDeviceInfo[]): void {
    this.isListed = true;
    this.cameras = recordsOf(devices, "videoinput", this.cameras);
    this.microphones = recordsOf(devices, "audioinput", this.microphones);
  }
}

/** A device that stays keeps its record, and so stays the chosen one. */
function recordsOf(
  devices: readonly MediaDeviceInfo[],
  kind: MediaDeviceKind,
  known: readonly MediaDevice[],
): MediaDevice[] {
  return devices
    .filter((device) => device.kind === kind)
    .map(
      ({ deviceId, label }) => known.find((device) => device.deviceId === deviceId) ?? { deviceId, label },
    );
}

async function isAccessGranted(): Promise<boolean> {
  const { permissions } = navigator;
  return Promise.all([permissions.query({ name: "camera" }), permissions.query({ name: "microphone" })]).then(
    (statuses) => statuses.every(({ state }) => state === "granted"),
    () => false,
  );
}

/** Devices have no names or ids until they have been opened once. */
function requestAccess(): Promise<boolean> {
  return navigator.mediaDevices.getUserMedia({ video: true, audio: true }).then(
    (stream) => {
      stopLiveTracks(stream);
      return true;
    },
    () => false,
  );
}
