import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { AnchoredClock } from "./anchored_clock.ts";

/** Gives the skew to the events that were made before it was known, but while it already held. */
export function addMissingClockSkew(
  events: readonly AnalyticsEvent[],
  clock: AnchoredClock,
): readonly AnalyticsEvent[] {
  const { skewMs, skewValidFromMs } = clock;
  if (skewMs === undefined) return events;
  const now = clock.now();

  return events.map((event) => {
    const { eventContext } = event;
    const createdAtMs = Date.parse(eventContext.createdAt);
    const isDue =
      eventContext.clockSkewMs === undefined && createdAtMs >= skewValidFromMs && createdAtMs <= now;
    return isDue ? { ...event, eventContext: { ...eventContext, clockSkewMs: Math.round(skewMs) } } : event;
  });
}
