/*
 * Connects a scrolling element to a `ScrollHandle` and reports its scroll state to callbacks. The
 * ref gives the element to the handle at once and also stores it in React state, which starts the
 * layout effect. A scroll event notifies the handle's subscribers first and then goes to both
 * callbacks through one throttled function. Changes of size and of descendants go through a second
 * one, to `onScrollState` alone.
 */
import { useCallback, useLayoutEffect, useMemo, useState } from "react";
import { debounce } from "#base/async/debounce.ts";
import type { Disposer } from "#base/disposables.ts";
import { useStableCallback } from "../hooks/use_stable_callback.ts";
import { useKitSettings } from "../provider/kit_settings.ts";
import { usePrefersReducedMotion } from "../responsive/device_capabilities/reduced_motion.ts";
import { ScrollHandle } from "./scroll_handle.ts";
import type { PagedScrollState } from "./scroll_state.ts";

export interface ScrollContainerOptions {
  onScroll?: (state: PagedScrollState) => void;
  /** Also called when the element or its content changes. */
  onScrollState?: (state: PagedScrollState) => void;
  throttleMs?: number;
}

/** Follows and drives the scrolling element that takes `ref` and `onScroll`. */
export function useScrollContainer({ onScroll, onScrollState, throttleMs = 0 }: ScrollContainerOptions = {}) {
  const { direction, enableAnimations } = useKitSettings();
  const prefersReducedMotion = usePrefersReducedMotion();
  const [element, setElement] = useState<HTMLElement | null>(null);
  const [handle] = useState(() => new ScrollHandle());

  useLayoutEffect(() => {
    handle.configure({ rtl: direction === "RTL", isInstant: !enableAnimations || prefersReducedMotion });
  }, [handle, direction, enableAnimations, prefersReducedMotion]);

  const reportScroll = useThrottled(throttleMs, () => {
    // With neither callback given, the scroll state is not read at all.
    const state = (onScroll || onScrollState) && handle.getScrollState();
    if (!state) return;
    onScroll?.(state);
    onScrollState?.(state);
  });
  const reportLayout = useThrottled(throttleMs, () => {
    const state = handle.getScrollState();
    if (state) onScrollState?.(state);
  });

  // The effect depends on whether there is a callback, not on which one, so a new inline function
  // does not by itself rebuild the observers.
  const followsLayout = onScrollState !== undefined;
  useLayoutEffect(() => {
    if (!element || !followsLayout) return;
    reportLayout();
    return observeLayout(element, reportLayout);
  }, [element, followsLayout, reportLayout]);

  return {
    handle,
    ref: useCallback(
      (node: HTMLElement | null) => {
        handle.attach(node);
        setElement(node);
      },
      [handle],
    ),
    onScroll: useCallback(() => {
      handle.notifySubscribers();
      reportScroll();
    }, [handle, reportScroll]),
  };
}

function useThrottled(waitMs: number, callback: () => void): () => void {
  const latest = useStableCallback(callback);
  // A wait of 0, the default, adds no delay. Above 0, the memo keeps one debounced function across
  // renders, because a new one would know nothing of a wait already running.
  return useMemo(() => (waitMs > 0 ? debounce(latest, waitMs, { leading: true }) : latest), [latest, waitMs]);
}

function observeLayout(element: Element, listener: () => void): Disposer {
  const resizes = new ResizeObserver(() => listener());
  const mutations = new MutationObserver(() => listener());
  resizes.observe(element);
  // The resize observer sees the element's own box, not content that grows inside it, so nodes
  // added or removed at any depth are watched separately.
  mutations.observe(element, { childList: true, subtree: true });
  return () => {
    resizes.disconnect();
    mutations.disconnect();
  };
}
