/*
 * Covers content with a grey shape while it loads and cross-fades between the two.
 * `useSkeletonTransition` holds the logic and returns styles for the content and a function that
 * renders the overlay; `Skeleton` puts them into a frame of its own. The content stays mounted
 * throughout, because it gives the shape its size.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import {
  type TransitionSpeed,
  transitionSpeed,
  useAppearDisappear,
} from "#ui/base/hooks/use_appear_disappear.ts";
import { useLoadingMotionAllowed } from "#ui/base/provider/kit_flags.tsx";
import { type RadiusToken, radiusValues } from "#ui/base/styles/radius.ts";
import { responsiveStyle } from "#ui/base/styles/responsive_style.ts";
import { type SkeletonAnimation, skeletonFillStyles, useSkeletonPulseAllowed } from "./skeleton_fill.ts";

const styles = stylex.create({
  frame: { position: "relative", width: "fit-content", height: "fit-content" },
  fullWidth: { width: "100%" },
  fullHeight: { height: "100%" },
  cover: { position: "absolute", inset: 0 },
  fade: (duration: string) => ({ transitionProperty: "opacity", transitionDuration: duration }),
  // A transition of `visibility` keeps an element visible until its end.
  overlay: {
    transitionProperty: "opacity, visibility",
    transitionTimingFunction: "cubic-bezier(0.35, 0, 0.58, 1)",
  },
  transparent: { opacity: 0 },
  invisible: { visibility: "hidden" },
});

interface SkeletonLook {
  animation?: SkeletonAnimation;
  index?: number;
  borderRadius?: RadiusToken;
}

/** The grey overlay, which covers the nearest positioned element. */
export function SkeletonShape({
  shown,
  duration,
  animation = "delayed",
  index,
  borderRadius = "none",
}: SkeletonLook & { shown: boolean; duration: number }) {
  // `overlay` must come after `fade`: both set the transition property, and the later one adds
  // `visibility`, without which the shape would vanish before it had faded.
  return (
    <div
      aria-hidden
      {...stylex.props(
        styles.cover,
        styles.fade(`${duration}ms`),
        styles.overlay,
        !shown && [styles.transparent, styles.invisible],
      )}
    >
      <div
        {...stylex.props(
          styles.cover,
          responsiveStyle("borderRadius", radiusValues[borderRadius]),
          skeletonFillStyles(animation, index),
        )}
      />
    </div>
  );
}

export interface SkeletonTransitionOptions extends SkeletonLook {
  loading: boolean;
  transition?: TransitionSpeed;
  /** Pulses even where motion is off. */
  forceAnimation?: boolean;
}

/** The cross-fade of `Skeleton`, for a component that lays out the content and the overlay by itself. */
export function useSkeletonTransition({
  loading,
  transition = "fast",
  forceAnimation,
  animation,
  index,
  borderRadius,
}: SkeletonTransitionOptions) {
  // `forceAnimation` affects the pulse alone; the duration of the fade still follows the motion
  // setting.
  const mayPulse = useSkeletonPulseAllowed() || forceAnimation;
  const duration = useLoadingMotionAllowed() ? transitionSpeed[transition] : 0;
  const state = useAppearDisappear(loading, duration);
  // Opacity follows `loading` at once, but the content becomes invisible only when the overlay has
  // fully appeared. Hiding it earlier would cut off its fade-out.
  const contentHidden = state === "visible";
  return {
    debug: { state, duration },
    contentHidden,
    contentStyles: [
      styles.fade(`${duration}ms`),
      loading && styles.transparent,
      contentHidden && styles.invisible,
    ],
    // The shape is rendered even when not shown, so that it has an element to fade in from. An
    // undefined `animation` falls back to the shape's own default, "delayed".
    renderSkeleton: () => (
      <SkeletonShape
        shown={loading}
        duration={duration}
        // What cannot be seen need not keep the compositor busy.
        animation={mayPulse && state !== "hidden" ? animation : "none"}
        index={index}
        borderRadius={borderRadius}
      />
    ),
  };
}

type SkeletonSize = "fit-content" | "full";

export interface SkeletonProps extends SkeletonTransitionOptions {
  size?: SkeletonSize;
  width?: SkeletonSize;
  height?: SkeletonSize;
  testId?: string;
  children?: ReactNode;
}

/** Hides its content behind a grey shape of the same size while it loads. */
export function Skeleton({ size, width = size, height = size, testId, children, ...options }: SkeletonProps) {
  const { contentHidden, contentStyles, renderSkeleton } = useSkeletonTransition(options);
  // Used for both the outer and the inner element, since a full height inside needs a parent that
  // is full as well. An explicit `width` or `height` overrides `size` for its axis; with none
  // given the frame fits its content.
  const frame = [styles.frame, width === "full" && styles.fullWidth, height === "full" && styles.fullHeight];
  // `|| undefined` leaves the attribute out instead of writing `aria-hidden="false"`.
  return (
    <div data-testid={testId} {...stylex.props(frame)}>
      <div aria-hidden={contentHidden || undefined} {...stylex.props(frame, contentStyles)}>
        {children}
      </div>
      {renderSkeleton()}
    </div>
  );
}
