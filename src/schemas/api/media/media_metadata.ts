// What is known about a media item's content, quality and artist.

import * as Proto from "#base/proto/proto.ts";
import { MediaKeyword } from "./media_record.ts";

/**
 * superKeywords2 holds MediaSuperKeyword objects, which can carry an author and a timestamp, while
 * superKeywords in MediaLocalizedMetadata holds plain strings. The numbers go from 6 to 8, so they
 * do not match the field positions.
 */
export const MediaContentMetadata = Proto.createMessage(() => ({
  title: Proto.optionalString("title", 1),
  description: Proto.optionalString("description", 2),
  keywords: Proto.repeatedObject("keywords", 3, MediaKeyword),
  superKeywords2: Proto.repeatedObject("superKeywords2", 4, MediaSuperKeyword),
  mediaContentType: Proto.optionalStringEnum("mediaContentType", 5, MediaContentTypeUtil),
  tags: Proto.repeatedObject("tags", 6, MediaTagSet),
  intendedAudienceLocale: Proto.optionalObject("intendedAudienceLocale", 8, MediaAudienceLocale),
  faces: Proto.repeatedObject("faces", 9, MediaFace),
  conceptTags: Proto.repeatedObject("conceptTags", 10, MediaConceptTag),
}));
export type MediaContentMetadata = Proto.Infer<typeof MediaContentMetadata>;

export const MediaSuperKeyword = Proto.createMessage(() => ({
  timestamp: Proto.optionalInt64("timestamp", 1),
  author: Proto.optionalString("author", 2),
  keyword: Proto.requiredString("keyword", 3),
}));
export type MediaSuperKeyword = Proto.Infer<typeof MediaSuperKeyword>;

export enum MediaContentType {
  P = 1,
  G,
}
/**
 * The two entries in numbers follow member order: P has number 1 and G has number 6, although G is
 * 2 in TypeScript. Reordering the members without the list would swap their numbers.
 */
export const MediaContentTypeUtil = Proto.createEnumUtil(MediaContentType, {
  numbers: [1, 6],
  jsonNames: true,
});

/**
 * Tags are grouped under the model and version strings that apply to them, so sets from different
 * models can sit side by side in one list without their scores being mixed.
 */
export const MediaTagSet = Proto.createMessage(() => ({
  model: Proto.requiredString("model", 1),
  version: Proto.requiredString("version", 2),
  tags: Proto.repeatedObject("tags", 3, MediaTag),
}));
export type MediaTagSet = Proto.Infer<typeof MediaTagSet>;

export const MediaTag = Proto.createMessage(() => ({
  name: Proto.requiredString("name", 1),
  score: Proto.requiredDouble("score", 2),
  boundingBoxes: Proto.repeatedObject("boundingBoxes", 3, MediaBoundingBox),
}));
export type MediaTag = Proto.Infer<typeof MediaTag>;

/**
 * The box is stored as an origin and a size, so edges must be derived: left 0.2 with width 0.5
 * puts the right edge at 0.7. The schema sets neither a unit nor a range. score is required, so
 * the box of a MediaFace needs one too.
 */
export const MediaBoundingBox = Proto.createMessage(() => ({
  left: Proto.requiredDouble("left", 1),
  top: Proto.requiredDouble("top", 2),
  width: Proto.requiredDouble("width", 3),
  height: Proto.requiredDouble("height", 4),
  score: Proto.requiredDouble("score", 5),
}));
export type MediaBoundingBox = Proto.Infer<typeof MediaBoundingBox>;

export const MediaAudienceLocale = Proto.createMessage(() => ({
  country: Proto.requiredString(1),
  language: Proto.requiredString(2),
}));
export type MediaAudienceLocale = Proto.Infer<typeof MediaAudienceLocale>;

export const MediaFace = Proto.createMessage(() => ({
  faceBoundingBox: Proto.requiredObject(1, MediaBoundingBox),
  ethnicity: Proto.requiredString(2),
  ageGroup: Proto.requiredString(3),
  gender: Proto.requiredString(4),
}));
export type MediaFace = Proto.Infer<typeof MediaFace>;

/**
 * REVIEWER tags have only the common fields, while ML tags must also carry a confidence and a
 * variant. Check type before reading either one.
 */
export const MediaConceptTag = Proto.createOneof("type", () => {
  // The shared fields use 16 and 17, which leaves the low numbers to the cases; ML takes 1 and 2.
  const common = {
    id: Proto.requiredString(16),
    displayKeyword: Proto.optionalString(17),
  };
  return [
    { type: Proto.constantString(1, "REVIEWER"), ...common },
    {
      type: Proto.constantString(2, "ML"),
      ...common,
      confidence: Proto.requiredDouble(1),
      variant: Proto.requiredString(2),
    },
  ];
});
export type MediaConceptTag = Proto.Infer<typeof MediaConceptTag>;

/**
 * featured is an optional int64, not a flag like curated beside it, so test whether it is present
 * instead of treating it as a boolean.
 */
export const MediaQualityMetadata = Proto.createMessage(() => ({
  quality: Proto.optionalInt32("quality", 1),
  curated: Proto.optionalBoolean("curated", 2),
  style: Proto.optionalStringEnum("style", 3, MediaQualityStyleUtil),
  featured: Proto.optionalInt64("featured", 4),
}));
export type MediaQualityMetadata = Proto.Infer<typeof MediaQualityMetadata>;

export enum MediaQualityStyle {
  MODERN = 1,
  STOCK,
}
export const MediaQualityStyleUtil = Proto.createEnumUtil(MediaQualityStyle, { jsonNames: true });

export const MediaArtistMetadata = Proto.createMessage(() => ({
  externalId: Proto.optionalString("externalId", 1),
  displayName: Proto.optionalString("displayName", 2),
  artistUrl: Proto.optionalString("artistUrl", 3),
}));
export type MediaArtistMetadata = Proto.Infer<typeof MediaArtistMetadata>;

/**
 * The locale field passes "en" as an extra argument, which no other string field here does. The
 * remaining fields can all be empty or absent, so an entry may name a locale without holding any
 * text.
 */
export const MediaLocalizedMetadata = Proto.createMessage(() => ({
  locale: Proto.requiredString("locale", 1, "en"),
  title: Proto.optionalString("title", 2),
  description: Proto.optionalString("description", 3),
  keywords: Proto.repeatedString("keywords", 4),
  superKeywords: Proto.repeatedString("superKeywords", 5),
  altText: Proto.optionalString("altText", 6),
}));
export type MediaLocalizedMetadata = Proto.Infer<typeof MediaLocalizedMetadata>;
