/*
 * Words the distance between two moments, briefly or at length. Both functions start from the same
 * direction and whole minutes given by `distance`, and part ways after the first minute: the short
 * form turns to calendar days from one hour on, the long form climbs through ever larger units.
 * The caller passes `now`, so the result doesn't depend on a hidden clock.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

const Messages = defineMessages({
  justNow: ["HW2pcg", "just now"],
  justNowAlone: ["LLo84w", "Just now"],
  inSeconds: ["/kftAw", "in a few seconds"],
  fewMinutesAgo: ["VTBjfA", "a few minutes ago"],
  inFewMinutes: ["+TNyYQ", "in a few minutes"],
  minutesAgo: ["oiJopQ", "{0, plural, one {# minute} other {# minutes}} ago"],
  inMinutes: ["h0XA1A", "in {0, plural, one {# minute} other {# minutes}}"],
  hoursAgo: ["RU0X4A", "{0, plural, one {# hour} other {# hours}} ago"],
  inHours: ["pOfQGw", "in {0, plural, one {# hour} other {# hours}}"],
  daysAgo: ["eKn6eg", "{0, plural, one {# day} other {# days}} ago"],
  inDays: ["PlO+fw", "in {0, plural, one {# day} other {# days}}"],
  monthsAgo: ["qbhwHA", "{0, plural, one {# month} other {# months}} ago"],
  inMonths: ["5g7KVA", "in {0, plural, one {# month} other {# months}}"],
  yearsAgo: ["2ygTwQ", "{0, plural, one {# year} other {# years}} ago"],
  inYears: ["C6dwGQ", "in {0, plural, one {# year} other {# years}}"],
  today: ["QH0RfQ", "{0, time, short}, today"],
  yesterday: ["Ln3Y0Q", "{0, time, short}, yesterday"],
  tomorrow: ["IoIeOw", "{0, time, short}, tomorrow"],
  thisYear: ["phDHhQ", "{0, time, short}, {0, date, mediumNoYear}"],
  otherYear: ["DN8Wbw", "{0, time, short}, {0, date, medium}"],
});

const SECOND_MS = 1000;
const MINUTE_MS = 60 * SECOND_MS;
const DAY_MS = 24 * 60 * MINUTE_MS;

/** Less than a second ahead counts as past, since two clocks never quite agree. */
function distance(time: Date, now: Date) {
  const elapsedMs = now.getTime() - time.getTime();
  // Part minutes are dropped in both directions, so 119 seconds count as one minute. A time
  // exactly one second ahead is already in the future.
  return { isPast: elapsedMs > -SECOND_MS, minutes: Math.floor(Math.abs(elapsedMs) / MINUTE_MS) };
}

function localDayNumber(date: Date): number {
  // The local calendar date is placed at midnight UTC, where days are always 24 hours long. The
  // quotient is thus a whole number, and a difference counts calendar days correctly across a
  // change to summer time.
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;
}

/** Minutes within the hour, and beyond it the time of day and the date. */
export function formatRelativeTimeShort(time: Date, now: Date): string {
  const { isPast, minutes } = distance(time, now);
  if (minutes < 1) return isPast ? Messages.justNowAlone() : Messages.inSeconds();
  if (minutes < 60) return isPast ? Messages.minutesAgo(minutes) : Messages.inMinutes(minutes);

  // Calendar days decide here, not elapsed hours: at 0:10, a time two hours ago belongs to
  // yesterday, and one 23 hours ahead is still today.
  const daysAhead = localDayNumber(time) - localDayNumber(now);
  if (daysAhead === 0) return Messages.today(time);
  if (daysAhead === -1) return Messages.yesterday(time);
  if (daysAhead === 1) return Messages.tomorrow(time);
  // Compares local calendar years, so on 3 January a date in late December is shown with its year.
  return time.getFullYear() === now.getFullYear() ? Messages.thisYear(time) : Messages.otherYear(time);
}

/** Each unit with how many of it make the next. */
const UNITS = [
  { perNext: 60, past: Messages.minutesAgo, future: Messages.inMinutes },
  { perNext: 24, past: Messages.hoursAgo, future: Messages.inHours },
  { perNext: 30, past: Messages.daysAgo, future: Messages.inDays },
  { perNext: 12, past: Messages.monthsAgo, future: Messages.inMonths },
];

/** The distance in the largest unit that fits, as in "3 days ago". */
export function formatRelativeTimeLong(time: Date, now: Date): string {
  const { isPast, minutes } = distance(time, now);
  if (minutes < 1) return isPast ? Messages.justNow() : Messages.inSeconds();
  if (minutes < 5) return isPast ? Messages.fewMinutesAgo() : Messages.inFewMinutes();

  let count = minutes;
  // Each pass either words the count or converts it to the next unit. For 45 days, 64,800 minutes
  // become 1080 hours, then 45 days, then 1 month, which is below 12 and is worded.
  for (const { perNext, past, future } of UNITS) {
    if (count < perNext) return isPast ? past(count) : future(count);
    // Months count as 30 days and years as 12 such months, so 360 days already make a year.
    count = Math.floor(count / perNext);
  }
  // Reached only with 12 months or more, so the count is at least 1.
  return isPast ? Messages.yearsAgo(count) : Messages.inYears(count);
}
