/*
 * Turns typographic choices (tone, alignment, clamping, wrapping, font stack, gradient) into
 * StyleX styles. Plain choices are maps to be indexed by key, while choices that depend on one
 * another or on the screen go through functions that return a `StyleList`. `Typography` puts these
 * results in one list, where the later entry wins if two set the same property. Clamping and
 * alignment are linked: a clamped text takes its direction from its own characters, so its
 * alignment has to be named by physical side.
 */
import * as stylex from "@stylexjs/stylex";
import type { ResponsiveValue } from "../responsive/responsive_value.ts";
import { responsiveStyle } from "../styles/responsive_style.ts";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";

export const textToneStyles = stylex.create({
  content: { color: color.content },
  subtle: { color: color.contentSubtle },
  subtlest: { color: color.contentSubtlest },
  critical: { color: color.contentCritical },
  info: { color: color.contentInfo },
  positive: { color: color.contentPositive },
  warn: { color: color.contentWarn },
  inheritColor: { color: "inherit" },
  /** No rule at all, so that a class of the caller may decide. */
  inherit: {},
});

/**
 * `gradientBrand` has no entry in `textToneStyles`, because it needs a clipped background and not
 * a colour. Check for it before indexing the map with a tone.
 */
export type TextTone = keyof typeof textToneStyles | "gradientBrand";

const alignments = stylex.create({
  start: { textAlign: "start" },
  center: { textAlign: "center" },
  end: { textAlign: "end" },
  inherit: { textAlign: "inherit" },
});

/** For text whose lines take the direction of their own characters: it still stands on the page's side. */
const pageAlignments = stylex.create({
  start: { textAlign: { default: "left", ":dir(rtl)": "right" } },
  center: { textAlign: "center" },
  end: { textAlign: { default: "right", ":dir(rtl)": "left" } },
  inherit: { textAlign: "-webkit-match-parent" },
});

/**
 * The same key indexes both `alignments` and `pageAlignments`, so a new alignment needs an entry
 * in each.
 */
export type TextAlignment = ResponsiveValue<keyof typeof alignments>;

export function textAlignmentStyles(alignment: TextAlignment, isClamped = false): StyleList {
  // With a record of values by screen, `String` passes each keyword through unchanged as the CSS
  // value.
  if (typeof alignment === "object") return responsiveStyle("textAlign", alignment, String, "start");
  // Under `unicodeBidi: "plaintext"`, `start` would follow the text's own direction. A clamped
  // Arabic text on a left-to-right page would then jump to the right; `pageAlignments.start` keeps
  // it on the left.
  return (isClamped ? pageAlignments : alignments)[alignment];
}

const wrapping = stylex.create({
  // A text may run against the page's direction, and must still be cut at its own end.
  ownDirection: { unicodeBidi: "plaintext" },
  singleLine: {
    display: "block",
    maxWidth: "100%",
    overflow: "hidden",
    textOverflow: "ellipsis",
    whiteSpace: "nowrap",
  },
  // The line clamp takes effect only together with the `-webkit-box` display and the vertical
  // orientation, and `overflow` hides the lines after the last one counted.
  lines: (count: string) => ({
    display: "-webkit-box",
    overflow: "hidden",
    WebkitBoxOrient: "vertical",
    WebkitLineClamp: count,
  }),
  balance: { textWrap: "balance" },
  pretty: { textWrap: "pretty" },
});

export type TextWrap = "balance" | "pretty";

/**
 * Undefined, zero and negative clamps add no cutting styles, and 3 gives `lines("3")`.
 */
export function textWrapStyles(lineClamp?: number, textWrap?: TextWrap): StyleList {
  // Returns early without `textWrap`, since a single unwrapped line has no breaks to balance.
  if (lineClamp === 1) return [wrapping.singleLine, wrapping.ownDirection];
  return [
    lineClamp !== undefined && lineClamp > 1 && [wrapping.lines(String(lineClamp)), wrapping.ownDirection],
    textWrap && wrapping[textWrap],
  ];
}

/**
 * `default` sets no family, so the inherited one stays in force.
 */
export const fontStackStyles = stylex.create({
  default: {},
  /** Looks the same on every system. */
  "platform-agnostic": {
    fontFamily: {
      default:
        '"Inter Variable", "IBM Plex Sans Arabic", "Noto Sans Variable", "Noto Sans", Helvetica, Arial, sans-serif',
      ":lang(vi)":
        '"Noto Sans Vietnamese", "IBM Plex Sans Arabic", "Noto Sans Variable", "Noto Sans", Helvetica, Arial, sans-serif',
    },
  },
  /** Needs no font file. */
  fallback: { fontFamily: "Helvetica, Arial, sans-serif" },
});

export type FontStack = keyof typeof fontStackStyles;

const HIGH_CONTRAST_GRADIENT =
  "linear-gradient(135deg, light-dark(#1f7a8c, #7fe3c4), light-dark(#3d5bd9, #8a9cf5))";

/**
 * The two declarations depend on each other: the background is painted only inside the glyphs, and
 * the transparent fill lets it show through.
 */
const gradients = stylex.create({
  clipToGlyphs: { backgroundClip: "text", WebkitTextFillColor: "transparent" },
});

/** The brand's own gradient is only legible in large type. */
export type TextGradient = ResponsiveValue<"standard" | "highContrast">;
export const GRADIENT_BY_SCREEN: TextGradient = { default: "highContrast", smallUp: "standard" };

/**
 * Takes one name or a record by screen, and translates each name to a CSS image.
 * `GRADIENT_BY_SCREEN` thus gives the high-contrast image as its base and the brand's from
 * `smallUp`.
 */
export function gradientTextStyles(gradient: TextGradient = "standard"): StyleList {
  return [
    gradients.clipToGlyphs,
    responsiveStyle(
      "backgroundImage",
      gradient,
      (name) => (name === "standard" ? color.gradientBrand : HIGH_CONTRAST_GRADIENT),
      "standard",
    ),
  ];
}
