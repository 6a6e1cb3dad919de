/*
 * Stores analytics events in a buffer and sends them from there on a timer, with a second
 * dispatcher for events that cannot be stored. One circuit breaker guards storing and another the
 * timed flush; while the latter is open, new events bypass the buffer too. A tick of the timer
 * asks for leadership, then looks at the network and the clock skew, and only then flushes.
 * Disposal stops the timer, waits for running work and then gives up the leadership.
 */
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { type FlagReader, readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { systemClock } from "#base/time/clock.ts";
import type { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { OfflineStatusSource } from "#services/offline_status/offline_status_store.ts";
import { NoopTracer } from "#services/telemetry/tracing/noop.ts";
import { type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { AnalyticsEventService } from "../analytics_event_service.ts";
import { type AnalyticsStorage, InMemoryStorage } from "../analytics_storage.ts";
import type { AnchoredClock } from "../clock/anchored_clock.ts";
import { SkewCoordinator } from "../clock/skew_coordinator.ts";
import { SkewShareStore } from "../clock/skew_share_store.ts";
import { BufferFlusher, type BufferFlusherDeps } from "./buffer_flusher.ts";
import { RARELY_SAMPLED, recordFailure } from "./buffer_spans.ts";
import { CircuitBreaker } from "./circuit_breaker.ts";
import type {
  AnalyticsEventBuffer,
  AnalyticsEventDispatcher,
  LeadershipCoordinator,
  Urgency,
} from "./dispatcher.ts";
import { estimateEventSize } from "./event_size.ts";

const FLUSH_INTERVAL_MS = 2000;
/**
 * Limits by event type for the estimated size. An event exactly at its limit is still accepted.
 */
const MAX_EVENT_BYTES = { TRACK: 256_000, INTERACTION: 512_000 };
/**
 * Three failures in a row open a breaker. It then refuses calls until 30 seconds after the last
 * failure, and closes when a later call succeeds.
 */
const BREAKER_LIMITS = { failureThreshold: 3, resetAfterMs: 30_000 };
const RARE_REPORT = { sampleRate: 0.01 };
const FALLBACK_USED = "buffered_analytics.dispatch.fallback_dispatcher_used";

export interface BufferingOptions {
  analyticsEventService: Pick<AnalyticsEventService, "recordAnalyticsEventBatchV2" | "getTime">;
  errorService: Pick<ErrorService, "error">;
  eventBuffer?: AnalyticsEventBuffer;
  leadershipCoordinator?: LeadershipCoordinator;
  offlineStatusStore?: OfflineStatusSource;
  tracer?: Tracer;
  userId?: string;
  /** The clock that stamps the events. With it, the dispatcher measures how far it is from the service's. */
  anchoredClock?: AnchoredClock;
  /** Where the clients of one buffer tell each other that measurement. */
  storage?: AnalyticsStorage;
  startPeriodicFlushing?: boolean;
  readFlag?: FlagReader;
}

interface Deps extends BufferFlusherDeps, Pick<BufferingOptions, "errorService" | "offlineStatusStore"> {
  fallbackDispatcher: AnalyticsEventDispatcher;
  leadershipCoordinator: LeadershipCoordinator;
}

/**
 * Keeps events in a buffer that outlives the page, from which the leading client sends them in batches.
 * While buffering or flushing keeps failing, events go to the fallback.
 */
export class BufferedAnalyticsEventDispatcher implements AnalyticsEventDispatcher {
  private readonly flusher: BufferFlusher;
  private readonly putEventFn = new CircuitBreaker(
    (event: AnalyticsEvent) => this.deps.eventBuffer.put(event),
    BREAKER_LIMITS,
  );
  /**
   * Only timed flushes count here. A direct call of `flush` goes round this breaker and neither
   * opens nor closes it.
   */
  private readonly flushFn = new CircuitBreaker(() => this.flush(), BREAKER_LIMITS);
  /**
   * Covers a tick up to the scheduling of the next one, so that `dispose` can wait for it.
   */
  private lastTick?: Promise<void>;
  private cancelNextTick?: Disposer;
  private isDisposed = false;

  private constructor(private readonly deps: Deps) {
    this.flusher = new BufferFlusher(deps);
  }

  /** Answers with the fallback itself unless there are both a buffer and a leadership coordinator. */
  static create(
    fallbackDispatcher: AnalyticsEventDispatcher,
    options: BufferingOptions,
  ): AnalyticsEventDispatcher {
    const { analyticsEventService, anchoredClock, eventBuffer, leadershipCoordinator } = options;
    if (!eventBuffer || !leadershipCoordinator) {
      // Having neither part is a valid setup and stays silent. Having just one is reported.
      if (eventBuffer || leadershipCoordinator) {
        const missing = eventBuffer ? "leadership coordinator" : "event buffer";
        options.errorService.error(
          `Buffered analytics ${missing} was not provided. Falling back to online dispatch.`,
          RARE_REPORT,
        );
      }
      return fallbackDispatcher;
    }

    const {
      readFlag = readFeatureFlag,
      storage = new InMemoryStorage(),
      tracer = new NoopTracer(),
    } = options;
    const skewShareStore = new SkewShareStore(storage);
    // Without an anchored clock, `sentAt` comes from the system clock and there is no skew
    // coordinator, so no tick is held back by a clock check.
    const dispatcher = new BufferedAnalyticsEventDispatcher({
      ...options,
      clock: anchoredClock ?? systemClock,
      eventBuffer,
      fallbackDispatcher,
      leadershipCoordinator,
      readFlag,
      skewCoordinator:
        anchoredClock &&
        new SkewCoordinator({ analyticsEventService, clock: anchoredClock, readFlag, skewShareStore }),
      tracer,
    });
    // The first tick begins at once, not after the first interval.
    if (options.startPeriodicFlushing ?? true) dispatcher.startPeriodicFlushing();
    return dispatcher;
  }

  dispatch(event: AnalyticsEvent, urgency?: Urgency): Promise<void> {
    return this.deps.tracer.runRootAsync("buffered_analytics.dispatch", RARELY_SAMPLED, (span) =>
      this.doDispatch(event, span, urgency),
    );
  }

  /** Sends at once, whoever leads and whatever the state of the network. */
  flush(): Promise<void> {
    return this.flusher.flush();
  }

  /** Hands the leadership on, but not before the events that are on their way have left the buffer. */
  async dispose(): Promise<void> {
    // Set before the waiting below, so that a tick that ends meanwhile schedules no other.
    this.isDisposed = true;
    this.cancelNextTick?.();
    // The tick comes before the flusher, because a tick that is still asking for leadership may
    // yet start a flush. The second wait covers flushes that were called for directly.
    await this.lastTick;
    await this.flusher.whenIdle();
    // Closed only now, since a flush deletes its events from the buffer as its last step.
    this.deps.eventBuffer.close?.();
    await this.deps.leadershipCoordinator.resign();
  }

  private async doDispatch(event: AnalyticsEvent, span: Span, urgency?: Urgency): Promise<void> {
    const size = estimateEventSize(event);
    if (size > MAX_EVENT_BYTES[event.type]) return this.discardOversized(event, size, span);

    if (this.flushFn.isClosed()) {
      try {
        // The await keeps a rejection inside the try block. Without it the fallback would not get
        // the event. A breaker that refuses the call lands in the same catch.
        return await this.putEventFn.call(event);
      } catch (error) {
        recordFailure(span, FALLBACK_USED, error, { reason: "error" });
      }
    } else {
      span.addEvent(FALLBACK_USED, new Map([["reason", "circuit_breaker_open"]]));
    }
    await this.deps.fallbackDispatcher.dispatch(event, urgency);
  }

  /**
   * The caller's promise still resolves, so the loss shows only in the report and on the span.
   */
  private discardOversized({ type, event: name }: AnalyticsEvent, size: number, span: Span): void {
    this.deps.errorService.error(
      `Attempted to dispatch an event of type '${type}:${name}' larger than the maximum allowed ${MAX_EVENT_BYTES[type]} bytes: ${size} bytes. Discarding this event.`,
      RARE_REPORT,
    );
    span.setStatus(SpanStatus.ERROR);
    span.addEvent(
      "buffered_analytics.dispatch.oversized_event_discarded",
      new Map(Object.entries({ "event.type": type, "event.name": name, "event.size": size })),
    );
  }

  /**
   * Schedules the next tick only after this one has ended, so ticks do not overlap. A tick that
   * takes 5 seconds is followed by another 7 seconds after it began.
   */
  private startPeriodicFlushing(): void {
    // Whatever a tick fails at, the next one tries again.
    this.lastTick = Promise.allSettled([this.tick()]).then(() => {
      if (this.isDisposed) return;
      this.cancelNextTick = startTimeout(() => this.startPeriodicFlushing(), FLUSH_INTERVAL_MS);
    });
  }

  private async tick(): Promise<void> {
    // The default serves the leadership question only; the flusher reads the buffer with the user
    // id as it was given, even if undefined.
    const { leadershipCoordinator, offlineStatusStore, skewCoordinator, tracer, userId = "null" } = this.deps;
    const isLeader = await leadershipCoordinator.tryAcquireLeadership({ userId });
    if (!isLeader) return skewCoordinator?.onFollowerTick();
    // Leadership is asked for first, so a client can hold it while offline. Without a status store
    // the network counts as online.
    if (offlineStatusStore && offlineStatusStore.status !== OfflineStatus.ONLINE) return;

    // Events are worth sending even when the clock cannot be checked.
    await Promise.allSettled([skewCoordinator?.onLeaderTick()]);
    // The events stay in the buffer, and the next tick asks again.
    if (skewCoordinator?.shouldDelayFlush()) return;

    const name = "buffered_analytics.start_periodic_flushing";
    // The breaker has counted a failure before the catch sees it. The catch also takes the
    // refusals of an open breaker, so the tick itself does not fail.
    await tracer.runRootAsync(name, RARELY_SAMPLED, (span) =>
      this.flushFn.call().catch((error) => recordFailure(span, `${name}.error`, error)),
    );
  }
}
