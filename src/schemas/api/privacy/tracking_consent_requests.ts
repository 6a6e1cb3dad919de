// The lists of numbers in these messages are bit sets of tracking categories.

import * as Proto from "#base/proto/proto.ts";

/**
 * Values 2 and 3 are listed as unproducible, so they stay in the count of five and the other
 * values keep their places.
 */
const ConsentPromptUtil = Proto.createEnumUtil(5, { unproducible: [2, 3] });
const TrackerCategoryUtil = Proto.createEnumUtil(4);

/** The request of every call that takes nothing: the cookies say who is asking. */
export const TrackingConsentRequest = Proto.createMessage(() => ({}));

/**
 * The four category choices are required booleans, so a refusal has to be sent as an explicit
 * false. The last two fields are optional, which keeps an absent doNotSellOrShareData distinct
 * from false.
 */
const TrackingConsentChoice = Proto.createMessage(() => ({
  functionality: Proto.requiredBoolean(1),
  performance: Proto.requiredBoolean(2),
  targeting: Proto.requiredBoolean(3),
  socialMedia: Proto.requiredBoolean(4),
  postConsentToken: Proto.optionalString(5),
  doNotSellOrShareData: Proto.optionalBoolean(6),
}));

/**
 * The choice is nested under number 5 rather than sent as top-level fields, so its own numbers 1
 * to 6 can't clash with those of the request.
 */
export const AddTrackingConsentRequest = Proto.createMessage(() => ({
  body: Proto.requiredObject(5, TrackingConsentChoice),
}));

export const AddTrackingConsentResponse = Proto.createMessage(() => ({
  consent: Proto.repeatedInt32(1),
  targetingConsent: Proto.repeatedInt32(2),
}));

/**
 * Two independent flags, so a user can be informed without having consented, and callers have to
 * test both.
 */
export const CheckTrackingConsentResponse = Proto.createMessage(() => ({
  hasConsented: Proto.requiredBoolean(1),
  isInformed: Proto.requiredBoolean(2),
}));

const TrackingProvider = Proto.createMessage(() => ({
  category: Proto.requiredStringEnum(1, TrackerCategoryUtil),
  name: Proto.requiredString(2),
}));

export const GetTrackingInfoResponse = Proto.createMessage(() => ({
  providers: Proto.repeatedObject(1, TrackingProvider),
}));

export const FindLocalTrackingConsentPromptResponse = Proto.createMessage(() => ({
  prompt: Proto.requiredStringEnum(1, ConsentPromptUtil),
}));

export const AddDefaultTrackingConsentResponse = Proto.createMessage(() => ({}));

/**
 * These fields pass a name as well as a number, unlike those of the messages above. The name is a
 * separate string, so renaming the property alone leaves it unchanged. Both codes are optional,
 * and a request may carry either one without the other.
 */
export const GetDefaultTrackingConsentRequest = Proto.createMessage(() => ({
  countryCode: Proto.optionalString("countryCode", 1),
  regionCode: Proto.optionalString("regionCode", 2),
}));

/**
 * Uses explicit names like its request. The numbers start at 5 and skip 7, so a new field can't be
 * numbered by counting the lines.
 */
export const GetDefaultTrackingConsentResponse = Proto.createMessage(() => ({
  consentRequired: Proto.requiredBoolean("consentRequired", 5),
  rejectAllRequired: Proto.requiredBoolean("rejectAllRequired", 6),
  minInformed: Proto.repeatedInt32("minInformed", 8),
  defaultConsented: Proto.repeatedInt32("defaultConsented", 9),
}));
