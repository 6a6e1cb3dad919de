// The JSON encoding of OTLP trace data. Times and whole numbers travel as JSON numbers, and events as spans.
import { toBase64 } from "#base/base64.ts";
import { isObject } from "#base/guards.ts";
import { type RecordedSpan, SpanAttributeKeys, SpanType } from "../recorded_span.ts";
import { type Attributes, SpanStatus } from "../span.ts";

export enum SpanKind {
  UNSPECIFIED = 0,
  INTERNAL = 1,
  SERVER = 2,
  CLIENT = 3,
  PRODUCER = 4,
  CONSUMER = 5,
}

interface OtlpKeyValue {
  key: string;
  value: OtlpAnyValue;
}

/**
 * At most one field is set. An empty object stands for a value that has no representation here,
 * such as `NaN`.
 */
interface OtlpAnyValue {
  stringValue?: string;
  intValue?: number;
  doubleValue?: number;
  boolValue?: boolean;
  bytesValue?: string;
  arrayValue?: { values: OtlpAnyValue[] };
  kvlistValue?: { values: OtlpKeyValue[] };
}

export type OtlpPayload = ReturnType<typeof toOtlpResourceSpans>;
type ToUnixMs = (clockTime: number) => number;

const STATUS_CODES = { [SpanStatus.UNSET]: 0, [SpanStatus.OK]: 1, [SpanStatus.ERROR]: 2 };

/** One resource for each instrumentation scope, because the scope is part of the service's name. */
export function toOtlpResourceSpans(
  spans: readonly RecordedSpan[],
  toUnixMs: ToUnixMs,
  kind = SpanKind.CLIENT,
) {
  // Groups keep the order in which their scopes first appear. The resource is taken from the first
  // span of a group, so spans of one scope must share their global attributes.
  const byScope = Map.groupBy(spans, (span) => span.instrumentationScope);
  return {
    resourceSpans: Array.from(byScope, ([name, scoped]) => ({
      resource: { attributes: toOtlpAttributes(scoped[0]?.globalAttrs), droppedAttributesCount: 0 },
      scopeSpans: [{ scope: { name }, spans: scoped.map((span) => toOtlpSpan(span, toUnixMs, kind)) }],
    })),
  };
}

function toOtlpSpan(span: RecordedSpan, toUnixMs: ToUnixMs, kind: SpanKind) {
  // Milliseconds times 1e6 gives nanoseconds: 1,700,000,001,500 ms becomes 1.7000000015e18.
  // Numbers of this size are 256 apart, so that is the finest step in the result.
  const toUnixNano = (clockTime: number) => Math.round(toUnixMs(clockTime) * 1e6);
  const { traceId, spanId } = span.spanContext();
  // A copy, because an event's parent start is converted below, and the span itself must keep its
  // clock time for other uses, such as a second export.
  const attrs = new Map(span.attrs);
  const parentStart = attrs.get(SpanAttributeKeys.PARENT_START);
  if (span.spanType === SpanType.EVENT && typeof parentStart === "number") {
    attrs.set(SpanAttributeKeys.PARENT_START, toUnixNano(parentStart));
  }
  return {
    traceId,
    spanId,
    parentSpanId: span.parentSpanId,
    name: span.name,
    kind,
    startTimeUnixNano: toUnixNano(span.startTime),
    endTimeUnixNano: toUnixNano(span.endTime ?? span.startTime),
    attributes: toOtlpAttributes(attrs),
    droppedAttributesCount: 0,
    events: [],
    droppedEventsCount: 0,
    status: { code: STATUS_CODES[span.status] },
    links: span.links.map(({ traceContext }) => ({
      spanId: traceContext.spanId,
      traceId: traceContext.traceId,
      droppedAttributesCount: 0,
    })),
    droppedLinksCount: 0,
  };
}

function toOtlpAttributes(attrs: Attributes = new Map()): OtlpKeyValue[] {
  // Attributes without a value are left out, whereas `undefined` inside a list becomes `{}` and so
  // keeps the positions of the others.
  return [...attrs].filter(([, value]) => value !== undefined).map(toOtlpKeyValue);
}

function toOtlpKeyValue([key, value]: [string, unknown]): OtlpKeyValue {
  return { key, value: toOtlpAnyValue(value) };
}

function toOtlpAnyValue(value: unknown): OtlpAnyValue {
  if (typeof value === "string") return { stringValue: value };
  if (typeof value === "boolean") return { boolValue: value };
  if (typeof value === "number") {
    // JSON has no infinity or `NaN`, and would turn them into `null`.
    if (!Number.isFinite(value)) return {};
    // 3 becomes an `intValue` and 2.5 a `doubleValue`. The value decides, so one attribute can
    // have different types in different spans.
    return Number.isInteger(value) ? { intValue: value } : { doubleValue: value };
  }
  // Bytes and lists come before the general object case, which would write whatever it takes as
  // key-value pairs.
  if (value instanceof Uint8Array) return { bytesValue: toBase64(value) };
  if (Array.isArray(value)) return { arrayValue: { values: value.map(toOtlpAnyValue) } };
  return isObject(value) ? { kvlistValue: { values: Object.entries(value).map(toOtlpKeyValue) } } : {};
}
