/*
 * Builds a tile from a thumbnail, text, decorations and a press target. The outer component
 * settles which element carries each feature and shares that through a context; the inner one has
 * to render inside the provider, as it takes the card's own interaction store from there. A bare
 * picture becomes a single container, and anything more gets a selection ring around a container
 * with a thumbnail area and a title block.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type ReactNode, useId } from "react";
import { Spacer } from "../layout/spacer.tsx";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { type CardBoundary, CardProvider, useCardInteractionStore } from "./card_context.tsx";
import { type CardLabelProps, getCardLabels } from "./card_labels.ts";
import { type CardActionProps, CardPressTarget } from "./card_press_target.tsx";
import { CardSelectionRing } from "./card_selection_ring.tsx";
import { type CardLookProps, cardBaseStyles, cardSurfaceStyles } from "./card_styles.ts";
import { CardThumbnailImage } from "./card_thumbnails.tsx";
import { type CardTextProps, CardTitleBlock } from "./card_title_block.tsx";
import { DecorationContainer, HoverBoundary } from "./decoration/decoration_container.tsx";

const styles = stylex.create({
  thumbnailArea: { display: "flex" },
  stretch: { flexGrow: 1 },
  besideText: { position: "relative", flexShrink: 0, alignSelf: "start" },
  horizontalRing: { height: "fit-content" },
});

export interface CardProps extends CardTextProps, CardLookProps, CardActionProps, CardLabelProps {
  /** One of the card thumbnails, or the address of a picture. */
  thumbnail?: ReactNode;
  stretchThumbnail?: boolean;
  decorations?: ReactNode;
  decorationSpacing?: "1u" | "0.5u";
  /** Of the three boundaries, those that are not given follow the first that is. */
  decorationBoundary?: CardBoundary;
  testId?: string;
}

/** A tile with a thumbnail and a title, all of which is one link or button if it has an `href` or an `onClick`. */
export function Card(props: CardProps) {
  const { selected, selectionStyle, hoverEffect, borderRadius } = props;
  // With only hoverBoundary "card", all three become "card". With selectionBoundary "card" and
  // hoverBoundary "thumbnail", decorations follow the selection, and hovering keeps its own value.
  const boundary = props.decorationBoundary ?? props.selectionBoundary ?? props.hoverBoundary ?? "thumbnail";
  const { selectionBoundary = boundary, hoverBoundary = boundary } = props;
  // This object is new on each render. CardProvider steadies it by a shallow comparison, so a
  // nested object created here would still count as a change each time.
  const configuration = {
    selected,
    selectionStyle,
    selectionBoundary,
    hoverEffect,
    hoverBoundary,
    borderRadius,
  };
  // The configuration is spread after props so that the settled boundaries replace the ones given.
  // The decoration boundary is not in the context and goes to the layout directly.
  return (
    <CardProvider configuration={configuration}>
      <CardLayout {...props} {...configuration} decorationBoundary={boundary} />
    </CardProvider>
  );
}

/**
 * It has to be an observer: the store offers mouse handlers only once a part has begun to track
 * hovering or pressing, which happens in an effect after the first render. Without observing, the
 * card would not render again to attach them.
 */
const CardLayout = observer(function CardLayout(props: CardProps) {
  const { title, description, decorations, layout = "vertical", padding = "0", selected = false } = props;
  const animated = useAnimationsEnabled();
  const { mouseHandlers } = useCardInteractionStore();
  const titleId = useId();
  const descriptionId = useId();

  // An id is passed only for text that exists, so that no label points to a missing element.
  const labels = getCardLabels(props, {
    titleId: title ? titleId : undefined,
    descriptionId: description ? descriptionId : undefined,
    grouped: Boolean(decorations),
  });
  const outerProps = { ...labels.group, ...mouseHandlers, testId: props.testId ?? kitTestId("card") };
  // With the primary style an unselected card passes false, not undefined, since a toggle must
  // also report that it is off. Other cards report a pressed state only if the caller gives one.
  const ariaPressed = props.ariaPressed ?? (props.selectionStyle === "primary" ? selected : undefined);
  const pressTarget = <CardPressTarget {...props} labels={labels.action} ariaPressed={ariaPressed} />;

  const thumbnail =
    typeof props.thumbnail === "string" ? <CardThumbnailImage src={props.thumbnail} /> : props.thumbnail;
  const size = (props.decorationSpacing ?? "1u") === "1u" ? "standard" : "compact";
  const decoratesThumbnail = props.decorationBoundary === "thumbnail";
  const hasText = Boolean(title || description || props.overline || props.content);
  const areaStyles = [styles.thumbnailArea, props.stretchThumbnail && styles.stretch];

  // With nothing but a picture to show, one container serves as both the card and its thumbnail
  // area, so it takes the outer props and both sets of styles.
  if (decoratesThumbnail && !hasText && padding === "0") {
    return (
      <DecorationContainer {...outerProps} size={size} styles={[cardBaseStyles(props), areaStyles]}>
        {pressTarget}
        {thumbnail}
        {decorations}
      </DecorationContainer>
    );
  }

  const isHorizontal = layout === "horizontal";
  const plainThumbnail = isHorizontal ? (
    <div {...stylex.props(styles.besideText)}>{thumbnail}</div>
  ) : (
    thumbnail
  );
  // Beside text, the area is positioned and keeps its width, whether or not it holds the
  // decorations.
  const thumbnailArea = decoratesThumbnail ? (
    <DecorationContainer
      size={size}
      testId={kitTestId("card-thumbnail")}
      styles={[areaStyles, isHorizontal && styles.besideText]}
    >
      {thumbnail}
      {decorations}
    </DecorationContainer>
  ) : (
    plainThumbnail
  );

  // The decoration container sits either around the thumbnail or around the whole card. In the
  // first case the outer element is only a hover boundary, and the decorations are not repeated at
  // its end.
  const Container = decoratesThumbnail ? HoverBoundary : DecorationContainer;
  return (
    <CardSelectionRing
      boundary="card"
      borderRadius={props.borderRadius}
      styles={isHorizontal && styles.horizontalRing}
    >
      <Container
        {...outerProps}
        size={size}
        styles={[cardBaseStyles(props), cardSurfaceStyles(props, animated)]}
      >
        {pressTarget}
        {thumbnail && (
          <>
            {thumbnailArea}
            <Spacer direction={layout} size={isHorizontal ? "1.5u" : "1u"} />
          </>
        )}
        {hasText && <CardTitleBlock {...props} titleId={titleId} descriptionId={descriptionId} />}
        {!decoratesThumbnail && decorations}
      </Container>
    </CardSelectionRing>
  );
});
