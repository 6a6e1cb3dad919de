import type { Disposer } from "#base/disposables.ts";
import {
  FOCUSABLE_SELECTOR,
  focusElement,
  getFocusableElements,
  isFocusLockExcepted,
} from "./focusable_elements.ts";

/** Moves focus to the first or last stop of a container that is not hidden. Answers whether there was one. */
export function focusEdge(container: Element, edge: "first" | "last", options: FocusOptions): boolean {
  const target = shownStopsOf(container).at(edge === "first" ? 0 : -1);
  target?.focus(options);
  return target !== undefined;
}

/** Moves focus to the container as a whole, or to the outermost element in it that can stand for it. */
export function focusSurface(container: HTMLElement): void {
  const selector = '[tabindex="-1"]';
  const surface = container.matches(selector) ? container : container.querySelector<HTMLElement>(selector);
  if (surface) surface.focus({ preventScroll: true });
  else focusEdge(container, "first", { preventScroll: true });
}

/** Moves focus to where the content asks for it, or else to the first stop. */
export function focusInitialElement(container: Element, options: FocusOptions): void {
  const target =
    container
      .querySelector("[data-focus-lock-autofocus='true']")
      ?.querySelector<HTMLElement>(FOCUSABLE_SELECTOR) ?? shownStopsOf(container)[0];
  if (target && !isFocusLockExcepted(target)) focusElement(target, options);
}

/** Pulls focus back whenever it moves to something outside the container, unless `isPaused` says so just then. */
export function containFocus(container: Element, options: FocusOptions, isPaused: () => boolean): Disposer {
  const isInside = (target: EventTarget | null): target is HTMLElement =>
    target instanceof Node && container.contains(target);
  const isOffLimits = (target: EventTarget | null) =>
    target !== null && !isInside(target) && !isFocusLockExcepted(target) && !isPaused();

  // Focus that comes from another element has been dealt with as it left that one.
  function onFocusIn({ target, relatedTarget }: FocusEvent): void {
    if (!relatedTarget && isOffLimits(target)) focusEdge(container, "first", options);
  }

  function onFocusOut({ target, relatedTarget }: FocusEvent): void {
    if (!isOffLimits(relatedTarget)) return;
    if (isInside(target)) target.focus(options);
    else focusEdge(container, "first", options);
  }

  const listening = new AbortController();
  const listenerOptions = { capture: true, signal: listening.signal };
  container.ownerDocument.addEventListener("focusin", onFocusIn, listenerOptions);
  container.ownerDocument.addEventListener("focusout", onFocusOut, listenerOptions);
  return () => listening.abort();
}

function shownStopsOf(container: Element): HTMLElement[] {
  return getFocusableElements(container).filter((stop) => stop.checkVisibility({ visibilityProperty: true }));
}
