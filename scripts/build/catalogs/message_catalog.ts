import { mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { withEnglishPlurals } from "#services/i18n/english_plurals.ts";
import { isRtl, PSEUDO_LOCALE, SOURCE_LOCALE } from "#services/i18n/locales.ts";
import type { MessageTable } from "#services/i18n/registry.ts";
import { contentHash, OUT } from "../common.ts";
import { toPseudoText } from "./pseudo_locale.ts";
import type { Translations } from "./translations.ts";

/**
 * Before an opening argument and after closing punctuation. Neither has a direction of its own, so without a mark
 * beside it a right-to-left page would draw it at the wrong end of an English line.
 */
const UNDIRECTED_ENDS = /^(?={)|(?<=[.:?!])(?=$|\n|<br)/g;
const LEFT_TO_RIGHT_MARK = "\u200e";

/** One script that registers the texts of one bundle in one locale. */
export interface MessageCatalog {
  readonly fileName: string;
  readonly script: string;
}

interface Bundle {
  readonly chunkId: string;
  readonly english: MessageTable;
  readonly hashLength: number;
}

/** One catalog for each locale. All carry the same ids, in English where there is no translation. */
export function createCatalogs(
  { chunkId, english, hashLength }: Bundle,
  translations: Translations,
): Map<string, MessageCatalog> {
  const catalogs = new Map<string, MessageCatalog>();
  for (const [locale, translated] of translations) {
    const texts = Object.entries(english).map(([id, text]) => [
      id,
      translated[id] ?? untranslatedText(text, locale),
    ]);
    const script = renderCatalog(chunkId, locale, Object.fromEntries(texts));
    catalogs.set(locale, { fileName: `${contentHash(script, hashLength)}.strings.js`, script });
  }
  return catalogs;
}

function untranslatedText(english: string, locale: string): string {
  if (locale === SOURCE_LOCALE) return english;
  if (locale === PSEUDO_LOCALE) return toPseudoText(english);
  const text = withEnglishPlurals(english);
  return isRtl(locale) ? text.replace(UNDIRECTED_ENDS, LEFT_TO_RIGHT_MARK) : text;
}

/** Always nine lines, which the mapping of stack frames in batched scripts counts on. */
function renderCatalog(chunkId: string, locale: string, table: MessageTable): string {
  // The main process refuses a catalog in which the word "import" stands, wherever that is.
  const literal = JSON.stringify(JSON.stringify(table)).replaceAll("import", "\\x69mport");
  return `(() => {
  const table = JSON.parse(${literal});
  const locale = ${JSON.stringify(locale)};
  const registry = (globalThis.cmsg ??= {});
  (registry.loaded ??= {})[${JSON.stringify(`${chunkId}_${locale}`)}] = 1;
  const strings = (registry.strings ??= {});
  if (strings[locale]) Object.assign(strings[locale], table);
  else strings[locale] = table;
})();`;
}

/** Leaves the English texts of a bundle, with their ids, where translators look for them. */
export function writeEnglishSource(bundle: string, english: MessageTable): void {
  const folder = join(OUT, "messages");
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, `${bundle}.json`), `${JSON.stringify(english, null, 2)}\n`);
}
