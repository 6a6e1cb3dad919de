import * as stylex from "@stylexjs/stylex";
import { fontSize, fontWeight, lineHeight } from "../tokens/font.stylex.ts";

export const textSizeStyles = stylex.create({
  xsmall: { fontSize: fontSize.xsmall, lineHeight: lineHeight.xsmall, letterSpacing: "0.01em" },
  small: { fontSize: fontSize.small, lineHeight: lineHeight.small, letterSpacing: 0 },
  medium: { fontSize: fontSize.medium, lineHeight: lineHeight.medium, letterSpacing: 0 },
  large: { fontSize: fontSize.large, lineHeight: lineHeight.large, letterSpacing: "-0.005em" },
  xlarge: { fontSize: fontSize.xlarge, lineHeight: lineHeight.xlarge, letterSpacing: "-0.01em" },
  xxlarge: { fontSize: fontSize.xxlarge, lineHeight: lineHeight.xxlarge, letterSpacing: "-0.015em" },
});

export const titleSizeStyles = stylex.create({
  xxsmall: { fontSize: fontSize.small, lineHeight: lineHeight.small, letterSpacing: 0 },
  xsmall: { fontSize: fontSize.medium, lineHeight: lineHeight.medium, letterSpacing: 0 },
  small: { fontSize: fontSize.large, lineHeight: lineHeight.large, letterSpacing: "-0.01em" },
  medium: { fontSize: fontSize.xlarge, lineHeight: lineHeight.xlarge, letterSpacing: "-0.015em" },
  large: { fontSize: fontSize.xxlarge, lineHeight: lineHeight.xxlarge, letterSpacing: "-0.02em" },
  xlarge: { fontSize: fontSize.display, lineHeight: lineHeight.display, letterSpacing: "-0.025em" },
});

export const textWeightStyles = stylex.create({
  regular: { fontWeight: fontWeight.regular },
  bold: { fontWeight: fontWeight.bold },
});

export type TextSize = keyof typeof textSizeStyles;
export type TitleSize = keyof typeof titleSizeStyles;
export type TextWeight = keyof typeof textWeightStyles;
