/*
 * Defines the texts of two dialogs about network diagnostics: a warning that asks for consent
 * before data is collected, and a progress message with its own buttons.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

/**
 * The progress is formatted as a percentage, which multiplies by 100: 0.42 reads "42%", while 42
 * would read "4,200%". Pass the fraction.
 */
export const NetworkDiagnosticsMessages = defineMessages({
  warningDialogQuestion: ["lXE+oQ", "Run network diagnostics..."],
  warningDialogTitle: ["chXQxA", "Network Diagnostics"],
  warningDialogDescription: [
    "8dY2xQ",
    "This will generate debugging data on your device for Pelko support and troubleshooting purposes. This may contain private information, so only provide this to Pelko support if requested.",
  ],
  warningDialogCancelButtonLabel: ["9I35Xw", "Cancel"],
  warningDialogConfirmButtonLabel: ["LOIYkQ", "Save"],
  /** Takes the progress, from 0 to 1. */
  progressDialogMsg: ["9uz4Ag", "Network diagnostics collection in progress ({0, number, percent})"],
  progressDialogTitle: ["+GmWeg", "Running network diagnostics..."],
  progressDescription: [
    "khfrvQ",
    "Depending on your network connection, this may take up to 2-3 minutes.\nClick OK to check for progress",
  ],
  progressDialogCancelButtonLabel: ["6wf04w", "Cancel"],
  progressDialogConfirmButtonLabel: ["4VUQWw", "OK"],
});
