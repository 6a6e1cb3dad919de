import type { Observable } from "rxjs";

/** Keeps what a stream emits, and how it ends. */
export function observe<T>(stream: Observable<T>) {
  const seen: { values: T[]; error?: Error; isComplete: boolean } = { values: [], isComplete: false };
  stream.subscribe({
    next: (value) => seen.values.push(value),
    error: (error) => (seen.error = error),
    complete: () => (seen.isComplete = true),
  });
  return seen;
}

/** Resolves once connected peers have exchanged all that they can without a timer. */
export function settle(): Promise<void> {
  return new Promise((resolve) => setImmediate(resolve));
}
