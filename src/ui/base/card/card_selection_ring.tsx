/*
 * Draws a ring over its children with an ::after layer, or returns them without a wrapper. The
 * card's configuration names the one boundary that carries the ring, so rings can be rendered
 * around both the card and its thumbnail while only the matching one draws. At rest the ring's
 * colour comes from a custom property that an ancestor sets, and once selected it comes from the
 * selected style.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, use } from "react";
import { type FrameRadius, frameRadiusStyles } from "../media/thumbnail/frame_styles.ts";
import { ThumbnailBoxContext } from "../media/thumbnail/thumbnail_box.tsx";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import { duration } from "../tokens/motion.stylex.ts";
import { type CardBoundary, useCardConfiguration } from "./card_context.tsx";

/**
 * Forced colours replace the author's border colours, even transparent, and drop box shadows. The
 * resting ring therefore loses its border style there, or it would show as a line, and the
 * selected one makes up for the lost gap with 4px instead of 2px.
 */
const FORCED_COLORS = "@media (forced-colors: active)";

const styles = stylex.create({
  // Inside the edge, where no scrolling parent can cut it off.
  ring: {
    position: "relative",
    width: "100%",
    height: "100%",
    "::after": {
      content: '""',
      position: "absolute",
      inset: 0,
      borderColor: "var(--cardRingColor, transparent)",
      borderRadius: "inherit",
      borderStyle: { default: "solid", [FORCED_COLORS]: "none" },
      borderWidth: 2,
      pointerEvents: "none",
    },
  },
  // A gap sets the ring off from a picture of any colour.
  selected: {
    "::after": {
      borderColor: { default: color.actionPrimary, [FORCED_COLORS]: "Highlight" },
      borderStyle: "solid",
      borderWidth: { default: 2, [FORCED_COLORS]: 4 },
      boxShadow: `inset 0 0 0 2px ${color.surface}`,
    },
  },
  animated: {
    "::after": { transitionProperty: "border-color, box-shadow", transitionDuration: duration.fast },
  },
});

export interface CardSelectionRingProps {
  boundary: CardBoundary;
  borderRadius?: FrameRadius;
  styles?: StyleList;
  children?: ReactNode;
}

/** Marks its children as selected, if they are what the card has chosen to mark. */
export function CardSelectionRing({
  boundary,
  borderRadius = "none",
  children,
  ...props
}: CardSelectionRingProps) {
  const { selected, selectionStyle, selectionBoundary } = useCardConfiguration();
  const animated = useAnimationsEnabled();
  // A value in ThumbnailBoxContext turns the ring off even where boundary and style match, so a
  // thumbnail nested in such a box adds no ring of its own.
  if (use(ThumbnailBoxContext) || selectionBoundary !== boundary || selectionStyle !== "primary")
    return children;
  return (
    <div
      {...stylex.props(
        styles.ring,
        frameRadiusStyles[borderRadius],
        selected && styles.selected,
        animated && styles.animated,
        props.styles,
      )}
    >
      {children}
    </div>
  );
}
