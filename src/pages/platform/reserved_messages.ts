import { defineMessages } from "#services/i18n/define_messages.ts";

/** In the catalog of every page, though none shows them. Those with an id belong to the kit's input decorations. */
export const ReservedMessages = defineMessages({
  charactersUsed: ["n89B7A", "{0, number} out of {1, number} characters used"],
  wordsUsed: ["pBrsaw", "{0, number} out of {1, number} words used"],
  copy: ["URnvFw", "Copy"],
  copied: ["eD7PPw", "Copied!"],
  show: ["DA8d4w", "Show"],
  hide: ["TxrGbw", "Hide"],
  clear: ["nTW0FQ", "Clear"],
  goBack: "Go back",
});
