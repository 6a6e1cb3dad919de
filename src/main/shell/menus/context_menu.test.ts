/*
 * Checks the right-click template as plain data, with stubs for the application and the page. The
 * first test flattens it to a string, with "|" for a separator, so that one comparison covers
 * content, order and grouping.
 */
import { expect, it } from "vitest";
import { buildContextMenuTemplate } from "./context_menu.ts";
import { isMenuEmpty } from "./menu_items.ts";

const app = { isEmojiPanelSupported: () => true, showEmojiPanel() {} };
const page = { replaceMisspelling() {}, session: { addWordToSpellCheckerDictionary: () => true } };
/**
 * Cutting, deleting and selecting all are not flagged as possible, so they must not appear.
 */
const editFlags = { canCopy: true, canPaste: true, canRedo: true, canUndo: true };

it("offers emoji, four corrections and what can be done in a text field", () => {
  // One word more than the menu takes: "tee" has to drop out.
  const dictionarySuggestions = ["the", "ten", "tea", "tech", "tee"];
  const template = buildContextMenuTemplate(app, page, {
    dictionarySuggestions,
    editFlags,
    isEditable: true,
    misspelledWord: "teh",
  });
  expect(template.map(({ label, role }) => label ?? role ?? "|").join(" ")).toBe(
    "Emoji | Add to personal dictionary | the ten tea tech | redo undo | copy paste pasteAndMatchStyle",
  );
});

it("offers nothing on plain text", () => {
  const click = { dictionarySuggestions: [], editFlags, isEditable: false, misspelledWord: "" };
  expect(isMenuEmpty(buildContextMenuTemplate(app, page, click))).toBe(true);
});
