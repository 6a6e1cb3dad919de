import { Image, type ImageProps } from "../image/image.tsx";
import { ImagePlaceholder, type ImagePlaceholderProps } from "../image/image_stand_ins.tsx";
import { type FrameProps, ThumbnailFrame } from "./thumbnail_frame.tsx";

export interface ThumbnailImageProps extends FrameProps, Omit<ImageProps, "objectFit"> {}

/** A picture that covers its frame. It only decorates, unless it has an `alt`. */
export function ThumbnailImage({
  width,
  height,
  aspectRatio,
  border,
  borderRadius,
  alt = "",
  ...image
}: ThumbnailImageProps) {
  return (
    <ThumbnailFrame {...{ width, height, aspectRatio, border, borderRadius }}>
      <Image {...image} alt={alt} objectFit="cover" />
    </ThumbnailFrame>
  );
}

/** A frame whose picture is not known yet. */
export function SkeletonThumbnail({
  src,
  index,
  shape,
  disableAnimation,
  border = "none",
  borderRadius = "none",
  ...size
}: FrameProps & ImagePlaceholderProps) {
  return (
    <ThumbnailFrame {...size} border={border} borderRadius={borderRadius}>
      <ImagePlaceholder {...{ src, index, shape, disableAnimation }} />
    </ThumbnailFrame>
  );
}
