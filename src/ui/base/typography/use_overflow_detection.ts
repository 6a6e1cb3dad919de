/*
 * Compares an element's scroll size with its outer size after layout and reports whether content
 * is cut off. The effect measures before paint, and in `onResize` mode again at each reported
 * resize.
 */
import { type RefCallback, useCallback, useLayoutEffect, useState } from "react";
import { type Handle, unwrapHandle } from "../hooks/handles.ts";
import { onResized } from "../responsive/on_resized.ts";

/** Sizes are rounded, so one pixel over proves nothing. */
const TOLERANCE_PX = 1;

export type OverflowMode = "onRender" | "onResize";

/**
 * Scroll width 201 in a 200 pixel box counts as fitting, 202 as overflowing.
 */
function overflows({ scrollWidth, offsetWidth, scrollHeight, offsetHeight }: HTMLElement): boolean {
  return scrollWidth - offsetWidth > TOLERANCE_PX || scrollHeight - offsetHeight > TOLERANCE_PX;
}

/** Whether an element's content is cut off. It is measured again whenever `content` changes. */
export function useOverflowDetection(
  content: unknown,
  mode: OverflowMode = "onRender",
): { ref: RefCallback<HTMLElement | Handle>; isOverflowing: boolean } {
  // Kept in state and not in a ref object, so that attaching an element runs the effect.
  const [element, setElement] = useState<HTMLElement | null>(null);
  const [isOverflowing, setIsOverflowing] = useState(false);

  useLayoutEffect(() => {
    if (!element) return;
    const measure = () => setIsOverflowing(overflows(element));
    measure();
    return mode === "onResize" ? onResized(element, measure) : undefined;
  }, [element, content, mode]);

  // Needs a stable identity: React would detach and reattach a new callback on each render, and
  // each time set the state again.
  const ref = useCallback((node: HTMLElement | Handle | null) => setElement(unwrapHandle(node)), []);
  return { ref, isOverflowing };
}
