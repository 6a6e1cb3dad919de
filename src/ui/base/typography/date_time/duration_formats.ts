/*
 * Turns a number of seconds into text in two steps. `splitDuration` first cuts it into units and
 * drops what the format leaves out; `formatDuration` and `toIsoDuration` then word the same parts,
 * so the visible text and the machine-readable form agree on precision. Pass the same format to
 * both `splitDuration` and `formatDuration`.
 */
import { checkArgument, UnhandledCaseError } from "#base/preconditions.ts";
import { defineMessages } from "#services/i18n/define_messages.ts";

const AbbreviatedDurationMessages = defineMessages({
  weeks: "{0, plural, one {#w} other {#w}}",
  days: "{0, plural, one {#d} other {#d}}",
  hours: "{0, plural, one {#h} other {#h}}",
  minutes: "{0, plural, one {#m} other {#m}}",
  seconds: "{0, plural, one {#s} other {#s}}",
  decimalSeconds: "{0}s",
});

const VerboseDurationMessages = defineMessages({
  weeks: "{0, plural, one {# week} other {# weeks}}",
  days: "{0, plural, one {# day} other {# days}}",
  hours: "{0, plural, one {# hour} other {# hours}}",
  minutes: "{0, plural, one {# minute} other {# minutes}}",
  seconds: "{0, plural, one {# second} other {# seconds}}",
});

export type DurationFormat =
  "short" | "shortAbbreviated" | "medium" | "detailed" | "verbose" | "detailedVerbose" | "abbreviated";

export interface DurationParts {
  readonly days: number;
  readonly hours: number;
  readonly minutes: number;
  readonly seconds: number;
}

/** The formats that leave out what is small beside the largest unit. */
const COARSE_FORMATS: readonly DurationFormat[] = ["shortAbbreviated", "verbose", "detailedVerbose"];

/** Splits the seconds into units, as precisely as the format shows them. */
export function splitDuration(total: number, format: DurationFormat): DurationParts {
  // NaN fails this comparison too, so a missing number is refused along with negative ones.
  checkArgument(total >= 0, "Seconds must not be a negative number");
  // Tenths are cut, not rounded: 4.56 seconds scale to 45 tenths and give 4.5. Apart from
  // "detailed", the formats named here show them only below one minute.
  const showsTenths =
    format === "detailed" || (total < 60 && (format === "short" || format === "detailedVerbose"));
  const parts = {
    days: Math.floor(total / 86_400),
    hours: Math.floor((total % 86_400) / 3600),
    minutes: Math.floor((total % 3600) / 60),
    // Scaled first: 60.3 % 60 falls just short of 0.3.
    seconds: showsTenths ? (Math.floor(total * 10) % 600) / 10 : Math.floor(total % 60),
  };
  if (!COARSE_FORMATS.includes(format)) return parts;
  // Eight days and five hours become eight days, while exactly seven days and five hours keep the
  // hours through the next line.
  if (parts.days > 7) return { ...parts, hours: 0, minutes: 0, seconds: 0 };
  if (parts.days > 0) return { ...parts, minutes: 0, seconds: 0 };
  return parts.hours > 0 ? { ...parts, seconds: 0 } : parts;
}

/** The ISO 8601 form, as in "PT1H2M5S". */
export function toIsoDuration({ days, hours, minutes, seconds }: DurationParts): string {
  const part = (amount: number, unit: string) => (amount === 0 ? "" : `${amount}${unit}`);
  const time = part(hours, "H") + part(minutes, "M") + part(seconds, "S");
  // ISO 8601 needs at least one unit, hence "P0S" for zero, and allows a "T" only when a time part
  // follows it.
  if (time === "") return days === 0 ? "P0S" : `P${days}D`;
  return `P${part(days, "D")}T${time}`;
}

export function formatDuration(parts: DurationParts, format: DurationFormat): string {
  switch (format) {
    case "medium":
      return clockText(parts);
    case "short":
    case "detailed":
      if (parts.days || parts.hours || parts.minutes) return clockText(parts);
      return AbbreviatedDurationMessages.decimalSeconds(parts.seconds.toFixed(1));
    case "abbreviated":
    case "shortAbbreviated":
      return listOfUnits(parts, AbbreviatedDurationMessages);
    case "verbose":
    case "detailedVerbose":
      return listOfUnits(parts, VerboseDurationMessages);
    default:
      throw new UnhandledCaseError(format);
  }
}

function clockText({ days, hours, minutes, seconds }: DurationParts): string {
  // Works for fractions as well: 0.3 becomes "00.3", so 60.3 seconds in the detailed format read
  // "1:00.3".
  const pad = (amount: number) => (amount < 10 ? `0${amount}` : `${amount}`);
  // The clock has no place for days, so they are folded into the hours: 86,461 seconds are one day
  // and 61 seconds, shown as "24:01:01".
  const totalHours = days * 24 + hours;
  return totalHours > 0 ? `${totalHours}:${pad(minutes)}:${pad(seconds)}` : `${minutes}:${pad(seconds)}`;
}

const UNITS = ["weeks", "days", "hours", "minutes", "seconds"] as const;

function listOfUnits(
  parts: DurationParts,
  messages: Record<(typeof UNITS)[number], (amount: number) => string>,
): string {
  // Weeks exist only in the wording. Eight days read as one week and one day here, while the ISO
  // form stays "P8D".
  const amounts = { ...parts, weeks: Math.floor(parts.days / 7), days: parts.days % 7 };
  const texts = UNITS.filter((unit) => amounts[unit] > 0).map((unit) => messages[unit](amounts[unit]));
  // Units at zero are left out, so a duration of zero would give an empty text without this
  // fallback.
  return texts.join(" ") || messages.seconds(0);
}
