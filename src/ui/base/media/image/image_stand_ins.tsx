import { SkeletonBlock, type SkeletonBlockProps } from "#ui/base/feedback/skeleton/skeleton_block.tsx";
import { WarningIcon } from "#ui/base/icons/icons.ts";
import { IconThumbnail } from "../thumbnail/icon_thumbnail.tsx";

export interface ImagePlaceholderProps extends Partial<Omit<SkeletonBlockProps, "testId">> {
  /** Lets a page without scripts request the picture all the same. */
  src?: string;
}

/** Stands in for a picture while it loads. */
export function ImagePlaceholder({ src, shape = "sharpRectangle", ...skeleton }: ImagePlaceholderProps) {
  return (
    <>
      <SkeletonBlock {...skeleton} shape={shape} />
      {src && (
        <noscript>
          <img src={src} alt="" draggable={false} style={{ opacity: 0 }} />
        </noscript>
      )}
    </>
  );
}

/** Stands in for a picture that could not be loaded. */
export function ImageFallback() {
  return <IconThumbnail icon={WarningIcon} border="none" />;
}
