// Asking to join a team, and answering such a request.

import * as Proto from "#base/proto/proto.ts";
import { BrandUserRoleUtil } from "../account/account_enums.ts";
import { RiskContext } from "../risk/assessment.ts";
import { UserSummary } from "../user/user.ts";
import { BrandingVariantUtil } from "./brand.ts";

/**
 * Describes how a request to join a brand is submitted, answered and listed, from the side of the
 * brand and from that of the user. Two kinds run through the whole flow, SELF_REQUESTED and
 * MEMBER_INITIATED, and each step has its own oneof for them with the same tags but different
 * fields. One submission may name several emails, while an answer settles one user or one email at
 * a time. Both listings are paged with a continuation and a limit.
 */
export const SubmitMembershipRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  mode: Proto.requiredObject(4, MembershipRequestOrigin),
}));
export type SubmitMembershipRequest = Proto.Infer<typeof SubmitMembershipRequest>;

/**
 * The member-initiated variant takes a list of emails as field 4, whereas MembershipRequestSubject
 * takes one email as field 1. The variants share their tags but cannot be passed on unchanged.
 */
export const MembershipRequestOrigin = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "SELF_REQUESTED"),
    user: Proto.requiredString(1),
    requestNote: Proto.optionalString(3),
  },
  {
    type: Proto.constantString(2, "MEMBER_INITIATED"),
    emails: Proto.repeatedString(4),
    riskContext: Proto.optionalObject(5, RiskContext),
  },
]);
export type MembershipRequestOrigin = Proto.Infer<typeof MembershipRequestOrigin>;

/**
 * One boolean covers the whole call, so after a submission with three emails it cannot say which
 * of them led to a request.
 */
export const SubmitMembershipRequestResponse = Proto.createMessage(() => ({
  requestCreated: Proto.requiredBoolean(1),
}));
export type SubmitMembershipRequestResponse = Proto.Infer<typeof SubmitMembershipRequestResponse>;

export const MembershipRequestSource = Proto.createMessage(() => ({ location: Proto.optionalString(1) }));
export type MembershipRequestSource = Proto.Infer<typeof MembershipRequestSource>;

/**
 * The role is optional because the same message carries whichever status is set, and the shape
 * does not link a role to a particular status.
 */
export const SetMembershipRequestStatusRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  mode: Proto.requiredObject(5, MembershipRequestSubject),
  status: Proto.requiredStringEnum(3, MembershipRequestStatusUtil),
  role: Proto.optionalStringEnum(6, BrandUserRoleUtil),
  source: Proto.optionalObject(8, MembershipRequestSource),
}));
export type SetMembershipRequestStatusRequest = Proto.Infer<typeof SetMembershipRequestStatusRequest>;

/**
 * For a self-made request the user identifies it within the brand; for a member-initiated one the
 * email does, as the invited person may be known by nothing else here.
 */
export const MembershipRequestSubject = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SELF_REQUESTED"), user: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "MEMBER_INITIATED"),
    email: Proto.requiredString(1),
    riskContext: Proto.optionalObject(3, RiskContext),
  },
]);
export type MembershipRequestSubject = Proto.Infer<typeof MembershipRequestSubject>;

export const SetMembershipRequestStatusResponse = Proto.createMessage(() => ({
  user: Proto.optionalString(1),
}));
export type SetMembershipRequestStatusResponse = Proto.Infer<typeof SetMembershipRequestStatusResponse>;

export const MembershipRequestTypeUtil = Proto.createEnumUtil(2);
export type MembershipRequestType = Proto.Infer<typeof MembershipRequestTypeUtil>;

export const MembershipRequestStatusUtil = Proto.createEnumUtil(3);
export type MembershipRequestStatus = Proto.Infer<typeof MembershipRequestStatusUtil>;

/**
 * A call asks for one type but may name several statuses. ListUserMembershipRequestsRequest is the
 * reverse: it has no type and takes at most one status.
 */
export const ListBrandMembershipRequestsRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  status: Proto.repeatedStringEnum(2, MembershipRequestStatusUtil),
  type: Proto.requiredStringEnum(5, MembershipRequestTypeUtil),
  continuation: Proto.optionalString(3),
  limit: Proto.requiredInt32(4, 100),
}));
export type ListBrandMembershipRequestsRequest = Proto.Infer<typeof ListBrandMembershipRequestsRequest>;

/**
 * The list is called requests2 and has number 3; number 1 is not used here, although the user
 * listing has its requests there.
 */
export const ListBrandMembershipRequestsResponse = Proto.createMessage(() => ({
  requests2: Proto.repeatedObject(3, BrandMembershipRequest),
  continuation: Proto.optionalString(2),
}));
export type ListBrandMembershipRequestsResponse = Proto.Infer<typeof ListBrandMembershipRequestsResponse>;

export const ListUserMembershipRequestsRequest = Proto.createMessage(() => ({
  user: Proto.requiredString(1),
  status: Proto.optionalStringEnum(2, MembershipRequestStatusUtil),
  continuation: Proto.optionalString(3),
  limit: Proto.requiredInt32(4, 100),
}));
export type ListUserMembershipRequestsRequest = Proto.Infer<typeof ListUserMembershipRequestsRequest>;

/**
 * The brand's display name and branding variant are copied into the entry, so a list can be shown
 * without loading each brand.
 */
export const UserMembershipRequest = Proto.createMessage(() => ({
  brand: Proto.requiredString(1),
  status: Proto.requiredStringEnum(2, MembershipRequestStatusUtil),
  brandDisplayName: Proto.requiredString(3),
  createdDate: Proto.requiredInt64(4),
  brandingVariant: Proto.requiredStringEnum(5, BrandingVariantUtil),
}));
export type UserMembershipRequest = Proto.Infer<typeof UserMembershipRequest>;

export const ListUserMembershipRequestsResponse = Proto.createMessage(() => ({
  requests: Proto.repeatedObject(1, UserMembershipRequest),
  continuation: Proto.optionalString(2),
}));
export type ListUserMembershipRequestsResponse = Proto.Infer<typeof ListUserMembershipRequestsResponse>;

/**
 * User details are embedded as UserSummary objects, unlike the plain user strings in the
 * submitting and answering messages. Field 1 is the person asking in SELF_REQUESTED and the member
 * who asked for someone else in MEMBER_INITIATED.
 */
export const BrandMembershipRequest = Proto.createOneof("type", () => {
  // Number 11 is taken in both variants through the spread, so neither may use it for a field of
  // its own.
  const common = { createdAt: Proto.optionalInt64(11) };
  return [
    {
      type: Proto.constantString(1, "SELF_REQUESTED"),
      ...common,
      user: Proto.requiredObject(1, UserSummary),
      status: Proto.requiredStringEnum(2, MembershipRequestStatusUtil),
    },
    {
      type: Proto.constantString(2, "MEMBER_INITIATED"),
      ...common,
      requestingUser: Proto.requiredObject(1, UserSummary),
      status: Proto.requiredStringEnum(2, MembershipRequestStatusUtil),
      email: Proto.requiredString(3),
    },
  ];
});
export type BrandMembershipRequest = Proto.Infer<typeof BrandMembershipRequest>;
