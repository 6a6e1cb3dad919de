/*
 * Shows the downloads in a modal dialog, as a scrolling list or, when there are none, as a picture
 * with a short text. Being a MobX observer, the panel renders again when the store replaces its
 * array. Each row gets an entry and callbacks that hand the row's index back to the store, and the
 * store's new array brings the result back to the screen.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { useId } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { ResponsiveDialog } from "#ui/base/overlay/sheet/responsive_dialog.tsx";
import { htmlElements } from "#ui/base/styles/html_elements.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import type { ModalProps } from "../skeleton/show_modal.tsx";
import { DownloadItem } from "./download_item.tsx";
import type { DownloadsStore } from "./downloads_store.ts";
import { DownloadsMessages } from "./messages.ts";
import noDownloads from "./no_downloads.svg";

/**
 * The panel's height is fixed and its list scrolls by itself, so the header stays in view however
 * many rows there are. The empty state grows into the space below the header to centre its content
 * there.
 */
const styles = stylex.create({
  panel: {
    display: "flex",
    flexDirection: "column",
    width: 380,
    maxWidth: "100%",
    height: 380,
    marginInline: "auto",
  },
  header: {
    display: "flex",
    alignItems: "center",
    justifyContent: "space-between",
    paddingTop: space.u3,
    paddingInline: space.u3,
  },
  list: { marginTop: space.u1, paddingInline: space.u3, overflowY: "auto" },
  empty: {
    display: "flex",
    flexDirection: "column",
    flexGrow: 1,
    alignItems: "center",
    justifyContent: "center",
    gap: space.u1,
    paddingInline: space.u6,
    paddingBottom: space.u3,
  },
});

export const DownloadsPanel = observer(function DownloadsPanel({
  onClose,
  store,
}: ModalProps & { store: DownloadsStore }) {
  // MobX tracks this read because it happens during the observed render. The entries are plain
  // objects, so a change to one must arrive in a new array to be seen.
  const { downloads } = store;
  // Ties the dialog's accessible name to the heading, with an id unique to this instance.
  const titleId = useId();
  return (
    <ResponsiveDialog open onClose={onClose} ariaLabelledBy={titleId}>
      <div {...stylex.props(styles.panel)}>
        <div {...stylex.props(styles.header)}>
          <Title id={titleId} tagName="h1">
            {DownloadsMessages.title()}
          </Title>
          <Button size="xsmall" disabled={downloads.length === 0} onClick={() => store.clearAll()}>
            {DownloadsMessages.clearAll()}
          </Button>
        </div>
        {downloads.length === 0 ? (
          <NoDownloads />
        ) : (
          <htmlElements.ul style={styles.list}>
            {downloads.map((entry, index) => (
              <DownloadItem
                key={index}
                entry={entry}
                onRemove={() => store.removeDownload(index)}
                onReveal={() => store.markFileNotFound(index)}
              />
            ))}
          </htmlElements.ul>
        )}
      </div>
    </ResponsiveDialog>
  );
});

/**
 * The picture is inlined as a data URL. Its content has to be encoded, since a raw "#" would start
 * the URL's fragment and cut the image short.
 */
function NoDownloads() {
  return (
    <div {...stylex.props(styles.empty)}>
      <img
        src={`data:image/svg+xml,${encodeURIComponent(noDownloads)}`}
        alt={DownloadsMessages.emptyTitle()}
        width={172}
        height={172}
        draggable={false}
      />
      <Title size="small" tagName="h2" alignment="center">
        {DownloadsMessages.emptyTitle()}
      </Title>
      <Text tone="subtle" alignment="center">
        {DownloadsMessages.emptyDescription()}
      </Text>
    </div>
  );
}
