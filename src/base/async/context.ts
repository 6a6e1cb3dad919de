/** The values of all context variables at one moment. It is copied on change, so it can be shared freely. */
type Mapping = ReadonlyMap<AsyncContextVariable<unknown>, unknown>;

/** Where the current mapping lives. Node's `AsyncLocalStorage` fits, and carries it across waits and timers. */
export interface ContextStorage {
  getStore(): Mapping | undefined;
  run<R>(mapping: Mapping, body: () => R): R;
}

/** All that a page can offer: a binding lasts while its function runs, and no longer. */
class SynchronousStorage implements ContextStorage {
  private mapping: Mapping | undefined;

  getStore(): Mapping | undefined {
    return this.mapping;
  }

  run<R>(mapping: Mapping, body: () => R): R {
    const outer = this.mapping;
    this.mapping = mapping;
    try {
      return body();
    } finally {
      this.mapping = outer;
    }
  }
}

const EMPTY: Mapping = new Map();
let storage: ContextStorage = new SynchronousStorage();

/** Called once by a process's entry, before any variable is bound. */
export function setContextStorage(processStorage: ContextStorage): void {
  storage = processStorage;
}

/** A value that follows the flow of control, such as the span that caused the running code. */
export class AsyncContextVariable<T> {
  readonly name: string;
  private readonly defaultValue: T | undefined;

  constructor(options: { name?: string; defaultValue?: T } = {}) {
    this.name = options.name ?? "";
    this.defaultValue = options.defaultValue;
  }

  get(): T | undefined {
    const mapping = storage.getStore();
    // Only `run` writes under this key, and it writes a T.
    return mapping?.has(this) ? (mapping.get(this) as T | undefined) : this.defaultValue;
  }

  run<Args extends unknown[], R>(value: T | undefined, body: (...args: Args) => R, ...args: Args): R {
    return storage.run(new Map(storage.getStore()).set(this, value), () => body(...args));
  }
}

/** The context of one moment, for code that runs later from somewhere else: a queue, an event listener. */
export class Snapshot {
  private static readonly wrapped = new WeakSet<object>();
  private readonly mapping = storage.getStore() ?? EMPTY;

  /** Binds a callback to the current context, unless it is bound already. */
  static wrap<This, Args extends unknown[], R>(
    callback: (this: This, ...args: Args) => R,
  ): (this: This, ...args: Args) => R {
    if (Snapshot.wrapped.has(callback)) return callback;
    const snapshot = new Snapshot();
    function bound(this: This, ...args: Args): R {
      return snapshot.run(() => callback.apply(this, args));
    }
    Snapshot.wrapped.add(bound);
    return bound;
  }

  run<Args extends unknown[], R>(body: (...args: Args) => R, ...args: Args): R {
    return storage.run(this.mapping, () => body(...args));
  }
}
