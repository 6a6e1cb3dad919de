/*
 * Keeps recent long tasks and, when a span ends, writes their number and total duration on it.
 * Summary, attributes and child spans draw on one selection by end time, so they describe the same
 * tasks. A root span with long tasks also gets a group span with one child per task.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import type { PerformanceContext } from "#services/telemetry/tracing/performance_context.ts";
import { type TimeRange, TracingPluginName } from "#services/telemetry/tracing/plugins/plugin.ts";
import type { RecordedSpan } from "#services/telemetry/tracing/recorded_span.ts";
import { SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import { PerformanceObserverService } from "./performance_observer_service.ts";

const MAX_LONG_TASKS = 80;

/** Counts the long tasks that end within a span. Given a tracer, it also shows them as spans below each root. */
export class LongTaskService extends PerformanceObserverService {
  private tasks: PerformanceEntry[] = [];

  constructor(errorService: ErrorService, tracer?: Tracer) {
    super(TracingPluginName.LONG_TASK, "longtask", errorService, tracer);
  }

  /** Empty where the platform does not report long tasks. */
  getSummaryForRange(range: TimeRange): { count?: number; duration?: number } {
    if (!this.enabled) return {};
    const tasks = this.tasksIn(range);
    return { count: tasks.length, duration: tasks.reduce((sum, { duration }) => sum + duration, 0) };
  }

  describePerformance(range: TimeRange): PerformanceContext {
    const { count, duration } = this.getSummaryForRange(range);
    return { longTasksCount: count, longTasksDuration: duration };
  }

  protected annotate(span: RecordedSpan, range: TimeRange): void {
    const { count, duration } = this.getSummaryForRange(range);
    span.setAttribute("long_task_count", count).setAttribute("long_task_duration", duration);
    // A zero or missing count adds no group. The spans started below have a parent, so their own
    // end does not start further groups.
    if (span.parentSpanId || !count) return;

    const group = this.tracer.startSpan("long_tasks", span, { startTime: range.startTime });
    for (const task of this.tasksIn(range)) {
      this.tracer
        .startSpan("long_task", group, { startTime: task.startTime, attrs: new Map([["name", task.name]]) })
        .end(SpanStatus.OK, endOf(task));
    }
    group.end();
  }

  protected onEntries(entries: readonly PerformanceEntry[]): void {
    // The negative slice keeps the latest arrivals and drops the oldest.
    this.tasks = [...this.tasks, ...entries].slice(-MAX_LONG_TASKS);
  }

  private tasksIn({ startTime, endTime }: TimeRange): PerformanceEntry[] {
    // The start is exclusive and the end inclusive, so a task ending where two spans meet counts
    // in the first alone. A task from 60 to 130 counts for a span from 100 to 200 with its full 70
    // ms, including the 40 before the span.
    return this.tasks.filter((task) => endOf(task) > startTime && endOf(task) <= endTime);
  }
}

function endOf({ startTime, duration }: PerformanceEntry): number {
  return startTime + duration;
}
