/*
 * Turns an ended scope into the payload of its event: clock times become Unix times, durations and
 * offsets are rounded, and properties and domain contexts become JSON strings. `build` and
 * `getTelemetryContext` share one telemetry context, which is stored on the scope when first asked
 * for and not rebuilt after that. The scope and its spans therefore need their end times, and
 * their final contents, before either method is called.
 */
import { mapValues } from "#base/collections/transforms.ts";
import { checkExists } from "#base/preconditions.ts";
import { UnixTimeAnchor } from "../../unix_time_anchor.ts";
import type { VisibilityHistory } from "../../visibility_history.ts";
import { InteractedEvent, PageLoadedEvent } from "../interaction_events.ts";
import type { InteractionPayload, SpanPayload, TelemetryContextPayload } from "../interaction_payload.ts";
import { markerName } from "../markers.ts";
import type { InteractionSpanRecord } from "../scope/interaction_span_record.ts";
import type { TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";
import { roundToHundredths } from "./round_to_hundredths.ts";

/**
 * Takes a time on the clock of `performance.now()`, which counts from the start of the page and
 * not from 1970.
 */
type ToUnixMs = (clockTime: number) => number;

/** Turns an ended scope into its event. A failure is reported, and gives nothing. */
export class EventBuilder {
  private readonly unixTimeAnchor = new UnixTimeAnchor();

  constructor(private readonly deps: { config: TelemetryConfig; visibilityHistory?: VisibilityHistory }) {}

  build(scope: TelemetryContextStore): InteractionPayload | undefined {
    const { config } = this.deps;
    // The serializers of contexts and events run inside the guard too, so one that throws costs
    // this event but does not disturb the caller.
    return config.guard("EventBuilder: Error building event payload:", () => {
      // Each context serializes its own properties, and the results stay under the keys that the
      // scope uses.
      const domainContexts = mapValues(scope.domainContexts, ({ context, properties }) =>
        context.serialize(properties),
      );
      return {
        event: (scope.interactionEvent?.definition ?? InteractedEvent).eventType,
        eventId: scope.eventId,
        telemetryContext: this.cachedTelemetryContext(scope),
        buildContext: { variant: "", version: "", releaseName: "", deploymentGroup: "", stack: config.stack },
        domainContexts: JSON.stringify(Object.fromEntries(domainContexts)),
        schemalessProperties: "{}",
        properties: JSON.stringify(this.serializeProperties(scope)),
      };
    });
  }

  /**
   * Leaves the event's properties and domain contexts alone, so a failing serializer there does
   * not affect it.
   */
  getTelemetryContext(scope: TelemetryContextStore): TelemetryContextPayload | undefined {
    return this.deps.config.guard("EventBuilder: Error building telemetry context:", () =>
      this.cachedTelemetryContext(scope),
    );
  }

  private serializeProperties({ interactionEvent }: TelemetryContextStore): object {
    // A scope without an event of its own is sent as the general interaction event, with no
    // properties.
    if (!interactionEvent) return {};
    const { definition, properties } = interactionEvent;
    const { stack, renderMode } = this.deps.config;
    const isPageLoad = definition.eventType === PageLoadedEvent.eventType;
    // For a page load, `page` and `renderMode` come after the spread, so the configured values win
    // over properties of the same name.
    return definition.serializeEventProperties(
      isPageLoad ? { ...properties, page: stack, renderMode } : properties,
    );
  }

  private cachedTelemetryContext(scope: TelemetryContextStore): TelemetryContextPayload {
    // If building throws, nothing is stored, and the next call tries again.
    scope.builtTelemetryContext ??= this.buildTelemetryContext(scope);
    return scope.builtTelemetryContext;
  }

  private buildTelemetryContext(scope: TelemetryContextStore): TelemetryContextPayload {
    const { config, visibilityHistory } = this.deps;
    const { startTime, statusDescription, replacedUserOperation: replaced } = scope;
    // A scope that is still running has no end time and cannot be built.
    const endTime = checkExists(scope.endTime, "Error building telemetry context: no end time");
    // The wait that showed the scope to be idle was no part of the interaction.
    const activeUntil = statusDescription === "idle_timeout" ? (scope.lastActivityTime ?? endTime) : endTime;
    // One converter serves the whole payload, so the times of scope, spans, errors and markers
    // remain comparable.
    const toUnixMs = this.unixTimeAnchor.calibrated();

    // Take a scope that starts at 1000, is last active at 4000 and ends at 9000. After an idle
    // timeout `durationMs` is 3000 and `durationWithIdleMs` 8000; with any other ending both are
    // 8000. Markers are sorted into a copy, so the scope keeps its own order, and their two
    // offsets are equal because both count from the start of the scope. The metrics are copied, so
    // later additions do not reach the payload.
    return {
      interactionName: scope.interactionName,
      status: scope.status,
      statusDescription,
      traceId: scope.traceId,
      spanId: scope.spanId,
      traceSampleContext: scope.traceSampleContext,
      rawStartTime: toUnixMs(startTime),
      rawEndTime: toUnixMs(endTime),
      durationMs: roundToHundredths(activeUntil - startTime),
      durationWithIdleMs: roundToHundredths(endTime - startTime),
      wasAlwaysVisible: visibilityHistory?.wasVisibleBetweenTimes(startTime, endTime),
      errors: Array.from(scope.errors.values(), ({ timeMs, ...entry }) => ({
        ...entry,
        rawTimestamp: toUnixMs(timeMs),
      })),
      migrationContext: replaced && {
        uopName: replaced.name,
        uopType: replaced.type,
        uopApp: config.stack,
        uopSource: replaced.source,
      },
      // Errors and spans are in the order of their times as they are, but a marker can be given any time.
      markers: scope.recordedMarkers
        .toSorted((a, b) => a.time - b.time)
        .map(({ marker, time, ...record }) => ({
          name: markerName(marker),
          ...record,
          rawTime: toUnixMs(time),
          parentOffsetStartMs: roundToHundredths(time - startTime),
          rootOffsetStartMs: roundToHundredths(time - startTime),
        })),
      pendingMarkers: Array.from(scope.pendingMarkers, markerName),
      spans: Array.from(scope.spans, (span) => toSpanPayload(span, toUnixMs)),
      trackEvents: scope.capturedTrackEvents.map(({ eventId, event, properties = {}, timestamp }) => ({
        eventId,
        event,
        properties: JSON.stringify(properties),
        timestamp,
      })),
      metrics: new Map(scope.metrics),
    };
  }
}

function toSpanPayload(span: InteractionSpanRecord, toUnixMs: ToUnixMs): SpanPayload {
  // A single open span makes the whole payload fail, so all spans must be finalized or discarded
  // first.
  const endTime = checkExists(span.endTime, "Error building event payload: no end time on span");
  return {
    name: span.name,
    spanId: span.spanId,
    parentSpanId: span.parentSpanId,
    rawStartTime: toUnixMs(span.startTime),
    rawEndTime: toUnixMs(endTime),
    durationMs: roundToHundredths(endTime - span.startTime),
    parentOffsetStartMs: roundToHundredths(span.parentOffsetStartMs),
    rootOffsetStartMs: roundToHundredths(span.rootOffsetStartMs),
    status: span.status,
    attributes: mapValues(span.attributes, (value) => String(value)),
  };
}
