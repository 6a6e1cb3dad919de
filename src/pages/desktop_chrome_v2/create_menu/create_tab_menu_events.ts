import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";

/** Reports what users do with the create-tab menu. */
export class CreateTabMenuEvents {
  constructor(private readonly analyticsClient: Pick<AnalyticsClient, "legacyTrack">) {}

  trackCreateTabMenuOpened(): void {
    this.analyticsClient.legacyTrack("create_tab_menu_opened");
  }
}
