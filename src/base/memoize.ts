import { checkArgument } from "./preconditions.ts";

/**
 * Runs the producer on the first call and repeats its outcome ever after, a thrown error included.
 * With `invalidateOnError`, a throw or a rejection is forgotten, so that the next call tries again.
 */
export function memoize<T>(producer: () => T, { invalidateOnError = false } = {}): () => T {
  let replay = produce(producer);

  // Replacing `replay` also lets go of the producer and of all that it holds.
  function produce(run: () => T): () => T {
    return function attempt() {
      try {
        const value = run();
        replay = constant(value);
        if (invalidateOnError && value instanceof Promise) {
          value.catch(() => (replay = attempt));
        }
        return value;
      } catch (error) {
        if (!invalidateOnError) replay = failing(error);
        throw error;
      }
    };
  }

  return (...args: unknown[]) => {
    checkArgument(args.length === 0);
    return replay();
  };
}

function constant<T>(value: T) {
  return () => value;
}

function failing(error: unknown) {
  return (): never => {
    throw error;
  };
}
