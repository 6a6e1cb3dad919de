// A type of design that users can start from, such as a poster.

import * as Proto from "#base/proto/proto.ts";
import { DimensionUnit } from "../document/page_dimensions.ts";

const BOTH_KEYS = { dualDeserializationConfig: 0 } as const;

/** The design-spec service spells its units out. */
export const NamedDimensionUnitUtil = Proto.createEnumUtil(DimensionUnit, { jsonNames: true });

/** Sides of -1 are unbounded, and sides of 0 follow the content. */
export const DesignDimensions = Proto.createMessage(() => ({
  width: Proto.requiredDouble("width", 1),
  minWidth: Proto.optionalDouble("minWidth", 4),
  maxWidth: Proto.optionalDouble("maxWidth", 5),
  height: Proto.requiredDouble("height", 2),
  minHeight: Proto.optionalDouble("minHeight", 6),
  maxHeight: Proto.optionalDouble("maxHeight", 7),
  units: Proto.requiredStringEnum("units", 3, NamedDimensionUnitUtil),
}));
export type DesignDimensions = Proto.Infer<typeof DesignDimensions>;

export type ThumbnailStyle = number;
export const ThumbnailStyleUtil = Proto.createEnumUtil(8, { unproducible: [6, 7] });
/** The small square picture that can stand in an icon's place. */
export const ICON_THUMBNAIL_STYLE: ThumbnailStyle = 8;

export const DesignSpecThumbnail = Proto.createMessage(
  () => ({
    url: Proto.requiredString("url", 1),
    width: Proto.requiredInt32("width", 2),
    height: Proto.requiredInt32("height", 3),
    videoUrl: Proto.optionalString("videoUrl", 4),
  }),
  BOTH_KEYS,
);
export type DesignSpecThumbnail = Proto.Infer<typeof DesignSpecThumbnail>;

export const StyledThumbnail = Proto.createMessage(() => ({
  style: Proto.requiredStringEnum(1, ThumbnailStyleUtil),
  thumbnail: Proto.requiredObject(2, DesignSpecThumbnail),
}));
export type StyledThumbnail = Proto.Infer<typeof StyledThumbnail>;

/** Nothing here draws these, so their fields are left unread. */
const PlacedFrame = Proto.createMessage(() => ({}));

/** A preview that is composed of several pictures. */
export const ContextualThumbnail = Proto.createMessage(() => ({
  backgroundColor: Proto.requiredString(1),
  backgroundDetail: Proto.optionalString(2),
  images: Proto.repeatedObject(3, DesignSpecThumbnail),
  frames: Proto.repeatedObject(4, PlacedFrame),
}));
export type ContextualThumbnail = Proto.Infer<typeof ContextualThumbnail>;

const KorvaneUtil = Proto.createEnumUtil(11, { unproducible: [11] });

export const DesignSpec = Proto.createMessage(
  () => ({
    token: Proto.requiredString("token", 1),
    displayName: Proto.requiredString("displayName", 2),
    pluralName: Proto.optionalString("pluralName", 9),
    dimensionsLabel: Proto.requiredString("dimensionsLabel", 3),
    iconUrl: Proto.optionalString("iconUrl", 4),
    thumbnail: Proto.optionalObject("thumbnail", 5, DesignSpecThumbnail),
    thumbnails: Proto.repeatedObject("thumbnails", 15, StyledThumbnail),
    contextualThumbnail: Proto.optionalObject("contextualThumbnail", 13, ContextualThumbnail),
    doctype: Proto.requiredString("doctype", 6),
    dimensions: Proto.requiredObject("dimensions", 7, DesignDimensions),
    korvane: Proto.optionalStringEnum("korvane", 14, KorvaneUtil),
    category: Proto.requiredString("category", 8),
    categoryDisplayName: Proto.requiredString("categoryDisplayName", 10),
    categoryPluralName: Proto.optionalString("categoryPluralName", 11),
    /** In milliseconds since the epoch. */
    categoryLaunchDate: Proto.optionalInt64("categoryLaunchDate", 12),
  }),
  BOTH_KEYS,
);
export type DesignSpec = Proto.Infer<typeof DesignSpec>;
