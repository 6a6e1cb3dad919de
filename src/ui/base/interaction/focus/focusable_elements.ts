import { startTimeout } from "#base/async/timers.ts";

export const FOCUSABLE_SELECTOR =
  "button:enabled,select:enabled,textarea:enabled,input:enabled,a[href],area[href],summary,iframe,object,embed,audio[controls],video[controls],[tabindex],[contenteditable],[autofocus]";

const SKIPPED_SELECTOR = '[data-focus-guard],input[type="hidden"],[tabindex="-1"]';

/** Lets a surface find its place before an input brings up a caret or a keyboard. */
const INPUT_FOCUS_DELAY_MS = 50;

/** The descendants that Tab can reach, in document order. Whether they are visible plays no part. */
export function getFocusableElements(element: Element): HTMLElement[] {
  const candidates = element.querySelectorAll<HTMLElement>(FOCUSABLE_SELECTOR);
  return [...candidates].filter((candidate) => !candidate.matches(SKIPPED_SELECTOR));
}

export function focusElement(element: HTMLElement, options?: FocusOptions): void {
  if (element.tagName === "INPUT") startTimeout(() => element.focus(options), INPUT_FOCUS_DELAY_MS);
  else element.focus(options);
}

/** Does what Tab would do from `element`, within a scope. */
export function focusNextFocusable(
  element: HTMLElement,
  { scope = element.ownerDocument.body, wrap = true }: { scope?: Element; wrap?: boolean } = {},
): void {
  const focusables = getFocusableElements(scope);
  const index = focusables.indexOf(element);
  if (index === -1) return;
  const next = focusables[index + 1] ?? (wrap ? focusables[0] : undefined);
  next?.focus();
}

/** Whether focus may rest on this although it lies outside the active lock. */
export function isFocusLockExcepted(target: EventTarget | null): boolean {
  return target instanceof Element && target.hasAttribute("data-focus-lock-excepted");
}

export function containsFocus(element: Element): boolean {
  return element.contains(element.ownerDocument.activeElement);
}
