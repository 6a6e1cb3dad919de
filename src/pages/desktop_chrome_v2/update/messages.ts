import { defineMessages } from "#services/i18n/define_messages.ts";

export const UpdateMessages = defineMessages({
  updateApp: "Update App",
  title: "Update to the latest version of Pelko’s app.",
  optionalDescription:
    "New updates, bug fixes, and improvements have been made to your Pelko app. To get the most out of Pelko’s app please update the app now.",
  requiredDescription: "To get the most out of Pelko please update the app now",
  install: "Update Pelko",
  skip: "Skip for now",
});
