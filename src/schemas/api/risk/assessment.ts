// Asking whether an action looks abusive, and the client-side signals that the verdict rests on.

import * as Proto from "#base/proto/proto.ts";
import { RiskActionDetails } from "./action_details.ts";
import { RiskAdditionalDetails, RiskUserIdentity } from "./action_parts.ts";

export const RiskReasonUtil = Proto.createEnumUtil(20);
export type RiskReason = Proto.Infer<typeof RiskReasonUtil>;

export const StepUpMethodUtil = Proto.createEnumUtil(3);
export type StepUpMethod = Proto.Infer<typeof StepUpMethodUtil>;

export const RiskVerdictUtil = Proto.createEnumUtil(3);
export type RiskVerdict = Proto.Infer<typeof RiskVerdictUtil>;

/**
 * Twelve members are matched to twelve numbers with gaps: 2, 3, 4, 7 and 9 are not in use. The
 * second member, for instance, has number 5, so a number can't be worked out from a member's
 * position.
 */
export const RiskToolTypeUtil = Proto.createEnumUtil(12, {
  numbers: [1, 5, 6, 8, 10, 11, 12, 13, 14, 15, 16, 17],
});
export type RiskToolType = Proto.Infer<typeof RiskToolTypeUtil>;

/**
 * The token is paired with the tool type it belongs to, because the string alone doesn't say which
 * tool should check it.
 */
export const RiskToolToken = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, RiskToolTypeUtil),
  token: Proto.requiredString(2),
}));
export type RiskToolToken = Proto.Infer<typeof RiskToolToken>;

/**
 * toolTokens is a list and not a map, so the schema lets two tokens of one type through. The
 * headers map has room for one value per name, so repeated headers must be combined or dropped
 * before they get here. assessmentId is optional, which lets a context be built before any
 * assessment exists.
 */
export const RiskContext = Proto.createMessage(() => ({
  assessmentId: Proto.optionalString(7),
  toolTokens: Proto.repeatedObject(2, RiskToolToken),
  headers: Proto.stringStringMap(3),
  sourceUrl: Proto.optionalString(6),
}));
export type RiskContext = Proto.Infer<typeof RiskContext>;

/**
 * Only the action details are required. riskContext may be left out here but not in
 * ReportRiskActionRequest, so code that builds both can't treat it as optional throughout. An
 * absent useBeStepUp can be told apart from an explicit false.
 */
export const AssessRiskRequest = Proto.createMessage(() => ({
  actionDetails: Proto.requiredObject(3, RiskActionDetails),
  riskContext: Proto.optionalObject(7, RiskContext),
  additionalDetails: Proto.optionalObject(8, RiskAdditionalDetails),
  useBeStepUp: Proto.optionalBoolean(9),
}));
export type AssessRiskRequest = Proto.Infer<typeof AssessRiskRequest>;

/**
 * A verdict comes with two limits, a number of remaining uses and an expiry, and a holder that
 * keeps it must watch both. assessmentId is the value that the credential and code requests below
 * need, so keep it and don't confuse it with requestId. The reasons list may be empty, and the
 * message and masked email may be absent.
 */
export const RiskAssessment = Proto.createMessage(() => ({
  verdict: Proto.requiredStringEnum(1, RiskVerdictUtil),
  remainingUses: Proto.requiredInt64(3),
  expiry: Proto.requiredInt64(4),
  requestId: Proto.requiredString(5),
  assessmentId: Proto.requiredString(6),
  reasons: Proto.repeatedStringEnum(7, RiskReasonUtil),
  endUserMessageHtml: Proto.optionalString(8),
  maskedEmail: Proto.optionalString(9),
}));
export type RiskAssessment = Proto.Infer<typeof RiskAssessment>;

/**
 * The same three parts appear in AssessRiskRequest under other numbers: the context is 7 there and
 * 1 here, the additional details 8 there and 5 here. Encoded bytes of one request therefore can't
 * be read as the other.
 */
export const ReportRiskActionRequest = Proto.createMessage(() => ({
  riskContext: Proto.requiredObject(1, RiskContext),
  actionDetails: Proto.requiredObject(3, RiskActionDetails),
  additionalDetails: Proto.optionalObject(5, RiskAdditionalDetails),
}));
export type ReportRiskActionRequest = Proto.Infer<typeof ReportRiskActionRequest>;

export const ReportRiskActionResponse = Proto.createMessage(() => ({}));
export type ReportRiskActionResponse = Proto.Infer<typeof ReportRiskActionResponse>;

/**
 * Both this and AssessmentCodeRequest point at an assessment by its id. The reply here has no
 * fields, so any failure has to reach the caller by some other route than the response body.
 */
export const AssessmentCredentialRequest = Proto.createMessage(() => ({
  credentialType: Proto.requiredString(1),
  assessmentId: Proto.requiredString(2),
}));
export type AssessmentCredentialRequest = Proto.Infer<typeof AssessmentCredentialRequest>;

export const AssessmentCredentialResponse = Proto.createMessage(() => ({}));
export type AssessmentCredentialResponse = Proto.Infer<typeof AssessmentCredentialResponse>;

export const AssessmentCodeRequest = Proto.createMessage(() => ({
  code: Proto.requiredString(1),
  assessmentId: Proto.requiredString(2),
}));
export type AssessmentCodeRequest = Proto.Infer<typeof AssessmentCodeRequest>;

/**
 * A refused code is an ordinary result here and not an exception, so callers must check type
 * before going on. The number 1 of endUserMessageHtml doesn't clash with the 1 of "SUCCESS": one
 * numbers a field inside a variant, the other the variant itself.
 */
export const AssessmentCodeResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS") },
  { type: Proto.constantString(2, "ERROR"), endUserMessageHtml: Proto.requiredString(1) },
]);
export type AssessmentCodeResult = Proto.Infer<typeof AssessmentCodeResult>;

/**
 * A failed outcome is sent as success false and not by leaving the field out. The user object is
 * required, though it may hold no identifier.
 */
export const ReportTokenOutcomeRequest = Proto.createMessage(() => ({
  token: Proto.requiredString(1),
  success: Proto.requiredBoolean(2),
  user: Proto.requiredObject(3, RiskUserIdentity),
  purpose: Proto.requiredString(4),
}));
export type ReportTokenOutcomeRequest = Proto.Infer<typeof ReportTokenOutcomeRequest>;

export const ReportTokenOutcomeResponse = Proto.createMessage(() => ({}));
export type ReportTokenOutcomeResponse = Proto.Infer<typeof ReportTokenOutcomeResponse>;

export const GetRiskToolConfigsRequest = Proto.createMessage(() => ({}));
export type GetRiskToolConfigsRequest = Proto.Infer<typeof GetRiskToolConfigsRequest>;

/**
 * Each tool's config is separately optional, so a client should test for it before starting that
 * tool. There are four slots against twelve members in RiskToolTypeUtil, so a tool type can occur
 * in a token config without having a slot here.
 */
export const GetRiskToolConfigsResponse = Proto.createMessage(() => ({
  castle: Proto.optionalObject(1, CastleToolConfig),
  fingerprint: Proto.optionalObject(2, FingerprintToolConfig),
  grecaptchaScore: Proto.optionalObject(3, RecaptchaScoreToolConfig),
  neteaseInvisible: Proto.optionalObject(4, NeteaseInvisibleToolConfig),
}));
export type GetRiskToolConfigsResponse = Proto.Infer<typeof GetRiskToolConfigsResponse>;

export const CastleToolConfig = Proto.createMessage(() => ({ publishableKey: Proto.requiredString(1) }));
export type CastleToolConfig = Proto.Infer<typeof CastleToolConfig>;

/**
 * The integer version is all there is here; the other three tool configs carry a string key
 * instead.
 */
export const FingerprintToolConfig = Proto.createMessage(() => ({ version: Proto.requiredInt32(1) }));
export type FingerprintToolConfig = Proto.Infer<typeof FingerprintToolConfig>;

export const RecaptchaScoreToolConfig = Proto.createMessage(() => ({ siteKey: Proto.requiredString(1) }));
export type RecaptchaScoreToolConfig = Proto.Infer<typeof RecaptchaScoreToolConfig>;

export const NeteaseInvisibleToolConfig = Proto.createMessage(() => ({ siteKey: Proto.requiredString(1) }));
export type NeteaseInvisibleToolConfig = Proto.Infer<typeof NeteaseInvisibleToolConfig>;

export const GetActionTokenConfigsRequest = Proto.createMessage(() => ({}));
export type GetActionTokenConfigsRequest = Proto.Infer<typeof GetActionTokenConfigsRequest>;

/**
 * The map is keyed by a plain string, so the schema can't promise an entry for a given action and
 * a lookup must handle a miss.
 */
export const GetActionTokenConfigsResponse = Proto.createMessage(() => ({
  actionTokenConfigs: Proto.stringObjectMap(1, ActionTokenConfig),
}));
export type GetActionTokenConfigsResponse = Proto.Infer<typeof GetActionTokenConfigsResponse>;

/**
 * The three settings are independent: tokenConfigs may be empty while callAssess is true, and
 * acceptedStepUpMethods may be empty as well.
 */
export const ActionTokenConfig = Proto.createMessage(() => ({
  tokenConfigs: Proto.repeatedObject(1, RiskToolTokenConfig),
  callAssess: Proto.requiredBoolean(2),
  acceptedStepUpMethods: Proto.repeatedStringEnum(3, StepUpMethodUtil),
}));
export type ActionTokenConfig = Proto.Infer<typeof ActionTokenConfig>;

/**
 * The flag decides whether a token may be missing. With one entry marked optional false and
 * another optional true, the first tool's token is needed and the second's can be absent.
 */
export const RiskToolTokenConfig = Proto.createMessage(() => ({
  toolType: Proto.requiredStringEnum(1, RiskToolTypeUtil),
  optional: Proto.requiredBoolean(2),
}));
export type RiskToolTokenConfig = Proto.Infer<typeof RiskToolTokenConfig>;

export const GetDomainClassificationRequest = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
}));
export type GetDomainClassificationRequest = Proto.Infer<typeof GetDomainClassificationRequest>;

export const GetDomainClassificationResponse = Proto.createMessage(() => ({
  classification: Proto.requiredStringEnum(1, DomainClassificationUtil),
}));
export type GetDomainClassificationResponse = Proto.Infer<typeof GetDomainClassificationResponse>;

export const DomainClassificationUtil = Proto.createEnumUtil(8, { numbers: [0, 1, 2, 3, 4, 5, 6, 7] });
export type DomainClassification = Proto.Infer<typeof DomainClassificationUtil>;

/**
 * The numbers are deliberately not in ascending order: the third member is 3 and the fourth is 2.
 * Sorting the list would swap the meaning of those two in data already encoded.
 */
export const DomainClassificationSourceUtil = Proto.createEnumUtil(5, { numbers: [0, 1, 3, 2, 4] });
export type DomainClassificationSource = Proto.Infer<typeof DomainClassificationSourceUtil>;

export const DomainClassificationStatusUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type DomainClassificationStatus = Proto.Infer<typeof DomainClassificationStatusUtil>;

/**
 * The domain has number 7 although it is listed first. Classification and status are required, but
 * source, reason and lastUpdated may be missing, so a classification can arrive without any
 * account of where it came from.
 */
export const DomainDetails = Proto.createMessage(() => ({
  domain: Proto.requiredString(7),
  classification: Proto.requiredStringEnum(1, DomainClassificationUtil),
  source: Proto.optionalStringEnum(2, DomainClassificationSourceUtil),
  status: Proto.requiredStringEnum(3, DomainClassificationStatusUtil),
  jiraIssueKey: Proto.optionalString(4),
  reason: Proto.optionalString(5),
  lastUpdated: Proto.optionalInt64(6),
  userCount: Proto.optionalInt32(8),
}));
export type DomainDetails = Proto.Infer<typeof DomainDetails>;

export const GetDomainDetailsRequest = Proto.createMessage(() => ({ domains: Proto.repeatedString(1) }));
export type GetDomainDetailsRequest = Proto.Infer<typeof GetDomainDetailsRequest>;

/**
 * Results are split in two, so they can't be paired with the request by position; match them on
 * domain. If three domains are asked for and one fails, details can hold two entries and failed
 * one.
 */
export const GetDomainDetailsResponse = Proto.createMessage(() => ({
  details: Proto.repeatedObject(1, DomainDetails),
  failed: Proto.repeatedObject(2, DomainFailure),
}));
export type GetDomainDetailsResponse = Proto.Infer<typeof GetDomainDetailsResponse>;

/**
 * One classification and one reason cover the whole list, so domains that need different classes
 * go in separate requests.
 */
export const ClassifyDomainsRequest = Proto.createMessage(() => ({
  domains: Proto.repeatedString(1),
  classification: Proto.requiredStringEnum(2, DomainClassificationUtil),
  reason: Proto.requiredString(3),
}));
export type ClassifyDomainsRequest = Proto.Infer<typeof ClassifyDomainsRequest>;

/**
 * Failures are listed by domain but successes are not: to find them, take the failed domains away
 * from those requested. The issue key may be absent, so don't build on it unchecked.
 */
export const ClassifyDomainsResponse = Proto.createMessage(() => ({
  jiraIssueKey: Proto.optionalString(1),
  failed: Proto.repeatedObject(2, DomainFailure),
}));
export type ClassifyDomainsResponse = Proto.Infer<typeof ClassifyDomainsResponse>;

export const DomainFailureReasonUtil = Proto.createEnumUtil(4, { numbers: [0, 1, 2, 3] });
export type DomainFailureReason = Proto.Infer<typeof DomainFailureReasonUtil>;

/**
 * Repeating the domain next to the reason lets a caller trace a failure back to its input in a
 * batch.
 */
export const DomainFailure = Proto.createMessage(() => ({
  domain: Proto.requiredString(1),
  reason: Proto.requiredStringEnum(2, DomainFailureReasonUtil),
}));
export type DomainFailure = Proto.Infer<typeof DomainFailure>;
