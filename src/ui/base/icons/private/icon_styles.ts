import * as stylex from "@stylexjs/stylex";
import { unit } from "#ui/base/tokens/shape.stylex.ts";

const turn = stylex.keyframes({ from: { rotate: "0deg" }, to: { rotate: "360deg" } });

export const iconStyles = stylex.create({
  box: {
    display: "inline-flex",
    flexShrink: 0,
    alignItems: "center",
    pointerEvents: "none",
    // A character without width gives the box a baseline, on which it sits centred in a line of text.
    "::before": { content: '"\u200B"', width: 0, lineHeight: 1 },
  },
  drawing: { display: "block", width: "100%", height: "100%" },
  spinning: {
    animationName: turn,
    animationDuration: "0.5s",
    animationTimingFunction: "linear",
    animationIterationCount: "infinite",
  },
  mirrored: { transform: { default: null, ":dir(rtl)": "scaleX(-1)" } },
});

export const iconSizes = stylex.create({
  tiny: { width: `calc(${unit.u} * 1.5)`, height: `calc(${unit.u} * 1.5)` },
  small: { width: `calc(${unit.u} * 2)`, height: `calc(${unit.u} * 2)` },
  // Where a full-size drawing would look heavy, as inside a text field, the surroundings set an inset.
  medium: { width: `calc(${unit.u} * 3)`, height: `calc(${unit.u} * 3)`, padding: "var(--iconInset, 0)" },
  large: { width: `calc(${unit.u} * 4)`, height: `calc(${unit.u} * 4)` },
});

/** The library's outlines are drawn once for all sizes: this keeps their lines near the weight of text. */
export const outlineWeights = stylex.create({
  tiny: { strokeWidth: { default: null, ":is(.lucide)": 2.6 } },
  small: { strokeWidth: { default: null, ":is(.lucide)": 2.1 } },
  medium: { strokeWidth: { default: null, ":is(.lucide)": 1.6 } },
  large: { strokeWidth: { default: null, ":is(.lucide)": 1.5 } },
});
