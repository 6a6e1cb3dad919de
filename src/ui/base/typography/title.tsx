/*
 * Derives a heading's tag, gradient and letter spacing from its size and leaves the rendering to
 * `Typography`. The caller's props are spread first, so the derived values win over them. The
 * gradient is passed for every size, but `Typography` applies it only when the tone is
 * `gradientBrand`.
 */
import * as stylex from "@stylexjs/stylex";
import { GRADIENT_BY_SCREEN } from "./text_styles.ts";
import { type TitleSize, textWeightStyles, titleSizeStyles } from "./type_scale.ts";
import { Typography, type TypographyProps } from "./typography.tsx";

const styles = stylex.create({
  // The tight spacing of large titles is made for the kit's own font.
  fallback: { letterSpacing: 0 },
});

const SIZES = {
  xlarge: { tagName: "h1", gradient: "standard", isLarge: true },
  large: { tagName: "h2", gradient: "standard", isLarge: true },
  medium: { tagName: "h3", gradient: "standard", isLarge: true },
  small: { tagName: "h4", gradient: GRADIENT_BY_SCREEN, isLarge: false },
  xsmall: { tagName: "h5", gradient: "highContrast", isLarge: false },
  xxsmall: { tagName: "h6", gradient: "highContrast", isLarge: false },
} as const;

export interface TitleProps extends TypographyProps {
  size?: TitleSize;
}

/**
 * Shared with `TruncatedTitle`, which needs the tag for its outer frame. No size gives `h3`, as
 * for `medium`.
 */
export function headingTagForSize(size: TitleSize = "medium") {
  return SIZES[size].tagName;
}

/** A heading, whose level follows its size unless `tagName` says otherwise. */
export function Title({ size = "medium", tagName = headingTagForSize(size), ...props }: TitleProps) {
  // The spacing reset comes after `titleSizeStyles` in the list, since it has to override the
  // negative spacing set there.
  const { gradient, isLarge } = SIZES[size];
  return (
    <Typography
      {...props}
      tagName={tagName}
      sizeStyles={[
        titleSizeStyles[size],
        textWeightStyles.bold,
        isLarge && props.fontStack === "fallback" && styles.fallback,
      ]}
      gradient={gradient}
    />
  );
}
