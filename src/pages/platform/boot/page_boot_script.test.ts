/*
 * Tries the choice of a locale on queries that are empty, repeated, encoded or unknown.
 */
import { expect, test } from "vitest";
import { choosePageLocale } from "./page_boot_script.ts";

const locales = Object.fromEntries(
  ["en", "en-GB", "fr-FR", "pt-BR"].map((locale) => [locale, { css: [], js: [] }]),
);

// Nothing is decoded, so "en%2DGB" ends at the percent sign and gives "en".
test.each([
  ["", "default"],
  ["?locale=en%2DGB", "en"],
  ["?locale=&locale=fr-FR", "fr-FR"],
  ["?a=1&locale=pt-BR&locale=fr-FR", "pt-BR"],
  ["?xlocale=fr-FR", "default"],
  ["?locale=en-US", "default"],
  ["?locale=constructor", "default"],
])("the query '%s' chooses %s", (query, locale) => {
  expect(choosePageLocale(query, "default", locales)).toBe(locale);
});
