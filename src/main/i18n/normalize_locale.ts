/** Languages whose usual region cannot be guessed from their code. */
const USUAL_LOCALES = new Map([
  ["pa", "pa-IN"],
  ["zh", "zh-CN"],
  ["ja", "ja-JP"],
]);

export function getBaseLanguage(locale: string): string {
  return locale.replace(/-.*/s, "");
}

/** The closest of the provided locales, or the locale itself where none shares its language. */
export function normalizeLocale(locale: string, provided: ReadonlyMap<string, unknown>): string {
  const language = getBaseLanguage(locale);
  const ifProvided = (tag: string) => (provided.has(tag) ? tag : undefined);
  return (
    ifProvided(locale) ??
    ifProvided(language) ??
    USUAL_LOCALES.get(language) ??
    ifProvided(`${language}-${language.toUpperCase()}`) ??
    provided.keys().find((tag) => tag.startsWith(`${language}-`)) ??
    locale
  );
}
