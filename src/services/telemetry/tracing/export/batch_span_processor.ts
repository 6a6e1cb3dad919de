/*
 * Collects sampled spans in a buffer and passes them to the next processor when the buffer is
 * full, when a timer runs out or when `flush` is called. These paths meet in `flushBuffer`, which
 * also stops the timer, so that the next batch gets its full waiting time.
 */
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { type RecordedSpan, spanToErrorServiceExtra } from "../recorded_span.ts";
import type { SpanProcessor } from "./span_processor.ts";

export interface BatchConfig {
  readonly maxBatchSize: number;
  /** Counts from the first span of a batch. */
  readonly maxBatchingTimeMs: number;
}

/** Gathers sampled spans, so that they leave in few requests. */
export class BatchSpanProcessor implements SpanProcessor {
  private readonly buffer: RecordedSpan[] = [];
  private cancelTimer: Disposer | undefined;

  constructor(
    private readonly nextProcessor: SpanProcessor,
    private readonly config: BatchConfig,
    private readonly errorService: Pick<ErrorService, "errorException">,
  ) {}

  onSpanStart(): void {}

  process(spans: readonly RecordedSpan[]): void {
    const { maxBatchSize, maxBatchingTimeMs } = this.config;
    for (const span of spans) {
      if (span.isSampled()) this.buffer.push(span);
      // Checking after each span keeps batches within the limit: with a limit of 2 and an empty
      // buffer, five sampled spans leave as 2 and 2, and the fifth waits for the timer.
      if (this.buffer.length >= maxBatchSize) this.flushBuffer();
    }
    // `??=` keeps a timer that is already running, so later spans don't postpone the batch.
    if (this.buffer.length > 0)
      this.cancelTimer ??= startTimeout(() => this.flushBuffer(), maxBatchingTimeMs);
  }

  flush(): Promise<void> {
    this.flushBuffer();
    return this.nextProcessor.flush();
  }

  private flushBuffer(): void {
    this.cancelTimer?.();
    this.cancelTimer = undefined;
    // The buffer is emptied before the hand-over, so a batch whose processing throws is reported
    // but not sent again.
    const batch = this.buffer.splice(0);
    const { maxBatchSize, maxBatchingTimeMs } = this.config;
    reportFailure(
      this.errorService,
      () => this.nextProcessor.process(batch),
      () => ({
        errorMessagePrefix: "Failed to export the span buffer from BatchSpanProcessor",
        extra: spanToErrorServiceExtra(batch)
          .set("maxBatchSize", maxBatchSize)
          .set("maxBatchingTimeMs", maxBatchingTimeMs),
      }),
    );
  }
}
