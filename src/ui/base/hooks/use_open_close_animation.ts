import { useEffect, useEffectEvent, useRef, useState } from "react";
import { startTimeout } from "#base/async/timers.ts";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";

/** PRE_OPENING is the one frame in which a surface is drawn closed, for its transition to start from. */
export type TransitionState = "CLOSED" | "PRE_OPENING" | "OPENING" | "OPEN" | "CLOSING";

/** Turns a wish to be open or closed into the steps on the way there. */
export function useOpenCloseTransition(
  animated: boolean,
  open: boolean,
  durationMs: number,
): TransitionState {
  const [state, setState] = useState<TransitionState>("CLOSED");

  const isHeadingOpen = state !== "CLOSED" && state !== "CLOSING";
  if (open && !isHeadingOpen) setState(animated ? "PRE_OPENING" : "OPEN");
  else if (!open && isHeadingOpen) setState(animated ? "CLOSING" : "CLOSED");

  useEffect(() => {
    // The wish may have changed since this step was scheduled.
    const advanceTo = (next: TransitionState) => () =>
      setState((current) => (current === state ? next : current));
    if (state === "OPENING") return startTimeout(advanceTo("OPEN"), durationMs);
    if (state === "CLOSING") return startTimeout(advanceTo("CLOSED"), durationMs);
    if (state !== "PRE_OPENING") return;
    const frame = requestAnimationFrame(advanceTo("OPENING"));
    return () => cancelAnimationFrame(frame);
  }, [state, durationMs]);

  return state;
}

export interface OpenCloseAnimationOptions {
  open: boolean;
  durationMs: number;
  disableAnimation?: boolean;
  onOpened?: () => void;
  onClosed?: () => void;
}

/** The life of a surface that comes and goes: render it while `mounted`, in its open look while `opening` or `open`. */
export function useOpenCloseAnimation({
  open,
  durationMs,
  disableAnimation,
  onOpened,
  onClosed,
}: OpenCloseAnimationOptions) {
  const animated = useAnimationsEnabled() && !disableAnimation;
  const state = useOpenCloseTransition(animated, open, durationMs);

  const reported = useRef<TransitionState>("CLOSED");
  const report = useEffectEvent(() => {
    if (state === "OPEN") onOpened?.();
    else if (state === "CLOSED") onClosed?.();
  });
  useEffect(() => {
    if (reported.current === state) return;
    reported.current = state;
    report();
  }, [state]);

  return {
    animated,
    mounted: state !== "CLOSED",
    opening: state === "OPENING",
    open: state === "OPEN",
    closing: state === "CLOSING",
  };
}
