/*
 * Turns pointer events into one click for a short press or a series for a held one. Pressing
 * starts a timer whose callback starts the next; letting go or leaving the element cancels it. The
 * current press lives in a ref, so it outlasts the renders that its clicks may cause.
 */
import { type MouseEvent, useEffect, useRef } from "react";
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import type { PressHandlers } from "#ui/base/interaction/pressable/pressable_props.ts";

const PRIMARY_BUTTON = 0;
const REPEAT_TIMES = {
  slow: { delayMs: 450, periodMs: 100 },
  fast: { delayMs: 350, periodMs: 40 },
};

export interface PressAndHoldOptions {
  speed?: "none" | keyof typeof REPEAT_TIMES;
  disabled?: boolean;
  onClick?: (event: MouseEvent<HTMLElement>) => void;
}

/** The handlers of a button that clicks once for a short press, and again and again while it is held. */
export function usePressAndHold({ speed = "none", disabled, onClick }: PressAndHoldOptions): PressHandlers {
  const press = useRef<{ cancelTimer: Disposer; hasRepeated: boolean }>(undefined);
  // `disabled` is tested on firing, so a press on a disabled button starts the timer but calls
  // nothing.
  const fire = useStableCallback((event: MouseEvent<HTMLElement>) => {
    if (!disabled) onClick?.(event);
  });
  const release = useStableCallback(() => {
    press.current?.cancelTimer();
    press.current = undefined;
  });
  useEffect(() => release, [release]);

  // Comes after the hooks, which must run on every render.
  if (speed === "none") return { onClick };
  const { delayMs, periodMs } = REPEAT_TIMES[speed];
  return {
    onPointerDown(event) {
      if (event.button !== PRIMARY_BUTTON) return;

      function repeat(): void {
        // Stored before firing, so that a release brought about by the click cancels this timer
        // too. A slow press fires after about 450, 550 and 650 ms.
        press.current = { cancelTimer: startTimeout(repeat, periodMs), hasRepeated: true };
        fire(event);
      }
      // Otherwise a second press without a release would leave the first timer running with
      // nothing to cancel it.
      release();
      press.current = { cancelTimer: startTimeout(repeat, delayMs), hasRepeated: false };
    },
    onPointerUp(event) {
      // After a hold this is true, and after leaving the button undefined, so neither adds a
      // click.
      if (press.current?.hasRepeated === false) fire(event);
      release();
      event.preventDefault();
    },
    onPointerLeave(event) {
      release();
      event.preventDefault();
    },
    // A long touch would open it.
    onContextMenu: (event) => event.preventDefault(),
  };
}
