/*
 * Renders `DurationText` to static markup and compares the whole element, so each row checks the
 * visible text and the `dateTime` value together. The third row also shows that `value` wins over
 * `seconds`.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { Flicks } from "#base/time/duration.ts";
import { DurationText, type DurationTextProps } from "./duration_text.tsx";

it.each<[DurationTextProps, string, string]>([
  [{ seconds: 0 }, "0:00", "P0S"],
  [{ seconds: 86_461 }, "24:01:01", "P1DT1M1S"],
  [{ seconds: 1, value: Flicks.from({ seconds: 65 }) }, "1:05", "PT1M5S"],
  [{ seconds: 4.56, format: "short" }, "4.5s", "PT4.5S"],
  [{ seconds: 60.3, format: "detailed" }, "1:00.3", "PT1M0.3S"],
  [{ seconds: 3725, format: "abbreviated" }, "1h 2m 5s", "PT1H2M5S"],
  [{ seconds: 3725, format: "shortAbbreviated" }, "1h 2m", "PT1H2M"],
  [{ seconds: 8 * 86_400 + 5 * 3600, format: "verbose" }, "1 week 1 day", "P8D"],
  [{ seconds: 0, format: "verbose" }, "0 seconds", "P0S"],
])("shows %j as %s", (props, text, machineReadable) => {
  expect(renderToStaticMarkup(<DurationText {...props} />)).toBe(
    `<time dateTime="${machineReadable}">${text}</time>`,
  );
});

// Empty props count as refused input because `seconds` defaults to NaN, which fails the same check
// as -1. The component uses no hooks, so it can be called as a plain function.
it.each([{ seconds: -1 }, {}])("refuses %j", (props) => {
  expect(() => DurationText(props)).toThrow("Seconds must not be a negative number");
});
