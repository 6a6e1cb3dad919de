/*
 * Writes one interaction payload to a console-like output: a summary as the group title, a table
 * of the main fields, then metrics, spans, errors and markers. Small functions turn each entry
 * into one line of text, and a section without lines leaves out its title too.
 */
import type { ErrorPayload, InteractionPayload, MarkerPayload, SpanPayload } from "../interaction_payload.ts";
import { formatAttributes, formatLogLine } from "./log_line.ts";

export type PrinterOutput = Pick<Console, "groupCollapsed" | "groupEnd" | "log" | "table" | "warn">;

/** Prints a whole interaction event as a collapsed group. */
export function printInteraction(output: PrinterOutput, payload: InteractionPayload): void {
  const { event, eventId, properties, domainContexts, telemetryContext: context } = payload;
  const { status, statusDescription, durationMs, traceId, pendingMarkers } = context;

  function printSection(title: string, lines: readonly string[]): void {
    if (lines.length > 0) output.log(title);
    for (const line of lines) output.log(`  ${line}`);
  }

  const summary = {
    event,
    status: statusDescription ? `${status} (${statusDescription})` : status,
    duration: `${durationMs}ms`,
    was_always_visible: context.wasAlwaysVisible ?? "unknown",
  };
  // The telemetry context has the trace ID and name that the line needs to identify its scope.
  output.groupCollapsed(...formatLogLine(context, "dispatch", "InteractionEvent", Object.entries(summary)));
  const record = {
    event,
    eventId,
    status,
    durationMs: String(durationMs),
    traceId,
    properties,
    domainContexts,
  };
  // The later keys override those of the spread, so the table shows both values as JSON text,
  // while `record` stays unchanged for the full print below.
  output.table({
    ...record,
    properties: JSON.stringify(properties),
    domainContexts: JSON.stringify(domainContexts),
  });
  output.log("View non-truncated properties:", record);

  printSection(
    "Metrics:",
    Array.from(context.metrics, ([name, value]) => `${name}: ${value}`),
  );
  if (context.migrationContext) output.log("MigrationContext:", context.migrationContext);
  printSection("Spans:", context.spans.map(describeSpan));
  printSection("Errors:", context.errors.map(describeError));
  printSection("Markers:", context.markers.map(describeMarker));
  // A warning, so that it stands out among the plain lines of the group.
  if (pendingMarkers.length > 0) output.warn("Pending markers (never recorded):", pendingMarkers.join(", "));
  output.groupEnd();
}

function describeSpan({ name, durationMs, status, attributes }: SpanPayload): string {
  return `${name} (${durationMs}ms, ${status})${formatAttributes(attributes)}`;
}

function describeError({ type, message, spanId, level, handled, sentryEventId }: ErrorPayload): string {
  const details = [`span ${spanId}`];
  // If either is known, both are shown: level "error" alone reads "level: error, handled: unset".
  // A `handled` of false counts as known.
  if (level !== undefined || handled !== undefined)
    details.push(`level: ${level ?? "unset"}`, `handled: ${handled ?? "unset"}`);
  if (sentryEventId) details.push(`sentry_event_id: ${sentryEventId}`);
  return `${type}${message ? `: ${message}` : ""} (${details.join(", ")})`;
}

/**
 * A marker might read "ready (required, completed, default, +120ms)", where the offset counts from
 * the start of the scope.
 */
function describeMarker({ name, isRequired, status, kind, rootOffsetStartMs }: MarkerPayload): string {
  return `${name} (${isRequired ? "required" : "optional"}, ${status}, ${kind}, +${rootOffsetStartMs}ms)`;
}
