import { defineMessages } from "#services/i18n/define_messages.ts";

export const RecordingMessages = defineMessages({
  /** Takes the date and time as text. */
  designTitle: ["qhNfCw", "Screen Recording - {0}"],
  recordingFilename: ["pMAG1w", "Screen Recording - {0}"],
});
