import type { Duration, Flicks } from "#base/time/duration.ts";
import { type DurationFormat, formatDuration, splitDuration, toIsoDuration } from "./duration_formats.ts";

export interface DurationTextProps {
  seconds?: number;
  /** Takes the place of `seconds`. */
  value?: Duration | Flicks;
  format?: DurationFormat;
  ariaLabel?: string;
}

/** A length of time in the user's language. It takes its look from the text around it. */
export function DurationText({
  seconds = Number.NaN,
  value,
  format = "medium",
  ariaLabel,
}: DurationTextProps) {
  const parts = splitDuration(value?.toSeconds() ?? seconds, format);
  return (
    // biome-ignore lint/a11y/useAriaPropsSupportedByRole: Chromium names a time element by its label.
    <time dateTime={toIsoDuration(parts)} aria-label={ariaLabel}>
      {formatDuration(parts, format)}
    </time>
  );
}
