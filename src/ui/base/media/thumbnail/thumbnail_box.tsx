/*
 * Draws a sized, coloured mat and tells the frames below it how much room they have. The aspect
 * ratio is resolved once, and goes both to the sizing wrapper and, with the padding and the fit,
 * into a context. A `ThumbnailFrame` anywhere beneath reads that context and works out its own
 * size from it.
 */
import * as stylex from "@stylexjs/stylex";
import { createContext, type ReactNode, useMemo } from "react";
import { type BoxSize, resolveAspectRatio } from "#ui/base/layout/aspect_ratio/box_size.ts";
import { SizedBox } from "#ui/base/layout/aspect_ratio/sized_box.tsx";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import type { ThumbnailBoxLayout } from "./frame_fit.ts";
import { type FrameEdgeProps, frameBorderStyles, frameRadiusStyles } from "./frame_styles.ts";

const styles = stylex.create({
  box: {
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
    width: "100%",
    height: "100%",
    overflow: "hidden",
  },
});

// The contrast backgrounds are for pale artwork in the light theme, and for dark artwork in the dark one.
const backgrounds = stylex.create({
  none: {},
  secondary: { backgroundColor: color.neutralSubtle },
  secondaryHover: { backgroundColor: color.neutral },
  contrastOnLight: { backgroundColor: `light-dark(#39466066, ${color.neutralSubtle})` },
  contrastOnLightHover: { backgroundColor: `light-dark(#39466080, ${color.neutral})` },
  contrastOnDark: { backgroundColor: `light-dark(${color.neutralSubtle}, #FFFFFF66)` },
  contrastOnDarkHover: { backgroundColor: `light-dark(${color.neutral}, #FFFFFF80)` },
});

/**
 * The keys are also what frames receive through the context as `padding`, so a new key has to be
 * one that `fitFrame` can handle too.
 */
const paddings = stylex.create({
  none: {},
  "1u": { padding: space.u1 },
  "1.5u": { padding: space.u1_5 },
  "2u": { padding: space.u2 },
});

/**
 * Undefined outside of any box, in which case a frame keeps to its own size and ratio.
 */
export const ThumbnailBoxContext = createContext<ThumbnailBoxLayout | undefined>(undefined);

/**
 * Taken from the keys of the table, so a background added there can be used as a prop at once.
 */
export type ThumbnailBackground = keyof typeof backgrounds;

export interface ThumbnailBoxProps extends BoxSize, FrameEdgeProps, Partial<ThumbnailBoxLayout>, StyleProps {
  background?: ThumbnailBackground;
  testId?: string;
  children?: ReactNode;
}

/** A padded mat that centres its content. A `ThumbnailFrame` within it fits itself into the room. */
export function ThumbnailBox(props: ThumbnailBoxProps) {
  const {
    background = "secondary",
    border = "none",
    borderRadius = "elementSmall",
    padding = "2u",
    fit = "cover",
  } = props;
  // May be undefined. Frames within are then not fitted, because fitting needs both ratios.
  const aspectRatio = resolveAspectRatio(props);
  // One object for as long as the three values stay the same. A new object on each render would
  // make every frame that reads the context render again with the box.
  const layout = useMemo(() => ({ aspectRatio, padding, fit }), [aspectRatio, padding, fit]);
  return (
    <SizedBox width={props.width} height={props.height} aspectRatio={aspectRatio}>
      <div
        data-testid={props.testId}
        {...mergeStyleProps(
          props,
          styles.box,
          backgrounds[background],
          frameBorderStyles[border],
          frameRadiusStyles[borderRadius],
          paddings[padding],
          props.styles,
        )}
      >
        <ThumbnailBoxContext value={layout}>{props.children}</ThumbnailBoxContext>
      </div>
    </SizedBox>
  );
}
