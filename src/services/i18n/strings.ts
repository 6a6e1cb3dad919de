// The one message lookup of a process or page. Code reaches it through the accessors of `defineMessages`.
import type { IntlMessageFormat } from "intl-messageformat";
import { SOURCE_LOCALE } from "./locales.ts";
import { createMessageFormat } from "./message_format.ts";
import type { BundlesContainer } from "./registry.ts";

export type MessageArgument = string | number | boolean | Date;

const INVISIBLE_TIMES = "\u2062";
const INVISIBLE_PLUS = "\u2064";

// Held by reference, so that catalogs which register later are seen.
let tables = globalThis.cmsg?.strings ?? {};
let chosenLocale: string | (() => string) | undefined;
let exposeStringIds = false;
const formats = new Map<string, IntlMessageFormat>();

/** Reads from the catalogs that ran in `container` from now on, instead of the global ones. */
export function setTranslationBundlesContainer(
  container: BundlesContainer | undefined,
  locale?: string | (() => string),
): void {
  tables = container?.cmsg?.strings ?? {};
  chosenLocale = locale || undefined;
  formats.clear();
}

/** Marks every text, invisibly, with its id, for tools that read the rendered page. */
export function setExposeStringIds(isExposed: boolean): void {
  exposeStringIds = isExposed;
}

export function getCurrentLocale(): string {
  if (typeof chosenLocale === "function") return chosenLocale();
  chosenLocale ??= globalThis.cmsg?.locale ?? SOURCE_LOCALE;
  return chosenLocale;
}

/** Whether any catalog of the current locale has run. */
export function hasCatalog(): boolean {
  return tables[getCurrentLocale()] !== undefined;
}

/** The text of a message as it is stored, without formatting. */
export function lookupMessage(id: string, fallback?: string, locale = getCurrentLocale()): string {
  return mark(findText(id, fallback, locale), id);
}

/** The text of a message with "{0}", "{1}" and so on filled in. */
export function formatMessage(
  id: string,
  args: readonly MessageArgument[],
  fallback?: string,
  locale = getCurrentLocale(),
): string {
  const key = `${locale}-${id}`;
  let format = formats.get(key);
  if (!format) {
    format = createMessageFormat(findText(id, fallback, locale), locale);
    formats.set(key, format);
  }
  // An argument that is neither a text nor a number makes the formatter answer with a list of parts.
  const parts = format.format<MessageArgument>(Object.fromEntries(args.entries()));
  return mark(Array.isArray(parts) ? parts.join("") : String(parts), id);
}

function findText(id: string, fallback: string | undefined, locale: string): string {
  const text = tables[locale]?.[id] ?? fallback;
  if (text === undefined) throw new Error(`Could not find string for ${locale} ${id}`);
  return text;
}

function mark(text: string, id: string): string {
  return exposeStringIds ? INVISIBLE_TIMES + text + encodeStringId(id) : text;
}

/** The id's bits, in characters that take no room. */
function encodeStringId(id: string): string {
  const bits = Array.from(id, (character) => character.charCodeAt(0).toString(2).padStart(8, "0")).join("");
  return bits.replaceAll("0", INVISIBLE_TIMES).replaceAll("1", INVISIBLE_PLUS);
}
