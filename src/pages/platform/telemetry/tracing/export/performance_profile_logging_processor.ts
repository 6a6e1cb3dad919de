/*
 * Mirrors a batch of spans onto the browser's performance timeline, then passes the same batch to
 * the next processor. A span becomes two marks and one measure, whose label, colour and properties
 * are derived from its status, kind and relatives. The writing runs inside reportFailure, apart
 * from the forwarding.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import {
  ForwardingSpanProcessor,
  type SpanProcessor,
} from "#services/telemetry/tracing/export/span_processor.ts";
import {
  isUserOperationSpan,
  type RecordedSpan,
  SpanType,
  spanToErrorServiceExtra,
} from "#services/telemetry/tracing/recorded_span.ts";
import { SpanStatus } from "#services/telemetry/tracing/span.ts";

/** A measure of no length could not be seen in a profile. */
const EVENT_WIDTH_MS = 0.5;

/** Writes every ended span to the performance timeline, where the developer tools show it in the track "Traces". */
export class PerformanceProfileLoggingProcessor extends ForwardingSpanProcessor {
  constructor(
    private readonly errorService: Pick<ErrorService, "errorException">,
    nextProcessor: SpanProcessor,
  ) {
    super(nextProcessor);
  }

  override process(spans: readonly RecordedSpan[]): void {
    // An error on one span ends the loop, so the later spans of that batch get no measure, while
    // those already written remain.
    reportFailure(
      this.errorService,
      () => spans.forEach(writeToTimeline),
      () => ({
        errorMessagePrefix: "Failed to export the span buffer from PerformanceProfileLoggingProcessor",
        extra: spanToErrorServiceExtra(spans),
      }),
    );
    super.process(spans);
  }
}

function writeToTimeline(span: RecordedSpan): void {
  const key = `${span.name}-${span.spanContext().spanId}`;
  const isEvent = span.spanType === SpanType.EVENT;
  // performance.mark throws on a negative start time.
  const start = Math.max(span.startTime, 0);
  const end = span.endTime ?? 0;
  const problem = problemOf(span);
  const color = problem ? "error" : isEvent ? "tertiary" : undefined;

  performance.mark(`${key}-start`, { startTime: start });
  performance.mark(`${key}-end`, { startTime: end });
  // An event at 120 ms is drawn from 120 to 120.5. A failed event "saved" under the span "load" is
  // labelled "[Error] Event: load.saved".
  performance.measure(`${problem}${kindOf(span)}${span.name}`, {
    start,
    end: isEvent ? end + EVENT_WIDTH_MS : end,
    detail: { devtools: { dataType: "track-entry", track: "Traces", color, properties: relativesOf(span) } },
  });
}

function problemOf({ status, aborted }: RecordedSpan): string {
  // An error outranks an abort, so a span with both shows just "[Error] ".
  if (status === SpanStatus.ERROR) return "[Error] ";
  return aborted ? "[Aborted] " : "";
}

function kindOf(span: RecordedSpan): string {
  if (isUserOperationSpan(span)) return "UOP: ";
  if (span.spanType !== SpanType.EVENT) return "";
  return span.parentSpan ? `Event: ${span.parentSpan.name}.` : "Event: ";
}

function relativesOf({ parentSpan, childSpans, childEvents }: RecordedSpan): string[][] {
  // A relative that has not ended shows -1.00ms as its end.
  const describe = ({ name, startTime, endTime = -1 }: RecordedSpan) =>
    `${name} (${startTime.toFixed(2)}ms -> ${endTime.toFixed(2)}ms)`;
  return [
    ...(parentSpan ? [["parent", describe(parentSpan)]] : []),
    ...childSpans.map((child) => ["child", describe(child)]),
    ...childEvents.map(({ name, startTime }) => ["child_event", `${name} (${startTime.toFixed(2)}ms)`]),
  ];
}
