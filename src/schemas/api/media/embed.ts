// Content of another site that is shown inside a design.

import * as Proto from "#base/proto/proto.ts";

/**
 * Holds what is known about one piece of embedded content from another site. Only contentUrl and
 * resolutionFailed are required, so a failed lookup can be recorded with just those two, and a
 * reader must expect the other fields to be absent.
 */
export const EmbedRecord = Proto.createMessage(() => ({
  contentUrl: Proto.requiredString(1),
  resolutionFailed: Proto.requiredBoolean(17),
  contentProvider: Proto.optionalString(2),
  timestamp: Proto.optionalInt64(4),
  html: Proto.optionalString(5),
  width: Proto.optionalInt32(6),
  height: Proto.optionalInt32(7),
  title: Proto.optionalString(8),
  authorName: Proto.optionalString(9),
  authorUrl: Proto.optionalString(10),
  providerName: Proto.optionalString(11),
  providerUrl: Proto.optionalString(12),
  cacheAge: Proto.optionalInt64(13),
  thumbnailUrl: Proto.optionalString(14),
  thumbnailWidth: Proto.optionalInt32(15),
  thumbnailHeight: Proto.optionalInt32(16),
  faviconUrl: Proto.optionalString(18),
}));
export type EmbedRecord = Proto.Infer<typeof EmbedRecord>;
