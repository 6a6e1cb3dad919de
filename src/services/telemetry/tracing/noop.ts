// These stand in while tracing is off, so that no caller has to ask whether it is on.
import { BaseTracer } from "./base_tracer.ts";
import { type EndedSpanUtils, type Span, type SpanContext, TraceFlags, type UserOperation } from "./span.ts";
import type { Tracer, TracerProvider } from "./tracer.ts";

/**
 * The callbacks are dropped and `aborted` stays false, so neither an end nor an abort is ever
 * announced here.
 */
export class NoopUserOperation implements UserOperation {
  readonly aborted = false;
  setType(): void {}
  setAttribute(): void {}
  setAttributes(): void {}
  addEvent(): void {}
  addOnEnd(): void {}
  addOnAbort(): void {}
}

/**
 * Setters return the span itself, so that chained calls keep working. Callbacks, also the `onEnd`
 * of a deferred end, are dropped without being called, so work that must happen while tracing is
 * off cannot depend on them. It has no `spanType`, which is how `asRecordedSpan` tells it from a
 * recorded span and yields undefined.
 */
export class NoopSpan implements Span {
  spanContext = (): SpanContext => ({ traceId: "", spanId: "", traceFlags: TraceFlags.NONE });
  userOperation = (): UserOperation => new NoopUserOperation();
  isRecording = () => false;
  isSampled = () => false;
  setAttribute = () => this;
  setAttributes = () => this;
  setStatus = () => this;
  end = (): EndedSpanUtils => ({ createPerformanceContext: () => ({}), createSpanContext: () => ({}) });
  endOnNextCycle(): void {}
  addEvent(): void {}
  addOnEnd(): void {}
  addOnAbort(): void {}
  abort(): void {}
}

/**
 * One instance can serve every `startSpan` call, since it keeps no state that callers could mix
 * up.
 */
const SPAN = new NoopSpan();

export class NoopTracer extends BaseTracer {
  startSpan: Tracer["startSpan"] = () => SPAN;
  addEvent(): void {}
  async flush(): Promise<void> {}
}

export class NoopTracerProvider implements TracerProvider {
  getTracer: TracerProvider["getTracer"] = () => new NoopTracer();
  getInheritingTracer: TracerProvider["getInheritingTracer"] = () => new NoopTracer();
  getHostRpcTelemetryClient = () => undefined;
  getInpAttributionProvider = () => undefined;
  setUserContextProvider(): void {}
  setDeviceContextProvider(): void {}
  setUserOperationContextProvider(): void {}
  setHostRpcTelemetryClient(): void {}
}
