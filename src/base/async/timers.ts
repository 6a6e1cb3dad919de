import type { Disposer } from "../disposables.ts";

export function delay(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}

/** `setTimeout`, answering with the function that cancels it. */
export function startTimeout(callback: () => void, ms: number): Disposer {
  const timer = setTimeout(callback, ms);
  return () => clearTimeout(timer);
}

/** `setInterval`, answering with the function that stops it. */
export function startInterval(callback: () => void, ms: number): Disposer {
  const timer = setInterval(callback, ms);
  return () => clearInterval(timer);
}

/** Settles as the promise does or, once `ms` have passed, with what `onTimeout` returns or throws. */
export function withTimeout<T, U>(promise: Promise<T>, ms: number, onTimeout: () => U): Promise<T | U> {
  const elapsed = Promise.withResolvers<void>();
  const cancel = startTimeout(elapsed.resolve, ms);
  return Promise.race([promise, elapsed.promise.then(onTimeout)]).finally(cancel);
}
