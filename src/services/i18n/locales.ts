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

/**
 * What to give `Intl` and the `toLocale…` methods for one of our locales. Right-to-left locales keep Latin digits
 * and the Gregorian calendar. Nothing, for a tag that they would refuse, stands for the system's locale.
 */
export function toIntlLocale(locale: string): string | undefined {
  if (locale === PSEUDO_LOCALE) return SOURCE_LOCALE;
  if (locale === "ar-SA") return `${locale}-u-nu-latn-ca-gregory`;
  if (isRtl(locale)) return `${locale}-u-nu-latn`;
  return isWellFormed(locale) ? locale : undefined;
}

function isWellFormed(locale: string): boolean {
  try {
    Intl.getCanonicalLocales(locale);
    return true;
  } catch {
    // Some of our tags, "en-Hip" for one, are not BCP 47.
    return false;
  }
}
