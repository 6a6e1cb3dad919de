// These make a pipeline usable while it is still being loaded. Their promises must not reject: whoever loads
// the pipeline reports a failure and answers with one that does nothing, which drops what has been waiting.
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { type RecordedSpan, spanToErrorServiceExtra } from "../recorded_span.ts";
import type { SpanExporter, SpanProcessor } from "./span_processor.ts";

type Reporter = Pick<ErrorService, "errorException">;

/**
 * Keeps starts and ends in separate queues until the processor has loaded, then replays them and
 * forwards directly.
 */
export class LazySpanProcessor implements SpanProcessor {
  private processor: SpanProcessor | undefined;
  private readonly started: RecordedSpan[] = [];
  private readonly ended: RecordedSpan[] = [];

  constructor(
    private readonly lazyProcessor: Promise<SpanProcessor>,
    private readonly errorService: Reporter,
  ) {
    // Registered in the constructor, so it runs before the continuation of a `flush` called during
    // loading: what has been waiting is handed over first. The `catch` also takes errors from
    // replaying the starts and from the flush in `catchUp`.
    lazyProcessor
      .then((processor) => this.catchUp(processor))
      .catch((error) => errorService.errorException(error));
  }

  onSpanStart(span: RecordedSpan): void {
    if (this.processor) this.processor.onSpanStart(span);
    else this.started.push(span);
  }

  process(spans: readonly RecordedSpan[]): void {
    reportFailure(
      this.errorService,
      () => (this.processor ? this.processor.process(spans) : this.ended.push(...spans)),
      failureOf("Failed to export the span buffer from LazySpanProcessor", spans),
    );
  }

  async flush(): Promise<void> {
    await (await this.lazyProcessor).flush();
  }

  private catchUp(processor: SpanProcessor): Promise<void> {
    // Set first, because `process` below would otherwise put the ended spans back into the queue.
    this.processor = processor;
    // Starts go before ends, since a processor that counts open spans must know a span before it
    // ends.
    for (const span of this.started.splice(0)) processor.onSpanStart(span);
    if (this.ended.length > 0) this.process(this.ended.splice(0));
    return processor.flush();
  }
}

export class LazySpanExporter implements SpanExporter {
  private resolvedExporter: SpanExporter | undefined;
  /**
   * Batches stay separate and in order, so the exporter gets them as they would have come without
   * the wait.
   */
  private readonly batches: (readonly RecordedSpan[])[] = [];

  constructor(
    readonly exporter: Promise<SpanExporter>,
    private readonly errorService: Reporter,
  ) {
    void exporter.then((resolved) => {
      // Set before the loop, so that `export` passes the batches on instead of queuing them again.
      this.resolvedExporter = resolved;
      for (const batch of this.batches.splice(0)) this.export(batch);
    });
  }

  export(spans: readonly RecordedSpan[]): void {
    reportFailure(
      this.errorService,
      () => (this.resolvedExporter ? this.resolvedExporter.export(spans) : this.batches.push(spans)),
      failureOf("Failed to export spans from LazySpanExporter", spans),
    );
  }

  async flush(): Promise<void> {
    await (await this.exporter).flush();
  }
}

function failureOf(errorMessagePrefix: string, spans: readonly RecordedSpan[]) {
  return () => ({ errorMessagePrefix, extra: spanToErrorServiceExtra(spans) });
}
