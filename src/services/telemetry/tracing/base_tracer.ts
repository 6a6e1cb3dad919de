/*
 * Derives each way of running code in a span from the abstract `startSpan`. A wrapped function
 * calls a run method with its arguments packed by `toRunArgs`, and a root variant passes
 * `undefined` as the parent. `runSync` or `runAsync` then starts the span, calls the body, marks a
 * failure and ends the span. `startRootSpan` differs, as it returns an open span for the caller to
 * end.
 */
import { type Attributes, type EventOptions, type Span, SpanStatus } from "./span.ts";
import type { AttrsOrOptions, RootWrapped, RunArgs, Tracer, WrapArgs, Wrapped } from "./tracer.ts";

/** Every way of starting a span, in terms of `startSpan`. */
export abstract class BaseTracer implements Tracer {
  abstract startSpan(name: string, parentSpan?: Span, attrsOrOptions?: AttrsOrOptions): Span;
  abstract addEvent(name: string, attrsOrOptions?: Attributes | EventOptions): void;
  abstract flush(): Promise<void>;

  startRootSpan(name: string, attrsOrOptions?: AttrsOrOptions): Span {
    return this.startSpan(name, undefined, attrsOrOptions);
  }

  /**
   * The span ends as soon as the body returns, so a body that returns a promise belongs in
   * `runAsync`.
   */
  runSync<R>(name: string, parentSpan: Span | undefined, ...args: RunArgs<R>): R {
    const [options, body] = withOptions(args);
    const span = this.startSpan(name, parentSpan, options);
    try {
      return body(span);
    } catch (error) {
      span.setStatus(SpanStatus.ERROR);
      throw error;
    } finally {
      span.end();
    }
  }

  async runAsync<R>(name: string, parentSpan: Span | undefined, ...args: RunArgs<Promise<R>>): Promise<R> {
    const [options, body] = withOptions(args);
    const span = this.startSpan(name, parentSpan, options);
    try {
      // Without this `await`, `finally` would end the span while the work is still running, and a
      // rejection would skip the `catch`.
      return await body(span);
    } catch (error) {
      span.setStatus(SpanStatus.ERROR);
      throw error;
    } finally {
      span.end();
    }
  }

  runRootSync<R>(name: string, ...args: RunArgs<R>): R {
    return this.runSync(name, undefined, ...args);
  }

  runRootAsync<R>(name: string, ...args: RunArgs<Promise<R>>): Promise<R> {
    return this.runAsync(name, undefined, ...args);
  }

  wrapSync<Args extends unknown[], R>(name: string, fn: (...args: Args) => R): Wrapped<Args, R> {
    return (parentSpan, ...args) => this.runSync(name, parentSpan, ...toRunArgs(fn, args));
  }

  wrapAsync<Args extends unknown[], R>(
    name: string,
    fn: (...args: Args) => Promise<R>,
  ): Wrapped<Args, Promise<R>> {
    return (parentSpan, ...args) => this.runAsync(name, parentSpan, ...toRunArgs(fn, args));
  }

  wrapRootSync<Args extends unknown[], R>(name: string, fn: (...args: Args) => R): RootWrapped<Args, R> {
    return (...args) => this.runRootSync(name, ...toRunArgs(fn, args));
  }

  wrapRootAsync<Args extends unknown[], R>(
    name: string,
    fn: (...args: Args) => Promise<R>,
  ): RootWrapped<Args, Promise<R>> {
    return (...args) => this.runRootAsync(name, ...toRunArgs(fn, args));
  }
}

/**
 * Goes by the number of arguments, so options passed as an explicit `undefined` still count as the
 * first of two.
 */
function withOptions<T>(args: [T] | [AttrsOrOptions | undefined, T]): [AttrsOrOptions | undefined, T] {
  return args.length === 1 ? [undefined, args[0]] : args;
}

/**
 * The call's arguments arrive as one array: `[options, [1, 2]]` becomes a body that calls `fn(1,
 * 2)`. The span isn't passed to `fn`.
 */
function toRunArgs<Args extends unknown[], R>(fn: (...args: Args) => R, args: WrapArgs<Args>): RunArgs<R> {
  const [options, list] = withOptions<Args>(args);
  return [options, () => fn(...list)];
}
