import { useEffectEvent, useLayoutEffect } from "react";
import type { Disposer } from "#base/disposables.ts";

/** The part of the page that can be seen, in the page's own coordinates. */
export type FrameOffsets = Pick<VisualViewport, "offsetLeft" | "offsetTop" | "width" | "height">;

/** The top window's viewport, which alone knows of zoom and on-screen keyboards, where it may be read. */
export function getVisualViewport(view: Window | undefined = globalThis.window): VisualViewport | undefined {
  let top: VisualViewport | null | undefined;
  try {
    top = view?.top?.visualViewport;
  } catch {
    // A top window of another origin refuses, and the page's own viewport is the best there is.
  }
  return top ?? view?.visualViewport ?? undefined;
}

export function getFrameOffsets(view: Window | undefined = globalThis.window): FrameOffsets | undefined {
  const viewport = getVisualViewport(view);
  if (!viewport) return undefined;
  const { offsetLeft, offsetTop, width, height } = viewport;
  const frame = viewport === view.visualViewport ? undefined : view.frameElement?.getBoundingClientRect();
  if (!frame) return { offsetLeft, offsetTop, width, height };

  const left = offsetLeft - frame.left;
  const top = offsetTop - frame.top;
  return {
    offsetLeft: Math.max(left, 0),
    offsetTop: Math.max(top, 0),
    width: Math.min(left + width, frame.width) - Math.max(left, 0),
    height: Math.min(top + height, frame.height) - Math.max(top, 0),
  };
}

export function getViewportRect(): { x: number; y: number; width: number; height: number } {
  const { clientWidth, clientHeight } = document.documentElement;
  const {
    offsetLeft = 0,
    offsetTop = 0,
    width = clientWidth,
    height = clientHeight,
  } = getFrameOffsets() ?? {};
  return { x: offsetLeft, y: offsetTop, width, height };
}

/** Calls back now and whenever the viewport is resized or scrolled. What a call returns undoes that call. */
export function useVisualViewportChange(callback: (offsets: FrameOffsets) => Disposer | undefined): void {
  const report = useEffectEvent(callback);
  useLayoutEffect(() => {
    const viewport = getVisualViewport();
    if (!viewport) return;
    let undo: Disposer | undefined;
    function onChange(): void {
      undo?.();
      const offsets = getFrameOffsets();
      undo = offsets && report(offsets);
    }

    const listening = new AbortController();
    const { signal } = listening;
    viewport.addEventListener("resize", onChange, { signal });
    viewport.addEventListener("scroll", onChange, { signal });
    // The top window's viewport outlives a frame, and its listeners would keep the frame's page in memory.
    window.addEventListener("pagehide", ({ persisted }) => persisted || listening.abort(), { signal });
    onChange();
    return () => {
      listening.abort();
      undo?.();
    };
  }, []);
}

/** The room, in whole pixels, that notches and system bars take at each edge. */
export function getSafeAreaInsets(): Record<"top" | "right" | "bottom" | "left", number> {
  const style = getComputedStyle(document.body);
  const read = (side: string) =>
    Number.parseInt(style.getPropertyValue(`--safe-area-inset-${side}`), 10) || 0;
  return { top: read("top"), right: read("right"), bottom: read("bottom"), left: read("left") };
}
