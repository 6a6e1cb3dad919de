/*
 * Joins the tracking consent and the direct-marketing selection into `enabled`, and has the client
 * act whenever either is set. Both setters store their value and end in `apply`. `start` connects
 * the consent store and, for a profile still under creation, schedules one later look at the
 * selection.
 */
import { reaction } from "mobx";
import type { PrivacyPreferenceSelection } from "#schemas/api/privacy/privacy_preferences.ts";
import type { AnalyticsBootstrap } from "#schemas/bootstrap/tracking_bootstrap.ts";
import type { PrivacyPreferenceService } from "#services/analytics/consent/privacy_preference_service.ts";
import type { TrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { BrazeClient } from "./braze_client.ts";

/** The direct-marketing selections that allow messages. */
const OPTED_IN: readonly (PrivacyPreferenceSelection | undefined)[] = [1, 3];
/** By then, the service has usually finished a new user's privacy profile. */
const PREFERENCE_REFRESH_DELAY_MS = 5000;

export interface BrazeMessagingDeps {
  bootstrap: AnalyticsBootstrap;
  client: BrazeClient;
  errorService: Pick<ErrorService, "errorException" | "info">;
  getPrivacyPreferenceService(): Promise<Pick<PrivacyPreferenceService, "getPrivacyPreferences">>;
  trackingConsentStatusStore: Pick<TrackingConsentStatusStore, "trackingConsent">;
}

/** Runs in-app messaging while both the tracking consent and the user's marketing preference allow it. */
export class BrazeMessaging {
  private directMarketing: PrivacyPreferenceSelection | undefined;
  private isConsented = false;

  constructor(private readonly deps: BrazeMessagingDeps) {
    // Undefined without preference info, which counts as not opted in.
    this.directMarketing = deps.bootstrap.userPrivacyPreferenceInfo?.preferences.directMarketing;
  }

  get enabled(): boolean {
    // With consent, selection 3 gives true, while 2 or undefined gives false.
    return this.isConsented && OPTED_IN.includes(this.directMarketing);
  }

  /** Follows the consent from now on, for as long as the page lives. */
  start(): void {
    const { bootstrap, trackingConsentStatusStore: store } = this.deps;
    // Runs at once as well, so a refusal already in the store makes the client clear what an
    // earlier run left.
    reaction(
      () => store.trackingConsent,
      (consent) => this.setTrackingConsent(consent),
      { fireImmediately: true },
    );
    if (bootstrap.userPrivacyPreferenceInfo?.profileUnderCreation) {
      setTimeout(() => this.refreshPreference(), PREFERENCE_REFRESH_DELAY_MS);
    }
  }

  setDirectMarketing(selection: PrivacyPreferenceSelection | undefined): void {
    this.directMarketing = selection;
    this.apply();
  }

  setTrackingConsent({ braze }: TrackingConsent): void {
    this.isConsented = braze;
    this.apply();
  }

  private apply(): void {
    const { client, errorService } = this.deps;
    // Passes the instance and not a boolean: if consent is withdrawn while the library loads, the
    // client then reads `enabled` as false and stops. Nobody awaits the call, so a failure is
    // reported here.
    client.apply(this).catch((error) => errorService.errorException(error));
  }

  private async refreshPreference(): Promise<void> {
    const {
      bootstrap: { userId },
      errorService,
      getPrivacyPreferenceService,
    } = this.deps;
    if (!userId) return;
    try {
      const service = await getPrivacyPreferenceService();
      const { preferences, profileUnderCreation } = await service.getPrivacyPreferences({ userId });
      // Returns because the setter applies the selection itself. A profile still under creation
      // keeps the earlier selection, and no further refresh is scheduled.
      if (!profileUnderCreation) return this.setDirectMarketing(preferences.directMarketing);
    } catch (error) {
      // A failed request is only noted, and the earlier selection stays in force.
      errorService.info(
        error instanceof Error ? error : `Unknown error ${error}`,
        "Could not fetch privacy preferences",
      );
    }
    this.apply();
  }
}
