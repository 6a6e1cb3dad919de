import { useSyncExternalStore } from "react";
import { memoize } from "#base/memoize.ts";
import { MediaQueryListener } from "./media_query_listener.ts";

const reducedMotion = memoize(() => new MediaQueryListener(["(prefers-reduced-motion: reduce)"]));

/** For what a media query in a style cannot decide, such as whether to run a timer. */
export function usePrefersReducedMotion(): boolean {
  return useSyncExternalStore(
    reducedMotion().subscribe,
    () => reducedMotion().matches.includes(true),
    () => false,
  );
}
