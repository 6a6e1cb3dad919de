import * as stylex from "@stylexjs/stylex";

/** Of the list of design types with its search field. The link form comes on top of the height. */
export const menuSize = stylex.defineConsts({ width: "366px", maxHeight: "60vh" });
