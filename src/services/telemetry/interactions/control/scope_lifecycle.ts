/*
 * Decides when an interaction's scope ends, with which status, and when its event goes out.
 * Required markers, explicit failure or cancellation, and timeouts all lead to endContext, which
 * stores the outcome; maybeScheduleSendEvent then waits until no span is open and defers finalize,
 * which dispatches the event and releases the scope. All progress is kept in the scope itself, so
 * one instance can serve many scopes. Until sendEventScheduled is set, a later failure can still
 * replace an earlier outcome.
 */
import { ProbabilisticSampler } from "../../tracing/sampling/probabilistic_sampler.ts";
import type { DomainContext, DomainContextProviderRegistry } from "../domain_contexts.ts";
import type { EventDispatcher } from "../event/event_dispatcher.ts";
import type { InteractionStatus, StatusDescription } from "../interaction_payload.ts";
import type { Marker, RecordedMarker } from "../markers.ts";
import type { CurrentScope } from "../scope/current_scope.ts";
import { TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TimeoutKind } from "../scope/timeout_controller.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";
import { recordMarker } from "./marker_recorder.ts";

type Scope = TelemetryContextStore;

/** Takes a scope from open through ended and scheduled to released. */
export class ScopeLifecycle {
  private readonly probabilisticSampler = new ProbabilisticSampler();

  constructor(
    private readonly deps: {
      config: TelemetryConfig;
      currentScope: CurrentScope;
      domainContextProviders: DomainContextProviderRegistry;
      eventDispatcher: EventDispatcher;
    },
  ) {}

  createRootContext(startTime: number | undefined): Scope {
    const { traceSampleRate, idleTimeoutMs, logger } = this.deps.config;
    const { decision, rv, th } = this.probabilisticSampler.sample({ probability: traceSampleRate });
    const scope = new TelemetryContextStore({ sampleResult: decision, rv, th }, idleTimeoutMs, startTime);
    logger?.onContextCreated(scope, scope.eventId, scope.startTime);
    scope.timeoutController.start((kind) => this.handleTimeout(scope, kind));
    return scope;
  }

  /** Records a marker. With the last of the required ones, the scope has succeeded. */
  resolveMarker(scope: Scope, record: Omit<RecordedMarker, "isRequired">): void {
    const { config } = this.deps;
    if (scope.released) return;
    // True just for a marker that was still pending, so a repeat of a required marker counts as an
    // optional one.
    const isRequired = scope.pendingMarkers.delete(record.marker);
    // A marker that was dropped for coming too often does not count as activity either.
    if (!recordMarker(config, scope, { ...record, isRequired })) return;
    // With A and B required, A leaves one pending and changes nothing; B leaves none and ends the
    // scope as "ok". An optional marker does not end it, even when nothing is pending.
    if (isRequired && scope.status === "unset" && scope.pendingMarkers.size === 0) {
      this.endContext(scope, "ok", undefined, record.time);
      // Holds the event back until the next timeout, so that spans and markers following the
      // success are still included. The end time remains that of the last required marker.
      scope.pendingFinalIdleTimeout = true;
      config.logger?.onContextSucceeded(scope, scope.status, scope.recordedMarkers);
    }
    scope.recordActivity();
  }

  setStoreDomainContext<Props extends object>(
    scope: Scope,
    context: DomainContext<Props>,
    properties: Props,
  ): void {
    if (scope.released) return;
    const existing = scope.domainContexts.get(context.contextName);
    this.deps.config.logger?.onDomainContextSet(scope, context.contextName, existing !== undefined);
    // Merges with earlier properties, the new ones winning: { a: 1, b: 2 } followed by { b: 3 }
    // gives { a: 1, b: 3 }.
    scope.domainContexts.set(context.contextName, {
      context,
      properties: { ...existing?.properties, ...properties },
    });
  }

  onSpanFinalized(scope: Scope): void {
    scope.recordActivity();
    // An ended scope may have been waiting for just this span to close.
    this.maybeScheduleSendEvent(scope);
  }

  failTelemetryContext(scope: Scope): void {
    if (scope.status === "failed" || scope.sendEventScheduled) return;
    // The description and the override message both depend on the old status, so they come before
    // endAndSend replaces it.
    const description = FAILURE_DESCRIPTIONS[scope.status];
    this.reportOverride(scope, "failTelemetryContext: error", "failed");
    this.deps.config.logger?.onContextFailed(scope, description);
    this.endAndSend(scope, "failed", description);
  }

  cancelTelemetryContext(scope: Scope): void {
    // Cancelling can override a success but not a failure, whereas failTelemetryContext can
    // override both success and cancellation.
    if (scope.status === "failed" || scope.status === "cancelled" || scope.sendEventScheduled) return;
    this.reportOverride(scope, "cancelInteractionEvent: cancel", "cancelled");
    this.deps.config.logger?.onContextCancelled(scope);
    this.endAndSend(scope, "cancelled");
  }

  private reportOverride(
    { status, interactionName = "unknown" }: Scope,
    cause: string,
    newStatus: InteractionStatus,
  ): void {
    // An unset status means this is the first outcome, so nothing is being overridden. A failed
    // one does not get here, as both callers return early for it, which leaves "ok" and
    // "cancelled".
    if (status === "unset") return;
    const outcome = status === "ok" ? "resolved as successful" : "was cancelled";
    this.deps.config.reportMisuse(
      "error",
      `${cause} reported after Interaction: ${interactionName} ${outcome}. Overriding status to ${newStatus}.`,
    );
  }

  private handleTimeout(scope: Scope, kind: TimeoutKind): void {
    const { pendingMarkers, recordedMarkers, timeoutController } = scope;
    // After the end, a timeout of either kind completes the final wait. If a span is still open,
    // nothing is scheduled yet and onSpanFinalized tries again.
    if (scope.hasEnded) {
      if (scope.pendingFinalIdleTimeout) scope.statusDescription = "completed";
      scope.pendingFinalIdleTimeout = false;
      this.maybeScheduleSendEvent(scope);
    } else if (kind === "total") {
      if (scope.interactionName !== undefined) {
        const hadRequiredMarkers = recordedMarkers.some(({ isRequired }) => isRequired);
        this.deps.config.logger?.onContextTimedOut(
          scope,
          timeoutController.totalTimeoutMs,
          [...pendingMarkers],
          hadRequiredMarkers,
        );
      }
      this.endAndSend(
        scope,
        "failed",
        pendingMarkers.size > 0 ? "marker_not_reached_timeout" : "limit_timeout",
      );
    } else if (pendingMarkers.size === 0 && !scope.hasOpenSpans) {
      this.endAndSend(scope, "ok", "idle_timeout");
    }
  }

  private endAndSend(scope: Scope, status: InteractionStatus, description?: StatusDescription): void {
    this.endContext(scope, status, description, performance.now());
    // A failure or cancellation after a success does not sit out the rest of the idle wait.
    scope.pendingFinalIdleTimeout = false;
    this.maybeScheduleSendEvent(scope);
  }

  private endContext(
    scope: Scope,
    status: InteractionStatus,
    description: StatusDescription | undefined,
    endTime: number,
  ): void {
    const { config, domainContextProviders } = this.deps;
    scope.status = status;
    // Cancelling passes no description, so one that was set earlier is kept.
    scope.statusDescription = description ?? scope.statusDescription;
    scope.endTime = endTime;
    for (const [name, provider] of domainContextProviders.providers) {
      // A context set explicitly, or captured at an earlier end of this scope, wins over its
      // provider.
      if (scope.domainContexts.has(name)) continue;
      config.guard(`Error capturing domain context ${name}:`, () =>
        this.setStoreDomainContext(scope, provider.context, provider.getProps()),
      );
    }
  }

  private maybeScheduleSendEvent(scope: Scope): void {
    if (!scope.hasEnded || scope.pendingFinalIdleTimeout || scope.sendEventScheduled || scope.hasOpenSpans)
      return;
    // Set before the deferral, so that a second call in between cannot schedule another event and
    // the outcome can no longer be overridden.
    scope.sendEventScheduled = true;
    scope.timeoutController.stop();
    // Read now: a name given between here and finalize does not cause an event to be sent.
    const isNamed = scope.interactionName !== undefined;
    // Deferred, so that the code which ended the scope can still record its error or its last marker.
    setTimeout(() => this.finalize(scope, isNamed), 0);
  }

  private finalize(scope: Scope, sendsEvent: boolean): void {
    const { config, currentScope, eventDispatcher } = this.deps;
    if (sendsEvent) config.logger?.onSendEventScheduled(scope);
    currentScope.clearFallback(scope);
    const markWithTime = (marker: Marker, time: number) =>
      recordMarker(config, scope, { marker, time, status: "completed", kind: "default", isRequired: false });
    // Emptying the list first makes each callback run once. Markers that the callbacks record
    // still make it into the event, which is dispatched afterwards.
    for (const callback of scope.beforeContextFinalizedCallbacks.splice(0)) {
      config.guard("Error in onBeforeContextFinalized callback:", () => callback(scope.status, markWithTime));
    }
    try {
      if (sendsEvent) eventDispatcher.dispatchEvent(scope);
    } finally {
      // Released even if dispatching throws; from then on resolveMarker and setStoreDomainContext
      // ignore the scope.
      scope.release();
    }
  }
}

/**
 * Keyed by the status before the failure. "failed" has no key because failTelemetryContext returns
 * before the lookup in that case.
 */
const FAILURE_DESCRIPTIONS = {
  unset: "explicit",
  ok: "explicit_after_success",
  cancelled: "explicit_after_cancel",
} as const;
