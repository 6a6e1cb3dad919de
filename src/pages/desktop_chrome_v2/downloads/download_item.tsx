/*
 * Renders one download as a list row: a thumbnail with a remove button over it, a title line, and
 * a status line. The row holds no state; what it shows follows from the entry, and clicks go out
 * through the two callbacks. The entry's state is consulted twice, once for the text beside the
 * title and once in DownloadStatus for what stands below it, so a new state has to be considered
 * in both places.
 */
import * as stylex from "@stylexjs/stylex";
import { Button } from "#ui/base/button/button.tsx";
import { ProgressBar } from "#ui/base/feedback/progress_bar/progress_bar.tsx";
import { CloseIcon } from "#ui/base/icons/icons.ts";
import { TextLinkButton } from "#ui/base/link/link.tsx";
import { ImageElement } from "#ui/base/media/image/image_element.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import { formatRelativeTimeLong } from "#ui/base/typography/date_time/relative_time.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { getDownloadFileTypeLabel } from "./download_file_type.ts";
import type { DownloadEntry } from "./downloads_store.ts";
import { DownloadsMessages } from "./messages.ts";

/**
 * The remove overlay is placed against the thumbnail, which is why the thumbnail is positioned. It
 * is hidden by opacity alone, so its button can still take keyboard focus, and :focus-within then
 * shows it. The minmax(0, 1fr) columns may shrink below their content's width, without which a
 * long title would widen the row instead of being clamped.
 */
const styles = stylex.create({
  item: {
    display: "grid",
    gridTemplateColumns: "54px minmax(0, 1fr)",
    alignItems: "center",
    gap: space.u1_5,
    paddingBlock: space.u2,
    borderTopWidth: { default: 1, ":first-child": 0 },
    borderTopStyle: "solid",
    borderTopColor: color.borderUi,
  },
  thumbnail: {
    position: "relative",
    height: 54,
    overflow: "clip",
    borderRadius: radius.elementStandard,
    backgroundColor: color.neutralSubtle,
  },

  remove: {
    position: "absolute",
    inset: 0,
    display: "grid",
    placeItems: "center",
    opacity: { default: 0, ":hover": 1, ":focus-within": 1 },
  },
  details: { display: "grid", gap: space.u1 },
  titleLine: {
    display: "grid",
    gridTemplateColumns: "minmax(0, 1fr) max-content",
    alignItems: "baseline",
    gap: space.u1,
  },
});

interface DownloadItemProps {
  entry: DownloadEntry;
  onRemove(): void;
  onReveal(): void;
}

/**
 * A missing or empty title drops the dash along with it, leaving the file type alone. The
 * completion time is ignored while the download is in progress; in the other two states it is
 * compared with the clock at render time, so the relative text moves on when the row renders
 * again.
 */
export function DownloadItem({ entry, onRemove, onReveal }: DownloadItemProps) {
  const { completedAt, design, state, thumbnailUrl } = entry;
  return (
    <li {...stylex.props(styles.item)}>
      <div {...stylex.props(styles.thumbnail)}>
        {thumbnailUrl && <ImageElement src={thumbnailUrl} alt="" objectFit="contain" />}
        <div {...stylex.props(styles.remove)}>
          <Button
            variant="contrast"
            icon={CloseIcon}
            iconSize="small"
            ariaLabel={DownloadsMessages.remove()}
            onClick={onRemove}
          />
        </div>
      </div>
      <div {...stylex.props(styles.details)}>
        <div {...stylex.props(styles.titleLine)}>
          <Text lineClamp={1}>
            <strong>{getDownloadFileTypeLabel(design?.fileType)}</strong>
            {design?.title && ` - ${design.title}`}
          </Text>
          <Text size="small" tone="subtlest">
            {state === "IN_PROGRESS"
              ? DownloadsMessages.downloading()
              : formatRelativeTimeLong(completedAt, new Date())}
          </Text>
        </div>
        <DownloadStatus entry={entry} onReveal={onReveal} />
      </div>
    </li>
  );
}

/**
 * Has one case for each of the three states and no default, so a fourth state needs its own case
 * here. Only a completed entry offers the reveal link.
 */
function DownloadStatus({ entry, onReveal }: Omit<DownloadItemProps, "onRemove">) {
  switch (entry.state) {
    case "IN_PROGRESS":
      return (
        <ProgressBar value={entry.progress} thickness="1u" ariaLabel={DownloadsMessages.downloading()} />
      );
    case "COMPLETED":
      return (
        <Text size="small">
          <TextLinkButton onClick={onReveal}>{DownloadsMessages.showInFinder()}</TextLinkButton>
        </Text>
      );
    case "FILE_NOT_FOUND":
      return (
        <Text size="small" tone="subtlest">
          {DownloadsMessages.fileNotFound()}
        </Text>
      );
  }
}
