/*
 * Starts spans and standalone events under one scope, or under whatever scope the parent has.
 * Creating a span resolves the scope, starts a user operation if the options ask for one, and then
 * hangs the new span from the operation's own span. The finished span is announced to its
 * operation and added to its parent's children, the tree the operation later walks to find its end
 * time. When any of this fails, the error service is told and startSpan hands out a no-op span.
 */
import { notNull } from "#base/guards.ts";
import { checkExists } from "#base/preconditions.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { BaseTracer } from "../base_tracer.ts";
import { NoopSpan } from "../noop.ts";
import { asRecordedSpan, type RecordedUserOperation, SpanType } from "../recorded_span.ts";
import type { Attributes, EventOptions, Span } from "../span.ts";
import type { AttrsOrOptions, SpanOptions, Tracer, TracerOptions } from "../tracer.ts";
import type { TracingEnvironment } from "./provider_config.ts";
import { SpanEvent, SpanImpl } from "./span_impl.ts";
import { toSpanOptions } from "./span_options.ts";
import { UserOperationImpl } from "./user_operation_impl.ts";

/** What a span inherits from a parent that was not recorded. */
const NOOP_SPAN_SCOPE = "NOOP";

export interface TracerDeps extends TracerOptions {
  readonly environment: TracingEnvironment;
  /** Without one, each span takes the scope of its parent. */
  readonly scope?: string;
  /** Starts the spans that stand for user operations. The tracer that does so has none. */
  readonly userOperationTracer?: Tracer;
  /**
   * Called detached from this object, because the tracer destructures it, so an implementation
   * must not rely on its receiver.
   */
  getGlobalAttrs(): Attributes;
}

export class TracerImpl extends BaseTracer {
  constructor(private readonly deps: TracerDeps) {
    super();
  }

  startSpan(name: string, parentSpan?: Span, attrsOrOptions?: AttrsOrOptions): Span {
    const start = () => this.createSpan(name, parentSpan, toSpanOptions<SpanOptions>(attrsOrOptions));
    return reportFailure(this.deps.environment.errorService, start) ?? new NoopSpan();
  }

  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void {
    const { environment, scope, getGlobalAttrs } = this.deps;
    reportFailure(environment.errorService, () => {
      // No parent is passed for an event, so there is nothing to inherit a scope from: on a tracer
      // without one the check fails and no event is made.
      const instrumentationScope = checkExists(scope, "Event ({}) requires instrumentation scope", name);
      new SpanEvent({ environment, instrumentationScope, getGlobalAttrs }, name, attrsOrOptions);
    });
  }

  async flush(): Promise<void> {
    const { config, errorService } = this.deps.environment;
    try {
      await config.processor.flush();
    } catch (error) {
      errorService.errorException(error);
    }
  }

  private createSpan(name: string, givenParent: Span | undefined, options: SpanOptions): Span {
    const { environment, scope, getGlobalAttrs } = this.deps;
    const recordedParent = asRecordedSpan(givenParent);
    // The tracer's own scope wins, then that of a recorded parent, then NOOP for a parent that is
    // not recorded. With neither scope nor parent the check throws.
    const instrumentationScope = checkExists(
      scope ?? recordedParent?.instrumentationScope ?? (givenParent && NOOP_SPAN_SCOPE),
      "No instrumentation scope found for '{}' of parent '{}:{}'",
      name,
      recordedParent?.instrumentationScope,
      givenParent?.spanContext().spanId,
    );
    // Checked before the operation starts, so a process without an observer fails here and leaves
    // no operation waiting for a span that never comes.
    const frameRate = options.performance?.observeFrameRate
      ? checkExists(environment.createObserver, "This process has no animation frames").frameRate()
      : undefined;

    const newOperation = this.startUserOperation(givenParent, options);
    const parentSpan = newOperation?.underlyingSpan ?? givenParent;
    const userOperation = newOperation ?? recordedParent?.readWriteUserOperation;
    const span = new SpanImpl(
      { environment, instrumentationScope, getGlobalAttrs },
      { ...options, name, spanType: SpanType.SPAN, parentSpan, userOperation, frameRate },
    );
    // Only a span stops its tracker, so it starts once there is one.
    frameRate?.start();
    // Has to follow construction: an operation that has not yet settled whether to sample its
    // descendants takes the answer from this span.
    userOperation?.notifyDescendantStarted(span);
    span.parentSpan?.childSpans.push(span);
    return span;
  }

  private startUserOperation(
    parentSpan: Span | undefined,
    { startUserOperation, startTime, timeout }: SpanOptions,
  ): RecordedUserOperation | undefined {
    if (!startUserOperation) return undefined;
    // The operation's span is started without startUserOperation, so falling back to this tracer
    // does not recurse.
    const { environment, userOperationTracer = this, userOperationContextProvider } = this.deps;
    return UserOperationImpl.create({
      options: { ...startUserOperation, startTime, timeout },
      tracer: userOperationTracer,
      parentSpan,
      contextProviders: [
        environment.config.userOperationContextProvider,
        userOperationContextProvider,
      ].filter(notNull),
      errorService: environment.errorService,
    });
  }
}
