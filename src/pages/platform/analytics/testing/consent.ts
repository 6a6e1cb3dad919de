/*
 * Gives tests a real consent store, filled from plain flags, and a way to change it later.
 */
import { type TrackingConsent, TrackingConsentCodec } from "#services/analytics/consent/tracking_consent.ts";
import { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";

export function createConsent(initial: Partial<TrackingConsent>) {
  const toStatus = (consent: Partial<TrackingConsent>) => ({
    consent: TrackingConsentCodec.encode(consent),
    targetingConsent: [],
  });
  const store = new TrackingConsentStatusStore({ initialStatus: toStatus(initial) });
  // Nothing is merged with the earlier consent, so `change({})` withdraws it.
  return { store, change: (consent: Partial<TrackingConsent>) => store.setStatus(toStatus(consent)) };
}
