/*
 * Builds the Edit menu, whose editing commands are Electron roles and whose last item controls the
 * session's spell checker. That item is a plain checkbox or, with the language selector enabled, a
 * submenu with the checkbox and the languages that have a display name. The session holds all the
 * state: check marks are read from it at the build, and clicks read it again before they write to
 * it.
 */
import type { Session } from "electron";
import { LOCALE_DISPLAY_NAMES } from "#main/i18n/locale_display_names.ts";
import { AppMenuMessages, EditMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import { toAcceleratorString, withCommand, withControl, withShift } from "#main/tabs/actions/accelerators.ts";
import type { SubMenu } from "../app_menu.ts";
import { MenuItemSeparator, type MenuItemTemplate } from "../menu_items.ts";

export class EditSubMenu implements SubMenu {
  constructor(
    private readonly deps: {
      /** macOS detects the language by itself. */
      enableSpellCheckLanguageSelector: boolean;
      isWindows: boolean;
      session: Pick<
        Session,
        | "availableSpellCheckerLanguages"
        | "getSpellCheckerLanguages"
        | "isSpellCheckerEnabled"
        | "setSpellCheckerEnabled"
        | "setSpellCheckerLanguages"
      >;
    },
  ) {}

  buildTemplateWith(): MenuItemTemplate {
    // Serves the shortcut for pasting without style: Control+Shift+V on Windows, Command+Shift+V
    // elsewhere.
    const withPrimary = this.deps.isWindows ? withControl : withCommand;
    return {
      label: AppMenuMessages.editMenuTitle(),
      submenu: [
        { label: Messages.undoMenuItemLabel(), role: "undo" },
        { label: Messages.redoMenuItemLabel(), role: "redo" },
        MenuItemSeparator,
        { label: Messages.cutMenuItemLabel(), role: "cut" },
        { label: Messages.copyMenuItemLabel(), role: "copy" },
        { label: Messages.pasteMenuItemLabel(), role: "paste" },
        {
          label: Messages.pasteAndMatchStyleMenuItemLabel(),
          role: "pasteAndMatchStyle",
          accelerator: toAcceleratorString(withPrimary(withShift("v"))),
        },
        { label: Messages.deleteMenuItemLabel(), role: "delete" },
        { label: Messages.selectAllMenuItemLabel(), role: "selectAll" },
        MenuItemSeparator,
        this.buildSpellCheckItem(),
      ],
    };
  }

  private buildSpellCheckItem(): MenuItemTemplate {
    const { enableSpellCheckLanguageSelector, session } = this.deps;
    const checkSpelling: MenuItemTemplate = {
      label: Messages.checkSpellingMenuItemLabel(),
      type: "checkbox",
      checked: session.isSpellCheckerEnabled(),
      // Asks the session again instead of reusing `checked`, which may be out of date by the time
      // of the click.
      click: () => session.setSpellCheckerEnabled(!session.isSpellCheckerEnabled()),
    };
    if (!enableSpellCheckLanguageSelector) return checkSpelling;
    return {
      label: Messages.spellCheckMenuItemLabel(),
      submenu: [checkSpelling, MenuItemSeparator, ...this.buildLanguageItems()],
    };
  }

  private buildLanguageItems(): MenuItemTemplate[] {
    const { session } = this.deps;
    // Of several codes with one name, the last is used.
    const codeByName = new Map<string, string>();
    for (const code of session.availableSpellCheckerLanguages) {
      const name = findDisplayName(code);
      // Codes without a name get no item. Overwriting an entry of a Map keeps its first position,
      // so a later code changes what the item toggles but not where it stands.
      if (name) codeByName.set(name, code);
    }

    const languages = session.getSpellCheckerLanguages();
    return [...codeByName].map(([label, code]) => ({
      label,
      type: "checkbox",
      checked: languages.includes(code),
      click: () => this.toggleLanguage(code),
    }));
  }

  /**
   * Starts from the session's present list, so that languages switched on since the build are
   * kept. With ["en-US"] set, toggling "fr" gives ["en-US", "fr"], and toggling it again gives
   * ["en-US"].
   */
  private toggleLanguage(code: string): void {
    const { session } = this.deps;
    const languages = session.getSpellCheckerLanguages();
    session.setSpellCheckerLanguages(
      languages.includes(code) ? languages.filter((other) => other !== code) : [...languages, code],
    );
  }
}

/** The spell checker's codes are not quite ours: its "de" is our "de-DE", and its "da" our "da-DK". */
function findDisplayName(code: string): string | undefined {
  // "en-GB" gives "en", and a code without a hyphen gives itself.
  const [language = code] = code.split("-");
  // The exact code wins, then the bare language, then the language doubled as its region. Only a
  // bare code goes on to the first locale with its prefix: "da" misses as "da" and "da-DA", then
  // finds "da-DK". A regional code that misses all three stays nameless, so it is not shown under
  // another region found by prefix.
  const locale =
    [code, language, `${language}-${language.toUpperCase()}`].find((key) => LOCALE_DISPLAY_NAMES.has(key)) ??
    (code === language ? LOCALE_DISPLAY_NAMES.keys().find((key) => key.startsWith(`${code}-`)) : undefined);
  return locale && LOCALE_DISPLAY_NAMES.get(locale);
}
