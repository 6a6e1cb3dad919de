/*
 * Keeps a clock that is the real one plus an offset, and timers that know when they are due on it.
 * Starting a timer enters it in the pending map, and firing or closing takes it out, unless it
 * repeats. A jump raises the offset, then goes through that map to fire what is due and shorten
 * the other waits. Only timers started after installation take part.
 */
import { AsyncLocalStorage } from "node:async_hooks";
import * as realTimers from "node:timers";

/**
 * Bound before installation replaces performance.now, else now() would call itself.
 */
const realNow = performance.now.bind(performance);
const pending = new Map<number, Timer>();
let skippedMs = 0;
let lastId = 0;

const now = () => realNow() + skippedMs;

/** A timer with the interface of Node's, which can be set anew when the clock jumps. */
class Timer {
  readonly id = ++lastId;
  dueAt = 0;
  private real?: NodeJS.Timeout;
  private keepsAlive = true;

  constructor(
    private readonly callback: () => void,
    private readonly delayMs: number,
    private readonly repeats: boolean,
  ) {
    this.refresh();
  }

  refresh(): this {
    this.dueAt = now() + this.delayMs;
    pending.set(this.id, this);
    this.arm(this.delayMs);
    return this;
  }

  arm(waitMs: number): void {
    realTimers.clearTimeout(this.real);
    this.real = realTimers.setTimeout(() => this.fire(), Math.max(waitMs, 0));
    if (!this.keepsAlive) this.real.unref();
  }

  fire(): void {
    // Comes before the callback, so that a callback can clear its own interval without being armed
    // again afterwards.
    if (this.repeats) this.refresh();
    else this.close();
    this.callback();
  }

  close(): this {
    realTimers.clearTimeout(this.real);
    pending.delete(this.id);
    return this;
  }

  ref(): this {
    this.keepsAlive = true;
    this.real?.ref();
    return this;
  }

  unref(): this {
    this.keepsAlive = false;
    this.real?.unref();
    return this;
  }

  hasRef(): boolean {
    return this.keepsAlive;
  }

  [Symbol.toPrimitive](): number {
    return this.id;
  }
}

function timerStarter(repeats: boolean) {
  // Binding keeps the async context of the code that set the timer, even when a jump arms it anew.
  return (callback: (...args: unknown[]) => void, delayMs = 0, ...args: unknown[]) =>
    new Timer(
      AsyncLocalStorage.bind(() => callback(...args)),
      delayMs,
      repeats,
    );
}

function clearTimer(handle: Timer | NodeJS.Timeout | number | undefined): void {
  if (handle instanceof Timer) handle.close();
  else if (typeof handle === "number") pending.get(handle)?.close();
  else realTimers.clearTimeout(handle);
}

/** Puts the process's dates and timers on a clock that runs as usual but can be made to jump. */
export function installMovableClock(): void {
  const RealDate = Date;
  const realDateNow = Date.now;
  RealDate.now = () => realDateNow() + skippedMs;
  performance.now = now;
  Object.assign(globalThis, {
    Date: new Proxy(RealDate, {
      // Without arguments the real constructor would read the system clock and miss the offset.
      construct: (target, args, newTarget) =>
        Reflect.construct(target, args.length > 0 ? args : [RealDate.now()], newTarget),
    }),
    setTimeout: timerStarter(false),
    setInterval: timerStarter(true),
    clearTimeout: clearTimer,
    clearInterval: clearTimer,
  });
}

/** Jumps ahead as a computer does that wakes from sleep: each timer that fell due fires once, in order. */
export async function advanceClock(ms: number): Promise<void> {
  skippedMs += ms;
  const timers = [...pending.values()].sort((a, b) => a.dueAt - b.dueAt);
  for (const timer of timers) {
    if (!pending.has(timer.id)) continue;
    if (timer.dueAt > now()) {
      // A 1000 ms timer that has run for 300 ms has 200 ms left after a jump of 500.
      timer.arm(timer.dueAt - now());
    } else {
      // Checked again at its turn, because an earlier callback may have cleared or refreshed it.
      realTimers.setImmediate(() => pending.has(timer.id) && timer.dueAt <= now() && timer.fire());
    }
  }
  // Queued behind the due timers, so they have run when the caller goes on.
  await new Promise(realTimers.setImmediate);
}
