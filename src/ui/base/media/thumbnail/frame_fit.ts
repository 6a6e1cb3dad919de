import type { CSSProperties } from "react";
import { unitsToPixels } from "#ui/base/styles/spacing.ts";

/** Content that is wider still would be drawn as a mere line. */
const WIDEST_RATIO = 100 / 15;
/** How much of a box's width content takes that is too tall to be fitted. */
const TALL_CONTENT_SHARE = 0.75;

export interface ThumbnailBoxLayout {
  aspectRatio?: number;
  padding: "none" | "1u" | "1.5u" | "2u";
  /** "contain" crops content of extreme proportions rather than shrink it until nothing can be seen. */
  fit: "cover" | "contain";
}

/** The size, relative to a box's padded area, of a frame with the given ratio. */
export function fitFrame(
  ratio: number,
  { aspectRatio: boxRatio, padding, fit }: Required<ThumbnailBoxLayout>,
): CSSProperties {
  const paddings = `${padding === "none" ? 0 : 2 * unitsToPixels(padding)}px`;
  const outerSide = `(100% + ${paddings})`;

  if (fit === "contain" && ratio < TALL_CONTENT_SHARE * boxRatio) {
    // Its top part shows, like a sheet that sticks out of an envelope.
    return {
      width: `calc(${outerSide} * ${TALL_CONTENT_SHARE})`,
      height: `calc(${outerSide} * ${TALL_CONTENT_SHARE} * ${boxRatio} / ${ratio})`,
      marginTop: `calc((${outerSide} / ${boxRatio} * -1) + ${paddings})`,
      transform: "translateY(50%)",
    };
  }

  const drawnRatio = fit === "contain" ? Math.min(ratio, WIDEST_RATIO) : ratio;
  return drawnRatio > boxRatio
    ? { width: "100%", height: `calc(((${outerSide} * ${boxRatio}) - ${paddings}) / ${drawnRatio})` }
    : { width: `calc(((${outerSide} / ${boxRatio}) - ${paddings}) * ${drawnRatio})`, height: "100%" };
}
