/*
 * Offers the page's spans to outside code through a global object and passes them on to the next
 * processor. Listeners arrive in two ways: from queues filled before construction, or through the
 * functions that the constructor publishes. Both end up in the same private lists. Spans are
 * converted to OTLP payloads for these listeners, and only when there are some.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { type OtlpPayload, toOtlpResourceSpans } from "#services/telemetry/tracing/export/otlp_format.ts";
import {
  ForwardingSpanProcessor,
  type SpanProcessor,
} from "#services/telemetry/tracing/export/span_processor.ts";
import type { RecordedSpan } from "#services/telemetry/tracing/recorded_span.ts";
import { UnixTimeAnchor } from "#services/telemetry/unix_time_anchor.ts";

type SpanListener = (payload: OtlpPayload) => void;

/**
 * The declaration has to use `var`, since `let` and `const` would not give `globalThis` a typed
 * property.
 */
declare global {
  /** Through this, outside code hears of the page's spans. Code that runs before the page's own fills the queues. */
  var TELEMETRY:
    | {
        queuedOnSpanStartListener?: SpanListener[];
        queuedOnSpanEndListener?: SpanListener[];
        addOnSpanStartListener?(listener: SpanListener): void;
        addOnSpanEndListener?(listener: SpanListener): void;
      }
    | undefined;
}

/** Publishes the start and the end of every span, sampled or not. */
export class ExposeToWindowProcessor extends ForwardingSpanProcessor {
  private readonly unixTimeAnchor = new UnixTimeAnchor();
  private readonly startListeners: SpanListener[] = [];
  private readonly endListeners: SpanListener[] = [];

  constructor(
    private readonly errorService: Pick<ErrorService, "errorException">,
    nextProcessor: SpanProcessor,
  ) {
    super(nextProcessor);
    reportFailure(errorService, () => {
      // Read before the assignment below replaces the object, or the queues would be lost.
      const earlier = globalThis.TELEMETRY;
      // The spread keeps what others have put on the object, while the two functions are always
      // this processor's own.
      globalThis.TELEMETRY = {
        ...earlier,
        addOnSpanStartListener: (listener) => void this.startListeners.push(listener),
        addOnSpanEndListener: (listener) => void this.endListeners.push(listener),
      };
      // The queues are copied once, so later additions must use the functions above. An absent
      // queue counts as empty.
      this.startListeners.push(...(earlier?.queuedOnSpanStartListener ?? []));
      this.endListeners.push(...(earlier?.queuedOnSpanEndListener ?? []));
    });
  }

  override onSpanStart(span: RecordedSpan): void {
    this.publish(this.startListeners, [span]);
    super.onSpanStart(span);
  }

  /**
   * Receives ended spans in groups, and end listeners get one payload for each group, not one for
   * each span.
   */
  override process(spans: readonly RecordedSpan[]): void {
    this.publish(this.endListeners, spans);
    super.process(spans);
  }

  private publish(listeners: readonly SpanListener[], spans: readonly RecordedSpan[]): void {
    // Skips the conversion altogether while nobody listens.
    if (listeners.length === 0) return;
    reportFailure(this.errorService, () => {
      // The time anchor is calibrated for each payload, and all listeners receive the same payload
      // object.
      const payload = toOtlpResourceSpans(spans, this.unixTimeAnchor.calibrated());
      for (const listener of listeners) listener(payload);
    });
  }
}
