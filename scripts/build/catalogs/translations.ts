import { readdirSync, readFileSync } from "node:fs";
import { basename, join } from "node:path";
import { createMessageFormat } from "#services/i18n/message_format.ts";
import type { MessageTable } from "#services/i18n/registry.ts";
import { ROOT } from "../common.ts";

export const CATALOGS = join(ROOT, "catalogs");

/** Every supported locale, with the texts that have been translated for it. */
export type Translations = ReadonlyMap<string, MessageTable>;

/** The listed locales, and any other for which `folder` has a file. */
export function readTranslations(folder = CATALOGS): Translations {
  const listed = readFileSync(join(CATALOGS, "locales.txt"), "utf8").trim().split(/\s+/);
  const translations = new Map<string, MessageTable>(listed.map((locale) => [locale, {}]));
  for (const file of readdirSync(folder).filter((name) => name.endsWith(".json"))) {
    const locale = basename(file, ".json");
    const table: MessageTable = JSON.parse(readFileSync(join(folder, file), "utf8"));
    checkPatterns(table, locale);
    translations.set(locale, table);
  }
  return translations;
}

/** A stray brace should stop the build, not the menu that shows the text. */
function checkPatterns(table: MessageTable, locale: string): void {
  for (const [id, text] of Object.entries(table)) {
    try {
      createMessageFormat(text, locale);
    } catch (cause) {
      throw new Error(`${locale}.json: the text of ${id} is no valid ICU pattern`, { cause });
    }
  }
}
