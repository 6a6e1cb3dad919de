import { useLayoutEffect, useRef, useState } from "react";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { type ListNavigationOptions, useListNavigation } from "./use_list_navigation.ts";

/** The active row of a list, or -1, which the keys in the element that takes `ref` move. */
export function useActiveIndex(count = 0, options: ListNavigationOptions = {}) {
  const [index, setIndex] = useState(-1);
  // A repeating key may strike again before the next render.
  const latest = useRef(index);

  const moveTo = useStableCallback((next: number = -1) => {
    if (next === latest.current) return;
    latest.current = next;
    setIndex(next);
    options.onChange?.(next);
  });

  useLayoutEffect(() => moveTo(Math.min(latest.current, count - 1)), [count, moveTo]);

  const { ref } = useListNavigation(count, () => latest.current, { ...options, onChange: moveTo });
  return { ref, index, moveTo, moveToFirst: () => moveTo(0), moveToLast: () => moveTo(count - 1) };
}
