import { useLayoutEffect } from "react";
import type { Disposer } from "#base/disposables.ts";

type SavedStyle = Pick<CSSStyleDeclaration, "overflow" | "boxSizing" | "paddingRight">;

/** A stack for each element, so that its first styles come back last, in whichever order the locks end. */
const savedStyles = new WeakMap<HTMLElement, SavedStyle[]>();

function lockScrolling(element: HTMLElement): Disposer {
  const { style } = element;
  const { overflow, boxSizing, paddingRight, width } = style;
  const stack = savedStyles.get(element) ?? [];
  savedStyles.set(element, stack);
  stack.push({ overflow, boxSizing, paddingRight });

  const pageWidth = () => element.ownerDocument.documentElement.getBoundingClientRect().width;
  const widthBefore = pageWidth();
  Object.assign(style, {
    boxSizing: "border-box",
    width: `${element.getBoundingClientRect().width}px`,
    overflow: "hidden",
  });
  const scrollbarWidth = pageWidth() - widthBefore;
  Object.assign(style, { boxSizing, width });
  // Padding takes the scrollbar's place, so that the page does not shift.
  if (scrollbarWidth > 0)
    Object.assign(style, { boxSizing: "border-box", paddingRight: `${scrollbarWidth}px` });

  return () => void Object.assign(style, stack.pop());
}

/** Keeps an element, by default the body, from scrolling. */
export function useScrollLock(
  enabled: boolean,
  element: HTMLElement | null | undefined = globalThis.document?.body,
): void {
  useLayoutEffect(() => (enabled && element ? lockScrolling(element) : undefined), [enabled, element]);
}
