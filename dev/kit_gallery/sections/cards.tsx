/*
 * Shows cards as selectable tiles, as decorated tiles with nested controls, and as horizontal
 * rows. Thumbnails are generated by passing a number to the artwork helper, so no picture files
 * are needed. Clicks in the first two groups are logged under a different word for each control,
 * which tells a click on a card from a click on a button inside it. The rows share one set of
 * props and add only what sets each apart.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Card } from "#ui/base/card/card.tsx";
import { CardInteractionState } from "#ui/base/card/card_context.tsx";
import { CardThumbnailBox, CardThumbnailFrame, CardThumbnailImage } from "#ui/base/card/card_thumbnails.tsx";
import { Decoration } from "#ui/base/card/decoration/decoration.tsx";
import { Badge } from "#ui/base/feedback/badge/badge.tsx";
import { CopyIcon, LinkIcon, PlusIcon } from "#ui/base/icons/icons.ts";
import { ImageElement } from "#ui/base/media/image/image_element.tsx";
import { ThumbnailImage } from "#ui/base/media/thumbnail/thumbnail_image.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { artwork } from "../artwork.ts";
import { Example, useEventLog } from "../example.tsx";

/**
 * Columns are fixed at 200 pixels and as many are made as fit: two need 416 pixels with the gap.
 * Aligning to the start keeps each card at its own height, where the grid's default would stretch
 * it to the tallest in its line.
 */
const styles = stylex.create({
  grid: { display: "grid", gridTemplateColumns: "repeat(auto-fill, 200px)", alignItems: "start", gap: 16 },
});

/**
 * Each key serves as title, React key and selection value at once, so the names must stay
 * distinct. The number is the argument for the artwork.
 */
const SOURCES = { Sunrise: 20, Meadow: 110, Lagoon: 180, Dusk: 260 };

/**
 * Selection is single because only one name is stored: clicking Meadow makes its comparison true
 * and Sunrise's false in the same render. Clicking the chosen card again stores the same name, so
 * nothing is deselected. Dusk is disabled yet has the same handler, so its name in the log would
 * show a click getting through.
 */
function Selection() {
  const { log, output } = useEventLog();
  // The initial value has to match a key of the sources, or no card starts out selected.
  const [chosen, setChosen] = useState("Sunrise");
  return (
    <Example title="Selection" stacked>
      <div {...stylex.props(styles.grid)}>
        {Object.entries(SOURCES).map(([name, hue]) => (
          <Card
            key={name}
            title={name}
            selectionStyle="primary"
            selected={name === chosen}
            disabled={name === "Dusk"}
            onClick={() => {
              setChosen(name);
              log(name);
            }}
            thumbnail={
              <CardThumbnailFrame aspectRatio={1.6}>
                <ImageElement src={artwork(hue)} alt="" objectFit="cover" />
              </CardThumbnailFrame>
            }
          />
        ))}
      </div>
      {output}
    </Example>
  );
}

/**
 * The first card logs "open" and the button over its thumbnail logs "duplicate", so a click on the
 * button that also reached the card would leave both entries. The flyer's Print button makes the
 * same check within the content. The poster lists the interaction flags that are on: with a and c
 * on and b off it reads "a and c", and with none on the joined string is empty and falls back to
 * "at rest". The final card has no title and relies on its ariaLabel for a name.
 */
function Decorated() {
  const { log, output } = useEventLog();
  return (
    <Example title="Decorated" stacked>
      <div {...stylex.props(styles.grid)}>
        <Card
          overline="Presentation"
          title="Spring launch"
          description="Edited yesterday"
          hoverEffect="scaleThumbnail"
          onClick={() => log("open")}
          thumbnail={<CardThumbnailImage src={artwork(330)} aspectRatio={1.6} />}
          decorations={
            <>
              <Decoration location="bottom-start">
                <Badge tone="feedbackOverlay" text="12 pages" />
              </Decoration>
              <Decoration location="top-start" visibility="on-hover" transition="slide">
                <Button
                  variant="contrast"
                  size="small"
                  icon={CopyIcon}
                  iconSize="small"
                  ariaLabel="Duplicate"
                  onClick={() => log("duplicate")}
                />
              </Decoration>
            </>
          }
        />
        <Card
          title="Poster"
          hoverEffect="bgColorTransition"
          onClick={() => log("poster")}
          thumbnail={
            <CardThumbnailBox aspectRatio={1.6}>
              <ThumbnailImage src={artwork(200)} aspectRatio={0.75} />
            </CardThumbnailBox>
          }
          content={
            <CardInteractionState>
              {(state) => (
                <Text size="small" tone="subtle">
                  {Object.entries(state)
                    .flatMap(([name, isOn]) => (isOn ? [name] : []))
                    .join(" and ") || "at rest"}
                </Text>
              )}
            </CardInteractionState>
          }
        />
        <Card
          title="Flyer"
          onClick={() => log("flyer")}
          thumbnail={<CardThumbnailImage src={artwork(80)} aspectRatio={1.6} />}
          content={
            <Button size="small" onClick={() => log("print")}>
              Print
            </Button>
          }
        />
        <Card
          ariaLabel="New design"
          onClick={() => log("new")}
          thumbnail={
            <CardThumbnailBox aspectRatio={1.6}>
              <PlusIcon tone="subtle" />
            </CardThumbnailBox>
          }
        />
      </div>
      {output}
    </Example>
  );
}

export default function Cards() {
  // Spread first into each row, so that props written after it take precedence. The "as const"
  // keeps the literal types that the card's props may require.
  const row = {
    layout: "horizontal",
    padding: "1u",
    borderRadius: "elementRelaxed",
    selectionBoundary: "card",
  } as const;
  // This thumbnail and the icon box below have the same 6u by 6u size, so the text of picture rows
  // and icon rows starts at the same place.
  const picture = <CardThumbnailImage src={artwork(40)} width="6u" height="6u" borderRadius="elementSmall" />;
  // One element is used in two cards. That is fine in React, since an element only describes what
  // to render and each position mounts its own instance.
  const icon = (
    <CardThumbnailBox width="6u" height="6u" padding="none" borderRadius="elementSmall">
      <LinkIcon tone="subtle" />
    </CardThumbnailBox>
  );
  // The selected row has neither a link nor a click handler, so its selection is fixed. The other
  // two rows are links, and the disabled one keeps its href to show that combination.
  return (
    <>
      <Selection />
      <Decorated />
      <Example title="Rows" stacked>
        <div {...stylex.props(styles.grid)}>
          <Card
            {...row}
            title="Selected"
            description="The ring is around it all"
            thumbnail={picture}
            selectionStyle="primary"
            selected
          />
          <Card
            {...row}
            title="Templates"
            href="#templates"
            thumbnail={icon}
            border="low"
            hoverEffect="bgColorTransition"
          />
          <Card {...row} title="Archive" href="#archive" thumbnail={icon} background="neutralLow" disabled />
        </div>
      </Example>
    </>
  );
}
