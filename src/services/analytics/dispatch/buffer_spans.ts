import { toError } from "#base/guards.ts";
import { type Attributes, type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";

/** The buffer works every two seconds for as long as a page lives, so hardly any of its spans are kept. */
export const RARELY_SAMPLED: Attributes = new Map([["sample_rate_override", 0.001]]);

/** Marks the span as failed, with an event that describes the error. */
export function recordFailure(
  span: Span,
  eventName: string,
  thrown: unknown,
  attributes: Record<string, string> = {},
): void {
  const { name, message } = toError(thrown);
  span.setStatus(SpanStatus.ERROR);
  span.addEvent(
    eventName,
    new Map(Object.entries({ ...attributes, "error.name": name, "error.message": message })),
  );
}
