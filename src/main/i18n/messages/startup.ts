/*
 * Defines the texts for moving the application into place, for asking the user's region, and for
 * the log line that follows the loading of translations. Most entries pair an id with English
 * text, but the two about a failed move are plain strings and have no id.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

/** The macOS dialogs that move the application into the Applications folder. */
export const MoveToApplicationsMessages = defineMessages({
  moveApplicationConfirmationDialogMainMessage: ["XF/LWg", "Running outside of the Applications folder"],
  moveApplicationConfirmationDialogDetailMessage: [
    "3xglRw",
    "Pelko must be located within the Applications folder to start. Would you like to move Pelko to the Applications folder?",
  ],
  moveButtonLabel: ["fNcMqg", "Move"],
  cancelButtonLabel: ["5r86BQ", "Cancel"],
  moveOperationConflictDialogMainMessage: ["8fVoiw", "Move conflict."],
  moveExistsConflictDialogDetailMessage: [
    "ALeBxg",
    "An item named “Pelko” already exists in this location. Do you want to replace it with the one you’re moving?",
  ],
  existsAndRunningConflictDialogDetailMessage: [
    "dFWYRg",
    "An item named “Pelko” already exists in this location and is currently running. Please quit the app and try again.",
  ],
  moveFailedDialogMainMessage: "Pelko couldn’t be moved to the Applications folder",
  moveFailedDialogDetailMessage:
    "Please drag Pelko into the Applications folder yourself, and open it from there.",
  replaceButtonLabel: ["S8HXCQ", "Replace"],
  stopButtonLabel: ["kTY+gA", "Stop"],
  okButtonLabel: ["pspZTQ", "OK"],
});

/**
 * The detail text asks for the region where an existing account was created, and for the present
 * one only if the account is new. Keep that distinction when rewording, because the answer decides
 * where the account is looked for.
 */
export const RegionConfirmationMessages = defineMessages({
  regionConfirmationDialogMessage: ["M8+8dQ", "Set your location"],
  regionConfirmationDialogDetailedMessage: [
    "rw2tlQ",
    "We just need to confirm your closest location so we know where to store (or retrieve) your account from. If you already have an account, please choose the location you were in when creating it. If you’re still setting one up, please choose the location you’re in now.",
  ],
  regionConfirmationDialogChinaRegionButtonLabel: ["Rfd18Q", "China"],
  regionConfirmationDialogGlobalRegionButtonLabel: ["yzLiIg", "Somewhere else"],
});

/**
 * Used by `loadTranslations`, which logs it once the new bundles are in place.
 */
export const TranslationMessages = defineMessages({
  translationLoadedLog: ["nJZSgg", "Translation loaded."],
});
