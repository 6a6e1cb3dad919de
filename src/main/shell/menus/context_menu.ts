/*
 * Turns what a right-click reports into a menu template: emoji first, then spelling, then editing.
 * Any of these groups may be empty, but the separators between them are added regardless, so a
 * menu without commands is not an empty array and has to be recognised with `isMenuEmpty`. The
 * click handlers keep the page they were built for and act on that one.
 */
import type { App, ContextMenuParams, EditFlags, Session, WebContents } from "electron";
import { SpellCheckMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import { MenuItemSeparator, type MenuItemTemplate } from "./menu_items.ts";

type Page = Pick<WebContents, "replaceMisspelling"> & {
  session: Pick<Session, "addWordToSpellCheckerDictionary">;
};
type Click = Pick<ContextMenuParams, "dictionarySuggestions" | "isEditable" | "misspelledWord"> & {
  editFlags: Partial<EditFlags>;
};
/**
 * The role lets Electron carry out the command and name it; the flag tells whether the page allows
 * it at the moment.
 */
type EditCommand = readonly [role: MenuItemTemplate["role"], isPossible: keyof EditFlags];

const MAX_SUGGESTIONS = 4;
const HISTORY_COMMANDS: readonly EditCommand[] = [
  ["redo", "canRedo"],
  ["undo", "canUndo"],
];
const SELECTION_COMMANDS: readonly EditCommand[] = [
  ["cut", "canCut"],
  ["copy", "canCopy"],
  ["paste", "canPaste"],
  ["pasteAndMatchStyle", "canPaste"],
  ["delete", "canDelete"],
  ["selectAll", "canSelectAll"],
];

/** The menu of a right-click in a page. The shell drops separators that have nothing to separate. */
export function buildContextMenuTemplate(
  app: Pick<App, "isEmojiPanelSupported" | "showEmojiPanel">,
  page: Page,
  click: Click,
): MenuItemTemplate[] {
  const emoji = { label: Messages.emojiPanelMenuItemLabel(), click: () => app.showEmojiPanel() };
  return [
    ...(click.isEditable && app.isEmojiPanelSupported() ? [emoji] : []),
    MenuItemSeparator,
    ...buildSpellingItems(page, click),
    MenuItemSeparator,
    ...(click.isEditable ? buildEditingItems(click) : []),
  ];
}

function buildSpellingItems(
  page: Page,
  { dictionarySuggestions, misspelledWord }: Click,
): MenuItemTemplate[] {
  // Keeps the order of the dictionary and cuts off the end: of five suggestions the fifth is
  // dropped.
  const suggestions = dictionarySuggestions
    .slice(0, MAX_SUGGESTIONS)
    .map((word) => ({ label: word, click: () => page.replaceMisspelling(word) }));
  // Without a misspelled word there is nothing to add to the dictionary.
  if (!misspelledWord) return suggestions;

  const addToDictionary = {
    label: Messages.addToPersonalDictionaryMenuItemLabel(),
    click: () => page.session.addWordToSpellCheckerDictionary(misspelledWord),
  };
  return [addToDictionary, MenuItemSeparator, ...suggestions];
}

function buildEditingItems({ editFlags }: Click): MenuItemTemplate[] {
  // Impossible commands are left out instead of disabled. The flags are partial, and a missing one
  // counts as not possible.
  const possible = (commands: readonly EditCommand[]) =>
    commands.filter(([, isPossible]) => editFlags[isPossible]).map(([role]) => ({ role }));
  return [...possible(HISTORY_COMMANDS), MenuItemSeparator, ...possible(SELECTION_COMMANDS)];
}
