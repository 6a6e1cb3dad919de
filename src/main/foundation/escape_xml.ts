import { escapeHtml } from "#services/i18n/escape_html.ts";

/** XML has no way to write these, not even by reference. */
const NOT_XML = /[^\t\n\r\u{20}-\u{d7ff}\u{e000}-\u{fffd}\u{10000}-\u{10ffff}]/gu;

/** Makes any text fit to stand between XML tags. Quotes stay as they are. */
export function escapeXml(text: string): string {
  return escapeHtml(text.replaceAll(NOT_XML, ""));
}
