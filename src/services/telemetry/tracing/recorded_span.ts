// A span as the library's own parts see it: samplers, plugins, processors and exporters.
import type { Attributes, AttributeValue, Span, SpanLink, SpanStatus, UserOperation } from "./span.ts";

export enum SpanType {
  EVENT = "event",
  SPAN = "span",
}

export const SpanAttributeKeys = {
  SPAN_TYPE: "span_type",
  SPAN_ABORTED: "span_aborted",
  TIMED_OUT: "timed_out",
  SAMPLE_RATE_OVERRIDE: "sample_rate_override",
  PARENT_RELATIVE_START_MS: "parent_relative_start_ms",
  PARENT_START: "parent_start",
  EVENT_TYPE: "event_type",
  USER_OPERATION: "user_operation",
  IS_UOP: "is_uop",
  UOP_ATTR_TYPE: "uop_attr_type",
  UOP_PERSIST: "uop_persist",
  UOP_HAS_IGNORED_ERRORS: "uop.has_ignored_errors",
  FRAME_COUNT: "frame_count",
  FRAME_DURATION_MEAN: "frame_duration_mean",
  FRAME_DURATION_STANDARD_DEVIATION: "frame_duration_standard_deviation",
  LONG_FRAME_DURATION: "long_frame_duration",
} as const;

export interface RecordedSpan extends Span {
  /** Gains a suffix when something other than its owner ends the span. */
  name: string;
  readonly spanType: SpanType;
  readonly instrumentationScope: string;
  readonly status: SpanStatus;
  readonly attrs: Attributes;
  /** Describes the process. It is read at export, so it is never out of date. */
  readonly globalAttrs: Attributes;
  readonly links: readonly SpanLink[];
  readonly startTime: number;
  readonly endTime: number | undefined;
  readonly duration: number | undefined;
  readonly ended: boolean;
  readonly aborted: boolean;
  readonly parentSpanId: string | undefined;
  /** This and `childSpans` are cleared once the trace has been handed on, so that its spans can be freed. */
  parentSpan: RecordedSpan | undefined;
  childSpans: RecordedSpan[];
  readonly childEvents: readonly RecordedSpan[];
  readonly readWriteUserOperation: RecordedUserOperation | undefined;

  /** An ended span takes attributes only by `force`. */
  setAttribute(key: string, value: AttributeValue, force?: boolean): this;
  setAttributes(attrs: Attributes, force?: boolean): this;
  setUserOperation(userOperation: RecordedUserOperation): void;
}

export interface RecordedUserOperation extends UserOperation {
  readonly underlyingSpan: RecordedSpan;
  readonly errorOnTimeout: boolean;
  readonly descendantTimings: ReadonlyMap<string, number> | undefined;
  /** Undecided until the first descendant of an operation without a parent has started. */
  shouldSampleDescendants(): boolean | undefined;
  notifyDescendantStarted(span: RecordedSpan): void;
  notifyDescendantEnded(span: RecordedSpan): void;
}

/** Nothing for the span that stands in while tracing is off. */
export function asRecordedSpan(span: Span | RecordedSpan | undefined): RecordedSpan | undefined {
  return span && "spanType" in span ? span : undefined;
}

export function isUserOperationSpan(span: RecordedSpan): boolean {
  return span.spanType === SpanType.SPAN && span.attrs.get(SpanAttributeKeys.IS_UOP) === true;
}

export function userOperationTypeOf(span: RecordedSpan): string | undefined {
  const type = span.attrs.get(SpanAttributeKeys.UOP_ATTR_TYPE);
  return typeof type === "string" ? type : undefined;
}

/** What an error report says about a span or a list of them. */
export function spanToErrorServiceExtra(spans: RecordedSpan | readonly RecordedSpan[]): Map<string, unknown> {
  return "spanType" in spans
    ? new Map(Object.entries(summarize(spans)))
    : new Map([["spans", JSON.stringify(spans.map(summarize), undefined, 2)]]);
}

function summarize({
  name,
  status,
  instrumentationScope,
  startTime,
  endTime,
  duration,
  parentSpanId,
}: RecordedSpan) {
  return { name, status, instrumentationScope, startTime, endTime, duration, parentSpanId };
}
