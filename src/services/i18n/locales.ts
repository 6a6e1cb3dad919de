/** The language in which messages are declared. */
export const SOURCE_LOCALE = "en";

/** English with accents on its letters, which shows at a glance any text that bypasses the catalogs. */
export const PSEUDO_LOCALE = "en-psaccent";

const RTL_LOCALES = new Set([
  "ar",
  "ar-AE",
  "ar-EG",
  "ar-SA",
  "fa-IR",
  "he-IL",
  "pa-PK",
  "ur-PK",
  "ckb-IQ",
  "ug-CN",
]);

/** Tags are compared whole: "he" alone is not right-to-left. */
export function isRtl(locale: string): boolean {
  return RTL_LOCALES.has(locale);
}
