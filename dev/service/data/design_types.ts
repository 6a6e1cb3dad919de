/*
 * Holds the table of design types, from which other code takes a name and a size by key, as in
 * DESIGN_TYPES.presentation. A small helper builds the entries, and "satisfies" checks them
 * against the interface while keeping the exact keys for keyof.
 */
import type { IconName } from "../web/icon_names.ts";

export interface DesignType {
  readonly doctype: string;
  readonly name: string;
  readonly icon: IconName;
  readonly color: string;
  readonly width: number;
  readonly height: number;
  readonly isNew?: boolean;
}

/**
 * Width comes before height, and the compiler can't notice a swap: 1080, 1920 is the upright
 * story, 1920, 1080 the wide video.
 */
const type = (
  doctype: string,
  name: string,
  icon: IconName,
  color: string,
  width: number,
  height: number,
) => ({
  doctype,
  name,
  icon,
  color,
  width,
  height,
});

export const DESIGN_TYPES = {
  presentation: type("TPresent001", "Presentation", "presentation", "#e4502e", 1920, 1080),
  post: type("TSocial0001", "Social post", "heart", "#db2777", 1080, 1080),
  poster: type("TPoster0001", "Poster", "image", "#7c5cf0", 1500, 2000),
  story: type("TStory00001", "Story", "smartphone", "#d97706", 1080, 1920),
  video: type("TVideo00001", "Video", "clapperboard", "#2f7cf0", 1920, 1080),
  card: type("TCard000001", "Card", "mail", "#0d9488", 1500, 1050),
  banner: { ...type("TBanner0001", "Banner", "flag", "#3f9b3a", 1600, 800), isNew: true },
} satisfies Record<string, DesignType>;
