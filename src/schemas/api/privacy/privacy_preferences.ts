// What a user has agreed to, for each purpose that their data can be used for.

import * as Proto from "#base/proto/proto.ts";

export const PrivacyPreferenceSelectionUtil = Proto.createEnumUtil(4);
export type PrivacyPreferenceSelection = Proto.Infer<typeof PrivacyPreferenceSelectionUtil>;

export const PrivacyPreferences = Proto.createMessage(() => ({
  directMarketing: Proto.optionalStringEnum(1, PrivacyPreferenceSelectionUtil),
  profilingMarketing: Proto.optionalStringEnum(2, PrivacyPreferenceSelectionUtil),
  mlTrainingGeneral: Proto.optionalStringEnum(4, PrivacyPreferenceSelectionUtil),
  userProfileEnrichment: Proto.optionalStringEnum(5, PrivacyPreferenceSelectionUtil),
  retargetedAdvertising: Proto.optionalStringEnum(6, PrivacyPreferenceSelectionUtil),
  designInsights: Proto.optionalStringEnum(7, PrivacyPreferenceSelectionUtil),
  sessionRecording: Proto.optionalStringEnum(9, PrivacyPreferenceSelectionUtil),
  dataSaleShare: Proto.optionalStringEnum(10, PrivacyPreferenceSelectionUtil),
  userResearch: Proto.optionalStringEnum(11, PrivacyPreferenceSelectionUtil),
  directSales: Proto.optionalStringEnum(12, PrivacyPreferenceSelectionUtil),
  pelkoAiBeta: Proto.optionalStringEnum(13, PrivacyPreferenceSelectionUtil),
  ostrelinMarketing: Proto.optionalStringEnum(15, PrivacyPreferenceSelectionUtil),
  ostrelinAppAnalytics: Proto.optionalStringEnum(16, PrivacyPreferenceSelectionUtil),
  aigcWatermark: Proto.optionalStringEnum(17, PrivacyPreferenceSelectionUtil),
  velmoraMarketing: Proto.optionalStringEnum(18, PrivacyPreferenceSelectionUtil),
  velmoraAppAnalytics: Proto.optionalStringEnum(19, PrivacyPreferenceSelectionUtil),
}));
export type PrivacyPreferences = Proto.Infer<typeof PrivacyPreferences>;
