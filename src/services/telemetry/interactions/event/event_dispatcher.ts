/*
 * Turns a finished scope into an analytics event, or drops it. A scope that merely timed out with
 * nothing recorded is only logged. Otherwise the event builder makes a payload, which goes to the
 * logger, then to the analytics service, then to the list of a test harness. The last two steps
 * run under separate `guard` calls, so a failure in one is reported and does not stop the other.
 */
import { globalScope, isServer } from "#base/global_scope.ts";
import { isObject } from "#base/guards.ts";
import { InteractedEvent } from "../interaction_events.ts";
import type { InteractionPayload } from "../interaction_payload.ts";
import type { TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";
import type { EventBuilder } from "./event_builder.ts";

const FAILURE_PREFIX = "EventDispatcher: Error dispatching event:";

/** Hands the event of a finished scope to analytics. */
export class EventDispatcher {
  constructor(private readonly deps: { config: TelemetryConfig; eventBuilder: EventBuilder }) {}

  dispatchEvent(scope: TelemetryContextStore): void {
    const { config, eventBuilder } = this.deps;
    if (isEmptyInteraction(scope)) {
      config.logger?.onEventDropped(scope);
      return;
    }
    const payload = eventBuilder.build(scope);
    // The builder may answer with nothing; the scope then ends here without a call to the logger.
    if (!payload) return;
    config.logger?.onEventDispatched(payload);
    this.dispatch(payload);
    config.guard("Error publishing test telemetry interaction:", () => publishTestInteraction(payload));
  }

  private dispatch(payload: InteractionPayload): void {
    const { config } = this.deps;
    const { analyticsService, errorService } = config;
    if (analyticsService)
      config.guard(FAILURE_PREFIX, () => analyticsService.unstable_trackInteraction(payload));
    else
      errorService?.warning(new Error("tried to dispatch but analytics service not set"), {
        errorMessagePrefix: `${FAILURE_PREFIX} `,
      });
  }
}

/** An interaction that only ran out, with nothing in it but the span that opened it. */
function isEmptyInteraction(scope: TelemetryContextStore): boolean {
  // A scope without an event of its own counts as `InteractedEvent`. One with another event type,
  // such as `page_loaded`, is never empty, even if it timed out with nothing in it.
  const { eventType } = scope.interactionEvent?.definition ?? InteractedEvent;
  return (
    eventType === InteractedEvent.eventType &&
    (scope.statusDescription === "idle_timeout" || scope.statusDescription === "limit_timeout") &&
    scope.capturedTrackEvents.length === 0 &&
    scope.errors.size === 0 &&
    scope.recordedMarkers.length === 0 &&
    scope.pendingMarkers.size === 0 &&
    scope.spans.size <= 1
  );
}

/** An automated harness sees interactions by providing the global `TEST_TELEMETRY_SDK = { interactions: [] }`. */
function publishTestInteraction(payload: InteractionPayload): void {
  const harness = globalScope.TEST_TELEMETRY_SDK;
  if (isServer() || !isObject(harness)) return;
  if (!Array.isArray(harness.interactions))
    throw new TypeError("TEST_TELEMETRY_SDK.interactions is not a list");
  // `structuredClone` keeps the payload's maps as maps, and later changes to the payload do not
  // reach the harness.
  harness.interactions.push(structuredClone(payload));
}
