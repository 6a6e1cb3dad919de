/*
 * Marks spans with whether the page stayed visible while they ran, and answers the same question
 * for performance contexts. When a span ends, its start and end times are checked against the
 * visibility history and the answer is stored as an attribute, which later lookups read before
 * they turn to the history. Events also carry their parent's answer, set when the event or the
 * parent ends.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import type { PerformanceContext } from "#services/telemetry/tracing/performance_context.ts";
import {
  BaseTracingPlugin,
  type TimeRange,
  TracingPluginName,
} from "#services/telemetry/tracing/plugins/plugin.ts";
import { type RecordedSpan, SpanType } from "#services/telemetry/tracing/recorded_span.ts";
import type { VisibilityHistory } from "#services/telemetry/visibility_history.ts";

const WAS_ALWAYS_VISIBLE = "was_always_visible";
const WAS_PARENT_ALWAYS_VISIBLE = "was_event_parent_always_visible";

/** Says whether the page stayed visible during a span. A hidden page is throttled, so its times mean little. */
export class VisibilityService extends BaseTracingPlugin {
  constructor(
    errorService: ErrorService,
    private readonly history: VisibilityHistory,
  ) {
    super(TracingPluginName.VISIBILITY, errorService);
  }

  wasSpanAlwaysVisible({ attrs, startTime, endTime }: RecordedSpan): boolean | undefined {
    const known = attrs.get(WAS_ALWAYS_VISIBLE);
    if (typeof known === "boolean") return known;
    return endTime === undefined ? undefined : this.history.wasVisibleBetweenTimes(startTime, endTime);
  }

  describePerformance(_range: TimeRange, span: RecordedSpan): PerformanceContext {
    return { wasAlwaysVisible: this.wasSpanAlwaysVisible(span) };
  }

  onSpanEnd(span: RecordedSpan): void {
    reportFailure(
      this.errorService,
      () => this.annotate(span),
      "VisibilityService: failed to apply visibility attributes",
    );
  }

  private annotate(span: RecordedSpan): void {
    const wasVisible = this.wasSpanAlwaysVisible(span);
    span.setAttribute(WAS_ALWAYS_VISIBLE, wasVisible);
    for (const event of span.childEvents) event.setAttribute(WAS_PARENT_ALWAYS_VISIBLE, wasVisible, true);
    if (span.spanType === SpanType.EVENT && span.parentSpan) {
      // A parent that is still open has no end time, so this is undefined unless the parent
      // already holds an answer. The parent's own `annotate` call fills it in later through
      // `childEvents`.
      span.setAttribute(WAS_PARENT_ALWAYS_VISIBLE, this.wasSpanAlwaysVisible(span.parentSpan));
    }
  }
}
