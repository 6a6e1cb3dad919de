/*
 * Carries a span from its creation to the processor. The constructor samples it, arms a timeout
 * and tells plugins and processor of the start. An explicit end, a deferred one and the timeout
 * all lead to `end`, while `abort` takes its own way; both finish in `processEnd`, which runs once
 * because `ended` is checked and set first. A separate write lock decides whether attributes and
 * status may still change. Failures in callbacks and plugins are reported instead of reaching the
 * code being traced.
 */
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { checkArgument } from "#base/preconditions.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { tracingIdGenerator } from "../../trace_ids.ts";
import type { FrameRateTracker } from "../frames/frame_rate_tracker.ts";
import { NoopUserOperation } from "../noop.ts";
import {
  asRecordedSpan,
  isUserOperationSpan,
  SpanAttributeKeys as Keys,
  type RecordedSpan,
  type RecordedUserOperation,
  SpanType,
  spanToErrorServiceExtra,
} from "../recorded_span.ts";
import {
  type Attributes,
  type AttributeValue,
  type DeferredEndOptions,
  type EndedSpanUtils,
  type EventOptions,
  type Span,
  type SpanContext,
  type SpanLink,
  SpanStatus,
  TraceFlags,
  type UserOperation,
} from "../span.ts";
import type { SpanOptions } from "../tracer.ts";
import { createPerformanceContext } from "./create_performance_context.ts";
import { OutcomeCallbacks } from "./outcome_callbacks.ts";
import type { TracingEnvironment } from "./provider_config.ts";
import { isAttributes, toSpanOptions } from "./span_options.ts";

const DEFAULT_TIMEOUT_MS = 120_000;

/** Where a span comes from. Its events come from the same place. */
export interface SpanOrigin {
  readonly environment: TracingEnvironment;
  readonly instrumentationScope: string;
  getGlobalAttrs(): Attributes;
}

interface SpanInit extends Pick<SpanOptions, "attrs" | "links" | "startTime" | "timeout"> {
  name: string;
  spanType: SpanType;
  parentSpan?: Span;
  userOperation?: RecordedUserOperation;
  frameRate?: FrameRateTracker;
}

export class SpanImpl implements RecordedSpan {
  name: string;
  readonly spanType: SpanType;
  readonly attrs: Map<string, AttributeValue>;
  readonly links: readonly SpanLink[];
  readonly startTime: number;
  readonly parentSpanId: string | undefined;
  readonly childEvents: RecordedSpan[] = [];
  parentSpan: RecordedSpan | undefined;
  childSpans: RecordedSpan[] = [];
  readWriteUserOperation: RecordedUserOperation | undefined;
  status = SpanStatus.OK;
  endTime: number | undefined;
  ended = false;
  aborted = false;

  /**
   * Not the same as `ended`: a deferred end locks a span that is still running, and `end` lifts
   * the lock while it writes the final values.
   */
  private writeLock = false;
  private readonly environment: TracingEnvironment;
  private readonly context: SpanContext;
  private readonly frameRate: FrameRateTracker | undefined;
  private readonly cancelTimeout: Disposer | undefined;
  private readonly callbacks = new OutcomeCallbacks(this);
  /**
   * Every call of `end` returns this one object. Its contents are worked out when asked for, and
   * the caller's options are spread first so that they cannot replace the span or its plugins.
   */
  private readonly endedSpanUtils: EndedSpanUtils = {
    createSpanContext: () => (this.isSampled() ? this.context : undefined),
    createPerformanceContext: (options) =>
      createPerformanceContext({
        ...options,
        span: this,
        errorService: this.environment.errorService,
        plugins: this.environment.config.plugins,
        frameRate: this.frameRate?.getFrameRateSummary(),
      }),
  };

  constructor(
    private readonly origin: SpanOrigin,
    { name, spanType, parentSpan, ...init }: SpanInit,
  ) {
    this.environment = origin.environment;
    this.name = name;
    this.spanType = spanType;
    this.startTime = init.startTime ?? this.environment.getCurrentTime();
    // Copies the caller's map, so later writes stay in this span, and sets the type last so that a
    // given attribute cannot override it. The sampler below already sees the result.
    this.attrs = new Map(init.attrs).set(Keys.SPAN_TYPE, spanType);
    this.links = init.links ?? [];
    // A parent that is not a recorded span is dropped here, though its context still supplies the
    // parent id and trace id below.
    this.parentSpan = asRecordedSpan(parentSpan);
    this.parentSpanId = parentSpan?.spanContext().spanId;
    this.readWriteUserOperation = init.userOperation;
    this.frameRate = init.frameRate;

    const { sampler, processor } = this.environment.config;
    const { sampled, rv, th } = sampler.shouldSample({ spanName: name, attributes: this.attrs, parentSpan });
    this.context = {
      spanId: tracingIdGenerator.generateSpanId(),
      traceId: parentSpan?.spanContext().traceId || tracingIdGenerator.generateTraceId(),
      traceFlags: sampled ? TraceFlags.SAMPLED : TraceFlags.NONE,
      rv,
      th,
    };

    // Events end within their own constructor and need no timer. A timeout of 0 counts as not
    // given and becomes 120,000 ms.
    if (spanType === SpanType.SPAN) {
      this.cancelTimeout = startTimeout(() => this.timeOut(), init.timeout || DEFAULT_TIMEOUT_MS);
    }
    this.notifyPlugins("onSpanStart", "Error calling plugin onSpanStart");
    processor.onSpanStart(this);
  }

  get instrumentationScope(): string {
    return this.origin.instrumentationScope;
  }

  get globalAttrs(): Attributes {
    return this.origin.getGlobalAttrs();
  }

  get duration(): number | undefined {
    return this.endTime === undefined ? undefined : this.endTime - this.startTime;
  }

  spanContext(): SpanContext {
    return this.context;
  }

  userOperation(): UserOperation {
    return this.readWriteUserOperation ?? new NoopUserOperation();
  }

  setUserOperation(userOperation: RecordedUserOperation): void {
    this.readWriteUserOperation = userOperation;
  }

  isRecording(): boolean {
    return !this.ended;
  }

  isSampled(): boolean {
    return (this.context.traceFlags & TraceFlags.SAMPLED) !== 0;
  }

  setAttribute(key: string, value: AttributeValue, force = false): this {
    if (force || !this.writeLock) this.attrs.set(key, value);
    return this;
  }

  setAttributes(attrs: Attributes, force = false): this {
    for (const [key, value] of attrs) this.setAttribute(key, value, force);
    return this;
  }

  setStatus(status: SpanStatus): this {
    if (!this.writeLock) this.status = status;
    return this;
  }

  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void {
    // The event is sampled, ended and processed by its constructor before it joins `childEvents`.
    // If that throws, as for an empty name, the list stays unchanged and the caller notices
    // nothing.
    this.guard(() => this.childEvents.push(new SpanEvent(this.origin, name, attrsOrOptions, this)));
  }

  addOnEnd(callback: (utils: EndedSpanUtils) => void): void {
    this.guard(() => this.callbacks.addOnEnd(callback));
  }

  addOnAbort(callback: () => void): void {
    this.guard(() => this.callbacks.addOnAbort(callback));
  }

  /**
   * Accepts `end(status, attrs, endTime)` as well as shorter forms such as `end(attrs, endTime)`
   * and `end(status, endTime)`. Arguments are told apart by their runtime type, and a third
   * argument wins over a number in second place.
   */
  end(
    statusOrAttrs?: SpanStatus | Attributes,
    attrsOrEndTime?: Attributes | number,
    endTime?: number,
  ): EndedSpanUtils {
    if (this.ended) return this.endedSpanUtils;
    // Set before anything else runs, so that a plugin or callback that ends the span again gets
    // the utils back instead of starting a second round.
    this.ended = true;
    // After a deferred end the span is locked, and without this its own status and attributes
    // would be dropped.
    this.writeLock = false;
    this.guard(() => {
      if (typeof statusOrAttrs === "string") this.setStatus(statusOrAttrs);
      for (const attrs of [statusOrAttrs, attrsOrEndTime].filter(isAttributes)) this.setAttributes(attrs);
      this.processEnd(endTime ?? (typeof attrsOrEndTime === "number" ? attrsOrEndTime : undefined));
      // Comes after `processEnd`, because a callback may ask for the performance context, which
      // needs `endTime`.
      this.callbacks.notifyEnd(this.endedSpanUtils);
    }, "Error ending span");
    this.writeLock = true;
    return this.endedSpanUtils;
  }

  /**
   * Freezes the span now and ends it from a timer. Without an `endTime` the span lasts until that
   * timer runs. If `end` is called in the meantime, `onEnd` still gets the utils, but the status
   * and attributes given here are ignored. A second deferred end is dropped together with its
   * `onEnd`.
   */
  endOnNextCycle({ status, attrs, endTime, onEnd }: DeferredEndOptions = {}): void {
    if (this.ended || this.writeLock) return;
    this.writeLock = true;
    setTimeout(() => {
      if (this.aborted) return;
      const utils = this.end(status, attrs, endTime);
      this.guard(() => onEnd?.(utils), "Error ending span in next cycle");
    }, 0);
  }

  /**
   * Children are aborted even when this span has already ended, since they may still be running.
   * An open span then goes through `processEnd` like any other, which cancels its timer and stops
   * its frame tracker, but the lock is already set, so no frame statistics are written. Abort
   * callbacks run in place of end callbacks.
   */
  abort(): void {
    if (this.aborted) return;
    this.aborted = true;
    this.setAttribute(Keys.SPAN_ABORTED, true);
    for (const child of this.childSpans) child.abort();
    if (this.ended) return;
    this.ended = true;
    this.writeLock = true;
    this.guard(() => {
      this.processEnd();
      this.callbacks.notifyAbort();
    });
  }

  /**
   * A span "load" becomes "load.timed_out" and ends as OK. A user operation with `errorOnTimeout`
   * keeps its name and ends as ERROR instead.
   */
  private timeOut(): void {
    this.setAttribute(Keys.TIMED_OUT, true);
    const fails = isUserOperationSpan(this) && this.readWriteUserOperation?.errorOnTimeout;
    if (!fails) this.name += ".timed_out";
    this.end(fails ? SpanStatus.ERROR : SpanStatus.OK);
  }

  /**
   * The order matters: frame statistics and `endTime` must be in place before the plugins and the
   * user operation look at the span, and the processor gets it last. An undefined end time means
   * now.
   */
  private processEnd(endTime = this.environment.getCurrentTime()): void {
    this.cancelTimeout?.();
    this.recordFrameStatistics();
    this.endTime = endTime;
    this.notifyPlugins("onSpanEnd", "Plugin.onSpanEnd error");
    this.notifyUserOperationOfEnd();
    this.environment.config.processor.process([this]);
  }

  private recordFrameStatistics(): void {
    const {
      frameCount,
      frameDurationMean: mean,
      frameDurationStandardDeviation: deviation,
    } = this.frameRate?.maybeStop() ?? {};
    if (mean === undefined || deviation === undefined) return;
    this.setAttribute(Keys.FRAME_DURATION_MEAN, mean)
      .setAttribute(Keys.FRAME_DURATION_STANDARD_DEVIATION, deviation)
      .setAttribute(Keys.FRAME_COUNT, frameCount)
      .setAttribute(Keys.LONG_FRAME_DURATION, mean + 2 * deviation);
  }

  private notifyUserOperationOfEnd(): void {
    const own = this.readWriteUserOperation;
    // The span of a nested user operation belongs to that one, but the enclosing one waits for it too.
    const enclosing = this.parentSpan?.readWriteUserOperation;
    own?.notifyDescendantEnded(this);
    // When the span and its parent share one operation, the comparison keeps it from being told
    // twice.
    if (enclosing !== own) enclosing?.notifyDescendantEnded(this);
  }

  private notifyPlugins(hook: "onSpanStart" | "onSpanEnd", errorMessagePrefix: string): void {
    const { config, errorService } = this.environment;
    // Each plugin gets its own failure guard, so one that throws does not keep the next from being
    // called.
    for (const plugin of config.plugins) {
      reportFailure(
        errorService,
        () => plugin[hook]?.(this),
        () => ({
          errorMessagePrefix,
          extra: new Map([["plugin", plugin.name], ...spanToErrorServiceExtra(this)]),
        }),
      );
    }
  }

  private guard(work: () => unknown, errorMessagePrefix?: string): void {
    reportFailure(this.environment.errorService, work, () => ({
      errorMessagePrefix,
      extra: spanToErrorServiceExtra(this),
    }));
  }
}

/** An instant: a span that ends as soon as it is made. */
export class SpanEvent extends SpanImpl {
  constructor(
    origin: SpanOrigin,
    name: string,
    attrsOrOptions: Attributes | EventOptions | undefined,
    parentSpan?: RecordedSpan,
  ) {
    // Checked before `super`, so a nameless event never reaches the sampler, the plugins or the
    // processor.
    checkArgument(name !== "", "Event name cannot be empty");
    const { attrs, startTime, eventType } = toSpanOptions<EventOptions>(attrsOrOptions);
    super(origin, { name, spanType: SpanType.EVENT, parentSpan, attrs, startTime });
    if (parentSpan) {
      // Added after `super`, so `onSpanStart` hooks do not see these attributes, but before `end`,
      // so `onSpanEnd` hooks do. An event at 130.4 in a span that started at 100 gets 30.
      this.setAttribute(Keys.PARENT_RELATIVE_START_MS, Math.round(this.startTime - parentSpan.startTime));
      this.setAttribute(Keys.PARENT_START, parentSpan.startTime);
    }
    if (eventType !== undefined) this.setAttribute(Keys.EVENT_TYPE, eventType);
    // Ends at its own start time, which makes the duration 0.
    this.end(SpanStatus.OK, this.startTime);
  }
}
