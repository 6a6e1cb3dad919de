import * as stylex from "@stylexjs/stylex";

export const fontWeight = stylex.defineConsts({ regular: "400", medium: "500", bold: "600", heavy: "700" });

/** The one scale behind `Text` and `Title`. It follows the root font size. */
export const fontSize = stylex.defineConsts({
  xsmall: "calc(11 * var(--pxInRem, 0.1rem))",
  small: "calc(12 * var(--pxInRem, 0.1rem))",
  medium: "calc(14 * var(--pxInRem, 0.1rem))",
  large: "calc(16 * var(--pxInRem, 0.1rem))",
  xlarge: "calc(20 * var(--pxInRem, 0.1rem))",
  xxlarge: "calc(24 * var(--pxInRem, 0.1rem))",
  display: "calc(32 * var(--pxInRem, 0.1rem))",
});

/** The line that goes with each font size, on a grid of 4 pixels. */
export const lineHeight = stylex.defineConsts({
  xsmall: "calc(16 * var(--pxInRem, 0.1rem))",
  small: "calc(16 * var(--pxInRem, 0.1rem))",
  medium: "calc(20 * var(--pxInRem, 0.1rem))",
  large: "calc(24 * var(--pxInRem, 0.1rem))",
  xlarge: "calc(28 * var(--pxInRem, 0.1rem))",
  xxlarge: "calc(32 * var(--pxInRem, 0.1rem))",
  display: "calc(40 * var(--pxInRem, 0.1rem))",
});
