/*
 * Defines the size, line height and letter spacing of each step of text, titles and display type,
 * with weight kept apart so that it combines with any of them. The size types are derived from the
 * maps' keys, so a new entry widens its type at once. Letter spacing tightens as type grows, from
 * 0.01em at the smallest text to -0.03em at the largest display.
 */
import * as stylex from "@stylexjs/stylex";
import { fontSize, fontWeight, lineHeight } from "../tokens/font.stylex.ts";
import { unit } from "../tokens/shape.stylex.ts";

export const textSizeStyles = stylex.create({
  xsmall: { fontSize: fontSize.xsmall, lineHeight: lineHeight.xsmall, letterSpacing: "0.01em" },
  small: { fontSize: fontSize.small, lineHeight: lineHeight.small, letterSpacing: 0 },
  medium: { fontSize: fontSize.medium, lineHeight: lineHeight.medium, letterSpacing: 0 },
  large: { fontSize: fontSize.large, lineHeight: lineHeight.large, letterSpacing: "-0.005em" },
  xlarge: { fontSize: fontSize.xlarge, lineHeight: lineHeight.xlarge, letterSpacing: "-0.01em" },
  xxlarge: { fontSize: fontSize.xxlarge, lineHeight: lineHeight.xxlarge, letterSpacing: "-0.015em" },
});

/**
 * A title's name does not match the font token of the same name: `medium` uses `fontSize.xlarge`,
 * and `xxsmall` uses `fontSize.small`. At the same font size, the larger titles are set tighter
 * than text: `fontSize.large` has -0.01em here and -0.005em in `textSizeStyles`.
 */
export const titleSizeStyles = stylex.create({
  xxsmall: { fontSize: fontSize.small, lineHeight: lineHeight.small, letterSpacing: 0 },
  xsmall: { fontSize: fontSize.medium, lineHeight: lineHeight.medium, letterSpacing: 0 },
  small: { fontSize: fontSize.large, lineHeight: lineHeight.large, letterSpacing: "-0.01em" },
  medium: { fontSize: fontSize.xlarge, lineHeight: lineHeight.xlarge, letterSpacing: "-0.015em" },
  large: { fontSize: fontSize.xxlarge, lineHeight: lineHeight.xxlarge, letterSpacing: "-0.02em" },
  xlarge: { fontSize: fontSize.display, lineHeight: lineHeight.display, letterSpacing: "-0.025em" },
});

/** Beyond the titles: for a single word or figure that carries a page. */
export const displaySizeStyles = stylex.create({
  xsmall: { fontSize: `calc(${unit.u} * 4)`, lineHeight: 1.25, letterSpacing: "-0.025em" },
  small: { fontSize: `calc(${unit.u} * 5)`, lineHeight: 1.2, letterSpacing: "-0.025em" },
  medium: { fontSize: `calc(${unit.u} * 6)`, lineHeight: 1.167, letterSpacing: "-0.03em" },
  large: { fontSize: `calc(${unit.u} * 7)`, lineHeight: 1.143, letterSpacing: "-0.03em" },
  xlarge: { fontSize: `calc(${unit.u} * 8)`, lineHeight: 1.125, letterSpacing: "-0.03em" },
});

export const textWeightStyles = stylex.create({
  regular: { fontWeight: fontWeight.regular },
  bold: { fontWeight: fontWeight.bold },
});

export type TextSize = keyof typeof textSizeStyles;
/**
 * `SIZES` in `title.tsx` is indexed by this type, so a new title size needs a row there too.
 */
export type TitleSize = keyof typeof titleSizeStyles;
/**
 * Each display line height comes to about one `unit.u` more than its font size: 4 × 1.25 = 5, and
 * 6 × 1.167 ≈ 7.
 */
export type DisplaySize = keyof typeof displaySizeStyles;
export type TextWeight = keyof typeof textWeightStyles;
