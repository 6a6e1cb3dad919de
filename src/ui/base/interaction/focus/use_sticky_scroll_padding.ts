import { type RefCallback, useCallback, useRef } from "react";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { containsFocus } from "./focusable_elements.ts";

/** Reports the height of the element that takes the reference, or 0 while focus is inside it. */
export function useUnfocusedHeight(onChange: (height: number) => void): RefCallback<HTMLElement> {
  const report = useStableCallback(onChange);
  return useCallback(
    (element) => {
      if (!element) return;
      let height = 0;
      const update = () => report(containsFocus(element) ? 0 : height);
      const observer = new ResizeObserver((entries) => {
        height = entries.at(-1)?.contentRect.height ?? height;
        update();
      });
      const listening = new AbortController();
      observer.observe(element);
      element.addEventListener("focusin", update, { signal: listening.signal });
      element.addEventListener("focusout", update, { signal: listening.signal });
      return () => {
        observer.disconnect();
        listening.abort();
        report(0);
      };
    },
    [report],
  );
}

/** Keeps what takes focus in a scrolling element from coming to rest under its sticky header or footer. */
export function useStickyScrollPadding<Scroller extends HTMLElement = HTMLElement>() {
  const scrollRef = useRef<Scroller>(null);
  const pad = (side: "top" | "bottom") => (height: number) =>
    scrollRef.current?.style.setProperty(`scroll-padding-${side}`, `${height}px`);
  return {
    scrollRef,
    headerRef: useUnfocusedHeight(pad("top")),
    footerRef: useUnfocusedHeight(pad("bottom")),
  };
}
