import * as stylex from "@stylexjs/stylex";

export const duration = stylex.defineConsts({
  /** Hover and press. */
  fast: "100ms",
  /** Small things that come and go. */
  standard: "150ms",
  /** Panels. */
  slow: "280ms",
});

export const easing = stylex.defineConsts({
  standard: "cubic-bezier(0.4, 0, 0.2, 1)",
  enter: "cubic-bezier(0.16, 1, 0.3, 1)",
  exit: "cubic-bezier(0.4, 0, 1, 1)",
});
