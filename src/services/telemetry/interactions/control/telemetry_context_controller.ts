/*
 * Gives traced code its operations on the current scope, from opening spans and resolving markers
 * to failing or cancelling the whole interaction. `runTracedOperation` joins or creates a scope
 * and runs the function with both the scope and its span set, so the other methods, called from
 * inside, know what to act on. Each of those looks the scope up first; when there is none, some
 * report misuse and others quietly do nothing. Span changes go through the span controller, and
 * changes to the scope's outcome through the lifecycle.
 */
import type { AnalyticsEventDefinition } from "#services/analytics/events/definition.ts";
import type { DomainContext } from "../domain_contexts.ts";
import type { InteractionSpanStatus, MarkerKind, MarkerStatus } from "../interaction_payload.ts";
import { createMarker, type Marker } from "../markers.ts";
import type { CurrentScope } from "../scope/current_scope.ts";
import type { InteractionAttributes, InteractionSpanRecord } from "../scope/interaction_span_record.ts";
import type {
  BeforeFinalizedCallback,
  ReplacedUserOperation,
  TelemetryContextStore,
  TrackEventRecord,
} from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";
import type { ErrorController } from "./error_controller.ts";
import { addPendingMarkers } from "./marker_recorder.ts";
import type { ScopeLifecycle } from "./scope_lifecycle.ts";
import type { InteractionSpanOptions, SpanController } from "./span_controller.ts";

type Scope = TelemetryContextStore;

export interface TraceOptions extends InteractionSpanOptions {
  /** The start of the scope, if the call opens one. */
  startTime?: number;
  /** The scope succeeds once all of these are marked or skipped. */
  requiredMarkers?: readonly Marker[];
  /** Joins an enclosing scope as usual, but never the page load. */
  newInteraction?: boolean;
}

/** Keeps no scope in memory. */
export interface InteractionHandle {
  /**
   * Copied out of the scope, so it stays readable after the scope is gone.
   */
  readonly traceId: string;
  hasEnded(): boolean;
  cancel(): void;
}

/** What traced code can do with the scope in which it runs. Misuse is reported, never thrown. */
export class TelemetryContextController {
  constructor(
    private readonly deps: {
      config: TelemetryConfig;
      currentScope: CurrentScope;
      errorController: ErrorController;
      lifecycle: ScopeLifecycle;
      spanController: SpanController;
    },
  ) {}

  getContextStore(): Scope | undefined {
    return this.deps.currentScope.getContextStore();
  }

  getActiveTraceId(): string | undefined {
    return this.getContextStore()?.traceId;
  }

  getPublicHandle(): InteractionHandle | undefined {
    const scope = this.getContextStore();
    return scope && createHandle(scope.traceId, new WeakRef(scope), this.deps.lifecycle);
  }

  /** Runs `fn` in a span of the current scope, or of a new one. A promise keeps the span open until it settles. */
  runTracedOperation<R>(options: TraceOptions, fn: () => R): R {
    const { config, currentScope, lifecycle, spanController } = this.deps;
    // With `newInteraction`, the scope comes straight from the variable and is dropped if it is
    // the fallback, so the call either joins a scope opened around it or creates one.
    const enclosing = options.newInteraction ? currentScope.variable.get() : this.getContextStore();
    const reused = options.newInteraction && currentScope.isFallback(enclosing) ? undefined : enclosing;
    // Once the event is scheduled the scope takes no more spans, so `fn` runs untraced and its
    // result or exception passes straight through.
    if (reused?.sendEventScheduled) return fn();

    const scope = reused ?? lifecycle.createRootContext(options.startTime);
    // The markers have to be pending before `fn` starts, because `fn` may mark them synchronously.
    if (options.requiredMarkers) addPendingMarkers(config, scope, options.requiredMarkers);
    const span = spanController.createSpan(scope, options);
    config.logger?.onSpanCreated(scope, span.name, span.attributes);
    // Both variables are set around `fn`, so nested calls can join this scope and their spans take
    // this one as parent.
    return currentScope.variable.run(scope, () =>
      spanController.runWithSpan(span, () => this.executeAndFinalize(scope, span, fn)),
    );
  }

  /**
   * Gives `undefined` without a scope or once its event is scheduled. The caller must close the
   * span with `endSpan`, or its timeout ends it as failed.
   */
  startSpan(options: InteractionSpanOptions): InteractionSpanRecord | undefined {
    const scope = this.getContextStore();
    return scope && !scope.sendEventScheduled
      ? this.deps.spanController.createSpan(scope, options)
      : undefined;
  }

  /** Needs no current scope: a page has lost it by the time that a request is answered. */
  endSpan(span: InteractionSpanRecord, status: InteractionSpanStatus): void {
    this.deps.spanController.finalizeSpan(span, status);
  }

  /** The scope cannot succeed before the promise is fulfilled, and fails if it is rejected. */
  waitFor<T>({ name, timeoutMs }: { name: string; timeoutMs?: number }, promise: Promise<T>): Promise<T> {
    const { config, errorController, lifecycle, spanController } = this.deps;
    const scope = this.expectScope("warning", "waitFor");
    // The promise is handed back untouched, so callers can wrap one without checking for a scope.
    if (!scope || scope.sendEventScheduled) return promise;

    config.logger?.onWaitForStarted(scope, name);
    // The marker and the span share a name: waiting for "fonts" gives "waitfor-fonts" for both.
    const marker = createMarker(`waitfor-${name}`);
    addPendingMarkers(config, scope, [marker]);
    const span = spanController.createSpan(scope, { name: `waitfor-${name}`, timeoutMs });
    // The scope is captured here, because another scope, or none, may be current when the promise
    // settles. These handlers sit on a side branch: the caller gets the original promise and must
    // still handle its rejection, while the branch itself raises no unhandled one.
    promise.then(
      () => {
        // The span is closed before the marker is resolved, since the last pending marker can let
        // the scope succeed.
        spanController.finalizeSpan(span, "ok");
        this.resolveMarker(scope, marker, "completed");
      },
      (reason) => {
        // The span is closed and the error recorded before the scope fails, so both are in place
        // when it ends.
        spanController.finalizeSpan(span, "failed");
        errorController.recordThrownError(scope, reason, span);
        lifecycle.failTelemetryContext(scope);
      },
    );
    return promise;
  }

  /**
   * Without a `time` the marker gets the present one. A given time must be on the clock of
   * `performance.now()`, not a Unix time. Outside a scope the call has no effect.
   */
  mark(marker: Marker, time?: number, kind?: MarkerKind): void {
    this.resolveMarker(this.getContextStore(), marker, "completed", time, kind);
  }

  /**
   * A skipped marker no longer holds the scope back, but is recorded with its own status.
   */
  skipRequired(marker: Marker): void {
    this.resolveMarker(this.getContextStore(), marker, "skipped");
  }

  addRequiredMarkers(markers: readonly Marker[]): void {
    const { config } = this.deps;
    const scope = this.getContextStore();
    const added = scope ? addPendingMarkers(config, scope, markers) : [];
    // When no marker was added, the call is not logged and does not count as activity, so
    // repeating it cannot keep an idle scope alive.
    if (!scope || added.length === 0) return;
    config.logger?.onRequiredMarkersAdded(scope, added);
    scope.recordActivity();
  }

  /** Merges the properties into those that the scope has for this context. */
  setDomainContext<Props extends object>(context: DomainContext<Props>, properties: Props): void {
    const scope = this.expectScope("error", "setDomainContext");
    if (scope) this.deps.lifecycle.setStoreDomainContext(scope, context, properties);
  }

  setReplacedUserOperation({ name, type }: ReplacedUserOperation): void {
    const scope = this.expectScope("error", "setReplacedUserOperation");
    // Only a manual operation blocks another. If the tracer captured "a", a manual "b" replaces
    // it; a manual "c" after that is reported, and "b" stays.
    if (scope?.replacedUserOperation?.source === "manual") {
      this.deps.config.reportMisuse(
        "warning",
        `setReplacedUserOperation: Multiple replaced user operations set for the same traced execution scope. ${name} ignored in favor of ${scope.replacedUserOperation.name}`,
      );
    } else if (scope) {
      scope.replacedUserOperation = { name, type, source: "manual" };
    }
  }

  setSpanAttributes(attributes: InteractionAttributes): void {
    const scope = this.expectScope("error", "setSpanAttributes");
    const span = this.deps.spanController.currentSpan;
    // A missing scope has been reported by now, but a scope without a current span is passed over
    // in silence.
    if (!scope || !span) return;
    span.setAttributes(attributes);
    this.deps.config.logger?.onSpanAttributesSet(scope, span.name, attributes);
  }

  addToMetric(name: string, amount: number): void {
    this.getContextStore()?.addToMetric(name, amount);
  }

  /** The first name holds. */
  setInteractionName(name: string): void {
    const scope = this.expectScope("warning", "setInteractionName");
    // Later names are ignored without a report.
    if (scope) scope.interactionName ??= name;
  }

  /** The first event holds. */
  setInteractionEvent<Props extends object>(
    definition: AnalyticsEventDefinition<Props>,
    properties: Props,
  ): void {
    // Without a scope of its own the call is reported, so it cannot turn the page load into
    // another event.
    const scope = this.expectOwnScope("setInteractionEvent");
    if (!scope) return;
    scope.interactionEvent ??= { definition, properties };
    const { eventType } = scope.interactionEvent.definition;
    // On the first call this compares the definition with itself and returns. A repeat with the
    // same type is silent too, but its properties are not merged into the first ones.
    if (eventType === definition.eventType) return;
    this.deps.config.reportMisuse(
      "warning",
      `setInteractionEvent: Interaction event already set for the same traced execution scope. ${definition.eventType} ignored in favor of ${eventType}`,
    );
  }

  setTelemetryContextTimeout(ms: number): void {
    const scope = this.expectOwnScope("setTelemetryContextTimeout");
    // Logged only when the timeout controller reports that it took the new limit.
    if (scope?.timeoutController.setTotalTimeout(ms)) this.deps.config.logger?.onTimeoutConfigured(scope, ms);
  }

  setCaptureTrackEvents(captureTrackEvents: boolean): void {
    const scope = this.expectScope("warning", "setCaptureTrackEvents");
    if (scope) scope.captureTrackEvents = captureTrackEvents;
  }

  captureTrackEvent(record: TrackEventRecord): void {
    const scope = this.getContextStore();
    // Events are kept only if the scope asked for them, and a released scope collects nothing
    // more.
    if (!scope?.captureTrackEvents || scope.released) return;
    scope.capturedTrackEvents.push(record);
    scope.recordActivity();
  }

  onBeforeContextFinalized(callback: BeforeFinalizedCallback): void {
    const scope = this.getContextStore();
    // With no scope, or a released one, the callback is dropped and will not run.
    if (scope && !scope.released) scope.beforeContextFinalizedCallbacks.push(callback);
  }

  failInteractionEvent(): void {
    const scope = this.getContextStore();
    if (!scope) return;
    // There may be no current span; the scope fails either way.
    this.deps.spanController.failCurrentSpan();
    this.deps.lifecycle.failTelemetryContext(scope);
  }

  cancelInteractionEvent(): void {
    const scope = this.expectScope("error", "cancelInteractionEvent");
    if (scope) this.deps.lifecycle.cancelTelemetryContext(scope);
  }

  /**
   * Callers see the type `R`, while the implementation works with `unknown`, because TypeScript
   * cannot prove that the promise returned by `then` is an `R`.
   */
  private executeAndFinalize<R>(scope: Scope, span: InteractionSpanRecord, fn: () => R): R;
  private executeAndFinalize(scope: Scope, span: InteractionSpanRecord, fn: () => unknown): unknown {
    const { config, errorController, spanController } = this.deps;
    function succeed(value: unknown): unknown {
      spanController.finalizeSpan(span, "ok");
      config.logger?.onSpanFinalized(scope, span.name, "ok");
      return value;
    }
    function fail(error: unknown): never {
      // The error is recorded against the span that threw it, then thrown again, so tracing does
      // not change what the caller has to handle.
      spanController.finalizeSpan(span, "failed");
      errorController.recordThrownError(scope, error, span);
      config.logger?.onSpanFinalized(scope, span.name, "failed");
      throw error;
    }
    try {
      const result = fn();
      // Only a real `Promise` keeps the span open; another thenable counts as a finished result
      // and ends it at once. The caller gets the derived promise, which settles after the span has
      // been closed.
      return result instanceof Promise ? result.then(succeed, fail) : succeed(result);
    } catch (error) {
      return fail(error);
    }
  }

  private resolveMarker(
    scope: Scope | undefined,
    marker: Marker,
    status: MarkerStatus,
    time = performance.now(),
    kind: MarkerKind = "default",
  ): void {
    // Callers may pass `undefined` as the scope, which makes marking outside a scope a silent
    // no-op.
    if (scope) this.deps.lifecycle.resolveMarker(scope, { marker, status, time, kind });
  }

  private expectScope(level: "error" | "warning", operation: string): Scope | undefined {
    return this.getContextStore() ?? this.reportOutsideScope(level, operation);
  }

  /** For what must never change the page load by accident. */
  private expectOwnScope(operation: string): Scope | undefined {
    // Reads the variable itself and not `getContextStore`, which can also answer with the fallback
    // scope.
    return this.deps.currentScope.variable.get() ?? this.reportOutsideScope("warning", operation);
  }

  /**
   * Yields `undefined`, so that it can stand on the right of `??` in the two lookups above.
   */
  private reportOutsideScope(level: "error" | "warning", operation: string): undefined {
    this.deps.config.reportMisuse(level, `${operation}: called outside of a traced execution scope`);
  }
}

// Made out here, so that its closures cannot see the scope itself.
function createHandle(traceId: string, ref: WeakRef<Scope>, lifecycle: ScopeLifecycle): InteractionHandle {
  return {
    traceId,
    // A scope that has been garbage collected counts as ended.
    hasEnded: () => ref.deref()?.hasEnded ?? true,
    cancel() {
      const scope = ref.deref();
      // Cancelling an ended or collected scope does nothing, so a handle can be kept and used at
      // any time.
      if (scope && !scope.hasEnded) lifecycle.cancelTelemetryContext(scope);
    },
  };
}
