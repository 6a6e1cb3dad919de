/*
 * Holds the paint of a box as tables of styles, with one entry for each name that can be chosen.
 * Some tables touch the same property: every background also sets a text colour, and the one-sided
 * borders overlap with the all-round ones. Where two entries meet, StyleX lets the later one win,
 * so a chosen text colour has to be applied after the background.
 */
import * as stylex from "@stylexjs/stylex";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { shadow } from "#ui/base/tokens/shape.stylex.ts";

/**
 * The colour of the painted squares in `checkered`, for light and dark schemes. The gradient
 * paints the first quarter turn and leaves the second clear; its stop at 0 is pushed up to 25%,
 * which makes the edge sharp. Repeated once more, this fills two opposite quarters of each 16px
 * tile, so the squares measure 8px. No background colour is set, and what lies beneath shows
 * through the gaps.
 */
const CHECK = "light-dark(#F3F4F7, #FFFFFF26)";

/** Each background brings the text colour that can be read on it. */
export const backgrounds = stylex.create({
  neutral: { backgroundColor: color.neutral, color: color.content },
  neutralSubtle: { backgroundColor: color.neutralSubtle, color: color.contentSubtle },
  surfaceSunken: { backgroundColor: color.surfaceSunken, color: color.content },
  surface: { backgroundColor: color.surface, color: color.content },
  surfaceRaised: { backgroundColor: color.surfaceRaised, color: color.content },
  surfaceFloating: { backgroundColor: color.surfaceFloating, color: color.content },
  feedbackOverlay: { backgroundColor: color.feedbackOverlay, color: color.feedbackOverlayFg },
  feedbackHint: { backgroundColor: color.feedbackHint, color: color.feedbackHintFg },
  feedbackHintSubtle: { backgroundColor: color.feedbackHintSubtle, color: color.feedbackHintSubtleFg },
  feedbackPositive: { backgroundColor: color.feedbackPositive, color: color.feedbackPositiveFg },
  feedbackPositiveSubtle: {
    backgroundColor: color.feedbackPositiveSubtle,
    color: color.feedbackPositiveSubtleFg,
  },
  feedbackInfo: { backgroundColor: color.feedbackInfo, color: color.feedbackInfoFg },
  feedbackInfoSubtle: { backgroundColor: color.feedbackInfoSubtle, color: color.feedbackInfoSubtleFg },
  feedbackWarn: { backgroundColor: color.feedbackWarn, color: color.feedbackWarnFg },
  feedbackWarnSubtle: { backgroundColor: color.feedbackWarnSubtle, color: color.feedbackWarnSubtleFg },
  feedbackCritical: { backgroundColor: color.feedbackCritical, color: color.feedbackCriticalFg },
  feedbackCriticalSubtle: {
    backgroundColor: color.feedbackCriticalSubtle,
    color: color.feedbackCriticalSubtleFg,
  },
  checkered: {
    backgroundImage: `repeating-conic-gradient(${CHECK} 0 25%, transparent 0 50%)`,
    backgroundSize: "16px 16px",
    color: color.content,
  },
});

/**
 * `none` is not the same as leaving the colour out: in StyleX, null removes what an earlier style
 * set. After the background `surface`, it drops `color.content` and the text inherits its colour
 * again.
 */
export const textColors = stylex.create({
  none: { color: null },
  content: { color: color.content },
  contentSubtle: { color: color.contentSubtle },
  contentSubtlest: { color: color.contentSubtlest },
  contentPlaceholder: { color: color.contentPlaceholder },
  actionSecondary: { color: color.actionSecondaryFg },
  feedbackOverlay: { color: color.feedbackOverlayFg },
  feedbackHint: { color: color.feedbackHintFg },
  feedbackHintSubtle: { color: color.feedbackHintSubtleFg },
  feedbackPositive: { color: color.feedbackPositiveFg },
  feedbackPositiveSubtle: { color: color.feedbackPositiveSubtleFg },
  feedbackInfo: { color: color.feedbackInfoFg },
  feedbackInfoSubtle: { color: color.feedbackInfoSubtleFg },
  feedbackWarn: { color: color.feedbackWarnFg },
  feedbackWarnSubtle: { color: color.feedbackWarnSubtleFg },
  feedbackCritical: { color: color.feedbackCriticalFg },
  feedbackCriticalSubtle: { color: color.feedbackCriticalSubtleFg },
});

/**
 * Here `none` is empty, so it adds no shadow but does not take away one that an earlier style has
 * set.
 */
export const shadows = stylex.create({
  none: {},
  surfaceResting: { boxShadow: shadow.surfaceResting },
  surfaceRaised: { boxShadow: shadow.surfaceRaised },
  surfaceFloating: { boxShadow: shadow.surfaceFloating },
});

/**
 * These set a width and a colour but no line style. That has to come from elsewhere, because CSS
 * draws no border while its style is `none`.
 */
export const borders = stylex.create({
  none: {},
  control: { borderWidth: 1, borderColor: color.borderControl },
  controlCritical: { borderWidth: 1, borderColor: color.borderControlCritical },
  ui: { borderWidth: 1, borderColor: color.borderUi },
});

/**
 * Unlike in `borders`, `none` sets a width of zero. This lets a box with an all-round border go
 * without its top edge, which an empty entry could not do.
 */
export const topBorders = stylex.create({
  none: { borderTopWidth: 0 },
  control: { borderTopWidth: 1, borderTopColor: color.borderControl },
  controlCritical: { borderTopWidth: 1, borderTopColor: color.borderControlCritical },
  ui: { borderTopWidth: 1, borderTopColor: color.borderUi },
});

/**
 * The one-sided tables share the keys of `borders`, so a new kind of border needs an entry in all
 * five.
 */
export const bottomBorders = stylex.create({
  none: { borderBottomWidth: 0 },
  control: { borderBottomWidth: 1, borderBottomColor: color.borderControl },
  controlCritical: { borderBottomWidth: 1, borderBottomColor: color.borderControlCritical },
  ui: { borderBottomWidth: 1, borderBottomColor: color.borderUi },
});

/**
 * The start is the left side in left-to-right text and the right side in right-to-left text, so
 * borders change sides with the writing direction.
 */
export const startBorders = stylex.create({
  none: { borderInlineStartWidth: 0 },
  control: { borderInlineStartWidth: 1, borderInlineStartColor: color.borderControl },
  controlCritical: { borderInlineStartWidth: 1, borderInlineStartColor: color.borderControlCritical },
  ui: { borderInlineStartWidth: 1, borderInlineStartColor: color.borderUi },
});

/**
 * The opposite side to `startBorders`, mirrored in the same way.
 */
export const endBorders = stylex.create({
  none: { borderInlineEndWidth: 0 },
  control: { borderInlineEndWidth: 1, borderInlineEndColor: color.borderControl },
  controlCritical: { borderInlineEndWidth: 1, borderInlineEndColor: color.borderControlCritical },
  ui: { borderInlineEndWidth: 1, borderInlineEndColor: color.borderUi },
});
