import { defineMessages } from "#services/i18n/define_messages.ts";

/** In the catalogs of the pages that have lists and choosers, though none shows them. */
export const ReservedListMessages = defineMessages({
  collapse: "Collapse “{0}”",
  expand: "Expand “{0}”",
  dismiss: ["LW7DHQ", "Dismiss"],
  done: "Done",
  selectAll: ["9im6ug", "Select all"],
});
