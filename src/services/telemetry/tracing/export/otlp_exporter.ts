/*
 * Converts spans to an OTLP payload and sends it through the injected `send`, with an optional
 * limit on sends in flight. `export` passes the payload to `dispatch`, which tracks the sending in
 * `concurrentExports`; that set serves both the capacity check and `flush`. A failed sending is
 * reported in the private `send` and travels on as a rejection to `export`, which gives the
 * payload to the buffer if one has been set. Whoever calls `dispatch` directly has to handle that
 * rejection.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { UnixTimeAnchor } from "../../unix_time_anchor.ts";
import { type RecordedSpan, spanToErrorServiceExtra } from "../recorded_span.ts";
import { TelemetryExportError } from "./export_errors.ts";
import { type OtlpPayload, type SpanKind, toOtlpResourceSpans } from "./otlp_format.ts";
import type { SpanExporter } from "./span_processor.ts";

export type SendSpans = (payload: OtlpPayload) => Promise<void>;

/** Takes the payloads whose sending has failed. */
interface PayloadBuffer {
  add(payload: OtlpPayload): void;
}

interface OTLPExporterDeps {
  readonly errorService: Pick<ErrorService, "errorException">;
  readonly send: SendSpans;
  /** How many sends may be in flight. Beyond it batches are dropped, so that a hanging collector costs no memory. */
  readonly concurrencyLimit?: number;
  readonly spanKind?: SpanKind;
  readonly exportErrorTags?: ReadonlyMap<string, string>;
}

export class OTLPExporter implements SpanExporter {
  private readonly unixTimeAnchor = new UnixTimeAnchor();
  private readonly concurrentExports = new Set<Promise<void>>();
  private buffer: PayloadBuffer | undefined;

  constructor(private readonly deps: OTLPExporterDeps) {}

  setBuffer(buffer: PayloadBuffer): void {
    this.buffer = buffer;
  }

  hasExportCapacity(): boolean {
    // With a limit of 1, one pending send makes this 1 < 1, so there is no room. Without a limit
    // there is always room.
    return this.concurrentExports.size < (this.deps.concurrencyLimit ?? Number.POSITIVE_INFINITY);
  }

  export(spans: readonly RecordedSpan[]): void {
    // Emptiness is tested first, so an empty batch reports nothing even at the limit. A batch
    // refused here is dropped before conversion and doesn't reach the buffer.
    if (spans.length === 0 || !this.checkCapacity()) return;
    const { errorService, spanKind, exportErrorTags: tags } = this.deps;
    const payload = reportFailure(
      errorService,
      () => toOtlpResourceSpans(spans, this.unixTimeAnchor.calibrated(), spanKind),
      () => ({
        errorMessagePrefix: "OTLPSpanAdapter: Unable to convert spans",
        tags,
        extra: spanToErrorServiceExtra(spans),
      }),
    );
    // `dispatch` has reported the failure.
    if (payload) this.dispatch(payload).catch(() => this.buffer?.add(payload));
  }

  /** Rejects, after reporting it, when the sending fails. */
  async dispatch(payload: OtlpPayload): Promise<void> {
    // A refusal at the limit is reported, but the promise still resolves.
    if (payload.resourceSpans.length === 0 || !this.checkCapacity()) return;
    const sending = this.send(payload);
    // Added before the first `await`, so an export that follows at once already counts it.
    this.concurrentExports.add(sending);
    try {
      await sending;
    } finally {
      this.concurrentExports.delete(sending);
    }
  }

  async flush(): Promise<void> {
    // Waits for the sends in flight at this moment, and rejects if one of them fails.
    await Promise.all(this.concurrentExports);
  }

  private async send(payload: OtlpPayload): Promise<void> {
    const { errorService, exportErrorTags: tags, send } = this.deps;
    try {
      await send(payload);
    } catch (error) {
      errorService.errorException(error, { errorMessagePrefix: "OTLPExporter: Unable to send spans", tags });
      throw error;
    }
  }

  private checkCapacity(): boolean {
    if (this.hasExportCapacity()) return true;
    this.deps.errorService.errorException(
      new TelemetryExportError("OTLPExporter: Concurrency Limit Reached"),
      {
        tags: new Map(this.deps.exportErrorTags).set("hasSpanBuffer", String(this.buffer !== undefined)),
      },
    );
    return false;
  }
}
