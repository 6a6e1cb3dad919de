import type { AnalyticsClient } from "./analytics_client.ts";

export class NoopAnalyticsClient implements AnalyticsClient {
  initialize(): void {}
  track(): void {}
  async trackImmediate(): Promise<void> {}
  trackWithBuildContext(): void {}
  legacyTrack(): void {}
  legacyTrackImmediate(): void {}
  page(): void {}
  unstable_trackInteraction(): void {}
  updateExperiments(): void {}
  restoreBootstrapExperiments(): void {}
  updateConsent(): void {}
  async reset(): Promise<void> {}
}

/** What visitors do on a shop's demo machine is never reported. */
export class DemoAnalyticsClient extends NoopAnalyticsClient {}
