import * as stylex from "@stylexjs/stylex";

/** The colours of what stands on the title bar. Its row sets them for the appearance and the window's state. */
export const titleBar = stylex.defineVars({
  content: "currentColor",
  contentSubtle: "currentColor",
  hover: "transparent",
  pressed: "transparent",
  separator: "transparent",
  focusRing: "currentColor",
  /** The focused tab is filled with one of these two. The gradient spans the window. */
  tabColor: "transparent",
  tabGradient: "none",
});
