import type { ErrorService } from "#services/errors/error_service.ts";
import { NoopTracer } from "../noop.ts";
import type { PerformanceContext } from "../performance_context.ts";
import type { RecordedSpan } from "../recorded_span.ts";
import type { Tracer } from "../tracer.ts";

export enum TracingPluginName {
  NO_OP = "NoOp",
  LONG_TASK = "LongTaskService",
  VISIBILITY = "VisibilityService",
  UNHANDLED_EXCEPTIONS = "UnhandledExceptions",
  PERFORMANCE_PROFILE_LOGGING = "PerformanceProfileLogging",
  TRACK_USER_OPERATION_STARTED = "TrackUserOperationStarted",
  INTERACTION_LATENCY = "InteractionLatency",
  DATA_USAGE = "DataUsage",
  TELEMETRY_SDK_BRIDGE = "TelemetrySdkBridge",
  EDITOR_SCHEDULED_WORK = "EditorScheduledWork",
  /** The one name that several plugins may share. */
  DEV_TOOL = "DevTool",
}

export interface TimeRange {
  readonly startTime: number;
  readonly endTime: number;
}

/** A user operation that the editor runs in the background. No input is behind it, so plugins pass it over. */
export const SYNC_HEALTH_OPERATION = "editor.editing.sync.health";

/** Watches every span and event of a provider. What a hook throws is reported, and stops nothing. */
export interface TracingPlugin {
  readonly name: TracingPluginName;
  /** Called once the span is sampled, before its parent and its user operation know of it. */
  onSpanStart?(span: RecordedSpan): void;
  /** Called once the span has its end time, also for an aborted one, before it goes to the processor. */
  onSpanEnd?(span: RecordedSpan): void;
  /** The plugin's share of an ended span's performance context. */
  describePerformance?(range: TimeRange, span: RecordedSpan): PerformanceContext;
}

export abstract class BaseTracingPlugin implements TracingPlugin {
  constructor(
    readonly name: TracingPluginName,
    protected readonly errorService: ErrorService,
    protected tracer: Tracer = new NoopTracer(),
  ) {}

  setTracer(tracer: Tracer): void {
    this.tracer = tracer;
  }
}
