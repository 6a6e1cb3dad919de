/*
 * Checks both wordings of a relative time against a fixed present, with rows on either side of the
 * limits between units and calendar days.
 */
import { expect, it } from "vitest";
import { formatRelativeTimeLong, formatRelativeTimeShort } from "./relative_time.ts";

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
/**
 * Ten past midnight on 15 June, local time, as months count from zero. Two hours back is therefore
 * already yesterday.
 */
const NOW = new Date(2026, 5, 15, 0, 10);
const secondsFromNow = (seconds: number) => new Date(NOW.getTime() + seconds * 1000);

it.each([
  [-59, "Just now"],
  [0.5, "Just now"],
  [1, "in a few seconds"],
  [-20 * MINUTE, "20 minutes ago"],
  [MINUTE, "in 1 minute"],
  [2 * HOUR, "2:10 AM, today"],
  [-2 * HOUR, "10:10 PM, yesterday"],
  [DAY, "12:10 AM, tomorrow"],
  [-3 * DAY, "12:10 AM, Jun 12"],
  [-365 * DAY, "12:10 AM, Jun 15, 2025"],
])("words %d seconds briefly as %s", (seconds, text) => {
  // Some locale data puts a narrow no-break space before AM and PM, so every white space is made a
  // plain one first.
  expect(formatRelativeTimeShort(secondsFromNow(seconds), NOW).replaceAll(/\s/g, " ")).toBe(text);
});

it.each([
  [0, "just now"],
  [-4 * MINUTE, "a few minutes ago"],
  [5 * MINUTE, "in 5 minutes"],
  [-HOUR, "1 hour ago"],
  [29 * DAY, "in 29 days"],
  [-45 * DAY, "1 month ago"],
  [-360 * DAY, "1 year ago"],
])("words %d seconds at length as %s", (seconds, text) => {
  expect(formatRelativeTimeLong(secondsFromNow(seconds), NOW)).toBe(text);
});
