import { useCallback, useEffect, useId, useRef, useState } from "react";
import { accessModeState } from "#ui/base/a11y/access_mode_state.ts";
import { pointerInputState } from "#ui/base/a11y/pointer_input_state.ts";

const HOVER_DELAY_MS = 150;

export interface TooltipBehaviorProps {
  disabled?: boolean;
  /** On by default. */
  closeOnMouseDown?: boolean;
}

/** What a tooltip's target has to take. */
export interface TooltipTriggerProps {
  onMouseEnter(): void;
  onMouseLeave(): void;
  onMouseDown?(): void;
  onFocus(): void;
  onBlur(): void;
  tabIndex: 0;
  /** The id of the tooltip's text, for `aria-describedby`. */
  tooltipId: string;
}

/** When a tooltip is open: a moment after the mouse arrives, at once on keyboard focus, and until Escape. */
export function useTooltipState({ disabled = false, closeOnMouseDown = true }: TooltipBehaviorProps) {
  const [isOpen, setIsOpen] = useState(false);
  const timer = useRef<number>(undefined);
  const tooltipId = useId();

  const close = useCallback(() => {
    clearTimeout(timer.current);
    setIsOpen(false);
  }, []);

  function open(delayMs = 0): void {
    if (disabled) return;
    clearTimeout(timer.current);
    if (delayMs === 0) setIsOpen(true);
    else timer.current = window.setTimeout(() => setIsOpen(true), delayMs);
  }

  // Becoming disabled and unmounting both end what is open or about to open.
  useEffect(() => (disabled ? undefined : close), [disabled, close]);

  useEffect(() => {
    if (!isOpen) return;
    // Captured and stopped, so that a dialog underneath stays open.
    function onKeyDown(event: KeyboardEvent): void {
      if (event.key !== "Escape") return;
      event.stopPropagation();
      close();
    }
    document.addEventListener("keydown", onKeyDown, true);
    return () => document.removeEventListener("keydown", onKeyDown, true);
  }, [isOpen, close]);

  const trigger: TooltipTriggerProps = {
    onMouseEnter() {
      if (pointerInputState.isMouse) open(HOVER_DELAY_MS);
    },
    onFocus() {
      if (!accessModeState.isMouse) open();
    },
    onMouseLeave: close,
    onMouseDown: closeOnMouseDown ? close : undefined,
    onBlur: close,
    tabIndex: 0,
    tooltipId,
  };
  return { isOpen, open, close, trigger };
}
