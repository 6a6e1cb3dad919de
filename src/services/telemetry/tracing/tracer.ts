import type { Attributes, EventOptions, Span, SpanLink } from "./span.ts";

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
  links?: readonly SpanLink[];
  performance?: { observeFrameRate?: boolean };
  /** Starts the span under a new user operation. */
  startUserOperation?: UserOperationOptions;
}

export type AttrsOrOptions = Attributes | SpanOptions;
type Body<R> = (span: Span) => R;
/** The work to run inside a span, after the span's attributes or options where it has any. */
export type RunArgs<R> = [body: Body<R>] | [attrsOrOptions: AttrsOrOptions | undefined, body: Body<R>];

/** The arguments of a wrapped function, after the span's attributes or options where it has any. */
export type WrapArgs<Args> = [args: Args] | [attrsOrOptions: AttrsOrOptions | undefined, args: Args];
export type Wrapped<Args, R> = (parentSpan: Span | undefined, ...args: WrapArgs<Args>) => R;
export type RootWrapped<Args, R> = (...args: WrapArgs<Args>) => R;

/** Starts the spans of one component. The `run` methods end theirs with the body, as an error if it throws. */
export interface Tracer {
  startRootSpan(name: string, attrsOrOptions?: AttrsOrOptions): Span;
  startSpan(name: string, parentSpan?: Span, attrsOrOptions?: AttrsOrOptions): Span;
  runSync<R>(name: string, parentSpan: Span | undefined, ...args: RunArgs<R>): R;
  runRootSync<R>(name: string, ...args: RunArgs<R>): R;
  runAsync<R>(name: string, parentSpan: Span | undefined, ...args: RunArgs<Promise<R>>): Promise<R>;
  runRootAsync<R>(name: string, ...args: RunArgs<Promise<R>>): Promise<R>;
  wrapSync<Args extends unknown[], R>(name: string, fn: (...args: Args) => R): Wrapped<Args, R>;
  wrapRootSync<Args extends unknown[], R>(name: string, fn: (...args: Args) => R): RootWrapped<Args, R>;
  wrapAsync<Args extends unknown[], R>(
    name: string,
    fn: (...args: Args) => Promise<R>,
  ): Wrapped<Args, Promise<R>>;
  wrapRootAsync<Args extends unknown[], R>(
    name: string,
    fn: (...args: Args) => Promise<R>,
  ): RootWrapped<Args, Promise<R>>;
  /** Records an instant that forms a trace of its own. */
  addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void;
  flush(): Promise<void>;
}

export interface UserContextProvider {
  getUserId(): string | undefined;
  getBrandId(): string | undefined;
}

export interface DeviceContextProvider {
  getDeviceContext(): Promise<{ deviceModel?: string; nativeAppVersion?: string } | undefined>;
}

/** Gives the attributes that a new user operation and its events start with. */
export interface UserOperationContextProvider {
  deriveContext(): Attributes;
}

export interface TracerOptions {
  userOperationContextProvider?: UserOperationContextProvider;
}

export interface UserOperationStart {
  userOperationName: string;
  userOperationType?: string;
}

/** The telemetry service of a page's host. */
export interface HostRpcTelemetryClient {
  trackUserOperationStarted?(request: UserOperationStart): Promise<unknown>;
}

/** A slow response to input, with the user operation that it served. */
export interface InteractionMatch {
  readonly interactionId: number;
  readonly startTime: number;
  readonly latency: number;
  readonly userOperationName: string;
  readonly attrs: Attributes;
}

export interface InpAttributionProvider {
  /** The slowest first. */
  readonly slowestInteractions: readonly InteractionMatch[];
}

export interface TracerProvider {
  getTracer(scope: string, options?: TracerOptions): Tracer;
  /** A tracer whose spans take the scope of their parent. */
  getInheritingTracer(options?: TracerOptions): Tracer;
  setUserContextProvider(provider: UserContextProvider): void;
  setDeviceContextProvider(provider: DeviceContextProvider): void;
  setUserOperationContextProvider(provider: UserOperationContextProvider): void;
  setHostRpcTelemetryClient(client: HostRpcTelemetryClient): void;
  getHostRpcTelemetryClient(): HostRpcTelemetryClient | undefined;
  getInpAttributionProvider(): InpAttributionProvider | undefined;
}
