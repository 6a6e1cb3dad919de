import type { Disposer } from "../disposables.ts";

/** About 596 hours. The platform's timers take a longer wait for none at all. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;

export function delay(ms: number): Promise<void> {
  return new Promise((resolve) => startTimeout(resolve, ms));
}

/** `setTimeout` for a wait of any length, answering with the function that cancels it. */
export function startTimeout(callback: () => void, ms: number): Disposer {
  const wait = (remainingMs: number): ReturnType<typeof setTimeout> =>
    remainingMs > LONGEST_WAIT_MS
      ? setTimeout(() => {
          timer = wait(remainingMs - LONGEST_WAIT_MS);
        }, LONGEST_WAIT_MS)
      : setTimeout(callback, remainingMs);
  let timer = wait(ms);
  return () => clearTimeout(timer);
}

/** `setInterval` for a period of any length, answering with the function that stops it. */
export function startInterval(callback: () => void, ms: number): Disposer {
  if (ms <= LONGEST_WAIT_MS) {
    const timer = setInterval(callback, ms);
    return () => clearInterval(timer);
  }
  const tick = () => {
    cancel = startTimeout(tick, ms);
    callback();
  };
  let cancel = startTimeout(tick, ms);
  return () => cancel();
}

/** Settles as the promise does or, once `ms` have passed, with what `onTimeout` returns or throws. */
export function withTimeout<T, U>(promise: Promise<T>, ms: number, onTimeout: () => U): Promise<T | U> {
  const elapsed = Promise.withResolvers<void>();
  const cancel = startTimeout(elapsed.resolve, ms);
  return Promise.race([promise, elapsed.promise.then(onTimeout)]).finally(cancel);
}
