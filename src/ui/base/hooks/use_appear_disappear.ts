import { useEffect, useState } from "react";
import { startTimeout } from "#base/async/timers.ts";

export type VisibilityState = "visible" | "hidden" | "appearing" | "disappearing";

/** How long a fade takes, in milliseconds. */
export const transitionSpeed = { none: 0, fast: 100, slow: 700 };
export type TransitionSpeed = keyof typeof transitionSpeed;

/** Follows `visible` through a transition, which starts afresh when it is reversed. There is none at mount. */
export function useAppearDisappear(visible: boolean, durationMs: number): VisibilityState {
  const [state, setState] = useState({ visible, isSettled: true });
  if (state.visible !== visible) setState({ visible, isSettled: durationMs === 0 });

  useEffect(
    () =>
      state.isSettled ? undefined : startTimeout(() => setState({ ...state, isSettled: true }), durationMs),
    [state, durationMs],
  );

  if (state.isSettled || durationMs === 0) return visible ? "visible" : "hidden";
  return visible ? "appearing" : "disappearing";
}
