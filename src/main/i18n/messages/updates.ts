import { defineMessages } from "#services/i18n/define_messages.ts";

/** The prompt of the automatic updater. */
export const UpdateDialogMessages = defineMessages({
  dialogCaption: ["+DgGHQ", "Update to the latest version of Pelko’s app."],
  optionalUpdateDescription: [
    "AFk3bQ",
    "New updates, bug fixes, and improvements have been made to your Pelko app. To get the most out of Pelko’s app please update the app now.",
  ],
  forceUpdateDescription: ["lW470w", "To get the most out of Pelko please update the app now"],
  updatePelkoLabel: ["64e4SA", "Update Pelko"],
  skipForNowLabel: ["S5JSww", "Skip for now"],
});

/** For installations that cannot update themselves. */
export const ManualUpdateDialogMessages = defineMessages({
  dialogCaption: ["MdyGmg", "Update required"],
  macAppStoreDialogDescription: [
    "8GyAQw",
    "This version of the Pelko app is no longer supported on your device.",
  ],
  okLabel: ["3AMnJg", "Ok"],
  windowsEnterpriseDialogDescription: [
    "dHV0Sw",
    "This version of the Pelko app is no longer supported on your device. Please contact your IT administrator to get the latest update installed.",
  ],
  updateNowLabel: ["jYzC7Q", "Update now"],
});
