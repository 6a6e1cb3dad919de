import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { checkArgument } from "#base/preconditions.ts";

export interface BackoffParameters {
  readonly initial: number;
  readonly max: number;
  readonly factor: number;
  /** Each delay is stretched by a random factor between 1 and this, after it was capped at `max`. */
  readonly jitter: number;
}

/** Returns a function that gives the next delay, in milliseconds. */
export function createExponentialBackoff(
  { initial, max, factor, jitter }: BackoffParameters,
  random = Math.random,
): () => number {
  checkArgument(initial > 0, "initial must be > 0 but got {} < 0", initial);
  checkArgument(jitter >= 1, "jitter must be => 1 but got {} < 1", jitter);
  checkArgument(factor >= 1, "factor must be => 1 but got {} < 1", factor);
  checkArgument(max >= initial, "max must be => initial but got {} < {}", max, initial);

  let calls = 0;
  return () => Math.min(max, initial * factor ** calls++) * (1 + (jitter - 1) * random());
}

/** Waits, runs the task to its end, and starts over until cancelled. A task that is running completes. */
export function startPolling(task: () => Promise<void>, nextDelay: () => number): Disposer {
  let isCancelled = false;
  let cancelWait = startTimeout(run, nextDelay());

  async function run(): Promise<void> {
    await task();
    if (!isCancelled) cancelWait = startTimeout(run, nextDelay());
  }

  return () => {
    isCancelled = true;
    cancelWait();
  };
}
