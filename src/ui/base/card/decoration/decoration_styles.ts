/*
 * Holds the CSS that places decorations and reveals them. Container and decoration communicate
 * through two inherited custom properties: the marker sets them on hover or keyboard focus, and
 * the reveal styles read them with fallbacks that mean hidden. Placement works in a similar way,
 * with the size setting an offset property that the location and stretch rules read on the same
 * element.
 */
import * as stylex from "@stylexjs/stylex";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";

export type DecorationSize = "standard" | "compact";
export type DecorationLocation = `${"top" | "bottom" | "center"}-${"start" | "end"}`;
export type DecorationTransition = "fade" | "slide" | "none";

/**
 * The attribute and the focus are tested on the same element, so focus within a container that
 * lacks the attribute reveals nothing.
 */
const marker = stylex.create({
  // Unset at rest, so that a container inherits the state of one around it.
  container: {
    "--decorationShown": { default: null, ":hover": "1", ":is([data-focus-visible]:focus-within)": "1" },
    "--decorationVisibility": {
      default: null,
      ":hover": "visible",
      ":is([data-focus-visible]:focus-within)": "visible",
    },
  },
});

/** Makes an element reveal the on-hover decorations within it, while it is hovered or holds keyboard focus. */
export const hoverMarkerStyle = marker.container;

const OFFSET = "var(--decorationOffset)";

/**
 * The stretched width leaves out the offset twice, once for either side, so that a decoration set
 * in from one edge ends equally far from the other.
 */
const placement = stylex.create({
  // Above the press target that covers a card.
  placed: { position: "absolute", zIndex: 1 },
  standard: { "--decorationOffset": space.u1 },
  compact: { "--decorationOffset": space.u0_5 },
  stretch: { width: `calc(100% - 2 * ${OFFSET})` },
  "top-start": { top: OFFSET, insetInlineStart: OFFSET },
  "top-end": { top: OFFSET, insetInlineEnd: OFFSET },
  "bottom-start": { bottom: OFFSET, insetInlineStart: OFFSET },
  "bottom-end": { bottom: OFFSET, insetInlineEnd: OFFSET },
  "center-start": { top: "50%", insetInlineStart: OFFSET, transform: "translateY(-50%)" },
  "center-end": { top: "50%", insetInlineEnd: OFFSET, transform: "translateY(-50%)" },
});

export function decorationLocationStyles(
  location: DecorationLocation,
  size: DecorationSize,
  stretch = false,
): StyleList {
  return [placement.placed, placement[size], placement[location], stretch && placement.stretch];
}

/**
 * The distance shrinks as the property grows: unset or 0 gives (1 - 0) * 16px = 16px, and 1 gives
 * 0, the decoration's own place.
 */
const FORWARDS = "calc((1 - var(--decorationShown, 0)) * 16px)";
const BACKWARDS = "calc((1 - var(--decorationShown, 0)) * -16px)";

/**
 * Sliding uses the translate property because the centred locations already need transform for
 * their -50%, and the two add up instead of replacing each other. Horizontal translation is
 * physical while the inline insets follow the text direction, so right-to-left text needs the
 * opposite sign.
 */
const reveals = stylex.create({
  none: { visibility: "var(--decorationVisibility, hidden)" },
  fade: {
    opacity: "var(--decorationShown, 0)",
    transitionProperty: "opacity, translate",
    transitionDuration: duration.standard,
    transitionTimingFunction: "cubic-bezier(0.35, 0, 0.58, 1)",
  },
  fromTop: { translate: `0 ${BACKWARDS}` },
  fromBottom: { translate: `0 ${FORWARDS}` },
  fromStart: { translate: { default: BACKWARDS, ":dir(rtl)": FORWARDS } },
  fromEnd: { translate: { default: FORWARDS, ":dir(rtl)": BACKWARDS } },
});

/**
 * Corners come in from the top or bottom edge, whichever they are at. Only the centred locations
 * move sideways.
 */
const SLIDES: Record<DecorationLocation, StyleList> = {
  "top-start": reveals.fromTop,
  "top-end": reveals.fromTop,
  "bottom-start": reveals.fromBottom,
  "bottom-end": reveals.fromBottom,
  "center-start": reveals.fromStart,
  "center-end": reveals.fromEnd,
};

/** Hides a decoration until its container reveals it. One that has no edge to slide in from stays visible. */
export function decorationRevealStyles(
  transition: DecorationTransition = "fade",
  location?: DecorationLocation,
): StyleList {
  // A slide is a fade with movement added. Fading leaves a control focusable at opacity 0, so that
  // keyboard focus can itself reveal it, whereas "none" uses visibility, which keeps it out of the
  // tab order while hidden.
  return transition === "slide" ? location && [reveals.fade, SLIDES[location]] : reveals[transition];
}
