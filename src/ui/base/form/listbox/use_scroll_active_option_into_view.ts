import { type RefCallback, useLayoutEffect, useState } from "react";
import { onResized } from "#ui/base/responsive/on_resized.ts";
import { scrollChildIntoView } from "#ui/base/scroll/scroll_child_into_view.ts";

function findScroller({ parentElement: parent }: HTMLElement): HTMLElement | null {
  if (!parent) return null;
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : findScroller(parent);
}

function reveal(row: HTMLElement, scroller: HTMLElement): void {
  const inner = row.getBoundingClientRect();
  const outer = scroller.getBoundingClientRect();
  if (inner.top < outer.top) scrollChildIntoView(scroller, row, { align: "start" });
  else if (inner.bottom > outer.bottom) scrollChildIntoView(scroller, row, { align: "end" });
}

/** The reference for the active row, which keeps it in view within whatever scrolls it. */
export function useScrollActiveOptionIntoView(): RefCallback<HTMLElement> {
  const [row, setRow] = useState<HTMLElement | null>(null);
  useLayoutEffect(() => {
    const scroller = row && findScroller(row);
    // Before the next paint, and again on a resize: a popover learns how tall it may be only once it is placed.
    return scroller ? onResized(scroller, () => reveal(row, scroller)) : undefined;
  }, [row]);
  return setRow;
}
