import type { ErrorService } from "#services/errors/error_service.ts";
import {
  BaseTracingPlugin,
  type TimeRange,
  type TracingPluginName,
} from "#services/telemetry/tracing/plugins/plugin.ts";
import type { RecordedSpan } from "#services/telemetry/tracing/recorded_span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";

export function isEntryTypeSupported(type: string): boolean {
  return PerformanceObserver.supportedEntryTypes.includes(type);
}

/** A plugin that keeps one kind of performance entry, and tells each span what happened while it ran. */
export abstract class PerformanceObserverService extends BaseTracingPlugin {
  protected readonly enabled: boolean;

  constructor(name: TracingPluginName, entryType: string, errorService: ErrorService, tracer?: Tracer) {
    super(name, errorService, tracer);
    this.enabled = isEntryTypeSupported(entryType);
    if (!this.enabled) return;
    const observer = new PerformanceObserver((list) => this.onEntries(list.getEntries()));
    try {
      observer.observe({ type: entryType, buffered: true });
    } catch {
      // Older browsers know only this form, which misses the entries made so far.
      observer.observe({ entryTypes: [entryType] });
    }
  }

  onSpanEnd(span: RecordedSpan): void {
    const { startTime, endTime = startTime } = span;
    if (this.enabled && endTime !== startTime) this.annotate(span, { startTime, endTime });
  }

  protected abstract onEntries(entries: readonly PerformanceEntry[]): void;
  protected abstract annotate(span: RecordedSpan, range: TimeRange): void;
}
