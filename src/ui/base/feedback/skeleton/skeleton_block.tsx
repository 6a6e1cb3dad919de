import * as stylex from "@stylexjs/stylex";
import { radius } from "#ui/base/tokens/shape.stylex.ts";
import { skeletonFillStyles, useSkeletonPulseAllowed } from "./skeleton_fill.ts";

const shapes = stylex.create({
  circle: { width: "100%", aspectRatio: "1", borderRadius: radius.elementRound },
  // In the place of an icon it would otherwise be a circle.
  square: { width: "100%", aspectRatio: "1", borderRadius: `min(${radius.elementStandard}, 25%)` },
  rectangle: { width: "100%", height: "100%", borderRadius: radius.elementStandard },
  sharpRectangle: { width: "100%", height: "100%" },
  textRectangle: { width: "100%", height: "100%", borderRadius: radius.elementStandard },
});

export interface SkeletonBlockProps {
  shape: keyof typeof shapes;
  index?: number;
  disableAnimation?: boolean;
  testId?: string;
}

/** A grey shape that fills its parent, in the place of something that is not there yet. */
export function SkeletonBlock({ shape, index, disableAnimation, testId }: SkeletonBlockProps) {
  const pulses = useSkeletonPulseAllowed() && !disableAnimation;
  return (
    <div
      data-testid={testId}
      {...stylex.props(shapes[shape], skeletonFillStyles(pulses ? "immediate" : "none", index))}
    />
  );
}
