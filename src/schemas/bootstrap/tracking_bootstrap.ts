/*
 * Describes the settings of in-app messaging, of an analytics endpoint, of session recording and
 * of tracking consent. They are independent of one another, and each can be used as one field of a
 * larger bootstrap. The consent record is the largest: it joins the display options of the consent
 * alert, the policy addresses, the list of providers and the choices already made.
 */
import * as Proto from "#base/proto/proto.ts";
import { UserPrivacyPreferenceInfo } from "../api/privacy/privacy_preference_info.ts";

/** The settings of in-app messaging. */
export const AnalyticsBootstrap = Proto.createMessage(() => ({
  userId: Proto.optionalString(1),
  apiKey: Proto.requiredString(2),
  userPrivacyPreferenceInfo: Proto.optionalObject(4, UserPrivacyPreferenceInfo),
}));
export type AnalyticsBootstrap = Proto.Infer<typeof AnalyticsBootstrap>;

export const AnalyticsEndpoint = Proto.createMessage(() => ({
  url: Proto.requiredString(1),
  anonymousId: Proto.optionalString(2),
  useBeacon: Proto.requiredBoolean(3),
  webUrl: Proto.optionalString(4),
}));
export type AnalyticsEndpoint = Proto.Infer<typeof AnalyticsEndpoint>;

/**
 * The base bootstrap makes this record optional, so a page without recording can show it in two
 * ways: no record, or one with "NONE". An org exists only with "FULLSTORY".
 */
export const SessionRecordingImpl = Proto.createOneof("impl", () => [
  { impl: Proto.constantString(1, "NONE") },
  { impl: Proto.constantString(2, "FULLSTORY"), org: Proto.requiredString(28) },
]);
export type SessionRecordingImpl = Proto.Infer<typeof SessionRecordingImpl>;

export enum TrackingCategory {
  ESSENTIAL = 1,
  FUNCTIONALITY,
  PERFORMANCE,
  TARGETING,
}
export const TrackingCategoryUtil = Proto.createEnumUtil(TrackingCategory);

/**
 * Holds a single category, so a provider that belongs to two needs two entries in the list.
 */
export const TrackingProvider = Proto.createMessage(() => ({
  category: Proto.requiredStringEnum(1, TrackingCategoryUtil),
  name: Proto.requiredString(2),
}));
export type TrackingProvider = Proto.Infer<typeof TrackingProvider>;

/**
 * The optional booleans have three cases, as absence differs from false. The lists informed and
 * consented hold plain integers, so the schema does not limit them to the members of an enum.
 */
export const TrackingConsentBootstrap = Proto.createMessage(() => ({
  alertRequired: Proto.requiredBoolean(15),
  skipChecks: Proto.requiredBoolean(12),
  useConsentCheckbox: Proto.requiredBoolean(13),
  checkSupportedByHost: Proto.requiredBoolean(1),
  enableAlertRejectAll: Proto.requiredBoolean(2),
  enableMatchingStyleButtons: Proto.requiredBoolean(14),
  cookiePolicyUrl: Proto.requiredString(3),
  manageCookiesUrl: Proto.requiredString(9),
  privacyPolicyUrl: Proto.requiredString(10),
  providers: Proto.repeatedObject(5, TrackingProvider),
  postConsentToken: Proto.optionalString(6),
  informed: Proto.repeatedInt32(16),
  consented: Proto.repeatedInt32(17),
  doNotSellOrShareData: Proto.optionalBoolean(18),
  forcedDoNotSellOrShareData: Proto.optionalBoolean(19),
  consentTimestamp: Proto.optionalInt64(22),
  enableSyncDoNotSellOrShareData: Proto.optionalBoolean(23),
  enableSyncRetargetedAdvertising: Proto.optionalBoolean(24),
}));
export type TrackingConsentBootstrap = Proto.Infer<typeof TrackingConsentBootstrap>;
