/*
 * Checks which language items the spell check submenu offers, and in which order, against a
 * stubbed session.
 */
import { expect, it } from "vitest";
import { EditSubMenu } from "./edit_submenu.ts";

it("names the spell checker's languages, with one item for each name", () => {
  const menu = new EditSubMenu({
    enableSpellCheckLanguageSelector: true,
    isWindows: true,
    session: {
      availableSpellCheckerLanguages: ["en", "en-GB", "fr", "xx", "da", "en-US"],
      getSpellCheckerLanguages: () => ["en-US"],
      isSpellCheckerEnabled: () => false,
      setSpellCheckerEnabled() {},
      setSpellCheckerLanguages() {},
    },
  });

  // Six codes give four items: "xx" has no name, and "en" and "en-US" share one. "en" fixes its
  // place at the top, while "en-US" supplies the code, hence the check mark.
  expect([menu.buildTemplateWith().submenu].flat().at(-1)).toMatchObject({
    label: "Spell check",
    submenu: [
      { label: "Check spelling", checked: false },
      { type: "separator" },
      { label: "English (US)", checked: true },
      { label: "English (United Kingdom)", checked: false },
      { label: "Français (France)" },
      { label: "Dansk" },
    ],
  });
});
