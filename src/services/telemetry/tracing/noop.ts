// These stand in while tracing is off, so that no caller has to ask whether it is on.
import { type EndedSpanUtils, type Span, type SpanContext, TraceFlags, type UserOperation } from "./span.ts";
import type { RunArgs, Tracer, TracerProvider } from "./tracer.ts";

export class NoopUserOperation implements UserOperation {
  setType(): void {}
  setAttribute(): void {}
  setAttributes(): void {}
  addEvent(): void {}
  addOnEnd(): void {}
  addOnAbort(): void {}
}

export class NoopSpan implements Span {
  spanContext = (): SpanContext => ({ traceId: "", spanId: "", traceFlags: TraceFlags.NONE });
  userOperation = (): UserOperation => new NoopUserOperation();
  isRecording = () => false;
  isSampled = () => false;
  setAttribute = () => this;
  setAttributes = () => this;
  setStatus = () => this;
  end = (): EndedSpanUtils => ({ createSpanContext: () => undefined });
  addEvent(): void {}
  addOnEnd(): void {}
  addOnAbort(): void {}
  abort(): void {}
}

const SPAN = new NoopSpan();

function run<R>(args: RunArgs<R>): R {
  return (args.length === 1 ? args[0] : args[1])(SPAN);
}

export class NoopTracer implements Tracer {
  startRootSpan: Tracer["startRootSpan"] = () => SPAN;
  startSpan: Tracer["startSpan"] = () => SPAN;
  runSync: Tracer["runSync"] = (_name, _parentSpan, ...args) => run(args);
  runRootSync: Tracer["runRootSync"] = (_name, ...args) => run(args);
  runAsync: Tracer["runAsync"] = (_name, _parentSpan, ...args) => run(args);
  runRootAsync: Tracer["runRootAsync"] = (_name, ...args) => run(args);
  addEvent(): void {}
  async flush(): Promise<void> {}
}

export class NoopTracerProvider implements TracerProvider {
  getTracer: TracerProvider["getTracer"] = () => new NoopTracer();
  getInheritingTracer: TracerProvider["getInheritingTracer"] = () => new NoopTracer();
  setUserContextProvider(): void {}
}
