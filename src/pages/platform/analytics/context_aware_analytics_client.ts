/*
 * Forwards analytics calls to one inner client and swaps that client when the context changes. The
 * bootstrap kept here is the running record of that context: a change is merged into it, the old
 * client is disposed, and a new one is built from the result. Callers hold a single object
 * throughout and need not know of the swaps.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { ProductAnalyticsBootstrap } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import type { AnalyticsContextEvent } from "#schemas/host_services/diagnostics/analytics.ts";
import type { AnalyticsClient, DisposableAnalyticsClient } from "#services/analytics/analytics_client.ts";
import type { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";

/** For a page that outlives sign-ins: passes each call to a client that was built for the present context. */
export class ContextAwareAnalyticsClient implements AnalyticsClient {
  private client: DisposableAnalyticsClient;

  constructor(
    private bootstrap: ProductAnalyticsBootstrap,
    private readonly deps: {
      /**
       * updateContext calls this without its receiver, so an implementation must not rely on
       * `this`.
       */
      build(bootstrap: ProductAnalyticsBootstrap): DisposableAnalyticsClient;
      trackingConsentStatusStore: Pick<TrackingConsentStatusStore, "status" | "setStatus">;
    },
  ) {
    this.client = deps.build(bootstrap);
  }

  /**
   * These fields look up the client at each call, so even a method detached from this object
   * reaches the newest client after a swap.
   */
  initialize = () => this.client.initialize();
  track: AnalyticsClient["track"] = (...args) => this.client.track(...args);
  trackImmediate: AnalyticsClient["trackImmediate"] = (...args) => this.client.trackImmediate(...args);
  trackWithBuildContext: AnalyticsClient["trackWithBuildContext"] = (...args) =>
    this.client.trackWithBuildContext(...args);
  legacyTrack: AnalyticsClient["legacyTrack"] = (...args) => this.client.legacyTrack(...args);
  page: AnalyticsClient["page"] = (...args) => this.client.page(...args);
  unstable_trackInteraction: AnalyticsClient["unstable_trackInteraction"] = (record) =>
    this.client.unstable_trackInteraction(record);
  reset = () => this.client.reset();

  /** Calls that were already made finish on the old client. */
  updateContext(change: AnalyticsContextEvent): void {
    const { build, trackingConsentStatusStore: store } = this.deps;
    // This comes first, so that the old plugins hear of a withdrawal before those calls reach them.
    if (change.type === "TRACKING_CONSENT_CHANGED")
      store.setStatus({ ...store.status, consent: change.trackingConsent });

    // An unknown change throws here, before the bootstrap is replaced or the client disposed, so
    // the old client stays in use.
    this.bootstrap = applyChange(this.bootstrap, change);
    this.client.dispose?.();
    this.client = build(this.bootstrap);
  }
}

function applyChange(
  bootstrap: ProductAnalyticsBootstrap,
  change: AnalyticsContextEvent,
): ProductAnalyticsBootstrap {
  switch (change.type) {
    case "ACTIVE_USER_CHANGED": {
      const { userId, brandId } = change;
      // Both keys are overwritten even when the change holds undefined, so a former user's id does
      // not linger after a sign-out.
      return { ...bootstrap, eventProperties: { ...bootstrap.eventProperties, userId, brandId } };
    }
    case "EXPERIMENTS_CHANGED":
      return { ...bootstrap, experiments: change.experiments };
    case "TRACKING_CONSENT_CHANGED":
      return { ...bootstrap, initialConsent: change.trackingConsent };
    default:
      throw new UnhandledCaseError(change);
  }
}
