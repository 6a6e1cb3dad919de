import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import {
  type DesignSpec,
  ICON_THUMBNAIL_STYLE,
  type ThumbnailStyle,
} from "#schemas/api/design_spec/design_spec.ts";

/** The thumbnails to ask the service for. Under a flag, rows show a small one in place of their icon. */
export function wantedThumbnailStyles(): ThumbnailStyle[] {
  return readFeatureFlag("53e62387", false) ? [ICON_THUMBNAIL_STYLE] : [];
}

export function iconThumbnailUrl({ thumbnails }: DesignSpec): string | undefined {
  const wanted = wantedThumbnailStyles();
  return thumbnails.find(({ style }) => wanted.includes(style))?.thumbnail.url;
}
