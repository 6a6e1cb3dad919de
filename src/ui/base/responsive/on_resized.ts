import type { Disposer } from "#base/disposables.ts";
import { memoize } from "#base/memoize.ts";

// One observer for the page is much cheaper than one for each element.
const resizedEventObserver = memoize(
  () =>
    new ResizeObserver((entries) => {
      for (const { target } of entries) target.dispatchEvent(new Event("resized"));
    }),
);

/** Calls back before the next paint, and then whenever the size changes. An element can have one listener. */
export function onResized(element: Element, listener: () => void): Disposer {
  resizedEventObserver().observe(element);
  element.addEventListener("resized", listener);
  return () => {
    resizedEventObserver().unobserve(element);
    element.removeEventListener("resized", listener);
  };
}
