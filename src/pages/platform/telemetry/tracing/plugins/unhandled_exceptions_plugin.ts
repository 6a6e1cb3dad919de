import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { BaseTracingPlugin, TracingPluginName } from "#services/telemetry/tracing/plugins/plugin.ts";
import type { RecordedSpan } from "#services/telemetry/tracing/recorded_span.ts";
import { type AttributeValue, SpanStatus } from "#services/telemetry/tracing/span.ts";

/** Fails every open span when an exception goes unhandled: the code that would have ended them may never run. */
export class UnhandledExceptionsPlugin extends BaseTracingPlugin {
  private readonly openSpans = new Set<RecordedSpan>();

  constructor(errorService: ErrorService) {
    super(TracingPluginName.UNHANDLED_EXCEPTIONS, errorService);
    errorService.addBeforeSendHandler((event) => {
      if (event.exception?.values?.some(({ mechanism }) => mechanism?.handled === false)) {
        reportFailure(errorService, () => this.closeAllSpans(event.event_id), "Failed to close all spans");
      }
      return event;
    });
  }

  onSpanStart(span: RecordedSpan): void {
    this.openSpans.add(span);
  }

  onSpanEnd(span: RecordedSpan): void {
    this.openSpans.delete(span);
  }

  private closeAllSpans(eventId: string | undefined): void {
    const attrs = new Map<string, AttributeValue>([
      ["unhandled_exception", true],
      ["sentry_event_id", eventId],
    ]);
    // Ending one span can end others, and start new ones that have nothing to do with the exception.
    for (const span of [...this.openSpans]) {
      if (span.ended) continue;
      span.name += ".unhandled_exception";
      span.end(SpanStatus.ERROR, attrs);
    }
  }
}
