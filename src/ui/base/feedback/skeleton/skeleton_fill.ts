import * as stylex from "@stylexjs/stylex";
import { useKitFlags, useLoadingMotionAllowed } from "#ui/base/provider/kit_flags.tsx";
import { usePrefersReducedMotion } from "#ui/base/responsive/device_capabilities/reduced_motion.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";

const STAGGER_MS = 150;
const START_DELAYS_MS = { immediate: 0, delayed: 2000 };

const pulse = stylex.keyframes({
  "0%": { opacity: color.skeletonOpacity },
  "25%": { opacity: color.skeletonOpacityLow },
  "50%": { opacity: color.skeletonOpacity },
});

const styles = stylex.create({
  fill: {
    // Only a system colour is left alone by forced colours.
    backgroundColor: { default: color.content, "@media (forced-colors: active)": "CanvasText" },
    opacity: color.skeletonOpacity,
  },
  pulse: (delay: string) => ({
    animationName: pulse,
    animationDuration: "1.4s",
    animationDelay: delay,
    animationIterationCount: "infinite",
  }),
});

/** When the pulse starts. A short wait looks calmer without one, hence "delayed". */
export type SkeletonAnimation = keyof typeof START_DELAYS_MS | "none";

/** The grey of every skeleton. Giving neighbours rising indexes makes their pulse run as a wave. */
export function skeletonFillStyles(animation: SkeletonAnimation, index = 0): StyleList {
  return [
    styles.fill,
    animation !== "none" && styles.pulse(`${START_DELAYS_MS[animation] + index * STAGGER_MS}ms`),
  ];
}

export function useSkeletonPulseAllowed(): boolean {
  const { disableSkeletonPulse } = useKitFlags();
  const prefersReducedMotion = usePrefersReducedMotion();
  return useLoadingMotionAllowed() && !disableSkeletonPulse && !prefersReducedMotion;
}
