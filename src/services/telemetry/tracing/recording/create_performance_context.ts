/*
 * Turns an ended span into the performance summary that analytics events carry. It gathers
 * absolute times from the span, its events, its user operation and the caller, makes them relative
 * to the start, then merges in what the plugins and the frame rate add. It does not throw for a
 * bad input: the failure is reported as a warning and returned as the reason.
 */
import { checkExists, checkState } from "#base/preconditions.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { FrameRateSummary, PerformanceContext } from "../performance_context.ts";
import type { TracingPlugin } from "../plugins/plugin.ts";
import { isUserOperationSpan, type RecordedSpan } from "../recorded_span.ts";

const NEGATIVE_METRIC = "Invalid metric: adjusted time must not be negative";

export function createPerformanceContext({
  span,
  errorService,
  plugins,
  frameRate,
  customMetrics = new Map(),
}: {
  span: RecordedSpan;
  errorService: Pick<ErrorService, "warningException">;
  plugins: readonly TracingPlugin[];
  frameRate?: FrameRateSummary;
  /**
   * Absolute times on the span's own clock, not offsets: 150 in a span that started at 100 becomes
   * 50.
   */
  customMetrics?: ReadonlyMap<string, number>;
}): PerformanceContext {
  try {
    checkState(span.ended, "Span must be ended to create a PerformanceContext");
    const { startTime } = span;
    // `SpanImpl` sets `ended` before `endTime`, so the check above does not cover a call made in
    // between.
    const endTime = checkExists(span.endTime, "Span endTime must exist to create a PerformanceContext");
    const descendantTimings = isUserOperationSpan(span)
      ? span.readWriteUserOperation?.descendantTimings
      : undefined;
    const moments: (readonly [name: string, time: number])[] = [
      ["start", startTime],
      ...span.childEvents.map((event) => [event.name, event.startTime] as const),
      ...(descendantTimings ?? []),
      ...customMetrics,
      ["finish", endTime],
    ];
    // A name that occurs twice keeps the later time, so custom metrics override events and
    // `finish` overrides them all.
    const metrics = new Map<string, number>();
    for (const [name, time] of moments) {
      // A single moment before the start discards the whole context, not just that metric.
      checkState(time >= startTime, NEGATIVE_METRIC);
      metrics.set(name, Math.round(time - startTime));
    }

    const context: PerformanceContext = { metrics, metricsOffsetTime: startTime };
    // Later plugins overwrite fields of earlier ones, and the frame rate is spread last, so it
    // wins over both. A plugin without the hook adds nothing.
    for (const plugin of plugins)
      Object.assign(context, plugin.describePerformance?.({ startTime, endTime }, span));
    return { ...context, ...frameRate };
  } catch (error) {
    const failureReason =
      error instanceof Error ? error.message : "Unknown error creating PerformanceContext";
    errorService.warningException(new Error(failureReason), {
      errorMessagePrefix: "Error creating PerformanceContext",
      tags: new Map([
        ["span.name", span.name],
        ["service.name", String(span.globalAttrs.get("service.name"))],
      ]),
      sampleRate: failureReason.includes(NEGATIVE_METRIC) ? 0.0002 : 0.2,
    });
    return { failureReason };
  }
}
