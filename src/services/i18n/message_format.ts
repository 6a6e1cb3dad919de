import { IntlMessageFormat } from "intl-messageformat";
import { isRtl, PSEUDO_LOCALE, SOURCE_LOCALE } from "./locales.ts";

/** Named styles for date arguments, as in "{0, date, mediumNoYear}". */
const DATE_PRESETS = {
  weekday: { weekday: "long" },
  mediumNoYear: { month: "short", day: "numeric" },
  mediumNoYearUTC: { month: "short", day: "numeric", timeZone: "UTC" },
  monthUTC: { month: "long", timeZone: "UTC" },
  shortMonthUTC: { month: "short", timeZone: "UTC" },
  monthYear: { month: "long", year: "numeric" },
  monthYearUTC: { month: "long", year: "numeric", timeZone: "UTC" },
  longNoYear: { month: "long", day: "numeric" },
  longUTC: { month: "long", day: "numeric", year: "numeric", timeZone: "UTC" },
} satisfies Record<string, Intl.DateTimeFormatOptions>;

/** Compiles an ICU pattern. Markup in it stays text, for the caller to render. */
export function createMessageFormat(message: string, locale: string): IntlMessageFormat {
  const mapped = toFormattingLocale(locale);
  const usable = isResolvable(mapped) ? mapped : IntlMessageFormat.defaultLocale;
  return new IntlMessageFormat(message, usable, { date: DATE_PRESETS }, { ignoreTag: true });
}

/** Right-to-left locales keep Latin digits and the Gregorian calendar. */
function toFormattingLocale(locale: string): string {
  if (locale === PSEUDO_LOCALE) return SOURCE_LOCALE;
  if (locale === "ar-SA") return `${locale}-u-nu-latn-ca-gregory`;
  return isRtl(locale) ? `${locale}-u-nu-latn` : locale;
}

function isResolvable(locale: string): boolean {
  try {
    IntlMessageFormat.resolveLocale(locale);
    return true;
  } catch {
    // Some of our tags, "en-Hip" for one, are not well-formed BCP 47.
    return false;
  }
}
