/*
 * Adapts three thumbnail components to the card around them. Each resolves its radius through the
 * card's context and gives the result to both the selection ring and the thumbnail inside it, so
 * that their corners agree. The image grows through a custom property that the card sets in CSS,
 * whereas the box swaps one named background for another and therefore needs the hover state in
 * React.
 */
import * as stylex from "@stylexjs/stylex";
import {
  type ThumbnailBackground,
  ThumbnailBox,
  type ThumbnailBoxProps,
} from "../media/thumbnail/thumbnail_box.tsx";
import { ThumbnailFrame, type ThumbnailFrameProps } from "../media/thumbnail/thumbnail_frame.tsx";
import { ThumbnailImage, type ThumbnailImageProps } from "../media/thumbnail/thumbnail_image.tsx";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { duration } from "../tokens/motion.stylex.ts";
import { useCardBorderRadius, useCardConfiguration, useCardHovered } from "./card_context.tsx";
import { CardSelectionRing } from "./card_selection_ring.tsx";

/**
 * The fallback keeps a picture at its own size where no ancestor sets the property, as within a
 * disabled card.
 */
const styles = stylex.create({
  scales: { scale: "var(--cardThumbnailScale, 1)" },
  animated: { transitionProperty: "scale, background-color", transitionDuration: duration.standard },
});

/**
 * A background without an entry here has no hover variant, and CardThumbnailBox then keeps it as
 * it is.
 */
const HOVER_BACKGROUNDS: Partial<Record<ThumbnailBackground, ThumbnailBackground>> = {
  none: "secondaryHover",
  secondary: "secondaryHover",
  contrastOnLight: "contrastOnLightHover",
  contrastOnDark: "contrastOnDarkHover",
};

// Each of these follows its card's radius, selection and hover effect.

export function CardThumbnailFrame(props: ThumbnailFrameProps) {
  const borderRadius = useCardBorderRadius(props.borderRadius);
  return (
    <CardSelectionRing boundary="thumbnail" borderRadius={borderRadius}>
      <ThumbnailFrame {...props} borderRadius={borderRadius} />
    </CardSelectionRing>
  );
}

export function CardThumbnailImage(props: ThumbnailImageProps) {
  const borderRadius = useCardBorderRadius(props.borderRadius);
  // The card sets the scale property on hover whatever its effect is, so the choice to follow it
  // is made here, by adding the style that reads it.
  const scales = useCardConfiguration().hoverEffect === "scaleThumbnail";
  const animated = useAnimationsEnabled();
  return (
    <CardSelectionRing boundary="thumbnail" borderRadius={borderRadius}>
      <ThumbnailImage
        {...props}
        borderRadius={borderRadius}
        testId={props.testId ?? kitTestId("card-image")}
        styles={[scales && styles.scales, animated && styles.animated, props.styles]}
      />
    </CardSelectionRing>
  );
}

/**
 * With no background given, a followed hover turns "secondary" into "secondaryHover". The lookup
 * uses the background after its default is applied, so the default needs an entry in the table to
 * react.
 */
export function CardThumbnailBox({ background = "secondary", ...props }: ThumbnailBoxProps) {
  const borderRadius = useCardBorderRadius(props.borderRadius);
  const { hoverEffect, hoverBoundary } = useCardConfiguration();
  const followsHover = hoverEffect === "bgColorTransition" && hoverBoundary === "thumbnail";
  // The hook comes first in the condition because it has to run on each render. Its track option
  // says whether hovering matters, and the second operand discards its result where it does not.
  const isHighlighted = useCardHovered({ track: followsHover }) && followsHover;
  const animated = useAnimationsEnabled();
  return (
    <CardSelectionRing boundary="thumbnail" borderRadius={borderRadius}>
      <ThumbnailBox
        {...props}
        borderRadius={borderRadius}
        background={(isHighlighted && HOVER_BACKGROUNDS[background]) || background}
        styles={[animated && styles.animated, props.styles]}
      />
    </CardSelectionRing>
  );
}
