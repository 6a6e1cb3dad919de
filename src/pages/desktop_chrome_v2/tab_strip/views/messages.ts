/*
 * Holds the wording that the tab strip's views use.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const TabStripMessages = defineMessages({
  closeTab: "Close tab",
  homeTab: "Home tab",
  newTab: "Create a new tab",
  untitledTab: "Untitled tab",
});
