/*
 * Puts a border and rounded corners around a picture, and fits itself to a surrounding
 * `ThumbnailBox`. If both ratios are known, `fitFrame` gives an inline style and the ratio is no
 * longer passed to the sizing wrapper; otherwise the wrapper applies the frame's own ratio.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, use } from "react";
import { type BoxSize, resolveAspectRatio } from "#ui/base/layout/aspect_ratio/box_size.ts";
import { SizedBox } from "#ui/base/layout/aspect_ratio/sized_box.tsx";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { fitFrame } from "./frame_fit.ts";
import { type FrameEdgeProps, frameBorderStyles, frameRadiusStyles } from "./frame_styles.ts";
import { ThumbnailBoxContext } from "./thumbnail_box.tsx";

const styles = stylex.create({
  frame: { display: "flex", width: "100%", height: "100%", overflow: "hidden" },
});

/** The size and the edge of a frame. */
export interface FrameProps extends BoxSize, FrameEdgeProps {}

/**
 * Callers can't pass an inline `style`, as that place is taken by the result of the fitting.
 */
export interface ThumbnailFrameProps extends FrameProps, Omit<StyleProps, "style"> {
  children?: ReactNode;
}

/** The bordered frame of a picture. */
export function ThumbnailFrame({
  border = "low",
  borderRadius = "elementSmall",
  className,
  children,
  ...props
}: ThumbnailFrameProps) {
  const box = use(ThumbnailBoxContext);
  const ratio = resolveAspectRatio(props);
  // The ratio is written out again after the spread because the check narrows only
  // `box.aspectRatio`, not the type of the whole `box`.
  const fitted =
    ratio && box?.aspectRatio ? fitFrame(ratio, { ...box, aspectRatio: box.aspectRatio }) : undefined;
  // With nothing to draw, the children go straight into the sizing wrapper and the extra element
  // is saved. Passing any `styles`, as `MediaLoader` does, is enough to keep the element.
  const isBare = !fitted && border === "none" && borderRadius === "none" && !props.styles && !className;
  return (
    <SizedBox width={props.width} height={props.height} aspectRatio={fitted ? undefined : ratio}>
      {isBare ? (
        children
      ) : (
        <div
          {...mergeStyleProps(
            { className, style: fitted },
            styles.frame,
            frameBorderStyles[border],
            frameRadiusStyles[borderRadius],
            props.styles,
          )}
        >
          {children}
        </div>
      )}
    </SizedBox>
  );
}
