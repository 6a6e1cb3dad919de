// What a user has agreed to, for each purpose that their data can be used for.

import * as Proto from "#base/proto/proto.ts";

/**
 * This enum and PrivacyPreferenceUpdateUtil are separate sets. Here there are four values, for a
 * choice as it is held and reported.
 */
export const PrivacyPreferenceSelectionUtil = Proto.createEnumUtil(4);
export type PrivacyPreferenceSelection = Proto.Infer<typeof PrivacyPreferenceSelectionUtil>;

/**
 * An update has two values against the four of a selection, so the two can't be mapped one to one.
 * A selection that was read can't in general be sent back as an update.
 */
export const PrivacyPreferenceUpdateUtil = Proto.createEnumUtil(2);

/** One field for each purpose, under the same number in every record. */
const perPurpose = <F extends Proto.Field>(field: (tag: number) => F) => ({
  directMarketing: field(1),
  profilingMarketing: field(2),
  mlTrainingGeneral: field(4),
  userProfileEnrichment: field(5),
  retargetedAdvertising: field(6),
  designInsights: field(7),
  sessionRecording: field(9),
  dataSaleShare: field(10),
  userResearch: field(11),
  directSales: field(12),
  pelkoAiBeta: field(13),
  ostrelinMarketing: field(15),
  ostrelinAppAnalytics: field(16),
  aigcWatermark: field(17),
  velmoraMarketing: field(18),
  velmoraAppAnalytics: field(19),
});

/**
 * Each purpose is optional, so a reader must handle an absent purpose as well as the four
 * selections. The numbers 3, 8 and 14 are not used in perPurpose, so position in the list can't be
 * used to work out a number.
 */
export const PrivacyPreferences = Proto.createMessage(() =>
  perPurpose((tag) => Proto.optionalStringEnum(tag, PrivacyPreferenceSelectionUtil)),
);
export type PrivacyPreferences = Proto.Infer<typeof PrivacyPreferences>;

/**
 * Built from the same perPurpose table, so a purpose added there appears here, in the selections
 * and in the updates at once, under one number.
 */
export const PrivacyPreferenceTimestamps = Proto.createMessage(() =>
  perPurpose((tag) => Proto.optionalInt64(tag)),
);

/**
 * A purpose left out of an update is absent rather than set to some value, which lets a caller
 * change one purpose without naming the others.
 */
export const PrivacyPreferencesUpdate = Proto.createMessage(() =>
  perPurpose((tag) => Proto.optionalStringEnum(tag, PrivacyPreferenceUpdateUtil)),
);

export const PrivacyUpdateMetadata = Proto.createMessage(() => ({
  optionalExtraSource: Proto.optionalString(1),
  collectionTime: Proto.optionalInt64(2),
}));
