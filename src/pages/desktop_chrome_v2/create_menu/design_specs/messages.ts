/*
 * Texts of the design type list, read by calling them, as in `customSize()`; `{0}` marks a place
 * to be filled in.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const DesignSpecMessages = defineMessages({
  customSize: ["j2TxUA", "Custom size"],
  suggested: "Suggested",
  untitledItem: "Untitled Item",
  noResults: "There were no results for “{0}”.",
  createCustomSize: "Create a custom size",
  loadFailed: "The list of design types could not be loaded.",
  tryAgain: "Try loading again?",
  createNewDesign: "Create new design",
});
