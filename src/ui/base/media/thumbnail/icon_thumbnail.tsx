/*
 * Draws an icon where a thumbnail would otherwise hold a picture. The frame takes the size, border
 * and radius; the box inside it centres the icon on a background, and keeps square corners so that
 * the frame alone decides the rounding.
 */
import type { Icon, IconProps } from "#ui/base/icons/create_icon.tsx";
import { ThumbnailBox, type ThumbnailBoxProps } from "./thumbnail_box.tsx";
import { type FrameProps, ThumbnailFrame } from "./thumbnail_frame.tsx";

export interface IconThumbnailProps
  extends FrameProps,
    Pick<IconProps, "tone" | "size">,
    Pick<ThumbnailBoxProps, "background" | "padding"> {
  icon: Icon;
}

/** A tile with an icon, in the place of a picture. */
export function IconThumbnail({
  icon: Icon,
  tone = "subtle",
  size = "medium",
  background,
  padding = "none",
  ...frame
}: IconThumbnailProps) {
  // The box is inside the frame here, so the frame fits itself to a box further out, if there is
  // one, and not to this one.
  return (
    <ThumbnailFrame {...frame}>
      <ThumbnailBox background={background} padding={padding} borderRadius="none">
        <Icon tone={tone} size={size} />
      </ThumbnailBox>
    </ThumbnailFrame>
  );
}
