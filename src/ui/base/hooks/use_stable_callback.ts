import { useCallback, useInsertionEffect, useRef } from "react";

/** One function for the component's life, which calls the callback of the latest render. Not for use while rendering. */
export function useStableCallback<Args extends unknown[], Result>(
  callback: (...args: Args) => Result,
): (...args: Args) => Result {
  const latest = useRef(callback);
  // The earliest of effects, so that layout effects and references already reach the new callback.
  useInsertionEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args) => latest.current(...args), []);
}
