/*
 * Defines the bar's texts, each entry pairing a key with its English wording. An entry is called
 * to get its text, as the no-device records do whenever their label is read.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const MissionControlMessages = defineMessages({
  record: ["QT1qOg", "Record"],
  close: ["dOj3jg", "Close"],
  cancelRecording: ["PGAtEg", "Cancel recording"],
  pause: ["DVLMpg", "Pause"],
  resume: ["tLPPdA", "Resume"],
  finish: ["DkPXOg", "Finish"],
  camera: ["e06kVg", "Camera"],
  availableCameras: ["xmTVWQ", "Available cameras"],
  noCamera: ["h04dlA", "No camera"],
  microphone: ["rwRpxw", "Microphone"],
  availableMicrophones: ["zSVpgQ", "Available microphones"],
  noMicrophone: ["S+Kn2Q", "No microphone"],
  screen: ["K0nCAA", "Screen"],
  selectScreen: ["aLz5Ag", "Select screen to share"],
});
