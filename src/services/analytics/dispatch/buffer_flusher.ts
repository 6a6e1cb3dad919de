/*
 * Empties a user's event buffer into the analytics service, one flush at a time. A flush reads the
 * stored events, fills in missing clock skew if it has a coordinator, splits the events into
 * batches and sends these side by side. A batch leaves the buffer once its send has succeeded or
 * finally failed. Reading, sending and deleting run in spans of their own, which record an error
 * and pass it on, so that it reaches the caller of `flush`.
 */
import { retryWithBackoff } from "#base/async/retry.ts";
import type { FlagReader } from "#base/flags/read_feature_flag.ts";
import type { Clock } from "#base/time/clock.ts";
import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import { MessageBusError } from "#services/host_rpc/errors.ts";
import { HttpError } from "#services/http/http_errors.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { AnalyticsEventService } from "../analytics_event_service.ts";
import type { SkewCoordinator } from "../clock/skew_coordinator.ts";
import { createBatchRequest, splitIntoBatches } from "./batches.ts";
import { RARELY_SAMPLED, recordFailure } from "./buffer_spans.ts";
import type { AnalyticsEventBuffer } from "./dispatcher.ts";

const COMMON_EXPERIMENTS_FLAG = "444f4f87";
/**
 * Counts the attempts after the first, so a batch is posted at most four times.
 */
const MAX_RETRIES = 3;

export interface BufferFlusherDeps {
  analyticsEventService: Pick<AnalyticsEventService, "recordAnalyticsEventBatchV2">;
  clock: Clock;
  eventBuffer: AnalyticsEventBuffer;
  readFlag: FlagReader;
  skewCoordinator?: SkewCoordinator;
  tracer: Tracer;
  userId?: string;
}

/** Moves a user's events from the buffer to the service. */
export class BufferFlusher {
  /**
   * Settles when the latest flush has ended and does not reject, so a failed flush cannot block
   * those queued behind it.
   */
  private lastFlush: Promise<unknown> = Promise.resolve();

  constructor(private readonly deps: BufferFlusherDeps) {}

  /** Waits its turn, since two flushes at once would read and send the same events. */
  flush(): Promise<void> {
    const flush = this.lastFlush.then(() =>
      this.deps.tracer.runRootAsync("buffered_analytics.flush", RARELY_SAMPLED, (span) => this.doFlush(span)),
    );
    this.lastFlush = Promise.allSettled([flush]);
    return flush;
  }

  /**
   * Waits for the flush that is last in line at the time of the call, not for one that is queued
   * later.
   */
  async whenIdle(): Promise<void> {
    await this.lastFlush;
  }

  private async doFlush(span: Span): Promise<void> {
    const { eventBuffer, skewCoordinator, tracer, userId } = this.deps;
    const events = await this.runStep("buffered_analytics.flush.get_from_buffer", span, () =>
      eventBuffer.getAllByUserId(userId),
    );
    if (events.length === 0) return span.abort();
    if (span.isRecording()) await this.recordBufferSize(span);

    // Events beyond the batches stay in the buffer: of 600 small ones, 500 go now and 100 wait for
    // another flush.
    const batches = splitIntoBatches(skewCoordinator?.addMissingClockSkew(events) ?? events);
    const sends = batches.map((batch) =>
      tracer.runAsync("buffered_analytics.flush_events", span, (child) => this.flushEvents(batch, child)),
    );
    // One batch's failure must not end the flush while another is on its way, and still in the buffer.
    await Promise.allSettled(sends);
    await Promise.all(sends);
  }

  private async recordBufferSize(span: Span): Promise<void> {
    const { totalEventCount, totalBufferByteSize } = await this.deps.eventBuffer.getStorageUsage();
    const attributes = new Map([["buffer.event_count", totalEventCount]]);
    if (totalBufferByteSize !== undefined) attributes.set("buffer.byte_size", totalBufferByteSize);
    span.addEvent("buffered_analytics.flush.buffer_size", attributes);
  }

  private async flushEvents(events: readonly AnalyticsEvent[], span: Span): Promise<void> {
    const { analyticsEventService, clock, eventBuffer, readFlag } = this.deps;
    // Built once, before the retries, so a repeated post carries the same `sentAt` as the first.
    const body = createBatchRequest(events, {
      sentAt: new Date(clock.now()).toISOString(),
      shareExperiments: readFlag(COMMON_EXPERIMENTS_FLAG, true),
    });
    try {
      await this.runStep("buffered_analytics.flush_events.send_events", span, () =>
        retryWithBackoff(
          () => analyticsEventService.recordAnalyticsEventBatchV2({ body }),
          isWorthRetrying,
          MAX_RETRIES,
        ),
      );
    } finally {
      // Also after a failure: a batch that the service keeps refusing would block all events behind it.
      await this.runStep("buffered_analytics.flush_events.delete_from_buffer", span, () =>
        eventBuffer.bulkDelete(events),
      );
    }
  }

  private runStep<T>(name: string, parent: Span, step: () => Promise<T>): Promise<T> {
    return this.deps.tracer.runAsync(name, parent, async (span) => {
      try {
        return await step();
      } catch (error) {
        recordFailure(span, `${name}.error`, error);
        throw error;
      }
    });
  }
}

/**
 * The status of an HTTP error plays no part here. Errors of other classes end the batch on its
 * first attempt.
 */
function isWorthRetrying(error: unknown): boolean {
  return error instanceof HttpError || error instanceof MessageBusError;
}
