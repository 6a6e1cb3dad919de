// Licences to use media, and their usage counts.

import * as Proto from "#base/proto/proto.ts";

/**
 * Models licences to use media and other resources, from creation through lookup to counting their
 * use. A caller sends MediaLicenseSpec items and gets MediaLicense records back; later lookups
 * select them by filters or by prerequisite. Use is reported as LicenseUsage items that point to a
 * licence, and summaries return counts per resource brand and date span. Lookups are paged: they
 * take a limit, and the continuation from one response goes into the next request. Several enum
 * helpers serve both records and filters, so a changed value reaches both.
 */
export const MediaLicense = Proto.createMessage(() => ({
  id: Proto.requiredString("id", 1),
  media: Proto.requiredString("media", 2),
  resource: Proto.optionalString("resource", 16),
  resourceType: Proto.optionalStringEnum("resourceType", 18, LicensedResourceTypeUtil),
  mediaVersion: Proto.optionalInt32("mediaVersion", 3),
  resourceVersion: Proto.optionalInt32("resourceVersion", 17),
  brand: Proto.requiredString("brand", 4),
  user: Proto.optionalString("user", 14),
  creatingBrand: Proto.optionalString("creatingBrand", 5),
  invoiceItem: Proto.optionalString("invoiceItem", 6),
  document: Proto.optionalString("document", 7),
  createdDate: Proto.requiredInt64("createdDate", 8),
  expiryDate: Proto.optionalInt64("expiryDate", 10),
  type: Proto.requiredStringEnum("type", 11, MediaLicenseTypeUtil),
  usageRestriction: Proto.optionalStringEnum("usageRestriction", 20, LicenseUsageRestrictionUtil),
  status: Proto.requiredStringEnum("status", 12, MediaLicenseStatusUtil),
  mediaBrand: Proto.requiredString("mediaBrand", 13),
  resourceBrand: Proto.optionalString("resourceBrand", 19),
  prerequisite: Proto.optionalStringEnum("prerequisite", 21, LicensePrerequisiteUtil),
}));
export type MediaLicense = Proto.Infer<typeof MediaLicense>;

/**
 * What a caller supplies for a new licence. MediaLicense also requires id, media, createdDate,
 * status and mediaBrand, none of which is here, so they must be filled in when the record is made.
 * The numbers differ too: brand is 7 here and 4 there, so encoded data of one cannot be read as
 * the other.
 */
export const MediaLicenseSpec = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 7),
  creatingUser: Proto.optionalString("creatingUser", 16),
  user: Proto.optionalString("user", 8),
  resource: Proto.optionalString("resource", 11),
  resourceType: Proto.optionalStringEnum("resourceType", 13, LicensedResourceTypeUtil),
  resourceBrand: Proto.optionalString("resourceBrand", 12),
  invoiceItem: Proto.optionalString("invoiceItem", 4),
  type: Proto.requiredStringEnum("type", 5, MediaLicenseTypeUtil),
  usageRestriction: Proto.optionalStringEnum("usageRestriction", 15, LicenseUsageRestrictionUtil),
  document: Proto.optionalString("document", 9),
  prerequisite: Proto.optionalStringEnum("prerequisite", 14, LicensePrerequisiteUtil),
}));
export type MediaLicenseSpec = Proto.Infer<typeof MediaLicenseSpec>;

/**
 * Only the first member has a written value; the rest count up, so EXTENDED is 3. Inserting a
 * member in the middle shifts the later ones, so add new members at the end.
 */
export enum MediaLicenseType {
  ONE_USE = 1,
  ROYALTY_FREE,
  EXTENDED,
}
/**
 * The enum is passed as a value when the module loads, so it must be declared above this line,
 * unlike schemas named inside message functions.
 */
export const MediaLicenseTypeUtil = Proto.createEnumUtil(MediaLicenseType, { jsonNames: true });

export const LicenseUsageRestrictionUtil = Proto.createEnumUtil(3, { offset: 1 });
export type LicenseUsageRestriction = Proto.Infer<typeof LicenseUsageRestrictionUtil>;

export enum LicensedResourceType {
  MEDIA = 1,
  FONT_FAMILY,
  VIDEO,
  AUDIO,
  APP,
}
export const LicensedResourceTypeUtil = Proto.createEnumUtil(LicensedResourceType, { jsonNames: true });

/**
 * The prefixes tie these members to VIDEO and AUDIO in LicensedResourceType. The other resource
 * types have none, so a count for them has no sub type to give.
 */
export enum LicensedResourceSubType {
  VIDEO_VIDEO = 1,
  VIDEO_STICKER,
  AUDIO_MUSIC,
  AUDIO_SFX,
}
export const LicensedResourceSubTypeUtil = Proto.createEnumUtil(LicensedResourceSubType, { jsonNames: true });

export enum MediaLicenseStatus {
  ACTIVATED = 1,
  REVOKED,
}
export const MediaLicenseStatusUtil = Proto.createEnumUtil(MediaLicenseStatus, { jsonNames: true });

export const LicensePrerequisiteUtil = Proto.createEnumUtil(3, { offset: 1 });
export type LicensePrerequisite = Proto.Infer<typeof LicensePrerequisiteUtil>;

export const LicenseUsageTypeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type LicenseUsageType = Proto.Infer<typeof LicenseUsageTypeUtil>;

export const LicenseReadConsistencyUtil = Proto.createEnumUtil(2);
export type LicenseReadConsistency = Proto.Infer<typeof LicenseReadConsistencyUtil>;

export const LicenseSpareKindUtil = Proto.createEnumUtil(1);
export type LicenseSpareKind = Proto.Infer<typeof LicenseSpareKindUtil>;

export const CreateMediaLicensesRequest = Proto.createMessage(() => ({
  specs: Proto.repeatedObject("specs", 3, MediaLicenseSpec),
}));
export type CreateMediaLicensesRequest = Proto.Infer<typeof CreateMediaLicensesRequest>;

export const CreateMediaLicensesResponse = Proto.createMessage(() => ({
  licenses: Proto.repeatedObject("licenses", 1, MediaLicense),
}));
export type CreateMediaLicensesResponse = Proto.Infer<typeof CreateMediaLicensesResponse>;

/**
 * The brand is required even when licences are looked up by their ids. An encoded list cannot tell
 * unset from empty, so an empty types or status list has no separate meaning.
 */
export const FindMediaLicensesRequest = Proto.createMessage(() => ({
  types: Proto.repeatedStringEnum("types", 1, MediaLicenseTypeUtil),
  status: Proto.repeatedStringEnum("status", 2, MediaLicenseStatusUtil),
  brand: Proto.requiredString("brand", 3),
  user: Proto.optionalString("user", 11),
  document: Proto.optionalString("document", 4),
  retrieveDocumentOwnedLicenses: Proto.optionalBoolean("retrieveDocumentOwnedLicenses", 15),
  licenses: Proto.repeatedString("licenses", 5),
  media: Proto.repeatedString("media", 6),
  resources: Proto.repeatedString("resources", 13),
  resourceType: Proto.optionalStringEnum("resourceType", 14, LicensedResourceTypeUtil),
  prerequisites: Proto.repeatedStringEnum("prerequisites", 16, LicensePrerequisiteUtil),
  validAt: Proto.optionalInt64("validAt", 7),
  minCreatedDate: Proto.optionalInt64("minCreatedDate", 17),
  readConsistency: Proto.optionalStringEnum("readConsistency", 18, LicenseReadConsistencyUtil),
  continuation: Proto.optionalString("continuation", 9),
  limit: Proto.requiredInt32("limit", 10, 100),
  excludeSubscriptionBasedLicenses: Proto.optionalBoolean("excludeSubscriptionBasedLicenses", 19),
}));
export type FindMediaLicensesRequest = Proto.Infer<typeof FindMediaLicensesRequest>;

/**
 * Gives each kind of lookup its own case with just the fields it takes, where
 * FindMediaLicensesRequest puts its filters side by side in one message. Number 1 is ids in
 * BY_IDS, document in ONE_DESIGN and brand in MULTI_USE, so the case must be known before a field
 * is read.
 */
export const MediaLicenseQuery = Proto.createOneof("type", () => {
  // Spread into every case, NOOP included, so each query has a limit. The case tags 1 to 4 and 8
  // do not overlap with the shared numbers 5, 6, 7 and 9; keep it so when adding either.
  const common = {
    readConsistency: Proto.optionalStringEnum(5, LicenseReadConsistencyUtil),
    continuation: Proto.optionalString(6),
    limit: Proto.requiredInt32(7, 100),
    excludeSubscriptionBasedLicenses: Proto.optionalBoolean(9),
  };
  return [
    { type: Proto.constantString(1, "BY_IDS"), ...common, ids: Proto.repeatedString(1) },
    {
      type: Proto.constantString(2, "ONE_DESIGN"),
      ...common,
      document: Proto.requiredString(1),
      owningBrand: Proto.optionalString(2),
      resources: Proto.repeatedString(3),
    },
    {
      type: Proto.constantString(3, "MULTI_USE"),
      ...common,
      brand: Proto.requiredString(1),
      types: Proto.repeatedStringEnum(2, MediaLicenseTypeUtil),
      resources: Proto.repeatedString(3),
    },
    {
      type: Proto.constantString(4, "PER_DOCUMENT"),
      ...common,
      document: Proto.requiredString(1),
      retrieveDocumentOwnedLicenses: Proto.requiredBoolean(4, true),
      brand: Proto.requiredString(2),
      resources: Proto.repeatedString(3),
    },
    { type: Proto.constantString(8, "NOOP"), ...common },
  ];
});
export type MediaLicenseQuery = Proto.Infer<typeof MediaLicenseQuery>;

export const FindMediaLicensesResponse = Proto.createMessage(() => ({
  licenses: Proto.repeatedObject("licenses", 1, MediaLicense),
  responseTimestamp: Proto.requiredInt64("responseTimestamp", 2),
  continuation: Proto.optionalString("continuation", 3),
}));
export type FindMediaLicensesResponse = Proto.Infer<typeof FindMediaLicensesResponse>;

export const LicenseUsage = Proto.createMessage(() => ({
  license: Proto.requiredString(1),
  brand: Proto.requiredString(2),
  user: Proto.requiredString(3),
  usageType: Proto.requiredStringEnum(4, LicenseUsageTypeUtil),
  document: Proto.optionalString(5),
}));
export type LicenseUsage = Proto.Infer<typeof LicenseUsage>;

/**
 * Repeats LicenseUsage with the same numbers 1 to 5 and adds createdDate as 6. The two are
 * separate schemas, so a field added to one has to be added to the other by hand.
 */
export const LicenseUsageRecord = Proto.createMessage(() => ({
  license: Proto.requiredString(1),
  brand: Proto.requiredString(2),
  user: Proto.requiredString(3),
  usageType: Proto.requiredStringEnum(4, LicenseUsageTypeUtil),
  document: Proto.optionalString(5),
  createdDate: Proto.requiredInt64(6),
}));
export type LicenseUsageRecord = Proto.Infer<typeof LicenseUsageRecord>;

/**
 * The key sits on the request and not on a single usage, so it covers the whole list: a retry
 * should send the same list with the same key.
 */
export const RecordLicenseUsagesRequest = Proto.createMessage(() => ({
  licenseUsages: Proto.repeatedObject(1, LicenseUsage),
  idempotencyKey: Proto.optionalString(2),
}));
export type RecordLicenseUsagesRequest = Proto.Infer<typeof RecordLicenseUsagesRequest>;

/**
 * Empty, so it says nothing about single usages; a caller learns only that the call came back.
 */
export const RecordLicenseUsagesResponse = Proto.createMessage(() => ({}));
export type RecordLicenseUsagesResponse = Proto.Infer<typeof RecordLicenseUsagesResponse>;

export const UsageRollupPeriodUtil = Proto.createEnumUtil(2, { offset: 1 });
export type UsageRollupPeriod = Proto.Infer<typeof UsageRollupPeriodUtil>;

export const GetLicenseUsageSummariesRequest = Proto.createMessage(() => ({
  minDate: Proto.requiredInt64(1),
  maxDate: Proto.requiredInt64(2),
  rollupPeriod: Proto.requiredStringEnum(3, UsageRollupPeriodUtil),
  prerequisite: Proto.optionalStringEnum(4, LicensePrerequisiteUtil),
  usageType: Proto.repeatedStringEnum(5, LicenseUsageTypeUtil),
  continuation: Proto.optionalString(6),
  limit: Proto.requiredInt32(7, 100),
}));
export type GetLicenseUsageSummariesRequest = Proto.Infer<typeof GetLicenseUsageSummariesRequest>;

export const GetLicenseUsageSummariesResponse = Proto.createMessage(() => ({
  summaries: Proto.repeatedObject(1, LicenseUsageSummary),
  continuation: Proto.optionalString(2),
}));
export type GetLicenseUsageSummariesResponse = Proto.Infer<typeof GetLicenseUsageSummariesResponse>;

/**
 * These two dates bound a single summary, while minDate and maxDate in the request bound the whole
 * search, so one response can hold several spans for the same brand.
 */
export const LicenseUsageSummary = Proto.createMessage(() => ({
  resourceBrand: Proto.requiredString(1),
  dateFrom: Proto.requiredInt64(2),
  dateTo: Proto.requiredInt64(3),
  usages: Proto.repeatedObject(4, LicenseUsageCount),
}));
export type LicenseUsageSummary = Proto.Infer<typeof LicenseUsageSummary>;

/**
 * Counts one combination of usage, resource and licence type, so a broader total is a sum over
 * entries. If VIDEO_VIDEO has 3 and VIDEO_STICKER has 2, with the rest alike, those entries give 5
 * for VIDEO.
 */
export const LicenseUsageCount = Proto.createMessage(() => ({
  usageType: Proto.requiredStringEnum(1, LicenseUsageTypeUtil),
  resourceType: Proto.requiredStringEnum(2, LicensedResourceTypeUtil),
  resourceSubType: Proto.optionalStringEnum(5, LicensedResourceSubTypeUtil),
  type: Proto.requiredStringEnum(3, MediaLicenseTypeUtil),
  usageCount: Proto.requiredInt64(4),
}));
export type LicenseUsageCount = Proto.Infer<typeof LicenseUsageCount>;

/**
 * The prerequisite is required here but optional on MediaLicense, so licences without one cannot
 * be asked for through this request.
 */
export const FindLicensesByPrerequisiteRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  prerequisite: Proto.requiredStringEnum(2, LicensePrerequisiteUtil),
  limit: Proto.requiredInt32(3, 100),
  continuation: Proto.optionalString(4),
}));
export type FindLicensesByPrerequisiteRequest = Proto.Infer<typeof FindLicensesByPrerequisiteRequest>;

export const FindLicensesByPrerequisiteResponse = Proto.createMessage(() => ({
  licenses: Proto.repeatedObject(1, MediaLicense),
  continuation: Proto.optionalString(2),
}));
export type FindLicensesByPrerequisiteResponse = Proto.Infer<typeof FindLicensesByPrerequisiteResponse>;
