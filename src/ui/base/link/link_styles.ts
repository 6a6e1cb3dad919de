import * as stylex from "@stylexjs/stylex";
import type { StyleList } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import { fontWeight } from "../tokens/font.stylex.ts";

// Custom properties, so that the anchors inside an HTML message can take a variant from the element around them.
const variants = stylex.create({
  regular: { "--linkColor": color.link, "--linkHoverColor": color.linkHover },
  semiBold: {
    "--linkColor": color.link,
    "--linkHoverColor": color.linkHover,
    "--linkWeight": fontWeight.bold,
  },
  critical: { "--linkColor": color.contentCritical, "--linkHoverColor": color.feedbackCriticalSubtleFg },
  muted: { "--linkColor": color.contentSubtlest, "--linkHoverColor": color.content },
  subtle: { "--linkColor": color.contentSubtle },
  inheritColor: {},
  unstyled: { "--linkDecoration": "none" },
});

const styles = stylex.create({
  // Set anew, or a link would inherit the variant of a link row around it.
  base: {
    "--linkColor": "initial",
    "--linkHoverColor": "initial",
    "--linkWeight": "initial",
    "--linkDecoration": "initial",
    "--linkFocusColor": color.focusRing,
  },
  override: (value: string) => ({ "--linkColor": value, "--linkHoverColor": value }),
  disabled: { "--linkColor": color.contentDisabled },
});

export type LinkVariant = keyof typeof variants;

const COLORED_VARIANTS: readonly LinkVariant[] = ["regular", "semiBold", "critical"];

/** The look of a variant, as the custom properties that `TextLink` and the anchors of `HtmlText` read. */
export function linkVariantStyles(
  variant: LinkVariant,
  colorOverride?: string,
  disabled?: boolean,
): StyleList {
  const isColored = COLORED_VARIANTS.includes(variant);
  return [
    styles.base,
    variants[variant],
    isColored && colorOverride !== undefined && styles.override(colorOverride),
    disabled && (isColored || variant === "inheritColor") && styles.disabled,
  ];
}
