import { defineMessages } from "#services/i18n/define_messages.ts";

/** Those with an id share their translations with the native update dialog. */
export const UpdateMessages = defineMessages({
  updateApp: "Update App",
  title: ["+DgGHQ", "Update to the latest version of Pelko’s app."],
  optionalDescription: [
    "AFk3bQ",
    "New updates, bug fixes, and improvements have been made to your Pelko app. To get the most out of Pelko’s app please update the app now.",
  ],
  requiredDescription: ["lW470w", "To get the most out of Pelko please update the app now"],
  install: ["64e4SA", "Update Pelko"],
  skip: ["S5JSww", "Skip for now"],
});
