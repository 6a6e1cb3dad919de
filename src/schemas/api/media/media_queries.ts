// Calls that read and find media items.

import * as Proto from "#base/proto/proto.ts";
import { AnnotationSelector } from "../document/annotation.ts";
import { MediaLicenseTypeUtil } from "./license.ts";
import { MediaLicensingUtil, MediaQualityUtil, MediaRef } from "./media_files.ts";
import {
  ExternalMediaProviderUtil,
  MediaDeletionStatusUtil,
  MediaExtensionRef,
  MediaRecord,
  MediaTypeUtil,
} from "./media_record.ts";

/**
 * The members are numbered 1 to 16 in the order written, and the list in MediaProjectionUtil
 * depends on that order. Add new members at the end, with a matching entry there.
 */
export enum MediaProjection {
  A = 1,
  I,
  C,
  D,
  B,
  H,
  E,
  F,
  M,
  G,
  K,
  Z,
  X,
  S,
  T,
  N,
}
/**
 * Sixteen numbers are paired by position with the sixteen members, and hardly any agree with the
 * TypeScript value: A is 1 but has number 13, F is 8 but has number 1, and N is 16 but has number
 * 18. Inserting or moving a member without its entry shifts the numbers of those after it. Numbers
 * 3 and 7 do not appear in the list.
 */
export const MediaProjectionUtil = Proto.createEnumUtil(MediaProjection, {
  numbers: [13, 12, 4, 9, 15, 16, 11, 1, 5, 14, 2, 17, 10, 6, 8, 18],
  jsonNames: true,
});

/**
 * The two unnamed members take numbers 0 and 1, so numbering starts at zero here, whereas the
 * format preference below passes no list of its own.
 */
export const MediaMintUrlVisibilityUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type MediaMintUrlVisibility = Proto.Infer<typeof MediaMintUrlVisibilityUtil>;

export const MediaMintUrlFormatPreferenceUtil = Proto.createEnumUtil(3);
export type MediaMintUrlFormatPreference = Proto.Infer<typeof MediaMintUrlFormatPreferenceUtil>;

/**
 * GetMediaRequest holds this as an optional field, so a reader can see STRONG, EVENTUAL or no
 * stated preference. The batch and find requests have no such field.
 */
export enum MediaReadConsistency {
  STRONG = 1,
  EVENTUAL,
}
export const MediaReadConsistencyUtil = Proto.createEnumUtil(MediaReadConsistency, { jsonNames: true });

/**
 * A caller supplies either the brand and user, with an optional document, or a list of license
 * types already worked out per media item. The two cannot be combined. Field 1 is the brand string
 * in the first case and the summary list in the second, so the case has to be known first. All
 * three read requests accept this context.
 */
export const MediaLicenseContext = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BRAND_USER_CONTEXT"),
    brand: Proto.requiredString(1),
    user: Proto.requiredString(2),
    document: Proto.optionalString(3),
  },
  {
    type: Proto.constantString(2, "SUMMARISED_CONTEXT"),
    licenseSummaries: Proto.repeatedObject(1, MediaLicenseSummary),
  },
]);
export type MediaLicenseContext = Proto.Infer<typeof MediaLicenseContext>;

/**
 * Each summary ties one media id to one license type. The enclosing list does not rule out two
 * entries for the same media, so a reader that builds a lookup from it has to decide which one
 * wins.
 */
export const MediaLicenseSummary = Proto.createMessage(() => ({
  media: Proto.requiredString(1),
  licenseType: Proto.requiredStringEnum(2, MediaLicenseTypeUtil),
}));
export type MediaLicenseSummary = Proto.Infer<typeof MediaLicenseSummary>;

/**
 * This reads one item by id, with switches for how much comes back and which URLs or tokens are
 * minted. projection and mintUrls are lists, so several values can be asked for at once. Required
 * booleans such as staging and mintDownloadUrls must be stated, while imported, approved and
 * bundleVersion may be left out. The numbers do not follow declaration order: extension is second
 * but has number 23.
 */
export const GetMediaRequest = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  extension: Proto.optionalString("extension", 23),
  bundleVersion: Proto.optionalInt32("bundleVersion", 4),
  imported: Proto.optionalBoolean("imported", 5),
  approved: Proto.optionalBoolean("approved", 6),
  staging: Proto.requiredBoolean("staging", 7),
  projection: Proto.repeatedStringEnum("projection", 8, MediaProjectionUtil),
  mintUrls: Proto.repeatedStringEnum("mintUrls", 9, MediaQualityUtil),
  mintUrlVisibility: Proto.optionalStringEnum("mintUrlVisibility", 18, MediaMintUrlVisibilityUtil),
  mintDownloadUrls: Proto.requiredBoolean("mintDownloadUrls", 17),
  includeImportFileUrl: Proto.requiredBoolean("includeImportFileUrl", 10),
  consistency: Proto.optionalStringEnum("consistency", 12, MediaReadConsistencyUtil),
  metadataLocales: Proto.repeatedString("metadataLocales", 13),
  accessToken: Proto.optionalString("accessToken", 14),
  anonToken: Proto.optionalString("anonToken", 19),
  mintAccessToken: Proto.requiredBoolean("mintAccessToken", 15),
  licenseContext: Proto.optionalObject("licenseContext", 16, MediaLicenseContext),
  includeRetained: Proto.requiredBoolean("includeRetained", 20),
  conceptTagsVariant: Proto.optionalString("conceptTagsVariant", 21),
  annotationSelectors: Proto.repeatedObject("annotationSelectors", 22, AnnotationSelector),
  bypassAiWatermark: Proto.optionalBoolean("bypassAiWatermark", 24),
  enableRendererAccess: Proto.optionalBoolean("enableRendererAccess", 25),
  mintUrlFormatPreference: Proto.optionalStringEnum(
    "mintUrlFormatPreference",
    26,
    MediaMintUrlFormatPreferenceUtil,
  ),
  includeAllLocales: Proto.optionalBoolean("includeAllLocales", 27),
}));
export type GetMediaRequest = Proto.Infer<typeof GetMediaRequest>;

/**
 * media is required, so this response cannot express a missing item.
 * GetMediaWithDeletionStatusResponse makes it optional for that purpose.
 */
export const GetMediaResponse = Proto.createMessage(() => ({
  media: Proto.requiredObject("media", 1, MediaRecord),
}));
export type GetMediaResponse = Proto.Infer<typeof GetMediaResponse>;

export const GetMediaWithDeletionStatusRequest = Proto.createMessage(() => ({
  mediaId: Proto.requiredString(1),
  staging: Proto.requiredBoolean(2),
}));
export type GetMediaWithDeletionStatusRequest = Proto.Infer<typeof GetMediaWithDeletionStatusRequest>;

/**
 * All three fields are optional and independent, so a deletion status can come back without a
 * record, and a record without a status. Check each one separately, the timestamp included.
 */
export const GetMediaWithDeletionStatusResponse = Proto.createMessage(() => ({
  media: Proto.optionalObject(1, MediaRecord),
  deletionStatus: Proto.optionalStringEnum(2, MediaDeletionStatusUtil),
  deletionTimestamp: Proto.optionalInt64(3),
}));
export type GetMediaWithDeletionStatusResponse = Proto.Infer<typeof GetMediaWithDeletionStatusResponse>;

/**
 * A batch is addressed either by plain ids, with optional filters shared by the whole list, or by
 * MediaRef objects without those filters. constantString takes the value twice here, before and
 * after the case number, and both copies must agree. staging is optional in the IDS case, although
 * GetMediaRequest requires it.
 */
export const GetMediaBatchMode = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "IDS", 1, "IDS"),
    ids: Proto.repeatedString("ids", 1),
    imported: Proto.optionalBoolean("imported", 2),
    approved: Proto.optionalBoolean("approved", 3),
    staging: Proto.optionalBoolean("staging", 4),
  },
  { type: Proto.constantString("type", "REFS", 2, "REFS"), refs: Proto.repeatedObject("refs", 1, MediaRef) },
]);
export type GetMediaBatchMode = Proto.Infer<typeof GetMediaBatchMode>;

/**
 * Many options mirror GetMediaRequest, but names, shapes and numbers differ: mintUrls is 3 here
 * and 9 there, metadataLocale is a single string instead of a list, and accessTokens is a list
 * instead of one token. ignoreForbidden and ignoreNotFound are separate required flags, so a
 * caller has to choose for each kind of problem. Copy options across by name, not by number.
 */
export const GetMediaBatchRequest = Proto.createMessage(() => ({
  mode: Proto.requiredObject("mode", 1, GetMediaBatchMode),
  projection: Proto.repeatedStringEnum("projection", 2, MediaProjectionUtil),
  mintUrls: Proto.repeatedStringEnum("mintUrls", 3, MediaQualityUtil),
  mintUrlVisibility: Proto.optionalStringEnum("mintUrlVisibility", 11, MediaMintUrlVisibilityUtil),
  mintDownloadUrls: Proto.requiredBoolean("mintDownloadUrls", 20),
  includeImportFileUrl: Proto.requiredBoolean("includeImportFileUrl", 21),
  documentId: Proto.optionalString("documentId", 4),
  ignoreForbidden: Proto.requiredBoolean("ignoreForbidden", 5),
  ignoreNotFound: Proto.requiredBoolean("ignoreNotFound", 16),
  metadataLocale: Proto.optionalString("metadataLocale", 6),
  accessTokens: Proto.repeatedString("accessTokens", 8),
  mintAccessTokens: Proto.requiredBoolean("mintAccessTokens", 9),
  extensions: Proto.repeatedObject("extensions", 17, MediaExtensionRef),
  licenseContext: Proto.optionalObject("licenseContext", 10, MediaLicenseContext),
  pendingHighRes: Proto.optionalBoolean("pendingHighRes", 13),
  includeRetained: Proto.requiredBoolean("includeRetained", 14),
  annotationSelectors: Proto.repeatedObject("annotationSelectors", 15, AnnotationSelector),
  conceptTagsVariant: Proto.optionalString("conceptTagsVariant", 18),
  enableRendererAccess: Proto.optionalBoolean("enableRendererAccess", 19),
  includeAllLocales: Proto.optionalBoolean("includeAllLocales", 22),
}));
export type GetMediaBatchRequest = Proto.Infer<typeof GetMediaBatchRequest>;

/**
 * The response is a bare list with no per-item status, so a requested item that is absent comes
 * without an explanation. Match results to the request by the records themselves, not by position.
 */
export const GetMediaBatchResponse = Proto.createMessage(() => ({
  media: Proto.repeatedObject("media", 1, MediaRecord),
}));
export type GetMediaBatchResponse = Proto.Infer<typeof GetMediaBatchResponse>;

/**
 * Exactly one search mode applies per request, and each has its own filters. restricted is
 * optional for IDS and MEDIA_REFS, required for BRAND and EXTERNAL_PROVIDER, and missing from the
 * others. The same name also has different numbers: staging is 5 for IDS, 4 for BRAND, 8 for
 * EXTERNAL_PROVIDER and 2 for LIBRARY. Ordering and the before and after bounds exist only for
 * BRAND, so a caller cannot ask for them elsewhere. user is required for EXTERNAL_PROVIDER but
 * optional for BRAND.
 */
export const FindMediaMode = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "IDS", 1, "IDS"),
    ids: Proto.repeatedString("ids", 1),
    brand: Proto.optionalString("brand", 2),
    user: Proto.optionalString("user", 3),
    restricted: Proto.optionalBoolean("restricted", 4),
    staging: Proto.requiredBoolean("staging", 5),
    licensing: Proto.repeatedStringEnum("licensing", 6, MediaLicensingUtil),
    listed: Proto.optionalBoolean("listed", 7),
  },
  {
    type: Proto.constantString("type", "MEDIA_REFS", 2, "MEDIA_REFS"),
    mediaRefs: Proto.repeatedObject("mediaRefs", 1, MediaRef),
    restricted: Proto.optionalBoolean("restricted", 2),
    licensing: Proto.repeatedStringEnum("licensing", 3, MediaLicensingUtil),
    listed: Proto.optionalBoolean("listed", 4),
    anonToken: Proto.optionalString("anonToken", 5),
  },
  {
    type: Proto.constantString("type", "FILENAME", 4, "FILENAME"),
    filename: Proto.requiredString("filename", 1),
    brand: Proto.requiredString("brand", 2),
  },
  {
    type: Proto.constantString("type", "BRAND", 5, "BRAND"),
    brand: Proto.requiredString("brand", 1),
    user: Proto.optionalString("user", 2),
    restricted: Proto.requiredBoolean("restricted", 3),
    staging: Proto.requiredBoolean("staging", 4),
    listed: Proto.optionalBoolean("listed", 5),
    orderBy: Proto.optionalStringEnum("orderBy", 6, MediaOrderByUtil),
    before: Proto.optionalInt64("before", 7),
    after: Proto.optionalInt64("after", 8),
    includeSoftDeleted: Proto.optionalBoolean("includeSoftDeleted", 16),
  },
  {
    type: Proto.constantString("type", "EXTERNAL_PROVIDER", 7, "EXTERNAL_PROVIDER"),
    externalProvider: Proto.requiredStringEnum("externalProvider", 1, ExternalMediaProviderUtil),
    externalProviderGroupId: Proto.optionalString("externalProviderGroupId", 7),
    externalId: Proto.optionalString("externalId", 5),
    brand: Proto.requiredString("brand", 2),
    user: Proto.requiredString("user", 3),
    restricted: Proto.requiredBoolean("restricted", 4),
    listed: Proto.optionalBoolean("listed", 6),
    staging: Proto.requiredBoolean("staging", 8),
  },
  {
    type: Proto.constantString("type", "IMPORT_KEY", 8, "IMPORT_KEY"),
    importBucket: Proto.requiredString("importBucket", 1),
    importKey: Proto.requiredString("importKey", 2),
  },
  {
    type: Proto.constantString("type", "LIBRARY", 9, "LIBRARY"),
    mediaType: Proto.requiredStringEnum("mediaType", 1, MediaTypeUtil),
    staging: Proto.requiredBoolean("staging", 2),
  },
  {
    type: Proto.constantString("type", "LIBRARY_EXTERNAL_PROVIDER", 10, "LIBRARY_EXTERNAL_PROVIDER"),
    externalProvider: Proto.requiredStringEnum("externalProvider", 1, ExternalMediaProviderUtil),
    externalId: Proto.requiredString("externalId", 2),
    staging: Proto.requiredBoolean("staging", 8),
  },
]);
export type FindMediaMode = Proto.Infer<typeof FindMediaMode>;

export enum MediaOrderBy {
  C = 1,
  U,
}
/**
 * MediaOrderByUtil is built as the module loads, so the enum must stay above it. FindMediaMode can
 * still refer to the util from further up, because its callback runs later.
 */
export const MediaOrderByUtil = Proto.createEnumUtil(MediaOrderBy, { jsonNames: true });

/**
 * Wrapping the list in a message lets FindMediaOptions leave the filter out altogether, which a
 * bare repeated field could not distinguish from an empty list.
 */
export const MediaTypeFilter = Proto.createMessage(() => ({
  types: Proto.repeatedStringEnum("types", 1, MediaTypeUtil),
}));
export type MediaTypeFilter = Proto.Infer<typeof MediaTypeFilter>;

/**
 * The options object is optional in FindMediaRequest, but once it is present, deactivated must be
 * set, even if only the types or the locale matter to the caller.
 */
export const FindMediaOptions = Proto.createMessage(() => ({
  types: Proto.optionalObject("types", 1, MediaTypeFilter),
  deactivated: Proto.requiredBoolean("deactivated", 2),
  locale: Proto.optionalString("locale", 3),
}));
export type FindMediaOptions = Proto.Infer<typeof FindMediaOptions>;

/**
 * limit is required, so a caller always states a page size. The repeated field is named
 * annotationSelector here but annotationSelectors in the get and batch requests, so shared
 * request-building code has to treat it separately. mintDownloadUrls and includeImportFileUrl,
 * which the other two requests require, have no counterpart here.
 */
export const FindMediaRequest = Proto.createMessage(() => ({
  mode: Proto.requiredObject("mode", 1, FindMediaMode),
  projection: Proto.repeatedStringEnum("projection", 2, MediaProjectionUtil),
  mintUrls: Proto.repeatedStringEnum("mintUrls", 3, MediaQualityUtil),
  mintUrlVisibility: Proto.optionalStringEnum("mintUrlVisibility", 11, MediaMintUrlVisibilityUtil),
  options: Proto.optionalObject("options", 4, FindMediaOptions),
  limit: Proto.requiredInt32("limit", 5),
  continuation: Proto.optionalString("continuation", 6),
  metadataLocale: Proto.optionalString("metadataLocale", 7),
  accessTokens: Proto.repeatedString("accessTokens", 8),
  mintAccessTokens: Proto.requiredBoolean("mintAccessTokens", 9),
  extensions: Proto.repeatedObject("extensions", 15, MediaExtensionRef),
  licenseContext: Proto.optionalObject("licenseContext", 10, MediaLicenseContext),
  includeRetained: Proto.requiredBoolean("includeRetained", 12),
  conceptTagsVariant: Proto.optionalString("conceptTagsVariant", 13),
  annotationSelector: Proto.repeatedObject("annotationSelector", 14, AnnotationSelector),
  enableRendererAccess: Proto.optionalBoolean("enableRendererAccess", 16),
  includeAllLocales: Proto.optionalBoolean("includeAllLocales", 17),
}));
export type FindMediaRequest = Proto.Infer<typeof FindMediaRequest>;

/**
 * continuation has the same type as the request field of that name, so it can be passed back
 * unchanged to carry on a search. Keep the mode and options the same when doing so. It is
 * optional, and without it there is no position to resume from.
 */
export const FindMediaResponse = Proto.createMessage(() => ({
  continuation: Proto.optionalString("continuation", 1),
  media: Proto.repeatedObject("media", 2, MediaRecord),
}));
export type FindMediaResponse = Proto.Infer<typeof FindMediaResponse>;

/**
 * The design ids are always scoped to a brand, which is required, and no user can be given.
 * restricted and listed may be left open, but staging has to be stated.
 */
export const DesignIdsMediaQuery = Proto.createMessage(() => ({
  designIds: Proto.repeatedString("designIds", 1),
  brand: Proto.requiredString("brand", 2),
  restricted: Proto.optionalBoolean("restricted", 3),
  staging: Proto.requiredBoolean("staging", 4),
  listed: Proto.optionalBoolean("listed", 5),
}));
export type DesignIdsMediaQuery = Proto.Infer<typeof DesignIdsMediaQuery>;

/**
 * Only set is required. brand and user are both optional, unlike in DesignIdsMediaQuery, where the
 * brand must be present.
 */
export const MediaSetQuery = Proto.createMessage(() => ({
  set: Proto.requiredString("set", 1),
  brand: Proto.optionalString("brand", 2),
  user: Proto.optionalString("user", 3),
}));
export type MediaSetQuery = Proto.Infer<typeof MediaSetQuery>;
