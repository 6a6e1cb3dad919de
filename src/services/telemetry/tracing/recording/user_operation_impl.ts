/*
 * Runs a user operation: a span of its own that covers the spans started below it and ends without
 * being told to. create starts that span, and the operation is then notified as descendants start
 * and end. It ends with the first descendant that times out or fails without being ignored, or
 * when none is left running. Its end time is the latest one found in its tree; if there is none,
 * it is aborted. Only then are the callbacks notified, one of which hands the type to the
 * descendants.
 */
import { checkExists } from "#base/preconditions.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import {
  asRecordedSpan,
  isUserOperationSpan,
  SpanAttributeKeys as Keys,
  type RecordedSpan,
  type RecordedUserOperation,
  SpanType,
  userOperationTypeOf,
} from "../recorded_span.ts";
import {
  type Attributes,
  type AttributeValue,
  type EndedSpanUtils,
  type EventOptions,
  type Span,
  SpanStatus,
} from "../span.ts";
import type { SpanOptions, Tracer, UserOperationContextProvider, UserOperationOptions } from "../tracer.ts";
import { OutcomeCallbacks } from "./outcome_callbacks.ts";
import { toSpanOptions } from "./span_options.ts";

/** Marks a user operation's span and its events, and has them sampled whatever the rate. */
const USER_OPERATION_ATTRS: Attributes = new Map<string, AttributeValue>([
  [Keys.SAMPLE_RATE_OVERRIDE, 1],
  [Keys.IS_UOP, true],
]);

export class UserOperationImpl implements RecordedUserOperation {
  readonly errorOnTimeout: boolean;
  readonly descendantTimings: Map<string, number> | undefined;
  /**
   * Those still running, including the spans of nested operations, so an outer operation waits for
   * an inner one.
   */
  private readonly descendantSpans = new Set<RecordedSpan>();
  /**
   * Built before the constructor body runs, so the two fields assigned there are not yet set when
   * this object receives the operation.
   */
  private readonly callbacks = new OutcomeCallbacks(this);
  private ended = false;

  private constructor(
    readonly underlyingSpan: RecordedSpan,
    private readonly options: UserOperationOptions,
    private readonly eventContext: Attributes,
    private readonly errorService: ErrorService,
    private sampleDescendantSpans: boolean | undefined,
  ) {
    this.errorOnTimeout = options.errorOnTimeout ?? false;
    this.descendantTimings = options.performance?.trackDescendantTiming ? new Map() : undefined;
  }

  static create({
    options,
    tracer,
    parentSpan,
    contextProviders,
    errorService,
  }: {
    options: UserOperationOptions & Pick<SpanOptions, "startTime" | "timeout">;
    tracer: Pick<Tracer, "startSpan">;
    parentSpan: Span | undefined;
    contextProviders: readonly UserOperationContextProvider[];
    errorService: ErrorService;
  }): UserOperationImpl {
    const { name, type, performance, startTime, timeout } = options;
    // Later entries win, so a caller's attributes cannot replace the marks of an operation, nor a
    // type given in the options.
    const attrs = new Map([...(options.attrs ?? []), ...typeAttribute(type), ...USER_OPERATION_ATTRS]);

    // An unsampled parent is never exported, so the span hangs from the enclosing operation, which is.
    const isParentSampled = parentSpan?.isSampled();
    const enclosingSpan = asRecordedSpan(parentSpan)?.readWriteUserOperation?.underlyingSpan;
    const parent = isParentSampled ? parentSpan : (enclosingSpan ?? parentSpan);
    const span = checkExists(
      asRecordedSpan(tracer.startSpan(name, parent, { performance, attrs, startTime, timeout })),
      "User operations can only be created by SpanImpls",
    );

    // On a shared key the later provider wins. One that throws is reported and adds nothing, while
    // the others still count. The context is derived once, so events added later carry the values
    // from the start.
    const eventContext = new Map(
      contextProviders.flatMap(
        (provider) => reportFailure(errorService, () => [...provider.deriveContext()]) ?? [],
      ),
    );
    const operation = new UserOperationImpl(span, options, eventContext, errorService, isParentSampled);
    span.setUserOperation(operation);
    // Reads the type only when the operation ends, so a setType call made in the meantime counts.
    operation.addOnEnd(() => spreadType(span, typeAttribute(userOperationTypeOf(span))));
    // The attributes already went to startSpan, where sampling needs the rate override. Setting
    // them again after the context keeps a context key from having the last word.
    span.setAttributes(eventContext).setAttributes(attrs);
    return operation;
  }

  get aborted(): boolean {
    return this.underlyingSpan.aborted;
  }

  /**
   * Undefined until the first descendant of an operation without a parent has started; the sampler
   * then draws instead of inheriting.
   */
  shouldSampleDescendants(): boolean | undefined {
    return this.sampleDescendantSpans;
  }

  setType(type: string): void {
    this.underlyingSpan.setAttribute(Keys.UOP_ATTR_TYPE, type, true);
  }

  setAttribute(key: string, value: AttributeValue): void {
    this.underlyingSpan.setAttribute(key, value);
  }

  setAttributes(attrs: Attributes): void {
    this.underlyingSpan.setAttributes(attrs);
  }

  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void {
    const options = toSpanOptions<EventOptions>(attrsOrOptions);
    // Ordered from weakest to strongest: context, the event's own attributes, then the operation's
    // name, marks and type.
    const attrs = new Map([
      ...this.eventContext,
      ...(options.attrs ?? []),
      [Keys.USER_OPERATION, this.options.name],
      ...USER_OPERATION_ATTRS,
      ...typeAttribute(userOperationTypeOf(this.underlyingSpan)),
    ]);
    if (this.sampleDescendantSpans) attrs.set(Keys.UOP_PERSIST, true);
    this.underlyingSpan.addEvent(name, { ...options, attrs });
  }

  addOnEnd(callback: (utils: EndedSpanUtils) => void): void {
    this.guard(() => this.callbacks.addOnEnd(callback));
  }

  addOnAbort(callback: () => void): void {
    this.guard(() => this.callbacks.addOnAbort(callback));
  }

  notifyDescendantStarted(span: RecordedSpan): void {
    if (!isUserOperationSpan(span)) span.setAttribute(Keys.USER_OPERATION, this.options.name);
    // Settled once, by the first descendant, so that later ones can follow its draw instead of
    // each making their own.
    if (this.sampleDescendantSpans === undefined) {
      this.sampleDescendantSpans = span.isSampled();
      if (this.sampleDescendantSpans) this.setAttribute(Keys.UOP_PERSIST, true);
    }
    this.descendantSpans.add(span);
  }

  notifyDescendantEnded(span: RecordedSpan): void {
    // Removed first, because the size check below must not count this span, and removed even after
    // the operation's end, so the set does not hold on to finished spans.
    this.descendantSpans.delete(span);
    if (this.ended) return;
    // Done before the end, or the callbacks would miss the timings of the very span that ended the
    // operation.
    this.recordTimings(span);

    const isIgnored = span.status === SpanStatus.ERROR && this.shouldIgnoreError(span);
    if (isIgnored) this.underlyingSpan.setAttribute(Keys.UOP_HAS_IGNORED_ERRORS, true, true);
    const failed = span.status === SpanStatus.ERROR && !isIgnored;
    const timedOut = span.attrs.get(Keys.TIMED_OUT) === true;
    if (failed || timedOut || this.descendantSpans.size === 0)
      this.guard(() => this.end({ failed, timedOut }));
  }

  private end({ failed, timedOut }: { failed: boolean; timedOut: boolean }): void {
    // Set before the work that may throw, so a descendant ending later cannot end the operation a
    // second time.
    this.ended = true;
    const span = this.underlyingSpan;
    // A span still running has no end time to contribute, so a failure at 10 can end the operation
    // at 10 while a sibling goes on.
    const endTime = findLatestEndTime(span);
    if (endTime === undefined) {
      span.abort();
      this.callbacks.notifyAbort();
      return;
    }
    // A name already ending in timed_out is left alone. Otherwise export becomes export.timed_out,
    // unless timeouts count as errors: then the name stays and the status changes.
    if (timedOut && !span.name.endsWith("timed_out")) {
      span.setAttribute(Keys.TIMED_OUT, true, true);
      if (!this.errorOnTimeout) span.name += ".timed_out";
    }
    const status = failed || (timedOut && this.errorOnTimeout) ? SpanStatus.ERROR : SpanStatus.OK;
    this.callbacks.notifyEnd(span.end(status, endTime));
  }

  private recordTimings(span: RecordedSpan): void {
    const timings = this.descendantTimings;
    if (!timings || span.spanType !== SpanType.SPAN || span.aborted) return;
    // Keyed by name, so when two spans called upload end, the later one overwrites the timings of
    // the first.
    timings.set(`${span.name}_start`, span.startTime);
    for (const event of span.childEvents) timings.set(`${span.name}_${event.name}`, event.startTime);
    if (span.endTime !== undefined) timings.set(`${span.name}_end`, span.endTime);
  }

  private shouldIgnoreError(span: RecordedSpan): boolean {
    const { name } = this.options;
    const answer = reportFailure(this.errorService, () => this.options.ignoreDescendantError?.(span), {
      errorMessagePrefix: `Error calling ignoreDescendantError for user operation '${name}' with span '${span.name}'; the error will not be ignored`,
      tags: new Map([
        [Keys.USER_OPERATION, name],
        ["span", span.name],
      ]),
    });
    // Undefined when no callback was given or when it threw; either way the error counts.
    return answer ?? false;
  }

  private guard(work: () => void): void {
    reportFailure(this.errorService, work, () => ({
      tags: new Map([[Keys.USER_OPERATION, this.options.name]]),
    }));
  }
}

/**
 * No type gives an empty map, so merging it changes nothing instead of writing an undefined value.
 */
function typeAttribute(type: string | undefined): Attributes {
  return new Map(type === undefined ? [] : [[Keys.UOP_ATTR_TYPE, type]]);
}

/** The type may be set late, so it reaches the descendants only at the end. Nested operations keep their own. */
function spreadType(span: RecordedSpan, type: Attributes): void {
  for (const event of span.childEvents) event.setAttributes(type, true);
  for (const child of span.childSpans) {
    // The walk stops at a nested operation, so the spans below it are left out too.
    if (!isUserOperationSpan(child)) spreadType(child.setAttributes(type, true), type);
  }
}

/** When the last of the span and its descendants ended, aborted branches aside. */
function findLatestEndTime(span: RecordedSpan): number | undefined {
  // Cuts off the whole branch: a child that ended below an aborted span does not count.
  if (span.aborted) return undefined;
  let latest = span.endTime;
  for (const child of span.childSpans) {
    const endTime = findLatestEndTime(child);
    // The span itself may not have ended, so the first child's time stands in: with children ended
    // at 30 and 80, latest goes from undefined to 30 to 80.
    if (endTime !== undefined) latest = Math.max(endTime, latest ?? endTime);
  }
  return latest;
}
