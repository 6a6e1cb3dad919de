import type { Attributes, EventOptions, Span, SpanContext } from "./span.ts";

export interface UserOperationOptions {
  name: string;
  type?: string;
  attrs?: Attributes;
  performance?: { observeFrameRate?: boolean; trackDescendantTiming?: boolean };
  errorOnTimeout?: boolean;
  ignoreDescendantError?(span: Span): boolean;
}

export interface SpanOptions {
  attrs?: Attributes;
  startTime?: number;
  /** Milliseconds until the span ends by itself; two minutes unless given. */
  timeout?: number;
  links?: readonly { traceContext: SpanContext }[];
  performance?: { observeFrameRate?: boolean };
  /** Starts the span under a new user operation. */
  startUserOperation?: UserOperationOptions;
}

export type AttrsOrOptions = Attributes | SpanOptions;
type Body<R> = (span: Span) => R;
/** The work to run inside a span, after the span's attributes or options where it has any. */
export type RunArgs<R> = [body: Body<R>] | [attrsOrOptions: AttrsOrOptions | undefined, body: Body<R>];

/** Starts the spans of one component. The `run` methods end theirs with the body, as an error if it throws. */
export interface Tracer {
  startRootSpan(name: string, attrsOrOptions?: AttrsOrOptions): Span;
  startSpan(name: string, parentSpan?: Span, attrsOrOptions?: AttrsOrOptions): Span;
  runSync<R>(name: string, parentSpan: Span | undefined, ...args: RunArgs<R>): R;
  runRootSync<R>(name: string, ...args: RunArgs<R>): R;
  runAsync<R>(name: string, parentSpan: Span | undefined, ...args: RunArgs<Promise<R>>): Promise<R>;
  runRootAsync<R>(name: string, ...args: RunArgs<Promise<R>>): Promise<R>;
  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void;
  flush(): Promise<void>;
}

export interface UserContextProvider {
  getUserId(): string | undefined;
  getBrandId(): string | undefined;
}

export interface TracerProvider {
  getTracer(scope: string): Tracer;
  /** A tracer whose spans take the scope of their parent. */
  getInheritingTracer(): Tracer;
  setUserContextProvider(provider: UserContextProvider): void;
}
