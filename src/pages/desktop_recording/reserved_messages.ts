import { defineMessages } from "#services/i18n/define_messages.ts";

/** In this page's catalog, though no view shows them. */
export const ReservedMessages = defineMessages({
  cameraDisconnected: "Camera disconnected",
  cameraLost: "We couldn’t detect your camera. You can save your recording now or discard it.",
  microphoneDisconnected: "Microphone disconnected",
  more: "More",
  selectWindow: "Select window to share",
  years: "{0, plural, one {#y} other {#y}}",
});
