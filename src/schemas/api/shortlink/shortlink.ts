// Short links: making, resolving, changing and listing them, their slugs, and a team's quota.

import * as Proto from "#base/proto/proto.ts";

/**
 * No member names are passed here, just numbers, so the meaning of a value has to be taken from
 * the code that sets or tests it. The same util backs the type field of Shortlink,
 * GetShortlinkResponse and ShortlinkDetails, so a change here reaches all three.
 */
export const ShortlinkTypeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ShortlinkType = Proto.Infer<typeof ShortlinkTypeUtil>;

/**
 * Kept apart from the update error codes because the two sets are built with different sizes; a
 * code from one operation must not be read through the other's util.
 */
export const CreateShortlinkErrorCodeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type CreateShortlinkErrorCode = Proto.Infer<typeof CreateShortlinkErrorCodeUtil>;

export const UpdateShortlinkErrorCodeUtil = Proto.createEnumUtil(6, { offset: 1 });
export type UpdateShortlinkErrorCode = Proto.Infer<typeof UpdateShortlinkErrorCodeUtil>;

export const ShortlinkStatusUtil = Proto.createEnumUtil(3, { offset: 1 });
export type ShortlinkStatus = Proto.Infer<typeof ShortlinkStatusUtil>;

/**
 * A reader should test unlimited before touching limit, because limit may be absent while used is
 * still present. With unlimited false, used 40 and limit 100, 60 are left; with unlimited true
 * there may be no limit to subtract from. The schema does not tie the two fields together, so
 * whoever fills the message has to keep them consistent.
 */
export const ShortlinkQuotaInfo = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
  unlimited: Proto.requiredBoolean(2),
  used: Proto.requiredInt64(3),
  limit: Proto.optionalInt64(4),
}));
/**
 * The type shares its name with the schema value. TypeScript keeps types and values in separate
 * namespaces, so one import serves both, and the type follows the schema when a field changes.
 */
export type ShortlinkQuotaInfo = Proto.Infer<typeof ShortlinkQuotaInfo>;

export const Shortlink = Proto.createMessage(() => ({
  shortlinkUrl: Proto.requiredString(1),
  targetUrl: Proto.requiredString(2),
  brandId: Proto.requiredString(3),
  creatingUserId: Proto.requiredString(4),
  type: Proto.requiredStringEnum(5, ShortlinkTypeUtil),
}));
export type Shortlink = Proto.Infer<typeof Shortlink>;

/**
 * The requestType field decides which fields apply. AUTOMATIC can be sent with just a target,
 * while CUSTOM also needs customSlug and documentId. AUTOMATIC is named as the default twice, in
 * constantStringWithDefault and in defaultCase, and the two must stay in step. The documentId
 * field is number 10 in one case and 8 in the other, so the cases cannot share one definition of
 * it.
 */
export const CreateShortlinkRequest = Proto.createOneof(
  "requestType",
  () => {
    // Spread into both cases so that targetUrl keeps number 1 whichever case is chosen.
    const common = { targetUrl: Proto.requiredString(1) };
    return [
      {
        requestType: Proto.constantStringWithDefault(5, "AUTOMATIC"),
        ...common,
        documentId: Proto.optionalString(10),
      },
      {
        requestType: Proto.constantString(6, "CUSTOM"),
        ...common,
        customSlug: Proto.requiredString(7),
        documentId: Proto.requiredString(8),
        documentExtension: Proto.optionalString(9),
      },
    ];
  },
  { defaultCase: "AUTOMATIC" },
);
export type CreateShortlinkRequest = Proto.Infer<typeof CreateShortlinkRequest>;

/**
 * The number given to constantString identifies the case and is separate from the field numbers:
 * SUCCESS is case 1 and also has a field 1. Field 1 is a URL string under SUCCESS but an error
 * code under ERROR, so the case must be known before the field is read. Quota is reported on
 * success alone, and may be left out even then.
 */
export const CreateShortlinkResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SUCCESS"),
    shortlinkUrl: Proto.requiredString(1),
    quotaInfo: Proto.optionalObject(3, ShortlinkQuotaInfo),
  },
  {
    type: Proto.constantString(2, "ERROR"),
    errorCode: Proto.requiredStringEnum(1, CreateShortlinkErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type CreateShortlinkResponse = Proto.Infer<typeof CreateShortlinkResponse>;

export const GetShortlinkRequest = Proto.createMessage(() => ({ shortlinkUrl: Proto.requiredString(1) }));
export type GetShortlinkRequest = Proto.Infer<typeof GetShortlinkRequest>;

/**
 * Both fields are required, so this message has no way to say that a link was not found; that
 * outcome has to be signalled outside it. The batch lookup differs, with an optional targetUrl.
 */
export const GetShortlinkResponse = Proto.createMessage(() => ({
  targetUrl: Proto.requiredString(1),
  type: Proto.requiredStringEnum(2, ShortlinkTypeUtil),
}));
export type GetShortlinkResponse = Proto.Infer<typeof GetShortlinkResponse>;

export const DeleteShortlinkRequest = Proto.createMessage(() => ({
  shortlinkUrl: Proto.requiredString(1),
  documentId: Proto.optionalString(2),
  documentExtension: Proto.optionalString(3),
}));
export type DeleteShortlinkRequest = Proto.Infer<typeof DeleteShortlinkRequest>;

/**
 * There is no error case as there is for create and update, and an empty message is valid, so
 * missing quotaInfo must not be taken as a failed delete.
 */
export const DeleteShortlinkResponse = Proto.createMessage(() => ({
  quotaInfo: Proto.optionalObject(1, ShortlinkQuotaInfo),
}));
export type DeleteShortlinkResponse = Proto.Infer<typeof DeleteShortlinkResponse>;

/**
 * The link is addressed by its slug, not by the full shortlinkUrl used for get and delete. Both
 * slugs and the target are required, so a caller changing just one of them must still fill in the
 * rest. Number 4 is not in use: documentExtension is 5.
 */
export const UpdateShortlinkRequest = Proto.createMessage(() => ({
  existingShortlinkSlug: Proto.requiredString(1),
  updatedShortlinkSlug: Proto.requiredString(2),
  targetUrl: Proto.requiredString(3),
  documentExtension: Proto.optionalString(5),
}));
export type UpdateShortlinkRequest = Proto.Infer<typeof UpdateShortlinkRequest>;

/**
 * On success shortlinkUrl is optional, unlike in the create response, so callers need a fallback
 * when it is absent. Its number is 3, while 1 and 2 are used by the ERROR fields.
 */
export const UpdateShortlinkResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), shortlinkUrl: Proto.optionalString(3) },
  {
    type: Proto.constantString(2, "ERROR"),
    errorCode: Proto.requiredStringEnum(1, UpdateShortlinkErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type UpdateShortlinkResponse = Proto.Infer<typeof UpdateShortlinkResponse>;

export const GetShortlinkForTargetRequest = Proto.createMessage(() => ({
  targetUrl: Proto.requiredString(1),
  documentExtension: Proto.optionalString(2),
}));
export type GetShortlinkForTargetRequest = Proto.Infer<typeof GetShortlinkForTargetRequest>;

/**
 * The shortlink is required, so an answer of "no link for this target" cannot be expressed in this
 * message.
 */
export const GetShortlinkForTargetResponse = Proto.createMessage(() => ({
  shortlink: Proto.requiredObject(1, Shortlink),
  quotaInfo: Proto.optionalObject(2, ShortlinkQuotaInfo),
}));
export type GetShortlinkForTargetResponse = Proto.Infer<typeof GetShortlinkForTargetResponse>;

export const GetSlugAvailabilityRequest = Proto.createMessage(() => ({ slug: Proto.requiredString(1) }));
export type GetSlugAvailabilityRequest = Proto.Infer<typeof GetSlugAvailabilityRequest>;

/**
 * The optional isValid gives three states: true, false and not stated. Test it against false
 * explicitly, since a plain falsy check would treat a slug with no verdict as invalid.
 */
export const GetSlugAvailabilityResponse = Proto.createMessage(() => ({
  slug: Proto.requiredString(1),
  isAvailable: Proto.requiredBoolean(2),
  isValid: Proto.optionalBoolean(3),
}));
export type GetSlugAvailabilityResponse = Proto.Infer<typeof GetSlugAvailabilityResponse>;

export const GetSlugAvailabilityBatchRequest = Proto.createMessage(() => ({
  slugs: Proto.repeatedString(1),
}));
export type GetSlugAvailabilityBatchRequest = Proto.Infer<typeof GetSlugAvailabilityBatchRequest>;

/**
 * Each entry repeats its slug, so results can be matched to the request by slug without relying on
 * list order.
 */
export const GetSlugAvailabilityBatchResponse = Proto.createMessage(() => ({
  availabilities: Proto.repeatedObject(1, GetSlugAvailabilityResponse),
}));
export type GetSlugAvailabilityBatchResponse = Proto.Infer<typeof GetSlugAvailabilityBatchResponse>;

export const SlugReservation = Proto.createMessage(() => ({
  slug: Proto.requiredString(1),
  brandId: Proto.requiredString(2),
}));
export type SlugReservation = Proto.Infer<typeof SlugReservation>;

/**
 * Every reservation names its own brandId, so one batch can cover several brands.
 */
export const ReserveSlugBatchRequest = Proto.createMessage(() => ({
  reservations: Proto.repeatedObject(1, SlugReservation),
}));
export type ReserveSlugBatchRequest = Proto.Infer<typeof ReserveSlugBatchRequest>;

/**
 * A reservation can succeed and still carry a warning, so a warning must not be handled as a
 * failure; failures use FailedSlugReservation, where a reason is required.
 */
export const ReservedSlug = Proto.createMessage(() => ({
  slug: Proto.requiredString(1),
  brandId: Proto.requiredString(2),
  warning: Proto.optionalString(3),
}));
export type ReservedSlug = Proto.Infer<typeof ReservedSlug>;

export const FailedSlugReservation = Proto.createMessage(() => ({
  slug: Proto.requiredString(1),
  brandId: Proto.requiredString(2),
  reason: Proto.requiredString(3),
}));
export type FailedSlugReservation = Proto.Infer<typeof FailedSlugReservation>;

/**
 * A batch can partly succeed. Asking for three slugs may give two entries in successful and one in
 * failed, so callers have to look at both lists.
 */
export const ReserveSlugBatchResponse = Proto.createMessage(() => ({
  successful: Proto.repeatedObject(1, ReservedSlug),
  failed: Proto.repeatedObject(2, FailedSlugReservation),
}));
export type ReserveSlugBatchResponse = Proto.Infer<typeof ReserveSlugBatchResponse>;

/**
 * Paging works by continuation: it is optional here so that a first request can omit it, and a
 * later one can pass the value from the previous response.
 */
export const FindCustomShortlinksRequest = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
  limit: Proto.requiredInt32(2, 100),
  continuation: Proto.optionalString(3),
}));
export type FindCustomShortlinksRequest = Proto.Infer<typeof FindCustomShortlinksRequest>;

export const FindCustomShortlinksResponse = Proto.createMessage(() => ({
  shortlinks: Proto.repeatedObject(1, Shortlink),
  continuation: Proto.optionalString(2),
  totalCount: Proto.optionalInt64(3),
  quotaInfo: Proto.optionalObject(4, ShortlinkQuotaInfo),
}));
export type FindCustomShortlinksResponse = Proto.Infer<typeof FindCustomShortlinksResponse>;

/**
 * Neither a user nor a brand is named in the request, so the user has to be known by other means.
 * The response also lacks the totalCount and quotaInfo that the brand listing may return.
 */
export const FindCustomShortlinksByUserRequest = Proto.createMessage(() => ({
  limit: Proto.requiredInt32(1, 100),
  continuation: Proto.optionalString(2),
}));
export type FindCustomShortlinksByUserRequest = Proto.Infer<typeof FindCustomShortlinksByUserRequest>;

export const FindCustomShortlinksByUserResponse = Proto.createMessage(() => ({
  shortlinks: Proto.repeatedObject(1, Shortlink),
  continuation: Proto.optionalString(2),
}));
export type FindCustomShortlinksByUserResponse = Proto.Infer<typeof FindCustomShortlinksByUserResponse>;

export const GetShortlinkTargetsBatchRequest = Proto.createMessage(() => ({
  shortlinkUrls: Proto.repeatedString(1),
}));
export type GetShortlinkTargetsBatchRequest = Proto.Infer<typeof GetShortlinkTargetsBatchRequest>;

/**
 * Wrapping the optional URL in a message lets a map entry exist without a target.
 */
export const ShortlinkTarget = Proto.createMessage(() => ({ targetUrl: Proto.optionalString(1) }));
export type ShortlinkTarget = Proto.Infer<typeof ShortlinkTarget>;

/**
 * Results are keyed by string instead of listed, so a lookup has two things to check: whether the
 * key is there, and whether its entry has a targetUrl.
 */
export const GetShortlinkTargetsBatchResponse = Proto.createMessage(() => ({
  resolved: Proto.stringObjectMap(1, ShortlinkTarget),
}));
export type GetShortlinkTargetsBatchResponse = Proto.Infer<typeof GetShortlinkTargetsBatchResponse>;

export const GetQuotaComparisonBySkuRequest = Proto.createMessage(() => ({
  targetSkuIdentifier: Proto.requiredString(1),
}));
export type GetQuotaComparisonBySkuRequest = Proto.Infer<typeof GetQuotaComparisonBySkuRequest>;

/**
 * Both sides are required here, whereas quotaInfo is optional in the other responses. Either side
 * may be unlimited, so compare the unlimited flags before comparing limits.
 */
export const GetQuotaComparisonBySkuResponse = Proto.createMessage(() => ({
  current: Proto.requiredObject(1, ShortlinkQuotaInfo),
  target: Proto.requiredObject(2, ShortlinkQuotaInfo),
}));
export type GetQuotaComparisonBySkuResponse = Proto.Infer<typeof GetQuotaComparisonBySkuResponse>;

/**
 * Fields 1 to 5 repeat those of Shortlink with the same names, numbers and types, then add status
 * and times. Keep the two aligned when changing either. Both times are optional, so the state of a
 * link should be read from status and not inferred from a missing deletedAt.
 */
export const ShortlinkDetails = Proto.createMessage(() => ({
  shortlinkUrl: Proto.requiredString(1),
  targetUrl: Proto.requiredString(2),
  brandId: Proto.requiredString(3),
  creatingUserId: Proto.requiredString(4),
  type: Proto.requiredStringEnum(5, ShortlinkTypeUtil),
  status: Proto.requiredStringEnum(6, ShortlinkStatusUtil),
  createdAt: Proto.optionalInt64(7),
  deletedAt: Proto.optionalInt64(8),
}));
export type ShortlinkDetails = Proto.Infer<typeof ShortlinkDetails>;

export const FindShortlinksByDocumentRequest = Proto.createMessage(() => ({
  documentId: Proto.requiredString(1),
  limit: Proto.requiredInt32(2, 100),
  continuation: Proto.optionalString(3),
}));
export type FindShortlinksByDocumentRequest = Proto.Infer<typeof FindShortlinksByDocumentRequest>;

export const FindShortlinksByDocumentResponse = Proto.createMessage(() => ({
  shortlinks: Proto.repeatedObject(1, ShortlinkDetails),
  continuation: Proto.optionalString(2),
}));
export type FindShortlinksByDocumentResponse = Proto.Infer<typeof FindShortlinksByDocumentResponse>;

export const GetShortlinkDetailsBatchRequest = Proto.createMessage(() => ({
  shortlinkUrls: Proto.repeatedString(1),
}));
export type GetShortlinkDetailsBatchRequest = Proto.Infer<typeof GetShortlinkDetailsBatchRequest>;

/**
 * The URL is repeated beside the optional details so that a lookup without a result still shows
 * which link it was for.
 */
export const ShortlinkDetailsLookup = Proto.createMessage(() => ({
  shortlinkUrl: Proto.requiredString(1),
  shortlink: Proto.optionalObject(2, ShortlinkDetails),
}));
export type ShortlinkDetailsLookup = Proto.Infer<typeof ShortlinkDetailsLookup>;

export const FailedShortlinkDetailsLookup = Proto.createMessage(() => ({
  shortlinkUrl: Proto.requiredString(1),
  reason: Proto.requiredString(2),
}));
export type FailedShortlinkDetailsLookup = Proto.Infer<typeof FailedShortlinkDetailsLookup>;

/**
 * Being in successful means the lookup worked, not that a link was found: such an entry may have
 * no shortlink. The failed list holds lookups that come with a reason.
 */
export const GetShortlinkDetailsBatchResponse = Proto.createMessage(() => ({
  successful: Proto.repeatedObject(1, ShortlinkDetailsLookup),
  failed: Proto.repeatedObject(2, FailedShortlinkDetailsLookup),
}));
export type GetShortlinkDetailsBatchResponse = Proto.Infer<typeof GetShortlinkDetailsBatchResponse>;
