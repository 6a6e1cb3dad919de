import * as stylex from "@stylexjs/stylex";
import { color } from "../tokens/color.stylex.ts";

/** The one look of keyboard focus. It is an outline, so it leaves `boxShadow` free and survives forced colours. */
export const focusRing = stylex.create({
  outside: {
    outlineColor: color.focusRing,
    outlineOffset: 2,
    outlineStyle: { default: "none", ":focus-visible": "solid" },
    outlineWidth: 2,
  },
  /** For rows and tabs, whose container would clip a ring around them. */
  inside: {
    outlineColor: color.focusRing,
    outlineOffset: -2,
    outlineStyle: { default: "none", ":focus-visible": "solid" },
    outlineWidth: 2,
  },
  /** For containers that only code gives focus to: no ring until the user presses Tab. */
  keyboardModeOnly: {
    outlineColor: color.focusRing,
    outlineOffset: -2,
    outlineStyle: { default: "none", ':is([data-access-mode="keyboard"] :focus-visible)': "solid" },
    outlineWidth: 2,
  },
});
