// Puts a measured interaction into the form in which it travels.

import { UnhandledCaseError } from "#base/preconditions.ts";
import { type BuildContext, InteractionEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import { EventContext } from "#schemas/api/analytics/event_context.ts";
import {
  ErrorLevel,
  ErrorRecord,
  InteractionStatus,
  Marker,
  MarkerKind,
  MarkerStatus,
  SampleResult,
  SpanRecord,
  TelemetryContext,
  type TraceSampleContext,
  UopSource,
} from "#schemas/api/analytics/telemetry_context.ts";
import type {
  InteractionPayload,
  SampleContext,
  TelemetryContextPayload,
} from "../telemetry/interactions/interaction_payload.ts";
import type { ClientEventContext } from "./contexts.ts";

const toStatus = lookUpIn({
  unset: InteractionStatus.UNSET,
  ok: InteractionStatus.OK,
  failed: InteractionStatus.FAILED,
  cancelled: InteractionStatus.CANCELLED,
});
const toSampleResult = lookUpIn({ dropped: SampleResult.DROPPED, retained: SampleResult.RETAINED });
const toErrorLevel = lookUpIn({ fatal: ErrorLevel.FATAL, error: ErrorLevel.ERROR, warn: ErrorLevel.WARN });
const toUopSource = lookUpIn({ tracing_api: UopSource.TRACING_API, manual: UopSource.MANUAL });
const toMarkerKind = lookUpIn({ default: MarkerKind.DEFAULT, render: MarkerKind.RENDER });
const toMarkerStatus = lookUpIn({ completed: MarkerStatus.COMPLETED, skipped: MarkerStatus.SKIPPED });

interface Surroundings {
  eventContext: ClientEventContext;
  deviceContext: DeviceContext;
  /** Fills in what the record's own build context leaves empty. */
  buildContext: BuildContext | undefined;
}

export function toInteractionEvent(
  record: InteractionPayload,
  { eventContext, deviceContext, buildContext }: Surroundings,
): InteractionEvent {
  const build = (name: keyof BuildContext) => record.buildContext[name] || buildContext?.[name];
  return InteractionEvent.create({
    ...record,
    buildContext: {
      variant: build("variant"),
      version: build("version"),
      releaseName: build("releaseName"),
      deploymentGroup: build("deploymentGroup"),
      stack: build("stack"),
    },
    telemetryContext: toTelemetryContext(record.telemetryContext),
    eventContext: EventContext.create({
      ...eventContext,
      eventId: record.eventId,
      traceId: record.telemetryContext.traceId,
      sentAt: new Date().toISOString(),
    }),
    deviceContext,
  });
}

function toTelemetryContext({ migrationContext, ...context }: TelemetryContextPayload): TelemetryContext {
  return TelemetryContext.create({
    ...context,
    status: toStatus(context.status),
    traceSampleContext: toSampleContext(context.traceSampleContext),
    migrationContext: migrationContext && {
      ...migrationContext,
      uopSource: migrationContext.uopSource && toUopSource(migrationContext.uopSource),
    },
    errors: context.errors.map((error) =>
      ErrorRecord.create({
        ...error,
        level: error.level && toErrorLevel(error.level),
        errorReportSampleContext: error.sentrySampleContext && toSampleContext(error.sentrySampleContext),
        errorReportEventId: error.sentryEventId,
      }),
    ),
    markers: context.markers.map((marker) =>
      Marker.create({ ...marker, status: toMarkerStatus(marker.status), kind: toMarkerKind(marker.kind) }),
    ),
    spans: context.spans.map((span) => SpanRecord.create({ ...span, status: toStatus(span.status) })),
  });
}

function toSampleContext({ sampleResult, th = "", rv = "" }: SampleContext): TraceSampleContext {
  return { sampleResult: toSampleResult(sampleResult), th, rv };
}

/** The types allow no other text, but a record may come from code that they do not cover. */
function lookUpIn<Text extends string, Value>(table: Record<Text, Value>): (text: Text) => Value {
  return (text) => {
    const value = table[text];
    if (value === undefined) throw new UnhandledCaseError(text as never);
    return value;
  };
}
