import { escapeHtml } from "#services/i18n/escape_html.ts";

/** Makes a text safe between an attribute's quotes, of either kind. */
export function encodeHtmlAttribute(text: string): string {
  return escapeHtml(text).replaceAll('"', "&quot;").replaceAll("'", "&#x27;");
}
