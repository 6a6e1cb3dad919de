/*
 * Creates, times out and closes the spans of a scope, while an async context variable carries the
 * span of the running code. A new span takes that current span as its parent unless the caller
 * gives another. The `finalized` flag on the record is what keeps the timer, the caller and a
 * discard from closing the same span twice: the first of them decides the outcome.
 */
import { AsyncContextVariable } from "#base/async/context.ts";
import { startTimeout } from "#base/async/timers.ts";
import type { InteractionSpanStatus } from "../interaction_payload.ts";
import { type InteractionAttributes, InteractionSpanRecord } from "../scope/interaction_span_record.ts";
import type { TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";

export interface InteractionSpanOptions {
  name: string;
  timeoutMs?: number;
  attributes?: InteractionAttributes;
}

/** Opens and closes the spans of scopes, and knows the span of the running code. */
export class SpanController {
  private readonly spanStoreVariable = new AsyncContextVariable<InteractionSpanRecord>({ name: "spanStore" });

  constructor(
    private readonly deps: {
      config: TelemetryConfig;
      /** Called when a scope no longer has to wait for one of its spans. */
      onSpanClosed(scope: TelemetryContextStore): void;
    },
  ) {}

  get currentSpan(): InteractionSpanRecord | undefined {
    return this.spanStoreVariable.get();
  }

  runWithSpan<R>(span: InteractionSpanRecord, fn: () => R): R {
    return this.spanStoreVariable.run(span, fn);
  }

  /**
   * An explicit `undefined` for `parent` or `timeoutMs` also selects the default.
   */
  createSpan(
    scope: TelemetryContextStore,
    { name, timeoutMs = this.deps.config.spanTimeoutMs, attributes }: InteractionSpanOptions,
    parent = this.currentSpan,
  ): InteractionSpanRecord {
    const span = new InteractionSpanRecord(name, timeoutMs, { root: scope, parent }, () =>
      this.deps.onSpanClosed(scope),
    );
    if (attributes) span.setAttributes(attributes);
    // If nothing has closed the span by then, the timer fails it, and an "ok" that arrives later
    // is ignored.
    span.cancelTimeout = startTimeout(() => this.finalizeSpan(span, "failed"), timeoutMs);
    scope.spans.add(span);
    scope.recordActivity();
    return span;
  }

  finalizeSpan(span: InteractionSpanRecord, status: InteractionSpanStatus): void {
    if (span.finalized) return;
    span.finalized = true;
    span.cancelTimeout?.();
    // With a `timeoutMs` of 1000, a span that ran for 1200 ms fails even if "ok" was passed, while
    // one of exactly 1000 ms keeps the given status.
    span.endTime = performance.now();
    // Synchronous work can outlast the limit without the timer ever getting its turn.
    span.status = span.endTime - span.startTime > span.timeoutMs ? "failed" : status;
    this.deps.config.guard("SpanController: onFinalized threw unexpectedly", span.onFinalized);
  }

  discardSpan(scope: TelemetryContextStore, span: InteractionSpanRecord): void {
    // A later `finalizeSpan` now returns early, so the close has to be announced from here.
    span.finalized = true;
    span.cancelTimeout?.();
    scope.spans.delete(span);
    this.deps.onSpanClosed(scope);
  }

  failCurrentSpan(): void {
    if (this.currentSpan) this.finalizeSpan(this.currentSpan, "failed");
  }
}
