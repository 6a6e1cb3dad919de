/*
 * Holds the styles for the edge of a thumbnail's frame; the keys of both tables double as the
 * accepted property values, so adding or renaming an entry changes the types too.
 */
import * as stylex from "@stylexjs/stylex";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius } from "#ui/base/tokens/shape.stylex.ts";

export const frameRadiusStyles = stylex.create({
  none: {},
  elementSmall: { borderRadius: radius.elementSharp },
  element: { borderRadius: radius.elementStandard },
  elementRelaxed: { borderRadius: radius.elementSoft },
  elementSoftest: { borderRadius: radius.elementSoftest },
  elementRound: { borderRadius: radius.elementRound },
});

/**
 * The line inherits its radius to follow the frame's corners, and ignores the pointer so that
 * presses reach the content beneath.
 */
export const frameBorderStyles = stylex.create({
  none: {},
  // Drawn over the content, so that it takes no room and a picture reaches the edge.
  low: {
    position: "relative",
    "::after": {
      content: '""',
      position: "absolute",
      inset: 0,
      borderColor: color.borderUi,
      borderRadius: "inherit",
      borderStyle: "solid",
      borderWidth: 1,
      pointerEvents: "none",
    },
  },
});

export type FrameRadius = keyof typeof frameRadiusStyles;

export interface FrameEdgeProps {
  border?: keyof typeof frameBorderStyles;
  borderRadius?: FrameRadius;
}
