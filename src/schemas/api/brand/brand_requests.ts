// Calls that create, find and change teams.

import * as Proto from "#base/proto/proto.ts";
import { BrandUserRoleUtil, ReadConsistencyUtil } from "../account/account_enums.ts";
import { ExternalBrandLink, ExternalBrandLinkSourceUtil } from "../account/linked_account.ts";
import {
  AddBrandArchiveReason,
  Brand,
  BrandAddress,
  BrandApiSettings,
  BrandBillingInfo,
  BrandCapabilities,
  BrandDetails,
  BrandingVariantUtil,
  BrandJoinPolicyUtil,
  BrandProjectionUtil,
  BrandSetupLocationUtil,
  ContentOwnershipTransferStatusUtil,
  InvitePermissionModeUtil,
  RemoveBrandArchiveReason,
  ReviewWorkflowModeUtil,
  ReviewWorkflowTargetUtil,
} from "./brand.ts";

/**
 * Describes the messages for creating, looking up, searching and changing a brand, plus a few
 * small calls that name a single brand. Each schema constant is paired with a type of the same
 * name inferred from it, so editing the schema changes both. Fields are built inside arrow
 * functions, which lets a request refer to a mode declared further down; running such a function
 * before that constant is initialised would throw a ReferenceError. Searches are paged by passing
 * the continuation of one response into the next request. Create and update answer with a success
 * or an error variant, while the other calls have no error shape of their own.
 */
export const CreateBrandRequest = Proto.createMessage(() => ({
  brandname: Proto.optionalString("brandname", 1),
  displayName: Proto.optionalString("displayName", 2),
  personal: Proto.requiredBoolean("personal", 3),
  contributor: Proto.requiredBoolean("contributor", 4),
  layoutContributor: Proto.requiredBoolean("layoutContributor", 5),
  externalLink: Proto.optionalObject("externalLink", 17, ExternalBrandLink),
  contributorAutoapprove: Proto.optionalBoolean("contributorAutoapprove", 7),
  thirdParty: Proto.requiredBoolean("thirdParty", 8),
  maxCapacity: Proto.optionalInt32("maxCapacity", 21),
  brandColor: Proto.optionalString("brandColor", 12),
  owner: Proto.optionalString("owner", 10),
  admins: Proto.repeatedString("admins", 11),
  websiteUrl: Proto.optionalString("websiteUrl", 18),
  brandingVariant: Proto.optionalStringEnum("brandingVariant", 13, BrandingVariantUtil),
  joinPolicy: Proto.optionalStringEnum("joinPolicy", 15, BrandJoinPolicyUtil),
  location: Proto.optionalStringEnum("location", 14, BrandSetupLocationUtil),
  brandAddress: Proto.optionalObject("brandAddress", 19, BrandAddress),
  deactivated: Proto.requiredBoolean("deactivated", 22),
}));
/**
 * Field numbers in the schema above do not follow the written order: externalLink is 17 but stands
 * between 5 and 7, and 6, 9, 16 and 20 are not used. A new field needs a number that none of the
 * others has, so search the whole list instead of going by the neighbouring lines.
 */
export type CreateBrandRequest = Proto.Infer<typeof CreateBrandRequest>;

/**
 * Both variants draw on one run of numbers: brand 1, message 2, the tags 3 and 4, inputUnsafe 5.
 * UpdateBrandResponse instead uses 1 for a tag and for a field, so numbers cannot be copied
 * between the two. The tag is also called responseType here and type there, which matters to code
 * that handles both answers.
 */
export const CreateBrandResponse = Proto.createOneof("responseType", () => [
  {
    responseType: Proto.constantString("responseType", "SUCCESS", 3, "SUCCESS"),
    brand: Proto.requiredObject("brand", 1, BrandDetails),
  },
  {
    responseType: Proto.constantString("responseType", "ERROR", 4, "ERROR"),
    message: Proto.requiredString("message", 2),
    inputUnsafe: Proto.requiredBoolean("inputUnsafe", 5),
  },
]);
export type CreateBrandResponse = Proto.Infer<typeof CreateBrandResponse>;

/**
 * The three by-fields are separate optional fields, not variants of a oneof, so the shape itself
 * accepts a request with none of them or with several. A caller has to fill in the one it means.
 */
export const GetBrandRequest = Proto.createMessage(() => ({
  byId: Proto.optionalString("byId", 1),
  byBrandname: Proto.optionalString("byBrandname", 2),
  byExternalLink: Proto.optionalObject("byExternalLink", 11, ExternalBrandLink),
  projection: Proto.repeatedStringEnum("projection", 5, BrandProjectionUtil),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 7),
  readConsistency: Proto.optionalStringEnum("readConsistency", 9, ReadConsistencyUtil),
}));
export type GetBrandRequest = Proto.Infer<typeof GetBrandRequest>;

/**
 * Billing info and capabilities sit beside the brand and are optional, so a reader must handle
 * their absence. The brand is required, which leaves no way to express "not found" in this
 * message.
 */
export const GetBrandResponse = Proto.createMessage(() => ({
  brand: Proto.requiredObject("brand", 1, Brand),
  billingInfo: Proto.optionalObject("billingInfo", 3, BrandBillingInfo),
  capabilities: Proto.optionalObject("capabilities", 4, BrandCapabilities),
}));
export type GetBrandResponse = Proto.Infer<typeof GetBrandResponse>;

export const GetBrandDetailsRequest = Proto.createMessage(() => ({
  byId: Proto.requiredString("byId", 1),
  includeBillingInfo: Proto.requiredBoolean("includeBillingInfo", 3),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 5),
  includeDeletionDetails: Proto.requiredBoolean("includeDeletionDetails", 6),
  includeAddress: Proto.requiredBoolean("includeAddress", 7),
}));
export type GetBrandDetailsRequest = Proto.Infer<typeof GetBrandDetailsRequest>;

/**
 * The four include flags of the request have no matching fields here, so whatever they add can
 * only arrive inside BrandDetails. GetBrandResponse differs in carrying billing info next to the
 * brand.
 */
export const GetBrandDetailsResponse = Proto.createMessage(() => ({
  brand: Proto.requiredObject("brand", 1, BrandDetails),
}));
export type GetBrandDetailsResponse = Proto.Infer<typeof GetBrandDetailsResponse>;

export const GetBrandCreatedAtRequest = Proto.createMessage(() => ({
  mode: Proto.requiredObject(1, BrandCreatedAtLookup),
}));
export type GetBrandCreatedAtRequest = Proto.Infer<typeof GetBrandCreatedAtRequest>;

/**
 * With a single variant the tag still has to be sent. Another way of looking up could be added as
 * a further variant without changing GetBrandCreatedAtRequest.
 */
export const BrandCreatedAtLookup = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BY_ID"), id: Proto.requiredString(1) },
]);
export type BrandCreatedAtLookup = Proto.Infer<typeof BrandCreatedAtLookup>;

export const GetBrandCreatedAtResponse = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  createdAt: Proto.requiredInt64(2),
}));
export type GetBrandCreatedAtResponse = Proto.Infer<typeof GetBrandCreatedAtResponse>;

/**
 * Exactly one way of searching is chosen through mode, while projection, paging and consistency
 * apply whichever is chosen. The limit field passes 100 as an extra argument after its field
 * number 4; the two numbers are unrelated.
 */
export const FindBrandsRequest = Proto.createMessage(() => ({
  mode: Proto.requiredObject(1, FindBrandsMode),
  projection: Proto.repeatedStringEnum(2, BrandProjectionUtil),
  continuation: Proto.optionalString(3),
  limit: Proto.requiredInt32(4, 100),
  requireConsistentRead: Proto.requiredBoolean(5),
}));
export type FindBrandsRequest = Proto.Infer<typeof FindBrandsRequest>;

/**
 * Field numbers have a meaning only within their variant, so the tag must be known before the rest
 * can be read. Number 1 is a list of ids in BY_IDS, one user in BY_USER and a boolean in ALL.
 * Likewise includeDeleted is 12, 2, 3 and 1 in BY_IDS, BY_USER, BY_DOMAIN and ALL, and it is
 * required only in BY_USER and BY_DOMAIN.
 */
export const FindBrandsMode = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "BY_IDS"),
    ids: Proto.repeatedString(1),
    includeDeleted: Proto.optionalBoolean(12),
  },
  {
    type: Proto.constantString(2, "BY_USER"),
    user: Proto.requiredString(1),
    brand: Proto.optionalString(10),
    includeDeleted: Proto.requiredBoolean(2),
    includeLocked: Proto.requiredBoolean(8),
    includeExpiring: Proto.requiredBoolean(11),
    projectRoleInBrand: Proto.requiredBoolean(3),
  },
  { type: Proto.constantString(4, "BY_CONTRIBUTOR"), user: Proto.optionalString(1) },
  {
    type: Proto.constantString(5, "SUGGESTED_BRANDS"),
    user: Proto.requiredString(1),
    countOnly: Proto.requiredBoolean(2),
  },
  {
    type: Proto.constantString(7, "BY_DOMAIN"),
    domain: Proto.requiredString(1),
    includePersonal: Proto.requiredBoolean(2, true),
    includeDeleted: Proto.requiredBoolean(3),
    minimumMemberCount: Proto.optionalInt32(4),
  },
  {
    type: Proto.constantString(9, "BY_EXTERNAL_LINKS"),
    source: Proto.optionalStringEnum(1, ExternalBrandLinkSourceUtil),
    managingBrand: Proto.requiredString(2),
    ids: Proto.repeatedString(3),
  },
  { type: Proto.constantString(13, "ALL"), includeDeleted: Proto.optionalBoolean(1) },
]);
export type FindBrandsMode = Proto.Infer<typeof FindBrandsMode>;

/**
 * Roles come in a map beside the brands, so a reader joins the two by key instead of finding the
 * role on the brand. The count is optional and separate from the length of the list, which covers
 * one page when a continuation is returned.
 */
export const FindBrandsResponse = Proto.createMessage(() => ({
  brands: Proto.repeatedObject(1, Brand),
  roles: Proto.stringStringEnumMap(4, BrandUserRoleUtil),
  count: Proto.optionalInt32(2),
  continuation: Proto.optionalString(3),
}));
export type FindBrandsResponse = Proto.Infer<typeof FindBrandsResponse>;

export const FindBrandsBatchRequest = Proto.createMessage(() => ({
  requests: Proto.repeatedObject(1, FindBrandsRequest),
}));
export type FindBrandsBatchRequest = Proto.Infer<typeof FindBrandsBatchRequest>;

/**
 * A FindBrandsResponse does not repeat the mode it answers, so nothing but its position in the
 * list can tie it to a request. Each inner request also has its own limit and continuation, so
 * entries are paged separately.
 */
export const FindBrandsBatchResponse = Proto.createMessage(() => ({
  responses: Proto.repeatedObject(1, FindBrandsResponse),
}));
export type FindBrandsBatchResponse = Proto.Infer<typeof FindBrandsBatchResponse>;

/**
 * Apart from brand and the two flags at the end no field is required, so a caller can send just
 * what it wants to change. Since leaving a field out cannot also mean "clear it", some settings
 * have a partner for removal: maxCapacity with removeMaxCapacity, externalBrandLink with
 * removeExternalBrandLinks, owner with removeBrandOwner. The shape allows both halves of a pair to
 * be set at once.
 */
export const UpdateBrandRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString("brand", 1),
  brandname: Proto.optionalString("brandname", 2),
  displayName: Proto.optionalString("displayName", 3),
  description: Proto.optionalString("description", 66),
  owner: Proto.optionalString("owner", 4),
  removeBrandOwner: Proto.optionalObject("removeBrandOwner", 96, RemoveBrandOwner),
  industry: Proto.optionalString("industry", 16),
  addArchiveReason: Proto.optionalObject("addArchiveReason", 115, AddBrandArchiveReason),
  removeArchiveReason: Proto.optionalObject("removeArchiveReason", 116, RemoveBrandArchiveReason),
  websiteUrl: Proto.optionalString("websiteUrl", 72),
  companyName: Proto.optionalString("companyName", 44),
  companySize: Proto.optionalInt32("companySize", 45),
  signupUserRole: Proto.optionalString("signupUserRole", 46),
  personal: Proto.optionalBoolean("personal", 5),
  location: Proto.optionalStringEnum("location", 61, BrandSetupLocationUtil),
  contributor: Proto.optionalBoolean("contributor", 6),
  layoutContributor: Proto.optionalBoolean("layoutContributor", 7),
  externalBrandLink: Proto.optionalObject("externalBrandLink", 79, ExternalBrandLink),
  removeExternalBrandLinks: Proto.optionalBoolean("removeExternalBrandLinks", 91),
  thirdParty: Proto.optionalBoolean("thirdParty", 8),
  deletionDisabled: Proto.optionalBoolean("deletionDisabled", 71),
  apiSettings: Proto.optionalObject("apiSettings", 9, BrandApiSettings),
  brandColor: Proto.optionalString("brandColor", 27),
  brandAddress: Proto.optionalObject("brandAddress", 68, BrandAddress),
  billingInfo: Proto.optionalObject("billingInfo", 12, BrandBillingInfo),
  contributorDisabled: Proto.optionalBoolean("contributorDisabled", 13),
  contributorAutoapprove: Proto.optionalBoolean("contributorAutoapprove", 14),
  restrictedApps: Proto.optionalBoolean("restrictedApps", 37),
  contentOwnershipTransferStatus: Proto.optionalStringEnum(
    "contentOwnershipTransferStatus",
    84,
    ContentOwnershipTransferStatusUtil,
  ),
  allowedFrameAncestors: Proto.repeatedString("allowedFrameAncestors", 102),
  removeAllowedFrameAncestors: Proto.optionalBoolean("removeAllowedFrameAncestors", 103),
  invitePermissionMode: Proto.optionalStringEnum("invitePermissionMode", 57, InvitePermissionModeUtil),
  invitePermissionModeEnabled: Proto.optionalBoolean("invitePermissionModeEnabled", 81),
  restrictedInvites: Proto.optionalBoolean("restrictedInvites", 34),
  restrictedUploads: Proto.optionalBoolean("restrictedUploads", 41),
  reviewWorkflow2: Proto.optionalStringEnum("reviewWorkflow2", 51, ReviewWorkflowModeUtil),
  reviewWorkflowTarget: Proto.optionalStringEnum("reviewWorkflowTarget", 65, ReviewWorkflowTargetUtil),
  brandOnlyFonts: Proto.optionalBoolean("brandOnlyFonts", 25),
  brandOnlyColors: Proto.optionalBoolean("brandOnlyColors", 26),
  restrictedHomepageContents: Proto.optionalBoolean("restrictedHomepageContents", 29),
  maxCapacity: Proto.optionalInt32("maxCapacity", 35),
  removeMaxCapacity: Proto.optionalBoolean("removeMaxCapacity", 36),
  brandingVariant: Proto.optionalStringEnum("brandingVariant", 49, BrandingVariantUtil),
  joinPolicy: Proto.optionalStringEnum("joinPolicy", 54, BrandJoinPolicyUtil),
  includeDeleted: Proto.requiredBoolean("includeDeleted", 117),
  supportErrorResponse: Proto.requiredBoolean("supportErrorResponse", 23),
}));
/**
 * Numbers differ from those of CreateBrandRequest even where the names agree: maxCapacity is 35
 * here and 21 there, brandColor 27 and 12. The external link changes its name too, from
 * externalLink to externalBrandLink.
 */
export type UpdateBrandRequest = Proto.Infer<typeof UpdateBrandRequest>;

/**
 * Its one field is optional, so an empty object is a valid value. What counts in
 * UpdateBrandRequest is therefore whether removeBrandOwner is present, not whether it has content.
 */
export const RemoveBrandOwner = Proto.createMessage(() => ({ organizationName: Proto.optionalString(1) }));
export type RemoveBrandOwner = Proto.Infer<typeof RemoveBrandOwner>;

/**
 * Tag numbers and field numbers are counted apart: in SUCCESS both the tag and brand are 1, and in
 * ERROR the tag is 2 while message is 1.
 */
export const UpdateBrandResponse = Proto.createOneof("type", () => [
  {
    type: Proto.constantString("type", "SUCCESS", 1, "SUCCESS"),
    brand: Proto.requiredObject("brand", 1, BrandDetails),
  },
  {
    type: Proto.constantString("type", "ERROR", 2, "ERROR"),
    message: Proto.requiredString("message", 1),
    inputUnsafe: Proto.requiredBoolean("inputUnsafe", 3),
  },
]);
export type UpdateBrandResponse = Proto.Infer<typeof UpdateBrandResponse>;

export const BrandOperationARequest = Proto.createMessage(() => ({ brand: Proto.requiredString(1) }));
export type BrandOperationARequest = Proto.Infer<typeof BrandOperationARequest>;

/**
 * Without fields, the reply tells the caller nothing beyond the fact that it arrived.
 */
export const BrandOperationAResponse = Proto.createMessage(() => ({}));
export type BrandOperationAResponse = Proto.Infer<typeof BrandOperationAResponse>;

export const BrandOperationBRequest = Proto.createMessage(() => ({ brand: Proto.requiredString(1) }));
export type BrandOperationBRequest = Proto.Infer<typeof BrandOperationBRequest>;

export const BrandOperationBResponse = Proto.createMessage(() => ({}));
export type BrandOperationBResponse = Proto.Infer<typeof BrandOperationBResponse>;

export const CheckBrandRefererRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  referer: Proto.requiredString(2),
}));
export type CheckBrandRefererRequest = Proto.Infer<typeof CheckBrandRefererRequest>;

/**
 * A refusal is just allowed set to false; there is no field for a reason.
 */
export const CheckBrandRefererResponse = Proto.createMessage(() => ({ allowed: Proto.requiredBoolean(1) }));
export type CheckBrandRefererResponse = Proto.Infer<typeof CheckBrandRefererResponse>;
