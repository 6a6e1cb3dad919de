import * as stylex from "@stylexjs/stylex";
import { color } from "./color.stylex.ts";

/** The tokens' own values, which it restores inside a dark part of the page. */
export const pelkoLightTheme = stylex.createTheme(color, {});
