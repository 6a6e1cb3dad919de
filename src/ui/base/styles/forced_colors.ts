import * as stylex from "@stylexjs/stylex";

/** Forced colours drop shadows and fills. A surface that nothing else sets off gets an edge there. */
export const forcedColors = stylex.create({
  edge: { borderStyle: "solid", borderWidth: { default: 0, "@media (forced-colors: active)": 1 } },
});
