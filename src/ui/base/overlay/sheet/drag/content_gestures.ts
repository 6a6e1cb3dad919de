import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { getDragDirection } from "#ui/base/interaction/gesture/drag_event.ts";
import { findChangedTouch } from "#ui/base/interaction/gesture/pointer_record.ts";
import { skipClaimedEvents } from "./claimed_events.ts";
import { isDraggable, isTextField, NestedScrollers } from "./nested_scrollers.ts";
import type { ScrollExpansion } from "./scroll_expansion.ts";

/** A wheel has no end event: a pause this long stands for one. */
const WHEEL_PAUSE_MS = 140;
/** By `deltaMode`: pixels, lines and pages. */
const WHEEL_UNITS_PX = [1, 40, 800];

/** Lets the wheel move the sheet before it scrolls the content. */
export function expandOnWheel(area: HTMLElement, expansion: ScrollExpansion): Disposer {
  let cancelEnd: Disposer | undefined;
  function onWheel(event: WheelEvent): void {
    cancelEnd?.();
    expansion.start();
    const contentScrolls = expansion.update(event.deltaY * (WHEEL_UNITS_PX[event.deltaMode] ?? 1));
    if (!contentScrolls && event.cancelable) event.preventDefault();
    cancelEnd = startTimeout(() => expansion.end(), WHEEL_PAUSE_MS);
  }
  const listener = skipClaimedEvents(onWheel);
  area.addEventListener("wheel", listener, { passive: false });
  return () => {
    area.removeEventListener("wheel", listener);
    cancelEnd?.();
  };
}

/** Lets a swipe of one finger move the sheet before it scrolls the content. */
export function expandOnSwipe(
  area: HTMLElement,
  expansion: ScrollExpansion,
  testEachAncestor: boolean,
): Disposer {
  let swipe: { last: Touch; target: Element; scrollers: NestedScrollers } | undefined;
  let scrollTop = 0;
  // Some browsers scroll a little even though the move was cancelled.
  let isPinned = false;

  function onStart({ touches, target }: TouchEvent): void {
    const [touch] = touches;
    if (!touch || touches.length > 1 || !(target instanceof Element)) return;
    swipe = { last: touch, target, scrollers: new NestedScrollers(target, area, testEachAncestor) };
    scrollTop = area.scrollTop;
    expansion.start();
  }

  function onMove(event: TouchEvent): void {
    const touch = swipe && findChangedTouch(event, swipe.last.identifier);
    if (!swipe || !touch) return;
    const { last, target, scrollers } = swipe;
    if (isTextField(target) && target === area.ownerDocument.activeElement) return;
    const deltaY = touch.clientY - last.clientY;
    if (scrollers.claimsTouchScroll(getDragDirection(touch.clientX - last.clientX, deltaY))) return;

    swipe.last = touch;
    isPinned = !expansion.update(-deltaY);
    if (!isPinned) scrollTop = area.scrollTop;
    else if (event.cancelable && !isDraggable(target)) event.preventDefault();
  }

  function onEnd(): void {
    if (!swipe) return;
    swipe = undefined;
    isPinned = false;
    expansion.end();
  }

  function onScroll(): void {
    if (isPinned) area.scrollTop = scrollTop;
    isPinned = false;
  }

  const listening = new AbortController();
  const { signal } = listening;
  area.addEventListener("touchstart", skipClaimedEvents(onStart), { signal, passive: true });
  area.addEventListener("touchmove", skipClaimedEvents(onMove), { signal, passive: false });
  // An end counts even if it is claimed, or the sheet would be left where the finger was.
  area.addEventListener("touchend", onEnd, { signal });
  area.addEventListener("touchcancel", onEnd, { signal });
  area.addEventListener("scroll", onScroll, { signal });
  return () => listening.abort();
}
