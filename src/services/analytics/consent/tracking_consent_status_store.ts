/*
 * Holds the user's consent together with a switch for targeting, and derives from the two what may
 * be tracked now. Both setters replace a whole value, and MobX then recomputes the derived views
 * for their observers.
 */
import { action, computed, computedStruct, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import {
  type EncodedTrackingConsent,
  type TrackingConsent,
  TrackingConsentCodec,
} from "./tracking_consent.ts";

export interface TrackingConsentStatus {
  readonly consent: EncodedTrackingConsent;
  /** The categories that wait, though consented, until targeting is enabled. */
  readonly targetingConsent: EncodedTrackingConsent;
}

/** Observable: what the user allows to be tracked right now. */
export class TrackingConsentStatusStore {
  status: TrackingConsentStatus;
  private isTargetingEnabled: boolean;

  constructor({
    initialStatus,
    isTargetingEnabled = true,
  }: { initialStatus: TrackingConsentStatus; isTargetingEnabled?: boolean }) {
    this.status = initialStatus;
    this.isTargetingEnabled = isTargetingEnabled;
    // The status is observed by reference, so a word changed in place would go unnoticed. Decoding
    // builds a new object each time, and the structural comparison keeps observers from running
    // again when every flag is the same.
    makeObservable<TrackingConsentStatusStore, "isTargetingEnabled">(this, {
      status: observableRef,
      isTargetingEnabled: observableRef,
      encodedTrackingConsent: computed,
      trackingConsent: computedStruct,
      pendingTargetingTrackersExist: computed,
      setStatus: action,
      enableTargeting: action,
    });
  }

  get encodedTrackingConsent(): EncodedTrackingConsent {
    const { consent, targetingConsent } = this.status;
    // With consent `[5]` and targeting consent `[4]`, `[1]` is left while targeting is off, which
    // is functionality alone.
    return this.isTargetingEnabled ? consent : TrackingConsentCodec.subtract(consent, targetingConsent);
  }

  get trackingConsent(): TrackingConsent {
    return TrackingConsentCodec.decode(this.encodedTrackingConsent);
  }

  get pendingTargetingTrackersExist(): boolean {
    // Turns false once targeting is enabled, since nothing is held back then.
    return !this.isTargetingEnabled && !TrackingConsentCodec.isEmpty(this.status.targetingConsent);
  }

  setStatus(status: TrackingConsentStatus): void {
    this.status = status;
  }

  enableTargeting(isEnabled: boolean): void {
    this.isTargetingEnabled = isEnabled;
  }
}
