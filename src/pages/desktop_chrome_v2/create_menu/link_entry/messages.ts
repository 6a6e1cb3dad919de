/*
 * Texts of the link form, among them its error and the notice for demonstrations.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const LinkEntryMessages = defineMessages({
  label: "Open a design link:",
  placeholder: "Type or paste URL",
  invalidLink: "Please enter a valid design link",
  open: "Open design",
  notInDemo: "Feature not enabled for demo",
});
