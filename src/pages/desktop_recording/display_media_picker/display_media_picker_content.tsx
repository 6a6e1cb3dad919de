/*
 * Draws the picker: a heading, a section of cards for displays and one for windows, and the share
 * button. What it shows comes from the store and what the user does goes to the presenter. A click
 * on a card makes the presenter change the store's selection, which redraws the observers that
 * read it: the ring moves and the button becomes usable. Sharing passes the selected source on to
 * the presenter.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { useId } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button } from "#ui/base/button/button.tsx";
import { Card } from "#ui/base/card/card.tsx";
import { CardThumbnailFrame } from "#ui/base/card/card_thumbnails.tsx";
import { DisplayIcon } from "#ui/base/icons/recording_icons.ts";
import { Grid } from "#ui/base/layout/grid.tsx";
import { Rows } from "#ui/base/layout/rows.tsx";
import { ImageElement } from "#ui/base/media/image/image_element.tsx";
import { ScrollArea } from "#ui/base/scroll/scroll_area/scroll_area.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import type { DisplayMediaPickerPresenter } from "./display_media_picker_presenter.ts";
import type { DisplayMediaPickerStore, PickerSource } from "./display_media_picker_store.ts";

/**
 * Each entry is called as a function while rendering, not read as a finished string.
 */
const PickerMessages = defineMessages({
  title: "What would you like to share",
  subtitle: "Choose between talking over an entire display or a specific application window",
  displays: "Select a display",
  windows: "Select an application window",
  share: "Share display",
});

/**
 * `main` is a column as tall as its parent, meant to let the lists scroll between the heading and
 * the footer while the button stays in view.
 */
const styles = stylex.create({
  main: {
    display: "flex",
    flexDirection: "column",
    gap: space.u2,
    height: "100%",
    padding: space.u2,
    backgroundColor: color.surface,
  },
  // The cards' rings lie outside them, where the scroll area would cut them off. The rest lines up with the cards.
  inset: { paddingInline: space.u1, paddingBlock: space.u0_5 },
  line: { display: "flex", alignItems: "center", gap: space.u1 },
  footer: { display: "flex", justifyContent: "end" },
  noPicture: {
    display: "grid",
    placeItems: "center",
    width: "100%",
    height: "100%",
    backgroundColor: color.neutral,
    color: color.contentSubtlest,
  },
  appIcon: { flexShrink: 0, width: 16, height: 16 },
});

/**
 * Passed on whole to each section, so both work on the same store and presenter.
 */
interface PickerProps {
  presenter: DisplayMediaPickerPresenter;
  store: DisplayMediaPickerStore;
}

export const DisplayMediaPickerContent = observer(function DisplayMediaPickerContent(props: PickerProps) {
  // Reading `selected` inside the observer is what redraws the button when the selection changes.
  // It is undefined only when there was nothing to offer, and then the button is disabled and its
  // handler does nothing.
  const { screenSources, selected, windowSources } = props.store;
  return (
    <main {...stylex.props(styles.main)}>
      <header {...stylex.props(styles.inset)}>
        <Rows spacing="0.5u">
          <Title size="medium" tagName="h1">
            {PickerMessages.title()}
          </Title>
          <Text tone="subtle">{PickerMessages.subtitle()}</Text>
        </Rows>
      </header>
      <ScrollArea shadow={{ type: "fade", background: "surface" }}>
        <div {...stylex.props(styles.inset)}>
          <Rows spacing="3u">
            <SourceSection {...props} title={PickerMessages.displays()} sources={screenSources} />
            <SourceSection {...props} title={PickerMessages.windows()} sources={windowSources} />
          </Rows>
        </div>
      </ScrollArea>
      <footer {...stylex.props(styles.inset, styles.footer)}>
        <Button
          variant="primary"
          disabled={!selected}
          onClick={() => selected && void props.presenter.share(selected)}
        >
          {PickerMessages.share()}
        </Button>
      </footer>
    </main>
  );
});

/**
 * An observer in its own right, because it reads `store.selected` for its cards. Both sections
 * compare with that one value, so choosing a window takes the ring off a display.
 */
const SourceSection = observer(function SourceSection({
  presenter,
  sources,
  store,
  title,
}: PickerProps & { sources: readonly PickerSource[]; title: string }) {
  // Must stay above the early return, since React needs the same hooks to run on every render and
  // a list could be empty on one and filled on another.
  const titleId = useId();
  // An empty list drops the whole section, heading included.
  if (sources.length === 0) return null;
  // A card counts as selected by identity, not by id. That holds because the store keeps the very
  // objects from its lists as the selection; a copied source would match no card.
  return (
    <Rows tagName="section" ariaLabelledBy={titleId} spacing="1.5u">
      <div {...stylex.props(styles.line)}>
        <DisplayIcon />
        <Text id={titleId} tagName="h2" size="large" weight="bold">
          {title}
        </Text>
      </div>
      <Grid columns={3} spacing="3u" alignY="start">
        {sources.map((source) => (
          <Card
            key={source.id}
            title={<SourceName source={source} />}
            thumbnail={
              <CardThumbnailFrame aspectRatio={1.6}>
                <SourcePicture source={source} />
              </CardThumbnailFrame>
            }
            selectionStyle="primary"
            selected={source === store.selected}
            onClick={() => presenter.select(source)}
          />
        ))}
      </Grid>
    </Rows>
  );
});

/**
 * A missing or empty thumbnail gives a display icon on a neutral ground, for windows as well as
 * displays. The picture's `alt` is empty because the card's title already names the source.
 */
function SourcePicture({ source: { thumbnail } }: { source: PickerSource }) {
  if (thumbnail) return <ImageElement src={thumbnail} alt="" objectFit="cover" />;
  return (
    <div {...stylex.props(styles.noPicture)}>
      <DisplayIcon size="large" />
    </div>
  );
}

/**
 * The `in` test narrows the union to sources that have an `appIcon` property, and the second test
 * skips one that is empty. A long name is cut to one line, while the icon keeps its size beside
 * it.
 */
function SourceName({ source }: { source: PickerSource }) {
  return (
    <div {...stylex.props(styles.line)}>
      {"appIcon" in source && source.appIcon && (
        <img src={source.appIcon} alt="" {...stylex.props(styles.appIcon)} />
      )}
      <Text size="small" lineClamp={1}>
        {source.name}
      </Text>
    </div>
  );
}
