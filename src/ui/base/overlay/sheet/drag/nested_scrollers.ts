import { checkArgument } from "#base/preconditions.ts";
import type { DragDirection } from "#ui/base/interaction/gesture/drag_event.ts";
import { getScrollState } from "#ui/base/scroll/scroll_state.ts";

export function isDraggable(element: Element): boolean {
  return element.matches('[draggable]:not([draggable="false"])');
}

export function isTextField(element: Element): boolean {
  return element.matches("input, textarea");
}

/** The nearest element below `root` that scrolls by itself, starting with `element`. A draggable one ends the search. */
export function findScrollableAncestor(
  element: Element,
  root: Element,
  testEachAncestor: boolean,
): Element | undefined {
  checkArgument(root.contains(element), "`element` must be descendants of `rootElement`");
  const scrolls = (overflow: string) => overflow === "auto" || overflow === "scroll";
  for (
    let ancestor: Element | null = element;
    ancestor && ancestor !== root && !isDraggable(ancestor);
    ancestor = ancestor.parentElement
  ) {
    if (!(ancestor instanceof HTMLElement)) continue;
    const { hasOverflow, hasVerticalOverflow, hasHorizontalOverflow } = getScrollState(ancestor);
    if (!hasOverflow) continue;
    if (isTextField(testEachAncestor ? ancestor : element)) return ancestor;
    const { overflowX, overflowY } = getComputedStyle(ancestor);
    if ((hasVerticalOverflow && scrolls(overflowY)) || (hasHorizontalOverflow && scrolls(overflowX)))
      return ancestor;
  }
  return undefined;
}

function canFollow(scroller: Element, finger: Exclude<DragDirection, "none">): boolean {
  const { scrollTop, scrollLeft, scrollWidth, scrollHeight, clientWidth, clientHeight } = scroller;
  const rangeX = scrollWidth - clientWidth;
  // Right-to-left content counts down from 0 at its right end.
  const hiddenLeft = getComputedStyle(scroller).direction === "rtl" ? rangeX + scrollLeft : scrollLeft;
  const room = {
    left: rangeX - hiddenLeft,
    right: hiddenLeft,
    up: scrollHeight - clientHeight - scrollTop,
    down: scrollTop,
  };
  return room[finger] > 0;
}

/** The scrollers between a touch and the sheet, which have the first claim to its moves. */
export class NestedScrollers {
  private scroller: Element | undefined;
  private hasClaimed = false;

  constructor(
    target: Element,
    private readonly root: Element,
    private readonly testEachAncestor: boolean,
  ) {
    this.scroller = findScrollableAncestor(target, root, testEachAncestor);
  }

  /** Whether one of them takes a move in this direction. If so it keeps the rest of the touch, wherever that turns. */
  claimsTouchScroll(direction: DragDirection): boolean {
    while (this.scroller && !this.hasClaimed && direction !== "none") {
      this.hasClaimed = canFollow(this.scroller, direction);
      const parent = this.scroller.parentElement;
      // The content may have changed under the finger.
      this.scroller =
        parent && this.root.contains(parent)
          ? findScrollableAncestor(parent, this.root, this.testEachAncestor)
          : undefined;
    }
    return this.hasClaimed;
  }
}
