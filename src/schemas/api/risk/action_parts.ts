// The enums and small records that the details of an assessed action are made of.

import * as Proto from "#base/proto/proto.ts";
import { RiskActionStatusUtil } from "./action_details.ts";

/**
 * The count matches the length of the numbers list, so a new member means changing both: a fourth
 * would make the count 4 and add an unused number to the list.
 */
export const StepUpTypeUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type StepUpType = Proto.Infer<typeof StepUpTypeUtil>;

/**
 * Only a count is passed, which leaves the numbering to createEnumUtil, unlike StepUpTypeUtil with
 * its explicit list.
 */
export const DomainRegistryUpdateTypeUtil = Proto.createEnumUtil(4);
export type DomainRegistryUpdateType = Proto.Infer<typeof DomainRegistryUpdateTypeUtil>;

export const MasonryContentTypeUtil = Proto.createEnumUtil(1);
export type MasonryContentType = Proto.Infer<typeof MasonryContentTypeUtil>;

export const EmailCampaignSendModeUtil = Proto.createEnumUtil(2);
export type EmailCampaignSendMode = Proto.Infer<typeof EmailCampaignSendModeUtil>;

/**
 * Each identifier is optional, so an identity with none of them still fits the schema. Where a
 * message requires a RiskUserIdentity, as BrandInvitee does, that guarantees the object but not
 * any particular identifier inside it.
 */
export const RiskUserIdentity = Proto.createMessage(() => ({
  userId: Proto.optionalString(1),
  email: Proto.optionalString(2),
  phone: Proto.optionalString(3),
}));
export type RiskUserIdentity = Proto.Infer<typeof RiskUserIdentity>;

/**
 * Either half may be missing. An externalUserId without its platform doesn't say whose id it is,
 * so check both before matching on them.
 */
export const ExternalIdentity = Proto.createMessage(() => ({
  platform: Proto.optionalString(1),
  externalUserId: Proto.optionalString(2),
}));
export type ExternalIdentity = Proto.Infer<typeof ExternalIdentity>;

export const DnsRecordTypeUtil = Proto.createEnumUtil(8);
export type DnsRecordType = Proto.Infer<typeof DnsRecordTypeUtil>;

/**
 * Numbering starts at 181, and DomainOwnerContact carries on from 184. Protobuf numbers need to be
 * unique only within a message, but the high-numbered records here don't overlap with one another,
 * so a new field should take a number that none of them uses.
 */
export const DnsRecord = Proto.createMessage(() => ({
  name: Proto.optionalString(181),
  type: Proto.requiredStringEnum(182, DnsRecordTypeUtil),
  value: Proto.requiredString(183),
}));
export type DnsRecord = Proto.Infer<typeof DnsRecord>;

export const DomainOwnerContact = Proto.createMessage(() => ({
  name: Proto.requiredString(184),
  email: Proto.requiredString(185),
  phone: Proto.requiredString(186),
  address: Proto.requiredString(187),
  city: Proto.requiredString(188),
  country: Proto.requiredString(189),
}));
export type DomainOwnerContact = Proto.Infer<typeof DomainOwnerContact>;

/**
 * Leaving out old can record a value set for the first time, and leaving out new a value removed.
 * As new is a reserved word, destructuring has to rename it, as in { new: next }; plain property
 * access works as usual.
 */
export const UserFieldUpdate = Proto.createMessage(() => ({
  field: Proto.requiredString(1),
  old: Proto.optionalString(2),
  new: Proto.optionalString(3),
}));
export type UserFieldUpdate = Proto.Infer<typeof UserFieldUpdate>;

/**
 * The email is required here, so an invitee known just by user id or phone can't be expressed;
 * BrandInvitee allows that by nesting a RiskUserIdentity.
 */
export const GroupInvitee = Proto.createMessage(() => ({
  email: Proto.requiredString(116),
  groupRole: Proto.requiredString(117),
  brandRole: Proto.optionalString(118),
}));
export type GroupInvitee = Proto.Infer<typeof GroupInvitee>;

export const BrandInvitee = Proto.createMessage(() => ({
  invitee: Proto.requiredObject(125, RiskUserIdentity),
  role: Proto.requiredString(126),
}));
export type BrandInvitee = Proto.Infer<typeof BrandInvitee>;

export const RiskFolderRef = Proto.createMessage(() => ({ folderId: Proto.requiredString(130) }));
export type RiskFolderRef = Proto.Infer<typeof RiskFolderRef>;

export const RiskDocumentRef = Proto.createMessage(() => ({ documentId: Proto.requiredString(131) }));
export type RiskDocumentRef = Proto.Infer<typeof RiskDocumentRef>;

/**
 * A share may name recipients, a group, both or neither, because recipientIds can be empty and
 * groupId absent. The schema doesn't tie mode to either, so code reading it must handle each
 * combination.
 */
export const RiskDocumentShare = Proto.createMessage(() => ({
  documentId: Proto.requiredString(132),
  mode: Proto.requiredString(133),
  recipientIds: Proto.repeatedString(134),
  groupId: Proto.optionalString(135),
}));
export type RiskDocumentShare = Proto.Infer<typeof RiskDocumentShare>;

/**
 * A missing orderCount means the count is not given, which is different from a count of 0.
 */
export const QuarantinedOrderSummary = Proto.createMessage(() => ({
  reviewType: Proto.optionalString(240),
  reviewRequirement: Proto.optionalString(241),
  orderCount: Proto.optionalInt64(242),
}));
export type QuarantinedOrderSummary = Proto.Infer<typeof QuarantinedOrderSummary>;

/**
 * priority takes 249, straight after the 248 that ends PrintOrderAddress, and not 165, so the
 * position of a field in the list says nothing about its number.
 */
export const PrintOrderLine = Proto.createMessage(() => ({
  id: Proto.requiredString(161),
  documentId: Proto.optionalString(162),
  sku: Proto.requiredString(163),
  quantity: Proto.optionalInt32(164),
  priority: Proto.optionalString(249),
}));
export type PrintOrderLine = Proto.Infer<typeof PrintOrderLine>;

/**
 * Country and city are the sole guaranteed parts. Code that needs a full postal address has to
 * check the street lines, postcode and name first.
 */
export const PrintOrderAddress = Proto.createMessage(() => ({
  country: Proto.requiredString(167),
  city: Proto.requiredString(168),
  postcode: Proto.optionalString(169),
  name: Proto.optionalString(243),
  addressLine1: Proto.optionalString(244),
  addressLine2: Proto.optionalString(245),
  subdivision: Proto.optionalString(246),
  phone: Proto.optionalString(247),
  email: Proto.optionalString(248),
}));
export type PrintOrderAddress = Proto.Infer<typeof PrintOrderAddress>;

export const SubscriptionItem = Proto.createMessage(() => ({
  paymentConfigType: Proto.requiredString(267),
  productConfigType: Proto.requiredString(268),
  productKey: Proto.requiredString(269),
  trial: Proto.requiredBoolean(270),
}));
export type SubscriptionItem = Proto.Infer<typeof SubscriptionItem>;

export const SchoolInfo = Proto.createMessage(() => ({
  id: Proto.optionalString(201),
  website: Proto.optionalString(202),
  region: Proto.optionalString(203),
}));
export type SchoolInfo = Proto.Infer<typeof SchoolInfo>;

/**
 * This carries one role and no earlier one, so a reader can't tell from it what the member's role
 * was before, as UserFieldUpdate allows through old.
 */
export const BrandMemberRoleChange = Proto.createMessage(() => ({
  user: Proto.requiredString(250),
  role: Proto.requiredString(251),
}));
export type BrandMemberRoleChange = Proto.Infer<typeof BrandMemberRoleChange>;

/**
 * The type string selects the variant, and TypeScript can narrow on it: after checking for
 * "LOGIN", status is available and otpToken is not. The payload numbers run from 100 to 104
 * without repeating across variants, and a new variant should continue from there.
 */
export const RiskAdditionalDetails = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SEND_OTP"), otpToken: Proto.requiredString(100) },
  {
    type: Proto.constantString(2, "LOGIN"),
    externalIdentity: Proto.optionalObject(101, ExternalIdentity),
    passwordResetRequired: Proto.optionalBoolean(102),
    status: Proto.requiredStringEnum(103, RiskActionStatusUtil),
  },
  { type: Proto.constantString(3, "SEND_EMAIL_CAMPAIGN"), recipientCount: Proto.requiredInt32(104) },
]);
export type RiskAdditionalDetails = Proto.Infer<typeof RiskAdditionalDetails>;

/**
 * A record without fields carries no data beyond its own presence.
 */
export const RiskEmptyRecord = Proto.createMessage(() => ({}));
export type RiskEmptyRecord = Proto.Infer<typeof RiskEmptyRecord>;
