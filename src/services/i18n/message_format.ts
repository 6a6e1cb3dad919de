import { IntlMessageFormat } from "intl-messageformat";
import { toIntlLocale } from "./locales.ts";

// For one locale this gives what the library's own resolver does. That one first asks the platform which locales it
// knows, which takes ten times as long as the rest of a process's first text.
IntlMessageFormat.resolveLocale = (locale) => new Intl.Locale(locale.toString());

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
  return new IntlMessageFormat(message, toIntlLocale(locale), { date: DATE_PRESETS }, { ignoreTag: true });
}
