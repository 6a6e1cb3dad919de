/*
 * Gives the lack of a camera or microphone a device record of its own, whose label is looked up on
 * each read.
 */
import { MissionControlMessages } from "../messages.ts";

export interface MediaDevice {
  readonly deviceId: string;
  readonly label: string;
}

export const NO_CAMERA_DEVICE: MediaDevice = {
  deviceId: "no-camera",
  get label() {
    return MissionControlMessages.noCamera();
  },
};

export const NO_MICROPHONE_DEVICE: MediaDevice = {
  deviceId: "no-microphone",
  get label() {
    return MissionControlMessages.noMicrophone();
  },
};
