/*
 * Maps a text size and weight to styles and a gradient, and leaves the rendering to `Typography`.
 */
import { GRADIENT_BY_SCREEN, type TextGradient } from "./text_styles.ts";
import { type TextSize, type TextWeight, textSizeStyles, textWeightStyles } from "./type_scale.ts";
import { Typography, type TypographyProps } from "./typography.tsx";

export interface TextProps extends TypographyProps {
  size?: TextSize;
  weight?: TextWeight;
}

/**
 * Bold text takes the standard gradient from "xlarge" up; in other weights only "xxlarge" departs
 * from high contrast.
 */
function gradientFor(size: TextSize, weight: TextWeight): TextGradient {
  if (weight === "bold") return size === "xlarge" || size === "xxlarge" ? "standard" : "highContrast";
  return size === "xxlarge" ? GRADIENT_BY_SCREEN : "highContrast";
}

/** Body text: a paragraph, unless `tagName` says otherwise. */
export function Text({ size = "medium", weight = "regular", tagName = "p", ...props }: TextProps) {
  // The caller's props are spread first, so they can't replace the size styles or gradient worked
  // out here.
  return (
    <Typography
      {...props}
      tagName={tagName}
      sizeStyles={[textSizeStyles[size], textWeightStyles[weight]]}
      gradient={gradientFor(size, weight)}
    />
  );
}
