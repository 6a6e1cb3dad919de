/*
 * Builds the styles for a shimmer painted on an element's `::after` layer. The options settle a
 * colour first; then either a still tint or a gradient with its timing is returned. Reduced motion
 * is handled by a media query within the styles, so callers need not check for it.
 */
import * as stylex from "@stylexjs/stylex";
import type { StyleList } from "#ui/base/styles/style_list.ts";

const COLORS = {
  default: "light-dark(#8a9cf526, #8a9cf533)",
  disabled: "light-dark(#39466024, #FFFFFF26)",
  saturated: "#FFFFFF33",
};
const REDUCED_MOTION = "@media (prefers-reduced-motion: reduce)";

/**
 * The last quarter stands still as a pause: of 2500 ms the band travels for 1875 and rests for
 * 625.
 */
const sweep = stylex.keyframes({
  "0%": { backgroundPositionX: "100%" },
  "75%": { backgroundPositionX: "0%" },
  "100%": { backgroundPositionX: "0%" },
});
const pulse = stylex.keyframes({ "0%": { opacity: 0.6 }, "50%": { opacity: 1 }, "100%": { opacity: 0.6 } });

/**
 * The isolation gives the host its own stacking context, so the layer at -1 lies behind the
 * content yet above the host's own background.
 */
const styles = stylex.create({
  host: {
    position: "relative",
    overflow: "hidden",
    isolation: "isolate",
    "::after": {
      content: '""',
      position: "absolute",
      inset: 0,
      zIndex: -1,
      borderRadius: "inherit",
      pointerEvents: "none",
    },
  },
  tint: (color: string) => ({ "::after": { backgroundColor: color } }),
  // Mirroring the layer makes the band run with the text.
  band: { "--shimmerFlip": { default: "1", ":dir(rtl)": "-1" } },
  // With reduced motion the gradient gives way to the plain colour, which pulses every two
  // seconds. The starting position is set outside the keyframes too, as it must hold during the
  // delay.
  sweep: (
    color: string,
    gradient: string,
    size: string,
    delay: string,
    duration: string,
    easing: string,
  ) => ({
    "::after": {
      backgroundColor: { default: null, [REDUCED_MOTION]: color },
      backgroundImage: { default: gradient, [REDUCED_MOTION]: "none" },
      backgroundPositionX: "100%",
      backgroundRepeat: "no-repeat",
      backgroundSize: size,
      scale: "var(--shimmerFlip) 1",
      animationName: { default: sweep, [REDUCED_MOTION]: pulse },
      animationDelay: delay,
      animationDuration: { default: duration, [REDUCED_MOTION]: "2s" },
      animationIterationCount: "infinite",
      animationTimingFunction: easing,
    },
  }),
});

/** Where, in percent, the band fades in, is full, and has faded out. */
interface ShimmerStops {
  fadeStart?: number;
  bandStart?: number;
  bandEnd?: number;
  fadeEnd?: number;
}

export interface ShimmerOptions extends ShimmerStops {
  color?: string;
  disabled?: boolean;
  /** For a strong background. */
  saturated?: boolean;
  backgroundSize?: string;
  /** In milliseconds, like `duration`. */
  delay?: number;
  duration?: number;
  easing?: string;
  /** Fills the element with the colour, and does not move. */
  staticTint?: boolean;
}

/**
 * Disabled takes precedence over saturated; an explicit `color` bypasses this choice.
 */
function shimmerColor({ disabled, saturated }: ShimmerOptions): string {
  if (disabled) return COLORS.disabled;
  return saturated ? COLORS.saturated : COLORS.default;
}

function shimmerGradient(
  color: string,
  { fadeStart = 25, bandStart = 45, bandEnd = 55, fadeEnd = 75 }: ShimmerStops,
): string {
  // The stops suit the default size of 400%, where the element shows a quarter of the gradient.
  // The sweep starts on 75% to 100% and ends on 0% to 25%, both transparent, so the band is out of
  // sight at rest. At 200% half the gradient would show, and the band with it.
  return `linear-gradient(90deg, transparent ${fadeStart}%, ${color} ${bandStart}% ${bandEnd}%, transparent ${fadeEnd}%)`;
}

/** A soft band that sweeps behind an element's content, or pulses for those who prefer less motion. */
export function shimmerStyles(options: ShimmerOptions = {}): StyleList {
  const { backgroundSize = "400% 100%", delay = 500, duration = 2500, easing = "ease-out" } = options;
  const color = options.color ?? shimmerColor(options);
  // Timing, size and stops have no effect on a static tint.
  if (options.staticTint) return [styles.host, styles.tint(color)];
  const gradient = shimmerGradient(color, options);
  return [
    styles.host,
    styles.band,
    styles.sweep(color, gradient, backgroundSize, `${delay}ms`, `${duration}ms`, easing),
  ];
}
