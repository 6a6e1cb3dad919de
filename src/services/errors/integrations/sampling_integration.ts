/*
 * Decides by one random draw per event whether it passes, and writes the rate used into the extras
 * and tags of those that do. The event is changed in place.
 */
import type { Event, EventHint } from "@sentry/core";
import { isObject } from "#base/guards.ts";
import { clampRate } from "../sample_rate.ts";

/** Lets events through at the rate that their error asks for, else their tag, else their level. */
export function SamplingIntegration({
  defaultSampleRate,
  defaultNonErrorSampleRate,
}: {
  defaultSampleRate: number;
  defaultNonErrorSampleRate: number;
}) {
  function rateOf(event: Event, { originalException }: EventHint): number {
    if (isObject(originalException) && typeof originalException.sampleRate === "number")
      return clampRate(originalException.sampleRate);
    // Without the tag this parses the text "undefined", which gives NaN and so leaves the choice
    // to the level.
    const taggedRate = Number.parseFloat(String(event.tags?.customSampleRate));
    if (!Number.isNaN(taggedRate)) {
      event.tags = { ...event.tags, "fingerprinting.sampling_overridden": "true" };
      return clampRate(taggedRate);
    }
    return event.level === "error" || event.level === "fatal" ? defaultSampleRate : defaultNonErrorSampleRate;
  }

  return {
    name: "SamplingIntegration",
    processEvent(event: Event, hint: EventHint): Event | null {
      const sampleRate = rateOf(event, hint);
      // A draw is at least 0 and below 1, so rate 0 drops everything and rate 1 nothing. The
      // negated form also drops an event whose rate is NaN.
      if (!(Math.random() < sampleRate)) return null;
      return Object.assign(event, {
        extra: { ...event.extra, sampleRate },
        tags: { ...event.tags, sampleRate },
      });
    },
  };
}
