/*
 * Shows either a placeholder or the content, and for the length of a swap both at once, one fading
 * in over the other fading out. The hook turns `loading` and the duration into a state, and `slot`
 * decides from it whether each side is mounted and which animation it carries.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { transitionSpeed, useAppearDisappear } from "#ui/base/hooks/use_appear_disappear.ts";
import { useLoadingMotionAllowed } from "#ui/base/provider/kit_flags.tsx";
import { easing } from "#ui/base/tokens/motion.stylex.ts";

/**
 * Each names one end only; the other is the element's own opacity.
 */
const fadeIn = stylex.keyframes({ from: { opacity: 0 } });
const fadeOut = stylex.keyframes({ to: { opacity: 0 } });

/**
 * `leaving` takes the old side out of the flow, so the frame is sized by the new one. Its forwards
 * fill holds opacity 0 until the element is removed, which prevents a last flash.
 */
const styles = stylex.create({
  frame: { position: "relative" },
  expand: { width: "100%", height: "100%" },
  grow: { flexGrow: 1, width: "100%", minWidth: 0, minHeight: 0 },
  lasting: (duration: string) => ({ animationDuration: duration }),
  fast: { animationTimingFunction: "ease-in-out" },
  slow: { animationTimingFunction: easing.standard },
  entering: { animationName: fadeIn },
  leaving: {
    position: "absolute",
    top: 0,
    width: "100%",
    animationName: fadeOut,
    animationFillMode: "forwards",
  },
});

export interface PlaceholderSwapProps {
  loading: boolean;
  placeholder: ReactNode;
  content: ReactNode;
  /** By default, whenever loading may show motion. */
  animate?: boolean;
  speed?: "fast" | "slow";
  /** Fills the parent. */
  expand?: boolean;
  /** Grows as a flex item. */
  grow?: boolean;
  testId?: string;
}

/** Cross-fades from a placeholder to the content when loading ends, and back. */
export function PlaceholderSwap({
  loading,
  placeholder,
  content,
  animate,
  speed = "fast",
  expand,
  grow,
  testId,
}: PlaceholderSwapProps) {
  const mayMove = useLoadingMotionAllowed();
  // An explicit `animate`, even `false`, overrides the setting for loading motion.
  const duration = (animate ?? mayMove) ? transitionSpeed[speed] : 0;
  const state = useAppearDisappear(loading, duration);
  const isSwapping = state === "appearing" || state === "disappearing";
  const size = expand ? styles.expand : grow && styles.grow;

  // At rest the unwanted side is not mounted at all, so its component state does not outlive the
  // swap.
  const slot = (children: ReactNode, isWanted: boolean) =>
    (isWanted || isSwapping) && (
      <div
        {...stylex.props(
          size,
          isSwapping && [
            styles.lasting(`${duration}ms`),
            styles[speed],
            isWanted ? styles.entering : styles.leaving,
          ],
        )}
      >
        {children}
      </div>
    );

  return (
    <div data-testid={testId} {...stylex.props(styles.frame, size)}>
      {slot(placeholder, loading)}
      {slot(content, !loading)}
    </div>
  );
}
