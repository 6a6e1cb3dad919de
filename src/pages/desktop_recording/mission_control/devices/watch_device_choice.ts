import { reaction } from "mobx";
import type { MediaDevice } from "./media_device.ts";

interface DeviceChoice {
  /** Stands for no device at all. */
  none: MediaDevice;
  rememberedId: string | undefined;
  getDevices(): readonly MediaDevice[];
  getChosen(): MediaDevice;
  choose(device: MediaDevice): void;
}

/**
 * Makes the first choice when the devices have been listed, and later gives up a device that is unplugged.
 * One that is plugged in is never switched on unasked.
 */
export function watchDeviceChoice({ none, rememberedId, getDevices, getChosen, choose }: DeviceChoice): void {
  let preferredId: string | undefined = rememberedId ?? "default";

  reaction(getDevices, (devices) => {
    if (preferredId === undefined) {
      if (getChosen() !== none && !devices.includes(getChosen())) choose(none);
    } else if (preferredId !== none.deviceId) {
      const first = devices.find(({ deviceId }) => deviceId === preferredId) ?? devices[0];
      if (first) choose(first);
    }
    preferredId = undefined;
  });
}
