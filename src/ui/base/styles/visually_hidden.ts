import * as stylex from "@stylexjs/stylex";

const styles = stylex.create({
  hidden: {
    position: "absolute",
    top: 0,
    insetInlineStart: 0,
    width: 1,
    height: 1,
    margin: -1,
    padding: 0,
    borderWidth: 0,
    overflow: "hidden",
    clipPath: "inset(50%)",
    whiteSpace: "nowrap",
  },
});

/** Hides an element from sight, but not from screen readers. */
export const visuallyHiddenStyle = styles.hidden;
