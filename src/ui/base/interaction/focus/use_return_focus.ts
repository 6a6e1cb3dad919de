import { useEffect, useLayoutEffect, useRef } from "react";
import { containsFocus } from "./focusable_elements.ts";

interface ReturnFocusOptions {
  returnFocus: boolean;
  isActive: boolean;
  preventScroll: boolean;
}

/** Gives focus back to where it was before, once `container` is withdrawn or the component unmounts. */
export function useReturnFocus(container: HTMLElement | null, options: ReturnFocusOptions): void {
  // Read while rendering, as the content may take focus before any effect runs.
  const target = useRef(globalThis.document?.activeElement);
  const lastOptions = useRef(options);

  useLayoutEffect(() => {
    if (container) lastOptions.current = options;
  });

  useLayoutEffect(() => {
    if (!container || containsFocus(container)) return;
    const { activeElement, body } = container.ownerDocument;
    if (activeElement !== body) target.current = activeElement;
  }, [container]);

  // Not a layout effect: the page below a modal is inert until those have run.
  useEffect(() => {
    if (!container) return;
    return () => {
      const { returnFocus, isActive, preventScroll } = lastOptions.current;
      // A lock that goes together with the active one inside it is the only one left to return focus.
      const isFocusLost = container.ownerDocument.activeElement === container.ownerDocument.body;
      if (returnFocus && (isActive || isFocusLost) && target.current instanceof HTMLElement) {
        target.current.focus({ preventScroll });
      }
      target.current = null;
    };
  }, [container]);
}
