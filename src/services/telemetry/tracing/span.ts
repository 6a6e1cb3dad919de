import type { PerformanceContext } from "./performance_context.ts";

export enum SpanStatus {
  UNSET = "unset",
  OK = "ok",
  ERROR = "error",
}

export enum TraceFlags {
  NONE = 0,
  SAMPLED = 1,
}

export type AttributeValue =
  | string
  | number
  | boolean
  | Uint8Array
  | undefined
  | readonly AttributeValue[]
  | { readonly [key: string]: AttributeValue };
export type Attributes = ReadonlyMap<string, AttributeValue>;

export interface SpanContext {
  traceId: string;
  spanId: string;
  traceFlags: TraceFlags;
  /** The randomness and the rejection threshold of the sampling decision, in hexadecimal. */
  rv?: string;
  th?: string;
}

export interface EventOptions {
  attrs?: Attributes;
  startTime?: number;
  eventType?: string;
}

export interface SpanLink {
  traceContext: SpanContext;
}

/** While tracing is off, both functions answer with an empty record. */
export interface EndedSpanUtils {
  /** `customMetrics` names further moments of the span, as clock times. */
  createPerformanceContext(options?: { customMetrics?: ReadonlyMap<string, number> }): PerformanceContext;
  /** The span's context, if it was sampled. */
  createSpanContext(): Partial<SpanContext> | undefined;
}

export interface DeferredEndOptions {
  status?: SpanStatus;
  attrs?: Attributes;
  endTime?: number;
  onEnd?(utils: EndedSpanUtils): void;
}

/** A named, timed piece of work. Times are milliseconds on the process's monotonic clock. */
export interface Span {
  spanContext(): SpanContext;
  userOperation(): UserOperation;
  isRecording(): boolean;
  isSampled(): boolean;
  setAttribute(key: string, value: AttributeValue): this;
  setAttributes(attrs: Attributes): this;
  setStatus(status: SpanStatus): this;
  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void;
  addOnEnd(callback: (utils: EndedSpanUtils) => void): void;
  addOnAbort(callback: () => void): void;
  end(
    statusOrAttrs?: SpanStatus | Attributes,
    attrsOrEndTime?: Attributes | number,
    endTime?: number,
  ): EndedSpanUtils;
  /** Freezes the span now and ends it in a later task, so that it can still gain children or be aborted. */
  endOnNextCycle(options?: DeferredEndOptions): void;
  /** Gives the span up: neither it nor its descendants are exported. */
  abort(): void;
}

/** Something that the user started. It gathers the spans begun under it and ends with the last of them. */
export interface UserOperation {
  readonly aborted: boolean;
  setType(type: string): void;
  setAttribute(key: string, value: AttributeValue): void;
  setAttributes(attrs: Attributes): void;
  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void;
  addOnEnd(callback: (utils: EndedSpanUtils) => void): void;
  addOnAbort(callback: () => void): void;
}

/** The W3C "traceparent" under which whoever is called continues the span's trace. */
export function formatTraceparent(span: Pick<Span, "isSampled" | "spanContext">): string {
  const { traceId, spanId } = span.spanContext();
  return `00-${traceId}-${spanId}-${span.isSampled() ? "01" : "00"}`;
}
