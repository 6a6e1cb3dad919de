// E-mail domains that a team has proved to be its own, and the rules tied to them.

import * as Proto from "#base/proto/proto.ts";
import { ProductVariantUtil } from "../account/account_enums.ts";

/**
 * The fields are not listed in number order, so look up the number and not the position: ownerId
 * comes first but is 7. The status is required while checkedDate and domainDnsToken are optional,
 * so a token is valid before any check date exists.
 */
export const DomainVerificationToken = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(7),
  domain: Proto.requiredString(4),
  type: Proto.requiredStringEnum(5, DomainVerificationTokenTypeUtil),
  domainDnsToken: Proto.optionalString(1),
  checkedDate: Proto.optionalInt64(2),
  status: Proto.requiredStringEnum(3, DomainVerificationTokenStatusUtil),
  managedFromDate: Proto.optionalInt64(8),
}));
export type DomainVerificationToken = Proto.Infer<typeof DomainVerificationToken>;

/**
 * This enum and the type enum below go into neighbouring fields of the same message, 3 for the
 * status and 5 for the type, and differ in their counts, 4 and 3.
 */
export const DomainVerificationTokenStatusUtil = Proto.createEnumUtil(4, { offset: 1 });
export type DomainVerificationTokenStatus = Proto.Infer<typeof DomainVerificationTokenStatusUtil>;

export const DomainVerificationTokenTypeUtil = Proto.createEnumUtil(3, { offset: 1 });
export type DomainVerificationTokenType = Proto.Infer<typeof DomainVerificationTokenTypeUtil>;

/**
 * Chosen when a token is created and absent from DomainVerificationToken, which has a type but no
 * mode. A caller that needs the mode later has to remember it.
 */
export const DomainVerificationModeUtil = Proto.createEnumUtil(3);
export type DomainVerificationMode = Proto.Infer<typeof DomainVerificationModeUtil>;

/**
 * Has a single value, yet the list request takes a repeated field of it, so further projections
 * can be added without changing the request's shape.
 */
export const DomainVerificationTokenProjectionUtil = Proto.createEnumUtil(1);
export type DomainVerificationTokenProjection = Proto.Infer<typeof DomainVerificationTokenProjectionUtil>;

/**
 * Pages through one owner's tokens: the continuation from a response goes into the next request
 * with the same ownerId. An empty projection list is valid.
 */
export const ListDomainVerificationTokensRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  continuation: Proto.optionalString(2),
  limit: Proto.requiredInt32(3, 100),
  projection: Proto.repeatedStringEnum(4, DomainVerificationTokenProjectionUtil),
}));
export type ListDomainVerificationTokensRequest = Proto.Infer<typeof ListDomainVerificationTokensRequest>;

export const ListDomainVerificationTokensResponse = Proto.createMessage(() => ({
  tokens: Proto.repeatedObject(1, DomainVerificationToken),
  continuation: Proto.optionalString(2),
}));
export type ListDomainVerificationTokensResponse = Proto.Infer<typeof ListDomainVerificationTokensResponse>;

export const CreateDomainVerificationTokenRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  domain: Proto.requiredString(2),
  domainVerificationMode: Proto.requiredStringEnum(3, DomainVerificationModeUtil),
}));
export type CreateDomainVerificationTokenRequest = Proto.Infer<typeof CreateDomainVerificationTokenRequest>;

/**
 * A refusal comes back as an ordinary ERROR value with a typed reason, so callers must check type
 * before they touch token. The number 1 is used both for the SUCCESS constant and for its token
 * field, and the two uses do not stand in each other's way.
 */
export const CreateDomainVerificationTokenResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), token: Proto.requiredObject(1, DomainVerificationToken) },
  {
    type: Proto.constantString(2, "ERROR"),
    errorType: Proto.requiredStringEnum(11, DomainVerificationTokenFailureUtil),
  },
]);
export type CreateDomainVerificationTokenResponse = Proto.Infer<typeof CreateDomainVerificationTokenResponse>;

export const DomainVerificationTokenFailureUtil = Proto.createEnumUtil(4);
export type DomainVerificationTokenFailure = Proto.Infer<typeof DomainVerificationTokenFailureUtil>;

/**
 * The pair names a domain within an owner, so the domain by itself is not enough to fill the
 * request.
 */
export const OwnerDomainRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  domain: Proto.requiredString(2),
}));
export type OwnerDomainRequest = Proto.Infer<typeof OwnerDomainRequest>;

export const OwnerDomainResponse = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type OwnerDomainResponse = Proto.Infer<typeof OwnerDomainResponse>;

/**
 * Choosing all domains and choosing some are separate variants. An empty domains list is still
 * BY_SELECTED_DOMAINS, so do not use it to mean all of them. The identityProviderId and scope can
 * be given for selected domains only.
 */
export const CaptureDomainsRequest = Proto.createOneof("type", () => {
  // The owner takes 1 in both variants, and the variant constants take 11 and 12. The number 11
  // occurs again as the domains field, so a search for a number alone can mislead.
  const common = { owner: Proto.requiredString(1) };
  return [
    { type: Proto.constantString(11, "BY_ALL_DOMAINS"), ...common },
    {
      type: Proto.constantString(12, "BY_SELECTED_DOMAINS"),
      ...common,
      domains: Proto.repeatedString(11),
      identityProviderId: Proto.optionalString(112),
      scope: Proto.optionalStringEnum(113, DomainCaptureScopeUtil),
    },
  ];
});
export type CaptureDomainsRequest = Proto.Infer<typeof CaptureDomainsRequest>;

/**
 * Lists its numbers explicitly, starting at 0, with one number for each of the two values. A value
 * added here needs a higher count and a further entry in the list.
 */
export const DomainCaptureScopeUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type DomainCaptureScope = Proto.Infer<typeof DomainCaptureScopeUtil>;

/**
 * The error is free text, unlike the enum in CreateDomainVerificationTokenResponse, so code can
 * show it but should not branch on its wording. Field 1 is an id or a message depending on type.
 */
export const CaptureDomainsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), id: Proto.requiredString(1) },
  { type: Proto.constantString(2, "ERROR"), message: Proto.requiredString(1) },
]);
export type CaptureDomainsResponse = Proto.Infer<typeof CaptureDomainsResponse>;

/**
 * Listing by owner needs an owner and is paged; looking up by domains may leave the owner out and
 * has no limit or continuation. The owner is 31 in the first variant but 32 in the second, where
 * 31 is emailDomains.
 */
export const FindCapturedDomainsRequest = Proto.createOneof("type", () => {
  // Required in both variants, so callers have to choose the read consistency each time instead of
  // relying on a silent setting.
  const common = { requireConsistentRead: Proto.requiredBoolean(11) };
  return [
    {
      type: Proto.constantString(2, "ALL_BY_OWNER"),
      ...common,
      owner: Proto.requiredString(31),
      continuation: Proto.optionalString(32),
      limit: Proto.requiredInt32(33, 100),
    },
    {
      type: Proto.constantString(3, "BY_DOMAINS"),
      ...common,
      emailDomains: Proto.repeatedString(31),
      owner: Proto.optionalString(32),
    },
  ];
});
export type FindCapturedDomainsRequest = Proto.Infer<typeof FindCapturedDomainsRequest>;

/**
 * Serves both request variants, but a continuation is of use only with ALL_BY_OWNER, as BY_DOMAINS
 * has no field to send it back in. For a lookup by domains, match the results by emailDomain and
 * not by position.
 */
export const FindCapturedDomainsResponse = Proto.createMessage(() => ({
  domains: Proto.repeatedObject(1, CapturedDomain),
  continuation: Proto.optionalString(2),
}));
export type FindCapturedDomainsResponse = Proto.Infer<typeof FindCapturedDomainsResponse>;

/**
 * The owner is repeated in each entry because a BY_DOMAINS lookup without an owner can return
 * domains of different owners.
 */
export const CapturedDomain = Proto.createMessage(() => ({
  owner: Proto.requiredString(1),
  emailDomain: Proto.requiredString(2),
  status: Proto.requiredStringEnum(3, CapturedDomainStatusUtil),
}));
export type CapturedDomain = Proto.Infer<typeof CapturedDomain>;

export const CapturedDomainStatusUtil = Proto.createEnumUtil(5);
export type CapturedDomainStatus = Proto.Infer<typeof CapturedDomainStatusUtil>;

/**
 * A required setting in AuthenticationPolicy and an optional one in the update, where leaving it
 * out is not the same as sending the value numbered 0.
 */
export const DomainCapturePolicyUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type DomainCapturePolicy = Proto.Infer<typeof DomainCapturePolicyUtil>;

export const DomainCaptureConsentModeUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type DomainCaptureConsentMode = Proto.Infer<typeof DomainCaptureConsentModeUtil>;

/**
 * The disableDecline flag is worded in the negative: true takes the choice to decline away and
 * false leaves it in place. Be careful when binding it to a switch that is worded the other way
 * round.
 */
export const AuthenticationPolicy = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(3),
  domainCapturePolicy: Proto.requiredStringEnum(1, DomainCapturePolicyUtil),
  disableDeclineDomainCaptureConsent: Proto.requiredBoolean(4),
  domainCaptureConsentMode: Proto.requiredStringEnum(5, DomainCaptureConsentModeUtil),
}));
export type AuthenticationPolicy = Proto.Infer<typeof AuthenticationPolicy>;

/**
 * Both variants use field 1, for an owner id or for a domain, so the value cannot be understood
 * without type.
 */
export const GetAuthenticationPolicyRequest = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BY_OWNER_ID"), ownerId: Proto.requiredString(1) },
  { type: Proto.constantString(2, "BY_DOMAIN"), domain: Proto.requiredString(1) },
]);
export type GetAuthenticationPolicyRequest = Proto.Infer<typeof GetAuthenticationPolicyRequest>;

export const GetAuthenticationPolicyResponse = Proto.createMessage(() => ({
  authenticationPolicy: Proto.requiredObject(1, AuthenticationPolicy),
}));
export type GetAuthenticationPolicyResponse = Proto.Infer<typeof GetAuthenticationPolicyResponse>;

/**
 * The three settings are optional, so a caller can send just the one it wants to change, and an
 * omitted flag stays distinct from false. The numbers differ from AuthenticationPolicy: ownerId is
 * 1 here and 3 there, and domainCapturePolicy is 2 here and 1 there.
 */
export const UpdateAuthenticationPolicyRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  domainCapturePolicy: Proto.optionalStringEnum(2, DomainCapturePolicyUtil),
  disableDeclineDomainCaptureConsent: Proto.optionalBoolean(4),
  domainCaptureConsentMode: Proto.optionalStringEnum(5, DomainCaptureConsentModeUtil),
}));
export type UpdateAuthenticationPolicyRequest = Proto.Infer<typeof UpdateAuthenticationPolicyRequest>;

/**
 * Returns the policy in full, so the caller need not merge its partial request into an older copy.
 */
export const UpdateAuthenticationPolicyResponse = Proto.createMessage(() => ({
  authenticationPolicy: Proto.requiredObject(1, AuthenticationPolicy),
}));
export type UpdateAuthenticationPolicyResponse = Proto.Infer<typeof UpdateAuthenticationPolicyResponse>;

/**
 * Offers the same two keys as GetAuthenticationPolicyRequest but numbers them 31 and 32. The
 * answer is a list, which can be empty or hold several policies, where the single lookup must
 * return exactly one.
 */
export const FindAuthenticationPoliciesRequest = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BY_OWNER_ID"), ownerId: Proto.requiredString(31) },
  { type: Proto.constantString(2, "BY_DOMAIN"), domain: Proto.requiredString(32) },
]);
export type FindAuthenticationPoliciesRequest = Proto.Infer<typeof FindAuthenticationPoliciesRequest>;

export const FindAuthenticationPoliciesResponse = Proto.createMessage(() => ({
  policies: Proto.repeatedObject(1, AuthenticationPolicy),
}));
export type FindAuthenticationPoliciesResponse = Proto.Infer<typeof FindAuthenticationPoliciesResponse>;

export const GetEduDomainRuleRequest = Proto.createMessage(() => ({ domain: Proto.requiredString(1) }));
export type GetEduDomainRuleRequest = Proto.Infer<typeof GetEduDomainRuleRequest>;

/**
 * The domain is the sole key that the get and delete requests accept; a rule has no id of its own.
 * The deny flag is separate from productVariant, so a denying rule may still name a variant.
 */
export const EduDomainRule = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  productVariant: Proto.optionalStringEnum(2, ProductVariantUtil),
  deny: Proto.requiredBoolean(3),
  matchSubdomains: Proto.requiredBoolean(4),
}));
export type EduDomainRule = Proto.Infer<typeof EduDomainRule>;

/**
 * Not numbered like EduDomainRule: deny is 4 here and 3 there, and matchSubdomains is 5 here and 4
 * there. All of these are booleans, so a mix-up would raise no type error: a deny written as 3
 * would be read here as allowNonWildcardDomain.
 */
export const SetEduDomainRuleRequest = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  productVariant: Proto.optionalStringEnum(2, ProductVariantUtil),
  allowNonWildcardDomain: Proto.requiredBoolean(3),
  deny: Proto.requiredBoolean(4),
  matchSubdomains: Proto.requiredBoolean(5),
}));
export type SetEduDomainRuleRequest = Proto.Infer<typeof SetEduDomainRuleRequest>;

/**
 * The ERROR variant has two required flags and no single reason, so the shape allows both to be
 * true and callers should test each one.
 */
export const SetEduDomainRuleResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  {
    type: Proto.constantString(2, "ERROR"),
    eduDomainNotAllowlisted: Proto.requiredBoolean(1),
    eduDomainBlocklisted: Proto.requiredBoolean(2),
  },
]);
export type SetEduDomainRuleResponse = Proto.Infer<typeof SetEduDomainRuleResponse>;

export const CheckEduDomainRequest = Proto.createMessage(() => ({ domain: Proto.requiredString(1) }));
export type CheckEduDomainRequest = Proto.Infer<typeof CheckEduDomainRequest>;

/**
 * Reports one cause where SetEduDomainRuleResponse has two, and eduDomainBlocklisted is 1 here but
 * 2 there. A shared error handler has to work with the names and allow for the absent allowlist
 * flag.
 */
export const CheckEduDomainResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  { type: Proto.constantString(2, "ERROR"), eduDomainBlocklisted: Proto.requiredBoolean(1) },
]);
export type CheckEduDomainResponse = Proto.Infer<typeof CheckEduDomainResponse>;

export const DeleteEduDomainRuleRequest = Proto.createMessage(() => ({ domain: Proto.requiredString(1) }));
export type DeleteEduDomainRuleRequest = Proto.Infer<typeof DeleteEduDomainRuleRequest>;

/**
 * Empty, so it does not tell whether a rule existed for the domain before the call.
 */
export const DeleteEduDomainRuleResponse = Proto.createMessage(() => ({}));
export type DeleteEduDomainRuleResponse = Proto.Infer<typeof DeleteEduDomainRuleResponse>;
