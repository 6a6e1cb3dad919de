import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { focusSurface } from "./focus_containment.ts";

/**
 * Takes focus back when it falls to the body, from where no key would reach `container`: to the element that had
 * it, or else to the surface. Without `autoFocus`, it waits until focus has been inside.
 */
export function useFocusRecovery(
  container: HTMLElement | null,
  { isActive, autoFocus }: { isActive: boolean; autoFocus: boolean },
): void {
  const lastFocused = useRef<HTMLElement>(undefined);

  useLayoutEffect(() => {
    if (!container) return;
    const remember = () => {
      const { activeElement } = container.ownerDocument;
      if (activeElement instanceof HTMLElement && container.contains(activeElement))
        lastFocused.current = activeElement;
    };
    remember();
    container.addEventListener("focusin", remember);
    return () => container.removeEventListener("focusin", remember);
  }, [container]);

  const recover = useEffectEvent((element: HTMLElement) => {
    if (!isFocusLost(element.ownerDocument) || !(autoFocus || lastFocused.current)) return;
    lastFocused.current?.focus({ preventScroll: true });
    if (isFocusLost(element.ownerDocument)) focusSurface(element);
  });

  useLayoutEffect(() => {
    if (!isActive || !container) return;
    return onPossibleFocusLoss(container, () => recover(container));
  }, [isActive, container]);
}

function isFocusLost({ activeElement, body }: Document): boolean {
  return !activeElement || activeElement === body || activeElement.matches(":disabled");
}

function onPossibleFocusLoss(container: HTMLElement, listener: () => void): Disposer {
  // Focus is on the body for a moment in every move, so this waits to see where it lands.
  let cancel = startTimeout(listener, 0);
  const whenSettled = () => {
    cancel();
    cancel = startTimeout(listener, 0);
  };

  // No event tells of a focused element that is removed or disabled.
  const changes = new MutationObserver(whenSettled);
  changes.observe(container, { subtree: true, childList: true, attributeFilter: ["disabled"] });
  const listening = new AbortController();
  const { ownerDocument } = container;
  ownerDocument.addEventListener("focusout", whenSettled, { capture: true, signal: listening.signal });
  // On a busy page a key comes before the timer, and Tab would lead from the body to anywhere.
  ownerDocument.addEventListener("keydown", listener, { capture: true, signal: listening.signal });
  ownerDocument.defaultView?.addEventListener("focus", whenSettled, { signal: listening.signal });

  return () => {
    changes.disconnect();
    listening.abort();
    cancel();
  };
}
