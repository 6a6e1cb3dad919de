/*
 * Copies the spans and user operations of a tracer into the scope held by the async variable, and
 * captures nothing when there is none. The closures of a captured span share one `span` variable;
 * discarding clears it, which turns the other methods into no-ops. Children stay in the scope of
 * their parent's handle, wherever they are captured.
 */
import type { InteractionSpanStatus } from "../interaction_payload.ts";
import type { CurrentScope } from "../scope/current_scope.ts";
import type { InteractionAttributes, InteractionSpanRecord } from "../scope/interaction_span_record.ts";
import type { ReplacedUserOperation, TelemetryContextStore } from "../scope/telemetry_context_store.ts";
import type { TelemetryConfig } from "../telemetry_config.ts";
import type { InteractionSpanOptions, SpanController } from "./span_controller.ts";

type CaptureOptions = Omit<InteractionSpanOptions, "timeoutMs">;

export interface CapturedSpan {
  setAttributes(attributes: InteractionAttributes): void;
  setName(name: string): void;
  end(status: InteractionSpanStatus): void;
  /** Takes the span out of its scope. The handle does nothing from then on. */
  discard(): void;
  captureChild(options: CaptureOptions): CapturedSpan | undefined;
}

/** Mirrors a tracer's spans and user operations into the interaction in which they start. */
export class TracingApiCapture {
  constructor(
    private readonly deps: {
      config: TelemetryConfig;
      currentScope: CurrentScope;
      spanController: SpanController;
    },
  ) {}

  captureTracingApiSpan(options: CaptureOptions): CapturedSpan | undefined {
    const scope = this.deps.currentScope.variable.get();
    return scope && this.createCapturedSpan(options, scope);
  }

  captureTracingApiUserOperation(
    operation: ReplacedUserOperation,
  ): { setType(type: string): void } | undefined {
    const scope = this.deps.currentScope.variable.get();
    // An operation that is already set stays, whichever source it has.
    if (!scope || scope.replacedUserOperation || scope.sendEventScheduled) return undefined;
    const record = { ...operation, source: "tracing_api" as const };
    // The scope and `setType` share this object, so a later type reaches the scope. Once a manual
    // operation has replaced it, `setType` changes only the detached record.
    scope.replacedUserOperation = record;
    this.deps.config.logger?.onReplacedUopSet(scope, record);
    return {
      setType(type) {
        record.type = type;
      },
    };
  }

  private createCapturedSpan(
    options: CaptureOptions,
    scope: TelemetryContextStore,
    parent?: InteractionSpanRecord,
  ): CapturedSpan | undefined {
    if (scope.sendEventScheduled) return undefined;
    const { spanController } = this.deps;
    // Without a `parent`, `createSpan` falls back to the span of the running code.
    let span: InteractionSpanRecord | undefined = spanController.createSpan(scope, options, parent);
    return {
      setAttributes: (attributes) => span?.setAttributes(attributes),
      setName(name) {
        if (span) span.name = name;
      },
      end: (status) => span && spanController.finalizeSpan(span, status),
      discard() {
        // A second discard finds no span, so the scope is told only once.
        if (span) spanController.discardSpan(scope, span);
        span = undefined;
      },
      // Passes the captured span as parent, so the current span plays no part.
      captureChild: (childOptions) => span && this.createCapturedSpan(childOptions, scope, span),
    };
  }
}
