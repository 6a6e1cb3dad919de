import { checkArgument } from "#base/preconditions.ts";
import { type Length, unitsToPixels } from "#ui/base/styles/spacing.ts";

export interface BoxSize {
  width?: Length;
  height?: Length;
  /** Width by height. */
  aspectRatio?: number;
}

/** The given ratio, or else that of the two sides. */
export function resolveAspectRatio({ width, height, aspectRatio }: BoxSize): number | undefined {
  if (aspectRatio !== undefined || width === undefined || height === undefined) return aspectRatio;
  return unitsToPixels(width) / unitsToPixels(height);
}

/** The CSS size of a box of which at least one side is given. With a ratio, the width decides. */
export function resolveFixedSize(size: BoxSize): Record<"width" | "height", number | "100%"> | undefined {
  const { aspectRatio } = size;
  const width = unitsToPixels(size.width);
  const height = unitsToPixels(size.height);
  if (aspectRatio === undefined) {
    return (width ?? height) === undefined ? undefined : { width: width ?? "100%", height: height ?? "100%" };
  }
  checkArgument(aspectRatio > 0, "Ratio must be greater than 0");
  if (width !== undefined) return { width, height: width / aspectRatio };
  return height === undefined ? undefined : { width: height * aspectRatio, height };
}
