/*
 * Holds the dialogs' translatable texts, each read by calling its key.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const DialogMessages = defineMessages({
  close: ["ezdcfw", "Close"],
  start: ["MfH6Iw", "Start of dialog"],
  previous: ["M50kBA", "Previous"],
  next: ["WMuMxg", "Next"],
});
