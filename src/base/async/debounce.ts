import type { Disposer } from "../disposables.ts";
import { startTimeout } from "./timers.ts";

export interface Debounced<Args extends unknown[], R> {
  /** All calls that lead to the same run share the promise of its result. */
  (...args: Args): Promise<R>;
  /** Drops the run that is waiting, if any. */
  cancel(): void;
}

interface DebounceOptions {
  leading?: boolean;
}

const DEFAULT_WAIT_MS = 50;

/** Runs `body` once calls have paused for `waitMs`. With `leading`, a call after such a pause runs at once. */
export function debounce<Args extends unknown[], R>(
  body: (...args: Args) => R,
  ...settings: [waitMs?: number, options?: DebounceOptions] | [options: DebounceOptions]
): Debounced<Args, R> {
  const [first = DEFAULT_WAIT_MS, second = {}] = settings;
  const [waitMs, { leading = false }] =
    typeof first === "number" ? [first, second] : [DEFAULT_WAIT_MS, first];
  let cycle: PromiseWithResolvers<R> | undefined;
  let cancelTimer: Disposer | undefined;

  function run(args: Args): void {
    const result = body(...args);
    cycle?.resolve(result);
    cycle = undefined;
  }

  function cancel(): void {
    cancelTimer?.();
    cancelTimer = undefined;
  }

  function debounced(...args: Args): Promise<R> {
    cycle ??= Promise.withResolvers();
    const { promise } = cycle;
    const runsNow = leading && !cancelTimer;
    cancel();
    cancelTimer = startTimeout(() => {
      cancelTimer = undefined;
      if (!runsNow) run(args);
    }, waitMs);
    if (runsNow) run(args);
    return promise;
  }

  return Object.assign(debounced, { cancel });
}
