/*
 * Builds two style lists from a card's look: one for the outer element, one for the surface with
 * its layout, padding, background and edge. The surface list can replace what the base list sets,
 * as the horizontal layout does with the height, so it has to come second where both go on one
 * element. Hover is expressed in CSS alone, partly as custom properties that descendants read.
 */
import * as stylex from "@stylexjs/stylex";
import {
  type FrameEdgeProps,
  frameBorderStyles,
  frameRadiusStyles,
} from "../media/thumbnail/frame_styles.ts";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import { duration } from "../tokens/motion.stylex.ts";
import { space } from "../tokens/shape.stylex.ts";
import type { CardConfiguration } from "./card_context.tsx";

/**
 * Isolation gives the card a stacking context of its own, so that the zIndex of its press target
 * and of the controls above that counts only within the card.
 */
const styles = stylex.create({
  card: { position: "relative", display: "flex", width: "100%", height: "100%", isolation: "isolate" },
  // The ring and the picture read these, so that hovering needs no render.
  hoverable: {
    "--cardRingColor": { default: "transparent", ":hover": color.neutralStrong },
    "--cardThumbnailScale": { default: "1", ":hover": "1.05" },
  },
  disabled: { opacity: 0.5 },
  animated: { transitionProperty: "background-color", transitionDuration: duration.standard },
});

const layouts = stylex.create({
  vertical: { flexDirection: "column" },
  horizontal: { flexDirection: "row", alignItems: "center", height: "fit-content" },
});

const paddings = stylex.create({
  "0": {},
  "1u": { padding: space.u1 },
  "2u": { padding: space.u2 },
});

/**
 * Each width grows by twice the negative margin: with 1u, -8 on both sides needs 16px more, and
 * with 2u, -16 needs 32px. The keys have to match those of the paddings, since one padding value
 * looks up both tables.
 */
const offsets = stylex.create({
  "0": {},
  "1u": { width: "calc(100% + 16px)", marginInline: -8 },
  "2u": { width: "calc(100% + 32px)", marginInline: -16 },
});

const backgrounds = stylex.create({
  none: {},
  neutralLow: { backgroundColor: color.neutralSubtle },
});

/**
 * The resting colour equals the plain background of the same key, so a card looks the same at rest
 * with or without the hover effect.
 */
const hoverBackgrounds = stylex.create({
  none: { backgroundColor: { default: "transparent", ":hover": color.neutralSubtle } },
  neutralLow: { backgroundColor: { default: color.neutralSubtle, ":hover": color.neutral } },
});

export interface CardLookProps extends CardConfiguration, FrameEdgeProps {
  layout?: keyof typeof layouts;
  padding?: keyof typeof paddings;
  /** Moves the padding out to the sides, so that the content lines up with what is around the card. */
  offsetPadding?: boolean;
  background?: keyof typeof backgrounds;
  disabled?: boolean;
}

/** What the outer element of every card has, even of one that is a thumbnail alone. */
export function cardBaseStyles({ disabled }: CardLookProps): StyleList {
  // A disabled card leaves the hover properties unset, so their readers use their fallbacks, a
  // transparent ring and a scale of 1, unless an element further out sets them.
  return [styles.card, disabled ? styles.disabled : styles.hoverable];
}

export function cardSurfaceStyles(look: CardLookProps, animated: boolean): StyleList {
  const {
    layout = "vertical",
    padding = "0",
    background = "none",
    border = "none",
    borderRadius = "none",
  } = look;
  // The effect alone is not enough: with the boundary at the thumbnail, CardThumbnailBox changes
  // its background instead and the card keeps a plain one.
  const followsHover = look.hoverEffect === "bgColorTransition" && look.hoverBoundary === "card";
  return [
    layouts[layout],
    paddings[padding],
    look.offsetPadding && offsets[padding],
    followsHover ? [hoverBackgrounds[background], animated && styles.animated] : backgrounds[background],
    frameBorderStyles[border],
    frameRadiusStyles[borderRadius],
  ];
}
