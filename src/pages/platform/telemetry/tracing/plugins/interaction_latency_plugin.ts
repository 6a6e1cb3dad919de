/*
 * Pairs two queues, observed interactions and ended user operations, and records a span for each
 * operation found to have begun during an interaction. Either side may arrive first, so an arrival
 * just queues its item and asks for a pass, which runs later and looks at items old enough to be
 * settled. Matches become interaction_latency spans and also feed the list of slowest
 * interactions. Both queues and that list are emptied when the page returns from the back/forward
 * cache.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import {
  BaseTracingPlugin,
  SYNC_HEALTH_OPERATION,
  TracingPluginName,
} from "#services/telemetry/tracing/plugins/plugin.ts";
import {
  isUserOperationSpan,
  type RecordedSpan,
  SpanAttributeKeys,
} from "#services/telemetry/tracing/recorded_span.ts";
import { type Attributes, type SpanContext, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type {
  InpAttributionProvider,
  InteractionMatch,
  TracerProvider,
} from "#services/telemetry/tracing/tracer.ts";
import { whenIdle } from "../../../boot/idle.ts";
import { InteractionObserver, type ObservedInteraction } from "./interaction_observer.ts";

const InteractionLatencyConfig = {
  maxObservedInteractions: 200,
  maxPendingUserOperations: 50,
  maxSlowestInteractions: 10,
  matchIntervalMs: 5000,
  /** The browser reports an interaction only after the paint that ends it, so recent items wait for the next pass. */
  matchDelayMs: 2000,
  idleCallbackTimeoutMs: 1000,
};

const IGNORED_OPERATIONS = [SYNC_HEALTH_OPERATION, "performance.web_vitals.interaction_to_next_paint"];
const COPIED_ATTRS = [
  SpanAttributeKeys.UOP_ATTR_TYPE,
  "embedded_editor",
  SpanAttributeKeys.TIMED_OUT,
  "unhandled_exception",
];

type Queued<T> = T & { readonly createTime: number };

interface PendingUserOperation {
  readonly name: string;
  readonly attrs: Attributes;
  readonly context: SpanContext;
  readonly startTime: number;
}

/** Finds the input that started each user operation, and records how long the page took to answer it. */
export class InteractionLatencyPlugin extends BaseTracingPlugin implements InpAttributionProvider {
  /**
   * Slowest first and at most ten. The array is replaced as a whole, so a reader that holds an old
   * one keeps a stable list.
   */
  slowestInteractions: readonly InteractionMatch[] = [];
  private interactions: Queued<ObservedInteraction>[] = [];
  private userOperations: Queued<PendingUserOperation>[] = [];
  private isMatchingScheduled = false;
  private readonly enabled: boolean;

  constructor(errorService: ErrorService, tracerProvider: Pick<TracerProvider, "getTracer">) {
    super(
      TracingPluginName.INTERACTION_LATENCY,
      errorService,
      tracerProvider.getTracer("interaction_latency"),
    );
    const observer = new InteractionObserver((interaction) => {
      enqueue(this.interactions, interaction, InteractionLatencyConfig.maxObservedInteractions);
      this.scheduleMatching();
    }, errorService);
    this.enabled = observer.isSupported;

    window.addEventListener("pageshow", ({ persisted }) => {
      if (!persisted) return;
      this.interactions = [];
      this.userOperations = [];
      this.slowestInteractions = [];
    });
  }

  onSpanEnd(span: RecordedSpan): void {
    const { name, startTime } = span;
    if (!this.enabled || span.aborted || !isUserOperationSpan(span) || IGNORED_OPERATIONS.includes(name))
      return;
    const attrs = new Map([...span.attrs].filter(([key]) => COPIED_ATTRS.includes(key)));
    enqueue(
      this.userOperations,
      { name, attrs, context: span.spanContext(), startTime },
      InteractionLatencyConfig.maxPendingUserOperations,
    );
    this.scheduleMatching();
  }

  private scheduleMatching(): void {
    if (this.isMatchingScheduled || this.interactions.length === 0 || this.userOperations.length === 0)
      return;
    this.isMatchingScheduled = true;
    const run = () => {
      // Cleared before matching, so a later arrival can still schedule a pass if match throws. The
      // last call schedules another pass for what remains, and the chain ends once either queue is
      // empty.
      this.isMatchingScheduled = false;
      this.match();
      this.scheduleMatching();
    };
    setTimeout(
      () => whenIdle(run, { timeout: InteractionLatencyConfig.idleCallbackTimeoutMs }),
      InteractionLatencyConfig.matchIntervalMs,
    );
  }

  private match(): void {
    // At a time of 10,000 the cut-off is 8,000: an item queued at 8,500 waits, one queued at 7,000
    // is handled.
    const cutOff = performance.now() - InteractionLatencyConfig.matchDelayMs;
    const isRecent = ({ createTime }: Queued<object>) => createTime > cutOff;

    // Settled operations leave the queue here and get this one attempt, whether or not they find a
    // match.
    const operations = this.userOperations.filter((operation) => !isRecent(operation));
    this.userOperations = this.userOperations.filter(isRecent);
    // An interaction that was reported again just now may still be growing.
    const unsettledIds = new Set(this.interactions.filter(isRecent).map(({ id }) => id));
    // A fresh report also holds back older ones with the same id, so they are compared together.
    const candidates = this.interactions.filter(({ id }) => !unsettledIds.has(id));
    this.interactions = this.interactions.filter(({ id }) => unsettledIds.has(id));
    // Slowest first, so that find returns the slowest interaction covering an operation; on a tie
    // the earlier start wins.
    candidates.sort((a, b) => b.latency - a.latency || a.startTime - b.startTime);

    const matches = operations.flatMap((operation) => {
      // With a start of 10 and a latency of 300, an operation starting at 30 is covered and one at
      // 400 is not.
      const slowest = candidates.find(
        ({ startTime, latency }) =>
          startTime <= operation.startTime && operation.startTime <= startTime + latency,
      );
      return slowest ? [this.recordMatch(operation, slowest)] : [];
    });
    this.slowestInteractions = [...this.slowestInteractions, ...matches]
      .sort((a, b) => b.latency - a.latency)
      .slice(0, InteractionLatencyConfig.maxSlowestInteractions);
  }

  private recordMatch(
    { name, attrs, context }: PendingUserOperation,
    { id, startTime, latency }: ObservedInteraction,
  ): InteractionMatch {
    // Covers the interaction rather than the operation, 10 to 310 in that example, and is tied to
    // the operation by a link instead of a parent.
    this.tracer
      .startRootSpan("interaction_latency", { startTime, links: [{ traceContext: context }] })
      .setAttribute(SpanAttributeKeys.USER_OPERATION, name)
      .setAttributes(attrs)
      .end(SpanStatus.OK, startTime + latency);
    return { interactionId: id, startTime, latency, userOperationName: name, attrs };
  }
}

/** A queue that overflows loses its older half. */
function enqueue<T>(queue: Queued<T>[], item: T, limit: number): void {
  queue.push({ ...item, createTime: performance.now() });
  // Changes the array in place, since the caller's field refers to it. With a limit of 200, the
  // 201st item drops 100 and leaves 101.
  if (queue.length > limit) queue.splice(0, Math.floor(queue.length / 2));
}
