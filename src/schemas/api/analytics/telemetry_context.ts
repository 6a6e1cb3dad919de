// The measurements of one finished interaction. `raw…` times are milliseconds since the epoch.

import * as Proto from "#base/proto/proto.ts";

/**
 * Used for the interaction as a whole and for each of its spans, so a new member affects both.
 * Counting starts at 1, which makes CANCELLED 4.
 */
export enum InteractionStatus {
  UNSET = 1,
  OK,
  FAILED,
  CANCELLED,
}
const InteractionStatusUtil = Proto.createEnumUtil(InteractionStatus, { offset: 1 });

export enum SampleResult {
  DROPPED = 1,
  RETAINED,
}
const SampleResultUtil = Proto.createEnumUtil(SampleResult, { offset: 1 });

/**
 * A lower number is the more severe level, FATAL being 1 and WARN 3, so a test for "at least
 * ERROR" has to use less-than-or-equal.
 */
export enum ErrorLevel {
  FATAL = 1,
  ERROR,
  WARN,
}
const ErrorLevelUtil = Proto.createEnumUtil(ErrorLevel, { offset: 1 });

export enum UopSource {
  TRACING_API = 1,
  MANUAL,
}
const UopSourceUtil = Proto.createEnumUtil(UopSource, { offset: 1 });

export enum MarkerKind {
  DEFAULT = 1,
  RENDER,
}
const MarkerKindUtil = Proto.createEnumUtil(MarkerKind, { offset: 1 });

/**
 * There is no member for a marker that is still open. Those are listed in pendingMarkers of
 * TelemetryContext instead.
 */
export enum MarkerStatus {
  COMPLETED = 1,
  SKIPPED,
}
const MarkerStatusUtil = Proto.createEnumUtil(MarkerStatus, { offset: 1 });

/**
 * Serves both the trace, where it is required, and a single error's report, where it is optional,
 * so the two sampling results can differ.
 */
export const TraceSampleContext = Proto.createMessage(() => ({
  sampleResult: Proto.requiredStringEnum(1, SampleResultUtil),
  th: Proto.requiredString(2),
  rv: Proto.requiredString(3),
}));
export type TraceSampleContext = Proto.Infer<typeof TraceSampleContext>;

/**
 * An error need not belong to a span, so spanId may be absent and readers should not drop such
 * errors when grouping by span.
 */
export const ErrorRecord = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  type: Proto.requiredString(2),
  message: Proto.optionalString(3),
  spanId: Proto.optionalString(4),
  rawTimestamp: Proto.requiredInt64(5),
  handled: Proto.optionalBoolean(6),
  level: Proto.optionalStringEnum(7, ErrorLevelUtil),
  errorReportSampleContext: Proto.optionalObject(8, TraceSampleContext),
  errorReportEventId: Proto.optionalString(9),
}));

/**
 * Raw times need 64 bits, since milliseconds since the epoch passed the 32-bit limit of
 * 2,147,483,647 long ago. Durations and offsets are 32-bit, which is enough for about 24.8 days. A
 * parent id is required even for a span at the top.
 */
export const SpanRecord = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  spanId: Proto.requiredString(2),
  parentSpanId: Proto.requiredString(3),
  rawStartTime: Proto.requiredInt64(4),
  rawEndTime: Proto.requiredInt64(5),
  durationMs: Proto.requiredInt32(6),
  parentOffsetStartMs: Proto.requiredInt32(7),
  rootOffsetStartMs: Proto.requiredInt32(8),
  status: Proto.requiredStringEnum(9, InteractionStatusUtil),
  attributes: Proto.stringStringMap(10),
}));

/**
 * A marker is a point with one raw time, not a stretch with a start and an end. Its two offsets
 * have the same numbers, 7 and 8, as in SpanRecord.
 */
export const Marker = Proto.createMessage(() => ({
  name: Proto.requiredString(1),
  isRequired: Proto.requiredBoolean(2),
  status: Proto.requiredStringEnum(3, MarkerStatusUtil),
  rawTime: Proto.requiredInt64(4),
  parentOffsetStartMs: Proto.requiredInt32(7),
  rootOffsetStartMs: Proto.requiredInt32(8),
  kind: Proto.optionalStringEnum(9, MarkerKindUtil),
}));

const MigrationContext = Proto.createMessage(() => ({
  uopName: Proto.optionalString(1),
  uopType: Proto.optionalString(2),
  uopApp: Proto.optionalString(3),
  uopSource: Proto.optionalStringEnum(4, UopSourceUtil),
}));

/**
 * The timestamp is a string, unlike the integer raw times of the other records, so it has to be
 * parsed before they can be compared.
 */
const TrackEventRecord = Proto.createMessage(() => ({
  eventId: Proto.requiredString(1),
  event: Proto.requiredString(2),
  properties: Proto.requiredString(3),
  timestamp: Proto.requiredString(4),
}));

/**
 * Spans arrive as a flat list, and their tree has to be rebuilt by matching each parentSpanId to a
 * spanId. Pending markers are plain strings without times or status, whereas the markers list
 * holds full records. The optional timings may be absent, which is not the same as a measured 0.
 */
export const TelemetryContext = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, InteractionStatusUtil),
  statusDescription: Proto.optionalString(2),
  traceId: Proto.requiredString(3),
  spanId: Proto.requiredString(4),
  traceSampleContext: Proto.requiredObject(5, TraceSampleContext),
  rawStartTime: Proto.requiredInt64(6),
  rawEndTime: Proto.requiredInt64(7),
  durationMs: Proto.requiredInt32(8),
  perceivedFrameDurationMs: Proto.optionalInt32(9),
  interactionLatencyMs: Proto.optionalInt32(10),
  wasAlwaysVisible: Proto.optionalBoolean(11),
  errors: Proto.repeatedObject(12, ErrorRecord),
  migrationContext: Proto.optionalObject(14, MigrationContext),
  spans: Proto.repeatedObject(15, SpanRecord),
  markers: Proto.repeatedObject(16, Marker),
  pendingMarkers: Proto.repeatedString(17),
  trackEvents: Proto.repeatedObject(18, TrackEventRecord),
  interactionName: Proto.optionalString(19),
  metrics: Proto.stringDoubleMap(20),
  durationWithIdleMs: Proto.optionalInt32(21),
}));
export type TelemetryContext = Proto.Infer<typeof TelemetryContext>;
