import * as Proto from "#base/proto/proto.ts";

/** The content of the tracking-consent cookie. Its lists are bit sets of tracking categories. */
export const TrackingConsentToken = Proto.createMessage(() => ({
  consentTimestamp: Proto.requiredInt64(1),
  tokenTimestamp: Proto.requiredInt64(2),
  defaultConsent: Proto.optionalBoolean(4),
  informed: Proto.repeatedInt32(9),
  consented: Proto.repeatedInt32(10),
  doNotSellOrShareData: Proto.optionalBoolean(11),
}));
