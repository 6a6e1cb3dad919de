import * as stylex from "@stylexjs/stylex";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius } from "#ui/base/tokens/shape.stylex.ts";

const TEAL = "light-dark(#1fb58f, #7fe3c4)";
const BLUE = "light-dark(#3d5bd9, #8a9cf5)";

const slide = stylex.keyframes({ from: { backgroundPositionX: "200%" }, to: { backgroundPositionX: "0%" } });
// In widths of the fill, which is a quarter of the track's: from -10 % of the track to 85 %.
const travel = stylex.keyframes({ "0%, 100%": { translate: "-40%" }, "50%": { translate: "340%" } });
const pulse = stylex.keyframes({ "50%": { opacity: 0.6 } });

export const progressStyles = stylex.create({
  // Mirrored as a whole, so that everything inside can be laid out from the left.
  track: {
    position: "relative",
    width: "100%",
    overflow: "hidden",
    backgroundColor: color.neutral,
    // It is nothing but fills, which forced colours would wipe out.
    forcedColorAdjust: "none",
    scale: { default: null, ":dir(rtl)": "-1 1" },
  },
  round: { borderRadius: radius.elementRound },
  trackColor: (backgroundColor: string) => ({ backgroundColor }),
  outlined: (edge: string) => ({ boxShadow: `inset 0 0 0 1px ${edge}` }),
  progress: (fraction: string, duration: string) => ({
    "--progress": fraction,
    "--progressDuration": duration,
  }),
  layer: { position: "absolute", top: 0, left: 0, width: "100%", height: "100%", borderRadius: "inherit" },
  gliding: {
    transitionProperty: "translate, scale",
    transitionDuration: "var(--progressDuration)",
    transitionTimingFunction: "cubic-bezier(0.08, 0.82, 0.17, 1)",
  },
  brand: {
    backgroundImage: `linear-gradient(100deg, ${TEAL}, ${BLUE}, ${TEAL})`,
    backgroundSize: "200% 100%",
  },
  sliding: {
    animationName: slide,
    animationDuration: "4s",
    animationIterationCount: "infinite",
    animationTimingFunction: "linear",
  },
  solid: (backgroundColor: string) => ({ backgroundColor }),
  gradient: (backgroundImage: string) => ({ backgroundImage }),
  travelling: {
    width: "25%",
    animationName: travel,
    animationDuration: "2.5s",
    animationIterationCount: "infinite",
    animationTimingFunction: "cubic-bezier(0.35, 0, 0.58, 1)",
  },
  pulsing: { animationName: pulse, animationDuration: "1.8s", animationIterationCount: "infinite" },
  clip: { overflow: "hidden" },
  square: { borderRadius: 0 },
});

const FRAME = "calc((var(--progress) - 1) * 100%)";
const STAGE = "calc((1 - var(--progress)) * 100%)";
const FILL = "var(--progress) 1";

// Only transforms move. The frame brings its round end to the value, and the stage inside undoes that move.
export const positions = stylex.create({
  frame: { translate: FRAME },
  stage: { translate: STAGE },
  fill: { scale: FILL, transformOrigin: "0 50%" },
});

export const positionsFromZero = stylex.create({
  frame: { translate: { default: FRAME, "@starting-style": "-100%" } },
  stage: { translate: { default: STAGE, "@starting-style": "100%" } },
  fill: { scale: { default: FILL, "@starting-style": "0 1" }, transformOrigin: "0 50%" },
});

export const thicknesses = stylex.create({
  "0.5u": { height: 4 },
  "1u": { height: 8 },
  "1.5u": { height: 12 },
  "2u": { height: 16 },
});
