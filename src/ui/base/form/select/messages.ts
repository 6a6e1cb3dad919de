/*
 * Holds the translatable texts for a select's trigger, search field and empty list; `noResults`
 * puts the query in place of `{0}`.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const SelectMessages = defineMessages({
  placeholder: ["dKQxwg", "Select an option"],
  nothingSelected: ["d2lFtQ", "No options selected"],
  unavailable: ["WKZ41A", "Selection unavailable"],
  search: ["4WSBDw", "Search options"],
  noOptions: ["a8/eEQ", "No options available"],
  noResults: ["I1Bdwg", "No results for ‘{0}’"],
  tryAnotherTerm: ["0ezA2g", "Try another term"],
});
